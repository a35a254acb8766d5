#pragma once
#include "host/ActorManger.h"

// Allies shorten a running queue. A building whose queue nobody was asked to help yet offers a button for it.

// True when the button shows.
bool maincity_openBuildingAllianceHelp(zgame::CMainCityBuilding building, int progType, int progID);
void maincity_setlibraryAllianceHelpButtonForResearch(int researchType);  // 0: whatever is being researched
void maincity_RefreshLibraryAllianceHelp();                               // once a research has ended
void maincity_RefreshArtGalleryBuildingAllianceHelp();

void maincity_ExcuteForAllianceHelp(int progType, int progID);
void maincity_requestForAllianceHelp(int progType, int progID);
void maincity_requestForAllianceHelpList();
void maincity_ALLIANCE_OFFER_HELPALL_REQ();
void maincity_ClearLocalAlliance_HelpInfo();  // the player has left the alliance
