// Christmas: quests earn points. Rewards require points of the player and of all players. A store exchanges the items that
// the player has collected.
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/AwardSteps.h"
#include "event/Donation.h"
#include "event/EventTabs.h"
#include "event/QuestGrid.h"
#include "event/Quests.h"
#include "event/festival/FestivalStore.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/shop2.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_Christmas2019";
constexpr int kType = SOLO_EVENT_DONATE;
enum { kQuests = 1, kAwards, kStore };

void PaintQuests(const EventPage& page) {
  const Node panel = UI_GetNode(page, "Quests");
  Say(panel, "OwnTitle", "LC_EVENT_EVENT_my_glory_point");
  Write(panel, "Own", std::to_string(page.data().donation->minepoint()));
  Say(panel, "Tip", "LC_EVENT_Anniversary_22");
  if (const std::string& icon = page.row().GetChar("event_icon_display"); !icon.empty())
    UI_GetImageView(panel, "PointIcon").loadTexture(icon);
  if (page.cause == TURNTABLE_QUEST_LIST_NTF && page.data().quests->updatetype()) return;  // the quests haven't changed
  QuestGrid_Show(page, panel);
}

void PaintAwards(const EventPage& page) {
  AwardSteps_Show(UI_GetNode(page, "Rewards"), Donation_Steps(*page.data().donation),
                  {.title = "LC_EVENT_EVENT_reward",
                   .own = "LC_EVENT_chirsmas_14",
                   .common = "LC_EVENT_chirsmas_13",
                   .picture = "CHris_headBG.png",
                   .ownReached = {0xff, 0xf1, 0x52},
                   .commonReached = {0x65, 0xe4, 0xff},
                   .missing = {0xff, 0x6a, 0x6a}},
                  [](int level) { Donation_Claim(kType, level); });
}

void PaintStore(const EventPage& page) {
  FestivalStore_Show(page, "LC_STORE_Christmas_sell", [] { Event_GotoByType(SOLO_EVENT_PKG_SHOW_1); });
}

void Paint(const EventPage& page) {
  EventTabs_Show(page, {{.caption = "LC_QUEST_Quest", .panel = "Quests", .paint = PaintQuests},
                        {.caption = "LC_COMMON_Bonus", .panel = "Rewards", .paint = PaintAwards, .waits = Donation_CanClaim},
                        {.caption = "LC_EVENT_Exchange_Item", .panel = "Store", .paint = PaintStore, .asks = {AskStore}}});
  Show(page, "Background", !UI_GetNode(page, "Quests").isVisible());
}
}  // namespace

// Stores the items that an event shows, such as those that monsters drop. Only the events in kEvents use this message now.
void Event_Christmas2019_OnChristmasResItemAck(Held<protocol::RepeatedItemInfo> items) {
  constexpr int kEvents[] = {SOLO_EVENT_REBEL_TO_RES, SOLO_EVENT_SKIN_SELL_2, SOLO_EVENT_XUEXISI};
  // Closes the spinner, because no event waits for a list of another type.
  if (!TableFind(kEvents, items->eventtype())) return WaitingConnnect_End();
  Event_Keep(items->eventtype(), REBEL_TO_RES_ACK, &EventData::items, items);
  Answered();
}

MODULE(Events, Christmas) {
  Event_Is({kType}, {.asks = {Later(AskQuests), Later(AskDonation), AskDetail},
                     .tooEarly = "LC_ALERT_istana_not_open",
                     .page = kPage,
                     .paint = Paint,
                     .hasReward = [](int) { return Quest_CanClaim(kType) || Donation_CanClaim(kType); }});
  HANDLE(REBEL_TO_RES_ACK, Event_Christmas2019_OnChristmasResItemAck);
}
