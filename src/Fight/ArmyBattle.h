#pragma once

// The state in which a battle of armies on the world map is shown.
void gamestate_Update_WildPVPFight();  // every frame
