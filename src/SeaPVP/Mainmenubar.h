#pragma once
#include <optional>

// The line from the player's ship to the last safe water. Without an argument it is drawn as things stand.
void Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(std::optional<bool> show = {});

void Event_SeaPVP_Mainmenubar_Open();                                               // in place of the main menu bar
void Event_SeaPVP_Mainmenubar_Update();                                             // once a second
void Event_SeaPVP_Mainmenubar_RefreshBottom();                                      // its red marks
void Event_SeaPVP_Mainmenubar_RefreshCenterCoordinateWidget(int tileX, int tileY);  // the tile in the middle of the map
bool Event_SeaPVP_Mainmenubar_IsFightBegin();                                       // until then no ship may leave its place
void Event_SeaPVP_Mainmenubar_PerClear();                                           // ends what it shows of a battle
void Event_SeaPVP_Mainmenubar_SendSearchArmy(int tileX, int tileY);                 // a ship searches what drifts there
