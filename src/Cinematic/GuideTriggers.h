#pragma once
#include <string_view>

#include "host/CityBuilding.h"

// What may start a guide besides Guide.h and BattleGuide.h. Each answers whether one has started.
bool Gamelogic_UpdateAndRunOpenPageGuide(std::string_view page);
bool Gamelogic_UpdateAndRunNewbieGuide();
bool Gamelogic_UpdateAndRunNextGuide();
bool Gamelogic_UpdateAndRunSenateGuide();
bool Gamelogic_UpdateAndRunBuildingLvReachedGuide();
bool Gamelogic_UpdateAndRunTaskGuide();
bool Gamelogic_UpdateCustomGuide();

bool Gamelogic_UpdateAndRunBuildingGuide(const zgame::CMainCityBuilding& building);  // tapped
bool Gamelogic_UpdateAndRunMCBuildOK(int buildingType);                              // built
bool Gamelogic_UpdateAndRunNewBuildingGuide();                                       // the same while he was away
bool Gamelogic_UpdateAndRunAttackTaskEnemyGuide(int enemyID);
bool Gamelogic_UpdateAndRunFinishOneChapterGuide(int chapterID);

void Gamelogic_SetOpenPageGuideExtern(std::string_view page);  // its guide is the first that Gamelogic_InitGuide tries

// A page has closed: what had to wait for that follows, and after a new level of the senate an invitation or an offer.
void Gamelogic_UpdateAndRunSenateGuideForBug(bool senateLeveledUp, std::string_view page);
bool Gamelogic_UpdateAndRunBuildingLvReachedGuideForBug(std::string_view page);
