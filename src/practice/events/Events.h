#pragma once
#include "core/ItemList.h"
#include "practice/Session.h"
#include "protobuf/event.pb.h"

namespace protocol {
class IAPListInfo;
class ProExchangeStoreList;
class TurntableAck;
class TurntableList;
class TurntableQuestList;
}  // namespace protocol

// The events of the practice server. Almost every type of event in the game's tables can be held, so that its page can be
// tried: all at once, or some per week (World::hasAllEvents). By default, events have common chests, quests, ranks and
// packs. Most events with rules of their own have a source file here.
namespace practice {

struct Way {  // an action that gives points in an event
  Deed::Kind deed;
  int points = 0;
  int64_t each = 1;  // amount of the action that gives the points
};

// The special rules of a type of event, set in ANSWERS: EventOf(SOLO_EVENT_PVE).ways = {{Deed::DefeatMonster, 50}};
// The functions from `describe` to `packs` complete or change messages that would otherwise be the same for all events.
struct EventKind {
  std::vector<int> needs;                            // events that the page links to; they are held together with this one
  std::vector<int> takes;                            // items that this event uses, and that have no use outside of events
  bool (*isHeld)(const Session& session) = nullptr;  // null: held for every player
  // For an event that an action opens, in any week: returns its end time, or 0 while it is closed.
  int64_t (*until)(const Session& session) = nullptr;
  bool runsFromStart = false;  // with all events at once, this one runs from the start
  // nullopt: the common ones (kWays in Points.cpp), or none if the event has a page of its own
  std::optional<std::vector<Way>> ways;
  int64_t scale = 1;             // multiplies the scores of the chests and of the computer players
  int64_t best = 900;            // points of the best computer player or alliance, before the scale
  bool postsChests = false;      // sends the filled chests of its wheel by mail
  bool countsFromStart = false;  // quests count actions even before the player has opened the page
  bool renewsDaily = false;      // quests, and points from counted actions, restart each day
  bool hasTrack = false;         // the quests fill the chests of a reward track
  int outcome = 0;               // the event that shows the results on the last day: this one or another. 0: none
  int outcomeOf = 0;             // the event whose results this one shows on the last day
  int drawsOf = 0;               // the event whose draws this one counts. 0: its own draws
  void (*describe)(protocol::EventInfo& event) = nullptr;
  void (*detail)(Session& session, protocol::ProEventDetailInfo& detail) = nullptr;
  void (*ranks)(Session& session, protocol::ProEventRankListInfo& ranks) = nullptr;
  void (*quests)(Session& session, protocol::TurntableQuestList& quests) = nullptr;
  void (*wheel)(const Role& role, protocol::TurntableList& wheel) = nullptr;
  void (*store)(Session& session, protocol::ProExchangeStoreList& store) = nullptr;
  void (*packs)(protocol::IAPListInfo& packs) = nullptr;  // the packs that are sold
  int64_t (*points)(const Role& role) = nullptr;          // replaces the points from counted actions
  void (*reward)(Session& session) = nullptr;             // at the end, instead of the reward for the rank
  ItemList (*takeUnclaimed)(Session& session) = nullptr;  // at the end, in addition to the quests' rewards
  // Makes the given number of draws. Returns false if the request was refused.
  bool (*draw)(Session& session, int times, protocol::TurntableAck& won) = nullptr;
};
EventKind& EventOf(int type);

bool IsInProgram(int type, int week);  // week 0 is a new player's first one

// The period of an event in the current round. It is the same for all players.
struct Period {
  int64_t begin = 0, end = 0;
  bool isOn() const;
};
Period PeriodOf(const World& world, int type);
// Returns when the player's current round began, as device time in ms. A new round only begins after the rewards of the last
// one were sent.
int64_t RoundStart(const Session& session);

protocol::EventListInfo ListedEvents(Session& session);
protocol::SimpleEventInfo ListedEvent(Session& session, int type);  // empty if the event isn't listed
bool IsOffered(const Session& session, int type);  // returns whether the event is held for this player in the current round
// Returns whether the player has the building where an event takes place. Always true with World::hasAllEvents.
bool HasPlaceFor(const Session& session, int building);
bool Runs(const protocol::SimpleEventInfo& event);
bool IsListed(Session& session, int type);
bool RunsNow(Session& session, int type);
// Refuses these requests while the event doesn't run. Call it in ANSWERS, after their request handlers are registered.
void OnlyDuring(int type, Answers& answers, std::initializer_list<int> requests);
bool IsOfUse(Session& session, int item);  // returns false for an item that only events use, if none of them runs
std::string EventName(int type);
int EventClass(int type);  // KING_EVENT, ALLIANCE_EVENT and others

constexpr int kWallsPack = 25668;  // kind of the shop's pack with a new look for the city
// Returns the packs of a list that are on sale. Their limits are how often the player can still buy them.
protocol::IAPListInfo PacksOf(Session& session, int list);
// Sells each of the packs once per item, with this item as its contents. The smallest pack contains `count` items.
void SellEach(protocol::IAPListInfo& packs, std::initializer_list<int> items, int count = 10);

// Returns the player's data for the current round of events. It is deleted when the next round begins.
Records& ThisRound(Role& role);
const Records& ThisRound(const Role& role);

constexpr int64_t kHour = 3600 * 1000LL, kDay = 24 * kHour;
inline int64_t DayOf(int64_t time) { return time / kDay * kDay; }

constexpr int kLuckyTicket = 17768;  // the item that pays for draws at most wheels
inline int EventItem(int number) {   // one of the usual reward items
  constexpr int kItems[] = {201, 202, 301};
  return kItems[number % std::size(kItems)];
}

// ---- Points. Counted actions give points, and points fill chests. The best players are rewarded at the end.
bool CountsPoints(int type);
bool& HasEarnedPoints(Role& role);  // returns whether the player has earned points in an event today; the next day resets it
bool CountsNow(Session& session, Deed::Kind deed);  // returns whether this kind of action gives points in a running event
std::map<int, int64_t>& DeedsIn(Role& role, int type);  // the counted amounts, by kind of action
void DescribePoints(protocol::EventInfo& event);  // adds the actions that give points, the chests and the rewards for ranks
using RankRewards = google::protobuf::RepeatedPtrField<protocol::EventRankRewardInfo>;
void AddRankRewards(RankRewards& tiers);
int64_t PointsIn(const Role& role, int type);
google::protobuf::RepeatedPtrField<protocol::ProRankInfo> RanksIn(const Session& session, int type);
int RankIn(const Session& session, int type);
void RewardRank(Session& session, int type);
// Sends the reward for a rank by mail.
void RewardPlace(Session& session, const std::string& title, int place, const RankRewards& tiers);
void RewardDay(Session& session);    // sends the rewards for ranks in the events that restart daily
void RenewPoints(Session& session);  // deletes the points in the events that restart daily

protocol::TurntableQuestList& QuestsOf(Session& session, int type);
// Sends the quests and the reward track. onlyTrack tells the client that the quests haven't changed.
void TellQuests(Session& session, int type, bool onlyTrack = false);
// Adds the amount to all open quests of an event, while it runs.
void CountForQuests(Session& session, int type, int64_t amount);
// Sends by mail all rewards that the player has reached, but not claimed. Call it at the end of the event.
void PostUnclaimed(Session& session, int type);
// Deletes the quests of the last round and sends new ones.
void RenewQuests(Session& session);

// ---- Rewards that only a purchase unlocks. If the player pays in time, but the receipt arrives after the end of the event,
// the rewards are sent by mail.

// Stores the rewards that the player has reached, but not paid for. Call it at the end of the event.
void KeepUnopened(Session& session, int type, const ItemList& items);
bool PostUnopened(Session& session, int type);  // sends the stored rewards; returns false if the event isn't closed yet

// Sends by mail the chests of the event's wheel that were filled between the two numbers of points.
void PostChests(Session& session, int type, int64_t before, int64_t points);
void CountDonation(Session& session, int type, int64_t points);  // adds points for a festival, but only while it runs
void AddDonation(Session& session, int type, int64_t points);    // adds points for a festival, also after its end
ItemList TakeDonationAwards(Session& session, int type);         // marks the reached rewards as claimed and returns them
// Counts items that the player has sent to another player, in the events for gifts and flowers.
void CountGift(Session& session, int64_t to, int item, int count);
constexpr int kGift = 65, kPointsOfGift = 20;  // the ID of the action "send a gift", and its points

}  // namespace practice
