#include "Fight/ArmyBattle.h"

void gamestate_Update_WildPVPFight() {}
