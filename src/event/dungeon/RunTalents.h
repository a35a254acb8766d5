#pragma once
#include <string_view>

#include "host/Widget.h"

// What the player learns for all runs: four chains of five talents, each of which needs the one before it.
struct RogueTalent {
  int id = 0;
  std::string text{};
  std::string_view picture{}, small{};
  int before = 0;  // 0: it begins a chain
  int cost = 1;    // talent points
};
RogueTalent Event_RoguelikeTalent_GetTalentInfoByID(int id);
bool Event_RoguelikeTalent_CheckTalentIsLearnedByID(int id);
bool Event_RoguelikeTalent_CheckTalentCanLearnByID(int id);  // whoever has the points for it

void Event_RoguelikeTalent_ReqTalentList();  // its answer opens the page
void Event_RoguelikeTalent_OpenPage();
void Event_RoguelikeTalent_RefreshTalentList();
void Event_RoguelikeTalent_LearnTalentByID(int id);
void Event_RoguelikeMain_RefreshTalentRedNode(zgame::Layout runPage = {});
