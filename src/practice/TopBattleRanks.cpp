// The rankings of the top battle: how long players hold the temples, and how much power they lose in fights. Both are
// rewarded at the end.
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "core/GameData.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "practice/Fights.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/TopBattle.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"

namespace practice {
namespace {
using Ranks = google::protobuf::RepeatedPtrField<protocol::ProRankInfo>;

// How long a player held a temple in one war.
struct Reign {
  int64_t begin = 0, end = 0;  // of the war
  int64_t since = 0;           // when the player took the temple; 0 if somebody else holds it now
  int64_t before = 0;          // ms for which the player held it earlier
  int64_t time() const { return before + (since ? std::min(zgame::ServerTime(), end) - since : 0); }
};
void Keep(Saved& saved, Reign& reign) { KEEP_ALL(saved, reign, begin, end, since, before); }

struct Merits {
  std::map<int, Reign> reigns;  // by temple
  int64_t lost = 0;             // power of the killed and wounded soldiers
  int64_t lastFight = 0;        // mail ID of the last fight that was checked for losses
};
void Keep(Saved& saved, Merits& merits) { KEEP_ALL(saved, merits, reigns, lost, lastFight); }
Merits& MeritsOf(Role& role) { return ThisRound(role).Of<Merits>("TopBattle"); }
const Merits& MeritsOf(const Role& role) { return ThisRound(role).Of<Merits>("TopBattle"); }

// Ranks the players by how long they held the temple. While no player held it, it belonged to kTempleLord.
Ranks Conquerors(const World& world, int temple, Period war) {
  Ranks ranks;
  const auto add = [&](int64_t id, int64_t time) {
    const protocol::SimpleUserInfo user = UserOf(world, id);
    protocol::ProRankInfo& rank = *ranks.Add();
    rank.set_userid(id);
    rank.set_name(user.name());
    rank.set_alliance(user.abbr());
    rank.set_icon(user.icon());
    rank.set_serverid(user.homeserverid() ? user.homeserverid() : World::kServers[1]);
    rank.set_power(time);
  };
  int64_t left = std::min(zgame::ServerTime(), war.end) - war.begin;
  for (const auto& [id, role] : world.roles) {
    const auto reign = MeritsOf(role).reigns.find(temple);
    if (reign == MeritsOf(role).reigns.end() || reign->second.begin != war.begin || !reign->second.time()) continue;
    add(id, reign->second.time());
    left -= reign->second.time();
  }
  if (left > 0) add(kTempleLord.id, left);
  std::ranges::stable_sort(ranks, std::greater(), &protocol::ProRankInfo::power);
  for (int i = 0; i < ranks.size(); ++i) ranks[i].set_rank(i + 1);
  return ranks;
}
int PlaceIn(const Ranks& ranks, int64_t user) {
  const auto own = std::ranges::find(ranks, user, &protocol::ProRankInfo::userid);
  return own == ranks.end() ? 0 : own->rank();
}

// In the first stage, the ranking of the home kingdom is for the temple that it fights for. The ranking of another kingdom
// only contains kTempleLord.
void RankConquests(Session& session, protocol::ProEventRankListInfo& ranks) {
  const bool isFinal = ranks.eventtype() == SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE;
  const bool isOwn = ranks.serverid() == session.role->user.homeserverid();
  const int temple = isFinal ? kFinalTemple : isOwn ? TempleOf(*session.role) : 0;
  *ranks.mutable_infos() = Conquerors(session.practice.world, temple, PeriodOf(session.practice.world, ranks.eventtype()));
  ranks.set_rank(PlaceIn(ranks.infos(), session.role->user.id()));
}

// Returns the items that the player gets for lost soldiers. Empty if the player has lost too few.
ItemList SoulsFor(const Role& role) {
  if (!IsRewarded(role)) return {};
  return {{201, 2}, {202, 4}};
}
void RankLosses(Session& session, protocol::ProEventRankListInfo& ranks) {
  AddRankRewards(*ranks.mutable_rankrewards());
  for (const ItemCount& item : SoulsFor(*session.role)) {
    protocol::DeadSoulInfo& soul = *ranks.add_deadsoul();
    soul.set_itemid(item.id);
    soul.set_cnt(static_cast<int>(item.count));
  }
}

void SendLosses(Session& session) {
  protocol::SingleInt64 lost;
  lost.set_id(MeritsOf(*session.role).lost);
  session.Send(TOP_BATTLE_LOSE_POWER_ACK, lost);
}

int64_t PowerLost(const protocol::FightUser& side) {
  int64_t power = 0;
  for (const protocol::ProFightTroop& troop : side.troop())
    power +=
        (troop.killedcnt() + troop.repaircnt()) * GetGameData(DataFileWarriorData, troop.warriorresid()).GetInt("INT_Power");
  return power;
}
void CountLosses(Session& session) {
  const std::deque<MapFight>& fights = FightsOf(*session.role);
  Merits& merits = MeritsOf(*session.role);
  if (fights.empty() || fights.back().mail <= merits.lastFight) return;
  const Period war = PeriodOf(session.practice.world, SERVER_EVENT_TOP_BATTLE_TEMPLE);
  for (const MapFight& fight : fights) {
    const protocol::FightReport& report = fight.report;
    const bool counts = fight.server == kTopBattleServer && war.begin <= report.fighttime() && report.fighttime() < war.end;
    if (!counts || fight.mail <= merits.lastFight) continue;
    merits.lost += PowerLost(report.attacker().userid() == session.role->user.id() ? report.attacker() : report.defender());
  }
  merits.lastFight = fights.back().mail;
  SendLosses(session);
}

RankRewards MakeTiers() {
  RankRewards tiers;
  AddRankRewards(tiers);
  return tiers;
}

void RewardLosses(Session& session) {
  const Role& role = *session.role;
  if (!IsRewarded(role)) return;
  ItemList gifts;
  for (const int item : kLordsGifts) gifts.push_back({item, 1});
  RewardPlace(session, EventName(SOLO_EVENT_DEAD_TROOPS), RankIn(session, SOLO_EVENT_DEAD_TROOPS), MakeTiers());
  PostGift(session, GetGameTextChar("LC_TopBattlefield_rank_specialreward"), "They fell in the top battle.", SoulsFor(role));
  PostGift(session, GetGameTextChar("LC_TopBattlefield_temple_button5"), "You have lost soldiers for the temple.", gifts);
}

// Rewards a player who held the temple: for the rank, if the player has lost enough power, and as the temple's lord, if the
// player still holds it.
void RewardReign(Session& session, int temple, const char* leastLosses) {
  const Role& role = *session.role;
  const auto& reigns = MeritsOf(role).reigns;
  const auto found = reigns.find(temple);
  if (found == reigns.end()) return;
  const Reign reign = found->second;
  const Ranks ranks = Conquerors(session.practice.world, temple, {reign.begin, reign.end});
  if (MeritsOf(role).lost >= GetConstInt(leastLosses))
    RewardPlace(session, EventName(EventOfTemple(temple)), PlaceIn(ranks, role.user.id()), MakeTiers());
  if (!reign.since) return;
  PostGift(session, GetGameTextChar("LC_TopBattlefield_temple_button1"), "The war is over, and the temple is yours.",
           TempleHonours());
}
}  // namespace

bool IsRewarded(const Role& role) { return MeritsOf(role).lost >= GetConstInt("TOP_BATTLE_MIN_LOSSES"); }

ItemList TempleHonours() { return {{301, 1}, {201, 50}, {202, 20}}; }

void Conquer(Session& session, int temple) {
  for (const std::shared_ptr<Session>& player : session.practice.sessions())
    if (player->role) TellBattle(*player);
  const Period war = PeriodOf(session.practice.world, EventOfTemple(temple));
  if (!temple || !war.isOn()) return;
  for (auto& [id, role] : session.practice.world.roles) {
    const auto former = MeritsOf(role).reigns.find(temple);
    if (former == MeritsOf(role).reigns.end() || former->second.begin != war.begin || !former->second.since) continue;
    former->second.before = former->second.time();
    former->second.since = 0;
  }
  Reign& reign = MeritsOf(*session.role).reigns[temple];
  reign.begin = war.begin;
  reign.end = war.end;
  reign.since = zgame::ServerTime();
}

ANSWERS(TopBattleRanks) {
  for (const int type : {SERVER_EVENT_TOP_BATTLE_TEMPLE, SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE})
    EventOf(type).ranks = &RankConquests;
  EventOf(SERVER_EVENT_TOP_BATTLE_TEMPLE).reward = [](Session& session) {
    CountLosses(session);
    RewardLosses(session);
    RewardReign(session, TempleOf(*session.role), "TOP_BATTLE_MIN_LOSSES");
  };
  EventOf(SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE).reward = [](Session& session) {
    CountLosses(session);
    RewardReign(session, kFinalTemple, "TOP_PeakWarBATTLE_MIN_LOSSES");
  };
  EventOf(SOLO_EVENT_DEAD_TROOPS).points = [](const Role& role) { return MeritsOf(role).lost; };
  EventOf(SOLO_EVENT_DEAD_TROOPS).ranks = &RankLosses;
  answers.atLogin.push_back(&SendLosses);
  answers.everyFrame.push_back(&CountLosses);
}

}  // namespace practice
