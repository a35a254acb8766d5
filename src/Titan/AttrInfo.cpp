/*
 * Builds a table that compares a titan's attributes at its highest level with its current ones,
 * using two rows of the level table for the same quality and, for an owned titan, the bonuses of
 * its equipment.
 */
#include "Titan/AttrInfo.h"

#include "Enum/DataFile.h"
#include "Titan/Roster.h"
#include "Titan/WornEquip.h"
#include "UISystem/Icon.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "protobuf/titan3.pb.h"

namespace {
// Appends one line with three columns. A caller passes an empty string for a column that doesn't
// apply.
Layout AddRow(const Page& page, const std::string& name, const std::string& most, const std::string& now) {
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row"));
  Write(row, "Name", name);
  Write(row, "Most", most);
  Write(row, "Now", now);
  return row;
}
}  // namespace

void TitanDetail_OpenAttrPage(const Titan& titan) {
  const int quality = titan.row.GetInt("Type");
  const zgame::DataRow now = GetGameData(DataFileTitanLevelEXP, titan.info->level(), quality);
  // Quality decides the highest level: a titan of quality 4 is compared with level 80, one of
  // quality 5 with level 100.
  const int highestLevel = quality >= 5 ? 100 : 80;
  const zgame::DataRow most = GetGameData(DataFileTitanLevelEXP, highestLevel, quality);
  // Both rows are looked up before the page opens, so a missing one leaves no half-filled page.
  if (!now || !most) return;
  const Page page = UI_OpenAnew("UI/Titan_AttrInfo");
  UI_CloseOnTouch(page, "Confirm");
  Say(page, "ConfirmText", "LC_COMMON_Ok");
  Say(page, "PageTitle", "LC_COMMON_Titan_Detail_Title");
  Util_SetIconInWidget(UI_GetNode(page, "Icon"), titan.row.GetChar("Titan_Icon"), quality);

  // Blanks the column of current values for a titan that the player doesn't own.
  const auto ifOwn = [&](const std::string& text) { return titan.own ? text : ""; };
  const std::string current = GetGameTextChar("LC_COMMON_Titan_Helpful_tips_4");
  AddRow(page, GetGameTextChar("LC_COMMON_Titan_Helpful_tips_3"), GetGameTextChar("LC_COMMON_Titan_Helpful_tips_5"),
         ifOwn(current));
  // Pairs the text key of each line with the table column that is read from both rows.
  constexpr std::pair<const char*, const char*> kAttributes[] = {
      {"LC_MAP_Title_effect_1", "Attack"}, {"LC_MAP_Title_effect_2", "Defense"}, {"LC_MAP_Title_effect_3", "Hp"}};
  for (const auto& [name, column] : kAttributes)
    AddRow(page, GetGameTextChar(name), std::to_string(most.GetInt(column)), ifOwn(Whole(now.GetInt(column))));
  const int stamina = most.GetInt("Maxstamina");
  AddRow(page, GetGameTextChar("LC_MAP_Title_effect_12"), std::to_string(stamina) + "/" + std::to_string(stamina),
         ifOwn(Whole(titan.info->curstamina()) + "/" + Whole(stamina)));
  if (!titan.own) return;
  AddRow(page, GetGameTextChar("LC_COMMON_Titan_Helpful_tips_6"), "", current);
  // These lines fill only the last column, since equipment bonuses have no value for the highest
  // level.
  for (const int attribute : EquipEffectShowID) {
    const auto [value, name] = GetTitanEquipEffectById(titan.id(), attribute);
    AddRow(page, GetGameTextChar(name), "", std::to_string(value));
  }
}
