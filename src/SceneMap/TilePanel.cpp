#include "SceneMap/TilePanel.h"

#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "SceneMap/TileFacts.h"
#include "SceneMap/TileFoot.h"
#include "SceneMap/TileFunctions.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "outside/UserOption.h"
#include "protobuf/map2.pb.h"

namespace {
constexpr char kPage[] = "UI/ui_wildPopPanelMenuCity";

struct State {
  MapTarget m_target;  // what the open page is about
} state;

void ShowFunctions(const Page& page, const MapTarget& target) {
  const ListView list = UI_GetListView(page, "List");
  for (const std::vector<int>& functions : TileMenu_Rows(target)) {
    const Layout row = UI_GetCloneLayout(UI_GetNode(page, "Row"));
    row.setVisible(true);
    for (int i = 0; i < static_cast<int>(functions.size()); ++i)
      TileFacts_ShowFunction(UI_Find(row, "Function" + std::to_string(i + 1)), functions[i], target);
    list.pushBackCustomItem(row);
  }
}
}  // namespace

void WorldmapBuilding_OpenBuildingPopPanelMenu(int, int tileX, int tileY) {
  MapTarget target = WildMap_GetTarget();
  if (target.tile != zgame::Tile{tileX, tileY}) target = WildMap_TargetAt({tileX, tileY});
  if (target.kind != enActorType_None && !target.object) return WorldmapBuilding_CloseBuildingPopPanelMenu();
  if (target.kind == enActorType_WildGroupWarrior && target.object.GetTile()->rebel().stat() != BARBARIAN_REBEL) return;
  const Page page = UI_OpenAnew(kPage);
  if (!page) return;
  state.m_target = target;
  OnTouch(page, "Close", WorldmapBuilding_CloseBuildingPopPanelMenu);
  const std::string title = TileFacts_Show(page, target);
  Write(page, "Title", title);
  ShowFunctions(page, target);
  Tile_ShowFoot(page, target.tile, title);
}

void WorldmapBuilding_CloseBuildingPopPanelMenu() {
  state.m_target = {};
  UI_ClosePageLayerByName(kPage);
}

void TilePanel_ShowResource(const protocol::ResTileDetail& resource) {
  const Page page = UI_GetPageLayerByName(kPage);
  const MapTarget& target = state.m_target;
  if (page && target.tile == WildMap_GetTarget().tile) TileFacts_ShowResource(page, target, resource);
}

MODULE(Maps, TilePanel) {
  state = {};
  TileMenu_OnTouch(MENUFUNC_PlayerInfo,
                   [](const MapTarget&, const TileChoice& choice) { UserOption_PlayerInfo_Request(choice.userID); });
}
