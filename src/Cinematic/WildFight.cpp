#include "Cinematic/WildFight.h"

#include "host/Log.h"

void Script_FightAtWildMap_StartWildFirstFight() { zgame::Note(__func__); }
