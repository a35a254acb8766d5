/*
 * Turns three kinds of deeds into points on a reward track and, once the player has a partner,
 * into progress of a team. Count receives the deeds, updates the Sides record and sends both pages
 * again. DescribeTrack derives the track from that record, and claims are checked against its
 * result. RewardTeam mails the team's chests, and the partner's share is computed from the clock
 * instead of being stored. Code should reach the record through SidesOf, which also handles the
 * change of day.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "host/Clock.h"
#include "practice/Leaders.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/grouparena3.pb.h"
#include "protobuf/shop2.pb.h"

// Gods against humans. The player's actions count for both sides: for the daily tasks of the humans, and for a team on the
// side of the gods. A pack unlocks the advanced rewards.
namespace practice {
namespace {
constexpr int kType = SOLO_EVENT_MAN_AND_GOD, kSteps = 8, kStepPoints = 40, kInvitation = 17647;
// Task IDs as in kTasks and the game data. Task 1 is DefeatMonster, so just defeated monsters move
// the player's own part of the team forward.
constexpr int kOwnTask = 1, kPartnersTask = 3;
const std::map<int, Deed::Kind> kTasks{{1, Deed::DefeatMonster}, {2, Deed::Gather}, {3, Deed::Train}};

struct Sides {
  std::map<int, int64_t> done;  // progress of today, by task
  int64_t day = 0;
  int64_t earlier = 0;  // points of the days before
  // Levels of the track, from 1 to kSteps, whose free or advanced rewards were taken.
  std::set<int> claimed, advanced;
  bool unlocked = false;
  // A partner of 0 means that there is no team. The other value is the device time at which the
  // team was formed.
  int64_t partner = 0, since = 0;
  int64_t doneInTeam = 0;     // progress of the player's own task in the team
  int64_t doneByPartner = 0;  // as it was last sent to the player
  // Starts below zero, so that the first call of RewardTeam with a partner sees a change even at 0
  // points.
  int64_t gifts = -1;         // the points up to which the team's chests were sent
};
void Keep(Saved& saved, Sides& sides) {
  KEEP_ALL(saved, sides, done, day, earlier, claimed, advanced, unlocked, partner, since, doneInTeam, doneByPartner, gifts);
}

const Lord* FindLord(int64_t id) {
  const auto lord = std::ranges::find(kLeaders, id, &Lord::id);
  return lord == std::end(kLeaders) ? nullptr : lord;
}

// The game data holds the target as text.
int64_t TargetOf(int task) { return ToInteger(GetGameData(DataFileManAndGodTaskData, task).GetChar("Score")); }

// Each task gives at most 100 points, so extra work on one can't make up for another, and three
// tasks give at most 300 a day. Fractions are added up before the cut: 50.5 and 25.5 make 76, not
// 75.
int64_t PointsOfDay(const Sides& sides) {
  double points = 0;
  for (const auto& [task, done] : sides.done) points += std::min(100.0, Percent(done, TargetOf(task)));
  return static_cast<int64_t>(points);
}

// Returns the player's record. Each day the tasks restart, but their points are kept.
Sides& SidesOf(Session& session) {
  Sides& sides = ThisRound(*session.role).Of<Sides>("godsAndHumans");
  const int64_t today = DayOf(zgame::DeviceTime());
  // Stores today and compares the day before it in one step. A new record has day 0 and so passes
  // through the change of day too, which adds nothing because no task has progress.
  if (std::exchange(sides.day, today) == today) return sides;
  // Must come before the tasks are cleared, because the points are calculated from them.
  sides.earlier += PointsOfDay(sides);
  sides.done.clear();
  return sides;
}
int64_t PointsOf(Session& session) {  // the first step is free
  // With 120 points from earlier days and 50 from today this is 40 + 120 + 50 = 210, which reaches
  // level 5 of the track at 200.
  return kStepPoints + SidesOf(session).earlier + PointsOfDay(SidesOf(session));
}

// ---- The team. Its tasks begin an hour after it has formed. The partner, a computer player, needs some hours.
int64_t BeginOf(const Sides& sides) { return sides.since + kHour; }
// Counts full hours only: three and a half hours after the begin give 300, limited by the target.
// Before the begin the difference is negative and is raised to 0.
int64_t DoneByPartner(const Sides& sides) {
  constexpr int64_t kEachHour = 100;
  const int64_t hours = std::max<int64_t>(0, zgame::DeviceTime() - BeginOf(sides)) / kHour;
  return std::min(hours * kEachHour, TargetOf(kPartnersTask));
}

// The progress of both players fills the team's chests, which are sent by mail.
void RewardTeam(Session& session) {
  Sides& own = SidesOf(session);
  // Without a partner nothing is marked as sent, so gifts stays at -1 until a team exists.
  if (!own.partner) return;
  protocol::TurntableQuestList& quests = QuestsOf(session, kType);
  const double done = Percent(own.doneInTeam, TargetOf(kOwnTask)) + Percent(DoneByPartner(own), TargetOf(kPartnersTask));
  // Two percentages add up to at most 200, which stands for the points of the last chest. If that
  // one needs 400, then 50% and 100% give 150 * 400 / 200 = 300 points. This relies on a list that
  // isn't empty and ends with the highest chest.
  const int64_t points = static_cast<int64_t>(done * quests.chests().rbegin()->point() / 200);
  for (protocol::ProChest& chest : *quests.mutable_chests()) {
    // The lower bound was handled by an earlier call and the upper one is included, so a chest is
    // mailed once, even if several are passed together.
    if (own.gifts < chest.point() && chest.point() <= points)
      PostGift(session, EventName(kType), "Your team has earned " + std::to_string(chest.point()) + " points.",
               chest.items());
    chest.set_status(AWARD_RECEIVED);  // in saved games of an earlier version they are unclaimed
  }
  // Follows the loop, which still needs the old value. If the points are unchanged, the client
  // isn't told again.
  if (std::exchange(own.gifts, points) == points) return;
  quests.set_curpoint(points);
  TellQuests(session, kType);
}

protocol::ManAndGodTask DescribeTask(Session& session, int id) {
  protocol::ManAndGodTask task;
  task.set_taskid(id);
  // The operator adds a task without progress as 0, which is worth no points.
  task.set_curval(SidesOf(session).done[id]);
  return task;
}

void SendSides(Session& session) {
  RewardTeam(session);
  Sides& own = SidesOf(session);
  // Remembers what this message says, so that ReportPartnersProgress can tell when it is out of
  // date.
  own.doneByPartner = own.partner ? DoneByPartner(own) : 0;
  protocol::ManAndGodAck sides;
  sides.set_manpoint(6000 + PointsOf(session));
  sides.set_godpoint(7500);
  for (const auto& [task, deed] : kTasks) *sides.add_dailytasklist() = DescribeTask(session, task);
  AddItems(*sides.mutable_bigrewards(), {{1003, 1}, {304, 5}, {4001, 10}});
  sides.set_teamtaskstatus(own.partner != 0);
  if (const Lord* partner = FindLord(own.partner)) {
    protocol::TeamInfo& team = *sides.mutable_team();
    team.mutable_teamuser()->set_userid(partner->id);
    team.mutable_teamuser()->set_username(partner->name);
    team.add_teamtasklistself()->set_taskid(kOwnTask);
    team.mutable_teamtasklistself(0)->set_curval(own.doneInTeam);
    team.add_teamtasklistother()->set_taskid(kPartnersTask);
    team.mutable_teamtasklistother(0)->set_curval(own.doneByPartner);
    team.set_teamstarttime(BeginOf(own));
  }
  // Offers the same list that FormTeam checks against, so a lord shown here is accepted as a
  // partner.
  for (const Lord& lord : kLeaders) {
    protocol::AmgPlayer& player = *sides.add_selectteamuser();
    player.set_userid(lord.id);
    player.set_username(lord.name);
  }
  session.Send(MAN_AND_GOD_ACK, sides);
}

// Builds the track anew from the record and changes no claims. TakeAward uses this result too, so
// the rewards shown and the rewards given can't differ.
protocol::AmgBoxList DescribeTrack(Session& session) {
  const Sides& own = SidesOf(session);
  protocol::AmgBoxList track;
  track.set_curpoint(PointsOf(session));
  track.set_ifadvanced(own.unlocked);
  const protocol::IAPListInfo packs = PacksOf(session, kType);
  if (packs.list_size()) *track.mutable_pkg() = packs.list(0);
  for (int level = 1; level <= kSteps; ++level) {
    protocol::AmgBoxInfo& step = *track.add_list();
    step.set_level(level);
    step.set_levelpoint(level * kStepPoints);
    step.set_status(own.claimed.contains(level));
    step.set_advancedstatus(own.advanced.contains(level));
    // Amounts grow with the level: level 2 gives 2 of its item for free, and 6 of it plus 2 of
    // item 4001 as advanced rewards.
    AddItems(*step.mutable_items(), {{EventItem(level), level}});
    if (level == 1) AddItems(*step.mutable_items(), {{kInvitation, 1}});
    AddItems(*step.mutable_advanceditems(), {{EventItem(level), level * 3}, {4001, level}});
  }
  return track;
}
void SendTrack(Session& session, const protocol::SingleInt64&) { session.Send(MAG_REWARD_LIST_ACK, DescribeTrack(session)); }

// Marks a reward as claimed and returns its items. Returns nothing if the player can't claim it now.
ItemList TakeAward(Session& session, int level, bool advanced) {
  const protocol::AmgBoxList track = DescribeTrack(session);
  // The requested level comes from the client. One outside 1 to kSteps isn't found and gives
  // nothing.
  const auto step = std::ranges::find(track.list(), level, &protocol::AmgBoxInfo::level);
  if (step == track.list().end() || track.curpoint() < step->levelpoint() || (advanced && !track.ifadvanced()) ||
      (advanced ? step->advancedstatus() : step->status()))
    return {};
  (advanced ? SidesOf(session).advanced : SidesOf(session).claimed).insert(level);
  // The items come from the copy made before the claim was marked, so marking it doesn't affect
  // them.
  return advanced ? step->advanceditems() : step->items();
}
void Claim(Session& session, const protocol::AmgGetReward& request) {
  const ItemList award = TakeAward(session, request.rewardlevel(), request.ifadvanced());
  // The award is marked as claimed before it is given, so repeating the request ends here with a
  // refusal.
  if (award.empty()) return session.Refuse(GET_MAG_REWARD_REQ, "You can't claim this reward now.");
  GiveItems(session, award, REASON_COMMON_ITEM);
  session.Send(GET_MAG_REWARD_ACK, request);
}
// Returns the advanced rewards that the player has reached, but not paid for.
ItemList UnopenedAwards(Session& session) {
  ItemList items;
  const protocol::AmgBoxList track = DescribeTrack(session);
  for (const protocol::AmgBoxInfo& step : track.list())
    if (!track.ifadvanced() && step.levelpoint() <= track.curpoint())
      std::ranges::copy(ItemList(step.advanceditems()), std::back_inserter(items));
  return items;
}
ItemList TakeUnclaimed(Session& session) {
  // Keeps the advanced rewards that were reached without the pack, for a purchase that comes
  // later. For a player who has unlocked them this list is empty.
  KeepUnopened(session, kType, UnopenedAwards(session));
  // The free first step alone gives kStepPoints. Without this check, players who did nothing would
  // receive the reward of level 1.
  if (PointsOf(session) == kStepPoints && !SidesOf(session).unlocked) return {};  // the player hasn't taken part
  ItemList items;
  // TakeAward makes its usual checks, so levels not reached or already claimed add nothing, and a
  // second call returns no reward again.
  for (int level = 1; level <= kSteps; ++level)
    for (const bool advanced : {false, true})
      std::ranges::copy(TakeAward(session, level, advanced), std::back_inserter(items));
  return items;
}

// Forms a team with a computer player, who always agrees. Returns false if the request was refused.
bool FormTeam(Session& session, int request, int64_t partner) {
  Sides& own = SidesOf(session);
  // A partner can't be replaced once chosen, since a new start time would restart the partner's
  // progress.
  if (own.partner || !FindLord(partner)) {
    session.Refuse(request, own.partner ? "You already have a partner." : "This lord isn't looking for a partner.");
    return false;
  }
  own.partner = partner;
  own.since = zgame::DeviceTime();
  return true;
}
void ChoosePartner(Session& session, const protocol::AmgTeam& team) {
  if (FormTeam(session, MAG_TEAM_REQ, team.teamuser())) session.Send(MAG_TEAM_ACK);
}
void JoinTeam(Session& session, const protocol::AmgTeam& team) {
  if (FormTeam(session, MAG_SHARE_JOIN_REQ, team.captain())) session.Send(MAG_SHARE_JOIN_ACK);
}

void DescribeTeam(Session& session, const protocol::SingleInt64& captain) {
  const protocol::UserInfo& user = session.role->user;
  const Lord* lord = FindLord(captain.id());
  // A team can be shown for a known lord or for the player himself. The captain is its only listed
  // member.
  if (!lord && captain.id() != user.id()) return session.Refuse(MAG_GET_TEAM_DETAIL_REQ, "This team is gone.");
  protocol::GetGroupArenaTeamDetailAck team;
  team.set_captainuid(captain.id());
  protocol::GroupArenaSimpleUserInfo& member = *team.add_memberinfo();
  member.set_userid(captain.id());
  member.set_name(lord ? lord->name : user.name());
  member.set_power(12'000);
  session.Send(MAG_GET_TEAM_DETAIL_ACK, team);
}

void Count(Session& session, const Deed& deed) {
  const auto task = std::ranges::find(kTasks, deed.kind, &std::pair<const int, Deed::Kind>::second);
  if (task == kTasks.end() || !RunsNow(session, kType)) return;
  Sides& own = SidesOf(session);
  // Stored without a limit; PointsOfDay applies it later.
  own.done[task->first] += deed.amount;
  // Deeds in the first hour of a team count for the daily task but not for the team. Afterwards
  // both grow, the team's part up to its target: 480 + 50 with a target of 500 gives 500.
  if (own.partner && task->first == kOwnTask && zgame::DeviceTime() >= BeginOf(own))
    own.doneInTeam = std::min(own.doneInTeam + deed.amount, TargetOf(kOwnTask));
  // Comes after both updates, because SendSides also pays the team's chests from them.
  SendSides(session);
  session.Send(MAG_REWARD_LIST_ACK, DescribeTrack(session));
}
void ReportPartnersProgress(Session& session) {
  const Sides& own = SidesOf(session);
  // Runs every frame, but the partner's progress changes at most once an hour. SendSides stores
  // the new value, which makes this condition false again.
  if (own.partner && own.doneByPartner != DoneByPartner(own)) SendSides(session);
}
}  // namespace

ANSWERS(GodsAndHumans) {
  EventOf(kType).hasTrack = true;
  // The page shows only the chests, which are sent by mail.
  EventOf(kType).quests = [](Session&, protocol::TurntableQuestList& list) {
    for (protocol::TurntableQuest& quest : *list.mutable_quests()) quest.set_status(QSTATUS_REWARD);
    for (protocol::ProChest& chest : *list.mutable_chests()) chest.set_status(AWARD_RECEIVED);
  };
  EventOf(kType).reward = &RewardTeam;
  EventOf(kType).takeUnclaimed = &TakeUnclaimed;
  answers.Add(MAN_AND_GOD_REQ, &SendSides);
  answers.Add(MAG_REWARD_LIST_REQ, &SendTrack);
  answers.Add(GET_MAG_REWARD_REQ, &Claim);
  answers.Add(MAG_TEAM_REQ, &ChoosePartner);
  answers.Add(MAG_SHARE_JOIN_REQ, &JoinTeam);
  answers.Add(MAG_GET_TEAM_DETAIL_REQ, &DescribeTeam);
  answers.atDeed.push_back(&Count);
  answers.everyFrame.push_back(&ReportPartnersProgress);
  answers.atPurchase.push_back([](Session& session, const protocol::IAPPackageInfo& pack) {
    if (pack.type() != kType) return;
    const bool isOver = PostUnopened(session, kType);
    // If PostUnopened returns true, the pack doesn't unlock the track of the current round.
    if (!isOver) SidesOf(session).unlocked = true;
  });
  // Covers the requests that change the record. Count checks the event itself, because deeds don't
  // arrive as requests.
  OnlyDuring(kType, answers, {MAG_TEAM_REQ, MAG_SHARE_JOIN_REQ, GET_MAG_REWARD_REQ});
}

}  // namespace practice
