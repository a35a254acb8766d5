#pragma once
#include <map>
#include <vector>

// Functions for steps that only a few guides need. Scripts call them by number, such as RunSpecialFunc{kPointAtNextStage}. A
// function returns whether it is done. If not, it is called again in the next frame.
using GuideParameters = std::vector<int>;
using GuideFunction = bool (*)(const GuideParameters& parameters);
extern std::map<int, GuideFunction> g_Guide_SpecialProcessFunc_tableFuncID;
void Guide_SpecialProcessFunc_Init();  // fills the table above, only once

namespace cinematic {
// The numbers of the functions.
enum : int {
  kCreateMonster = 1,
  kPointAtMonster,
  kFollowArmy,
  kStopFollowingArmy,
  kDoNothing,
  kRequireGuestAccount,
  kOpenAccountCenter,
  kExplainTerritories,
  kRequireTroops,
  kSelectChatChannel,
  kRequireChat,
  kPointAtNextStage,
  kPointAtHero,
  kPointAtUpgradableGear,
  kAwaitUpgradableHero,
  kAwaitNewHeroPage,
  kShowDragOrder,
  kMarkBothHeroes,
  kResumeBattle,
  kStopHeroes,
  kFinishBattle,
  kPointAtHeroToSummon,
  kMarkEnemyHero,
  kShowConvergeOrder,
  kCloseCampaign,
  kStopIfHeroOwned,
  kOfferToBuild,
  kSetStageRing,
  kMoveCameraToCity,
  kPlayTaskBarAnimation,
  kExplainBattleFever,
  kPointAtChapterTask,
  kRequestPacks,
  kScrollToSoldierType,
  kPointAtSoldierSlider,
  kPointAtDirections,
  kRemoveDirectionHands,
  kAwaitNextChapter,
  kExpandMenuButtons,
  kShowGoldenAge,
  kMoveGoldenAgeIcon,
  kPointAtTitanMarch,
  kPointAtTitans,
  kAwaitTitansTap,
  kPointAtTowerView,
  kAwaitTowerViewTap,
  kPointAtSanctuary,
  kAwaitSanctuaryTap,
  kAwaitDragonMap,
};
static_assert(kAwaitDragonMap == 49);
}  // namespace cinematic

// ---- Monsters and marches of a guide
// Parameter: kind of monster. Cinematic_WaitingEvent_GuideMonsterCreateSucc reports the server's response.
bool Guide_SpecialProcessFunc_CreateGuideMonster(const GuideParameters&);
bool Guide_SpecialProcessFunc_FocusGuideMonster(const GuideParameters&);  // ends the guide if there is no monster
bool Guide_SpecialProcessFunc_LockCameraMarch(const GuideParameters&);    // the camera follows an army
bool Guide_SpecialProcessFunc_UnLockCameraMarch(const GuideParameters&);
// Ends the guide if no hero or no soldiers are in the city.
bool Guide_SpecialProcessFunc_JudgeCanSendSoilder(const GuideParameters&);
bool Guide_SpecialProcessFunc_MoveCameraToPlayer(const GuideParameters&);  // parameter: seconds
void Guide_SpecialProcessFunc_SetLockScreenArmyUID(int armyUID);
void Guide_SpecialProcessFunc_UpdateLockScreenArmy();
void Guide_SpecialProcessFunc_ResetGuideMonsterTouchRect();  // makes the monster easier to tap

