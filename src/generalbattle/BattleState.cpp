/*
 * Takes a battle from the request through loading to the fight and its cleanup, with the global
 * battle object as the shared state. The scene from the server is stored first, and the armies are
 * built from it when the battle is entered, which also sets the fight ID that later requests need.
 * During the fight, server messages change teams that are found by object ID. Leaving saves the
 * auto mode and then empties the stored scene, result and armies, so that the next battle starts
 * fresh.
 */
#include "generalbattle/BattleState.h"

#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/GameState.h"
#include "UISystem/Tips.h"
#include "core/GameData.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Sound.h"
#include "gamestate/Load.h"
#include "generalbattle/Battle.h"
#include "generalbattle/Chapter.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/calls.h"
#include "outside/Loading.h"
#include "protobuf/chapter2.pb.h"
#include "protobuf/herofight.pb.h"

using zgame::CHeroArmy;
using zgame::CHeroBattle;
using zgame::CHeroTeam;
using zgame::ZGProperty;

// The other battle files read and change this same object, so a field cleared here is cleared for
// pausing, results and events too.
BattleData battle;

namespace {
CHeroBattle& Battle() { return CHeroBattle::GetInstance(); }
}  // namespace

// ---- From the request to the battlefield

void gamestate_generalbattlestate_setCurrentBattleDungeonId(int dungeonId) { battle.m_currentBattleDungeonId = dungeonId; }
int gamestate_generalbattlestate_getCurrentBattleDungeonId() { return battle.m_currentBattleDungeonId; }
// This flag is separate from GetIsClientComputeOnly in CHeroBattle, which comes from the scene and
// decides whether pausing needs the server.
void gamestate_generalbattlestate_setIslientFightBattle(bool computedHere) { battle.m_clientFightBattle = computedHere; }
bool gamestate_generalbattlestate_getIslientFightBattle() { return battle.m_clientFightBattle; }

void gamestate_generalbattlestate_ChallegeScenceReq(int dungeonId) {
  if (dungeonId <= 0) return;
  protocol::ChallegeScence request;
  request.set_dungeonid(dungeonId);
  // m_begins marks the request as open. FightScenceReq accepts a scene only against this mark.
  Request(RPG_PVE_REQ, request, battle.m_begins);
  battle.m_currentBattleDungeonId = dungeonId;
  const zgame::DataRow stage = GetGameData(DataFileDungeon, dungeonId);
  // A stage without data gets background 1.
  GetMapManager().SetGeneralBattleBGImageID(stage ? stage.GetInt("ScenceID") : 1);
}

void gamestate_generalbattlestate_FightScenceReq(Held<protocol::FightInitScence> scene) {
  // A scene that nobody asked for, or a second one for the same request, is dropped.
  if (!Answered(battle.m_begins)) return;
  generalbattle_CloseDungeonDetailPage();
  // A running battle keeps its own scene, because replacing it would leave the armies on the field
  // without matching data.
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_GeneralBattle) return;
  UI_ClosePageLayerByName("UI/GeneralFight_Result");
  // Stored before the transition starts, because the armies are built from it after loading.
  battle.m_pveFightReqData = std::move(scene);
  Loading_MistClose(gamestate_Start_load_GeneralBattle, 0.60, 1.22);
}

void gamestate_generalbattlestate_InitAutoFight() {
  if (!zgame::CZGUtils::CheckIsFightState()) return;
  const std::string stored = GetGameRecordConf(RecordKey::autoFight);
  if (stored.empty()) SetGameRecordConf(RecordKey::autoFight, 1);
  // Only a stored "0" turns the auto mode off. On the first run the text is empty, so the mode is
  // on, which matches the 1 just stored.
  Battle().SetFightInAutoMode(stored != "0");
}
void gamestate_generalbattlestate_SaveAutoFight() {
  if (!zgame::CZGUtils::CheckIsFightState()) return;
  SetGameRecordConf(RecordKey::autoFight, Battle().GetFightInAutoMode() ? 1 : 0);
  SaveGameRecord();
}

void gamestate_generalbattlestate_Enter() {
  gamestate_generalbattlestate_InitAutoFight();
  gamestate_generalbattlestate_EnterBattle();
  Util_PlayMusic("BGM_Battle.mp3", true);
}
void gamestate_generalbattlestate_EnterBattle() {
  // Must come first, because it sets the fight ID that the next line passes on.
  gamestate_generalbattlestate_AddArmyInMapByRecv();
  if (battle.m_pveFightID) Battle().SetCurFightID(battle.m_pveFightID);
  gamestate_opengeneralbattlemenubar();
}
void gamestate_generalbattlestate_Leave() {
  // Saved before the cleanup, while the battle can still tell its mode.
  gamestate_generalbattlestate_SaveAutoFight();
  gamestate_generalbattlestate_Clear();
  CloseBattleScreen();
}
// Forgetting the result matters for the next battle: a result still held here would make the new
// one look like a duplicate, and no result page would open. The fight ID and the stage ID keep
// their values.
void gamestate_generalbattlestate_Clear() {
  battle.m_pveFightReqData = {};
  battle.m_pveFightResult = {};
  battle.m_ArmyList.clear();
  battle.m_NewMonsterIDList.clear();
  battle.m_showIndex = 0;
}

