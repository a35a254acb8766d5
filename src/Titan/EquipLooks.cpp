/*
 * Turns rows of the equipment table into what the equipment pages display. TitanEquip_Lines
 * collects the bonuses as pairs of name and value, and the functions below it fill cells and lists
 * that the caller's layout provides. They find widgets by name and keep no state, so a cell can be
 * filled again at any time. Showing a piece first shows its kind and then adds who wears it.
 */
#include "Titan/EquipLooks.h"

#include "Enum/DataFile.h"
#include "Titan/Looks.h"
#include "UISystem/Icon.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "host/ListContents.h"
#include "protobuf/titan3.pb.h"

using zgame::DataRow;

namespace {
// Returns the name and value of a bonus. Percentages are stored in hundredths of a percent.
AttributeText Bonus(const std::vector<std::string>& entry) {
  // An entry holds the attribute's ID and then its value, and must have at least the ID. A missing
  // value counts as 0. For a percentage, a stored 1250 becomes 12.5.
  const int id = ToInt(entry[0]);
  const double stored = entry.size() > 1 ? ToNumber(entry[1]) : 0;
  const bool isPercent = GetGameData(DataFileCityAttributes, id).GetInt("ValueType") == 0;
  const AttributeText text = AttributeOf(id, isPercent ? stored / 100 : stored);
  return text.name.empty() ? AttributeText{"", "0"} : text;
}
std::vector<std::vector<std::string>> Entries(const DataRow& equip, std::string_view column) {
  const std::string& text = equip.GetChar(column);
  // An empty column gives no entries at all, so callers can test for empty() before they read the
  // first one.
  return text.empty() ? std::vector<std::vector<std::string>>() : GetEntries(text);
}
}  // namespace

const Numbered<TitanCrew, 3>& Titan_EquipmentReplace_GetLineUpInfo() {
  // The table is static because callers get a reference to it. LineupID selects the entry,
  // counting from 1.
  static constexpr Numbered<TitanCrew, 3> kCrews{{{"LC_COMMON_Titan_Crew1_Name", "Icon_Ttitan_Berserker.png"},
                                                  {"LC_COMMON_Titan_Crew2_Name", "Icon_Ttitan_Protector.png"},
                                                  {"LC_COMMON_Titan_Crew3_Name", "Icon_Ttitan_Rover.png"}}};
  return kCrews;
}

EquipLines TitanEquip_Lines(int equipId, int crew) {
  const DataRow equip = GetGameData(DataFileTitanEquipment, equipId);
  EquipLines lines;
  for (const auto& entry : Entries(equip, "Buff")) lines.buffs.push_back(Bonus(entry));
  if (crew > 0 && crew == equip.GetInt("LineupID")) {
    const auto more = Entries(equip, "SameLineupBuff");
    // The extra bonus for a titan of the same crew is matched by place, not by attribute, and only
    // its value is shown: "5%" becomes "5%(2%)". Both columns must therefore list the attributes
    // in the same order. Entries without a partner are dropped.
    for (size_t i = 0; i < std::min(more.size(), lines.buffs.size()); ++i)
      lines.buffs[i].value += "(" + Bonus(more[i]).value + ")";
  }
  const auto two = Entries(equip, "DoubleSeriesBuff"), four = Entries(equip, "QuadraSeriesBuff");
  // The series lines come as a pair, one from each column, so both are left out if either column
  // is empty. Only the first entry of each column is used.
  if (two.empty() || four.empty()) return lines;
  for (const auto& [key, entry] : {std::pair("LC_EQUIP_Titan_Title_11", two[0]), {"LC_EQUIP_Titan_Title_12", four[0]}}) {
    const AttributeText bonus = Bonus(entry);
    lines.series.push_back({GetGameTextChar(key) + bonus.name, bonus.value});
  }
  return lines;
}

void AddImagLoder(const Node& widget, std::string_view picture) { Util_SetIconInWidget(widget, picture, 0); }

// "Icon" and "Corner" are optional, so layouts can leave them out. Without a row for the
// equipment, the cell keeps what it showed before.
void UI_ShowTitanEquip(const Node& cell, int equipId) {
  const DataRow equip = GetGameData(DataFileTitanEquipment, equipId);
  if (!equip) return;
  const TitanCrew crew = Titan_EquipmentReplace_GetLineUpInfo()[equip.GetInt("LineupID")];
  if (const Node icon = UI_Find(cell, "Icon"))
    Util_SetIconInWidget(icon, equip.GetChar("Equip_Icon"), equip.GetInt("Quality"));
  UI_Find<Text>(cell, "Name").setString(GetGameTextChar(equip.GetChar("NameID")));
  if (const Node corner = UI_Find(cell, "Corner")) {
    corner.setVisible(equip.GetInt("Series") > 0);
    if (corner.isVisible()) AddImagLoder(corner, equip.GetChar("Corner_Icon"));
  }
  UI_Find(cell, "CrewIcon").setVisible(!crew.pic.empty());
  UI_Find<ImageView>(cell, "CrewIcon").loadTexture(crew.pic);
  // An empty name in the crew entry means that the equipment belongs to no crew; a text of its own
  // says so, and the crew icon is hidden.
  UI_Find<Text>(cell, "CrewName").setString(GetGameTextChar(crew.name.empty() ? "LC_ALERT_TITAN_EQUIP_NOCAMP" : crew.name));
  UI_Find<Text>(cell, "LevelLimit")
      .setString(GameTextStringReplace(GetGameTextChar("LC_EQUIP_Titan_Title_7"), equip.GetInt("LevelLimit"), 1));
}

void UI_ShowTitanPiece(const Node& cell, const protocol::TitanEquip& piece) {
  UI_ShowTitanEquip(cell, piece.equipid());
  const DataRow wearer = GetGameData(DataFileTitanBase, piece.titanid());
  // The mark follows wear(), while the badge needs the titan's row. The colour and the picture
  // below come from that row, so they are skipped without it.
  Show(cell, "Worn", piece.wear() > 0);
  Show(cell, "Badge", bool(wearer));
  if (!wearer) return;
  UI_GetNode(cell, "Badge").setColor(g_TitanColorTab[wearer.GetInt("Type")][200]);
  AddImagLoder(UI_GetNode(cell, "Wearer"), wearer.GetChar("Titan_Icon"));
}

// Empties the list before filling it, so repeated calls don't pile up lines. A positive `crew`
// adds the bonus for that crew if it matches the equipment's.
void UI_ShowTitanEquipLines(const Node& page, int equipId, int crew) {
  const ListView list = UI_GetListView(page, "Lines");
  const auto add = [&](const AttributeText& line) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Line"));
    Write(row, "Bonus", line.name);
    Write(row, "Value", line.value);
  };
  const auto head = [&](const char* textKey) { Say(UI_AddRow(list, UI_GetNode(page, "Heading")), "HeadingText", textKey); };
  const EquipLines lines = TitanEquip_Lines(equipId, crew);
  SetContents(list, {equipId});
  list.removeAllItems();
  head("LC_EQUIP_Titan_Title_3");
  std::ranges::for_each(lines.buffs, add);
  head("LC_EQUIP_Titan_Title_4");
  std::ranges::for_each(lines.series, add);
  // Both headings are shown in any case, so equipment without a series gets one line of text with
  // an empty value under the second.
  if (lines.series.empty()) add({GetGameTextChar("LC_EQUIP_Titan_Title_6"), ""});
}
