#pragma once
#include <cstdint>
#include <optional>

#include "SceneMap/tile/MapTarget.h"
#include "core/ItemList.h"

namespace protocol {
class ResTileDetail;
}

// The menu of what was tapped on the world map. The modules of the commands say what each of its functions does:
//   TileMenu_OnTouch(MENUFUNC_Scout, WorldmapBuilding_EventScouts);

// Why a command can't be given now.
enum : int {
  kNoMarch = 3,  // all heroes, or all scouts, are out
  kNotYet,       // unknown so far, or already done
  kNoAlliance,
  kWeakTarget = 96,
  kStrongTarget,
  kItemsShort,
  kOtherServer,
};

// What the menu found out when it was painted.
struct TileChoice {
  int refusal = 0;     // why the command can't be given now; 0: it can
  ItemList costs{};    // the items that it takes, the usual one last
  int64_t userID = 0;  // whom it is about
};
using TileCommand = void (*)(const MapTarget& target, const TileChoice& choice);
void TileMenu_OnTouch(int function, TileCommand command);  // MENUFUNC_...
void TileMenu_Run(int function, const MapTarget& target, const TileChoice& choice);

// What the menu of a tile is about. None when that has left, or has a page of its own.
std::optional<MapTarget> TileMenu_TargetAt(zgame::Tile tile);
void TileMenu_Changed(const zgame::CWildMapBuilding& thing);  // the server has told more of it
// A menu opens over a building, or over bare ground: taps, questions and attacks are about that now.
void WorldmapBuilding_InitBuildMenuParams(const zgame::CWildMapBuilding& building);

void WorldmapBuilding_OpenMapBuildingMenu(int sequenceID, int tileX, int tileY);  // -1: bare ground
void WorldmapBuilding_RefreshBuildingMenu(const protocol::ResTileDetail& resource);
void EventClickForPlayerInfomation(const zgame::Node& button);  // the profile of whose ID it carries
void StartClosePanel();                                         // whichever menu is open, of a temple too
void WorldmapBuilding_EventMenuTimeEnd();  // what the menu told is over: it closes, and the page about the tile too
void WorldmapBuilding_EventLandTimeEnd();  // the same for the page about the troops there
