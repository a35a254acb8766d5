#pragma once
#include <string>

#include "host/Action.h"

// The replay of a hero battle, from a record on the server. At the end, the player returns to the city or the map, and to
// `page`. `then` runs after a return to the city.
void gamestate_recordplaystate_ReqFightCinematicBy(int64_t fightID, const std::string& page = {}, Action then = {});
void gamestate_startShowRecordPlayMenuBarEnterEffect();  // called when the player can see the battlefield
void gamestate_showRecordPlayMenuBarEnter();             // starts the replay
void gamestate_recordplay_FightLeave();                  // leaves the replay before or after its end
void gamestate_recordplaystate_ResetSourcePage();        // shows `page` again; called when the city or the map has loaded
