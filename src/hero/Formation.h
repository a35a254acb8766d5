#pragma once
#include "core/UserRecords.h"

struct SendPage;

// The page on which up to five heroes are placed: for a march against a monster, for a rally against Xerxes, or for the
// campaign, which only keeps them. A rally's page waits for what the server tells about its target.
void Hero_Formation_OpenPage(const SendPage& page);
void Hero_Formation_OpenPageInner();
void Hero_Formation_OpenCampaign();
void Hero_Formation_ClosePage();
SavedFormation Hero_Formation_GetWildMonsterFormationByCfgID(int monster);  // who fought the last one of its kind
void Hero_Formation_RefreshOtherInfo();                                     // the points that a rally costs
