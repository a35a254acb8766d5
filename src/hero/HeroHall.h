#pragma once
#include <array>

#include "UISystem/Widgets.h"

// The page of all heroes: those that the player owns, those he doesn't, and the bag of what they need.
void Hero_Hall_Open(int tab = 1, int bagTab = 1);
void Hero_Hall_Close();
void Hero_Hall_RefreshList();                // of whichever heroes it shows
void Hero_Hall_RefreshTab3();                // the storeroom
void Hero_Hall_Bag_Refresh(int bag);         // the same, if it shows that bag
void Hero_Hall_RefreshHeroBanner();          // packs that bring a hero
void Hero_Hall_PlayChgSlgFormationEffect();  // on the hero whom the player has just sent to battle

// Who stands beside a hero in the list that the hall showed last; 0 for none.
int Hero_Hall_FindNextHeroID(int heroID, bool forward = true);

// Those that the game shows to players who don't own them, in this order.
inline constexpr std::array g_Hero_Hall_ShowIDs{1,  2,  3,  4,  5,  6,  7,  8,  9,  10, 11, 12, 13, 14, 15, 16, 19, 21, 22,
                                                23, 26, 27, 28, 29, 30, 31, 32, 33, 20, 34, 35, 36, 37, 38, 39, 41, 42, 43};

// The page of the strongest hero that this can be done with.
void Hero_Hall_OpenCanSLGLvupHero();  // rank up
void Hero_Hall_OpenCanLvupHero();
void Hero_Hall_OpenCanAdvanceHero();
void Hero_Hall_OpenCanTrainHero();
void Hero_Hall_OpenStoryHeroTrain(int rank);  // the training of the first hero who hasn't reached that rank of it

// The rows of the two lists, which outlive the page.
Layout Hero_Hall_GetCacheItemByIndex(int place);   // of heroes owned
Layout Hero_Hall_GetCacheItemByIndex1(int place);  // of others
void Hero_Hall_PerClear();
