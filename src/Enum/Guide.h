/*
 * Numbers what guides react to: events that a script waits for, triggers that start a guide, and
 * conditions for the custom trigger. The three sets are numbered independently and all contain a
 * 1, so a bare number means nothing without its set.
 */
#pragma once

// The events that guides and other scripts can wait for.
enum : int {
  // Counting starts at 1, so 0 is no event. The names below follow in alphabetical order up to 39,
  // and one inserted in the middle raises the number of each name after it.
  Cinematic_WaitingEvent_AutoZoomOver = 1,
  Cinematic_WaitingEvent_AutoZoomToNormalOver,
  Cinematic_WaitingEvent_BattleConvergeEnd,
  Cinematic_WaitingEvent_BuildingFocusBackEnd,
  Cinematic_WaitingEvent_BuildingFreeLvupOpen,
  Cinematic_WaitingEvent_BuildingLvup,
  Cinematic_WaitingEvent_BuildingLvupAckMsgRecv,
  Cinematic_WaitingEvent_CameraMoveEnd,
  Cinematic_WaitingEvent_CityBuildingMenuClose,
  Cinematic_WaitingEvent_CityBuildingMenuOpen,
  Cinematic_WaitingEvent_CollectResSucc,
  Cinematic_WaitingEvent_EndFightMonster,
  Cinematic_WaitingEvent_EnterMineOccupySucc,
  Cinematic_WaitingEvent_FocusBuildingFinish,
  Cinematic_WaitingEvent_GeneralFightingDragEnd,
  Cinematic_WaitingEvent_GetAwardSucc,
  Cinematic_WaitingEvent_GoldenAgeIconMoveEnd,
  Cinematic_WaitingEvent_GuideBattleFinish,
  Cinematic_WaitingEvent_GuideMonsterCreateSucc,
  Cinematic_WaitingEvent_GuideUpdateSucc,
  Cinematic_WaitingEvent_HalidomLotteryEnd,
  Cinematic_WaitingEvent_MapMenuClose,
  Cinematic_WaitingEvent_MapMenuOpen,
  Cinematic_WaitingEvent_MonsterAppear,
  Cinematic_WaitingEvent_NewTradeModifySave,
  Cinematic_WaitingEvent_OverallViewFocusPlayer,
  Cinematic_WaitingEvent_OverallViewLandShowOver,
  Cinematic_WaitingEvent_OverallViewTouch,
  Cinematic_WaitingEvent_SlideBarValueChange,
  Cinematic_WaitingEvent_SoldierMoveInCityEnd,
  Cinematic_WaitingEvent_StarSummonEnd,
  Cinematic_WaitingEvent_StartFightMonster,
  Cinematic_WaitingEvent_SwitchCityStateSucc,
  Cinematic_WaitingEvent_SwitchMapStateSucc,
  Cinematic_WaitingEvent_TaskBarActionPlayOver,
  Cinematic_WaitingEvent_TrainSoldierSucc,
  Cinematic_WaitingEvent_TriggerMultiTouch,
  Cinematic_WaitingEvent_WildMineOccupySucc,
  Cinematic_WaitingEvent_WorldHomeBtnClickSucc,
};

// What starts a guide. The guide table uses the same numbers.
enum : int {
  g_Guide_Filter_TypeBuilding = 1,
  g_Guide_Filter_TypeTask,
  g_Guide_Filter_TypeNext,
  g_Guide_Filter_TypeSenate,
  g_Guide_Filter_TypeNewbie,
  g_Guide_Filter_TypePVEBattle,
  g_Guide_Filter_TypeFinishDungeon,
  g_Guide_Filter_TypeDungeonResult,
  g_Guide_Filter_TypeMainCityBuildOK,
  g_Guide_Filter_TypeHeroUpLevel,
  g_Guide_Filter_TypeServerTrigger,
  g_Guide_Filter_TypeOpenPage,
  g_Guide_Filter_TypeTaskBossFailed,
  g_Guide_Filter_TypeAttackTaskEnemy,
  g_Guide_Filter_TypeFinishTaskChapter,
  g_Guide_Filter_TypeBuildingLvReached,
  g_Guide_Filter_TypeCustom,
};
// Stops the build when a trigger is added or removed before the last one, which would shift
// numbers shared with the guide table. Swapping two earlier triggers still gives 17, so their
// order must be kept by hand.
static_assert(g_Guide_Filter_TypeCustom == 17);

// The conditions for g_Guide_Filter_TypeCustom.
constexpr struct {
  int Hospital_ZERO = 1;  // the sanctuary contains killed soldiers
  // Members of a struct don't count up as enumerators do, so each condition needs its own explicit
  // number.
  int DragonBattle = 11;  // the player is on the map of the dragon battle
} g_Guide_Custom_Enum;
