/*
 * Stages a battle from fixed tables. Table rows are turned into the protobuf messages for marches
 * and fight reports, which then go to the ordinary march and fight code. Marches are added first,
 * then their armies are placed on the map, and the fights come last because they look up an army
 * by its ID. Times in the march table are relative and become server times when a march is added.
 */
#include "Cinematic/WildFight.h"

#include "Enum/Actor.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/March.h"
#include "Enum/Tile.h"
#include "Fight/FightFunction.h"
#include "Fight/Staging.h"
#include "ProgManager/Marches.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Text.h"
#include "core/Time.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/ProgManager.h"
#include "protobuf/fight2.pb.h"
#include "protobuf/march.pb.h"

using zgame::Tile;

namespace {
// Stands for the player in the table. Message uses it to choose the type of march, and the real
// account ID replaces it when the march is added.
constexpr int kPlayer = -1;
constexpr Tile kCamp{532, 604}, kWestCamp{457, 540};  // starting points of the Persian armies

struct Troop {
  int warrior;
  int64_t count;
  int service = 0;
  // Part of count: 5000 killed of 6000 leaves 1000.
  int64_t killed = 0;
};
struct Hero {
  // ID 0 means no hero.
  int id = 0, level = 0;
};

struct March {
  int id, user;
  // Milliseconds relative to the moment when the march is added. A negative start lies in the
  // past, so the army is already on its way when it appears.
  int64_t start, end;
  Tile from, to;
  std::vector<Troop> troops;
  Hero hero{};
};
// March 2 has used 10 of its 11 minutes at the start and arrives after 60 s. Marches 4 to 16 have
// used 10 of 15 minutes. The player's marches are at half of their time, with 10 s and 20 s left.
const March kMarches[] = {
    {2, 2, -600'000, 60'000, kCamp, {514, 548}, {{6006, 6000}, {6006, 6000}, {6006, 6000}, {6005, 1}, {6011, 600}}},
    {4, 4, -600'000, 300'000, kCamp, {515, 546}, {{6006, 1}}},
    {5, 5, -600'000, 300'000, kCamp, {513, 546}, {{6006, 1}}},
    {6, 6, -600'000, 300'000, kCamp, {511, 546}, {{6006, 1}}},
    {15, 15, -600'000, 300'000, kWestCamp, {513, 546}, {{6006, 1}}},
    {16, 16, -600'000, 300'000, kWestCamp, {511, 546}, {{6006, 1}}},
    {101, kPlayer, -10'000, 10'000, {512, 544}, {514, 548}, {{6001, 100}, {6003, 100}}, {3, 2}},
    {102, kPlayer, -20'000, 20'000, {510, 544}, {514, 548}, {{6002, 100}, {6004, 100}}, {5, 2}},
};

struct Fight {
  int army;
  Tile at;
  std::vector<Troop> attackers, defenders;
  Hero defender;
};
// The losses fit the fixed result, a victory of the defenders. In fight 202, all 18,000 attackers
// fall, while the defenders lose 1600 of 2400.
const Fight kFights[] = {
    {201,
     {516, 548},
     {{6005, 1, enArmService_Cavalry, 0}, {6011, 6000, enArmService_Archer, 5000}},
     {{6002, 600, enArmService_Cavalry, 500}, {6003, 100'000, enArmService_Archer, 0}},
     {2, 3}},
    {202,
     {512, 548},
     {{6006, 6000, enArmService_Infantry, 6000},
      {6006, 6000, enArmService_Infantry, 6000},
      {6011, 6000, enArmService_Archer, 6000}},
     {{6001, 600, enArmService_Infantry, 500},
      {6001, 600, enArmService_Infantry, 500},
      {6001, 600, enArmService_Infantry, 100},
      {6003, 600, enArmService_Archer, 500}},
     {1, 3}},
};
constexpr int64_t kFightDuration = 3'000'000;

std::string NameOf(Hero leader) {
  // A side or march without a hero is named after the Persian king. Otherwise the hero's table
  // entry gives the text key.
  return GetGameTextChar(leader.id ? GetGameData(DataFileHeroBase, leader.id).GetChar("Name") : "LC_TUT_Persianking");
}

void SetTile(protocol::TilePos& to, Tile from) {
  to.set_xpos(from.x);
  to.set_ypos(from.y);
}
void Add(google::protobuf::RepeatedPtrField<protocol::ProFightTroop>& list, const std::vector<Troop>& troops) {
  for (const Troop& troop : troops) {
    // The list creates and owns the new entry, so it is filled in place through the reference.
    protocol::ProFightTroop& entry = *list.Add();
    entry.set_warriorresid(troop.warrior);
    entry.set_attacktype(troop.service);
    entry.set_totalcount(troop.count);
    entry.set_killedcnt(troop.killed);
  }
}
void Add(google::protobuf::RepeatedPtrField<protocol::GroupHeroInfo>& list, Hero hero) {
  // Leaves the list empty if there is no hero, instead of sending an entry with ID 0.
  if (!hero.id) return;
  protocol::GroupHeroInfo& entry = *list.Add();
  entry.set_heroid(hero.id);
  entry.set_advlevel(1);
  entry.set_level(hero.level);
}

// The player's rows become returning marches that can be entered; the others are attacks on a
// city. The march ID is also the group ID, so that the marches don't share a group.
protocol::MarchNtfInfo Message(const March& march) {
  protocol::MarchNtfInfo message;
  protocol::SimpleMarch& simple = *message.mutable_simplemarch();
  simple.set_marchid(march.id);
  simple.set_userid(march.user);
  simple.set_marchtype(march.user == kPlayer ? MARCH_OCCUPY_BACK : MARCH_OCCUPY);
  // Still relative here. Script_FightAtWildMap_AddMarchProgByNet adds the current time, so these
  // messages have to go through it.
  simple.set_progstart(march.start);
  simple.set_progend(march.end);
  SetTile(*simple.mutable_srcpos(), march.from);
  message.set_dstx(march.to.x);
  message.set_dsty(march.to.y);
  message.set_dsttiletype(TILE_CITY);
  message.set_mapgroupid(march.id);
  message.set_canenter(march.user == kPlayer);
  message.set_name(NameOf(march.hero));
  Add(*message.mutable_troops(), march.troops);
  Add(*message.mutable_herolist(), march.hero);
  return message;
}

void FillSide(protocol::FightUser& side, int army, const std::vector<Troop>& troops, Hero hero) {
  side.set_maptroopid(army);
  side.set_name(NameOf(hero));
  Add(*side.mutable_troop(), troops);
  Add(*side.mutable_herolist(), hero);
}

protocol::FightReport Message(const Fight& fight) {
  protocol::FightReport message;
  // The same number serves as fight ID, as army ID of both sides and as the attacker's user ID.
  // Script_FightAtWildMap_SetArmyFightData finds the army by the attacker's army ID.
  message.set_fightid(fight.army);
  message.set_totallast(kFightDuration);
  message.set_result(enFightResult_DEF_WIN);
  SetTile(*message.mutable_pos(), fight.at);
  SetTile(*message.mutable_attackerpos(), kCamp);
  message.set_needreturn(true);
  FillSide(*message.mutable_attacker(), fight.army, fight.attackers, {});
  message.mutable_attacker()->set_userid(fight.army);
  FillSide(*message.mutable_defender(), fight.army, fight.defenders, fight.defender);
  return message;
}
}  // namespace

void Script_FightAtWildMap_StartWildFirstFight() {
  // Keep the order of these three steps: the fights need armies 201 and 202 to be found on the
  // map.
  for (const March& march : kMarches) Script_FightAtWildMap_AddMarchProgByNet(Message(march));
  Script_FightAtWildMap_AddMarchArmyInWildMap();
  for (const Fight& fight : kFights) Script_FightAtWildMap_SetArmyFightData(Message(fight));
}

// Takes a copy, because it changes the user and the times in place. Passing times that are already
// absolute would add the current time twice.
bool Script_FightAtWildMap_AddMarchProgByNet(protocol::MarchNtfInfo march) {
  protocol::SimpleMarch& simple = *march.mutable_simplemarch();
  if (simple.userid() == kPlayer) simple.set_userid(GetAccountData().GetInt64Param(Account::ID));
  // At server time 5,000,000, the player's march from -10,000 to 10,000 runs from 4,990,000 to
  // 5,010,000.
  simple.set_progstart(GetCurrServerTime() + simple.progstart());
  simple.set_progend(GetCurrServerTime() + simple.progend());
  return AddShownMarch(march);
}

void Script_FightAtWildMap_AddMarchArmyInWildMap() { GetProgManager().AddMarchArmyInWildMap(); }

void Script_FightAtWildMap_SetArmyFightData(const protocol::FightReport& fight) {
  const int army = fight.attacker().maptroopid();
  if (GetActorManager().FindArmyByUniID(army).GetFightData()) return;
  const auto& at = fight.pos();
  const auto& from = fight.attackerpos();
  FightFunction_CreateFightByNetData(army, FightRecord(fight, {at.xpos(), at.ypos()}, {from.xpos(), from.ypos()}), false);
}

// Ignores a side without troops.
void Script_FightAtWildMap_readFightUserData(const protocol::FightUser& user, const zgame::CFightUserData& side) {
  if (user.troop_size()) readFightUserData(user, side);
}
