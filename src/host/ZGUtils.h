#pragma once
#include <string>

#include "host/Action.h"
#include "host/Geometry.h"

// The device, its edition of the game, and the camera over the current map.
namespace zgame {

enum : int { Platform_ANDROID = 1, Platform_IOS, Platform_PC };

// What the build and the device are. Tests and the terminal set it before the game asks.
struct DeviceFacts {
  int platform = Platform_PC;
  int channel = 100;
  std::string version = "1.0.0";
  bool debug = false;
  bool arabic = false;   // texts run from right to left
  bool banShu = false;   // the edition that the regulator reviews
};
DeviceFacts& Device();

class COverallMapView;
class Node;

namespace CZGUtils {

inline bool IsDebugVersion() { return Device().debug; }
inline int GetPlatform() { return Device().platform; }
inline int GetVersionChannel() { return Device().channel; }
inline std::string GetVersionCode() { return Device().version; }
inline bool IsAracbicVersion() { return Device().arabic; }
inline bool IsBanShuVersion() { return Device().banShu; }
int GetLocalTimeHour();  // 0 to 23

// The camera. Without a map there is nothing to move, and a move that was to end with something still does.
double GetCurrentLevelScale();
void StopMapCameraMoving();  // where it is; what was to follow the move does not happen
void FocusDestinationToScreenCenter(Point mapPosition, double zoom, double seconds, Action atEnd = {});
void FocusDesBack(double seconds);  // to where it stood before the last focus
void AddInMap(const Node& node, int layer);

// The sign over a place of the city that shows the level of its building.
Node GetBuildLvNode(int posID);
// The menu of the building that the player has tapped, while it is there.
Node GetCurrentControlPanel();
void SetCurrentControlPanel(const Node& panel);

bool CheckIsOlympusMountainArea(int tileX, int tileY);  // around the royal city
COverallMapView& GetOverallMapView();
void CallSendWildMapViewRequest(bool now);  // asks the server for the tiles in view

}  // namespace CZGUtils
}  // namespace zgame
