// The page of a chest, an air drop or a wreck in the sea battle. The player sends a soldier to search it.
#include "Enum/DataFile.h"
#include "Enum/Monster.h"
#include "SceneMap/tile/MapTarget.h"
#include "SceneMap/tile/MonsterPages.h"
#include "SceneMap/tile/TilePages.h"
#include "SeaPVP/Mainmenubar.h"
#include "UISystem/Description.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "protobuf/map.pb.h"

static constexpr char kPage[] = "UI/Event_SeaPVP_SearchChest";

// Needs a selected object, because the search is sent to the target's tile.
void WorldMapMsg_OpenSeaPVPBoxPage(const protocol::RebelTileDetail& chest) {
  const MapTarget& target = WildMap_GetTarget();
  if (!target.object) return;
  const Page page = TilePage_Open(kPage);
  UI_HelpOnTouch(page, "Help", "LC_EVENT_Sea_Box", "LC_EVENT_Sea_Box_text2");
  // Everything that is neither a chest nor an air drop counts as a wreck. A wreck has no data row;
  // its boxid goes straight into the title and its picture is fixed.
  const bool wreck = chest.optype() != SEA_PVP_BOX && chest.optype() != SEA_PVP_AIRDROP;
  const zgame::DataRow row = wreck ? zgame::DataRow() : GetGameData(DataFileSeaPvPBox, chest.boxid());
  if (wreck) Say(page, "Title", "LC_EVENT_Sea_Sunkenship_name", {chest.boxid()});
  else if (row) Say(page, "Title", row.GetChar("Name"), {row.GetInt("Level")});
  // If a chest's ID has no row, the title and picture stay as the layout has them.
  if (wreck || row) UI_GetImageView(page, "Picture").loadTexture(wreck ? "icon_Seawar_box_3.png" : row.GetChar("Icon"));
  Say(page, "About", "LC_EVENT_Sea_Box_text1");
  Say(page, "Search", "LC_EVENT_EVENT_Monster_siege_12");
  // Copies the tile when the page opens, so a later change of the selection can't redirect the
  // soldier.
  OnTouch(page, "Search", [tile = target.tile] {
    UI_ClosePageLayerByName(kPage);
    Event_SeaPVP_Mainmenubar_SendSearchArmy(tile.x, tile.y);
  });
}
