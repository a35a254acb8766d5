/*
 * Keeps the latest data about three kinds of enemies on the world map and shows the reward for a
 * hit on the boss. The handlers for the invasion, the waves and the boss store the message in a
 * global, refresh the parts of the UI that depend on it, and report it with Event_Came. The
 * EventAsk constants name the request and the response for the same data, and treat a filled
 * global as data that is already here. The kill reward is stored for other code to read.
 */
#include "event/ranks/MapEnemies.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Monster.h"
#include "SceneMap/tile/OtherEnemy.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "host/Actions.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"
#include "protobuf/map2.pb.h"

Held<protocol::PersianInvasionStatusNtf> g_PersianInvasionStatusNtf;
Held<protocol::MonsterEventInfo> g_MonsterEventInfo;
Held<protocol::PVEEventInfo> g_PVEEventInfo;
Held<protocol::MonsterReward> g_MonsterKillReward;

namespace {
// The server expects the ID of the event here, so the type is translated first. The invasion
// request carries neither.
void AskForEvent(int request, int type) { Packet_Number(request, Event_GetIDByType(type)); }
}  // namespace
const EventAsk AskInvasion{PERSIAN_INVASION_STATUS_REQ, PERSIAN_INVASION_STATUS_NTF,
                           [](int) { Packet_Cmd(PERSIAN_INVASION_STATUS_REQ); },
                           [] { return bool(g_PersianInvasionStatusNtf); }};
const EventAsk AskBoss{MONSTER_EVENT_REQ, MONSTER_EVENT_NTF, [](int type) { AskForEvent(MONSTER_EVENT_REQ, type); },
                       [] { return bool(g_MonsterEventInfo); }};
const EventAsk AskWaves{PVE_EVENT_REQ, PVE_EVENT_NTF, [](int type) { AskForEvent(PVE_EVENT_REQ, type); },
                        [] { return bool(g_PVEEventInfo); }};

// The message is stored before the calls that follow, so that whatever they refresh or open finds
// the new status.
void Event_PersianInvasionStatusNtf(Held<protocol::PersianInvasionStatusNtf> invasion) {
  g_PersianInvasionStatusNtf = invasion;
  WaitingConnnect_End();
  WorldmapBuilding_RefreshOtherEnemyPage(OTHER_ENEMY_TYPE_PERSIAN, 0);
  Event_Came(ALLIANCE_EVENT_PERSIA, PERSIAN_INVASION_STATUS_NTF);
}
void Event_PVEEventNtf(Held<protocol::PVEEventInfo> waves) {
  g_PVEEventInfo = waves;
  MainMenuBar_RefreshMonterPanle();
  Event_Came(SOLO_EVENT_PVE, PVE_EVENT_NTF);
}
void Event_MonsterEventNtf(Held<protocol::MonsterEventInfo> boss) {
  g_MonsterEventInfo = boss;
  MainMenuBar_RefreshMonterPanle();
  Event_Came(SOLO_EVENT_MONSTER, MONSTER_EVENT_NTF);
}
void Event_MonsterKillRewardNtf(Held<protocol::MonsterReward> reward) { g_MonsterKillReward = reward; }

// A reward without items shows nothing, because `items(0)` needs at least one entry. Further items
// aren't shown.
void Event_MonsterHurtRewardNtf(const protocol::MonsterReward& reward) {
  if (reward.items().empty()) return;
  Event_ShowItem(GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_EVENT_World_BOSS_11"), {reward.hurthp()}),
                 reward.items(0).id());
}

void Event_ShowItem(const std::string& text, int itemID) {
  const Page page = UI_CreatePageLayerByFileName("UI/Boss_hurtaward");
  UI_ShowItem(page, {itemID}, {.icon = "Icon", .tells = false});
  Write(page, "Text", text);
  // The callback closes the page by its name, so the player doesn't have to.
  zgame::PlayTimeline(page, false, [] { UI_ClosePageLayerByName("UI/Boss_hurtaward"); });
}

// With the globals emptied, the `isHere` checks of the three asks fail, and the data is requested
// again.
MODULE(Events, MapEnemies) {
  g_PersianInvasionStatusNtf = {};
  g_MonsterEventInfo = {};
  g_PVEEventInfo = {};
  g_MonsterKillReward = {};
  HANDLE(PERSIAN_INVASION_STATUS_NTF, Event_PersianInvasionStatusNtf);
  HANDLE(PVE_EVENT_NTF, Event_PVEEventNtf);
  HANDLE(MONSTER_EVENT_NTF, Event_MonsterEventNtf);
  HANDLE(MONSTER_KILL_REWARD_NTF, Event_MonsterKillRewardNtf);
  HANDLE(MONSTER_HURT_REWARD_NTF, Event_MonsterHurtRewardNtf);
}
