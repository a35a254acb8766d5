// Skills that the king and the god lord use on their kingdom. The king pays with donated points, the god lord with diamonds.
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "host/Clock.h"
#include "practice/Kingdom.h"
#include "practice/Marches.h"
#include "practice/Moves.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"

namespace practice {
namespace {
using protocol::PresidentSkill;
using protocol::ProTile;
using zgame::Tile;

// Times are in milliseconds, like the server's clock.
constexpr int64_t kSecond = 1000, kHour = 3600 * kSecond;
constexpr int kReady = 1, kActive = 2;  // states of the god lord's skills

// Strikes are the only skills that need preparation. The others take effect as soon as they are
// cast.
bool IsStrike(int skill) {
  return skill == PRESIDENT_SKILL_GOD_PENALTY || skill == PRESIDENT_SKILL_GOD_PENALTY_1 ||
         skill == PRESIDENT_SKILL_GOD_PENALTY_2;
}
Tile TileOf(const protocol::ServerTilePos& place) { return {place.pos().xpos(), place.pos().ypos()}; }

void Announce(Practice& practice, const PresidentSkill& skill) {
  protocol::CommonNoticeInfo notice;
  notice.set_type(MONUMNET_NOTICE_SKILL_CHANGE);
  *notice.mutable_skill() = skill;
  // Reaches only players who have a role and are on the server where the skill was cast.
  for (const std::shared_ptr<Session>& player : practice.sessions())
    if (player->role && ServerOf(*player) == skill.releaseserverid()) player->Send(MAP_NOTICE, notice);
}

// ---- Effects

// Clears the tile: armies return to their cities, a player's city moves to another tile, and a monster, a fort or a computer
// player's city disappears. In the area around it, everybody outside the king's alliance loses their land.
void Strike(Practice& practice, const Kingdom& kingdom, Tile place) {
  // All three strikes use the range of the first one.
  const int server = kingdom.city.serverid(),
            range = GetGameData(DataFilePresidentSkill, PRESIDENT_SKILL_GOD_PENALTY).GetInt("TargetRange");
  // Armies leave first, so that the tile is read as their return leaves it.
  CallAllBack(practice, server, place);
  const ProTile struck = TileAt(practice.world, server, place);
  // Needs a session of the owner. If there is one, the city is moved instead of being erased
  // below.
  if (const auto lord = practice.SessionOf(struck.common().owner()); lord && struck.has_city()) MoveAnywhere(*lord);
  // The tile is read again because the city may just have moved away. The earlier copy would still
  // show it.
  const ProTile there = TileAt(practice.world, server, place);
  if (there.has_city() || there.has_rebel() || there.has_fort()) ChangeTile(practice, server, place, Emptied(there));
  const int allies = UserOf(practice.world, kingdom.city.simple().presidentid()).allianceid();
  // Covers a square with the place in its middle: a range of 2 means 5 * 5 = 25 tiles.
  for (int y = place.y - range; y <= place.y + range; ++y) {
    for (int x = place.x - range; x <= place.x + range; ++x) {
      const ProTile land = TileAt(practice.world, server, {x, y});
      if (land.tiletype() == TILE_LAND && land.common().owner() && land.common().allianceid() != allies)
        ChangeTile(practice, server, {x, y}, Emptied(land));
    }
  }
}

// Places monsters around a place, on up to eight tiles that are empty.
void RaiseMonsters(Practice& practice, int server, Tile place, int level) {
  // Offsets from the place. The place itself isn't among them, so nothing appears on it.
  constexpr Tile kAround[] = {{-2, 0}, {2, 0}, {0, -2}, {0, 2}, {-2, -2}, {2, 2}, {-3, 2}, {3, -2}};
  for (const Tile step : kAround) {
    const Tile at{place.x + step.x, place.y + step.y};
    // A tile type of 0 means empty. Occupied tiles are skipped without a substitute, so fewer than
    // eight monsters may appear.
    if (!TileAt(practice.world, server, at).tiletype()) ChangeTile(practice, server, at, MonsterAt(at, level));
  }
}

// ---- The king

void CastSpell(Session& session, const protocol::MonumentSkillRelease& request) {
  constexpr int64_t kPreparation = 8 * kSecond;
  constexpr int kMonsterLevel = 5;
  Kingdom& kingdom = HomeKingdom(session);
  if (RefusedBy(session, kingdom, MONUMENT_RELEASE_SKILL_REQ)) return;
  const int id = request.skillid(), server = kingdom.city.serverid();
  const zgame::DataRow row = GetGameData(DataFilePresidentSkill, id);
  const int64_t cost = row.GetInt64("CostPoint");
  // Unknown skills are refused before the lookup below, which creates an entry for each ID it is
  // given.
  if (!row || !IsOnMap(TileOf(request.target()))) return session.Refuse(MONUMENT_RELEASE_SKILL_REQ, "Nothing happens.");
  Spell& spell = kingdom.spells[id];
  // `changes` is the time of the skill's next state, and 0 while the skill isn't active.
  if (spell.changes) return session.Refuse(MONUMENT_RELEASE_SKILL_REQ, "This skill is still active.");
  if (kingdom.city.donatepoint() < cost)
    return session.Refuse(MONUMENT_RELEASE_SKILL_REQ, "There isn't enough divine power.");
  // The points are taken after the last check, since nothing below can refuse the request any
  // more.
  kingdom.city.set_donatepoint(kingdom.city.donatepoint() - cost);
  SendRoyalCity(session, server);

  const Tile place = TileOf(request.target());
  // The target is the alliance that holds the tile now. It is stored with the skill, and IsBlessed
  // compares it later, even if the tile has changed hands.
  const protocol::SimpleAlliance alliance = AllianceOf(TileAt(session.practice.world, server, place).common().allianceid());
  PresidentSkill& skill = spell.skill;
  skill.set_skillid(id);
  *skill.mutable_pos() = request.target();
  skill.set_releaseserverid(server);
  skill.set_targetalliance(alliance.allianceid());
  skill.set_targetallianceabr(alliance.abbr());
  skill.set_status(IsStrike(id) ? MOUNUMENT_SKILL_STATUS_RELEASE : MOUNUMENT_SKILL_STATUS_TAKEEFFECT);
  // A strike cast at second 0 changes its state at second 8 and hits at second 10, after two
  // seconds of animation. Any other skill takes effect now and ends after an hour.
  spell.changes = zgame::ServerTime() + (IsStrike(id) ? kPreparation : kHour);
  skill.set_willtakeeffecttime(IsStrike(id) ? spell.changes + 2 * kSecond : zgame::ServerTime());
  // The monsters appear at once; the end of the skill doesn't remove them.
  if (id == PRESIDENT_SKILL_CREATE_ENEMY) RaiseMonsters(session.practice, server, place, kMonsterLevel);
  Announce(session.practice, skill);
}

// Starts the next state of a skill. A strike is prepared, falls, hits and leaves its traces for a minute. All other skills
// just end.
void AdvanceSpell(Practice& practice, const Kingdom& kingdom, Spell& spell) {
  PresidentSkill& skill = spell.skill;
  const int64_t now = zgame::ServerTime();
  // The status decides what comes next. For a strike cast at second 0, the states change at about
  // seconds 8, 10 and 70. Each time is counted from now, so a late call also delays the following
  // states.
  switch (skill.status()) {
    case MOUNUMENT_SKILL_STATUS_RELEASE:
      skill.set_status(MOUNUMENT_SKILL_STATUS_ANIMATION);
      spell.changes = now + 2 * kSecond;
      break;
    case MOUNUMENT_SKILL_STATUS_ANIMATION:
      skill.set_status(MOUNUMENT_SKILL_STATUS_TAKEEFFECT);
      spell.changes = now + 60 * kSecond;
      // The only place where a strike does its damage, ten seconds or more after it was cast.
      Strike(practice, kingdom, TileOf(skill.pos()));
      break;
    // Reached by strikes after their last minute and by all other skills after their hour. With
    // `changes` at 0, UpdateSpells ignores the skill, and the king can cast it again.
    default: skill.set_status(MOUNUMENT_SKILL_STATUS_NORMAL); spell.changes = 0;
  }
  Announce(practice, skill);
}

// ---- The god lord

bool IsGodLordOf(const Session& session, const Kingdom& kingdom) {
  return kingdom.city.simple().godid() == session.role->user.id();
}

// Creates the power at first use, ready and with its price. An ID of 0 shows that the entry is
// new.
protocol::GodSkillInfo& EnsurePower(Kingdom& kingdom, int id) {
  constexpr int kPrice = 100;
  protocol::GodSkillInfo& power = kingdom.powers[id];
  if (power.skillid()) return power;
  power.set_skillid(id);
  power.set_skillstatus(kReady);
  // The price rises with the ID: 100 diamonds for the first power, 200 for the second, and so on.
  // IDs below the first would get no sensible price, so callers check the range.
  power.set_costdiamond(kPrice * (id - PRESIDENT_SKILL_BUFF_GODLORD_MARCHSPEEDUP + 1));
  return power;
}

// The tithe grows during the hour in which the skill is active. The table limits it: "1#5#100000" means at most 100,000
// food.
void UpdateTithe(protocol::GodSkillInfo& tithe) {
  // The share of the hour that has passed: with 15 minutes left it is 0.75, which makes 75,000 of
  // 100,000 food. The limits keep it at 1 if the skill ends late.
  const double part = 1 - std::clamp(static_cast<double>(tithe.skillendtime() - zgame::ServerTime()) / kHour, 0.0, 1.0);
  // The amounts are computed anew each time, so the old entries have to go first.
  tithe.clear_res();
  for (const auto& most : GetEntries(GetGameData(DataFilePresidentSkill, tithe.skillid()).GetChar("TaxResList"))) {
    protocol::SimpleRes& resource = *tithe.add_res();
    // The first number is the type of resource and the last is the limit; the one between them
    // isn't used.
    resource.set_type(ToInt(most[0]));
    resource.set_amount(static_cast<int64_t>(part * ToNumber(most.back())));
  }
}

void SendPowers(Session& session) {
  Kingdom& kingdom = HomeKingdom(session);
  protocol::GodSkillList powers;
  for (int id = PRESIDENT_SKILL_BUFF_GODLORD_MARCHSPEEDUP; id <= PRESIDENT_SKILL_BUFF_GODLORD_SHOP; ++id) {
    protocol::GodSkillInfo& power = EnsurePower(kingdom, id);
    // The tithe is the only power with an amount that changes over time, so it is brought up to
    // date before it is copied.
    if (id == PRESIDENT_SKILL_BUFF_GODLORD_MARCHSPEEDUP && power.skillstatus() == kActive) UpdateTithe(power);
    *powers.add_list() = power;
  }
  session.Send(GOD_SKILL_INFO_LIST_ACK, powers);
}

void CastPower(Session& session, const protocol::MonumentSkillRelease& request) {
  constexpr int kRichLevel = 6, kStrongLevel = 7;
  Role& role = *session.role;
  Kingdom& kingdom = HomeKingdom(session);
  if (!IsGodLordOf(session, kingdom)) return session.Refuse(GOD_RELEASE_SKILL_REQ, "Only the god lord may do this.");
  const int server = kingdom.city.serverid(), id = request.skillid();
  // Checked before EnsurePower, which would create an entry for any ID.
  if (id < PRESIDENT_SKILL_BUFF_GODLORD_MARCHSPEEDUP || id > PRESIDENT_SKILL_BUFF_GODLORD_SHOP)
    return session.Refuse(GOD_RELEASE_SKILL_REQ, "The god lord has no such power.");
  protocol::GodSkillInfo& power = EnsurePower(kingdom, id);
  if (power.skillstatus() != kReady) return session.Refuse(GOD_RELEASE_SKILL_REQ, "This power isn't ready yet.");
  // Payment is the last condition. The power becomes active only after it succeeded.
  if (!PayDiamonds(session, GOD_RELEASE_SKILL_REQ, power.costdiamond())) return;
  power.set_skillstatus(kActive);
  // UpdateSpells ends the power after this time.
  power.set_skillendtime(zgame::ServerTime() + kHour);

  const Tile place = TileOf(request.target());
  if (request.skillid() == PRESIDENT_SKILL_BUFF_GODLORD_CREATE_ENEMY)
    RaiseMonsters(session.practice, server, place, kRichLevel);
  // This power raises monsters around the city of each player on the server, not around the
  // target.
  if (request.skillid() == PRESIDENT_SKILL_BUFF_GODLORD_ENEMY) {
    // In this loop, `id` is the ID of a role and hides that of the skill.
    for (const auto& [id, other] : session.practice.world.roles)
      if (other.user.locationserverid() == server)
        RaiseMonsters(session.practice, server, {other.user.xpos(), other.user.ypos()}, kStrongLevel);
  }
  // This entry exists only for the announcement. The state of the power itself is kept in the
  // kingdom's powers.
  PresidentSkill skill;
  skill.set_skillid(request.skillid());
  skill.set_status(MOUNUMENT_SKILL_STATUS_TAKEEFFECT);
  skill.set_releaseserverid(server);
  const int alliance = TileAt(session.practice.world, server, place).common().allianceid();
  skill.set_targetallianceabr(AllianceOf(alliance).abbr());
  Announce(session.practice, skill);
}

// Ends a skill of the god lord. If it is the tithe, the god lord receives what it has collected.
void EndPower(Session& session, protocol::GodSkillInfo& power) {
  if (power.skillid() == PRESIDENT_SKILL_BUFF_GODLORD_MARCHSPEEDUP) {
    // Must run before the end time is cleared below. As that time has been reached, the god lord
    // receives the full amounts.
    UpdateTithe(power);
    for (const protocol::SimpleRes& resource : power.res()) session.role->Add(resource.type(), resource.amount());
    session.Send(SYNC_RES_NTF, session.role->resources);
  }
  // Makes the power available again; there is no further waiting time.
  power.set_skillstatus(kReady);
  power.clear_skillendtime();
}

// ---- All skills

void UpdateSpells(Session& session) {
  // Runs for each session, but a state isn't advanced twice: AdvanceSpell either moves the time
  // into the future or sets it to 0, so the next session finds nothing due.
  const int64_t now = zgame::ServerTime();
  for (auto& [server, kingdom] : KingdomsOf(session.practice.world)) {
    for (auto& [id, spell] : kingdom->spells)
      if (spell.changes && spell.changes <= now) AdvanceSpell(session.practice, *kingdom, spell);
    // Powers end only in a session of the god lord, because the tithe is paid to that session's
    // role. Until then, an expired power keeps its active status.
    if (!IsGodLordOf(session, *kingdom)) continue;
    for (auto& [id, power] : kingdom->powers)
      if (power.skillstatus() == kActive && power.skillendtime() <= now) EndPower(session, power);
  }
}

// Includes the three strikes, even if the king has never used them. Each can be active at the same time as the others.
void SendSpells(Session& session) {
  Kingdom& kingdom = KingdomOf(session, ServerOf(session));
  protocol::MonumentSkillList skills;
  for (const int id : {PRESIDENT_SKILL_GOD_PENALTY, PRESIDENT_SKILL_GOD_PENALTY_1, PRESIDENT_SKILL_GOD_PENALTY_2}) {
    // Only new entries get this status, so a strike that is under way keeps its state.
    if (!kingdom.spells.contains(id)) kingdom.spells[id].skill.set_status(MOUNUMENT_SKILL_STATUS_NORMAL);
    kingdom.spells[id].skill.set_skillid(id);
  }
  for (const auto& [id, spell] : kingdom.spells) *skills.add_list() = spell.skill;
  session.Send(MONUMENT_SKILL_LIST_ACK, skills);
}
}  // namespace

// A skill counts from the moment it is cast until `changes` returns to 0. Players without an
// alliance are never blessed, even if the skill's target had no alliance either.
bool IsBlessed(const World& world, int server, int alliance, int skill) {
  const auto kingdom = KingdomsOf(world).find(server);
  if (!alliance || kingdom == KingdomsOf(world).end()) return false;
  const auto spell = kingdom->second->spells.find(skill);
  return spell != kingdom->second->spells.end() && spell->second.changes && spell->second.skill.targetalliance() == alliance;
}

// Returns when the god lord's market closes; 0 if it is closed. The god lord's skill opens it for the whole kingdom.
static int64_t MarketUntil(const Session& session) {
  const auto kingdom = KingdomsOf(session.practice.world).find(ServerOf(session));
  if (kingdom == KingdomsOf(session.practice.world).end() || !kingdom->second) return 0;
  const auto power = kingdom->second->powers.find(PRESIDENT_SKILL_BUFF_GODLORD_SHOP);
  // Compares the end time instead of the status, so the market closes on time even if the god lord
  // isn't there to end the power.
  const bool lasts = power != kingdom->second->powers.end() && power->second.skillendtime() > zgame::ServerTime();
  return lasts ? power->second.skillendtime() : 0;
}

ANSWERS(Spells) {
  // Ties the market's event to the end time of the god lord's power.
  EventOf(SOLO_EVENT_GOD_SKILL_SHOP).until = &MarketUntil;
  answers.atLogin.push_back(&SendSpells);
  answers.everyFrame.push_back(&UpdateSpells);
  answers.Add(MONUMENT_RELEASE_SKILL_REQ, &CastSpell);
  answers.Add(GOD_SKILL_INFO_LIST_REQ, &SendPowers);
  answers.Add(GOD_RELEASE_SKILL_REQ, &CastPower);
}

}  // namespace practice
