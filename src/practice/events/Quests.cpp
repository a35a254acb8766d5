#include "event/Quests.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/draw2.pb.h"

// The quests of events. An event has the table's quests for its type, or else the common ones. Counted actions complete most
// of them. A claimed quest gives points. In some events, these fill a reward track with two columns of chests.
namespace practice {
namespace {
using protocol::TurntableQuest;

// Quest types: complete the others, sign in
constexpr int kAllOthers = 5, kSignIn = 7;
const std::map<int, Deed::Kind> kDeeds{{1, Deed::Train}, {2, Deed::Build}, {3, Deed::Gather}, {4, Deed::DefeatMonster}};

zgame::DataRow RowOf(const TurntableQuest& quest) { return GetGameData(DataFileTurntableQuest, quest.id()); }

bool IsSignIn(const TurntableQuest& quest) { return RowOf(quest).GetInt("Type") == kSignIn; }
// Returns whether the quest is done, but not claimed. A sign-in that wasn't claimed in time is lost.
bool IsOwed(const TurntableQuest& quest) { return quest.status() == QSTATUS_FINISH && !IsSignIn(quest); }

using Lists = std::map<int, protocol::TurntableQuestList>;  // by type of event
Lists& ListsOf(Session& session) { return session.role->records.Of<Lists>("eventQuests"); }

// Sets the next chest of the track, toward which the points are shown.
void SetLevel(protocol::TurntableQuestList& list) {
  const auto& chests = list.chests();
  if (chests.empty()) return;
  const auto next =
      std::ranges::find_if(chests, [&](const protocol::ProChest& chest) { return chest.point() > list.curpoint(); });
  list.set_chestindex(static_cast<int>(next - chests.begin()));
  list.set_maxpoint((next == chests.end() ? *chests.rbegin() : *next).point());
}

void AddTrack(protocol::TurntableQuestList& list) {
  constexpr int kSteps = 8;
  for (int step = 0; step < kSteps; ++step)
    for (const bool senior : {false, true}) {
      protocol::ProChest& chest = senior ? *list.add_seniorchests() : *list.add_chests();
      chest.set_index(step);
      chest.set_point(step * 10);
      AddItems(*chest.mutable_items(), {{EventItem(step), step + 1}});
      if (senior) AddItems(*chest.mutable_items(), {{EventItem(step + 1), step + 1}});
    }
  SetLevel(list);
}

bool RanBefore(Session& session, int type) {  // returns whether it began before the player registered
  const protocol::SimpleEventInfo event = ListedEvent(session, type);
  return event.begintime() + event.readytime() <= session.role->user.registertime();
}

// Sends the extra reward each time the player has earned enough points beyond the last step of the track.
void PostExtraRewards(Session& session, const protocol::TurntableQuestList& list, int64_t before) {
  const int64_t each = list.extra().perpoint();
  if (!each) return;
  const int64_t last = list.chests().rbegin()->point();
  const auto times = [=](int64_t points) { return std::max<int64_t>(0, points - last) / each; };
  ItemList items = list.extra().items();
  if (list.senior() == 1)
    for (const ItemCount& item : ItemList(list.extra().senioritems())) items.push_back(item);
  for (int64_t i = times(before); i < times(list.curpoint()); ++i)
    PostGift(session, EventName(list.eventtype()), "You have gone beyond the last step.", items);
}

// Marks a quest as claimed and adds its points. The caller must give its items.
void ClaimPoints(Session& session, protocol::TurntableQuestList& list, TurntableQuest& quest) {
  const int64_t before = list.curpoint();
  quest.set_status(QSTATUS_REWARD);
  list.set_curpoint(before + RowOf(quest).GetInt("PointReward"));
  PostExtraRewards(session, list, before);
  SetLevel(list);
}

// Claims a quest that the player hasn't claimed in time, and adds its reward to `items`.
void TakeReward(Session& session, protocol::TurntableQuestList& list, TurntableQuest& quest, ItemList& items) {
  ClaimPoints(session, list, quest);
  AddDonation(session, list.eventtype(), RowOf(quest).GetInt("PointReward"));
  std::ranges::copy(ItemList(quest.items()), std::back_inserter(items));
}

// Restarts the quests of the day, and sends their unclaimed rewards by mail. Challenges and points are kept.
void RenewDay(Session& session, protocol::TurntableQuestList& list) {
  list.set_resettime(DayOf(zgame::DeviceTime()) + kDay);
  ItemList items;
  for (TurntableQuest& quest : *list.mutable_quests()) {
    if (quest.starttime() > 0) continue;
    if (IsOwed(quest)) TakeReward(session, list, quest, items);
    quest.set_status(IsSignIn(quest) ? QSTATUS_FINISH : QSTATUS_NORMAL);
    quest.set_curpoint(0);
  }
  if (!items.empty()) PostGift(session, EventName(list.eventtype()), "The day is over. You hadn't claimed this yet.", items);
}
}  // namespace

protocol::TurntableQuestList& QuestsOf(Session& session, int type) {
  protocol::TurntableQuestList& list = ListsOf(session)[type];
  if (list.quests_size()) {
    if (EventOf(type).renewsDaily && list.resettime() <= zgame::DeviceTime()) RenewDay(session, list);
    return list;
  }
  list.set_eventtype(type);
  list.set_resettime(DayOf(zgame::DeviceTime()) + kDay);
  if (EventOf(type).hasTrack) AddTrack(list);
  const bool hadTime = RanBefore(session, type) && session.practice.world.beginning != Beginning::New;
  for (const int owner : {type, 0}) {
    for (int i = 0; i < GetDataManager().GetDataSize(DataFileTurntableQuest); ++i) {
      const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileTurntableQuest, i);
      if (row.GetInt("EventType") != owner) continue;
      TurntableQuest& quest = *list.add_quests();
      const int kind = row.GetInt("Type");
      // Easy quests are already done when the player first opens the page.
      const bool isEasy = hadTime && list.quests_size() % 2 && kDeeds.contains(kind);
      const bool done = kind == kSignIn || isEasy;
      quest.set_id(row.GetInt("ID"));
      quest.set_status(done ? QSTATUS_FINISH : QSTATUS_NORMAL);
      quest.set_curpoint(done ? Quest_Progress(row, 0).most : 0);
      quest.set_eventtype(type);
      AddItems(*quest.mutable_items(), GetItemList(row.GetChar("AwardItem")));
    }
    if (list.quests_size()) break;
  }
  if (const auto complete = EventOf(type).quests) complete(session, list);
  return list;
}

