/*
 * Fills and opens the event page that lists the Golden Age's rewards. GoldenAge_PaintAwards draws
 * the tabs, makes or removes room for the titan preview, writes the points and then shows the
 * reward track, whose unlock button leads to the priority. Event_GoldenAge_OpenAward opens the
 * page only while the event runs, its message has arrived and the page isn't open yet.
 */
#include "Enum/EventType.h"
#include "Titan/Roster.h"
#include "UISystem/ItemInfo.h"
#include "event/AwardTrack.h"
#include "event/newcomer/GoldenAge.h"
#include "event/newcomer/GoldenAgePages.h"
#include "event/newcomer/GoldenAgePriority.h"
#include "protobuf/draw3.pb.h"

namespace {
// Shows the titan whose fragments are rewards in the second column, if the player doesn't have it yet. The list of rewards
// becomes smaller to make room.
void ShowPreview(const Page& page) {
  constexpr int kTitan = 10, kPreview = 4613;
  const Node preview = UI_GetNode(page, "Preview"), top = UI_GetNode(page, "Top");
  const ListView list = UI_GetListView(page, "List");
  const bool shown = !Titan_GetOwnTitanData(kTitan);
  preview.setVisible(shown);
  const double room = shown ? preview.getContentSize().height : 0;
  // Both sums start from the original layout, not from the current values, so painting repeatedly
  // doesn't push the controls further down. With a room of 0 they restore the layout.
  top.setPositionY(top.getLayoutPosition().y - room);
  list.setContentSize(list.GetOrigSize().width, list.GetOrigSize().height - room);
  Say(preview, "Text1", "LC_EVENT_NewGoldenAge_Text1");
  Say(preview, "Text2", "LC_EVENT_NewGoldenAge_Text2");
  UI_GetNode(preview, "Show").setIntUserData(kPreview);
  OnTouch(preview, "Show", [](const Node& button) {
    Util_ShowItemInfo(button, "(" + GetGameTextChar("LC_COMMON_Golden_age_sevenss") + ") ");
  });
}
}  // namespace

void GoldenAge_PaintAwards(const EventPage& page) {
  GoldenAge_ShowTabs(page, kGoldenAwards);
  ShowPreview(page);
  Write(page, "Points", std::to_string(page.data().quests->curpoint()));
  AwardTrack_Show(page,
                  {.unlockCaption = GetGameTextChar("LC_COMMON_Unlock"), .unlock = Event_GoldenAge_OpenSpecialPriority});
}

void Event_GoldenAge_OpenAward() {
  if (Event_HasEventByType(SOLO_GOLDEN_AGE) && Event_GoldenAge_GetMsg() && !UI_HasPageLayer(kGoldenAwardPage))
    EventPage_Open(SOLO_GOLDEN_AGE);
}
