// Stands in for operations that others are writing right now; each gives way to the real one when it is there.
#include "Cinematic/Guide.h"
#include "gamestate/Reconnect.h"
#include "gamestate/SceneResources.h"
#include "host/Log.h"
#include "host/calls.h"

#define LATER __attribute__((weak))
#define RESOURCE(operation) LATER void operation() { zgame::Note(#operation); }

RESOURCE(LoadUserProgramShaders)
RESOURCE(LoadDefaultResource)
RESOURCE(LoadDefaultResourceInGame)
RESOURCE(LoadFightPlistResource)
RESOURCE(ClearFightPlistResource)
RESOURCE(LoadMapTrailerPlistResource)
RESOURCE(LoadBeginMapPlistResource)
RESOURCE(ClearBeginMapPlistResource)
RESOURCE(ClearBeginMapLoadResource)
RESOURCE(LoadBeginMapBSpriteResource)
RESOURCE(ClearBeginMapBSpriteResource)
RESOURCE(LoadWildArmatureResource)
RESOURCE(ClearWildArmatureResource)
RESOURCE(LoadWildBSpriteResource)
RESOURCE(ClearWildBSpriteResource)
RESOURCE(LoadWildPlistResource)
RESOURCE(ClearWildPlistResource)
RESOURCE(LoadGeneralBattlePlistResource)
RESOURCE(ClearGeneralBattlePlistResource)
RESOURCE(ClearSomeResNotUseInWildMap)
RESOURCE(ClearActorManagerResource)
RESOURCE(CheckNightResourceAllOK)
LATER bool CheckCurrentTimeInNight(bool) { return false; }
LATER bool SwitchTheDayNightSenseOfSightClear() { return false; }
LATER void SwitchTheDayNightSenseOfSightLoad(bool) {}
LATER bool SwitchTheDayNightSenseOfSightClearWild() { return false; }
LATER void SwitchTheDayNightSenseOfSightLoadWild(bool) {}
LATER void SetFirstLoadDayNightResWild(bool) {}

RESOURCE(gamestate_beginmapstate_Enter)
RESOURCE(gamestate_beginmapstate_Leave)
RESOURCE(gamestate_generalbattlestate_Enter)
RESOURCE(gamestate_generalbattlestate_Leave)
RESOURCE(gamestate_recordplaystate_Enter)
RESOURCE(gamestate_recordplaystate_Leave)
RESOURCE(gamestate_tailermapstate_Enter)
RESOURCE(gamestate_tailermapstate_Leave)
