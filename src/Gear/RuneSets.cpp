/*
 * Shows which sets of runes there are and what they give. The first page lists the sets named in a
 * setting with their bonus texts, and touching a row opens a second page with the runes of that
 * set. Neither page keeps state here: a refresh finds its page by name, empties the list and
 * builds the rows from the data tables, where row numbers and rune IDs are calculated from the ID
 * of the set.
 */
#include "Gear/RuneSets.h"

#include "Enum/DataFile.h"
#include "Gear/GearLooks.h"
#include "Gear/Runes.h"
#include "UISystem/Attribute.h"
#include "UISystem/UI.h"
#include "core/GameData.h"

using zgame::DataRow;

namespace {
constexpr char kBook[] = "UI/Gear_RuneBook", kSet[] = "UI/Gear_Suit";
constexpr int kRowsOfSet = 5, kQualities = 6;

DataRow SetRow(int row) { return GetGameData(DataFileEquipmentRuneSuit, row); }

// Converts "101#500" to "Infantry attack+5%". Returns "" for an unknown attribute.
std::string BonusOf(const std::string& buff) {
  const auto fields = Split(buff, '#');
  // The table holds hundredths, so the value is divided by 100. Without a second field it is 0.
  const AttributeText text = AttributeOf(ToInt(fields[0]), fields.size() > 1 ? ToNumber(fields[1]) / 100 : 0);
  return text.name.empty() ? "" : text.name + text.value;
}
}  // namespace

void RuneOpenSetType(bool) {
  const Page page = UI_OpenAnew(kBook, "LC_OTHER_Special_Equipment_Title");
  // Finds the page by its name, so it must come after the opening.
  Rune_RefreshSetType();
}

std::vector<int> Rune_InitRuneSetOverviewList() {
  std::vector<int> sets;
  const std::string listed = GetConstText("RuneDefault_Displayed_Constellation");
  if (listed.empty()) return sets;
  for (const std::string& set : Split(listed, '#')) sets.push_back(ToInt(set));
  std::ranges::sort(sets);
  return sets;
}

RuneSetTexts Rune_GetRuneSuitDetail(const DataRow& common, const DataRow& advanced) {
  RuneSetTexts texts{Rune_GetRuneData(ToInt(Split(common.GetChar("Rune_Suit"), '#')[0])).GetChar("Icon"),
                     BonusOf(common.GetChar("Buff")), BonusOf(advanced.GetChar("Buff"))};
  // The two bonuses are shown together or not at all: if either text is empty, both become empty.
  if (texts.common.empty() || texts.advanced.empty()) texts.common = texts.advanced = "";
  return texts;
}

void Rune_RefreshSetType() {
  const Page page = UI_GetPageLayerByName(kBook);
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const int set : Rune_InitRuneSetOverviewList()) {
    // A set takes up five rows, of which the last two are read here: set 3 has its common bonus in
    // row 15 and its advanced one in row 14.
    const DataRow common = SetRow(set * kRowsOfSet), advanced = SetRow(set * kRowsOfSet - 1);
    if (!common || !advanced) continue;
    const RuneSetTexts texts = Rune_GetRuneSuitDetail(common, advanced);
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    UI_GetImageView(row, "Icon").loadTexture(texts.icon);
    Say(row, "Name", common.GetChar("Desc"));
    Say(row, "CommonTitle", "LC_EQUIP_Rune_Suit_common");
    Say(row, "AdvancedTitle", "LC_EQUIP_Rune_Suit_advanced");
    Write(row, "Common", texts.common);
    Write(row, "Advanced", texts.advanced);
    row.addTouchEventListener([set] { Rune_OpenSetBag(set); });
  }
}

void Rune_OpenSetBag(int setType) {
  const Page page = OpenGearPage(kSet);
  Say(page, "Title", SetRow(setType * kRowsOfSet).GetChar("Desc"));
  Rune_RefreshSetBag(setType);
}

std::vector<RuneOfSet> Rune_GetRuneListByType(int setType) {
  std::vector<RuneOfSet> runes;
  // Set 3 covers the IDs 18 down to 13, six in all. An ID without a row is left out.
  for (int id = setType * kQualities; id > (setType - 1) * kQualities; --id)
    if (const DataRow row = Rune_GetRuneData(id))
      runes.push_back({id, row.GetInt("Quality"), row.GetChar("Icon"), row.GetChar("Desc"), row.GetChar("Buff")});
  // The sort is stable, so runes of equal quality stay in descending order of ID.
  std::ranges::stable_sort(runes, std::greater(), &RuneOfSet::quality);
  return runes;
}

void Rune_RefreshSetBag(int setType) {
  const Page page = UI_GetPageLayerByName(kSet);
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const RuneOfSet& rune : Rune_GetRuneListByType(setType)) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    ShowRune(UI_GetNode(row, "Icon"), rune.id, rune.quality);
    Write(row, "Text", BonusOf(rune.buff));
    for (const char* part : {"Arrow", "View"}) Show(row, part, false);
  }
}
