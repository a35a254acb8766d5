/*
 * Keeps the latest priority data from the server and shows it on one of two pages: one sells the
 * priority, the other lets owners take what the stores hold. Event_GoldenAge_OpenSpecialPriority
 * requests the data, and once it has come, the senior flag of the event's message selects the
 * page. Both pages share the head, the store rows and the bonus cells. A purchase closes the
 * selling page and runs the same request again, which leads to the owner's page.
 */
#include "event/newcomer/GoldenAgePriority.h"

#include <algorithm>

#include "Cinematic/Focus.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "UISystem/Attention.h"
#include "UISystem/Effect.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/newcomer/GoldenAge.h"
#include "event/newcomer/GoldenAgePages.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/Packs.h"
#include "store/Price.h"
#include "store/Purchase.h"

using protocol::IAPPackageInfo;
using protocol::PandoraBuff;

namespace {
struct Bonus {
  int type;
  std::string_view name;
};
// The order decides which cell a bonus gets, from Bonus1 to Bonus3.
constexpr Bonus kBonuses[] = {{BUFF_TYPE_GATHER_NUMBER_INCREASE, "LC_BUILD_Library_talent_Profession_7"},
                              {BUFF_TYPE_RESEARCH, "LC_EVENT_Speed_Research"},
                              {BUFF_TYPE_TRAINING_SPEED, "LC_STORE_SpeedUp_Title2"}};
// Sent as optype in place of a store's kind when the player touches the button for all stores.
constexpr int kTakeAll = 0;

// m_box is replaced as a whole by each PANDORA_BOX_NTF. m_takeRequest covers single stores and the
// button for all, so both share one pending request.
struct State {
  Held<protocol::PandoraBox> m_box;
  Wanted m_takeRequest;
} state;

bool IsSenior() { return Event_GoldenAge_GetMsg()->senior() == 1; }

void RequestStore(int kind) {
  protocol::PandoraBoxReward request;
  request.set_eventtype(SOLO_GOLDEN_AGE);
  request.set_optype(kind);
  Request(PANDORA_BOX_REWARD_REQ, request, state.m_takeRequest);
}

// ---- Both pages: for buyers and for owners

void ShowBonuses(const Page& page, bool owned) {
  Say(page, "BonusTitle", "LC_EVENT_NewGoldenAge_Text4");
  for (int place = 1; const Bonus& bonus : kBonuses) {
    const Node cell = UI_GetNode(page, "Bonus" + std::to_string(place++));
    const auto buff = std::ranges::find(state.m_box->buff(), bonus.type, &PandoraBuff::buffid);
    // A bonus that the message lacks hides its cell, and the rest of the loop, which reads `buff`,
    // must be skipped.
    cell.setVisible(buff != state.m_box->buff().end());
    if (!cell.isVisible()) continue;
    // Having the points isn't enough; the player also needs the priority.
    const bool unlocked = IsSenior() && Event_GoldenAge_GetMsg()->curpoint() >= buff->nextpoint();
    Say(cell, "Name", bonus.name);
    Write(cell, "Value", owned ? std::to_string(buff->buffnum()) + "%" : "20%");
    Show(cell, "Value", !owned || buff->buffnum() > 0);
    // Buyers see a fixed 20% and never a gray icon. For an owner with 200 points, a bonus of 0%
    // that needs 300 points has no value and a gray icon. At 300 points the icon has its color,
    // and a bonus of 10% shows "10%" in color at any number of points.
    UI_SetGray(UI_GetNode(cell, "Icon"), owned && !unlocked && buff->buffnum() <= 0);
    // Event_GoldenAge_EventOpenBuffDetail reads this integer to find the bonus.
    UI_GetNode(cell, "Detail").setIntUserData(bonus.type);
    OnTouch(cell, "Detail", Event_GoldenAge_EventOpenBuffDetail);
  }
}

Node StoreRow(const Page& page, int place, const GoldenStore& store) {
  const Node row = UI_GetNode(page, "Store" + std::to_string(place));
  const bool soldiers = store.kind == kGoldenTroops;
  // Only resources have an icon to look up by kind. The row for soldiers keeps the icon of its
  // layout and shows the button for details instead.
  if (!soldiers) UI_GetImageView(row, "Icon").loadTexture(CommUIFunc_GetSmallIconByResType(store.kind));
  Show(row, "Detail", soldiers);
  OnTouch(row, "Detail", Event_GoldenAge_EventOpenArmyDetail);
  return row;
}

void PaintHead(const Page& page) {
  GoldenAge_ShowTabs(page, kGoldenPriority);
  Say(page, "Text", "LC_EVENT_NewGoldenAge_Text3");
  Say(page, "StoresTitle", "LC_STORE_ITM_Golden_2");
  Say(page, "Describe", "LC_ALLIANCE_Create_button_view");
  OnTouch(page, "Describe", Event_GoldenAge_OpenPriorityDesc);
}

void ShowAmount(const Node& row, int64_t amount, int64_t of) {
  Write(row, "Amount", Short(amount) + "/" + Short(of));
  UI_GetLoadingBar(row, "Bar").setPercent(Percent(amount, of));
}

// ---- The page that sells the priority

// The pack is cheaper if the player has a voucher.
const IAPPackageInfo& PackForSale() {
  constexpr int kVoucher = 17603;
  // Returns a reference into the held message, not a copy, because PaintLocked compares addresses
  // to see which pack it got.
  return Util_GetItemCount(kVoucher) ? state.m_box->discountpkg() : state.m_box->pkg();
}

void PaintLocked(const EventPage& page) {
  if (IsSenior()) return Event_GoldenAge_OpenSpecialPriorityInner();  // the player has just bought the priority
  PaintHead(page);
  // Buyers see how full each store is against its whole limit. The amounts already taken matter
  // only on the owner's page.
  for (int place = 1; const GoldenStore& store : GoldenAge_Stores())
    ShowAmount(StoreRow(page, place++, store), store.filled, store.limit);
  ShowBonuses(page, false);
  const IAPPackageInfo& pack = PackForSale();
  Say(page, "BuyText", "LC_EVENT_TheGoldenAge_1");
  Say(page, "BuyTip", "LC_STORE_ITM_Golden_7");
  Write(page, "Buy", Util_GetPriceStr(pack).price);
  Show(page, "Discount", &pack == &state.m_box->discountpkg());
  // Captures a copy of the pack, so the button still buys the pack whose price it shows after a
  // new message has replaced the held one.
  OnTouch(page, "Buy", [pack] { Util_BuyPacket(pack); });
  Say(page, "Get", "LC_EVENT_Daily_recharge_btn_2");
  // On this page the button takes nothing. It tells the player about the priority and points at
  // the button that buys it.
  OnTouch(page, "Get", [buy = UI_GetNode(page, "Buy")] {
    Tip("LC_EVENT_Golden_age_8");
    Cinematic_Guide_FocusControl(buy, {.closeWhenTouched = true});
  });
}

// ---- The page for players who have the priority

void ShowOwned(const Node& row, const GoldenStore& store) {
  GoldenAge_ShowStore(row, store);
  Show(row, "Done", !store.isOpen());
  Show(row, "Take", store.isOpen());
  Say(row, "Take", "LC_QUEST_Quest_button1");
  // An open store with nothing waiting keeps its button, but disabled. A store that is no longer
  // open shows "Done" instead.
  UI_GetButton(row, "Take").setEnabled(store.waits());
  // Copies the kind, because the handler outlives the reference to the store.
  OnTouch(row, "Take", [kind = store.kind] { RequestStore(kind); });
}

void PaintUnlocked(const EventPage& page) {
  PaintHead(page);
  const auto stores = GoldenAge_Stores();
  for (int place = 1; const GoldenStore& store : stores) ShowOwned(StoreRow(page, place++, store), store);
  ShowBonuses(page, true);
  const Button all = UI_GetButton(page, "Get");
  Say(page, "Get", "LC_ALLIANCE_Alliance_treasure_1");
  // One open store is enough to show the button for all stores, and one with something waiting is
  // enough to enable it.
  all.setVisible(std::ranges::any_of(stores, &GoldenStore::isOpen));
  all.setEnabled(std::ranges::any_of(stores, &GoldenStore::waits));
  OnTouch(page, "Get", [] { RequestStore(kTakeAll); });
  // The page can be painted repeatedly, so a ring from an earlier paint goes first. Otherwise it
  // would stay after the stores have been emptied.
  all.removeChildByTag(kFocusRing);
  if (all.isEnabled() && Event_GoldenAge_ProrityhasFullRes()) CommUIFunc_QuickFocusClickCtrl(all);
}

void Open(std::string_view page, EventPaint paint) {
  // Does nothing if the event is over or either message hasn't arrived. The paint functions rely
  // on this and dereference both.
  if (Event_HasEventByType(SOLO_GOLDEN_AGE) && Event_GoldenAge_GetMsg() && state.m_box)
    EventPage_Open(page, SOLO_GOLDEN_AGE, paint);
}

void OpenPurchased(const IAPPackageInfo& pack) {
  // Purchases of other packs are ignored. Both IDs count, since the pack may have been bought with
  // or without the voucher.
  if (!state.m_box || (pack.id() != state.m_box->pkg().id() && pack.id() != state.m_box->discountpkg().id())) return;
  Tip("LC_STORE_ITM_Golden_18");
  UI_ClosePageLayerByName(kGoldenLockedPage);
  Event_GoldenAge_OpenSpecialPriority();
}
}  // namespace

