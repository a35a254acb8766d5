/*
 * Turns the server's messages about marches and battles into the data that the host shows on the
 * world map. A fight report is first checked for its place and for duplicates. FightRecord then
 * converts it, with FillSide and readFightUserData filling a side with its owner, losses, troops,
 * skills, heroes and titans. The attacker's army gets the result, and the tile is marked until the
 * battle ends. Marches go through the march list to an army on the map, which is later told of its
 * arrival. The converters keep no state between calls.
 */
#include "Fight/FightFunction.h"

#include "Enum/Cmd.h"
#include "Enum/Fight.h"
#include "Enum/GameState.h"
#include "Enum/March.h"
#include "Fight/Staging.h"
#include "ProgManager/Marches.h"
#include "actor/Army.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "core/Time.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/ProgManager.h"
#include "protobuf/fight2.pb.h"
#include "protobuf/march.pb.h"

using zgame::CFightData;
using zgame::CFightUserData;
using zgame::CHeroData;
using zgame::Tile;
using zgame::ZGProperty;

namespace {
// Returns nothing, and readFightUserData doesn't keep the object that it passes. So the code
// relies on `fields` sharing its data with the side, although it is passed by value.
void SetOwner(ZGProperty fields, const protocol::FightUser& user) {
  fields.SetInt64("UserID", user.userid());
  fields.SetString("Name", user.name());
  fields.SetInt64("Power", user.power());
  fields.SetInt64("Exp", user.exp());
  fields.SetInt("Icon", user.icon());
  fields.SetInt("HomeServerID", user.homeserverid());
  fields.SetInt("ArmyID", user.maptroopid());
  // Optional values are set only if the server sent them. A user without an alliance gets no
  // AllianceID here, rather than an AllianceID of 0.
  if (user.has_allianceid()) fields.SetInt("AllianceID", user.allianceid());
  if (user.has_loot()) fields.SetInt("FightLootRate", user.loot().rate());
  // Ends the function for a user without a god, so fields that don't depend on the god belong
  // above this line.
  if (!user.has_god()) return;
  fields.SetInt("GeekGodsResID", user.god().geekgodsresid());
  fields.SetInt("GeekGodsSkillLv", user.god().skilllevel());
}

void SetLosses(ZGProperty fields, const protocol::FightStatic& losses) {
  fields.SetInt64("PowerLost", losses.powerlost());
  fields.SetInt64("TroopCnt", losses.troopcnt());
  fields.SetInt64("TroopLostCnt", losses.trooplostcnt());
  fields.SetInt64("TroopRepairCnt", losses.trooprepaircnt());
  fields.SetInt64("TrapCnt", losses.trapcnt());
  fields.SetInt64("TrapLostCnt", losses.traplostcnt());
}

// The form of a troop in a battle, with its losses. FightFunction_CreateArmyData writes a shorter
// form without them, and leaves out the skill if there is none.
ZGProperty Troop(const protocol::ProFightTroop& troop) {
  ZGProperty fields = ZGProperty::create();
  fields.SetInt("WarriorResID", troop.warriorresid());
  fields.SetInt("ServiceType", troop.attacktype());
  fields.SetInt64("WarriorNum", troop.totalcount());
  fields.SetInt("SkillResID", troop.skillid());
  fields.SetInt("SkillLv", troop.skilllevel());
  fields.SetInt64("KilledCnt", troop.killedcnt());
  fields.SetInt64("RepairCnt", troop.repaircnt());
  if (troop.has_alivetime()) fields.SetInt("AliveTime", troop.alivetime());
  return fields;
}

ZGProperty Release(const protocol::SkillRelease& skill) {
  ZGProperty fields = ZGProperty::create();
  fields.SetInt("SkillID", skill.skillid());
  // The report gives the moment of the release as a round, and the number is stored unchanged.
  fields.SetInt("ReleaseTime", skill.round());
  fields.SetInt("IsGeekGodsSkill", skill.isgeekgodsskill());
  fields.SetInt("TitanID", skill.titanid());
  fields.SetInt("SkillLv", skill.skilllv());
  return fields;
}

// Fills the data of one side. If a side has shared the report, its ReportShareSide is REPORT_SHARE_SIDE_ATTACK, and that of
// the other side is REPORT_SHARE_SIDE_DEFENDER.
void FillSide(CFightUserData side, const protocol::FightUser& user, Tile fight, int shared, int self) {
  readFightUserData(user, side);
  ZGProperty fields = side.GetSubParam();
  fields.SetInt("FightTilePosX", fight.x);
  fields.SetInt("FightTilePosY", fight.y);
  // If neither side has shared the report, the property isn't set at all.
  if (shared != REPORT_SHARE_SIDE_ATTACK && shared != REPORT_SHARE_SIDE_DEFENDER) return;
  // If the defender shared the report, the attacker's `self` differs from `shared` and gets
  // REPORT_SHARE_SIDE_DEFENDER, while the defender's is equal and gets REPORT_SHARE_SIDE_ATTACK.
  // So the value tells who shared, not who attacked.
  fields.SetInt("ReportShareSide", shared == self ? REPORT_SHARE_SIDE_ATTACK : REPORT_SHARE_SIDE_DEFENDER);
}

ZGProperty Captive(const protocol::CaptiveInfo& captive) {
  ZGProperty fields = ZGProperty::create();
  fields.SetInt64("UserID", captive.userid());
  fields.SetInt("HeroID", captive.heroid());
  return fields;
}

// In a replay, a battle of the world map must not be shown, because its end would also end the replay.
bool IsInReplay() {
  const int scene = GetGameLogicManager().GetCurrentStateType();
  return scene == enGameState_SLGBattle || scene == enGameState_TaskBoss;
}

// Unpacks the message, because the function behind it takes plain values and can also be called
// without a message.
void OnMarchComplete(const protocol::MarchComplete& march) {
  FightFunction_DealMarchCompleteNtf(march.maptroopid(), march.needfight(), march.canenter(), march.needgoback());
}
}  // namespace

