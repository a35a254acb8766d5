#include "Valhalla/Valhalla.h"

#include "outside/NotAvailable.h"

// Neither the hospital's troops nor its tasks are kept yet.
bool Valhalla_HasRespawnTroops() { return false; }
bool ValhallaMissionHasRedPoint() { return false; }
void Valhalla_RequestInfo() { NotAvailable(__func__); }
void ValhallaMissionOpenReq() { NotAvailable(__func__); }
