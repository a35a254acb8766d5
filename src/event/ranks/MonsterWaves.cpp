// The event in which monsters attack in waves.
#include "Enum/EventType.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/ranks/MapEnemies.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"

namespace {
void Paint(const EventPage& page) {
  // Needs the wave data, which is why AskWaves is among the `asks` of this event below.
  const protocol::PVEEventInfo& waves = *g_PVEEventInfo;
  Say(page, "Tips", "LC_EVENT_EVENT_title_tips");
  Say(page, "Waves", "LC_EVENT_EVENT_Mobs");
  UI_GetTextBMFont(page, "NextWave").startTimer(GetSecondsLeft(waves.nextfreshtime()));
  Write(page, "Kills", GetGameTextChar("LC_EVENT_EVENT_Mobs_2") + "：" + std::to_string(waves.killnum()));
  // Shows the progress as a fraction: wave 3 of 10 ends in "3/10".
  Write(page, "Wave",
        GetGameTextChar("LC_EVENT_EVENT_Monster_siege_6") + std::to_string(waves.curwave()) + "/" +
            std::to_string(waves.maxwave()));
  UI_GetListView(page, "List").removeAllItems();
  AddText(page, "List", "Body", GetGameTextChar(page.row().GetChar("Desc")));
}
}  // namespace

MODULE(Events, MonsterWaves) {
  // When the event stops, the data is emptied before the menu bar is refreshed, so that the bar no
  // longer finds waves. Emptying it also makes AskWaves request it for the next event.
  Event_Is({SOLO_EVENT_PVE}, {.asks = {AskWaves, AskDetail}, .page = "UI/Event_monster", .paint = Paint, .stopped = [](int) {
                                g_PVEEventInfo = {};
                                MainMenuBar_RefreshMonterPanle();
                              }});
}
