#pragma once

// The page of a hero that the player owns, at the button that he is to use.
enum HeroFocus {
  HeroFocus_None,
  HeroFocus_RankUp,
  HeroFocus_LevelUp,
  HeroFocus_Advance,
  HeroFocus_Train,
  HeroFocus_Equipment,  // of a slot
};
void Hero_Detail_Open(int heroID, HeroFocus focus = HeroFocus_None, int slot = 0, int tab = 1);  // a button has its own tab
void Hero_Detail_Close();
int Hero_Detail_GetCurrentHeroIDInPage();                         // the one shown last; 0 before the first
void Hero_Detail_EventOpenPieceDungeon(int pieceID, int needed);  // where pieces of a hero are found
void Hero_Detail_EventOpenBatchLvup();  // from there and the pages beside it to the upgrade of the bath house

void Hero_Detail_RefreshInfo();
void Hero_Detail_RefreshTab3();  // the pieces of a hero
void Hero_Detail_PlayLvupEffect();
void Hero_Detail_PlayNewSkillPointEffect();
