#pragma once
#include "UISystem/Widgets.h"

// The page of a stage, and what the player does there. Its stage is the one that all of this is about.
inline constexpr char kStagePage[] = "UI/GeneralFight_DungeonDetail";
int StageOnPage();  // 0 while the page is closed

bool generalbattle_CheckAcitonPointEnoughForDungeon(int dungeonId, int count = 1);  // to fight there so many times
void Event_ClickDungeonDetailAttack();

// A stage that was won with three stars can be swept: the server gives what it drops, without a battle.
void ShowSweeps(const Node& ways, int stage);
void Event_ClickDungeonDetailSwap();        // once
void Event_ClickDungeonDetailSwapMass();    // as often as it may still be fought
void Event_ClickDungeonDetailNewTenSwap();  // an elite one, in a series
void AddChallenges(int stage, int item, int count);
void Use_AddItemClick();                                  // more challenges at an elite one, for items
int GetTargetSwapItemId(int swapCount);                   // that adds them where a series is so long; 0 for none
void GeneralBattle_SwapAddAwardItem(double seconds = 0);  // shows what the next sweep of several has won
