/*
 * Shows a tile's menu as a page with rows of functions. Opening settles the target, remembers it,
 * and then fills the page with facts, the rulers' powers, functions and foot. The remembered
 * target lets details from the server reach the page later, and closing clears it.
 */
#include "SceneMap/TilePanel.h"

#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "Olympus/OlympusMsg.h"
#include "Olympus/Titles.h"
#include "SceneMap/OtherCommands.h"
#include "SceneMap/TileFacts.h"
#include "SceneMap/TileFoot.h"
#include "SceneMap/TileFunctions.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/AccountData.h"
#include "outside/UserOption.h"
#include "protobuf/map2.pb.h"

namespace {
constexpr char kPage[] = "UI/ui_wildPopPanelMenuCity";

struct State {
  MapTarget m_target;  // what the open page is about
} state;

// What the rulers of the kingdom may do to whoever lives there.
void ShowPowers(const Page& page, const MapTarget& target) {
  // Skills of the president reach cities, resources and ground, those of the god's lord only
  // cities and resources. Each button also needs the player's right to use them.
  const int64_t me = GetAccountData().GetPlayerUserID(), owner = target.object.GetOwnderUserId();
  const bool city = target.kind == enActorType_WildCityBuilding, resource = target.kind == enActorType_WildResBuilding;
  const bool ground = target.kind == enActorType_None || target.kind == enActorType_WildLandBuilding;
  Show(page, "Skills", (city || resource || ground) && Olympus_Msg_CheckCanUsePresidentSkill(me));
  Show(page, "GodSkills", (city || resource) && Olympus_Msg_CheckCanUseGodLordSkill(me));
  OnTouch(page, "Skills", [target] { WorldmapBuilding_EventOlympusSkill(target); });
  OnTouch(page, "GodSkills", WorldmapBuilding_EventGodLordSkill);
  // Only another player's city is asked for titles. An empty answer hides the button to appoint
  // him; otherwise the button carries owner and titles as its data.
  const std::string titles =
      city && owner != me ? Olympus_Job_GetJobTypeStr(owner, target.object.GetHomeServerID()) : std::string();
  const Button appoint = UI_GetButton(page, "Appoint");
  appoint.setVisible(!titles.empty());
  appoint.setInt64UserData(owner);
  appoint.setStringUserData(titles);
  appoint.addTouchEventListener(WorldmapBuilding_EventEmployJob);
}

void ShowFunctions(const Page& page, const MapTarget& target) {
  const ListView list = UI_GetListView(page, "List");
  for (const std::vector<int>& functions : TileMenu_Rows(target)) {
    // Each row is a clone of the page's "Row", and the clone is what gets shown and added to the
    // list.
    const Layout row = UI_GetCloneLayout(UI_GetNode(page, "Row"));
    row.setVisible(true);
    // The controls count from 1, so functions[0] fills "Function1".
    for (int i = 0; i < static_cast<int>(functions.size()); ++i)
      TileFacts_ShowFunction(UI_Find(row, "Function" + std::to_string(i + 1)), functions[i], target);
    list.pushBackCustomItem(row);
  }
}
}  // namespace

void WorldmapBuilding_OpenBuildingPopPanelMenu(int, int tileX, int tileY) {
  MapTarget target = WildMap_GetTarget();
  // The coordinates decide: if the map's current target is another tile, the right one is looked
  // up.
  if (target.tile != zgame::Tile{tileX, tileY}) target = WildMap_TargetAt({tileX, tileY});
  // Must come before the next test, which reads the tile through the object. A vanished object
  // also closes a panel that is still open.
  if (target.kind != enActorType_None && !target.object) return WorldmapBuilding_CloseBuildingPopPanelMenu();
  if (target.kind == enActorType_WildGroupWarrior && target.object.GetTile()->rebel().stat() != BARBARIAN_REBEL) return;
  const Page page = UI_OpenAnew(kPage);
  if (!page) return;
  // Kept only once the page exists; TilePanel_ShowResource relies on it.
  state.m_target = target;
  OnTouch(page, "Close", WorldmapBuilding_CloseBuildingPopPanelMenu);
  const std::string title = TileFacts_Show(page, target);
  Write(page, "Title", title);
  ShowPowers(page, target);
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
  // Details are dropped if the page has closed or the map's target has moved to another tile since
  // it opened.
  if (page && target.tile == WildMap_GetTarget().tile) TileFacts_ShowResource(page, target, resource);
}

MODULE(Maps, TilePanel) {
  state = {};
  TileMenu_OnTouch(MENUFUNC_PlayerInfo,
                   [](const MapTarget&, const TileChoice& choice) { UserOption_PlayerInfo_Request(choice.userID); });
}
