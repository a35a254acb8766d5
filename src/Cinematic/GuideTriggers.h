#pragma once
#include <string_view>

#include "host/CityBuilding.h"

// Start a guide if there is one for the current state or the reported event. They return whether a guide has started.
// Guide.h and BattleGuide.h have more of them.
bool Gamelogic_UpdateAndRunOpenPageGuide(std::string_view page);
bool Gamelogic_UpdateAndRunNewbieGuide();
bool Gamelogic_UpdateAndRunNextGuide();
bool Gamelogic_UpdateAndRunSenateGuide();
bool Gamelogic_UpdateAndRunBuildingLvReachedGuide();
bool Gamelogic_UpdateAndRunTaskGuide();
bool Gamelogic_UpdateCustomGuide();

bool Gamelogic_UpdateAndRunBuildingGuide(const zgame::CMainCityBuilding& building);  // called after a tap on the building
bool Gamelogic_UpdateAndRunMCBuildOK(int buildingType);                              // called for a new building
bool Gamelogic_UpdateAndRunNewBuildingGuide();  // for buildings that were completed while the player was offline
bool Gamelogic_UpdateAndRunAttackTaskEnemyGuide(int enemyID);
bool Gamelogic_UpdateAndRunFinishOneChapterGuide(int chapterID);

void Gamelogic_SetOpenPageGuideExtern(std::string_view page);  // Gamelogic_InitGuide tries the guide of this page first

// Called after a page has closed. Starts guides that waited for that. If there is none after a new senate level, this may
// show an invitation or a pack.
void Gamelogic_UpdateAndRunSenateGuideForBug(bool senateLeveledUp, std::string_view page);
bool Gamelogic_UpdateAndRunBuildingLvReachedGuideForBug(std::string_view page);
