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

// Shared by the source files of the hero battle and of its replay.

struct BattleData {
  Held<protocol::FightInitScence> m_pveFightReqData;
  Held<protocol::SyncFightResult> m_pveFightResult;
  int m_pveFightID = 0;                      // the battle's ID on the server
  std::vector<zgame::CHeroArmy> m_ArmyList;  // one per side
  int m_currentBattleDungeonId = 0;
  bool m_clientFightBattle = false;
  int m_currItemNum = 0;                // the number of items in the chest
  std::deque<Node> m_killPanelList;     // the visible messages about kills, from oldest to newest
  std::vector<int> m_NewMonsterIDList;  // hero IDs of monsters that are new to the player and haven't appeared yet
  int m_showIndex = 0;                  // how many buttons for new monsters were added so far
  Wanted m_begins, m_resumeRequest;     // the requests for the scene and for the end of a pause
};
extern BattleData battle;

// The page "UI/GeneralFightMenuBar". The native host knows its controls by their numbers.
namespace BattleBar {
inline constexpr char kPage[] = "UI/GeneralFightMenuBar";
enum : int {
  kTop = 94,
  kPause = 358,  // the controls from here to kDropCount are on the top panel
  kCountDown = 113,
  kChest = 428,
  kDropCount = 594,
  kBottom = 89,  // the page itself contains this control and all that follow
  kAuto = 474,
  kSkillShow = 333,
  kStartEffect = 100000,
  kChestPlace = 61,
  kKill = 124,
  kMonster = 1494,
  kMonsterPlace = 100,
};
}  // namespace BattleBar

// The battle's page. In a replay, it has no switch for automatic skills, and a tap on a portrait does nothing.
void OpenBattleBar(const protocol::FightInitScence& scene, bool replay, Action pause);  // its panels start off-screen
bool SlideInBattleBar(const protocol::FightInitScence& scene);  // starts the countdown; false if the page isn't open
void gamestate_opengeneralbattlemenubar();                      // opens the page for a hero battle
void gamestate_startShowBattleMenuBarEnterEffect();  // called when the player can see the battlefield; plays an animation
void gamestate_showBattleMenuBarEnter();             // called at the end of this animation; starts the battle
void gamestate_generalbattlestate_runBattleMenuBarHideAction();
void LockBattleBar();       // at the end of the battle: stops the countdown and disables the pause button
void CloseBattleScreen();   // called when the player leaves the battle
TextBMFont GetCountDown();  // empty if the page isn't open
void gamestate_setgeneralPortraintsInbattlemenubar(const Node& panel,
                                                   const google::protobuf::RepeatedPtrField<protocol::FightCell>& cells,
                                                   bool hasTouch = false);
extern std::array<int, 6> generalBattleUI_ObjectIds;          // the object ID of the hero in each portrait; 0 for none
int gamestate_getGeneralUIIndexByHeroObjectId(int objectID);  // the hero's portrait, starting at 1; -1 for none
Node gamestate_getGeneralMenuBarBottomPanel();                // contains the portraits
void gamestate_clickGeneralPortraitButton(const Node& button);
void gamestate_startGeneralCDProgressBarByUIIndex(int place);

// Creates the army of each side on the battlefield. OwnArmyOf returns the player's army of the two.
std::vector<zgame::CHeroArmy> CreateBattleArmies(const protocol::FightInitScence& scene);
const zgame::CHeroArmy& OwnArmyOf(const std::vector<zgame::CHeroArmy>& two);

// The pause and the countdown.
void OpenBattlePausePage(Action leave, Action resume);
void gamestate_generalbattlestate_OpenInGameMenu();  // pauses a hero battle and opens the pause page
void gamestate_generalbattlestate_PauseTime();
void gamestate_opengeneralbattleTimeEnd();
void gamestate_generalbattlestate_DealPause(int operation, std::optional<int64_t> millisecondsLeft = {});
void gamestate_generalbattlestate_RPGFightOperation(int operation);  // sends an RPG_FIGHT_... operation to the server

// What the buttons of the result page do. `wonKey` is the text key of the button after a victory.
struct BattleWays {
  const char* wonKey;
  Action won, lost;
};
void ShowBattleResult(const protocol::SyncFightResult& result, const BattleWays& ways);
void gamestate_generalbattlestate_OpenFightResultPage();  // of a hero battle
void gamestate_generalbattleClickButtonFightNext();
void gamestate_generalbattleClickButtonFightLeave();
