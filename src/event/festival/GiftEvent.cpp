/*
 * Paints the page of the gift event and provides the calls that open it and request its data
 * again. The registration at the end ties the requests, the page and Paint to SOLO_EVENT_SEND.
 * EventSend_Open waits for the event's detail, because Paint reads its points, rank and rewards
 * from there.
 */
#include "event/festival/GiftEvent.h"

#include "Enum/EventType.h"
#include "core/Module.h"
#include "event/ChestBar.h"
#include "event/EventPage.h"
#include "event/Links.h"
#include "event/Points.h"
#include "event/Ranks.h"
#include "event/Rewards.h"
#include "event/festival/GiftList.h"
#include "protobuf/event.pb.h"
#include "shopbag/ShopBag.h"

namespace {
constexpr char kPage[] = "UI/Event_SendEventGift";
constexpr int kType = SOLO_EVENT_SEND;

void Paint(const EventPage& page) {
  if (page.cause == kPageOpened) UI_SetOnTopListener(page, EventSend_NeedRefresh);
  const Held<protocol::ProEventDetailInfo> detail = page.data().detail;
  const protocol::EventInfo& event = detail->info();
  Write(page, "Points", GetGameTextChar("LC_EVENT_EVENT_title_point") + std::to_string(detail->points()));
  Say(page, "RankTitle", "LC_EVENT_ENENT_my_rank");
  Write(page, "Rank", std::to_string(detail->rank()));
  Say(page, "Ranks", "LC_EVENT_EVENT_view_ranking");
  OnTouch(page, "Ranks", [id = event.id()] { Event_RankOpen(kType, id); });
  Say(page, "Rewards", "LC_EVENT_GVE_Achievement_button");
  // Captures the Held by value, because the handler runs after Paint has returned.
  OnTouch(page, "Rewards", [detail] { Event_AwardOpen(detail->info().rankrewards(), detail->info().pointlimit()); });
  // Hidden first, so that the button does not linger when the event has no links. Only the first
  // link is used.
  Show(page, "Go", false);
  if (const std::vector<std::string> links = Event_Links(page.row()); !links.empty())
    Event_ShowLink(UI_GetButton(page, "Go"), links[0]);

  // Both calls below append to this list, so without clearing it each repaint would double the
  // rows.
  UI_GetListView(page, "List").removeAllItems();
  Points_AddWays(page, event);
  GiftList_Add(page, page, {.side = kBagGoods, .giftsOf = kType});
  ChestBar_ShowFitting(page, PointChests_Of(event.rewards()), detail->points());
}
}  // namespace

void EventSend_Open() {
  if (Event_Data(kType).detail) EventPage_Open(kType);
}
void EventSend_NeedRefresh() {
  if (!UI_HasPageLayer(kPage)) return;
  for (const EventAsk& ask : Event_KindOf(kType).asks) ask.send(kType);
}

MODULE(Events, GiftEvent) { Event_Is({kType}, {.asks = {Later(AskPlayers), AskDetail}, .page = kPage, .paint = Paint}); }