// ---- The armies

CHeroArmy gamestate_generalbattlestate_CreateArmyByFightCell(const protocol::FightCell& cell, int uniID) {
  auto side = zgame::CFightUserData::create();
  side.GetSubParam().SetBoolean("IsPVEMode", true);
  // A user ID of 0 never counts as the player's own, even if the account's ID is 0 as well.
  side.GetSubParam().SetBoolean("isFriend", cell.userid() && cell.userid() == GetAccountData().GetPlayerUserID());
  for (const protocol::FightHero& hero : cell.herolist()) {
    auto data = zgame::CHeroData::create();
    const ZGProperty base = data.GetBaseParam();
    // The names are looked up as plain text, so a changed spelling would still compile, but the
    // value would be stored under another key.
    const auto set = [&](const char* name, int value) { ZGProperty(base).SetInt(name, value); };
    set("HeroID", hero.heroid());
    set("ObjectID", hero.objectid());
    set("Quanlity", hero.quanlity());
    set("AdvLevel", hero.advlevel());
    set("Level", hero.level());
    set("TilePosX", hero.pos().xpos());
    set("TilePosY", hero.pos().ypos());
    set("Dir", hero.dir());
    set("Active", !hero.has_active() || hero.active());
    // Left out entirely if the server didn't send it, instead of storing a default.
    if (hero.has_showflag()) set("ShowFlag", hero.showflag());
    // These values carry no names, so their order in the message must be kept.
    for (const int64_t value : hero.fightproperty()) ZGProperty(base).AddInt64InArray(value);
    for (const protocol::HeroSkill& skill : hero.skilllist()) {
      ZGProperty entry = ZGProperty::create();
      entry.SetInt("SkillID", skill.skillid());
      entry.SetInt("SkillLv", skill.level());
      data.AddSkill(entry);
    }
    for (const int64_t value : hero.extendproperty()) data.AddExtendData(value);
    side.AddHeroList(data);
  }
  return Battle().CreateArmyByData(side, uniID);
}

std::vector<CHeroArmy> CreateBattleArmies(const protocol::FightInitScence& scene) {
  std::vector<CHeroArmy> armies;
  CHeroArmy enemy;
  for (const protocol::FightCell& cell : scene.celllist()) {
    // The number is worked out before the army is added, so the first army gets 1 and the second
    // 2.
    armies.push_back(gamestate_generalbattlestate_CreateArmyByFightCell(cell, static_cast<int>(armies.size()) + 1));
    if (armies.back().GetTeamFlag() == enTeamFlag_enemy) enemy = armies.back();
  }
  // All drops are recorded on the enemy army first. SetDropItemToTeam comes after the loop so that
  // it works with the full set.
  for (const auto& drop : scene.droplist()) enemy.SetDropData(drop.id(), drop.amount());
  enemy.SetDropItemToTeam();
  GetGameLogicManager().GetCurGameMapLevel().SetToCamera(Point(), false);
  return armies;
}

// Needs at least two armies. If the first isn't the player's, the second is returned without a
// test.
const CHeroArmy& OwnArmyOf(const std::vector<CHeroArmy>& two) {
  return two[0].GetTeamFlag() == enTeamFlag_Self ? two[0] : two[1];
}

void gamestate_generalbattlestate_AddArmyInMapByRecv() {
  // Without a scene, the fight ID and the armies stay as they are.
  if (!battle.m_pveFightReqData) return;
  const protocol::FightInitScence& scene = *battle.m_pveFightReqData;
  battle.m_pveFightID = scene.fightid();
  battle.m_ArmyList = CreateBattleArmies(scene);
  // If the scene doesn't carry the flag, the earlier setting stays in force.
  if (scene.has_guileflag()) Battle().SetIsClientComputeOnly(scene.guileflag() >= 1);
}

bool gamestate_generalbattlestate_StartFight() {
  std::vector<CHeroArmy>& armies = battle.m_ArmyList;
  if (armies.empty()) return false;
  // Attack orders need exactly two sides. Any other number of armies still counts as started, and
  // false is returned just for an empty list.
  if (armies.size() != 2) return true;
  // Each army needs its own order, since one call names a single attacker and its target.
  armies[0].AttackArmyPVEMode(armies[1]);
  armies[1].AttackArmyPVEMode(armies[0]);
  OwnArmyOf(armies).RefreshHeroPanelService();
  return true;
}

