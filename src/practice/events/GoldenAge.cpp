#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "host/Clock.h"
#include "practice/Bonuses.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/shop2.pb.h"

// The Golden Age: quests and a reward track like those of other events, and Premium, whose stores fill every hour.
namespace practice {
namespace {
constexpr int kResources[] = {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}, kSoldiers = 1000, kSoldierType = 1, kAll = 0;
constexpr int64_t kResourceLimit = 200'000, kSoldierLimit = 500;
constexpr char kTitle[] = "Golden Age Premium";
constexpr int kPriority = 30101, kCheapPriority = 30102, kBonus = 20;  // kBonus is a percentage
constexpr int64_t kNextLevel = 100;                                    // the number of points that doubles the stores

using Taken = std::map<int, int64_t>;  // by resource, or kSoldiers
Taken& TakenBy(Session& session) { return ThisRound(*session.role).Of<Taken>("goldenAge"); }

bool HasNextLevel(Session& session) { return QuestsOf(session, SOLO_GOLDEN_AGE).curpoint() >= kNextLevel; }

// The end of the bonus that Premium gives, as device time in ms. 0: no bonus.
auto& BonusEnd(auto& role) { return role.records.template Of<int64_t>("goldenAgeBonus"); }
double PriorityBonus(const Role& role, int attribute) {
  const bool counts = attribute == kGatheringSpeed || attribute == kResearchSpeed || attribute == kTrainingSpeed;
  return counts && BonusEnd(role) ? kBonus / 100.0 : 0;
}

// Returns the contents of a store, including what the player has taken in this round. It starts half full, and is full after
// a day.
int64_t Filled(const Session& session, int64_t limit) {
  const int64_t hours = (zgame::DeviceTime() - RoundStart(session)) / kHour;
  return std::min(limit, limit / 2 + hours * limit / 48);
}

void DescribePack(protocol::IAPPackageInfo& pack, int id, const std::string& price) {
  pack.set_id(id);
  pack.set_type(IAP_NEWPLAYER_PKG);
  pack.set_kind(id);
  pack.set_title(kTitle);
  pack.set_productid("practice.golden." + price);
  pack.set_disprice("$" + price);
  pack.set_vipexp(100);
}

void SendStores(Session& session, bool isNotification) {
  protocol::PandoraBox box;
  const auto add = [](auto& list, int type, int64_t amount) {
    protocol::SimpleRes& entry = *list.Add();
    entry.set_type(type);
    entry.set_amount(amount);
  };
  const bool isHigh = HasNextLevel(session);
  const int64_t resources = kResourceLimit * (isHigh ? 2 : 1), soldiers = kSoldierLimit * (isHigh ? 2 : 1);
  for (const int resource : kResources) {
    add(*box.mutable_curres(), resource, Filled(session, resources));
    add(*box.mutable_reslimit(), resource, resources);
    add(*box.mutable_getedres(), resource, TakenBy(session)[resource]);
    add(*box.mutable_nextres(), resource, resources * 2);
  }
  TroopsOf(*box.mutable_army(), kSoldierType).set_armycount(Filled(session, soldiers));
  if (const int64_t taken = TakenBy(session)[kSoldiers])
    TroopsOf(*box.mutable_getedarmy(), kSoldierType).set_armycount(taken);
  box.set_trooplimit(soldiers);
  box.set_nexttroop(soldiers * 2);
  box.set_nextpoint(isHigh ? 0 : kNextLevel);
  const bool owned = QuestsOf(session, SOLO_GOLDEN_AGE).senior() == 1;
  for (const int type : {BUFF_TYPE_GATHER_NUMBER_INCREASE, BUFF_TYPE_RESEARCH, BUFF_TYPE_TRAINING_SPEED}) {
    protocol::PandoraBuff& buff = *box.add_buff();
    buff.set_buffid(type);
    buff.set_buffnum(owned ? kBonus : 0);
    buff.set_nexbuffnum(owned ? 0 : kBonus);
  }
  DescribePack(*box.mutable_pkg(), kPriority, "19.99");
  DescribePack(*box.mutable_discountpkg(), kCheapPriority, "9.99");
  box.set_update(isNotification);
  session.Send(PANDORA_BOX_NTF, box);
}
void AnswerStores(Session& session, const protocol::SingleInt32&) { SendStores(session, false); }

// Takes everything that is in a store, and returns the amount.
int64_t EmptyStore(Session& session, int kind) {
  const int64_t limit = (kind == kSoldiers ? kSoldierLimit : kResourceLimit) * (HasNextLevel(session) ? 2 : 1);
  int64_t& taken = TakenBy(session)[kind];
  const int64_t filled = std::max(taken, Filled(session, limit));  // an earlier version may have given more
  return filled - std::exchange(taken, filled);
}
int64_t TakeSoldiers(Session& session) {
  const int64_t soldiers = EmptyStore(session, kSoldiers);
  if (!soldiers) return 0;
  session.role->AddTroops(kSoldierType, soldiers);
  session.Send(TROOP_NTF, session.role->troops);
  return soldiers;
}

void ClaimStores(Session& session, const protocol::PandoraBoxReward& request) {
  if (QuestsOf(session, SOLO_GOLDEN_AGE).senior() != 1)
    return session.Refuse(PANDORA_BOX_REWARD_REQ, "You don't have Premium.");
  const auto isWanted = [&](int kind) { return request.optype() == kAll || request.optype() == kind; };
  for (const int resource : kResources)
    if (const int64_t amount = isWanted(resource) ? EmptyStore(session, resource) : 0)
      GiveResource(session, resource, amount);
  if (isWanted(kSoldiers)) TakeSoldiers(session);
  SendStores(session, true);
  session.Send(PANDORA_BOX_REWARD_ACK);
}

// Sends a player with Premium what is left in the stores at the end of the event: resources as sacks, by mail. The soldiers
// join the player at once.
ItemList PostRest(Session& session) {
  constexpr int kSack = 201, kLargeSack = 211, kHolds = 1000, kLargeHolds = 10'000;
  if (QuestsOf(session, SOLO_GOLDEN_AGE).senior() != 1) return {};
  ItemList sacks;
  for (int place = 0; place < std::ssize(kResources); ++place) {
    const int64_t amount = EmptyStore(session, kResources[place]);
    if (const int64_t large = amount / kLargeHolds) sacks.push_back({kLargeSack + place, large});
    if (const int64_t rest = amount % kLargeHolds) sacks.push_back({kSack + place, (rest + kHolds - 1) / kHolds});
  }
  const int64_t soldiers = TakeSoldiers(session);
  if (soldiers || !sacks.empty())
    PostGift(session, kTitle, "This was left in your stores. Soldiers who have come from there: " + std::to_string(soldiers),
             sacks);
  return {};
}

void OnPurchase(Session& session, const protocol::IAPPackageInfo& pack) {
  if (pack.id() != kPriority && pack.id() != kCheapPriority) return;
  constexpr int kLetter = 17603;  // makes Premium cheaper, once
  if (pack.id() == kCheapPriority && session.role->ItemAmount(kLetter)) GiveItem(session, kLetter, -1);
  QuestsOf(session, SOLO_GOLDEN_AGE).set_senior(1);
  TellQuests(session, SOLO_GOLDEN_AGE);
  const protocol::EventListInfo events = ListedEvents(session);
  const auto event = std::ranges::find(events.events(), int{SOLO_GOLDEN_AGE}, &protocol::SimpleEventInfo::type);
  if (event != events.events().end()) BonusEnd(*session.role) = event->begintime() + event->lasttime();
  SendBonuses(session);
}

void EndBonus(Session& session) {
  int64_t& end = BonusEnd(*session.role);
  if (!end || zgame::DeviceTime() < end) return;
  end = 0;
  SendBonuses(session);
}

// Sets the rewards of the track: items for the market. The second column also has fragments of a titan, and the crown at the
// end.
void SetAwards(protocol::TurntableQuestList& list) {
  constexpr int kStar = 4559, kSun = 4567, kCrown = 4613, kPiece = 5110;
  for (protocol::ProChest& chest : *list.mutable_chests()) {
    chest.clear_items();
    AddItems(*chest.mutable_items(), {{kStar, 10}});
  }
  for (protocol::ProChest& chest : *list.mutable_seniorchests()) {
    const bool isLast = &chest == &*list.seniorchests().rbegin();
    chest.clear_items();
    AddItems(*chest.mutable_items(), {{kPiece, 5}, isLast ? ItemCount{kCrown, 1} : ItemCount{kSun, 10}});
  }
}

void MarkAsRead(Session& session, const protocol::SingleInt32& type) { QuestsOf(session, type.id()).set_read(true); }

// The second half of the quests are challenges. The last of them begins in an hour.
void CompleteQuests(Session& session, protocol::TurntableQuestList& list) {
  constexpr int kGuide = 37;  // players who have finished this guide have seen the introduction
  const auto& guides = session.role->user.guidelist();
  list.set_read(std::find(guides.begin(), guides.end(), kGuide) != guides.end());
  SetAwards(list);
  const int64_t now = zgame::DeviceTime();
  for (int i = list.quests_size() / 2; i < list.quests_size(); ++i)
    list.mutable_quests(i)->set_starttime(i + 1 < list.quests_size() ? now - kHour : now + kHour);
  list.mutable_extra()->set_perpoint(50);
  AddItems(*list.mutable_extra()->mutable_items(), {{EventItem(0), 1}});
  AddItems(*list.mutable_extra()->mutable_senioritems(), {{EventItem(1), 1}, {EventItem(2), 1}});
}

void SendAtLogin(Session& session) {
  TellQuests(session, SOLO_GOLDEN_AGE);
  SendStores(session, true);
}
}  // namespace

ANSWERS(GoldenAge) {
  EventOf(SOLO_GOLDEN_AGE).renewsDaily = true;
  EventOf(SOLO_GOLDEN_AGE).countsFromStart = true;
  EventOf(SOLO_GOLDEN_AGE).hasTrack = true;
  EventOf(SOLO_GOLDEN_AGE).quests = CompleteQuests;
  EventOf(SOLO_GOLDEN_AGE).takeUnclaimed = &PostRest;
  EventOf(IAP_NEWPLAYER_PKG).packs = [](protocol::IAPListInfo& packs) {
    DescribePack(*packs.add_list(), kPriority, "19.99");
    DescribePack(*packs.add_list(), kCheapPriority, "9.99");
  };
  Bonus_On(&PriorityBonus);
  answers.atLogin.push_back(&SendAtLogin);
  answers.everyFrame.push_back(&EndBonus);
  answers.atPurchase.push_back(&OnPurchase);
  answers.Add(PANDORA_BOX_REQ, &AnswerStores);
  answers.Add(PANDORA_BOX_REWARD_REQ, &ClaimStores);
  answers.Add(TURNTABLE_READ_REQ, &MarkAsRead);
}

}  // namespace practice
