#pragma once
#include <cstdint>
#include <vector>

// Players donate to the royal city. Its president casts his skills with the points that this brings.
void Olympus_SkillDonate_OpenPage();  // asks how things stand; the answer opens the page
void Olympus_SkillDonate_OpenPageInner();
void Olympus_SkillDonate_Refresh();
void Olympus_SkillDonate_RefreDiamond();

// What the server has told.
void Olympus_SkillDonate_SetMyDonateTimes(int times);
void Olympus_SkillDonate_SetDonatePoint(int64_t points);
void Olympus_SkillDonate_SetDonateLeftTimesInfo(std::vector<int> left);  // by kind of donation, from 1
int Olympus_SkillDonate_GetDonateListTimeByMode(int kind);               // how often he still can

struct DonationPoints {
  int64_t held = 0, most = 0;
};
DonationPoints Olympus_SkillDonate_GetPoints();
