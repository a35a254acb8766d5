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

void DockShop_UpdateShipStatus();  // moves the ship to g_DockShip_Pos
void DockShop_SetShipAnim();       // plays the animation for g_DockShip_Status
