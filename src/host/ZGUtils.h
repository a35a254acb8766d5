#pragma once
#include <string>

#include "Enum/Edition.h"
#include "host/Action.h"
#include "host/Widget.h"

// The device, its edition of the game, and the camera over the current map.
namespace zgame {

enum : int { Platform_IOS = PLATFORM_IOS, Platform_ANDROID = PLATFORM_ANDROID, Platform_PC = PLATFORM_PC };

// Facts about the device and this build. Tests and the terminal set them before the game reads them.
struct DeviceFacts {
  int platform = Platform_PC;
  int channel = 100;
  std::string version = "1.0.0";
  int versionCode = 100;        // the number of the released version; the login portal can require a minimum
  std::string language = "en";  // the language of the device; the game can use another one
  bool debug = false;
  bool arabic = false;  // texts run from right to left
  bool banShu = false;  // the edition that the regulator reviews
  int title = 0;        // above 0: the opening gives the player a fixed name instead of asking for one
};
DeviceFacts& Device();

class CGameMapLevel;
class CMapTrailerState;
class COverallMapView;

namespace CZGUtils {

inline bool IsDebugVersion() { return Device().debug; }
inline int GetPlatform() { return Device().platform; }
inline int GetVersionChannel() { return Device().channel; }
inline std::string GetVersionCode() { return Device().version; }
inline bool IsAracbicVersion() { return Device().arabic; }
inline bool IsBanShuVersion() { return Device().banShu; }
inline int GetIntitleFlag() { return Device().title; }
int GetLocalTimeHour();  // 0 to 23

void SetSubLoadState(int loadingType);  // what the loading state loads: LOADING_...
void purgeCachedData();                 // the released game frees unused memory

void SetMusicEnable(bool on);
bool IsMusicEnable();
void SetSoundEffectEnable(bool on);
bool IsSoundEffectEnable();
void StopAllSound();  // stops sound effects, but not the music

Point GetScreenCenterPos();

// The camera over the current map.
CGameMapLevel GetCurGameLevel();
double GetCurrentLevelScale();
void StopMapCameraMoving();
void FocusDestinationToScreenCenter(Point mapPosition, double zoom, double seconds, Action atEnd = {});
// Moves the camera so that the map position appears at this point of the screen.
void FocusDesByScale(Point onScreen, Point mapPosition, double zoom, double seconds, Action atEnd = {});
void FocusDesBack(double seconds, Action atEnd = {});  // returns to the position and zoom before the last focus
void AddInMap(const Node& node, int layer);            // enMapZorder_...

// The sign above a building that shows its level, and the tags of its parts.
enum : int { kRedSign = 169, kRedLevel = 170, kGreenSign = 171, kGreenLevel = 172 };
Node GetBuildLvNode(int posID);
// The menu of the building or tile that the player has tapped; empty if it is closed.
Node GetCurrentControlPanel();
void SetCurrentControlPanel(const Node& panel);

bool CheckIsOlympusMountainArea(int tileX, int tileY);  // around the royal city
int GetGIDFromTile(int tileX, int tileY);               // the ground of the tile: enGround_... or enPlusMapGID...
void SetGround(int tileX, int tileY, int ground);       // replaces the tile's normal ground
bool CheckTileInCurrentScreen(int tileX, int tileY, double margin = 0);
COverallMapView& GetOverallMapView();
CMapTrailerState GetMapTrailerState();
void InitTrailerDatas();                            // adds the cities of the trailer to the world map
void SetEnableSendWildMapViewRequest(bool enable);  // whether the host requests new tiles when the map has moved
// Requests the visible part of the world map from the server. forceView 1: without observation points (SkipOBPoint).
void CallSendWildMapViewRequest(int forceView = 0);

}  // namespace CZGUtils
}  // namespace zgame
