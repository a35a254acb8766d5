#pragma once
#include <string_view>

#include "host/Widget.h"

// The talents of the dungeon, which help in all runs. There are four chains of five talents. Each talent requires the
// previous one in its chain.
struct RogueTalent {
  int id = 0;
  std::string text{};
  std::string_view picture{}, small{};
  int before = 0;  // the ID of the required talent; 0 for the first in a chain
  int cost = 1;    // in talent points
};
RogueTalent Event_RoguelikeTalent_GetTalentInfoByID(int id);
bool Event_RoguelikeTalent_CheckTalentIsLearnedByID(int id);
// Returns whether the previous talent is learned, and the player has points or can still earn some. The talent itself may
// already be learned.
bool Event_RoguelikeTalent_CheckTalentCanLearnByID(int id);

void Event_RoguelikeTalent_ReqTalentList();  // the response opens the page
void Event_RoguelikeTalent_OpenPage();
void Event_RoguelikeTalent_RefreshTalentList();
void Event_RoguelikeTalent_LearnTalentByID(int id);
void Event_RoguelikeMain_RefreshTalentRedNode(zgame::Layout runPage = {});
