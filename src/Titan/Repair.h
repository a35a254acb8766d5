#pragma once

// The building in which titans are repaired.
void Titan_OpenRepairBuildingPage();
