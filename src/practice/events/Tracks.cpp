#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "core/Text.h"
#include "event/festival/Flower.h"
#include "host/Clock.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/shop2.pb.h"

// Events with a reward track whose second column must be bought: the festival days with their sign-in, and the season pass.
// Also the token of Black Friday.
namespace practice {
namespace {
constexpr int kSignIn = SOLO_EVENT_FESTIVAL_1, kSignInPacks = SOLO_EVENT_USER_GROUP_ARENA;
constexpr int kSignInPack = 3087, kPassPack = 30106, kSignInQuest = 4444, kVoucher = 9999;

protocol::IAPPackageInfo& AddPack(protocol::IAPListInfo& packs, int id, int kind, const std::string& title,
                                  const std::string& product, const std::string& price, int diamonds) {
  protocol::IAPPackageInfo& pack = *packs.add_list();
  pack.set_id(id);
  pack.set_type(packs.type());
  pack.set_kind(kind);
  pack.set_title(title);
  pack.set_productid("practice." + product + price);
  pack.set_disprice("$" + price);
  pack.set_diamonds(diamonds);
  pack.set_vipexp(diamonds / 10);
  return pack;
}

void AddTen(protocol::IAPPackageInfo& pack, int item) {
  protocol::ProItemInfo& goods = *pack.add_list()->mutable_item();
  goods.set_id(item);
  goods.set_amount(10);
}

// Adds the shop's packs for events and titans. Add new packs at the end: orders refer to a pack by its ID.
void SellInShop(protocol::IAPListInfo& packs) {
  constexpr int kKeyPacks = 30002, kLarge = 1;  // kLarge: a tab of the shop
  struct Offer {
    const char *title, *price;
    int diamonds, kind = 0, event = 0, item = 0;
  };
  for (const Offer& offer :
       {Offer{"Monthly card", "16.99", 1500, 0, kSignIn}, Offer{"Season pass", "12.99", 1000, kPassPack, SOLO_BATTLE_PASS},
        Offer{"Ten blue keys", "2.99", 150, kKeyPacks, 0, 19408}, Offer{"Ten purple keys", "3.49", 150, kKeyPacks, 0, 19409},
        Offer{"Ten golden keys", "5.49", 150, kKeyPacks, 0, 19410},
        Offer{"Ten lucky tickets", "1.49", 100, 0, 0, kLuckyTicket},
        Offer{"Ten roses", "49.99", 5000, 0, 0, g_flowerItemIDs[2]}}) {
    protocol::IAPPackageInfo& pack =
        AddPack(packs, packs.list_size() + 1, offer.kind, offer.title, "", offer.price, offer.diamonds);
    if (offer.event) pack.set_eventtype(offer.event);
    if (offer.event == kSignIn) pack.set_type(IAP_MONTHLY_CARD);
    if (offer.item) AddTen(pack, offer.item);
  }
  constexpr int kFirstTitan = 5101, kLastTitan = 5110;  // the fragments of each titan have a pack of their own
  for (int piece = kFirstTitan; piece <= kLastTitan; ++piece) {
    const std::string title = GetGameTextChar(GetGameData(DataFileItem, piece).GetChar("STR_LC_T")) + " x10";
    protocol::IAPPackageInfo& pack =
        AddPack(packs, packs.list_size() + 1, piece, title, std::to_string(piece) + ".", "6.99", 700);
    pack.set_subscribe(kLarge);
    AddTen(pack, piece);
  }
}

bool HasCard(Session& session) {
  const protocol::IAPListInfo packs = PacksOf(session, 0);
  return std::ranges::any_of(packs.list(), [](const protocol::IAPPackageInfo& pack) {
    return pack.type() == IAP_MONTHLY_CARD && pack.subscribeendtime() > zgame::DeviceTime();
  });
}

// Leaves only the sign-in quest, and one step of the reward track for each day on which the player can sign in. The first
// day of the event is over when the round begins.
void DescribeSignIn(Session& session, protocol::TurntableQuestList& list) {
  const protocol::SimpleEventInfo event = ListedEvent(session, kSignIn);
  const int steps = list.chests_size();
  const int days = event.type() ? std::clamp<int>(event.lasttime() / kDay - 1, 1, steps) : steps;
  if (HasCard(session)) list.set_senior(1);
  for (auto* column : {list.mutable_chests(), list.mutable_seniorchests()}) {
    column->DeleteSubrange(days, steps - days);
    for (int day = 1; protocol::ProChest & chest : *column) chest.set_point(day++);
  }
  list.set_maxpoint(list.chests_size());
  auto& quests = *list.mutable_quests();
  quests.erase(std::remove_if(quests.begin(), quests.end(),
                              [](const protocol::TurntableQuest& quest) { return quest.id() != kSignInQuest; }),
               quests.end());
}

// Sets the last reward of the second column, which the page of the pass shows.
void DescribePass(Session&, protocol::TurntableQuestList& list) {
  protocol::ProChest& last = *list.mutable_seniorchests()->rbegin();
  last.clear_items();
  AddItems(*last.mutable_items(), {{4049, 1}, {4002, 5}});
}

void OnPurchase(Session& session, const protocol::IAPPackageInfo& pack) {
  if (pack.diamonds() > 1 && session.role->ItemAmount(kVoucher)) {
    GiveItem(session, kVoucher, -1);
    GiveResource(session, RES_DIAMOND, pack.diamonds() / 2);
  }
  const bool isForSignIn = pack.id() == kSignInPack || pack.type() == IAP_MONTHLY_CARD;
  const int type = isForSignIn ? kSignIn : pack.kind() == kPassPack ? SOLO_BATTLE_PASS : 0;
  if (!type) return;
  const bool isOver = PostUnopened(session, type);
  if (isOver) return;
  QuestsOf(session, type).set_senior(1);
  TellQuests(session, type);
}

void AnswerBlackFriday(Session& session, const protocol::SingleInt32& operation) {
  constexpr int kClaim = 2;
  bool& claimed = ThisRound(*session.role).Of<bool>("blackFriday");
  if (operation.id() == kClaim) {
    if (!RunsNow(session, SOLO_EVENT_BLACK_FRIDAY))
      return session.Refuse(BLACK_FRIDAY_INFO_REQ, "This event isn't open now.");
    if (std::exchange(claimed, true)) return session.Refuse(BLACK_FRIDAY_INFO_REQ, "You already have your token.");
    GiveItem(session, kVoucher, 1);
  }
  protocol::BlackFridayInfo info;
  info.set_optype(operation.id());
  info.set_isreceive(claimed);
  session.Send(BLACK_FRIDAY_INFO_NTF, info);
}
}  // namespace

ANSWERS(Tracks) {
  for (const int type : {kSignIn, int{SOLO_EVENT_BLACK_FRIDAY}}) EventOf(type).runsFromStart = true;
  for (const int type : {kSignIn, int{SOLO_BATTLE_PASS}}) EventOf(type).renewsDaily = EventOf(type).hasTrack = true;
  EventOf(kSignIn).quests = &DescribeSignIn;
  EventOf(SOLO_BATTLE_PASS).quests = &DescribePass;
  EventOf(kSignInPacks).packs = [](protocol::IAPListInfo& packs) {
    AddPack(packs, kSignInPack, 0, "Sign-in rewards", std::to_string(kSignInPacks) + ".", "2.99", 300)
        .set_eventtype(kSignIn);
  };
  EventOf(0).packs = &SellInShop;
  answers.atPurchase.push_back(&OnPurchase);
  answers.Add(BLACK_FRIDAY_INFO_REQ, &AnswerBlackFriday);
}

}  // namespace practice
