/*
 * Lists the series of titan equipment that belong to the selected crew, with one tab for each of
 * the three crews. A tab only changes the crew in the state and rebuilds the list. Choosing a
 * series closes the page and opens the forge with the pieces of that series.
 */
#include "Titan/EquipSuit.h"

#include "Titan/EquipBag.h"
#include "Titan/EquipLooks.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "host/ListContents.h"

namespace {
constexpr char kPage[] = "UI/Titan_Equipment_Suit";

struct State {
  int m_crew = 1, m_series = 1;
} state;
}  // namespace

std::string TitanEquipmentSuit_GetSeriesNameBySeries(int series) { return std::string(g_titanSeries[series].name); }
void TitanEquipmentSuit_SetCurSelectSeries(int series) { state.m_series = series; }
// Also runs when the page closes, so it opens with the first crew the next time.
void TitanEquipmentSuit_Reset() { state = {}; }

void TitanEquipmentSuit_OpenPage() {
  const Page page = UI_OpenAnew(kPage);
  UI_SetCloseListener(page, TitanEquipmentSuit_Reset);
  Say(page, "PageTitle", "LC_EQUIP_Titan_Title_5");
  for (int crew = 1; crew <= 3; ++crew) {
    Say(page, "Crew" + std::to_string(crew), Titan_EquipmentReplace_GetLineUpInfo()[crew].name);
    OnTouch(page, "Crew" + std::to_string(crew), [=] {
      state.m_crew = crew;
      TitanEquipmentSuit_RefreshSeriesList();
    });
  }
  TitanEquipmentSuit_RefreshSeriesList();
}

void TitanEquipmentSuit_RefreshSeriesList() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, {state.m_crew});
  list.removeAllItems();
  for (int crew = 1; crew <= 3; ++crew) Show(page, "CrewMark" + std::to_string(crew), crew == state.m_crew);
  // Ends at the first number whose crew is 0, which is the one after the last series. The numbers
  // follow the order of the table: crew 1 gets the series 1 and 4, crew 2 gets 3 and 6, and crew 3
  // gets 2 and 5.
  for (int series = 1; g_titanSeries[series].crew; ++series) {
    const TitanSeries& looks = g_titanSeries[series];
    if (looks.crew != state.m_crew) continue;
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    UI_GetImageView(row, "Picture").loadTexture(looks.picture);
    UI_GetImageView(row, "SeriesIcon").loadTexture(looks.icon);
    Say(row, "Name", looks.name);
    OnTouch(row, "Choose", [=] {
      UI_ClosePageLayerByName(kPage);
      TitanEquipBag_Forge_OpenPage(0, TitanMain_TitanEquipGetSuitInfoById(series));
    });
  }
}

MODULE(Features, TitanEquipSuit) { state = {}; }
