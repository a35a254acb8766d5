#pragma once
#include <array>

#include "UISystem/Widgets.h"

// The hero hall: a page with the player's heroes, other heroes and a storeroom with items for heroes.
void Hero_Hall_Open(int tab = 1, int bagTab = 1);
void Hero_Hall_Close();
void Hero_Hall_RefreshList();                // if the open tab lists heroes
void Hero_Hall_RefreshTab3();                // the storeroom
void Hero_Hall_Bag_Refresh(int bag);         // the storeroom, if it shows this bag
void Hero_Hall_RefreshHeroBanner();          // the banners for packs that contain a hero
void Hero_Hall_PlayChgSlgFormationEffect();  // on the hero that the player has just put into the army

// Returns the next or previous hero in the hall's list of the player's heroes, or 0 if there is none.
int Hero_Hall_FindNextHeroID(int heroID, bool forward = true);

// The heroes that can appear in the tab for heroes whom the player doesn't own, in this order.
inline constexpr std::array g_Hero_Hall_ShowIDs{1,  2,  3,  4,  5,  6,  7,  8,  9,  10, 11, 12, 13, 14, 15, 16, 19, 21, 22,
                                                23, 26, 27, 28, 29, 30, 31, 32, 33, 20, 34, 35, 36, 37, 38, 39, 41, 42, 43};

// Open the page of the strongest hero for which this upgrade is possible. Without any, open a hero that every player owns.
void Hero_Hall_OpenCanSLGLvupHero();  // the next military rank
void Hero_Hall_OpenCanLvupHero();
void Hero_Hall_OpenCanAdvanceHero();
void Hero_Hall_OpenCanTrainHero();
void Hero_Hall_OpenStoryHeroTrain(int rank);  // opens the training of the first hero who can train and is below this rank

// The rows of the two lists of heroes. `place` starts at 1. The rows are kept after the page closes.
Layout Hero_Hall_GetCacheItemByIndex(int place);   // for the player's heroes
Layout Hero_Hall_GetCacheItemByIndex1(int place);  // for heroes that the player doesn't own
void Hero_Hall_PerClear();
