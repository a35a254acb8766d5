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

// Every type of event in the game's tables can run, each with the same steps, quests, ranks and goods, so that its page can be
// tried: all at once, or a dozen a week for who plays (World::hasAllEvents). An event with something of its own has a file of its own here.
namespace practice {

struct Way {  // to get points
  Deed::Kind deed;
  int points = 0;
  int64_t each = 1;  // of what was done
};

// What sets a type of event apart from the others. In ANSWERS: EventOf(SOLO_EVENT_PVE).ways = {{Deed::DefeatMonster, 50}};
// The functions complete or change what all events are told alike.
struct EventKind {
  std::vector<int> needs;                              // events to which its page leads: they come with it
  std::vector<int> takes;                              // items that are good for nothing else
  bool (*isHeld)(const Session& session) = nullptr;    // for him; none: for everybody
  int64_t (*until)(const Session& session) = nullptr;  // a deed opens it, in any week: when it ends; 0 while it is closed
  bool runsFromStart = false;                          // it is neither announced nor over when the player comes
  std::optional<std::vector<Way>> ways;  // none: whatever makes a city strong, unless its page is one of its own
  int64_t scale = 1;                     // how many points it gives where others give one
  int64_t best = 900;                    // the points of the best of the others, before the scale
  bool postsChests = false;              // that its wheel fills
  bool countsFromStart = false;          // for its quests, also before the player has looked at them
  bool renewsDaily = false;              // its quests and points
  bool hasTrack = false;                 // its page shows chests that its quests fill
  int outcome = 0;                       // the event that tells on the last day how it has ended: itself, or
  int outcomeOf = 0;                     // one that follows it then
  int drawsOf = 0;                       // the event whose draws it counts; 0: its own
  void (*describe)(protocol::EventInfo& event) = nullptr;
  void (*detail)(Session& session, protocol::ProEventDetailInfo& detail) = nullptr;
  void (*ranks)(Session& session, protocol::ProEventRankListInfo& ranks) = nullptr;
  void (*quests)(Session& session, protocol::TurntableQuestList& quests) = nullptr;
  void (*wheel)(const Role& role, protocol::TurntableList& wheel) = nullptr;
  void (*store)(Session& session, protocol::ProExchangeStoreList& store) = nullptr;
  void (*packs)(protocol::IAPListInfo& packs) = nullptr;  // that are sold for money
  int64_t (*points)(const Role& role) = nullptr;          // that no deeds give
  void (*reward)(Session& session) = nullptr;             // once it is over, other than for the rank of his points
  ItemList (*takeUnclaimed)(Session& session) = nullptr;  // once it is over, beside what its quests have earned
  // Draws so many times. False: the player was told why not.
  bool (*draw)(Session& session, int times, protocol::TurntableAck& won) = nullptr;
};
EventKind& EventOf(int type);

bool IsInProgram(int type, int week);  // of a player, from his first one on: 0

// An event in this round, for whoever takes part.
struct Period {
  int64_t begin = 0, end = 0;
  bool isOn() const;
};
Period PeriodOf(const World& world, int type);

protocol::EventListInfo ListedEvents(Session& session);
protocol::SimpleEventInfo ListedEvent(Session& session, int type);  // an empty one when it isn't listed
bool IsOffered(const Session& session, int type);                   // in this round
bool HasPlaceFor(const Session& session, int building);             // an event that is held there
bool Runs(const protocol::SimpleEventInfo& event);
bool IsListed(Session& session, int type);
bool RunsNow(Session& session, int type);
// In ANSWERS, after these requests have their answers: they are refused while the event doesn't run.
void OnlyDuring(int type, Answers& answers, std::initializer_list<int> requests);
bool IsOfUse(Session& session, int item);  // what only events take, while one of them runs
std::string EventName(int type);
int EventClass(int type);  // KING_EVENT, ALLIANCE_EVENT...

constexpr int kWallsPack = 25668;                           // the kind of pack in the shop that changes how a city looks
protocol::IAPListInfo PacksOf(Session& session, int list);  // that are sold for money, and how many he may still buy
void SellEach(protocol::IAPListInfo& packs, std::initializer_list<int> items, int count = 10);  // in packs of its own

// What a player keeps until all events begin anew.
Records& ThisRound(Role& role);
const Records& ThisRound(const Role& role);

constexpr int64_t kHour = 3600 * 1000LL, kDay = 24 * kHour;
inline int64_t DayOf(int64_t time) { return time / kDay * kDay; }

constexpr int kLuckyTicket = 17768;  // that most wheels take
inline int EventItem(int number) {   // one of a few that events give
  constexpr int kItems[] = {201, 202, 301};
  return kItems[number % std::size(kItems)];
}

// ---- Events of points: what the player does gives some, and they fill chests. The best are rewarded at the end.
bool CountsPoints(int type);
bool& HasEarnedPoints(Role& role);                      // in any event, since his day began
bool CountsNow(Session& session, Deed::Kind deed);      // in any event
std::map<int, int64_t>& DeedsIn(Role& role, int type);  // what has counted in it, by kind of deed
void DescribePoints(protocol::EventInfo& event);        // what gives points, the chests, the rewards for ranks
using RankRewards = google::protobuf::RepeatedPtrField<protocol::EventRankRewardInfo>;
void AddRankRewards(RankRewards& tiers);
int64_t PointsIn(const Role& role, int type);
google::protobuf::RepeatedPtrField<protocol::ProRankInfo> RanksIn(const Session& session, int type);
int RankIn(const Session& session, int type);
void RewardRank(Session& session, int type);
void RewardPlace(Session& session, const std::string& title, int place, const RankRewards& tiers);  // by mail
void RewardDay(Session& session);    // the ranks in events that count a day
void RenewPoints(Session& session);  // of these events

protocol::TurntableQuestList& QuestsOf(Session& session, int type);
// Tells of them; only of the track where its points are all that is new.
void TellQuests(Session& session, int type, bool onlyTrack = false);
void CountForQuests(Session& session, int type, int64_t amount);  // all of an event that count the same
void PostUnclaimed(Session& session, int type);                   // what he has earned in the event, once it is over
void RenewQuests(Session& session);

// ---- Awards that only a purchase opens. Who has paid in time, and whose receipt is known later, gets what he had reached by
// letter.
void KeepUnopened(Session& session, int type, const ItemList& items);  // at the end of the event; none when he has paid
bool PostUnopened(Session& session, int type);                         // false: the event isn't over

void PostChests(Session& session, int type, int64_t before, int64_t points);  // of its wheel, that were filled meanwhile
void CountDonation(Session& session, int type, int64_t points);               // to a festival, while it runs
void AddDonation(Session& session, int type, int64_t points);                 // of what he did there before it ended
ItemList TakeDonationAwards(Session& session, int type);                      // that he has reached and not claimed
void CountGift(Session& session, int64_t to, int item, int count);            // that the player has sent to another
constexpr int kGift = 65, kPointsOfGift = 20;                                 // as a way to get points

}  // namespace practice
