#pragma once

// The page of one of the player's heroes. It can point at the button that the player should tap.
enum HeroFocus {
  HeroFocus_None,
  HeroFocus_RankUp,
  HeroFocus_LevelUp,
  HeroFocus_Advance,
  HeroFocus_Train,
  HeroFocus_Equipment,  // the equipment in `slot`
};
// Opens the page. `tab` is used for HeroFocus_None and HeroFocus_LevelUp; the others have a fixed tab.
void Hero_Detail_Open(int heroID, HeroFocus focus = HeroFocus_None, int slot = 0, int tab = 1);
void Hero_Detail_Close();
int Hero_Detail_GetCurrentHeroIDInPage();                         // the hero shown last; 0 before the first one
void Hero_Detail_EventOpenPieceDungeon(int pieceID, int needed);  // shows where to get a hero's fragments
void Hero_Detail_EventOpenBatchLvup();  // closes the pages of heroes and opens the upgrade of the bath house

void Hero_Detail_RefreshInfo();
void Hero_Detail_RefreshTab3();  // only if the tab with army skills, rank and quality is open
void Hero_Detail_PlayLvupEffect();
void Hero_Detail_PlayNewSkillPointEffect();
