#pragma once

// The super hospital, where dead troops come back to life, and its tasks.
bool Valhalla_HasRespawnTroops();  // dead troops wait there
void Valhalla_RequestInfo();       // the answer opens the hospital's page
bool ValhallaMissionHasRedPoint();  // the reward of a task is ready
void ValhallaMissionOpenReq();      // the answer opens the tasks
