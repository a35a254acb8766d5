#pragma once

void Hero_Hall_Open(int tab = 1, int bagTab = 1);
// The page of the strongest hero that this can be done with.
void Hero_Hall_OpenCanSLGLvupHero();  // rank up
void Hero_Hall_OpenCanLvupHero();
void Hero_Hall_OpenCanAdvanceHero();
void Hero_Hall_OpenCanTrainHero();
void Hero_Hall_RedPointUpdateCallback(int updateType = 0);  // 0: whatever changed
void Hero_Hall_RefreshTab3();  // the bag

void Hero_Hall_RefreshHeroBanner();

// Repaints of the heroes' other pages
void Hero_EquipCompose_Refresh();
void Hero_Detail_RefreshTab3();  // the pieces of a hero
void Hero_Employ_RefreshOtherInfo();
void Hero_Train_RefreshOtherInfo();
void Hero_Formation_RefreshOtherInfo();

extern bool g_hero_Awaken;  // the page of a hero's awakening is open