void TellQuests(Session& session, int type, bool onlyTrack) {
  protocol::TurntableQuestList list = QuestsOf(session, type);
  list.set_updatetype(onlyTrack);
  session.Send(TURNTABLE_QUEST_LIST_NTF, list);
}

namespace {
void SendQuests(Session& session, const protocol::SingleInt32& type) {
  if (!IsListed(session, type.id())) return session.Refuse(TURNTABLE_QUEST_LIST_REQ, "This event is over.");
  TellQuests(session, type.id());
}

void Advance(Session& session, TurntableQuest& quest, int64_t amount) {
  const QuestProgress progress = Quest_Progress(RowOf(quest), quest.curpoint(), amount);
  quest.set_curpoint(progress.points);
  if (progress.points == progress.most) quest.set_status(QSTATUS_FINISH);
  session.Send(TURNTABLE_QUEST_NTF, quest);
}

bool IsOpen(const TurntableQuest& quest) { return quest.status() == QSTATUS_NORMAL; }

void Count(Session& session, const Deed& deed) {
  const protocol::EventListInfo events = ListedEvents(session);
  for (const protocol::SimpleEventInfo& event : events.events())
    if (EventOf(event.type()).countsFromStart) QuestsOf(session, event.type());
  for (auto& [type, list] : ListsOf(session)) {
    const auto event = std::ranges::find(events.events(), type, &protocol::SimpleEventInfo::type);
    if (event == events.events().end() || !Runs(*event)) continue;
    for (TurntableQuest& quest : *list.mutable_quests()) {
      const zgame::DataRow row = RowOf(quest);
      const auto counted = kDeeds.find(row.GetInt("Type"));
      if (!IsOpen(quest) || counted == kDeeds.end() || counted->second != deed.kind || deed.about < row.GetInt("Param1"))
        continue;
      Advance(session, quest, deed.amount);
    }
    if (std::ranges::count_if(list.quests(), IsOpen) != 1) continue;
    TurntableQuest& last = *std::ranges::find_if(*list.mutable_quests(), IsOpen);
    if (RowOf(last).GetInt("Type") == kAllOthers) Advance(session, last, 1);
  }
}

// The order matters for the client's page: first the new items, then the response, which shows the reward, then the quest's
// new state.
void Claim(Session& session, const protocol::TurntableRewardReq& request) {
  if (!IsListed(session, request.type())) return session.Refuse(TURNTABLE_QUEST_REWARD_REQ, "This event is over.");
  protocol::TurntableQuestList& list = QuestsOf(session, request.type());
  auto& quests = *list.mutable_quests();
  const auto quest = std::ranges::find(quests, request.id(), &TurntableQuest::id);
  if (quest == quests.end() || quest->status() != QSTATUS_FINISH)
    return session.Refuse(TURNTABLE_QUEST_REWARD_REQ, "This quest isn't done.");
  ClaimPoints(session, list, *quest);
  protocol::TurntableRewardAck reward;
  reward.set_id(request.id());
  reward.set_eventtype(request.type());
  *reward.mutable_items() = quest->items();
  GiveItems(session, quest->items());
  session.Send(TURNTABLE_QUEST_REWARD_ACK, reward);
  session.Send(TURNTABLE_QUEST_NTF, *quest);
  TellQuests(session, request.type(), true);
  AddDonation(session, request.type(), RowOf(*quest).GetInt("PointReward"));
}

void ClaimChest(Session& session, const protocol::TurntableRewardReq& request) {
  protocol::TurntableQuestList& list = QuestsOf(session, request.type());
  auto& chests = *(request.senior() ? list.mutable_seniorchests() : list.mutable_chests());
  const auto chest = std::ranges::find(chests, request.id(), &protocol::ProChest::index);
  if (chest == chests.end() || chest->status() != AWARD_UNRECEIVE || chest->point() > list.curpoint() ||
      (request.senior() && list.senior() != 1))
    return session.Refuse(TURNTABLE_CHEST_REWARD_REQ, "You haven't reached this reward yet.");
  chest->set_status(AWARD_RECEIVED);
  GiveItems(session, chest->items());
  TellQuests(session, request.type(), true);
  protocol::TurntableRewardAck reward;
  reward.set_id(request.id());
  reward.set_eventtype(request.type());
  *reward.mutable_items() = chest->items();
  session.Send(TURNTABLE_CHEST_REWARD_ACK, reward);
}
}  // namespace

