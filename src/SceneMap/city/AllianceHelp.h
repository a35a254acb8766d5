#pragma once
#include "host/ActorManger.h"

// Allies can shorten a running queue. Its building shows a button until the player has requested help.

// Shows the button if the player can request help for this queue. Returns whether it is shown.
bool maincity_openBuildingAllianceHelp(zgame::CMainCityBuilding building, int progType, int progID);
void maincity_setlibraryAllianceHelpButtonForResearch(int researchType);  // 0 for the running research
void maincity_RefreshLibraryAllianceHelp();                               // called when a research has ended
void maincity_RefreshArtGalleryBuildingAllianceHelp();

void maincity_ExcuteForAllianceHelp(int progType, int progID);
void maincity_requestForAllianceHelp(int progType, int progID);
void maincity_requestForAllianceHelpList();
void maincity_ALLIANCE_OFFER_HELPALL_REQ();
void maincity_ClearLocalAlliance_HelpInfo();  // called when the player has left the alliance
