#pragma once
#include <map>
#include <vector>

// What single guides need besides the commands, by number: RunSpecialFunc{12}. Each answers whether it is done, and is
// tried again in the next frame until then.
using GuideParameters = std::vector<int>;
using GuideFunction = bool (*)(const GuideParameters& parameters);
extern std::map<int, GuideFunction> g_Guide_SpecialProcessFunc_tableFuncID;
void Guide_SpecialProcessFunc_Init();  // fills it, once

namespace cinematic {
// The numbers of these functions, for RunSpecialFunc and GuideWriter::special.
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
  kAwaitHeroLevelUp,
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
  kOpenItemSources,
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
bool Guide_SpecialProcessFunc_CreateGuideMonster(const GuideParameters&);  // a kind: GuideMonsterCreateSucc
bool Guide_SpecialProcessFunc_FocusGuideMonster(const GuideParameters&);   // the guide, which ends without a monster
bool Guide_SpecialProcessFunc_LockCameraMarch(const GuideParameters&);     // the camera follows an army
bool Guide_SpecialProcessFunc_UnLockCameraMarch(const GuideParameters&);
bool Guide_SpecialProcessFunc_JudgeCanSendSoilder(const GuideParameters&);  // the guide, which ends without troops
bool Guide_SpecialProcessFunc_MoveCameraToPlayer(const GuideParameters&);   // seconds
void Guide_SpecialProcessFunc_SetLockScreenArmyUID(int armyUID);
void Guide_SpecialProcessFunc_UpdateLockScreenArmy();
void Guide_SpecialProcessFunc_ResetGuideMonsterTouchRect();  // the monster is easier to hit

// ---- Pages that open, and what is done on them
bool Guide_SpecialProcessFunc_FocusMainMenuBarBuildingProg(const GuideParameters&);  // nothing any more
bool Guide_SpecialProcessFunc_JudgeBingAccGuideGoOn(const GuideParameters&);         // for guests alone
bool Guide_SpecialProcessFunc_OpenBingAccPage(const GuideParameters&);
bool Guide_SpecialProcessFunc_OpenLandOccupyPage(const GuideParameters&);
bool Guide_SpecialProcessFunc_OpenBattleFeverPage(const GuideParameters&);
bool Guide_SpecialProcessFunc_SetChatPageTab(const GuideParameters&);  // a channel
bool Guide_SpecialProcessFunc_JudgeChatServerOK(const GuideParameters&);
bool Guide_SpecialProcessFunc_OpenJumpPageToMainCity(const GuideParameters&);  // an item
bool Guide_SpecialProcessFunc_SetDungeonFocusType(const GuideParameters&);     // whether the campaign has its own ring
bool Guide_SpecialProcessFunc_RequestForIapList(const GuideParameters&);
bool Guide_SpecialProcessFunc_CloseDungeonEntryPage(const GuideParameters&);
bool Guide_SpecialProcessFunc_CheckCallComposeHeroCondition(const GuideParameters&);  // a hero, and the guide that he ends
bool Guide_SpecialProcessFunc_WaitForCanUpGradeHeroDetailPage(const GuideParameters&);
bool Guide_SpecialProcessFunc_WaitForEmployShowPageShowOver(const GuideParameters&);
bool Guide_SpecialProcessFunc_ExpandBtnsPanel(const GuideParameters&);
bool Guide_SpecialProcessFunc_PlayMainMenuTaskBarAction(const GuideParameters&);  // TaskBarActionPlayOver
void Guide_SpecialProcessFunc_ShowTaskParticle();
void Guide_SpecialProcessFunc_FinishTaskBarAction();
bool GuideSpecialFunction_DragonMap(const GuideParameters&);  // waits until the player is there

// ---- What only they can find: they point at it
bool Guide_SpecialProcessFunc_FocusCurrentDungeon(const GuideParameters&);
bool Guide_SpecialProcessFunc_FocusGeneralListID(const GuideParameters&);  // a hero
bool Guide_SpecialProcessFunc_FocusEquipCanUpgrade(const GuideParameters&);
bool Guide_SpecailProcessFunc_FocusHeroCanCallOut(const GuideParameters&);
bool Guide_SpecialProcessFunc_JumpListToArcherInSoldierSend(const GuideParameters&);  // a kind of soldier
bool Guide_SpecialProcessFunc_FocusArcherInSoldierSend(const GuideParameters&);       // its slider
bool GuideSpecialFunction_FocusTowerTitanMarchLine(const GuideParameters&);
bool GuideSpecialFunction_GuideScript_38_1(const GuideParameters&);  // the library's way to the titans
bool GuideSpecialFunction_GuideScript_38_2(const GuideParameters&);  // and its touch
bool GuideSpecialFunction_GuideScript_38_3(const GuideParameters&);  // the tower's
bool GuideSpecialFunction_GuideScript_38_4(const GuideParameters&);
bool Guide_SpecialProcessFunc_VahallaFocus(const GuideParameters&);  // the way to the super hospital
bool Guide_SpecialProcessFunc_VahallaUnlockFocus(const GuideParameters&);

// ---- The page of the chapter's tasks
bool Guide_SpecialProcessFunc_FocusNewTaskDetailPage(const GuideParameters&);
bool Guide_SpecialProcessFunc_Focus3TaskDirection(const GuideParameters&);
bool Guide_SpecialProcessFunc_RemoveFocusTaskDirection(const GuideParameters&);
bool Guide_SpecialProcessFunc_WaitForNewChapterFinish(const GuideParameters&);
void Guide_SpecialProcessFunc_CloseNewTaskDetailPageFocusParticle();

// ---- Lessons in a hero battle
bool Guide_SpecialProcessFunc_DragCavaryAttackRemoteEnemay(const GuideParameters&);  // an own hero and an enemy's
bool Guide_SpecialProcessFunc_FocusTwoActorInBattle(const GuideParameters&);         // the same
bool Guide_SpecialProcessFunc_ClearFocusResumeBattle(const GuideParameters&);        // who has his order already
bool Guide_SpecailProcessFunc_SetAllPVEBattleActorStandBy(const GuideParameters&);
bool Guide_SpecailProcessFunc_FinishCurrentDungeon(const GuideParameters&);
bool Guide_SpecialProcessFunc_FocusOneActorInBattle(const GuideParameters&);  // an enemy's hero
bool Guide_SpecialProcessFunc_ConvergeEnemy(const GuideParameters&);          // the same
