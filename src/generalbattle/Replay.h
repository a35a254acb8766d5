#pragma once
#include <string>

#include "host/Action.h"

// The replay of a hero battle that the server has kept. It goes by its record: the player only watches. He comes back to
// the city or the map from which he asked for it, and to that page; in the city, `then` follows.
void gamestate_recordplaystate_ReqFightCinematicBy(int64_t fightID, const std::string& page = {}, Action then = {});
void gamestate_startShowRecordPlayMenuBarEnterEffect();  // the player sees the battlefield
void gamestate_showRecordPlayMenuBarEnter();             // and it begins
void gamestate_recordplay_FightLeave();                  // before its end, or after
void gamestate_recordplaystate_ResetSourcePage();        // as the city or the map is entered
