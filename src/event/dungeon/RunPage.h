#pragma once
#include "event/dungeon/Roguelike.h"

// The page of a dungeon run, "UI/Event_RoguelikeMain". It shows the path through the rounds of a layer, and has buttons for
// heroes, equipment, talents and battle reports.
void Event_RoguelikeMain_Open();
void Event_RoguelikeMain_Close();
void Event_RoguelikeMain_Refresh();      // refreshes the open page with the current data
void Event_RoguelikeMain_KeepInFight();  // keeps this page and that of the event open while a battle replay closes others

// Refresh parts of the open page. Without the parameter, the functions find the page themselves.
void Event_RoguelikeMain_RefreshFailurePart(zgame::Layout page = {});
void Event_RoguelikeMain_RefreshItem();  // refreshes the player's dungeon coins
void Event_RoguelikeMain_RefreshStarSignList(zgame::Layout page = {});
void Event_RoguelikeMain_RefreshRound(zgame::Layout page = {});
void Event_RoguelikeMain_RefreshMailRedNode(zgame::Layout page = {});
void Event_RoguelikeMain_RefreshHeroRedNode(zgame::Layout page, const RogueHeroes& oldHeroes, const RogueTroops& oldTroops,
                                            const RogueHeroes& newHeroes, const RogueTroops& newTroops);
void Event_RoguelikeMain_RefreshEquipRedNode(zgame::Layout page, const RogueEquips& before, const RogueEquips& now);
void Event_RoguelikeMain_Success(zgame::Layout page = {});  // shows the congratulations if the run is won

void Event_RoguelikeMain_ClickRound(const zgame::Node& button);  // the button's integer is the number of the round
void Event_RoguelikeMain_ClickCheckHero();
void Event_RoguelikeMain_OpenTempBuffSelect();
