#pragma once
#include <cstdint>
#include <optional>

#include "SceneMap/tile/MapTarget.h"
#include "core/ItemList.h"

namespace protocol {
class ResTileDetail;
}

// The menu of a tapped tile of the world map. Other modules register the commands:
//   TileMenu_OnTouch(MENUFUNC_Scout, WorldmapBuilding_EventScouts);

// Why a command isn't possible now. kWeakTarget and kStrongTarget don't forbid it: the player must confirm an extra cost,
// and the command's handler checks whether the player can pay it.
enum : int {
  kNoMarch = 3,  // no further army or scout can march
  kNotYet,       // scouting isn't available yet, or the player already leads a rally
  kNoAlliance,
  kWeakTarget = 96,
  kStrongTarget,
  kItemsShort,
  kOtherServer,
};

// What the menu has found out about a command.
struct TileChoice {
  int refusal = 0;     // one of the reasons above; 0 if there is none
  ItemList costs{};    // the items that the command costs, the usual one last
  int64_t userID = 0;  // the player whom the command is about
};
using TileCommand = void (*)(const MapTarget& target, const TileChoice& choice);
void TileMenu_OnTouch(int function, TileCommand command);  // MENUFUNC_...
void TileMenu_Run(int function, const MapTarget& target, const TileChoice& choice);

// Selects the tile and returns the target of its menu. Returns nullopt if the object has left or has a page instead.
std::optional<MapTarget> TileMenu_TargetAt(zgame::Tile tile);
// Updates the open menu of this object if its commands or its holder have changed.
void TileMenu_Changed(const zgame::CWildMapBuilding& thing);
// Called when the menu of an object or of bare ground opens. Selects the object and sets the kind of attack.
void WorldmapBuilding_InitBuildMenuParams(const zgame::CWildMapBuilding& building);

void WorldmapBuilding_OpenMapBuildingMenu(int sequenceID, int tileX, int tileY);  // sequence ID -1 for bare ground
void WorldmapBuilding_RefreshBuildingMenu(const protocol::ResTileDetail& resource);
void EventClickForPlayerInfomation(const zgame::Node& button);  // opens the profile of the player whose ID the button stores
void StartClosePanel();  // closes the open tile menu, also that of a temple or the royal city
// The countdown in the menu has ended: closes the menu and the page about the tile.
void WorldmapBuilding_EventMenuTimeEnd();
void WorldmapBuilding_EventLandTimeEnd();  // the capture has ended: closes the menu and the page about the troops
