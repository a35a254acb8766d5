/*
 * Writes a tile's coordinates and connects the bookmark and share buttons. Tile_ShowFoot binds its
 * share button to the given tile, while WorldmapBuilding_EventShareCord looks up the selected tile
 * at the moment of the tap.
 */
#include "SceneMap/tile/TileFoot.h"

#include "SceneMap/map/Bookmarks.h"
#include "SceneMap/map/SharePlace.h"
#include "core/Host.h"
#include "host/AccountData.h"

void Tile_ShowFoot(const Node& panel, zgame::Tile tile, const std::string& title) {
  const std::string x = std::to_string(tile.x), y = std::to_string(tile.y);
  if (const Text text = Text(UI_Find(panel, "X"))) text.setString(x + ",");
  if (const Text text = Text(UI_Find(panel, "Y"))) text.setString(y);
  if (const Node bookmark = UI_Find(panel, "Bookmark")) {
    // The bookmark code gets its data as one text joined by "##", such as "120##45##Title".
    bookmark.setStringUserData(x + "##" + y + "##" + title);
    Map_CoordCollectEdit_RegisterCollectFunc(bookmark);
  }
  // The server is read now and kept, so switching the view later doesn't change what is shared.
  if (const Node share = UI_Find(panel, "Share"))
    share.addTouchEventListener([=, server = GetAccountData().GetCurrentViewServerID()] { SharePlace_Open(server, tile); });
}

void WorldmapBuilding_EventShareCord(const Node&) {
  SharePlace_Open(GetAccountData().GetCurrentViewServerID(), WildMap_GetTarget().tile);
}
