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

// The dungeon that is new with each run: what the server told of the run last. Without a run all of it is empty.
using RogueHeroes = google::protobuf::RepeatedPtrField<protocol::BaseHero>;     // by ID
using RogueTroops = google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>;  // the highest type first
using RogueEquips = google::protobuf::RepeatedPtrField<protocol::RougeEquips>;

const RogueHeroes& Event_RoguelikeMain_GetHeroList();
const RogueTroops& Event_RoguelikeMain_GetArmyList();
int64_t Event_RoguelikeMain_GetArmyMaxNum();
// A hero of the run, and one of those offered at its start; empty for a stranger.
Held<protocol::BaseHero> Event_RoguelikeMain_GetHeroByID(int heroID);
Held<protocol::BaseHero> Event_RoguelikeMain_GetStartHeroByID(int heroID);
std::vector<int> Event_RoguelikeMain_GetHeroIDsByStatusType(int status);  // HERO_IN_CITY...
int Event_RoguelikeMain_GetCountByStatusType(int status);
int Event_RoguelikeMain_GetQualityByIndex(int place);  // from 1
int Event_RoguelikeMain_GetArmyLevelByType(int armyType);
const protocol::RougeEquips& Event_RoguelikeMain_GetEquipInfoByID(int equipID);
bool Event_RoguelikeMain_SortByID(const protocol::BaseHero& one, const protocol::BaseHero& other);
bool Event_RoguelikeMain_SortByQuality(const protocol::BaseHero& one, const protocol::BaseHero& other);

// The run as it stands: the layer and its round that come next, and the defeats. 0 when nothing is known of them.
struct RogueRound {
  int layer = 0, round = 0;
};
struct RogueFails {
  int64_t count = 0, most = 0;
};
RogueRound Event_RoguelikeMain_GetCurLayerAndLayerRound();
RogueFails Event_RoguelikeMain_GetFailTimes();
int Event_RoguelikeMain_GetCurRound();  // over all layers
bool Event_RoguelikeMain_IsFailure();
bool Event_RoguelikeMain_IsSuccess();
int64_t Event_RoguelikeMain_GetTalentPoint();
void Event_RoguelikeMain_SetTalentPoint(int64_t points);

// Whether something came or went. What is worn, and how good a hero has become, is no news.
bool Event_RoguelikeMain_IsHeroAndArmyChange(const RogueHeroes& oldHeroes, const RogueTroops& oldTroops,
                                             const RogueHeroes& newHeroes, const RogueTroops& newTroops);
bool Event_RoguelikeMain_IsEquipChange(const RogueEquips& before, const RogueEquips& now);

void Event_RoguelikeMain_NewFightReq();       // a new run
void Event_RoguelikeMain_ContinueFightReq();  // the one that goes on
void Event_RoguelikeMain_NewFightChooseListReq();
void Event_RoguelikeMain_ReqRogueFightNtf();  // how the run stands, after a fight
void Event_RoguelikeMain_ReqTempBuff();
void Event_RoguelikeMain_Reset();

// Soldiers in a cell: their Icon, their Star, and how many in Count.
void ShowTroop(const zgame::Node& cell, const protocol::ProArmyInfo& troop);
// On an open "UI/Task_SoldierInfo": an enemy's heroes and troops.
void ShowLineup(const zgame::Page& page, const std::vector<int>& heroes, const std::vector<protocol::ProArmyInfo>& troops);