void GoldenAge_ShowStore(const Node& row, const GoldenStore& store) {
  const std::vector<TextValue> figures{Short(store.limit), Short(store.taken)};
  UI_ShowRichText(UI_GetNode(row, "Title"), GameTextStringReplaceTab(GetGameTextChar("LC_STORE_ITM_Golden_3"), figures), {});
  // What was taken counts neither as content nor as room. With a limit of 1000, 700 filled and 400
  // taken, the row shows 300/600 and a half-full bar. A store that isn't open gets a fixed text
  // and a full bar.
  if (store.isOpen()) return ShowAmount(row, store.filled - store.taken, store.limit - store.taken);
  Say(row, "Amount", "LC_COMMON_Golden_age_JK");
  UI_GetLoadingBar(row, "Bar").setPercent(100);
}

Held<protocol::PandoraBox> Event_GoldenAge_GetPriorityMsg() { return state.m_box; }

void Event_GoldenAge_OpenSpecialPriority() {
  Event_Ask(SOLO_GOLDEN_AGE, {AskFor(PANDORA_BOX_REQ, PANDORA_BOX_NTF)}, [] {
    Event_GoldenAge_OpenSpecialPriorityInner();
    // Closes the other tabs only if a priority page really opened, so the player isn't left
    // without a page.
    if (UI_HasPageLayer(kGoldenLockedPage) || UI_HasPageLayer(kGoldenUnlockedPage))
      GoldenAge_CloseTabsBut(kGoldenAwards, kGoldenPriority);
  });
}
void Event_GoldenAge_OpenSpecialPriorityInner() {
  if (!IsSenior()) return Event_GoldenAge_OpenSpecialPriorityLocked();
  UI_ClosePageLayerByName(kGoldenLockedPage);
  Event_GoldenAge_OpenSpecialPriorityUnlocked();
}
void Event_GoldenAge_OpenSpecialPriorityLocked() { Open(kGoldenLockedPage, PaintLocked); }
void Event_GoldenAge_OpenSpecialPriorityUnlocked() { Open(kGoldenUnlockedPage, PaintUnlocked); }

void Event_GoldenAge_OnPandoraAck(Held<protocol::PandoraBox> box) {
  // Stored before the event is told, so that pages painted in response already read the new data.
  // An update of 1 marks a message that the server sent by itself.
  state.m_box = box;
  const bool unasked = box->update() == 1;
  (unasked ? Event_News : Event_Came)(SOLO_GOLDEN_AGE, PANDORA_BOX_NTF);
}
void Event_GoldenAge_OnGetPandoraAwardAck() {
  if (Answered(state.m_takeRequest)) Tip("LC_ALERT_daily_event_reward_no_found");
}

MODULE(Events, GoldenAgePriority) {
  state = {};
  HANDLE(PANDORA_BOX_NTF, Event_GoldenAge_OnPandoraAck);
  HANDLE(PANDORA_BOX_REWARD_ACK, Event_GoldenAge_OnGetPandoraAwardAck);
  Purchase_On("GoldenAgePriority", OpenPurchased);
}
