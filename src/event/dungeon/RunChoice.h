#pragma once
#include "event/dungeon/RunTables.h"

// What a run lets the player choose: the kind of a round, a reward, an event or a star sign that is offered.

// On the page of the run. One choice shows at a time.
void Event_RoguelikeMain_OpenChooseRoundPage(bool isReward = false);
void Event_RoguelikeMain_OpenBossChoosePage();  // of a reward, which nobody can decline
void RunChoice_AskRounds();
void RunChoice_Refresh();  // one that is settled goes

// An offer. With the ID of a star sign or a god's buff that he has, the player only looks at it.
void RunChoice_ShowEntry();
void Event_RoguelikeMain_ConfirmPageEvent(int entryType, int id);
void Event_RoguelikeMain_OpenConfirmEventPage(int entryType, const std::string& textKey);
void Event_RoguelikeMain_OpenConfirmPage(int id, int entryType, Blessing blessing = {});

void Event_RoguelikeMain_OpenFightMail();  // the reports of the run
void Event_RoguelikeMain_ShowTips(int awardType, int id, int amount = 0);
