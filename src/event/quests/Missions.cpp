/*
 * Paints the page of an event with missions and a second page with its chests. Both read the same
 * quest list from the event's data, which must have arrived first. Claiming a mission plays an
 * effect on the main page, whose chest button opens the second page under the same event type.
 */
#include "event/quests/Missions.h"

#include "Enum/EventType.h"
#include "UISystem/Effect.h"
#include "core/Module.h"
#include "event/ChestPage.h"
#include "event/Quests.h"
#include "protobuf/draw3.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_Constellation";

void Paint(const EventPage& page) {
  constexpr int kMany = 15'000;
  const protocol::TurntableQuestList& list = *page.data().quests;
  Say(page, "Title", "LC_EVENT_Star_Festival_Name");
  Say(page, "Hint1", "LC_EVENT_Star_Festival_D_1");
  // The last hint appears from exactly 15,000 points; at 14,999 it is still the one before.
  Say(page, "Hint2", list.curpoint() >= kMany ? "LC_EVENT_Star_Festival_D_3" : "LC_EVENT_Star_Festival_D_2");
  UI_GetLoadingBar(page, "Bar").setPercent(Percent(list.curpoint(), list.maxpoint()));
  Write(page, "Score", std::to_string(list.curpoint()) + "/" + std::to_string(list.maxpoint()));
  Write(page, "Level", std::to_string(list.chestindex()));
  OnTouch(page, "Chests", [] { Event_ConstellationAward(); });
  UI_ShowChestGlow(UI_GetNode(page, "Glow"), Chest_CanClaim(page.type));
  // Quest_AddMissions adds rows, so the old ones must go first.
  UI_GetListView(page, "List").removeAllItems();
  Quest_AddMissions(page, page.type,
                    {.go = "LC_COMMON_Position", .open = "", .closes = true, .atClaim = Event_PlayConstellationUpPartical});
}

void PaintChests(const EventPage& page) {
  ChestPage_Show(page, ChestLevels_Of(*page.data().quests),
                 {.title = "LC_EVENT_Star_Festival_Name_Reward",
                  .helpTitle = "LC_EVENT_EVENT_title_tips",
                  .help = "LC_EVENT_Star_Festival_intro"});
}
}  // namespace

void Event_ConstellationAward(bool onlyIfOpen) {
  // With onlyIfOpen set, no page is opened.
  onlyIfOpen ? EventPage_Refresh(SOLO_EVENT_MISSION) : EventPage_Open(kChestPage, SOLO_EVENT_MISSION, PaintChests);
}
void Event_PlayConstellationUpPartical() {
  // The page may have been closed by the time the effect is due, and then nothing is played.
  if (const Page page = UI_GetPageLayerByName(kPage)) UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_PowerUp.bin");
}

MODULE(Events, Missions) {
  // The quests are among the asks because Paint dereferences them.
  Event_Is({SOLO_EVENT_MISSION}, {.asks = {AskQuests, AskDetail},
                                  .tooEarly = "LC_ALERT_istana_not_open",
                                  .page = kPage,
                                  .paint = Paint,
                                  .hasReward = Quest_CanClaim});
}
