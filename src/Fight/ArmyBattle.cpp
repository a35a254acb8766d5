// Starts replays of army battles, and returns afterwards to where the player was.
#include "Fight/ArmyBattle.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Fight/ReplayState.h"
#include "UISystem/PlayerIcon.h"
#include "core/Frame.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "event/dungeon/RunPage.h"
#include "gamestate/Load.h"
#include "gamestate/MainCityState.h"
#include "gamestate/WorldMapState.h"
#include "generalbattle/Replay.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/ZGUtils.h"
#include "outside/Loading.h"
#include "outside/Task.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/march3.pb.h"

// Shared by the whole flow: requests and responses fill it, EnterReplay notes the way back in it,
// and LeaveReplay reads that when the replay ends.
ReplayState replay;

namespace {
// Server IDs from this one on belong to top battles, except that of the dragon battle.
constexpr int kTopBattleServers = 998;
constexpr int kField = 5, kTopBattleField = 6;

// Returns false for a duplicate response, which would start the same replay again.
bool RememberIfNew(const google::protobuf::MessageLite& fight) {
  // The set holds hashes of the serialized content, so a response counts as a duplicate when its
  // bytes equal those of an earlier one. The second member of insert's result is true only if the
  // hash wasn't there yet.
  return replay.shownFights.insert(std::hash<std::string>()(fight.SerializePartialAsString())).second;
}

// The caller must have set replay.display before, because IsFromTopBattle reads the server from it
// to choose the background.
void EnterBattle(int kind, Held<protocol::FightReport> report) {
  // Has to be stored before wildPVPFight_InitFightUIFromReport, which reads the report back
  // through wildPVPFight_GetCurrentUseFightReport.
  replay.report = std::move(report);
  EnterReplay(kind, IsFromTopBattle() ? kTopBattleField : kField);
  wildPVPFight_InitFightUIFromReport();
}

void EnterWithLoot(int kind, Held<protocol::CommonFightReport> fight) {
  // Comes before the checks, so it also runs for a response that is then dropped because it has no
  // report or is a duplicate.
  Answered();
  if (!fight->has_reportinfo()) return;
  if (!RememberIfNew(*fight)) return;
  if (kind == WILD_PVP_FIGHT_TYPE_ROGUELIKE_BATTLE) Event_RoguelikeMain_KeepInFight();
  replay.display = BattleDisplay{
      .isShareMail = fight->issharemail(),
      .fightServerID = fight->fightserverid(),
      .attacker = {.name = fight->atkname(),
                   .userID = fight->atkuserid(),
                   .icon = fight->atkicon(),
                   .avatar = fight->atkavatar()},
      .defender = {
          .name = fight->defname(), .userID = fight->defuserid(), .icon = fight->deficon(), .avatar = fight->defavatar()}};
  replay.loot = fight->lootitems();
  // mutable_reportinfo would create an empty report if the field were unset; the has_reportinfo
  // check above rules that out.
  EnterBattle(kind, {fight, *fight.edit().mutable_reportinfo()});
}

Fighter Player() {
  const zgame::CAccountData& account = GetAccountData();
  return {.name = account.GetStringParam(Account::Name),
          .userID = account.GetPlayerUserID(),
          .icon = account.GetIntParam(Account::Icon),
          .avatar = account.GetStringParam(Account::Avatar)};
}

// Depends on replay.enemyID, which wildPVPFight_SetCurrentChapterMissionEnemyID must have set. An
// enemy without a leader row gives an empty fighter.
Fighter Boss() {
  const zgame::DataRow leader = LeaderOf(replay.enemyID);
  if (!leader) return {};
  return {.name = GetGameTextChar(leader.GetChar("STR_LC_S")), .headPng = leader.GetChar("Icon")};
}
}  // namespace

bool IsFromTopBattle() {
  const int server = replay.display ? replay.display->fightServerID : 0;
  // Without a display the server is 0. If the top battle's ID is 0 too, they match, and the test
  // for a positive number makes the result false.
  if (server == Util_GetTopBattleServerID()) return server > 0;
  // For IDs that aren't the current top battle. If that is 1100 and the dragon battle is 1300,
  // then 1200 passes, while 1300 and 997 don't.
  return server >= kTopBattleServers && server != Util_GetDragonBattleServerID();
}

