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

// The menu bar during a sea battle, in which the player's city is a ship, and functions about this battle for other
// features. The data is in SeaPVP/Battle.h.
void Event_SeaPVP_Mainmenubar_Open();            // the caller closes the main menu bar
void Event_SeaPVP_Mainmenubar_PerClear();        // call when the ship is a city again; a logout calls it, too
void Event_SeaPVP_Mainmenubar_Update();          // call once a second
bool Event_SeaPVP_Mainmenubar_IsFightBegin();    // returns whether ships can fight already
bool Event_SeaPVP_Mainmenubar_CanQuicklyExit();  // returns whether the player can still leave without a settlement
// Stores the latest figures, such as the points of the ship's hull and the number of remaining players.
void Event_SeaPVP_Mainmenubar_SetMiscInfo(const protocol::SeaMiscInfo& figures);
// Sends a soldier to search a chest, an air drop or a wreck.
void Event_SeaPVP_Mainmenubar_SendSearchArmy(int tileX, int tileY);
const protocol::SeaTroopNtf& Event_SeaPVP_Mainmenubar_GetArmyInfo();
int64_t Event_SeaPVP_Mainmenubar_GetArmyNum(const google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& troops);
int Event_SeaPVP_Mainmenubar_GetEmptyArmyDieCountTime();  // seconds until a ship without soldiers sinks

// Refresh the bar or parts of it.
void Event_SeaPVP_MainmenubarOpen_Refresh();  // the whole bar
void Event_SeaPVP_Mainmenubar_RefershStatus();
void Event_SeaPVP_Mainmenubar_RefershMiscInfo();
void Event_SeaPVP_Mainmenubar_RefreshEmptyArmyDieTimeCount();
void Event_SeaPVP_Mainmenubar_RefreshBuffRedPoint();
void Event_SeaPVP_Mainmenubar_RefreshBottom();  // the red dots of the buttons
// Adds news to the list. Without an argument, fills the list with the stored news.
void Event_SeaPVP_Mainmenubar_PushNotify(const std::vector<protocol::SeaNews>& news = {});

// Guide the player through the battle: poison, air drop, and the way back to the ship.
void Event_SeaPVP_Mainmenubar_SetStartPoisonCircleTime(int64_t time);
void Event_SeaPVP_Mainmenubar_SetFinalPoisonPos(int tileX, int tileY);
void Event_SeaPVP_Mainmenubar_SetAirDropPos(int tileX, int tileY);  // (0, 0) for none
zgame::Tile Event_SeaPVP_Mainmenubar_GetAirDropPos();
bool Event_SeaPVP_Mainmenubar_CheckAirDropIsChange(int tileX, int tileY);
bool Event_SeaPVP_Mainmenubar_IsAirDropOn();
void Event_SeaPVP_Mainmenubar_SetAirDropIsOn(bool on);  // false removes the air drop, true does nothing
void Event_SeaPVP_Mainmenubar_RefershPoisonStartTime();
void Event_SeaPVP_Mainmenubar_RefershPoisonEffert();
void Event_SeaPVP_Mainmenubar_UpdateAirDrop();
// Shows or hides the line from the ship to the last safe water. Without an argument, only refreshes it. Returns false if
// there is no line.
bool Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(std::optional<bool> show = {});
void Event_SeaPVP_Mainmenubar_RefreshCenterCoordinateWidget(int tileX, int tileY);  // the tile in the middle of the screen
void Event_SeaPVP_Mainmenubar_FefreshDistanceFromMyCityBrand(bool inLocalServer, zgame::Tile from);
void Event_SeaPVP_Mainmenubar_RefershDirectionArrow(double degrees, bool canSeeHome, bool inLocalServer);
