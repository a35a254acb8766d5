#pragma once
#include "UISystem/Widgets.h"

// The page of a stage, where the player can fight or sweep it.
inline constexpr char kStagePage[] = "UI/GeneralFight_DungeonDetail";
int StageOnPage();  // 0 while the page is closed

bool generalbattle_CheckAcitonPointEnoughForDungeon(int dungeonId, int count = 1);  // for `count` battles
void Event_ClickDungeonDetailAttack();

// Sweeps give the player what a stage drops, without a battle. The stage must have been won with three stars.
void ShowSweeps(const Node& ways, int stage);
void Event_ClickDungeonDetailSwap();        // one sweep
void Event_ClickDungeonDetailSwapMass();    // as many sweeps as challenges are left; 10 if there is no limit
void Event_ClickDungeonDetailNewTenSwap();  // 10 sweeps in an elite stage, 5 in a treasure hunt
void AddChallenges(int stage, int item, int count);
void Use_AddItemClick();                 // offers to use items that add challenges
int GetTargetSwapItemId(int swapCount);  // the item that adds challenges, by the length of the series of sweeps; 0 for none
void GeneralBattle_SwapAddAwardItem(double seconds = 0);  // shows the rewards of the next sweep in a series
