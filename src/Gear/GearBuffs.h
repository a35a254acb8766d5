#pragma once
#include <string>
#include <vector>

// What a piece of the god hero's gear gives.
struct GearBuff {
  int BuffID = 0, BuffNum = 0;
};
std::vector<GearBuff> GearForge_GetBuffs(int gearId);

struct GearBuffText {
  std::string name, number, notes;  // all "" for an unknown buff
};
GearBuffText Gear_GetBuffNameAndNumber(int buffId, int number);
