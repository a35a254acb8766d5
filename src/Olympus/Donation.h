#pragma once
#include <cstdint>
#include <vector>

// Donations of players to the royal city. They give the king the points that his skills cost.
void Olympus_SkillDonate_OpenPage();  // requests the current state, then opens the page
void Olympus_SkillDonate_OpenPageInner();
void Olympus_SkillDonate_Refresh();
void Olympus_SkillDonate_RefreDiamond();

// Store what the server has sent.
void Olympus_SkillDonate_SetMyDonateTimes(int times);
void Olympus_SkillDonate_SetDonatePoint(int64_t points);
void Olympus_SkillDonate_SetDonateLeftTimesInfo(std::vector<int> left);  // one number per kind, starting with kind 1
int Olympus_SkillDonate_GetDonateListTimeByMode(int kind);               // how many donations of this kind are left

struct DonationPoints {
  int64_t held = 0, most = 0;
};
DonationPoints Olympus_SkillDonate_GetPoints();