void gamestate_generalbattlestate_SyncTeamStateToServer() {
  for (const CHeroArmy& army : battle.m_ArmyList) army.SyncAllTeamStateToServer();
}
void gamestate_generalbattlestate_AskFightDetail() {
  for (CHeroArmy& army : battle.m_ArmyList) army.ResetAllTeamBuff();
  // Asks for the details only while the result is missing.
  if (!battle.m_pveFightResult) gamestate_generalbattlestate_RPGFightOperation(RPG_FIGHT_DETAIL);
}

// ---- Updates from the server

void gamestate_generalbattlestate_SyncHeroStateFromServer(const protocol::FightSyncHeroState& heroes) {
  // The server sends the remaining health, not the damage, so receiving the same message twice
  // doesn't count a hit twice.
  for (const protocol::DamageHero& hero : heroes.herolist()) Battle().SyncTeamHPByServer(hero.objectid(), hero.curhp());
}
void gamestate_generalbattlestate_SyncActiveHeroNTF(const protocol::SyncActiveHeroList& heroes) {
  for (const int objectID : heroes.activelist()) Battle().SetPVETeamActive(objectID);
}

void gamestate_generalbattlestate_AddOrDelBuff(const protocol::HeroBuff& hero) {
  CHeroTeam team = Battle().GetTeamByObjectID(hero.objectid());
  if (!team) return;
  for (const protocol::RPGBuff& buff : hero.bufflist()) {
    // An incomplete entry is skipped, and the others still apply. Without the test for the flag, a
    // missing one would read as false and remove the buff.
    if (!buff.has_buffid() || !buff.has_objectid() || !buff.has_bufflv() || !buff.has_addflag()) continue;
    // Here objectid names the one who cast the buff, while hero.objectid() above names the team
    // that carries it. Removing needs neither the caster nor the level.
    if (buff.addflag()) team.AddBuffByReleaseObjID(buff.objectid(), buff.buffid(), buff.bufflv());
    else team.RemoveBuff(buff.buffid());
  }
}
void gamestate_generalbattlestate_SyncHeroBuff(const protocol::HeroesBuff& heroes) {
  for (const protocol::HeroBuff& hero : heroes.list()) gamestate_generalbattlestate_AddOrDelBuff(hero);
}

// ---- Skills that the player casts

void gamestate_generalbattlestate_SetSkillShowAvatar(int skill, const Node& layer) {
  constexpr int kPanel = 5, kPicture = 8888;
  const std::string picture = GetGameData(DataFileSkill, skill).GetChar("IconResID");
  // Returns before the countdown is paused, so a skill without a picture doesn't stop the time.
  if (!layer || picture.empty()) return;
  UI_Find<ImageView>(layer.find(kPanel), kPicture).loadTexture("generalFightUI/" + picture);
  gamestate_generalbattlestate_PauseTime();
}

// Other reasons give no tip.
void gamestate_generalbattlestate_ShowCantReleaseTips(int why) {
  if (why == ReleaseSkillResult_InCD) Tip("LC_HERO_Hero_Cdnotice");
  if (why == ReleaseSkillResult_NoTarget) Tip("LC_HERO_Hero_Notarget");
}

// ---- For lessons

void gamestate_ForceCompleteClientBattle() {
  if (!Battle().GetIsClientComputeOnly()) return;
  protocol::FinishFightTutorialReq request;
  request.set_dungeonid(battle.m_currentBattleDungeonId);
  Packet_Full(FINISH_FIGHT_TUTORIAL_REQ, request);
}

// Searches the stored scene, which must be there. The first match wins, and -1 means none.
// Activity is read as it was sent with the scene, so heroes activated later aren't seen as active
// here.
int gamestate_getFightActorObjectIdByHeroId(bool attacker, int heroID) {
  for (const protocol::FightCell& cell : battle.m_pveFightReqData->celllist())
    for (const protocol::FightHero& hero : cell.herolist())
      if (cell.isattacker() == attacker && hero.heroid() == heroID && hero.active()) return hero.objectid();
  return -1;
}

// Picks the heroes of one side from the stored scene, which must be there, and applies the action
// to their teams on the field.
void gamestate_setActorOneSideStateAction(bool attacker, int action) {
  for (const protocol::FightCell& cell : battle.m_pveFightReqData->celllist())
    for (const protocol::FightHero& hero : cell.herolist())
      if (cell.isattacker() == attacker && hero.active())
        Battle().GetTeamByObjectID(hero.objectid()).SetCurrentAction(action);
}

MODULE(Features, BattleState) {
  // Starts from an empty state before any handler can write to it.
  battle = {};
  HANDLE(RPG_FIGHT_SCENCE, gamestate_generalbattlestate_FightScenceReq);
  HANDLE(RPG_SYNC_ACTION_RESULT, gamestate_generalbattlestate_SyncHeroStateFromServer);
  HANDLE(RPG_SYNC_ACTIVE_HEROES_NTF, gamestate_generalbattlestate_SyncActiveHeroNTF);
  HANDLE(RPG_SYNC_HEROES_BUFF, gamestate_generalbattlestate_SyncHeroBuff);
}
