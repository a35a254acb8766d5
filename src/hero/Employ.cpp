/*
 * Lets the player recruit heroes through up to three kinds of offers. The server sends the offers,
 * which are kept in the shared state, and Hero_Employ_RefreshList builds one row for each known
 * kind. A tap on a row goes through Hero_Employ_EventEmploy, which asks for confirmation if
 * diamonds would be spent, and then sends the request. The answer opens the page with the hero or
 * item won. Handlers may call the refresh functions at any time, as these do nothing while the
 * page is closed.
 */
#include "hero/Employ.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "Enum/Item.h"
#include "Enum/Page.h"
#include "UISystem/Changed.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MessageBox.h"
#include "UISystem/NodeActions.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "hero/EmployShow.h"
#include "host/Audio.h"
#include "protobuf/hero2.pb.h"
#include "store/DiamondShop.h"

using protocol::EnlistInfo;

namespace {
constexpr char kPage[] = "UI/Hero_Employ";
constexpr int kHeroesOnOffer = 3;

struct Offer {
  EnlistInfo info;
  int64_t next;  // server time in ms when it becomes free, or when new heroes are offered
  // For ENLIST_TYPE_RICH_ONCE the time in next only says when the heroes change, so that kind is
  // never free.
  bool isFree() const { return info.enlisttype() != ENLIST_TYPE_RICH_ONCE && next <= GetCurrServerTime(); }
  bool hasItem() const { return Util_GetItemCount(info.costitem().id()) > 0; }
};

struct State {
  std::vector<Offer> m_offers;  // one per ENLIST_TYPE_..., in the order of their arrival
  int m_requestedKind = 0;      // the ENLIST_TYPE_... that the player tapped last
  Wanted m_recruitRequest;
  bool m_canRecruit = true;
} state;

// Gives end() for an unknown kind. The iterator must not be kept across a push_back, which may
// move the offers.
auto FindOffer(int kind) {
  return std::ranges::find_if(state.m_offers, [=](const Offer& offer) { return offer.info.enlisttype() == kind; });
}

void Hero_Employ_UpdateEmployData(const EnlistInfo& info) {
  // The server sends the time left, which is turned into a fixed point in time: at 1000000 with
  // 60000 left, next is 1060000. This way the offer stays right however late it is shown.
  const Offer offer{info, GetCurrServerTime() + info.deltamsec()};
  const auto known = FindOffer(info.enlisttype());
  // A known kind is replaced in place, so the rows keep their order.
  if (known == state.m_offers.end()) state.m_offers.push_back(offer);
  else *known = offer;
}

// Returns the price in diamonds that the player must confirm first, or 0 if the recruitment costs no diamonds.
int Hero_Employ_NeedConfirm(int kind) {
  const auto offer = FindOffer(kind);
  // The normal kind never costs diamonds. The diamond kind costs none while it is free or the
  // player holds its item, and the third kind has its price in every case.
  if (offer == state.m_offers.end() || kind == ENLIST_TYPE_NORMAL_ONCE) return 0;
  if (kind == ENLIST_TYPE_DIAMOND_ONCE && (offer->isFree() || offer->hasItem())) return 0;
  return offer->info.costdiamond();
}

void Hero_Employ_EmployConfirm() {
  protocol::EnlistReq request;
  request.set_enlisttype(state.m_requestedKind);
  Request(ENLIST_REQ, request, state.m_recruitRequest);
}

void Hero_Employ_EventEmploy(int kind) {
  if (!state.m_canRecruit) return;
  // Must be stored before the question is asked, because Hero_Employ_EmployConfirm takes no
  // argument and reads the kind from the state.
  state.m_requestedKind = kind;
  const int diamonds = Hero_Employ_NeedConfirm(kind);
  if (!diamonds) return Hero_Employ_EmployConfirm();
  const std::string question = GetGameTextChar("LC_HERO_HeroRecruit_Warning");
  MessageBox_Ask(GameTextStringReplace(question, Whole(diamonds), 1), "LC_COMMON_Warning", "LC_COMMON_Ok",
                 Hero_Employ_EmployConfirm);
}

void Hero_Employ_EventRangOverview(int kind) { Hero_Employ_Overview_Open(kind); }
void Hero_Employ_EventBack() { UI_ClosePageLayerByName(kPage); }

// An offer is in one of three states: free, payable with an item, or waiting. While waiting, the
// normal kind shows only the countdown, but the diamond kind also shows its price, because it can
// be bought at once.
void ShowPrice(const Layout& row, const Offer& offer) {
  const bool free = offer.isFree(), diamonds = offer.info.enlisttype() == ENLIST_TYPE_DIAMOND_ONCE;
  const bool waits = !free && !offer.hasItem();
  Show(row, "Free", free);
  Say(row, "Free", "LC_HERO_HeroRecruit_Free");
  if (free) CommonUIAction_FadeInOutRepeatSimple(1, UI_GetNode(row, "Free"));
  Show(row, "Price", !free && (!waits || diamonds));
  if (!free && !waits) UI_ShowCost(UI_GetNode(row, "Price"), {offer.info.costitem().id(), offer.info.costitem().amount()});
  if (waits && diamonds) {
    UI_GetImageView(row, "Icon").loadTexture("pay_Diamonds.png");
    Write(row, "Count", Whole(offer.info.costdiamond()));
  }
  Show(row, "Wait", waits);
  if (waits) {
    const char* title = diamonds ? "LC_HERO_HeroRecruit_Type2_C1" : "LC_HERO_HeroRecruit_Type1_C1";
    // The refresh is handed to the countdown so that the row can be rebuilt as free when the time
    // is reached.
    UI_ShowPeriod(UI_GetNode(row, "Wait"), 0, offer.next, title, Hero_Employ_RefreshList);
  }
}

void Hero_Employ_RefreshType1(const Layout& row, const Offer& offer) {
  constexpr Color kReady{193, 255, 104}, kWaiting{176, 180, 104};
  const bool ready = offer.isFree() || offer.hasItem();
  Say(row, "Name", "LC_HERO_HeroRecruit_Type1_Title");
  UI_GetText(row, "Name").setTextColor(ready ? kReady : kWaiting);
  UI_SetGray(UI_GetNode(row, "Picture"), !ready);
  ShowPrice(row, offer);
}

void Hero_Employ_RefreshType2(const Layout& row, const Offer& offer) {
  Say(row, "Name", "LC_HERO_HeroRecruit_Type2_Title");
  ShowPrice(row, offer);
}

void ShowHeroOnOffer(const Node& cell, const protocol::EnlistHero& hero) {
  const bool won = hero.status() > 0;
  // An entry with ID 0 is an empty place and hides its cell.
  cell.setVisible(hero.baseid() != 0);
  const std::string& head = GetGameData(DataFileHeroBase, hero.baseid()).GetChar("Head_Icon");
  if (!head.empty()) Util_SetIconInWidget(UI_GetNode(cell, "Head"), head, hero.quality(), 0, won);
  Say(cell, "Won", "LC_HERO_HeroRecruit_Gained");
  Show(cell, "Won", won);
  Show(cell, "WonRibbon", won);
}

void Hero_Employ_RefreshType3(const Layout& row, const Offer& offer) {
  Say(row, "Name", "LC_HERO_HeroRecruit_Type3_Title");
  Say(row, "Tip", "LC_HERO_HeroRecruit_Type3_C1");
  Write(row, "Cost", Whole(offer.info.costdiamond()));
  // This countdown gets no refresh, unlike the one in ShowPrice. New heroes appear when the server
  // sends the next offers.
  UI_ShowPeriod(UI_GetNode(row, "Wait"), 0, offer.next, "LC_HERO_HeroRecruit_Type3_C2");
  for (int place = 1; place <= kHeroesOnOffer; ++place)
    ShowHeroOnOffer(UI_GetNode(row, "Hero" + std::to_string(place)), At(offer.info.awardheroes(), place));
}

// The defaults stand for an unknown kind: a null row tells Hero_Employ_GetClonePanel to return an
// empty layout, and paint is then not called.
struct Kind {
  const char* row = nullptr;
  void (*paint)(const Layout&, const Offer&) = nullptr;
};
constexpr Numbered<Kind, 3> kKinds{{{"Volunteers", Hero_Employ_RefreshType1},
                                    {"Veterans", Hero_Employ_RefreshType2},
                                    {"Legends", Hero_Employ_RefreshType3}}};
// The table above is indexed by these constants, so changing their values would pair a kind with
// the wrong row.
static_assert(ENLIST_TYPE_NORMAL_ONCE == 1 && ENLIST_TYPE_DIAMOND_ONCE == 2 && ENLIST_TYPE_RICH_ONCE == 3);

Layout Hero_Employ_GetClonePanel(const Page& page, int kind) {
  const char* row = kKinds[kind].row;
  return row ? UI_GetCloneLayout(UI_GetNode(page, row)) : Layout();
}

void Hero_Employ_OnSyncEmployInfo(const protocol::EnlistInfoNtf& offers) {
  // Kinds that the message doesn't mention keep their old offer.
  for (const EnlistInfo& info : offers.info()) Hero_Employ_UpdateEmployData(info);
  Hero_Employ_RefreshList();
}

void Hero_Employ_OnEmployAck(const protocol::EnlistAck& answer) {
  // Answers that this page didn't ask for, and those without an award, open nothing.
  if (!Answered(state.m_recruitRequest) || answer.award().empty()) return;
  const protocol::EnlistAward& award = answer.award(0);
  // A hero takes precedence over an item. The pieces are passed along for a hero that was
  // converted.
  if (const protocol::EnlistAwardHero& won = At(award.awardhero(), 1); won.has_hero()) {
    Hero_Employ_Show_OpenHero(won.hero().id(), won.hero().quality(), won.convertpiece().id(), won.convertpiece().amount());
  } else if (const auto& item = At(award.awarditem(), 1); item.id()) {
    Hero_Employ_Show_OpenItem(item.id(), item.amount());
  }
  Hero_Employ_RefreshList();
  zgame::PlayEffect("Sfx_RewardReceived.ogg");
}
}  // namespace

