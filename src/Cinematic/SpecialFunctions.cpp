/*
 * Connects the numbers that guide scripts use with the functions that carry out these steps. A
 * script holds only a number and its parameters; the caller looks the number up in the table and
 * calls the function again in later frames until it returns true. The table must be filled before
 * the first lookup, which the module block at the end takes care of.
 */
#include "Cinematic/SpecialFunctions.h"

#include "core/Module.h"
#include "event/newcomer/GoldenAgeIntroduction.h"

// The values are plain function pointers, so an entry can't capture anything, and what a function
// needs in the next frame has to be stored elsewhere. Look numbers up with find or at: operator[]
// adds a null function for an unknown number.
std::map<int, GuideFunction> g_Guide_SpecialProcessFunc_tableFuncID;

// An entry that gets into the table before this call, even a null one from operator[], makes the
// check below skip the whole list.
void Guide_SpecialProcessFunc_Init() {
  if (!g_Guide_SpecialProcessFunc_tableFuncID.empty()) return;
  using namespace cinematic;
  // Each number of the enum has one row here, from 1 to 49. For example, kPointAtNextStage is 12
  // and leads to Guide_SpecialProcessFunc_FocusCurrentDungeon. A new step needs an enum number, a
  // row and a new value in the static_assert. If two rows had the same number, the map would keep
  // just one of them without an error. The two golden age functions don't take GuideParameters, so
  // lambdas without captures adapt them and drop the parameters.
  g_Guide_SpecialProcessFunc_tableFuncID = {
      {kCreateMonster, Guide_SpecialProcessFunc_CreateGuideMonster},
      {kPointAtMonster, Guide_SpecialProcessFunc_FocusGuideMonster},
      {kFollowArmy, Guide_SpecialProcessFunc_LockCameraMarch},
      {kStopFollowingArmy, Guide_SpecialProcessFunc_UnLockCameraMarch},
      {kDoNothing, Guide_SpecialProcessFunc_FocusMainMenuBarBuildingProg},
      {kRequireGuestAccount, Guide_SpecialProcessFunc_JudgeBingAccGuideGoOn},
      {kOpenAccountCenter, Guide_SpecialProcessFunc_OpenBingAccPage},
      {kExplainTerritories, Guide_SpecialProcessFunc_OpenLandOccupyPage},
      {kRequireTroops, Guide_SpecialProcessFunc_JudgeCanSendSoilder},
      {kSelectChatChannel, Guide_SpecialProcessFunc_SetChatPageTab},
      {kRequireChat, Guide_SpecialProcessFunc_JudgeChatServerOK},
      {kPointAtNextStage, Guide_SpecialProcessFunc_FocusCurrentDungeon},
      {kPointAtHero, Guide_SpecialProcessFunc_FocusGeneralListID},
      {kPointAtUpgradableGear, Guide_SpecialProcessFunc_FocusEquipCanUpgrade},
      {kAwaitUpgradableHero, Guide_SpecialProcessFunc_WaitForCanUpGradeHeroDetailPage},
      {kAwaitNewHeroPage, Guide_SpecialProcessFunc_WaitForEmployShowPageShowOver},
      {kShowDragOrder, Guide_SpecialProcessFunc_DragCavaryAttackRemoteEnemay},
      {kMarkBothHeroes, Guide_SpecialProcessFunc_FocusTwoActorInBattle},
      {kResumeBattle, Guide_SpecialProcessFunc_ClearFocusResumeBattle},
      {kStopHeroes, Guide_SpecailProcessFunc_SetAllPVEBattleActorStandBy},
      {kFinishBattle, Guide_SpecailProcessFunc_FinishCurrentDungeon},
      {kPointAtHeroToSummon, Guide_SpecailProcessFunc_FocusHeroCanCallOut},
      {kMarkEnemyHero, Guide_SpecialProcessFunc_FocusOneActorInBattle},
      {kShowConvergeOrder, Guide_SpecialProcessFunc_ConvergeEnemy},
      {kCloseCampaign, Guide_SpecialProcessFunc_CloseDungeonEntryPage},
      {kStopIfHeroOwned, Guide_SpecialProcessFunc_CheckCallComposeHeroCondition},
      {kOfferToBuild, Guide_SpecialProcessFunc_OpenJumpPageToMainCity},
      {kSetStageRing, Guide_SpecialProcessFunc_SetDungeonFocusType},
      {kMoveCameraToCity, Guide_SpecialProcessFunc_MoveCameraToPlayer},
      {kPlayTaskBarAnimation, Guide_SpecialProcessFunc_PlayMainMenuTaskBarAction},
      {kExplainBattleFever, Guide_SpecialProcessFunc_OpenBattleFeverPage},
      {kPointAtChapterTask, Guide_SpecialProcessFunc_FocusNewTaskDetailPage},
      {kRequestPacks, Guide_SpecialProcessFunc_RequestForIapList},
      {kScrollToSoldierType, Guide_SpecialProcessFunc_JumpListToArcherInSoldierSend},
      {kPointAtSoldierSlider, Guide_SpecialProcessFunc_FocusArcherInSoldierSend},
      {kPointAtDirections, Guide_SpecialProcessFunc_Focus3TaskDirection},
      {kRemoveDirectionHands, Guide_SpecialProcessFunc_RemoveFocusTaskDirection},
      {kAwaitNextChapter, Guide_SpecialProcessFunc_WaitForNewChapterFinish},
      {kExpandMenuButtons, Guide_SpecialProcessFunc_ExpandBtnsPanel},
      {kShowGoldenAge, [](const GuideParameters&) { return GuideSpecialFunction_GoldenAgeShowActionProcess(true); }},
      {kMoveGoldenAgeIcon, [](const GuideParameters&) { return GuideSpecialFunction_GoldenAgeShowActionProcess1(); }},
      {kPointAtTitanMarch, GuideSpecialFunction_FocusTowerTitanMarchLine},
      {kPointAtTitans, GuideSpecialFunction_GuideScript_38_1},
      {kAwaitTitansTap, GuideSpecialFunction_GuideScript_38_2},
      {kPointAtTowerView, GuideSpecialFunction_GuideScript_38_3},
      {kAwaitTowerViewTap, GuideSpecialFunction_GuideScript_38_4},
      {kPointAtSanctuary, Guide_SpecialProcessFunc_VahallaFocus},
      {kAwaitSanctuaryTap, Guide_SpecialProcessFunc_VahallaUnlockFocus},
      {kAwaitDragonMap, GuideSpecialFunction_DragonMap},
  };
}

// The table holds no progress of a player or guide, so it can stay as it is if this block runs
// again.
MODULE(Features, SpecialFunctions) { Guide_SpecialProcessFunc_Init(); }