// ---- Pages that guides open or use
bool Guide_SpecialProcessFunc_FocusMainMenuBarBuildingProg(const GuideParameters&);  // does nothing
bool Guide_SpecialProcessFunc_JudgeBingAccGuideGoOn(const GuideParameters&);  // ends the guide if the player isn't a guest
bool Guide_SpecialProcessFunc_OpenBingAccPage(const GuideParameters&);
bool Guide_SpecialProcessFunc_OpenLandOccupyPage(const GuideParameters&);
bool Guide_SpecialProcessFunc_OpenBattleFeverPage(const GuideParameters&);
bool Guide_SpecialProcessFunc_SetChatPageTab(const GuideParameters&);  // parameter: channel
bool Guide_SpecialProcessFunc_JudgeChatServerOK(const GuideParameters&);
bool Guide_SpecialProcessFunc_OpenJumpPageToMainCity(const GuideParameters&);  // parameter: item
// Parameter: 1 shows the ring around the next stage of the campaign, 0 hides it.
bool Guide_SpecialProcessFunc_SetDungeonFocusType(const GuideParameters&);
bool Guide_SpecialProcessFunc_RequestForIapList(const GuideParameters&);
bool Guide_SpecialProcessFunc_CloseDungeonEntryPage(const GuideParameters&);
// Parameters: hero and guide. If the player already has the hero, marks that guide as finished and ends the current one.
bool Guide_SpecialProcessFunc_CheckCallComposeHeroCondition(const GuideParameters&);
bool Guide_SpecialProcessFunc_WaitForCanUpGradeHeroDetailPage(const GuideParameters&);
bool Guide_SpecialProcessFunc_WaitForEmployShowPageShowOver(const GuideParameters&);
bool Guide_SpecialProcessFunc_ExpandBtnsPanel(const GuideParameters&);
// Cinematic_WaitingEvent_TaskBarActionPlayOver reports the end of the animation.
bool Guide_SpecialProcessFunc_PlayMainMenuTaskBarAction(const GuideParameters&);
void Guide_SpecialProcessFunc_ShowTaskParticle();
void Guide_SpecialProcessFunc_FinishTaskBarAction();
bool GuideSpecialFunction_DragonMap(const GuideParameters&);  // true: the city is on the map of the dragon battle

// ---- Functions that find a control and point at it, or wait for a tap on it
bool Guide_SpecialProcessFunc_FocusCurrentDungeon(const GuideParameters&);
bool Guide_SpecialProcessFunc_FocusGeneralListID(const GuideParameters&);  // parameter: hero
bool Guide_SpecialProcessFunc_FocusEquipCanUpgrade(const GuideParameters&);
bool Guide_SpecailProcessFunc_FocusHeroCanCallOut(const GuideParameters&);
bool Guide_SpecialProcessFunc_JumpListToArcherInSoldierSend(const GuideParameters&);  // parameter: attack type
// Points at the slider of the soldiers to which the list has scrolled.
bool Guide_SpecialProcessFunc_FocusArcherInSoldierSend(const GuideParameters&);
bool GuideSpecialFunction_FocusTowerTitanMarchLine(const GuideParameters&);
bool GuideSpecialFunction_GuideScript_38_1(const GuideParameters&);  // the titan button in the library's menu
bool GuideSpecialFunction_GuideScript_38_2(const GuideParameters&);  // waits for a tap on the titan button
bool GuideSpecialFunction_GuideScript_38_3(const GuideParameters&);  // the view button in the tower's menu
bool GuideSpecialFunction_GuideScript_38_4(const GuideParameters&);
bool Guide_SpecialProcessFunc_VahallaFocus(const GuideParameters&);  // the sanctuary button in the hospital's menu
bool Guide_SpecialProcessFunc_VahallaUnlockFocus(const GuideParameters&);

// ---- The page with the tasks of a chapter
bool Guide_SpecialProcessFunc_FocusNewTaskDetailPage(const GuideParameters&);
bool Guide_SpecialProcessFunc_Focus3TaskDirection(const GuideParameters&);
bool Guide_SpecialProcessFunc_RemoveFocusTaskDirection(const GuideParameters&);
bool Guide_SpecialProcessFunc_WaitForNewChapterFinish(const GuideParameters&);
void Guide_SpecialProcessFunc_CloseNewTaskDetailPageFocusParticle();

// ---- Lessons in a hero battle
bool Guide_SpecialProcessFunc_DragCavaryAttackRemoteEnemay(const GuideParameters&);  // parameters: own hero, enemy hero
bool Guide_SpecialProcessFunc_FocusTwoActorInBattle(const GuideParameters&);         // parameters: own hero, enemy hero
// Resumes the battle for both sides, or only for the enemies if there is no parameter.
bool Guide_SpecialProcessFunc_ClearFocusResumeBattle(const GuideParameters&);
bool Guide_SpecailProcessFunc_SetAllPVEBattleActorStandBy(const GuideParameters&);
bool Guide_SpecailProcessFunc_FinishCurrentDungeon(const GuideParameters&);
bool Guide_SpecialProcessFunc_FocusOneActorInBattle(const GuideParameters&);  // parameter: enemy hero
bool Guide_SpecialProcessFunc_ConvergeEnemy(const GuideParameters&);          // parameter: enemy hero
