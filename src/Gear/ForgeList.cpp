/*
 * Shows the gear that matches a filter by type, quality and bonus, next to the state of the forge.
 * The filter lives in GearSystem; just the last search result is kept here. A change of the filter
 * takes two steps: Gear_GetSortedGears searches and stores the IDs, then the refresh functions
 * draw them, so a refresh alone repeats the old result. Closing the page clears the types and
 * bonuses of the filter, but not its quality.
 */
#include "Gear/ForgeList.h"

#include "Enum/DataFile.h"
#include "Gear/Forge.h"
#include "Gear/GearBuffs.h"
#include "Gear/GearForge.h"
#include "Gear/GearLooks.h"
#include "Gear/GearRows.h"
#include "Gear/GodLevel.h"
#include "Gear/QualityBar.h"
#include "Gear/SuitList.h"
#include "UISystem/Attention.h"
#include "UISystem/ChooseBuffs.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/GearSystem.h"

namespace {
constexpr char kPage[] = "UI/Gear_ForgeList";
constexpr int kTypes = 6, kBuffsForAllTypes = 3;

struct State {
  std::vector<int> m_sorted;  // gear IDs, as found by the last search
} state;

// "All types" is not a value that the filter stores: Gear_SetFilterType(7) adds types 1 to 6 one
// by one, and six types in the filter are read back as all.
bool ShowsAllTypes() { return Gear_GetFilterType().size() >= kTypes; }

// The search must come first, because Gear_RefreshForgeList just reads m_sorted. The panel is
// refreshed without the forge, which a new filter doesn't change.
void SearchAndRefresh() {
  Gear_GetSortedGears();
  Gear_RefreshForgeFilterPanel(false);
  Gear_RefreshForgeList();
}

void ChooseType(int type) {
  Gear_ClearFilterType();
  Gear_SetFilterType(type);
  SearchAndRefresh();
}

void ChooseByBuffs(bool allTypes) {
  if (g_gearBuffs->empty()) Gear_InitAllBuff();
  std::vector<BuffName> names;
  for (const GearBuffInfo& buff : *g_gearBuffs) names.push_back({buff.ID, buff.Name});
  // With allTypes, the type filter is replaced by all six types. Otherwise the types stay as they
  // are and the search runs again.
  ChooseBuffs(
      names, Gear_GetFilterBuff(), allTypes,
      [allTypes](const ChosenBuffs&) { allTypes ? ChooseType(kTypes + 1) : SearchAndRefresh(); },
      [](const ChosenBuffs& chosen) {
        Gear_ClearFilterBuff();
        for (const int buff : chosen) Gear_SetFilterBuff(buff);
      });
}

// The list of all types would be too long, so the player must first choose at least one bonus to look for.
void ChooseAllTypes() { Gear_GetFilterBuffSize() > 0 ? ChooseType(kTypes + 1) : ChooseByBuffs(true); }

void SetFilter(int gearType, const std::vector<int>& buffIDs) {
  // Type 7 with two bonuses falls back to type 1, and both bonuses are ignored. Type 7 with three
  // bonuses is accepted, and so is type 4 with one. Without usable bonuses, the bonus filter stays
  // as it was.
  const bool all = gearType > kTypes, tooMany = all && buffIDs.size() < kBuffsForAllTypes;
  Gear_ClearFilterType();
  Gear_SetFilterType(gearType == 0 || tooMany ? 1 : gearType);
  if (buffIDs.empty() || tooMany) return;
  Gear_ClearFilterBuff();
  for (const int buff : buffIDs) Gear_SetFilterBuff(buff);
}
}  // namespace

void Gear_SwitchToForgeList(int gearType, const std::vector<int>& buffIDs) {
  const Page page = OpenGearPage(kPage);
  SetFilter(gearType, buffIDs);
  UI_SetCloseListener(page, [] {
    Gear_ClearFilterType();
    Gear_ClearFilterBuff();
  });
  Say(page, "TypeTitle", "LC_OTHER_Equipment_Filter_Title");
  Say(page, "None", "LC_OTHER_Equip_Filter_Tips");
  Say(page, "Idle", "LC_COMMON_ForgPage_extra_detail");
  UI_SetButton(page, "Suits", "SuitsText", "LC_OTHER_Special_Equipment_Title", Gear_SwitchToSuitList);
  UI_SetButton(page, "Filter", "FilterText", "LC_OTHER_Filter_Tips", Gear_OpenAdvFilterPage);
  OnTouch(page, "AllTypes", ChooseAllTypes);
  // PaintWithGear paints at once, so the result must be there before it. Later repaints show the
  // same result until something searches again.
  Gear_GetSortedGears();
  PaintWithGear(page, [] {
    Gear_RefreshForgeGodInfo();
    Gear_RefreshForgeFilterPanel();
    Gear_RefreshForgeList();
  });
}

