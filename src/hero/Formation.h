#pragma once
#include "core/UserRecords.h"

struct SendPage;

// The page on which the player selects up to five heroes and their slots: for a battle against a monster or the boss of a
// chapter, for a rally against Xerxes, or for the campaign, which only saves the formation. For a rally, the page opens when
// the server has sent the number of free places.
void Hero_Formation_OpenPage(const SendPage& page);
void Hero_Formation_OpenPageInner();
void Hero_Formation_OpenCampaign();
void Hero_Formation_ClosePage();
SavedFormation Hero_Formation_GetWildMonsterFormationByCfgID(int monster);  // last used against this kind of monster
void Hero_Formation_RefreshOtherInfo();                                     // the points and free places of a rally
