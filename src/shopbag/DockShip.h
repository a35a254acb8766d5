#pragma once
#include "host/Geometry.h"

// The merchant ship that lies at the dock of the city.
enum : int {
  DockShip_NONE,  // not shown
  DockShip_IDLE,  // at its berth
  DockShip_COME,
  DockShip_LEAVE,
};
extern int g_DockShip_Status;
extern zgame::Point g_DockShip_Pos;  // on the map of the city

void DockShop_UpdateShipStatus();  // puts it there
void DockShop_SetShipAnim();       // shows it as it is: it lies still, or sails
