#pragma once
#include "event/dungeon/Roguelike.h"

// The page of a run, "UI/Event_RoguelikeMain": the way through a layer, what the player carries, and what a round asks.
void Event_RoguelikeMain_Open();
void Event_RoguelikeMain_Close();
void Event_RoguelikeMain_Refresh();      // the open page, from the run as it stands
void Event_RoguelikeMain_KeepInFight();  // a replay of one of its fights begins: the page is there again after it

// Parts of it. The page may be left out.
void Event_RoguelikeMain_RefreshFailurePart(zgame::Layout page = {});
void Event_RoguelikeMain_RefreshItem();  // its coins
void Event_RoguelikeMain_RefreshStarSignList(zgame::Layout page = {});
void Event_RoguelikeMain_RefreshRound(zgame::Layout page = {});
void Event_RoguelikeMain_RefreshMailRedNode(zgame::Layout page = {});
void Event_RoguelikeMain_RefreshHeroRedNode(zgame::Layout page, const RogueHeroes& oldHeroes, const RogueTroops& oldTroops,
                                            const RogueHeroes& newHeroes, const RogueTroops& newTroops);
void Event_RoguelikeMain_RefreshEquipRedNode(zgame::Layout page, const RogueEquips& before, const RogueEquips& now);
void Event_RoguelikeMain_Success(zgame::Layout page = {});  // the run is won

void Event_RoguelikeMain_ClickRound(const zgame::Node& button);  // which carries the round's number
void Event_RoguelikeMain_ClickCheckHero();
void Event_RoguelikeMain_OpenTempBuffSelect();
