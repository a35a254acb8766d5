#include "outside/Arena.h"

#include "Enum/EventType.h"
#include "Enum/Fight.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "gamestate/DeviceEvents.h"
#include "core/LogoutCleanup.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

void Arena_Main_Open(bool) { NotAvailable(__func__); }
void Arena_Main_EventOpen(const protocol::SimpleEventInfo&) { NotAvailable(__func__); }
void Arena_MainList() { NotAvailable(__func__); }
void Arena_MainInfo() { Note(__func__); }
void Arena_Battle_RefreshList() { Note(__func__); }

void PersonArena_Hall_Open() { NotAvailable(__func__); }
bool PersonArena_Hall_HasTeam() { return false; }
int PersonArena_Hall_GetMyRankLv() { return 1; }
void PersonArena_Hall_BulletTextTest(const zgame::ChatMessage&) { Note(__func__); }
void PersonArena_Hall_PerClear() { Note(__func__); }
void PersonArena_RankPrize_PerClear() { Note(__func__); }

// No tower fight is ever skipped here, as the pages of the tower start none.
void ClimbTower_ReqTowerPageInfo() { Note(__func__); }
void ClimbTower_OpenRankPage() { NotAvailable(__func__); }
void ClimbTower_RefreshBottom() { Note(__func__); }
void ClimbTower_SetIsChallenging(bool) { Note(__func__); }
std::vector<ItemCount> ClimbTower_GetAwardList() { return {}; }
int ClimbTower_GetFightState() { return DEF_WIN; }
void ClimbTower_Reset() { Note(__func__); }

MODULE(Pages, Arena) {
  Event_Is({ALLIANCE_EVENT_ARENA_FIGHT, ALLIANCE_EVENT_ARENA_AWARD},
           {.asks = {}, .open = [](int type) { Util_JumpCmdStr(Event_Row(type).GetChar("Hyperlink")); }});
  Event_Is({SOLO_EVENT_USER_GROUP_ARENA, SOLO_EVENT_USER_GROUP_ARENA_REWARD},
           {.asks = {}, .open = [](int) { PersonArena_Hall_Open(); }, .hasReward = [](int) { return PersonArena_Hall_HasTeam(); }});
  Event_Is({SOLO_EVENT_PVP_ARENA}, {.asks = {}, .open = [](int) { Arena_MainList(); }});
  Event_Is({SOLO_EVENT_TOWER}, {.open = [](int) { ClimbTower_ReqTowerPageInfo(); },
                                .showRanks = [](int) { ClimbTower_OpenRankPage(); }});
  Logout_OnCleanUp(LogoutPlace::PersonArena_Hall, PersonArena_Hall_PerClear);
  Logout_OnCleanUp(LogoutPlace::PersonArena_RankPrize, PersonArena_RankPrize_PerClear);
  OnClosedByBackKey("UI/Arena_BattleArraySend", Arena_Battle_RefreshList);
}
