#pragma once

void Titan_ShowTitanCard(int titanId);  // the player has a new titan
