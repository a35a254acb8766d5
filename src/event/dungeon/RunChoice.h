#pragma once
#include "event/dungeon/RunTables.h"

// The choices of a dungeon run: the kind of a round, a reward, or whether to accept a random event or a star sign.

// These choices appear on the page of the run, one at a time.
void Event_RoguelikeMain_OpenChooseRoundPage(bool isReward = false);
void Event_RoguelikeMain_OpenBossChoosePage();  // for the reward after a boss, which can't be declined
void RunChoice_AskRounds();
void RunChoice_Refresh();  // hides an outdated choice, and offers the reward after a boss

// Dialogs for a random event or a star sign. If OpenConfirmPage gets the ID of a star sign or god's buff that the player
// already has, it shows the details, and lets the player drop the star sign.
void RunChoice_ShowEntry();
void Event_RoguelikeMain_ConfirmPageEvent(int entryType, int id);
void Event_RoguelikeMain_OpenConfirmEventPage(int entryType, const std::string& textKey);
void Event_RoguelikeMain_OpenConfirmPage(int id, int entryType, Blessing blessing = {});

void Event_RoguelikeMain_OpenFightMail();  // opens the battle reports of the run
void Event_RoguelikeMain_ShowTips(int awardType, int id, int amount = 0);
