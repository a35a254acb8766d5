/*
 * Opens a page that lists the ally bonuses of a piece of gear, optionally beside those of the
 * quality below. Gear_GetKVKBuffAndName turns the gear's row into bonus IDs, a name and a quality,
 * and the page adds one row of controls for each ID. For a comparison, the IDs at the same
 * position in both lists belong together. Nothing is kept between calls: all values are read from
 * the game data when the page opens.
 */
#include "Enum/DataFile.h"
#include "Gear/GearBuffs.h"
#include "UISystem/RichTexts.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/GameData.h"

using zgame::DataRow;

// A bonus of a piece of gear that grows with the number of allies who wear the same piece.

namespace {
// The second page also shows the bonus of the quality below.
constexpr char kPage[] = "UI/Gear_buffpop1", kComparisonPage[] = "UI/Gear_buffpop2";

// The tables hold hundredths of a percent, so 250 stands for 2.5 percent. The parameter is a
// double to keep that fraction in the division.
std::string Percentage(double hundredths) { return "+" + ToText(hundredths / 100) + "%"; }

// A bonus without a name of its own is called after the attribute that it raises.
std::string NameOf(int buffID, int attribute) {
  const std::string name = Gear_GetBuffByID(buffID).Name;
  return name.empty() ? GetGameTextChar(GetGameData(DataFileCityAttributes, attribute).GetChar("Desc")) : name;
}

// Shows the four numbers of a bonus. The names of the controls end with `ending`.
void ShowNumbers(const Node& panel, const DataRow& buff, const std::string& ending, const char* comma = "") {
  // BaseBuff has the form attribute#value: "12#500" is attribute 12 with a base of 5 percent. If
  // the value is missing, 0 is shown.
  const auto base = Split(buff.GetChar("BaseBuff"), '#');
  Write(panel, "Base" + ending, Percentage(base.size() > 1 ? ToNumber(base[1]) : 0));
  Write(panel, "Allies" + ending, ToText(ToNumber(buff.GetChar("Add"))) + comma);
  Write(panel, "Each" + ending, Percentage(ToNumber(buff.GetChar("AddBuff"))));
  Write(panel, "Most" + ending, Percentage(ToNumber(buff.GetChar("AddBuffMax"))));
}

// A prevBuffID of 0 means that there is nothing to compare with. An unknown current bonus, or an
// unknown previous one other than 0, leaves the row unfilled.
void GearKVK_SetKVKBuffPanel(int currBuffID, int prevBuffID, const Node& panel, int index) {
  const DataRow buff = GetGameData(DataFileEquipAllyBuff, currBuffID);
  const DataRow before = GetGameData(DataFileEquipAllyBuff, prevBuffID);
  if (!buff || (prevBuffID && !before)) return;
  Write(panel, "Name", std::to_string(index) + "." + NameOf(currBuffID, ToInt(Split(buff.GetChar("BaseBuff"), '#')[0])));
  Say(panel, "AlliesTitle", "LC_OTHER_Ally_buff_des_2");
  Say(panel, "EachTitle", "LC_OTHER_Ally_buff_des_3");
  Write(panel, "MostTitle", "(" + GetGameTextChar("LC_OTHER_Ally_buff_des_4") + ")");
  UI_ShowRichText(UI_GetNode(panel, "Rule"), GetGameTextChar("LC_OTHER_Ally_buff_des_1"), {.color = kPlain});
  ShowNumbers(panel, buff, "", before ? "" : ",");
  if (before) ShowNumbers(panel, before, "Before");
}
}  // namespace

AllyBuff Gear_GetKVKBuffAndName(int gearID) {
  const DataRow gear = GetGameData(DataFileEquipment, gearID);
  if (!gear) return {};
  AllyBuff buff{{}, GetGameTextChar(gear.GetChar("AllybuffName")), gear.GetInt("Quality")};
  // Without bonuses the name and quality are still returned, with an empty ID list. Otherwise
  // "101#102" becomes the IDs 101 and 102.
  if (gear.GetChar("AllybuffID").empty()) return buff;
  for (const std::string& id : Split(gear.GetChar("AllybuffID"), '#')) buff.ids.push_back(ToInt(id));
  return buff;
}

void Gear_OpenKVKBuffPage(int gearID, bool isEnhance) {
  // The last two digits of a gear ID are its quality, so 1203 is compared with 1202. If there is
  // no row below, `lower` is empty.
  const AllyBuff buff = Gear_GetKVKBuffAndName(gearID), lower = Gear_GetKVKBuffAndName(gearID - 1);
  // A comparison needs the same number of bonuses in both qualities.
  const bool compares = isEnhance && lower.ids.size() == buff.ids.size();
  const Page page = UI_OpenAnew(compares ? kComparisonPage : kPage);
  OnTouch(page, "Close", [] {
    for (const char* open : {kPage, kComparisonPage}) UI_ClosePageLayerByName(open);
  });
  if (buff.ids.empty()) return;
  Write(page, "Title", buff.name + LevelText(buff.quality));
  UI_GetText(page, "Title").setTextColor(CommUIFunc_GetTextQualityColor(buff.quality));
  Say(page, "Tip", "LC_OTHER_Ally_buff_tips");
  const ListView list = UI_GetListView(page, "List");
  // Indexing `lower` by i relies on the equal sizes that `compares` has checked.
  for (size_t i = 0; i < buff.ids.size(); ++i)
    GearKVK_SetKVKBuffPanel(buff.ids[i], compares ? lower.ids[i] : 0, UI_AddRow(list, UI_GetNode(page, "Row")), int(i) + 1);
}
