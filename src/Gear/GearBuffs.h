#pragma once
#include <optional>
#include <string>
#include <vector>

#include "UISystem/Widgets.h"
#include "host/Action.h"
#include "host/Kept.h"

// A bonus of a piece of gear.
struct GearBuff {
  int BuffID = 0, BuffNum = 0;
};
std::vector<GearBuff> GearForge_GetBuffs(int gearId);
template <class List>
std::vector<GearBuff> BuffsOf(const List& records) {  // records: from a message of the server
  std::vector<GearBuff> buffs;
  for (const auto& record : records) buffs.push_back({record.buffid(), record.buffnum()});
  return buffs;
}

// The names of all bonuses, in the order of the filter page. The list is filled when that page opens for the first time.
struct GearBuffInfo {
  int ID = 0;  // 0 for an unknown bonus
  std::string Name, ExtraInfo;
};
extern Kept<std::vector<GearBuffInfo>> g_gearBuffs;
void Gear_InitAllBuff();
GearBuffInfo Gear_GetBuffByID(int buffId);

struct GearBuffText {
  std::string name, number, notes;  // all "" for an unknown bonus
};
GearBuffText Gear_GetBuffName(int buffId);  // `number` is empty
GearBuffText Gear_GetBuffNameAndNumber(int buffId, int number);
std::string Gear_GetBuffNumber(int buffId, int number);  // such as "+12.5%"

// The bonus that grows with the number of allies who wear the same piece. `ids` is empty if the piece has none.
struct AllyBuff {
  std::vector<int> ids;  // rows of DataFileEquipAllyBuff
  std::string name;
  int quality = 0;  // also the level of the bonus
};
AllyBuff Gear_GetKVKBuffAndName(int gearID);
void Gear_OpenKVKBuffPage(int gearID, bool isEnhance);  // isEnhance: also shows the bonus of the quality below

// Text colors of the gear pages.
inline constexpr Color kPlain{61, 47, 36}, kGood{24, 104, 0}, kBad{176, 0, 1};

// A line on a gear page with the controls Name and Value. If the bonus has a description, MoreValue shows the value instead,
// and the button More opens the description.
struct BuffLine {
  std::string name, value;
  Action more{};
  Color nameColor = kPlain, valueColor = kPlain;
};
BuffLine LineOf(GearBuff buff);
// Returns the line of the bonus that grows with the number of allies who wear the same piece, or nothing if the piece has
// none.
std::optional<BuffLine> AllyLineOf(int gearID, int level, bool isEnhance = false);
void ShowBuffLine(const Node& line, const BuffLine& buff);