// Also adds up the soldiers: troops of 300 and 200 give a MarchTotalCount of 500, and an empty
// list gives 0.
CFightUserData FightFunction_CreateArmyData(const google::protobuf::RepeatedPtrField<protocol::ProFightTroop>& troops) {
  CFightUserData army = CFightUserData::create();
  int64_t total = 0;
  for (const protocol::ProFightTroop& troop : troops) {
    ZGProperty fields = ZGProperty::create();
    fields.SetInt("WarriorResID", troop.warriorresid());
    fields.SetInt64("WarriorNum", troop.totalcount());
    if (troop.skillid() > 0) {
      fields.SetInt("SkillResID", troop.skillid());
      fields.SetInt("SkillLv", troop.skilllevel());
    }
    army.AddProArmyList(fields);
    total += troop.totalcount();
  }
  army.GetSubParam().SetInt64("MarchTotalCount", total);
  return army;
}

// Appends to the list without looking for duplicates, so callers must not add the same heroes
// twice. Level, quality and the like are left unset if the server didn't send them.
void AddHeroes(CFightUserData army, const google::protobuf::RepeatedPtrField<protocol::GroupHeroInfo>& heroes) {
  for (const protocol::GroupHeroInfo& entry : heroes) {
    CHeroData hero = CHeroData::create();
    ZGProperty fields = hero.GetBaseParam();
    fields.SetInt("HeroID", entry.heroid());
    if (entry.has_advlevel()) fields.SetInt("AdvLevel", entry.advlevel());
    if (entry.has_level()) fields.SetInt("Level", entry.level());
    if (entry.has_quanlity()) fields.SetInt("Quanlity", entry.quanlity());
    army.AddHeroList(hero);
  }
}

void AddTitans(CFightUserData army, const google::protobuf::RepeatedPtrField<protocol::SimpleFightTitan>& titans,
               const char* starsKey) {
  for (const protocol::SimpleFightTitan& entry : titans) {
    CHeroData titan = CHeroData::create();
    ZGProperty fields = titan.GetBaseParam();
    fields.SetInt("TitanID", entry.id());
    fields.SetInt("TitanLevel", entry.level());
    fields.SetInt(starsKey, entry.stars());
    fields.SetInt("TitanQuanlity", entry.quality());
    if (entry.has_effectincreasetime()) fields.SetInt64("ActiveSkillBuffAddTime", entry.effectincreasetime());
    army.AddTaitanList(titan);
  }
}

// Troops and skills are appended on each call, so a second call for the same side would double
// them. Heroes and titans are only added while their lists are empty, which keeps those that the
// caller has already filled in.
void readFightUserData(const protocol::FightUser& user, CFightUserData side) {
  SetOwner(side.GetSubParam(), user);
  if (user.has_stat()) SetLosses(side.GetSubParam(), user.stat());
  for (const protocol::ProFightTroop& troop : user.troop()) side.AddProArmyList(Troop(troop));
  for (const protocol::SkillRelease& skill : user.skills()) side.AddSkillReleaseList(Release(skill));
  if (side.GetHeroList().empty()) AddHeroes(side, user.herolist());
  if (side.GetTaitanList().empty()) AddTitans(side, user.titanlist(), "TitanStarLevel");
}

