// The events of the arenas and of the tower, which open external pages.
#include "Enum/EventType.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "outside/Arena.h"
#include "outside/ClimbTower.h"

MODULE(Events, Arenas) {
  Event_Is({ALLIANCE_EVENT_ARENA_FIGHT, ALLIANCE_EVENT_ARENA_AWARD},
           {.asks = {}, .open = [](int type) { Util_JumpCmdStr(Event_Row(type).GetChar("Hyperlink")); }});
  const auto ranksShownExternally = [](int) {};  // Event_RankListAck passes the ranks to the external pages
  Event_Is({SOLO_EVENT_PVP_ARENA}, {.asks = {}, .open = [](int) { Arena_MainList(); }, .showRanks = ranksShownExternally});
  Event_Is({SOLO_EVENT_TOWER}, {.open = [](int) { ClimbTower_ReqTowerPageInfo(); }, .showRanks = ranksShownExternally});
  Event_Is({SOLO_EVENT_USER_GROUP_ARENA}, {.asks = {},
                                           .open = [](int) { PersonArena_Hall_Open(); },
                                           .hasReward = [](int) { return PersonArena_Hall_HasTeam(); }});
  Event_Is({SOLO_EVENT_USER_GROUP_ARENA_REWARD}, {.asks = {}, .open = [](int) { PersonArena_Hall_Open(); }});
}
