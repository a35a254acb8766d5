#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include <google/protobuf/repeated_field.h>

#include "host/MapLevel.h"

namespace protocol {
class ProArmyInfo;
class SeaMiscInfo;
class SeaNews;
class SeaTroopNtf;
}  // namespace protocol

// The bar of a player whose city is a ship in the sea battle, "UI/Event_SeaPVP_mainmenubar", and what others ask about that
// battle. What it shows is held in SeaPVP/Battle.h.
void Event_SeaPVP_Mainmenubar_Open();            // in place of the main menu bar
void Event_SeaPVP_Mainmenubar_PerClear();        // the ship is no longer there
void Event_SeaPVP_Mainmenubar_Update();          // once a second
bool Event_SeaPVP_Mainmenubar_IsFightBegin();    // until then no ship may leave its place
bool Event_SeaPVP_Mainmenubar_CanQuicklyExit();  // while others still come anybody may leave
void Event_SeaPVP_Mainmenubar_SetMiscInfo(const protocol::SeaMiscInfo& figures);  // the hull, and who is left
void Event_SeaPVP_Mainmenubar_SendSearchArmy(int tileX, int tileY);               // a ship searches what drifts there
const protocol::SeaTroopNtf& Event_SeaPVP_Mainmenubar_GetArmyInfo();
int64_t Event_SeaPVP_Mainmenubar_GetArmyNum(const google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& troops);
int Event_SeaPVP_Mainmenubar_GetEmptyArmyDieCountTime();  // seconds that a ship without soldiers stays afloat

// Parts of the bar.
void Event_SeaPVP_MainmenubarOpen_Refresh();  // all of it
void Event_SeaPVP_Mainmenubar_RefershStatus();
void Event_SeaPVP_Mainmenubar_RefershMiscInfo();
void Event_SeaPVP_Mainmenubar_RefreshEmptyArmyDieTimeCount();
void Event_SeaPVP_Mainmenubar_RefreshBuffRedPoint();
void Event_SeaPVP_Mainmenubar_RefreshBottom();                                              // its red marks
void Event_SeaPVP_Mainmenubar_PushNotify(const std::vector<protocol::SeaNews>& news = {});  // without any: those held

// What leads the player over the sea: away from the poison, to an air drop, home.
void Event_SeaPVP_Mainmenubar_SetStartPoisonCircleTime(int64_t time);
void Event_SeaPVP_Mainmenubar_SetFinalPoisonPos(int tileX, int tileY);
void Event_SeaPVP_Mainmenubar_SetAirDropPos(int tileX, int tileY);  // (0, 0): there is none
zgame::Tile Event_SeaPVP_Mainmenubar_GetAirDropPos();
bool Event_SeaPVP_Mainmenubar_CheckAirDropIsChange(int tileX, int tileY);
bool Event_SeaPVP_Mainmenubar_IsAirDropOn();
void Event_SeaPVP_Mainmenubar_SetAirDropIsOn(bool on);  // a new one has a place too
void Event_SeaPVP_Mainmenubar_RefershPoisonStartTime();
void Event_SeaPVP_Mainmenubar_RefershPoisonEffert();
void Event_SeaPVP_Mainmenubar_UpdateAirDrop();
// The line from the ship to the last safe water. True when one was shown or hidden; without an argument it is drawn as
// things stand.
bool Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(std::optional<bool> show = {});
void Event_SeaPVP_Mainmenubar_RefreshCenterCoordinateWidget(int tileX, int tileY);  // the tile in the middle of the map
void Event_SeaPVP_Mainmenubar_FefreshDistanceFromMyCityBrand(bool inLocalServer, zgame::Tile from);
void Event_SeaPVP_Mainmenubar_RefershDirectionArrow(double degrees, bool canSeeHome, bool inLocalServer);
