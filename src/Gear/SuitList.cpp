/*
 * Leads from a list of all suits to a page with the gear of the chosen one. The filter, a suit and
 * a quality, is stored in the gear system, and only the last search result is kept here. Changing
 * the filter doesn't search, so Gear_GetSuitSortedGears has to run after a change and before the
 * list is drawn.
 */
#include "Gear/SuitList.h"

#include "Enum/DataFile.h"
#include "Gear/Forge.h"
#include "Gear/GearLooks.h"
#include "Gear/GearRows.h"
#include "Gear/GodLevel.h"
#include "Gear/QualityBar.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/GearSystem.h"

namespace {
constexpr char kSuits[] = "UI/Gear_Suit", kSuit[] = "UI/Gear_SuitList";

struct State {
  std::vector<int> m_sortedSuitGearsTab;  // the last search result
} state;
}  // namespace

void Gear_SwitchToSuitList() {
  const Page page = OpenGearPage(kSuits);
  Say(page, "Title", "LC_OTHER_Special_Equipment_Title");
  // Suits count from 1, and an entry with an empty name ends the table. The index is also the suit
  // ID that the button carries.
  for (int suit = 1; g_GearSuitInfoList[suit].name.size(); ++suit) {
    const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row"));
    Say(row, "Text", g_GearSuitInfoList[suit].name);
    UI_GetImageView(row, "Icon").loadTexture(g_GearSuitInfoList[suit].bigIcon);
    Say(row, "View", "LC_OTHER_Details_Button");
    UI_GetNode(row, "View").setIntUserData(suit);
    OnTouch(row, "View", Gear_ViewSuit);
  }
}

// A quality of 0 counts as not given and leaves the quality filter as it was.
void Gear_ViewSuit(const zgame::Node& touched) {
  Gear_SetSuitFilterType(touched.getIntUserData());
  if (const int64_t quality = touched.getInt64UserData()) Gear_SetSuitFilterQuality(static_cast<int>(quality));
  Gear_OpenSuitListPage();
}

void Gear_OpenSuitListPage() {
  const Page page = OpenGearPage(kSuit);
  // Searches before the first painting, which only draws the stored result.
  Gear_GetSuitSortedGears();
  PaintWithGear(page, [] {
    Gear_RefreshSuitListGodInfo();
    Gear_RefreshSuitFilterPanel();
    Gear_RefreshSuitList();
  });
}

void Gear_RefreshSuitFilterPanel() {
  const Page page = UI_GetPageLayerByName(kSuit);
  if (!page) return;
  ShowQualities(page, Gear_GetSuitFilterQuality(),
                GetGameData(DataFileEquipment, GearForge_GetCurrInForgeGearID()).GetInt("Quality"), [](int quality) {
                  // The order matters: store the quality, search with it, then redraw the buttons
                  // and the list.
                  Gear_SetSuitFilterQuality(quality);
                  Gear_GetSuitSortedGears();
                  Gear_RefreshSuitFilterPanel();
                  Gear_RefreshSuitList();
                });
}

// Draws without searching, and does nothing while the page is closed.
void Gear_RefreshSuitList() {
  const Page page = UI_GetPageLayerByName(kSuit);
  if (page)
    ShowGearRows(page, state.m_sortedSuitGearsTab, {},
                 [](const Node& original, int) { return UI_GetCloneLayout(original); });
}

void Gear_SetSuitFilterType(int suitID) { GetGearSystem().SetSuitFilterType(suitID); }
void Gear_SetSuitFilterQuality(int quality) { GetGearSystem().SetSuitFilterQuality(quality); }
int Gear_GetSuitFilterQuality() { return GetGearSystem().GetSuitFilterQulity(); }
void Gear_GetSuitSortedGears() { state.m_sortedSuitGearsTab = GetGearSystem().GetSuitSortedGears(); }

// Drops the search result only; the filter stays in the gear system.
MODULE(Features, GearSuitList) { state = {}; }