zgame::DataRow LeaderOf(int enemyID) {
  const std::string warriors = GetGameData(DataFileTypePVEEnemy, enemyID).GetChar("WarriorLeader");
  // The column is a list separated by '#', of which the first entry is the leader: "12#7" gives
  // row 12.
  return GetGameData(DataFileWarriorData, ToInt(Split(warriors, '#').front()));
}

void ShowFace(const ImageView& image, const Fighter& fighter) {
  // An image file takes precedence over the avatar. Boss sets one and no user ID, while Player
  // does the opposite.
  if (!fighter.headPng.empty()) return image.loadTexture(fighter.headPng);
  CommUIFunc_SetPlayerAvatar(fighter.userID, fighter.icon, fighter.avatar, image);
}

// ---- The start

// If this replay replaces another one, it returns to where the other one was started.
void EnterReplay(int kind, int background) {
  const zgame::CGameLogic& game = GetGameLogicManager();
  replay.kind = kind;
  // Loading is excluded as well: if it were stored as the exit, LeaveReplay would go to the city
  // even when the player came from the world map.
  if (const int scene = game.GetCurrentStateType(); scene != enGameState_SLGBattle && scene != enGameState_Loading) {
    replay.exitTo = scene;
    replay.exitTile = game.GetCurGameMapLevel().GetCurCenterTilePos();
    // Blocks touches until the replay is visible. Otherwise, a page that stays open could start another battle.
    WaitingConnnect_Start(30, {.hidden = true, .lock = kCityLoadLock});
  }
  GetMapManager().SetGeneralBattleBGImageID(background);
  Loading_MistClose(gamestate_Start_load_SLGBattle, 0.60, 1.22);
}

void wildPVPFight_FAKE_MAIL_FIGHT_REPORT_REQ(const BattleDisplay& mail) {
  wildPVPFight_ResetlocalParams();
  // Kept from the request on, because the handler of the response doesn't set it, yet EnterBattle
  // and wildPVPFight_ExitState need it.
  replay.display = mail;
  protocol::FakeMailFightReportReq request;
  request.set_mailid(mail.mailID);
  request.set_subtype(mail.isShareMail ? -1 : 0);
  request.set_userid(0);
  request.set_requestasid(GetAccountData().GetPlayerAllianceID());
  request.set_version(ToInt(zgame::CZGUtils::GetVersionCode()));
  Request(GET_FAKE_MAIL_FIGHT_REPORT_REQ, request, replay.mailRequest);
}

void wildPVPFight_FAKE_MAIL_FIGHT_REPORT_ACK(Held<protocol::FakeMailFightReport> mail) {
  // Goes on only if the response belongs to the pending mail request and contains a report.
  if (!Answered(replay.mailRequest) || !mail->has_report()) return;
  Event_RoguelikeMain_KeepInFight();  // the report may have been opened from the page of the dungeon
  EnterBattle(WILD_PVP_FIGHT_TYPE_SINGLE_BATTLE, {mail, *mail.edit().mutable_report()});
}

void wildPVPFight_ROUGE_FAKE_FIGHT_REPORT_ACK(Held<protocol::CommonFightReport> fight) {
  EnterWithLoot(WILD_PVP_FIGHT_TYPE_ROGUELIKE_BATTLE, std::move(fight));
}
void wildPVPFight_TOWER_FAKE_FIGHT_REPORT_ACK(Held<protocol::CommonFightReport> fight) {
  EnterWithLoot(WILD_PVP_FIGHT_TYPE_TOWER_BATTLE, std::move(fight));
}

void wildPVPFight_SetCurrentChapterMissionEnemyID(int enemyID) { replay.enemyID = enemyID; }

void wildPVPFight_AskForChapterBoss(const protocol::FaithTitleChallenge& request) {
  Request(CHAPTER_BOSS_CHALLENGE_REQ, request, replay.bossRequest);
}
// Some bosses are fought by heroes. The response then contains the ID of the hero battle.
void wildPVPFight_OnCHAPTER_BOSS_CHALLENGE_NEW_ACK(Held<protocol::ChapterMonsterChallengeAck> challenge) {
  // Evaluated before the condition below, so that the response is remembered even if it answers a
  // pending request. Inside the condition, short-circuiting would skip that.
  const bool isNews = RememberIfNew(*challenge);
  // Drops a response only if it is both unrequested and a duplicate. A requested one is played
  // even if its content equals an earlier one.
  if (!Answered(replay.bossRequest) && !isNews) return;
  // This branch comes before the check for a report, as a hero battle is fetched by its ID and
  // needs none here.
  if (challenge->cenimaticid() > 0)
    return gamestate_recordplaystate_ReqFightCinematicBy(challenge->cenimaticid(), {},
                                                         [] { Task_Detail_OpenSwitchDetailPage(); });
  if (!challenge->has_report()) return;
  replay.display = BattleDisplay{.attacker = Player(), .defender = Boss()};
  EnterBattle(WILD_PVP_FIGHT_TYPE_CHAPTER_SLG_BATTLE, {challenge, *challenge.edit().mutable_report()});
}

