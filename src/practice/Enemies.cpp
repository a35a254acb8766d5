// Enemies that all players fight together: the world boss, and an invasion that attacks the cities.
#include "practice/Enemies.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/Kingdom.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/Sides.h"
#include "protobuf/event.pb.h"
#include "protobuf/map2.pb.h"

namespace practice {
namespace {
// Tells the players about the world boss and runs the invasion. The boss's life is read from its
// tile on the map, and TellOfBlow reports a hit. Each kingdom has one Invasion, which its players
// share: StartInvasion begins the warning, and UpdateInvasion moves on from wave to wave whenever
// the time in next is reached. It lets the cities defend themselves, posts the awards at the end
// and finally resets the invasion.
constexpr int64_t kSecond = 1000, kDay = 86'400 * kSecond;
// The tile counts in larger units than the game shows: a part of 3 is shown as 30,000 points.
constexpr int64_t kLifePerPercent = 10'000;  // life points of the boss

// ---- The boss

void SendBoss(Session& session) {
  const protocol::ProRebelTile boss = TileAt(session.practice.world, ServerOf(session), kBoss).rebel();
  protocol::MonsterEventInfo event;
  event.set_maxhp(boss.maxhp() * kLifePerPercent);
  event.set_curhp(boss.curhp() * kLifePerPercent);
  event.set_bossnum(boss.curhp() > 0);
  // The next full multiple of a day, which is still ahead even if the time is exactly on one.
  event.set_endtime((zgame::ServerTime() / kDay + 1) * kDay);
  event.mutable_pos()->set_xpos(kBoss.x);
  event.mutable_pos()->set_ypos(kBoss.y);
  session.Send(MONSTER_EVENT_NTF, event);
}

// ---- The invasion

void SendInvasion(Session& session) {
  constexpr int kWaves = 5;
  const Invasion& invasion = HomeKingdom(session).invasion;
  const auto beaten = invasion.beatenBy.find(session.role->user.id());
  protocol::PersianInvasionStatusNtf news;
  news.set_status(invasion.status);
  news.set_deltamsec(invasion.next);
  news.set_curvalue(invasion.wave);
  // During the invasion, the value is the current wave. After its end, it is the number of waves
  // that this player has beaten, or 0 without a victory.
  if (invasion.status == PERSIAN_INVASION_FINISH) news.set_curvalue(beaten == invasion.beatenBy.end() ? 0 : beaten->second);
  news.set_maxvalue(kWaves);
  news.mutable_pos()->set_xpos(kInvaders.x);
  news.mutable_pos()->set_ypos(kInvaders.y);
  session.Send(PERSIAN_INVASION_STATUS_NTF, news);
}
// Returns the online players whose city is in the same kingdom, including the session's player.
std::vector<std::shared_ptr<Session>> PlayersHere(Session& session) {
  // Players of one kingdom share the same object, so comparing addresses is enough. Sessions
  // without a role are sorted out before their kingdom is looked up.
  std::vector<std::shared_ptr<Session>> players = session.practice.sessions();
  std::erase_if(players,
                [&](const auto& player) { return !player->role || &HomeKingdom(*player) != &HomeKingdom(session); });
  return players;
}
void SendInvasionToAll(Session& session) {
  for (const auto& player : PlayersHere(session)) SendInvasion(*player);
}

// Only the first request starts the warning. Later ones just send the current state to everybody.
// The assignment also clears the wave and the victories.
void StartInvasion(Session& session, const protocol::JoinPersianInvasionReq&) {
  constexpr int64_t kWarning = 30 * kSecond;
  Invasion& invasion = HomeKingdom(session).invasion;
  if (invasion.status == PERSIAN_INVASION_UNJOIN)
    invasion = {.status = PERSIAN_INVASION_READY, .next = zgame::ServerTime() + kWarning};
  SendInvasionToAll(session);
}

// The soldiers in the player's city fight the current wave, without losses. A victory brings the monsters' loot.
void Defend(Session& session, Invasion& invasion) {
  constexpr int kFirst = 100;
  // Waves count from 1, so they bring monsters 101 to 105.
  const int monster = kFirst + invasion.wave;
  if (FightWith(session.practice.world, *session.role, monster, 0).result() != ATK_WIN) return;
  ++invasion.beatenBy[session.role->user.id()];
  GiveItems(session, GetItemList(GetGameData(DataFileTypePVEEnemy, monster).GetChar("Award1")), REASON_COMMON_ITEM);
}

// Gives one item for each beaten wave. Defend makes an entry only after a victory, so players
// without one get no mail.
void PostAward(Session& session, int beaten) {
  constexpr int kHourglass = 302;
  PostGift(session, "The invasion is over", "Your city has held out against " + std::to_string(beaten) + " waves.",
           {{kHourglass, beaten}});
}

// Runs for each session, but the first one to find the time reached moves it forward, so the
// others of the kingdom return early. After the warning come five waves of 20 seconds, then a rest
// of ten minutes, and then the reset.
void UpdateInvasion(Session& session) {
  constexpr int kWaves = 5;
  constexpr int64_t kWave = 20 * kSecond, kRest = 600 * kSecond;
  Invasion& invasion = HomeKingdom(session).invasion;
  const int64_t now = zgame::ServerTime();
  if (invasion.status == PERSIAN_INVASION_UNJOIN || invasion.next > now) return;
  if (invasion.status == PERSIAN_INVASION_FINISH) {
    invasion = {};
    return SendInvasionToAll(session);
  }
  // Wave 0 means that only the warning has passed, so nobody fights yet. The fights must come
  // before the wave goes up.
  if (invasion.wave)
    for (const auto& player : PlayersHere(session)) Defend(*player, invasion);
  const bool hasEnded = invasion.wave == kWaves;
  if (hasEnded)
    for (const auto& [lord, beaten] : invasion.beatenBy) PostAward(*session.practice.SessionOf(lord), beaten);
  if (!hasEnded) ++invasion.wave;
  invasion.status = hasEnded ? PERSIAN_INVASION_FINISH : PERSIAN_INVASION_IN_PROGRESS;
  invasion.next = now + (hasEnded ? kRest : kWave);
  SendInvasionToAll(session);
}

void SendCamp(Session& session) {
  protocol::SearchPersianCampAck camp;
  camp.mutable_pos()->set_xpos(kInvaders.x);
  camp.mutable_pos()->set_ypos(kInvaders.y);
  session.Send(SEARCH_PERSIAN_CAMP_ACK, camp);
}
}  // namespace

// The part is in the tile's units. The items are only shown in the message here. SendBoss reads
// the tile at the end, so the caller must already have lowered the boss's life for the new value
// to appear.
void TellOfBlow(Session& session, int boss, int64_t part) {
  protocol::MonsterReward reward;
  reward.set_hurthp(part * kLifePerPercent);
  AddItems(*reward.mutable_items(), GetItemList(GetGameData(DataFileTypePVEEnemy, boss).GetChar("Award1")));
  session.Send(MONSTER_HURT_REWARD_NTF, reward);
  protocol::UserHurt hit;
  hit.set_userid(session.role->user.id());
  hit.set_icon(session.role->user.icon());
  hit.set_avatar(session.role->user.avatar());
  hit.set_hurt(reward.hurthp());
  session.Send(USER_HURT_NTF, hit);
  session.Did({Deed::WoundBoss, part * kLifePerPercent});
  SendBoss(session);
}

ANSWERS(Enemies) {
  answers.atLogin.push_back(&SendBoss);
  answers.everyFrame.push_back(&UpdateInvasion);
  answers.Add(MONSTER_EVENT_REQ, &SendBoss);
  answers.Add(PERSIAN_INVASION_STATUS_REQ, &SendInvasion);
  answers.Add(JOIN_PERSIAN_INVASION_REQ, &StartInvasion);
  answers.Add(SEARCH_PERSIAN_CAMP_REQ, &SendCamp);
}

}  // namespace practice
