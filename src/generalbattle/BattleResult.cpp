// The result page of a battle, and how the player leaves the battle.
#include "Cinematic/BattleGuide.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/GameState.h"
#include "Enum/Loading.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Schedule.h"
#include "core/Sound.h"
#include "gamestate/Load.h"
#include "generalbattle/Battle.h"
#include "generalbattle/BattleState.h"
#include "generalbattle/Chapter.h"
#include "generalbattle/LackingItem.h"
#include "hero/EmployShow.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "host/GameLogic.h"

using zgame::CallFunc;
using zgame::DelayTime;
using zgame::Sequence;

namespace {
constexpr char kPage[] = "UI/GeneralFight_Result";
constexpr double kUntilResult = 2;  // seconds before the page opens, so that the player sees the last attack

// Guides also use the numbers of kWon and kNext.
enum : int {
  kWon = 31,
  kLost = 32,
  kTimeOut = 442,
  kBackground = 933,
  kStarText = 88,
  kNext = 1236,
  kNextText = 1237,
};

void PlayEffect(const Page& page, std::string_view file) {
  UI_PlayEffect(UI_GetNode(page, kBackground), file).setPosition({320, 568});
}

void ShowScore(const Node& won, int64_t score) {
  constexpr const char* kTexts[] = {"", "LC_MAP_Battle_1Stars", "LC_MAP_Battle_2Stars", "LC_MAP_Battle_3Stars"};
  const int64_t stars = std::clamp<int64_t>(score, 0, std::size(kTexts) - 1);
  ShowStars(won, stars);
  Write(won, kStarText, stars ? GetGameTextChar(kTexts[stars]) : "");
}

// Shows the hero that the player has won. The button to continue appears after that.
void ShowNewHero(const Page& page, const protocol::EnlistAwardHero& won) {
  const Node next = UI_GetNode(page, kNext);
  next.setVisible(false);
  page.runAction(Sequence({DelayTime(1), CallFunc([won] {
                             Hero_Employ_Show_OpenHero(won.hero().id(), won.hero().quality(), won.convertpiece().id(),
                                                       won.convertpiece().amount());
                           }),
                           DelayTime(2), CallFunc([next] { next.setVisible(true); })}));
}

void ShowVictory(const Page& page, const protocol::SyncFightResult& result, const BattleWays& ways) {
  const Node won = UI_GetNode(page, kWon);
  ShowScore(won, result.score());
  Say(won, kNextText, ways.wonKey);
  UI_LeaveOnTouch(won, kNext, ways.won);
  ShowDrops(won, result.pveresult().dropaward());
  PlayEffect(page, "UI_victory.bin");
  if (!result.pveresult().awardhero().empty()) ShowNewHero(page, result.pveresult().awardhero(0));
}

struct Defeat {
  int panel, text, leave, leaveText;
  const char* key;
};
void ShowDefeat(const Page& page, const Defeat& defeat, const Action& leave) {
  const Node panel = UI_GetNode(page, defeat.panel);
  Say(panel, defeat.text, defeat.key);
  Say(panel, defeat.leaveText, "LC_COMMON_Leave");
  UI_LeaveOnTouch(panel, defeat.leave, leave);
}
}  // namespace

// Any result that this version doesn't know is shown as a defeat.
void ShowBattleResult(const protocol::SyncFightResult& result, const BattleWays& ways) {
  const Page page = UI_OpenAnew(kPage);
  UI_ClosePageLayerByName("UI/GeneralFight_Pause");
  gamestate_generalbattlestate_runBattleMenuBarHideAction();
  const bool won = result.result() == ATK_WIN, late = result.result() == RPG_FIGHT_TIMEOUT;
  Util_PlayMusic(won ? "Sfx_battle_victory.mp3" : "Sfx_battle_lose.mp3", false);
  Show(page, kWon, won);
  Show(page, kTimeOut, late);
  Show(page, kLost, !won && !late);
  if (won) return ShowVictory(page, result, ways);
  if (late) return ShowDefeat(page, {kTimeOut, 454, 452, 453, "LC_MAP_Battle_TimeOut"}, ways.lost);
  ShowDefeat(page, {kLost, 83, 50, 51, "LC_MAP_Battle_Fail"}, ways.lost);
  PlayEffect(page, "UI_defeated.bin");
}

// ---- Only for hero battles, not for replays

namespace {
// A first victory may drop the plan of a building. If the player doesn't have the building yet, offers to build it.
void OfferToBuild(const protocol::PVEResult& won) {
  const int stage = won.dungeoninfo().dungeonid();
  const std::vector<std::string> plan = Split(GetGameData(DataFileDungeon, stage).GetChar("ItemID"), '#');
  if (plan.size() < 2 || won.isfirstdrop() <= 0) return;
  const int item = ToInt(plan[0]), building = ToInt(plan[1]);
  const bool dropped =
      std::ranges::any_of(won.dropaward(), [=](const protocol::ProItemInfo& drop) { return drop.id() == item; });
  if (item <= 0 || !dropped || GetAccountData().GetBuildingInfoByType(building)) return;
  CommUIFunc_GetItemJumpToMainCity(item, building);
  Gamelogic_UpdateAndRunDungeonResultGuide(stage);
}
}  // namespace

void gamestate_generalbattlestate_RPG_SYNC_RESULT(Held<protocol::SyncFightResult> result) {
  Answered(battle.m_resumeRequest);
  if (GetGameLogicManager().GetCurrentStateType() != enGameState_GeneralBattle) return;
  if (std::exchange(battle.m_pveFightResult, std::move(result))) return;  // a duplicate result must not open the page again
  // Updates the campaign at once, because the player may leave before the page opens.
  if (battle.m_pveFightResult->result() == ATK_WIN)
    GeneralBattleChapterDungeon_SyncDungeonInfoByFightResult(battle.m_pveFightResult->pveresult());
  AddSchedule(gamestate_generalbattlestate_OpenFightResultPage, kUntilResult, 0);
  LockBattleBar();
}

void gamestate_generalbattlestate_OpenFightResultPage() {
  const Held<protocol::SyncFightResult> result = battle.m_pveFightResult;
  if (!result) return;
  ShowBattleResult(*result, {.wonKey = "LC_MAP_Battle_Endbutton2",
                             .won = gamestate_generalbattleClickButtonFightNext,
                             .lost = gamestate_generalbattleClickButtonFightLeave});
  if (result->result() == ATK_WIN) OfferToBuild(result->pveresult());
}

void gamestate_generalbattleExecuteFightExit() {
  UI_ClosePageLayerByName(kPage);
  gamestate_Start_load_MainCity();
}
void gamestate_generalbattle_FightLeave() {
  gamestate_generalbattleExecuteFightExit();
  gamestate_Load_SetLoadingFinishOper(LOADING_FINISH_OPEN_NEXT_DUNGEON);
}
void gamestate_generalbattleClickButtonFightNext() { gamestate_generalbattle_FightLeave(); }
void gamestate_generalbattleClickButtonFightLeave() { gamestate_generalbattle_FightLeave(); }

MODULE(Features, BattleResult) { HANDLE(RPG_SYNC_RESULT, gamestate_generalbattlestate_RPG_SYNC_RESULT); }
