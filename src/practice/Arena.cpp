// The arenas: matches between two players, army by army, and between teams of three. No soldiers are lost.
#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/EventType.h"
#include "Enum/Fight.h"
#include "host/Clock.h"
#include "practice/Leaders.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Saved.h"
#include "practice/Session.h"
#include "practice/Sides.h"
#include "practice/events/Events.h"
#include "protobuf/arena3.pb.h"
#include "protobuf/common.pb.h"
#include "protobuf/grouparena3.pb.h"

namespace practice {

using protocol::FightReport;
using protocol::FightUser;

struct ArenaRecord {
  int rank = 21;  // below the 20 computer players
  int64_t points = 1000, teamPoints = 1000;
  int wins = 0, teamWins = 0;  // today
  int64_t day = 0;
  int lastSeason = 0;                                   // rank of the player's team in the group arena; 0: took no part
  std::map<int64_t, std::vector<FightReport>> matches;  // by ID
};
void Keep(Saved& saved, ArenaRecord& record) {
  KEEP_ALL(saved, record, rank, points, teamPoints, wins, teamWins, day, lastSeason, matches);
}

namespace {
using Team = std::vector<FightUser>;  // armies that fight one after another

constexpr int kRewardedWins = 3;
const ItemList kReward = {{301, 2}, {201, 1}, {154, 1}};

ArenaRecord& TodaysRecord(Role& role) {
  constexpr int64_t kDay = 86'400'000;
  auto& arena = role.records.Of<std::optional<ArenaRecord>>("arena");
  if (!arena) arena.emplace();
  const int64_t today = zgame::ServerTime() / kDay;
  if (std::exchange(arena->day, today) != today) arena->wins = arena->teamWins = 0;
  return *arena;
}

FightUser ArmyOf(const Lord& lord, int type, int64_t soldiers) {
  FightUser army;
  SetLord(army, lord);
  AddTroops(army, type, soldiers);
  return army;
}
FightUser ArmyOf(const Role& role, const protocol::ProArmyInfo& soldiers) {
  FightUser army;
  SetUser(army, role.user);
  AddTroops(army, soldiers.armytype(), soldiers.armycount());
  return army;
}

// Returns the player's largest armies, at most four. Each type of soldiers is an army of its own.
std::vector<protocol::ProArmyInfo> Largest(const Army& soldiers) {
  constexpr size_t kMost = 4;
  std::vector<protocol::ProArmyInfo> armies;
  std::ranges::copy_if(soldiers, std::back_inserter(armies), [](const auto& army) { return army.armycount() > 0; });
  std::ranges::stable_sort(armies, std::greater(), &protocol::ProArmyInfo::armycount);
  if (armies.size() > kMost) armies.resize(kMost);
  return armies;
}
Team ArmiesOf(const Role& role) {
  Team armies;
  for (const protocol::ProArmyInfo& army : Largest(role.troops.citytroops())) armies.push_back(ArmyOf(role, army));
  return armies;
}
// Returns the armies of an opponent: copies of the player's largest ones, scaled by the ratio of the two players' powers.
Team ArmiesOf(const Lord& lord, const Role& player) {
  Team armies;
  for (const protocol::ProArmyInfo& army : Largest(player.troops.totaltroops())) {
    const int64_t soldiers = army.armycount() * lord.power / std::max<int64_t>(player.user.power(), 1);
    armies.push_back(ArmyOf(lord, army.armytype(), std::max<int64_t>(soldiers, 1)));
  }
  return armies;
}

// Returns an army without the soldiers that were killed or wounded in its battle.
FightUser RemainingArmy(FightUser army) {
  const auto troops = army.troop();
  army.clear_troop();
  army.clear_stat();
  for (const protocol::ProFightTroop& troop : troops)
    AddTroops(army, troop.warriorresid(), troop.totalcount() - troop.killedcnt() - troop.repaircnt());
  return army;
}

// Plays all battles of a match. The winner of a battle fights on with the survivors, until one team has no army left.
std::vector<FightReport> PlayMatch(const World& world, Team attackers, Team defenders) {
  std::vector<FightReport> battles;
  size_t attacker = 0, defender = 0;
  while (attacker < attackers.size() && defender < defenders.size()) {
    FightReport& battle = battles.emplace_back();
    *battle.mutable_attacker() = attackers[attacker];
    *battle.mutable_defender() = defenders[defender];
    battle.mutable_attacker()->set_maptroopid(static_cast<int>(attacker) + 1);
    battle.mutable_defender()->set_maptroopid(static_cast<int>(defender) + 101);
    battle.set_reportshareside(REPORT_SHARE_SIDE_ATTACK);
    Decide(world, battle);
    if (battle.result() == ATK_WIN) {
      attackers[attacker] = RemainingArmy(battle.attacker());
      ++defender;
    } else {
      defenders[defender] = RemainingArmy(battle.defender());
      ++attacker;
    }
  }
  return battles;
}
bool IsWon(const std::vector<FightReport>& battles) { return battles.back().result() == ATK_WIN; }

// Stores the battles of a match and returns its ID. Only the latest match is kept.
int64_t StoreMatch(ArenaRecord& record, std::vector<FightReport> battles) {
  const int64_t id = record.matches.empty() ? 1 : record.matches.rbegin()->first + 1;
  record.matches = {{id, std::move(battles)}};
  return id;
}

void SendBattles(Session& session, int command, int64_t match) {
  const auto& matches = TodaysRecord(*session.role).matches;
  const auto found = matches.find(match);
  const std::vector<FightReport> battles = found == matches.end() ? std::vector<FightReport>() : found->second;
  protocol::GetGroupArenaMatchFightReportAck slice;
  slice.set_matchid(match);
  slice.set_maxslice(static_cast<int>(battles.size()));
  for (size_t i = 0; i < battles.size(); ++i) {
    slice.set_curslice(static_cast<int>(i));
    *slice.mutable_report() = battles[i];
    session.Send(command, slice);
  }
}

// ---- Matches between two players

// Returns the computer players of the arena, the strongest first. The last three also have cities on the map.
std::vector<Lord> Fighters() {
  std::vector<Lord> fighters = {{978, "Atalanta", "TTN", 4, 1, 3, 5'000'000},  {977, "Perseus", "ARG", 2, 2, 8, 3'300'000},
                                {976, "Kassandra", "SAL", 3, 3, 2, 2'700'000}, {975, "Theron", "TTN", 4, 1, 6, 2'100'000},
                                {974, "Lysandra", "ARG", 2, 2, 5, 1'600'000},  {973, "Kimon", "SAL", 3, 3, 9, 1'100'000},
                                {972, "Myrto", "TTN", 4, 1, 4, 760'000},       {971, "Glaukos", "ARG", 2, 2, 1, 510'000},
                                {970, "Xanthe", "SAL", 3, 3, 7, 340'000},      {969, "Philon", "TTN", 4, 1, 8, 230'000},
                                {968, "Melitta", "ARG", 2, 2, 3, 150'000},     {967, "Evander", "SAL", 3, 3, 6, 100'000},
                                {966, "Danae", "TTN", 4, 1, 2, 68'000},        {965, "Lykos", "ARG", 2, 2, 9, 45'000},
                                {964, "Aspasia", "SAL", 3, 3, 5, 30'000},      {963, "Orestes", "TTN", 4, 1, 1, 20'000},
                                {962, "Chloe", "ARG", 2, 2, 4, 13'000}};
  fighters.insert(fighters.end(), std::begin(kLords), std::end(kLords));
  return fighters;
}

// Returns the next two opponents stronger than the player and the next weaker one, except at the ends of the list.
std::vector<Lord> OpponentsOf(const Role& role) {
  const std::vector<Lord> fighters = Fighters();
  const auto isWeaker = [&](const Lord& lord) { return lord.power <= role.user.power(); };
  const auto last = std::clamp(std::ranges::find_if(fighters, isWeaker), fighters.begin() + 2, fighters.end() - 1);
  return {last - 2, last + 1};
}

void SendArena(Session& session) {
  const ArenaRecord& record = TodaysRecord(*session.role);
  protocol::PVpMainInfo arena;
  arena.set_rank(record.rank);
  arena.set_point(record.points);
  arena.set_power(session.role->user.power());
  arena.set_atkwin(std::min(record.wins, kRewardedWins));
  arena.set_atkcnt(kRewardedWins);
  for (const Lord& lord : OpponentsOf(*session.role)) {
    protocol::ChallengeInfo& opponent = *arena.add_challengelist();
    opponent.set_userid(lord.id);
    opponent.set_name(lord.name);
    opponent.set_icon(lord.icon);
    opponent.set_power(lord.power);
  }
  session.Send(PVP_ARENA_INFO_ACK, arena);
}

void RefuseWithoutSoldiers(Session& session, int request) {
  session.Acknowledge(request, ErrorCode::MARCH_ARMY_NOT_ENOUGH, "You have no soldiers in your city.");
}

void Challenge(Session& session, const protocol::SingleInt64& request) {
  const std::vector<Lord> fighters = Fighters();
  const auto lord = std::ranges::find(fighters, request.id(), &Lord::id);
  if (lord == fighters.end()) return session.Refuse(PVP_ARENA_FIGHT_REQ, "Nobody is there.");
  const std::vector<FightReport> battles =
      PlayMatch(session.practice.world, ArmiesOf(*session.role), ArmiesOf(*lord, *session.role));
  if (battles.empty()) return RefuseWithoutSoldiers(session, PVP_ARENA_FIGHT_REQ);

  ArenaRecord& record = TodaysRecord(*session.role);
  protocol::PvpFlightOver over;
  over.set_iswin(IsWon(battles));
  over.set_oldrank(record.rank);
  over.set_oldpoint(record.points);
  record.points += over.iswin() ? 20 : -10;
  // If the player wins, he takes the opponent's rank, unless his own is better.
  if (over.iswin()) record.rank = std::min(record.rank, static_cast<int>(lord - fighters.begin()) + 1);
  if (over.iswin()) ++record.wins;
  if (over.iswin() && record.wins <= kRewardedWins) {
    AddItems(*over.mutable_rewards(), kReward);
    GiveItems(session, kReward);
  }
  over.set_newrank(record.rank);
  over.set_newpoint(record.points);
  session.Send(PVP_ARENA_MATCH_FIGHT_OVER_NTF, over);
  protocol::SingleInt64 match;
  match.set_id(StoreMatch(record, battles));
  session.Send(PVP_ARENA_FIGHT_ACK, match);
}

void SendMatch(Session& session, const protocol::SingleInt64& match) {
  SendBattles(session, GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF, match.id());
}

// ---- Matches between teams of three

// Returns the player and two friends. Each leads one army; the player's consists of all soldiers in the city.
Team TeamOf(const Role& role) {
  FightUser own;
  SetUser(own, role.user);
  AddTroops(own, role.troops.citytroops());
  Team team{own};
  for (const Lord& lord : kFriends) team.push_back(ArmyOf(lord, 2, SoldiersOf(lord)));
  return team;
}

// Returns the strongest three neighbors in the list who together aren't more powerful than the player's team, or else the
// weakest three.
Team RivalsOf(const Role& role) {
  constexpr int kMembers = 3;
  const int64_t own = std::max<int64_t>(role.user.power(), 1), team = own + kFriends[0].power + kFriends[1].power;
  const std::vector<Lord> fighters = Fighters();
  auto first = fighters.begin();
  while (fighters.end() - first > kMembers && first[0].power + first[1].power + first[2].power > team) ++first;
  Team rivals;
  for (auto lord = first; lord != first + kMembers; ++lord)
    rivals.push_back(ArmyOf(*lord, 1, std::max<int64_t>(SoldiersIn(role.troops.totaltroops()) * lord->power / own, 1)));
  return rivals;
}

void AddMember(protocol::GroupArenaSimpleUserInfo& member, const Lord& lord) {
  member.set_userid(lord.id);
  member.set_name(lord.name);
  member.set_icon(lord.icon);
  member.set_power(lord.power);
}

void SendTeam(Session& session) {
  const protocol::UserInfo& user = session.role->user;
  protocol::GetGroupArenaInfoAck team;
  const ArenaRecord& record = TodaysRecord(*session.role);
  team.mutable_common()->set_score(record.teamPoints);
  team.mutable_common()->set_curdailywin(std::min(record.teamWins, kRewardedWins));
  team.mutable_common()->set_maxdailywin(kRewardedWins);
  team.mutable_seasonreward()->set_rank(record.lastSeason);
  team.mutable_seasonreward()->set_norewardreasonstr("You took no part in the last season.");
  protocol::GroupArenaFormationInfo& formation = *team.mutable_myformation();
  formation.set_captainuid(user.id());
  AddMember(*formation.add_memberllist(), {user.id(), user.name().c_str(), "", 0, 0, user.icon(), user.power()});
  for (const Lord& lord : kFriends) AddMember(*formation.add_memberllist(), lord);
  session.Send(GET_GROUP_ARENA_INFO_ACK, team);
}

void StartTeamMatch(Session& session) {
  constexpr int kOwn = 1, kOthers = 2;
  const Role& role = *session.role;
  if (!SoldiersIn(role.troops.citytroops())) return RefuseWithoutSoldiers(session, START_GROUP_ARENA_FIGHT_REQ);
  const Team own = TeamOf(role), others = RivalsOf(role);
  const std::vector<FightReport> battles = PlayMatch(session.practice.world, own, others);

  ArenaRecord& record = TodaysRecord(*session.role);
  record.teamPoints += IsWon(battles) ? 20 : -10;
  protocol::StartGroupArenaFightAck answer;
  protocol::ArenaMultiGroupMatchFightScene& match = *answer.mutable_fightscene();
  match.set_matchid(StoreMatch(record, battles));
  for (const auto& [id, team, side] : {std::tuple(kOwn, &own, match.add_attackerfightteam()),
                                       std::tuple(kOthers, &others, match.add_defenderfightteam())}) {
    side->set_multigroupuid(id);
    for (const FightUser& player : *team) side->add_uidlist(player.userid());
  }
  match.set_finalwinmultigroupteamid(IsWon(battles) ? kOwn : kOthers);
  protocol::GsArenaScoreChangeInfo& score = *match.add_attackerscorelist();
  score.set_uid(role.user.id());
  score.set_score(record.teamPoints);
  if (IsWon(battles)) ++record.teamWins;
  if (IsWon(battles) && record.teamWins <= kRewardedWins) {
    protocol::GroupArenaUserReward& reward = *match.add_attackerdailyreward();
    reward.set_uid(role.user.id());
    AddItems(*reward.mutable_items(), kReward);
    GiveItems(session, kReward);
  }
  session.Send(START_GROUP_ARENA_FIGHT_ACK, answer);
}

void SendTeamMatch(Session& session, const protocol::GetGroupArenaMatchFightReportReq& request) {
  SendBattles(session, GET_GROUP_ARENA_MATCH_FIGHT_REPORT_ACK, request.matchid());
}

// A grown player took part in the last season, and gets the reward for it at the first login.
void RewardLastSeason(Session& session) {
  if (session.practice.world.beginning != Beginning::Grown || session.role->records.Of<std::optional<ArenaRecord>>("arena"))
    return;
  TodaysRecord(*session.role).lastSeason = 4;
  PostGift(session, "Group arena: the season is over", "Your team came fourth.", {{304, 2}, {204, 5}});
}
}  // namespace

ANSWERS(Arena) {
  EventOf(SOLO_EVENT_PVP_ARENA).needs = {SOLO_EVENT_PVP_ARENA_PVP_EXCHANGE};
  answers.Add(PVP_ARENA_INFO_REQ, &SendArena);
  answers.Add(PVP_ARENA_FIGHT_REQ, &Challenge);
  answers.Add(GET_PVP_ARENA_MATCH_FIGHT_REPORT_REQ, &SendMatch);
  answers.Add(GET_GROUP_ARENA_INFO_REQ, &SendTeam);
  answers.Add(START_GROUP_ARENA_FIGHT_REQ, &StartTeamMatch);
  answers.Add(GET_GROUP_ARENA_MATCH_FIGHT_REPORT_REQ, &SendTeamMatch);
  answers.atLogin.push_back(&RewardLastSeason);
}

}  // namespace practice