void Hero_Employ_Open() {
  const Page page = UI_OpenFullPage(kPage, "LC_HERO_HeroRecruit_Title");
  // Lifts a block that Hero_Employ_SetCanEmploy may have left from an earlier visit.
  state.m_canRecruit = true;
  OnTouch(page, "Back", Hero_Employ_EventBack);
  OnTouch(page, "BuyDiamonds", MaiMenuBar_ClickDiamondShop);
  Hero_Employ_RefreshList();
  // Items decide which price a row shows, so the whole list is rebuilt. A change of resources only
  // needs the number of diamonds.
  Items_Changed.on(page, Hero_Employ_RefreshList);
  Resources_Changed.on(page, Hero_Employ_RefreshOtherInfo);
}

void Hero_Employ_RefreshList() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  Hero_Employ_RefreshOtherInfo();
  ListView list = UI_GetListView(page, "Offers");
  // The rows are rebuilt from scratch, so a repeated call doesn't double them.
  list.removeAllItems();
  for (const Offer& offer : state.m_offers) {
    const int type = offer.info.enlisttype();
    const Layout row = Hero_Employ_GetClonePanel(page, type);
    if (!row) continue;  // a kind that this version doesn't know
    UI_GetImageView(row, "Picture").loadTexture(offer.info.picname());
    OnTouch(row, "Preview", [=] { Hero_Employ_EventRangOverview(type); });
    OnTouch(row, "Recruit", [=] { Hero_Employ_EventEmploy(type); });
    kKinds[type].paint(row, offer);
    list.pushBackCustomItem(row);
  }
}

void Hero_Employ_RefreshOtherInfo() {
  if (const Page page = UI_GetPageLayerByName(kPage))
    Write(page, "Diamonds", Short(CommUIFunc_GetResNumByResType(RES_DIAMOND)));
}

void Hero_Employ_SetCanEmploy(bool can) { state.m_canRecruit = can; }

// The offers are dropped as well, and the list stays empty until ENLIST_NTF brings new ones.
MODULE(Features, Hero_Employ) {
  state = {};
  HANDLE(ENLIST_NTF, Hero_Employ_OnSyncEmployInfo);
  HANDLE(ENLIST_ACK, Hero_Employ_OnEmployAck);
}
