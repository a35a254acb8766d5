#pragma once
#include <optional>
#include <string>
#include <vector>

#include "UISystem/Widgets.h"
#include "host/Action.h"
#include "host/Kept.h"

// What a piece of the god hero's gear gives.
struct GearBuff {
  int BuffID = 0, BuffNum = 0;
};
std::vector<GearBuff> GearForge_GetBuffs(int gearId);
template <class List>
std::vector<GearBuff> BuffsOf(const List& records) {  // of the server
  std::vector<GearBuff> buffs;
  for (const auto& record : records) buffs.push_back({record.buffid(), record.buffnum()});
  return buffs;
}

// Its names, in the order in which the player chooses among them. The list is made when the tables are loaded.
struct GearBuffInfo {
  int ID = 0;  // 0 for an unknown one
  std::string Name, ExtraInfo;
};
extern Kept<std::vector<GearBuffInfo>> g_gearBuffs;
void Gear_InitAllBuff();
GearBuffInfo Gear_GetBuffByID(int buffId);

struct GearBuffText {
  std::string name, number, notes;  // all "" for an unknown buff
};
GearBuffText Gear_GetBuffName(int buffId);  // without a number
GearBuffText Gear_GetBuffNameAndNumber(int buffId, int number);
std::string Gear_GetBuffNumber(int buffId, int number);  // "+12.5%"

// What it gives together with those of allies; without IDs it gives nothing so.
struct AllyBuff {
  std::vector<int> ids;  // rows of DataFileEquipAllyBuff
  std::string name;
  int quality = 0;  // its level too
};
AllyBuff Gear_GetKVKBuffAndName(int gearID);
void Gear_OpenKVKBuffPage(int gearID, bool isEnhance);  // isEnhance: beside the quality below

// Colours of texts on all gear pages.
inline constexpr Color kPlain{61, 47, 36}, kGood{24, 104, 0}, kBad{176, 0, 1};

// A line of any gear page: its Name and its Value. Where there is more to read, the value stands in MoreValue, and the
// button More opens it.
struct BuffLine {
  std::string name, value;
  Action more{};
  Color nameColor = kPlain, valueColor = kPlain;
};
BuffLine LineOf(GearBuff buff);
std::optional<BuffLine> AllyLineOf(int gearID, int level, bool isEnhance = false);  // none without an ally buff
void ShowBuffLine(const Node& line, const BuffLine& buff);