CFightData FightRecord(const protocol::FightReport& report, Tile fight, Tile from) {
  CFightData record = CFightData::create();
  ZGProperty fields = record.GetBaseParam();
  fields.SetInt("FightID", report.fightid());
  fields.SetInt64("FightTime", report.fighttime());
  fields.SetInt("FightType", report.fighttype());
  fields.SetInt("Result", report.result());
  fields.SetInt("FightTilePosX", fight.x);
  fields.SetInt("FightTilePosY", fight.y);
  fields.SetInt("AttackerTilePosX", from.x);
  fields.SetInt("AttackerTilePosY", from.y);
  fields.SetInt64("TotalTime", report.totallast());
  fields.SetBoolean("SkipDefender", report.skipdefender());
  fields.SetBoolean("CanEnter", report.canenter());
  fields.SetBoolean("NeedReturn", report.needreturn());
  const int shared = report.reportshareside();
  FillSide(record.GetAttacker(), report.attacker(), fight, shared, REPORT_SHARE_SIDE_ATTACK);
  // Without a defender to fight, that side of the record stays as it was created, without even a
  // tile.
  if (!report.skipdefender()) FillSide(record.GetDefender(), report.defender(), fight, shared, REPORT_SHARE_SIDE_DEFENDER);
  return record;
}

// Only sends the request. Reports arrive through the handler of FIGHT_REPORT_NTF, which treats
// them alike whether they were requested or not.
void FightFunction_REQ_FightReport(int tileX, int tileY) { Packet_Place(FIGHT_REPORT_REQ, tileX, tileY); }

void FightFunction_OnFightReportNtf(const protocol::FightReport& report) {
  const Tile tile{report.pos().xpos(), report.pos().ypos()};
  const int server = report.pos().serverid();  // 0 for the kingdom in view
  if (server && server != GetAccountData().GetCurrentViewServerID()) return;
  if (Util_IsOnSeaBattleServer() && !GetAccountData().CheckInSeaBattleVisibleRange(tile.x, tile.y)) return;
  const int armyID = report.attacker().maptroopid();
  // The army's battle data serves as the mark for duplicates: a second report for an army that
  // already fights is dropped before its tile is marked again.
  if (armyID <= 0 || GetActorManager().FindArmyByUniID(armyID).GetFightData()) return;

  CFightData fight = FightRecord(report, tile, {report.attackerpos().xpos(), report.attackerpos().ypos()});
  if (report.has_cfgid()) fight.GetBaseParam().SetInt("CfgID", report.cfgid());
  for (const protocol::CaptiveInfo& captive : report.captive()) fight.AddCaptiveInfo(Captive(captive));
  // A report without a time starts now. With a server time of 50000 and a duration of 8000, the
  // tile stays marked until 58000.
  const int64_t start = report.fighttime() > 0 ? report.fighttime() : GetCurrServerTime();
  GetActorManager().AddTileToFightMap(tile.x, tile.y, armyID, start + report.totallast());
  if (!IsInReplay()) FightFunction_CreateFightByNetData(armyID, fight);
}

void FightFunction_DealMarchNtfSC(const protocol::MarchNtfInfo& message) {
  // Marches of this subtype aren't shown in the sea battle.
  if (Util_IsOnSeaBattleServer() && message.subtype() == ATK_TITAN_MARCH_SUBTYPE) return;
  // The march must be in the list before its army is created, because the army is made from the
  // entry found by the march's ID. If the march isn't added, no army appears.
  if (AddMarchProgByNet(message))
    GetProgManager().AddMarchArmyInWildMap(GetProgManager().GetMarch(message.simplemarch().marchid()));
}

void FightFunction_DealMarchCompleteNtf(int armyID, bool hasFight, bool canEnter, bool needBack) {
  // Arrivals matter only while the world map is shown. In another state they are dropped, not kept
  // for later.
  if (armyID <= 0 || GetGameLogicManager().GetCurrentStateType() != enGameState_WildMap) return;
  Army_DealMarchTimeEndEvent(GetActorManager().FindArmyByUniID(armyID), hasFight, canEnter, needBack);
}

MODULE(Features, FightFunction) {
  HANDLE(FIGHT_REPORT_NTF, FightFunction_OnFightReportNtf);
  HANDLE(MARCH_NTF, FightFunction_DealMarchNtfSC);
  HANDLE(MARCH_COMPLETE_NTF, OnMarchComplete);
}
