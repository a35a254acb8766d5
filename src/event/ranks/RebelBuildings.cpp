/*
 * Leads the player to the buildings that accept resources. The server's message fills a global,
 * and the jump "sendres" goes straight to a single building or opens a list of several. Each row
 * of the list shows how much of that building's resource the player has in the message, and a
 * button that moves the map there.
 */
#include "event/ranks/RebelBuildings.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "SceneMap/map/WorldMapJump.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "protobuf/common.pb.h"
#include "protobuf/event3.pb.h"

Held<protocol::RebelBuildingEvent> g_RebelBuildingNodes;

namespace {
void GoTo(const protocol::TilePos& tile) {
  // The position 0, 0 stands for a building without a place on the map, so a tip appears instead
  // of a jump.
  if (!tile.xpos() && !tile.ypos()) return Tip("LC_EVENT_Go_now_6");
  CommUIFunc_JumpToWorldMap(tile.xpos(), tile.ypos());
}

// Without buildings, nothing happens.
void SendResources() {
  const auto& buildings = g_RebelBuildingNodes->nodes();
  if (buildings.size() == 1) return GoTo(buildings[0].pos());
  if (!buildings.empty()) Event_OpenResBuildingGo();
}
}  // namespace

void Event_OpenResBuildingGo() {
  if (!g_RebelBuildingNodes) return;
  const Page page = UI_OpenPage("UI/Event_resbuildingGo", "LC_EVENT_EVENT_World_BOSS_7");
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const protocol::RebelBuildingNode& building : g_RebelBuildingNodes->nodes()) {
    // Looks for the entry whose type matches the building's resource. If there is none, the amount
    // is 0.
    const auto mine = std::ranges::find(building.mineresource(), building.type(), &protocol::SimpleRes::type);
    const double amount = mine == building.mineresource().end() ? 0 : mine->amount();
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    Say(row, "Name", g_ResBuildingGoText[building.type()]);
    Write(row, "Amount", GetGameTextChar("LC_EVENT_Go_now_5") + Short(amount));
    UI_GetImageView(row, "Icon").loadTexture(CommUIFunc_GetSmallIconByResType(building.type()));
    Say(row, "Go", "LC_COMMON_Position");
    // Copies the position, so that the button doesn't depend on a message that a later one
    // replaces.
    OnTouch(row, "Go", [tile = building.pos()] { GoTo(tile); });
  }
}

void Event_SEND_RSS_EVENT_NTF(Held<protocol::RebelBuildingEvent> buildings) { g_RebelBuildingNodes = buildings; }

MODULE(Events, RebelBuildings) {
  g_RebelBuildingNodes = {};
  Jump_On("sendres", SendResources);
  HANDLE(SEND_RSS_EVENT_NTF, Event_SEND_RSS_EVENT_NTF);
}