void Gear_RefreshForgeList() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  std::map<int, int> used;  // number of used rows by kind: 0 for gear, otherwise the number of lines of a bonus block
  ShowGearRows(page, state.m_sorted, Gear_GetFilterBuff(), [&](const Node& original, int lines) {
    // Rows are counted by kind from 1: the second gear row takes cached panel 2, while the first
    // block of three lines takes place 1 among blocks of three. A missing panel is cloned, added
    // and then fetched by the same place.
    const int place = ++used[lines];
    const auto held = [=] { return lines ? Gear_GetCachedTextPanel(place, lines) : Gear_GetCachedPanel(place); };
    if (!held()) {
      const Layout made = UI_GetCloneLayout(original);
      lines ? Gear_AddTextPanelToCache(made, lines) : Gear_AddPanelToCache(made);
    }
    return held();
  });
  Show(page, "None", UI_GetListView(page, "List").getItemsCount() == 0);
}

void Gear_RefreshForgeFilterPanel(bool withProgress) {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const int forgedID = GearForge_GetCurrInForgeGearID();
  const zgame::DataRow forged = GetGameData(DataFileEquipment, forgedID);
  const std::vector<int> types = Gear_GetFilterType();
  Show(page, "AllTypesChosen", ShowsAllTypes());
  for (int type = 1; type <= kTypes; ++type) {
    const std::string number = std::to_string(type);
    Say(page, "Type" + number, g_gearTypeInfo[type].name);
    OnTouch(page, "Type" + number, [=] { ChooseType(type); });
    Show(page, "TypeChosen" + number, !ShowsAllTypes() && TableFind(types, type));
    UI_BlinkMark(UI_GetNode(page, "TypeInForge" + number), type == forged.GetInt("Type"));
  }
  // The quality in the forge is marked only if the forged type is in the filter; otherwise 0 is
  // passed.
  ShowQualities(page, Gear_GetFilterQuality(), TableFind(types, forged.GetInt("Type")) ? forged.GetInt("Quality") : 0,
                [](int quality) {
                  Gear_SetFilterQuality(quality);
                  SearchAndRefresh();
                });
  if (!withProgress) return;
  const Node queue = UI_GetNode(page, "Queue");
  queue.setVisible(ShowForge(queue) && forged);
  Show(page, "Idle", !queue.isVisible());
  Say(queue, "View", "LC_OTHER_Details_Button");
  OnTouch(queue, "View", [] { GearForge_OpenPage(GearForge_GetCurrInForgeGearID()); });
}

void Gear_OpenAdvFilterPage() { ChooseByBuffs(ShowsAllTypes()); }
void Gear_GetSortedGears() { state.m_sorted = GetGearSystem().GetSortedGears(); }

void Gear_SetFilterType(int type) {
  // For 7, the loop adds types 1 to 6 and the next line does nothing. For 3, the loop ends at once
  // and just type 3 is added. Earlier types stay, so ChooseType clears them first.
  for (int each = 1; type > kTypes && each <= kTypes; ++each) GetGearSystem().SetFilterType(each);
  if (type <= kTypes) GetGearSystem().SetFilterType(type);
}
void Gear_ClearFilterType() { GetGearSystem().ClearFilterType(); }
std::vector<int> Gear_GetFilterType() { return GetGearSystem().GetFilterType(); }
void Gear_SetFilterQuality(int quality) { GetGearSystem().SetFilterQuality(quality); }
int Gear_GetFilterQuality() { return GetGearSystem().GetFilterQulity(); }
void Gear_SetFilterBuff(int buffID) { GetGearSystem().SetFilterBuff(buffID); }
void Gear_RemoveFilterBuff(int buffID) { GetGearSystem().RemoveFilterBuff(buffID); }
void Gear_ClearFilterBuff() { GetGearSystem().ClearFilterBuff(); }
int Gear_GetFilterBuffSize() { return GetGearSystem().GetFilterBuffSize(); }
std::vector<int> Gear_GetFilterBuff() { return GetGearSystem().GetFilterBuff(); }

MODULE(Features, GearForgeList) { state = {}; }
