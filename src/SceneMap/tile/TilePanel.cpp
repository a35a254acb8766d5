/*
 * Shows the tile menu as a page and keeps the target for which it was opened, so that later events
 * can repaint it without a new tap. Opening finds the target, stores it and paints the page;
 * closing clears it. New resource details and the end of the ship's wait work on the stored target
 * and change nothing while the page is closed.
 */
#include "SceneMap/tile/TilePanel.h"

#include "Enum/Tile.h"
#include "SceneMap/tile/TileFacts.h"
#include "SceneMap/tile/TileFunctions.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "outside/UserOption.h"

namespace {
constexpr char kPage[] = "UI/ui_wildPopPanelMenuCity";

struct State {
  MapTarget m_target;  // the target of the open page
} state;

// Returns a row with up to three commands. A command that costs items has its own kind of row.
Layout AddWildPopPanelMenuFunctionButton(const Page& page, const std::vector<int>& functions, const MapTarget& target) {
  // The first command decides the kind of row for the whole group, so a group must not be empty.
  const Layout row = UI_GetCloneLayout(UI_GetNode(page, functions.front() == MENUFUNC_DragonAttack ? "CostlyRow" : "Row"));
  for (int i = 0; i < static_cast<int>(functions.size()); ++i)
    SetSingleButtonByFunctionIndex(UI_Find(row, "Function" + std::to_string(i + 1)), functions[i], target);
  return row;
}

void WorldmapBuilding_SetBuildPopMenuButtonList(const Page& page, const MapTarget& target) {
  const ListView list = UI_GetListView(page, "List");
  // Paint also runs on a page that is already open, so the old rows must go first.
  list.removeAllItems();
  for (const std::vector<int>& functions : TileMenu_Rows(target))
    list.pushBackCustomItem(AddWildPopPanelMenuFunctionButton(page, functions, target));
}

void Paint(const Page& page, const MapTarget& target) {
  const std::string title = TileFacts_Show(page, target);
  Write(page, "Title", title);
  WorldmapBuilding_SetBuildPopMenuButtonList(page, target);
  SetWildMenuShareCoordPanel(page, target, title);
}
}  // namespace

void WorldmapBuilding_OpenBuildingPopPanelMenu(int, int tileX, int tileY) {
  const std::optional<MapTarget> target = TileMenu_TargetAt({tileX, tileY});
  // Without a target, a page left from an earlier tile must not stay open.
  if (!target) return WorldmapBuilding_CloseBuildingPopPanelMenu();
  const Page page = TilePage_Open(kPage);
  if (!page) return;
  state.m_target = *target;
  OnTouch(page, "Close", WorldmapBuilding_CloseBuildingPopPanelMenu);
  Paint(page, *target);
}

void WorldmapBuilding_CloseBuildingPopPanelMenu() {
  state.m_target = {};
  UI_ClosePageLayerByName(kPage);
}

bool TilePanel_IsOpen() { return UI_HasPageLayer(kPage); }

void TilePanel_ShowResource(const protocol::ResTileDetail& resource) {
  const Page page = UI_GetPageLayerByName(kPage);
  const MapTarget& target = state.m_target;
  // Details can arrive after the player has selected another tile. They are shown only if the page
  // still belongs to the selected one.
  if (page && target.tile == WildMap_GetTarget().tile) TileFacts_ShowResource(page, target, resource);
}

void Worldmap_SeaPVPCDEndEvent() {
  if (const Page page = UI_GetPageLayerByName(kPage)) Paint(page, state.m_target);
}

MODULE(Maps, TilePanel) {
  state = {};
  TileMenu_OnTouch(MENUFUNC_PlayerInfo,
                   [](const MapTarget&, const TileChoice& choice) { UserOption_PlayerInfo_Request(choice.userID); });
}