// ---- The end

void LeaveReplay(Action then) {
  // Handed to the next game state as its enter function instead of being called here. The action
  // can be empty, hence the check before the call.
  const Action entered = [then = std::move(then)] {
    UI_ClearSLGFightReivewNotClosePageList();
    if (then) then();
  };
  // Every other exit leads to the city, so the world map is the only state that needs the stored
  // tile.
  if (replay.exitTo != enGameState_WildMap) {
    gamestate_maincitystate_SetEnterFunc(entered);
    return gamestate_Start_load_MainCity();
  }
  gamestate_worldmapstate_SetEnterFunc(entered);
  // Set before loading starts, so that the map opens at the tile that was in its centre when the
  // replay began.
  GetGameLogicManager().SetEnterWildMapFocusTilePos(replay.exitTile.x, replay.exitTile.y);
  gamestate_Start_load_WorldMap();
}

void wildPVPFight_ExitState() {
  // The kind alone isn't enough: display is optional and must hold a value before its back action
  // is read.
  const bool isMail = replay.kind == WILD_PVP_FIGHT_TYPE_SINGLE_BATTLE && replay.display;
  LeaveReplay(isMail ? replay.display->back : Action());
}

// ---- The shown report

Held<protocol::FightReport> wildPVPFight_GetCurrentUseFightReport() {
  // While a match is on, its report takes the place of the stored one, also for the numbers that
  // wildPVPFight_InitFightUIFromReport sets.
  return Match_IsOn() ? Match_GetReport() : replay.report;
}

std::optional<TroopNum> wildPVPFight_GetTroopNum(const Held<protocol::FightReport>& report, int side) {
  // Any side other than G_DEFEND_SIDE counts as the attacker.
  const protocol::FightUser& user = side == G_DEFEND_SIDE ? report->defender() : report->attacker();
  if (!user.has_stat()) return {};
  const protocol::FightStatic& losses = user.stat();
  // The second number adds lost troops and those to repair: 1000 troops with 120 lost and 80 to
  // repair give 1000 and 200. Without statistics the result is empty, which callers can tell from
  // zero losses.
  return TroopNum{losses.troopcnt(), losses.trooplostcnt() + losses.trooprepaircnt()};
}

// Sets numbers that the report doesn't contain to 0, so that those of the last battle don't stay.
void wildPVPFight_InitFightUIFromReport() {
  const Held<protocol::FightReport> report = wildPVPFight_GetCurrentUseFightReport();
  replay.left = wildPVPFight_GetTroopNum(report, G_ATTACK_SIDE).value_or(TroopNum());
  replay.right = wildPVPFight_GetTroopNum(report, G_DEFEND_SIDE).value_or(TroopNum());
  replay.result = report->result();
}

MODULE(Features, ArmyBattle) {
  Frame_InStates({enGameState_SLGBattle}, FramePlace::Battle, gamestate_Update_WildPVPFight);
  wildPVPFight_ResetlocalParams();
  // Also forgets the remembered fights, so a response that was shown before counts as new again.
  replay = {};
  HANDLE(GET_FAKE_MAIL_FIGHT_REPORT_ACK, wildPVPFight_FAKE_MAIL_FIGHT_REPORT_ACK);
  HANDLE(ROUGE_FAKE_FIGHT_REPORT_ACK, wildPVPFight_ROUGE_FAKE_FIGHT_REPORT_ACK);
  HANDLE(TOWER_FAKE_FIGHT_REPORT_ACK, wildPVPFight_TOWER_FAKE_FIGHT_REPORT_ACK);
  HANDLE(CHAPTER_BOSS_CHALLENGE_NEW_ACK, wildPVPFight_OnCHAPTER_BOSS_CHALLENGE_NEW_ACK);
}
