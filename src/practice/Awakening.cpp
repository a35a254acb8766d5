/*
 * Runs the cycle in which a player awakens titans, with its state kept in one record per role. It
 * starts at login or at a deed of building, once the city has a library. Deeds then advance the
 * missions, and claiming finished ones adds points until the full score sets the time of the
 * awakening. When that time comes, the update in each frame hands over the titan and the items and
 * begins a pause, after which it offers the next titan.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Titan.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/City.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/Titans.h"
#include "protobuf/titan3.pb.h"

// Missions awaken a titan, who then joins the player. After a pause the next titan can be awakened.
namespace practice {
namespace {
using protocol::TitanAwakenEvent;
using protocol::TitanAwakenEventInfo;

constexpr int kTitans = 10, kMissions = 3, kScore = 40, kTotal = 100;
// In ms. The game shows the awakening during kWaking.
constexpr int64_t kPause = 600'000, kWaking = 8'000, kNextMission = 60'000;

struct Quest {
  int id;
  Deed::Kind deed;
  int target;
};
// A mission's place modulo kMissions selects its entry, so the table needs exactly kMissions
// entries.
constexpr Quest kQuests[] = {{4, Deed::Research, 1}, {7, Deed::DefeatMonster, 1}, {6, Deed::Gather, 1000}};

struct Awakening {
  TitanAwakenEventInfo overview;
  int64_t wakes = 0;  // when the awakened titan joins the player, in ms; 0: none is being awakened
};
void Keep(Saved& saved, Awakening& awakening) { KEEP_ALL(saved, awakening, overview, wakes); }
Awakening& AwakeningOf(Session& session) { return session.role->records.Of<Awakening>("awakening"); }

// Puts the mission at a place back to its start. Place 1 gives quest 7 with target 1 and type ID
// 2; the type ID is what a claim names.
void SetMission(TitanAwakenEvent& mission, int place) {
  const Quest& quest = kQuests[place % kMissions];
  mission.set_id(quest.id);
  mission.set_typeid_(place + 1);
  mission.set_score(kScore);
  mission.set_totalrate(quest.target);
  mission.set_currate(0);
  mission.set_refreshtime(0);
  mission.set_isrefresh(true);
}

void SendOverview(Session& session) { session.Send(TITAN_AWAKEN_EVENT_ACK, AwakeningOf(session).overview); }
void SendMissions(Session& session) {
  protocol::TitanSingleEventNtf missions;
  *missions.mutable_titaneventtask() = AwakeningOf(session).overview.titanevent();
  session.Send(TITAN_AKAKEN_SINGLE_TASK_NTF, missions);
}

// Offers the next titan that the player doesn't have. If he has all, the event pauses for a day. Points and missions for a
// titan that he has got in another way count for the next one.
void StartNextAwakening(Session& session) {
  TitanAwakenEventInfo& overview = AwakeningOf(session).overview;
  int titan = 1;
  while (titan <= kTitans && HasTitan(session, titan)) ++titan;
  if (titan > kTitans) {
    overview.Clear();
    overview.set_status(TITAN_REFRESH);
    // 24 * 6 pauses of 600'000 ms make 86'400'000 ms, a day. Update then calls this function
    // again, which waits another day if still no titan is left.
    overview.set_waittime(zgame::DeviceTime() + 24 * 6 * kPause);
    return;
  }
  overview.set_id(titan);
  overview.set_status(TITAN_AWAKEN);
  overview.set_totalscore(kTotal);
  overview.clear_waittime();
  // The overview may still hold the reward for a titan that the player got in another way, and
  // adding to it would pile up the pieces.
  overview.clear_titanreward();
  overview.mutable_titanreward()->set_rewardtype(1);
  auto& piece = *overview.mutable_titanreward()->add_items();
  piece.set_id(GetGameData(DataFileTitanBase, titan).GetInt("PiecesID"));
  piece.set_amount(10);
  // Fills only the places that are still empty, so missions in progress survive. After a Clear,
  // all three are made.
  for (int place = overview.titanevent_size(); place < kMissions; ++place) SetMission(*overview.add_titanevent(), place);
}

// If no awakening has started yet and the city has a library, offers the first titan. Sends the overview in any case.
void StartFirstAwakening(Session& session) {
  if (AwakeningOf(session).overview.status() == 0 && LevelOf(*session.role, MainCity_Type_Library))
    StartNextAwakening(session);
  SendOverview(session);
}

void CountDeed(Session& session, const Deed& deed) {
  // No quest counts building, so returning here loses no progress.
  if (deed.kind == Deed::Build && AwakeningOf(session).overview.status() == 0) return StartFirstAwakening(session);
  bool changed = false;
  for (TitanAwakenEvent& mission : *AwakeningOf(session).overview.mutable_titanevent()) {
    const auto quest = std::ranges::find(kQuests, mission.id(), &Quest::id);
    if (quest == std::end(kQuests) || quest->deed != deed.kind || mission.refreshtime() > 0) continue;
    changed = true;
    // Progress stops at the target: 900 gathered plus 300 more gives 1000.
    mission.set_currate(static_cast<int>(std::min<int64_t>(mission.currate() + deed.amount, mission.totalrate())));
  }
  if (changed) SendMissions(session);
}

void ClaimOrSkipMission(Session& session, const protocol::TitanSingleEventReq& request) {
  Awakening& awakening = AwakeningOf(session);
  TitanAwakenEventInfo& overview = awakening.overview;
  const auto mission = std::ranges::find(*overview.mutable_titanevent(), request.typeid_(), &TitanAwakenEvent::typeid_);
  const bool claims = request.opttype() == TITAN_GET_SCORE;
  // Claiming needs the full target, while any other option type skips the mission and earns no
  // points. A mission already claimed or skipped is refused until it is renewed.
  if (mission == overview.titanevent().end() || mission->refreshtime() > 0 ||
      (claims && mission->currate() < mission->totalrate()))
    return session.Refuse(TITAN_AWAKEN_SINGLE_TASK_REQ, "This mission isn't done.");
  // From 0, claims bring the score to 40, 80 and then 100 instead of 120, so the third completes
  // it.
  if (claims) overview.set_curscore(std::min<int64_t>(overview.curscore() + mission->score(), overview.totalscore()));
  mission->set_refreshtime(zgame::DeviceTime() + kNextMission);
  SendMissions(session);
  protocol::TitanSingleEventAck answer;
  answer.set_curscore(overview.curscore());
  session.Send(TITAN_AWAKEN_SINGLE_TASK_ACK, answer);
  // The check of `wakes` keeps further claims from postponing an awakening that is already set.
  if (overview.curscore() >= overview.totalscore() && !awakening.wakes) awakening.wakes = zgame::DeviceTime() + kWaking;
}

void FinishAwakening(Session& session) {
  Awakening& awakening = AwakeningOf(session);
  awakening.wakes = 0;
  // The titan and the items must be given before Clear, which wipes the ID and the reward that are
  // read here.
  WakeTitan(session, awakening.overview.id());
  GiveItems(session, awakening.overview.titanreward().items());
  awakening.overview.Clear();
  awakening.overview.set_status(TITAN_REFRESH);
  awakening.overview.set_waittime(zgame::DeviceTime() + kPause);
  SendOverview(session);
}

void Update(Session& session) {
  Awakening& awakening = AwakeningOf(session);
  const int64_t now = zgame::DeviceTime();
  if (awakening.wakes && awakening.wakes <= now) return FinishAwakening(session);
  const TitanAwakenEventInfo& overview = awakening.overview;
  // The player may have got the titan in another way.
  const bool hasTitan = overview.status() == TITAN_AWAKEN && HasTitan(session, overview.id());
  if (hasTitan || (overview.status() == TITAN_REFRESH && overview.waittime() <= now)) {
    StartNextAwakening(session);
    return SendOverview(session);
  }
  bool changed = false;
  auto& missions = *awakening.overview.mutable_titanevent();
  for (int place = 0; place < missions.size(); ++place) {
    // A refresh time of 0 marks an active mission, and a future one a mission that still waits. A
    // mission that is due starts over with the same quest, since its place decides which it gets.
    if (missions[place].refreshtime() == 0 || missions[place].refreshtime() > now) continue;
    SetMission(missions[place], place);
    missions[place].set_typeid_(place + 1);
    changed = true;
  }
  if (changed) SendMissions(session);
}
}  // namespace

ANSWERS(TitanAwakening) {
  answers.atLogin.push_back(&StartFirstAwakening);
  answers.everyFrame.push_back(&Update);
  answers.atDeed.push_back(&CountDeed);
  answers.Add(TITAN_AWAKEN_SINGLE_TASK_REQ, &ClaimOrSkipMission);
}

}  // namespace practice
