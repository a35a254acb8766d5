#pragma once

// Brings a building of the city to the middle of the screen and opens its menu. Only in the city; nothing for a
// building that the player doesn't have.
bool Cinematic_FocusCityBuilding(int buildingType);
