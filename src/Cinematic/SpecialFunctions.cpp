#include "Cinematic/SpecialFunctions.h"

#include "core/Module.h"
#include "event/newcomer/GoldenAgeIntroduction.h"

std::map<int, GuideFunction> g_Guide_SpecialProcessFunc_tableFuncID;

void Guide_SpecialProcessFunc_Init() {
  if (!g_Guide_SpecialProcessFunc_tableFuncID.empty()) return;
  g_Guide_SpecialProcessFunc_tableFuncID = {
      {1, Guide_SpecialProcessFunc_CreateGuideMonster},
      {2, Guide_SpecialProcessFunc_FocusGuideMonster},
      {3, Guide_SpecialProcessFunc_LockCameraMarch},
      {4, Guide_SpecialProcessFunc_UnLockCameraMarch},
      {5, Guide_SpecialProcessFunc_FocusMainMenuBarBuildingProg},
      {6, Guide_SpecialProcessFunc_JudgeBingAccGuideGoOn},
      {7, Guide_SpecialProcessFunc_OpenBingAccPage},
      {8, Guide_SpecialProcessFunc_OpenLandOccupyPage},
      {9, Guide_SpecialProcessFunc_JudgeCanSendSoilder},
      {10, Guide_SpecialProcessFunc_SetChatPageTab},
      {11, Guide_SpecialProcessFunc_JudgeChatServerOK},
      {12, Guide_SpecialProcessFunc_FocusCurrentDungeon},
      {13, Guide_SpecialProcessFunc_FocusGeneralListID},
      {14, Guide_SpecialProcessFunc_FocusEquipCanUpgrade},
      {15, Guide_SpecialProcessFunc_WaitForCanUpGradeHeroDetailPage},
      {16, Guide_SpecialProcessFunc_WaitForEmployShowPageShowOver},
      {17, Guide_SpecialProcessFunc_DragCavaryAttackRemoteEnemay},
      {18, Guide_SpecialProcessFunc_FocusTwoActorInBattle},
      {19, Guide_SpecialProcessFunc_ClearFocusResumeBattle},
      {20, Guide_SpecailProcessFunc_SetAllPVEBattleActorStandBy},
      {21, Guide_SpecailProcessFunc_FinishCurrentDungeon},
      {22, Guide_SpecailProcessFunc_FocusHeroCanCallOut},
      {23, Guide_SpecialProcessFunc_FocusOneActorInBattle},
      {24, Guide_SpecialProcessFunc_ConvergeEnemy},
      {25, Guide_SpecialProcessFunc_CloseDungeonEntryPage},
      {26, Guide_SpecialProcessFunc_CheckCallComposeHeroCondition},
      {27, Guide_SpecialProcessFunc_OpenJumpPageToMainCity},
      {28, Guide_SpecialProcessFunc_SetDungeonFocusType},
      {29, Guide_SpecialProcessFunc_MoveCameraToPlayer},
      {30, Guide_SpecialProcessFunc_PlayMainMenuTaskBarAction},
      {31, Guide_SpecialProcessFunc_OpenBattleFeverPage},
      {32, Guide_SpecialProcessFunc_FocusNewTaskDetailPage},
      {33, Guide_SpecialProcessFunc_RequestForIapList},
      {34, Guide_SpecialProcessFunc_JumpListToArcherInSoldierSend},
      {35, Guide_SpecialProcessFunc_FocusArcherInSoldierSend},
      {36, Guide_SpecialProcessFunc_Focus3TaskDirection},
      {37, Guide_SpecialProcessFunc_RemoveFocusTaskDirection},
      {38, Guide_SpecialProcessFunc_WaitForNewChapterFinish},
      {39, Guide_SpecialProcessFunc_ExpandBtnsPanel},
      {40, [](const GuideParameters&) { return GuideSpecialFunction_GoldenAgeShowActionProcess(true); }},
      {41, [](const GuideParameters&) { return GuideSpecialFunction_GoldenAgeShowActionProcess1(); }},
      {42, GuideSpecialFunction_FocusTowerTitanMarchLine},
      {43, GuideSpecialFunction_GuideScript_38_1},
      {44, GuideSpecialFunction_GuideScript_38_2},
      {45, GuideSpecialFunction_GuideScript_38_3},
      {46, GuideSpecialFunction_GuideScript_38_4},
      {47, Guide_SpecialProcessFunc_VahallaFocus},
      {48, Guide_SpecialProcessFunc_VahallaUnlockFocus},
      {49, GuideSpecialFunction_DragonMap},
  };
}

MODULE(Features, SpecialFunctions) { Guide_SpecialProcessFunc_Init(); }
