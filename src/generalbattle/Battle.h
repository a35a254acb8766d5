#pragma once
#include <array>
#include <cstdint>
#include <deque>
#include <optional>
#include <vector>

#include "UISystem/UI.h"
#include "core/Waiting.h"
#include "host/Action.h"
#include "host/HeroBattle.h"
#include "protobuf/chapter2.pb.h"

// What the files of the hero battle share with each other and with the replay of one.

struct BattleData {
  Held<protocol::FightInitScence> m_pveFightReqData;
  Held<protocol::SyncFightResult> m_pveFightResult;
  int m_pveFightID = 0;                      // the server's
  std::vector<zgame::CHeroArmy> m_ArmyList;  // an empty one for a cell that makes none
  int m_currentBattleDungeonId = 0;
  bool m_clientFightBattle = false;
  int m_currItemNum = 0;                // drops in the chest
  std::deque<Node> m_killPanelList;     // on the screen, the oldest first
  std::vector<int> m_NewMonsterIDList;  // heroes to tell of when they appear
  int m_showIndex = 0;                  // of whom the player was told
  Wanted m_begins, m_resumeRequest;     // the scene of a battle, and the end of its pause
};
extern BattleData battle;

// The page "UI/GeneralFightMenuBar". The host and the guides know its controls by their numbers.
namespace BattleBar {
inline constexpr char kPage[] = "UI/GeneralFightMenuBar";
enum : int {
  kTop = 94,
  kPause = 358,  // on the top panel, like the next five
  kCountDown = 113,
  kChest = 428,
  kDropCount = 594,
  kBottom = 89,  // on the page, like all that follow
  kAuto = 474,
  kSkillShow = 333,
  kStartEffect = 100000,
  kChestPlace = 61,
  kKill = 124,
  kMonster = 1494,
  kMonsterPlace = 100,
};
}  // namespace BattleBar

// The screen. A replay's has no switch for the skills and takes no orders.
void OpenBattleBar(const protocol::FightInitScence& scene, bool replay, Action pause);  // still out of sight
bool SlideInBattleBar(const protocol::FightInitScence& scene);  // and the time begins to run; false without it
void gamestate_opengeneralbattlemenubar();                      // of a hero battle
void gamestate_startShowBattleMenuBarEnterEffect();             // the player sees the battlefield
void gamestate_showBattleMenuBarEnter();                        // and the fight begins
void gamestate_generalbattlestate_runBattleMenuBarHideAction();
void LockBattleBar();       // the fight is over: no more time, no more pause
void CloseBattleScreen();   // as the state is left
TextBMFont GetCountDown();  // none without the bar
void gamestate_setgeneralPortraintsInbattlemenubar(const Node& panel,
                                                   const google::protobuf::RepeatedPtrField<protocol::FightCell>& cells,
                                                   bool hasTouch = false);
extern std::array<int, 6> generalBattleUI_ObjectIds;          // who stands in which portrait; 0 for nobody
int gamestate_getGeneralUIIndexByHeroObjectId(int objectID);  // the portrait, from 1; -1 for none
Node gamestate_getGeneralMenuBarBottomPanel();                // with the portraits
void gamestate_clickGeneralPortraitButton(const Node& button);
void gamestate_startGeneralCDProgressBarByUIIndex(int place);

// The armies on the battlefield, in the order of their cells. With two of them, who is the player's.
std::vector<zgame::CHeroArmy> CreateBattleArmies(const protocol::FightInitScence& scene);
const zgame::CHeroArmy& OwnArmyOf(const std::vector<zgame::CHeroArmy>& two);

// The pause
void OpenBattlePausePage(Action leave, Action resume);
void gamestate_generalbattlestate_OpenInGameMenu();  // of a hero battle
void gamestate_generalbattlestate_PauseTime();
void gamestate_opengeneralbattleTimeEnd();
void gamestate_generalbattlestate_DealPause(int operation, std::optional<int64_t> millisecondsLeft = {});
void gamestate_generalbattlestate_RPGFightOperation(int operation);  // tells the server: RPG_FIGHT_...

// The result, whose button after a victory has a caption of its own.
struct BattleWays {
  const char* wonKey;
  Action won, lost;
};
void ShowBattleResult(const protocol::SyncFightResult& result, const BattleWays& ways);
void gamestate_generalbattlestate_OpenFightResultPage();  // of a hero battle
void gamestate_generalbattleClickButtonFightNext();
void gamestate_generalbattleClickButtonFightLeave();
