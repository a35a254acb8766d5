#pragma once

void Titan_ShowTitanCard(int titanId);  // opens the page about the player's new titan
