#pragma once

// The page of all heroes: those that the player owns, those he doesn't, and the bag of what they need.
void Hero_Hall_Open(int tab = 1, int bagTab = 1);
void Hero_Hall_RefreshList();
void Hero_Hall_RefreshTab3();  // the bag
void Hero_Hall_PlayChgSlgFormationEffect();
void Hero_Hall_RefreshHeroBanner();

// The page of the strongest hero that this can be done with.
void Hero_Hall_OpenCanSLGLvupHero();  // rank up
void Hero_Hall_OpenCanLvupHero();
void Hero_Hall_OpenCanAdvanceHero();
void Hero_Hall_OpenCanTrainHero();
