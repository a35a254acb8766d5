#pragma once
#include <string>

#include "Enum/Edition.h"
#include "host/Action.h"
#include "host/Widget.h"

// The device, its edition of the game, and the camera over the current map.
namespace zgame {

enum : int { Platform_IOS = PLATFORM_IOS, Platform_ANDROID = PLATFORM_ANDROID, Platform_PC = PLATFORM_PC };

// What the build and the device are. Tests and the terminal set it before the game asks.
struct DeviceFacts {
  int platform = Platform_PC;
  int channel = 100;
  std::string version = "1.0.0";
  int versionCode = 100;        // counts the released versions; the portal accepts those from some number on
  std::string language = "en";  // of the whole device; the game may speak another one
  bool debug = false;
  bool arabic = false;  // texts run from right to left
  bool banShu = false;  // the edition that the regulator reviews
  int title = 0;        // above 0: the opening's hero has a name of his own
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
void purgeCachedData();                 // the engine drops what it keeps in memory for nobody

void SetMusicEnable(bool on);
bool IsMusicEnable();
void SetSoundEffectEnable(bool on);
bool IsSoundEffectEnable();
void StopAllSound();  // the effects that play; the music goes on

Point GetScreenCenterPos();

// The camera over the current map.
CGameMapLevel GetCurGameLevel();
double GetCurrentLevelScale();
void StopMapCameraMoving();
void FocusDestinationToScreenCenter(Point mapPosition, double zoom, double seconds, Action atEnd = {});
// The same with that point of the map elsewhere on the screen.
void FocusDesByScale(Point onScreen, Point mapPosition, double zoom, double seconds, Action atEnd = {});
void FocusDesBack(double seconds, Action atEnd = {});  // to where it stood before the last focus
void AddInMap(const Node& node, int layer);            // enMapZorder_...

// The sign over a place of the city that shows the level of its building, and the parts of it.
enum : int { kRedSign = 169, kRedLevel = 170, kGreenSign = 171, kGreenLevel = 172 };
Node GetBuildLvNode(int posID);
// The menu of the building that the player has tapped, while it is there.
Node GetCurrentControlPanel();
void SetCurrentControlPanel(const Node& panel);

bool CheckIsOlympusMountainArea(int tileX, int tileY);  // around the royal city
int GetGIDFromTile(int tileX, int tileY);               // its ground: enGround_... or enPlusMapGID...
void SetGround(int tileX, int tileY, int ground);       // another one than the map would have there
bool CheckTileInCurrentScreen(int tileX, int tileY, double margin = 0);
COverallMapView& GetOverallMapView();
CMapTrailerState GetMapTrailerState();
void InitTrailerDatas();                            // puts up what the trailer shows of the world map
void SetEnableSendWildMapViewRequest(bool enable);  // from now on, whenever the map has moved
// Asks the server for what the screen shows of the world map. A forced view skips the points that watch towers see.
void CallSendWildMapViewRequest(int forceView = 0);

}  // namespace CZGUtils
}  // namespace zgame
