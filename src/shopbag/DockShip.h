#pragma once
#include "host/Geometry.h"

// The merchant ship at the dock of the city.
enum : int {
  DockShip_NONE,  // hidden
  DockShip_IDLE,  // at the dock
  DockShip_COME,
  DockShip_LEAVE,
};
extern int g_DockShip_Status;
extern zgame::Point g_DockShip_Pos;  // on the map of the city

void DockShop_UpdateShipStatus();  // shows the ship at g_DockShip_Pos, if its goods have been received
void DockShop_SetShipAnim();       // plays the animation for g_DockShip_Status
