/*
 * Turns the bonus IDs and numbers of the game data into the lines that gear pages show.
 * GearForge_GetBuffs reads the pairs of a piece, Gear_GetBuffNameAndNumber turns a pair into text,
 * LineOf adds an action that opens the notes, and ShowBuffLine writes the result to the controls.
 * For an unknown bonus, LineOf gives an empty line.
 */
#include "Gear/GearBuffs.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/Description.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Text.h"

using zgame::DataRow;

Kept<std::vector<GearBuffInfo>> g_gearBuffs;

static GearBuffInfo InfoOf(const DataRow& buff) {
  if (!buff) return {};
  return {buff.GetInt("ID"), GetGameTextChar(buff.GetChar("Buff_Desc")), GetGameTextChar(buff.GetChar("Extra_Notes"))};
}

void Gear_InitAllBuff() {
  // Cleared first, so that a second call doesn't list the bonuses twice.
  g_gearBuffs->clear();
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileEquipmentBuffDes); ++i)
    g_gearBuffs->push_back(InfoOf(GetDataManager().GetGameDataByIndex(DataFileEquipmentBuffDes, i)));
}
GearBuffInfo Gear_GetBuffByID(int buffId) { return InfoOf(GetGameData(DataFileEquipmentBuffDes, buffId)); }

std::vector<GearBuff> GearForge_GetBuffs(int gearId) {
  std::vector<GearBuff> buffs;
  for (const auto& fields : GetEntries(GetGameData(DataFileEquipment, gearId).GetChar("Buff"))) {
    // An entry that isn't exactly an ID and a number is skipped, and the other entries still
    // count.
    if (fields.size() != 2) continue;
    buffs.push_back({ToInt(fields[0]), ToInt(fields[1])});
  }
  return buffs;
}

GearBuffText Gear_GetBuffName(int buffId) {
  const GearBuffInfo buff = Gear_GetBuffByID(buffId);
  return {buff.Name, "", buff.ExtraInfo};
}

std::string Gear_GetBuffNumber(int buffId, int number) {
  const bool isPlain = buffId == 633 || buffId == 668;  // all other bonuses are in hundredths of a percent
  // 1250 becomes "+12.5%", but "+1250" for bonus 633. A negative number brings its own minus sign,
  // and 0 gets a plus.
  return (number < 0 ? "" : "+") + (isPlain ? std::to_string(number) : ToText(number / 100.0) + "%");
}

GearBuffText Gear_GetBuffNameAndNumber(int buffId, int number) {
  const GearBuffInfo buff = Gear_GetBuffByID(buffId);
  if (!buff.ID) return {};
  return {buff.Name, Gear_GetBuffNumber(buffId, number), buff.ExtraInfo};
}

BuffLine LineOf(GearBuff buff) {
  const GearBuffText text = Gear_GetBuffNameAndNumber(buff.BuffID, buff.BuffNum);
  if (text.notes.empty()) return {text.name, text.number};
  return {text.name, text.number, [text] { Util_ShowDescription(text.name, text.notes); }};
}

std::optional<BuffLine> AllyLineOf(int gearID, int level, bool isEnhance) {
  const AllyBuff ally = Gear_GetKVKBuffAndName(gearID);
  if (ally.ids.empty()) return {};
  return BuffLine{ally.name, LevelText(level), [=] { Gear_OpenKVKBuffPage(gearID, isEnhance); }};
}

void ShowBuffLine(const Node& line, const BuffLine& buff) {
  Write(line, "Name", buff.name);
  // Both value controls get the text, and just one of them is visible. Visibility, action and
  // colors are set on every call, so a line that is written again keeps nothing from the bonus
  // before.
  Write(line, "Value", buff.value);
  Write(line, "MoreValue", buff.value);
  Show(line, "Value", !buff.more);
  Show(line, "More", bool(buff.more));
  OnTouch(line, "More", buff.more);
  UI_GetText(line, "Name").setTextColor(buff.nameColor);
  for (const char* value : {"Value", "MoreValue"}) UI_GetText(line, value).setTextColor(buff.valueColor);
}

MODULE(Features, GearBuffs) {
  ItemInfo_On(ITEM_OP_GEAR, [](const TappedItem& tapped) {
    std::string text;
    // The gear ID is the item's value times 100 plus its grade: value 12 and grade 3 give gear
    // 1203.
    for (const GearBuff& buff : GearForge_GetBuffs(tapped.value() * 100 + tapped.item.GetInt("INT_Grade"))) {
      const GearBuffText shown = Gear_GetBuffNameAndNumber(buff.BuffID, buff.BuffNum);
      text += shown.name + "     " + shown.number + "\n";
    }
    tapped.showText(text);
  });
}
