/*
 * Turns attribute ids and values into display text and lists the levels of a bond.
 * UI_ShowBondLevels builds a row for each level, and BonusesOf joins the level's bonuses with
 * AttributeOf.
 */
#include "UISystem/Attribute.h"

#include "Enum/DataFile.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "protobuf/titan3.pb.h"

AttributeText AttributeOf(int id, double shown) {
  const zgame::DataRow attribute = GetGameData(DataFileCityAttributes, id);
  if (!attribute) return {};
  // A ValueType of 0 marks a percentage, so 2.5 becomes "+2.5%"; other types get no unit.
  return {GetGameTextChar(attribute.GetChar("Desc")), "+" + ToText(shown) + (attribute.GetInt("ValueType") == 0 ? "%" : "")};
}

static std::string BonusesOf(const protocol::LevelBuff& level) {
  std::string text;
  for (const protocol::BuffKV& buff : level.bufflist()) {
    const AttributeText bonus = AttributeOf(buff.key(), buff.value());
    // Unknown attributes leave no blank line, since the line break is added only between texts.
    if (!bonus.name.empty()) text += (text.empty() ? "" : "\n") + bonus.name + " " + bonus.value;
  }
  return text;
}

void UI_ShowBondLevels(const Node& page, const google::protobuf::RepeatedPtrField<protocol::LevelBuff>& levels, int reached,
                       const zgame::DataRow& titles) {
  auto sorted = levels;
  // Sorts a copy, so the caller's message keeps its order.
  std::ranges::stable_sort(sorted, {}, &protocol::LevelBuff::levelid);
  const ListView list = UI_GetListView(page, "Levels");
  list.removeAllItems();
  for (int i = 1; i <= sorted.size(); ++i) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Level"));
    Say(row, "Title", titles.GetChar("Desc" + std::to_string(i)));
    Write(row, "Bonuses", BonusesOf(sorted[i - 1]));
    // `i` is the place in the sorted list, not the levelid, so `reached` must count from 1 in the
    // same way.
    Show(row, "Reached", i == reached);
    Say(row, "ReachedText", "LC_COMMON_Bond_Tip");
  }
}