void CountForQuests(Session& session, int type, int64_t amount) {
  if (!RunsNow(session, type)) return;
  for (TurntableQuest& quest : *QuestsOf(session, type).mutable_quests())
    if (IsOpen(quest)) Advance(session, quest, amount);
}

static ItemList TakeUnclaimed(Session& session, int type) {
  Lists& lists = ListsOf(session);
  const bool takesPart = lists.contains(type);
  // A player who hasn't taken part may have paid, and then gets the chests that need no points.
  if (!takesPart && EventOf(type).hasTrack) QuestsOf(session, type);
  const auto list = lists.find(type);
  if (list == lists.end()) return {};
  ItemList items;
  for (TurntableQuest& quest : *list->second.mutable_quests())
    if (takesPart && IsOwed(quest)) TakeReward(session, list->second, quest, items);
  const auto takeReached = [&](auto& chests, ItemList& taken) {
    for (protocol::ProChest& chest : chests) {
      if (chest.status() != AWARD_UNRECEIVE || chest.point() > list->second.curpoint()) continue;
      chest.set_status(AWARD_RECEIVED);
      std::ranges::copy(ItemList(chest.items()), std::back_inserter(taken));
    }
  };
  // The first chest needs no points, but players who haven't taken part don't get it.
  const bool hasPaid = list->second.senior() == 1;
  if (hasPaid || list->second.curpoint()) takeReached(*list->second.mutable_chests(), items);
  if (hasPaid) takeReached(*list->second.mutable_seniorchests(), items);
  if (!items.empty()) session.Send(TURNTABLE_QUEST_LIST_NTF, list->second);
  ItemList unopened;  // empty if the player has paid
  for (auto* column : {list->second.mutable_chests(), list->second.mutable_seniorchests()}) takeReached(*column, unopened);
  KeepUnopened(session, type, unopened);
  if (!takesPart) lists.erase(list);
  return items;
}

void PostUnclaimed(Session& session, int type) {
  ItemList items = TakeUnclaimed(session, type);
  std::ranges::copy(TakeDonationAwards(session, type), std::back_inserter(items));
  if (const auto takeOthers = EventOf(type).takeUnclaimed) std::ranges::copy(takeOthers(session), std::back_inserter(items));
  if (!items.empty()) PostGift(session, EventName(type), "The event is over. You hadn't claimed this yet.", items);
}

void RenewQuests(Session& session) {
  for (const auto& [type, old] : std::exchange(ListsOf(session), {})) TellQuests(session, type);
}

// The client shows red dots for quests that can be claimed.
static void SendQuestsAtLogin(Session& session) {
  for (const auto& [type, list] : ListsOf(session))
    if (IsListed(session, type)) TellQuests(session, type);
}

static void SendRenewedQuests(Session& session) {
  for (const auto& [type, list] : ListsOf(session))
    if (EventOf(type).renewsDaily && IsListed(session, type)) TellQuests(session, type);
}

ANSWERS(EventQuests) {
  for (const int type : {SOLO_EVENT_WEEK_2, SOLO_EVENT_BOUNTY, SOLO_EVENT_BOUNTY_PERSON})
    EventOf(type).countsFromStart = true;
  for (const int type : {SOLO_EVENT_MISSION, SOLO_EVENT_RETURN}) EventOf(type).hasTrack = true;
  answers.atLogin.push_back(&SendQuestsAtLogin);
  answers.atMidnight.push_back(&SendRenewedQuests);
  answers.atDeed.push_back(&Count);
  answers.Add(TURNTABLE_QUEST_LIST_REQ, &SendQuests);
  answers.Add(TURNTABLE_QUEST_REWARD_REQ, &Claim);
  answers.Add(TURNTABLE_CHEST_REWARD_REQ, &ClaimChest);
}

}  // namespace practice
