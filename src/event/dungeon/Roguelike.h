#pragma once
#include <string_view>
#include <vector>

#include <google/protobuf/repeated_field.h>

#include "host/Held.h"
#include "host/UIManager.h"
#include "host/Widget.h"

namespace protocol {
class BaseHero;
class ProArmyInfo;
class RougeEquips;
}  // namespace protocol

// The roguelike dungeon. The player chooses a hero for a run and plays round after round until the last one is won or too
// many battles are lost. The data of the current run is deleted when the run's page closes.
using RogueHeroes = google::protobuf::RepeatedPtrField<protocol::BaseHero>;
using RogueTroops = google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>;
using RogueEquips = google::protobuf::RepeatedPtrField<protocol::RougeEquips>;

// The heroes are sorted by ID, the soldiers by type with the highest first.
const RogueHeroes& Event_RoguelikeMain_GetHeroList();
const RogueTroops& Event_RoguelikeMain_GetArmyList();
int64_t Event_RoguelikeMain_GetArmyMaxNum();
// Return a hero of the run, or one of the heroes offered at its start. The result is empty if there is none with this ID.
Held<protocol::BaseHero> Event_RoguelikeMain_GetHeroByID(int heroID);
Held<protocol::BaseHero> Event_RoguelikeMain_GetStartHeroByID(int heroID);
std::vector<int> Event_RoguelikeMain_GetHeroIDsByStatusType(int status);  // `status` is HERO_IN_CITY or HERO_MARCH
int Event_RoguelikeMain_GetCountByStatusType(int status);
int Event_RoguelikeMain_GetQualityByIndex(int place);  // returns a hero's quality; `place` in the list of heroes starts at 1
int Event_RoguelikeMain_GetArmyLevelByType(int armyType);
const protocol::RougeEquips& Event_RoguelikeMain_GetEquipInfoByID(int equipID);
bool Event_RoguelikeMain_SortByID(const protocol::BaseHero& one, const protocol::BaseHero& other);
bool Event_RoguelikeMain_SortByQuality(const protocol::BaseHero& one, const protocol::BaseHero& other);

// The current layer, and the current round within that layer. Both are 0 without a run and after the last round is won.
struct RogueRound {
  int layer = 0, round = 0;
};
// The number of lost battles, and the number that ends the run.
struct RogueFails {
  int64_t count = 0, most = 0;
};
RogueRound Event_RoguelikeMain_GetCurLayerAndLayerRound();
RogueFails Event_RoguelikeMain_GetFailTimes();
int Event_RoguelikeMain_GetCurRound();  // counted over all layers; 0 without a run
bool Event_RoguelikeMain_IsFailure();
bool Event_RoguelikeMain_IsSuccess();
int64_t Event_RoguelikeMain_GetTalentPoint();
void Event_RoguelikeMain_SetTalentPoint(int64_t points);

// Return whether the run has other heroes, soldiers or pieces of equipment than before. Equipping a piece or improving a
// hero doesn't count.
bool Event_RoguelikeMain_IsHeroAndArmyChange(const RogueHeroes& oldHeroes, const RogueTroops& oldTroops,
                                             const RogueHeroes& newHeroes, const RogueTroops& newTroops);
bool Event_RoguelikeMain_IsEquipChange(const RogueEquips& before, const RogueEquips& now);

void Event_RoguelikeMain_NewFightReq();       // starts a new run
void Event_RoguelikeMain_ContinueFightReq();  // continues the current run
void Event_RoguelikeMain_NewFightChooseListReq();
void Event_RoguelikeMain_ReqRogueFightNtf();  // requests the current state of the run
void Event_RoguelikeMain_ReqTempBuff();
void Event_RoguelikeMain_Reset();

// Shows the type, level and number of soldiers in a cell with the controls Icon, Star and Count.
void ShowTroop(const zgame::Node& cell, const protocol::ProArmyInfo& troop);
// Fills the open page "UI/Task_SoldierInfo" with an enemy's heroes and soldiers.
void ShowLineup(const zgame::Page& page, const std::vector<int>& heroes, const std::vector<protocol::ProArmyInfo>& troops);
