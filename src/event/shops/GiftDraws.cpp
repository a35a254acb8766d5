// Two events in which the player draws gifts. Each draw costs a ticket.
#include "Enum/EventType.h"
#include "UISystem/AwardBox.h"
#include "UISystem/Effect.h"
#include "core/Module.h"
#include "event/ChestBar.h"
#include "event/Draws.h"
#include "event/EventPage.h"
#include "event/Ranks.h"
#include "event/Rewards.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"

namespace {
// Paints what both events have in common: the tickets, the draw button, the preview of prizes and
// the effect. It reads the wheel data, so that must have arrived before either page is painted.
void PaintDraw(const EventPage& page, std::string_view effect) {
  // One call both shows the tickets and tells whether they suffice for a draw, which then decides
  // whether the button works.
  const bool enough = ShowTickets(page, page.data().wheel->item());
  Say(page, "Draw", "LC_EVENT_EVENT_Festival_Button");
  UI_GetButton(page, "Draw").setEnabled(enough);
  // Copies the type because the handler runs after this painting, when the reference to the page
  // may no longer be valid.
  OnTouch(page, "Draw", [type = page.type] { AskSingleDraw(type); });
  OnTouch(page, "Prizes", [prizes = GetItemList(page.row().GetChar("ItemPreview"))] {
    Event_OpenAwardBoxByID(prizes, GetGameTextChar("LC_EVENT_EVENT_Monster_siege_8"), "");
  });
  // Painting also happens on refreshes; without this check, each of them would start the lasting
  // effect again.
  if (page.cause == kPageOpened) UI_LastingEffect(UI_GetNode(page, "Effect"), effect);
}

void PaintGifts(const EventPage& page) {
  PaintDraw(page, "Snow.bin");
  const protocol::TurntableList& gifts = *page.data().wheel;
  Say(page, "Caption", "LC_EVENT_Halloween_4");
  Write(page, "Points", Short(gifts.curpoint()));
  // The bar gets the exact points, since the shortened text above is for display only.
  ChestBar_Show(UI_GetNode(page, "Chests"), PointChests_Of(gifts.chests()), gifts.curpoint());
}

void PaintJar(const EventPage& page) {
  PaintDraw(page, "Gifts.bin");
  // The handlers below capture this Held, so the ranking and the rewards they open belong to the
  // same detail as the points and rank shown.
  const Held<protocol::ProEventDetailInfo> detail = page.data().detail;
  Write(page, "Points", GetGameTextChar("LC_EVENT_EVENT_title_point") + std::to_string(detail->points()));
  Write(page, "Rank", GetGameTextChar("LC_EVENT_ENENT_my_rank") + std::to_string(detail->rank()));
  Say(page, "Ranks", "LC_EVENT_EVENT_view_ranking");
  OnTouch(page, "Ranks", [detail] { Event_RankOpen(detail->info().type(), detail->info().id()); });
  Say(page, "Rewards", "LC_EVENT_GVE_Achievement_button");
  OnTouch(page, "Rewards", [detail] { Event_AwardOpen(detail->info().rankrewards()); });
}
}  // namespace

MODULE(Events, GiftDraws) {
  // The requests match what the painters read: PaintGifts needs only the wheel, while PaintJar
  // also needs the detail. If a painter starts to use another field, its request has to be added
  // here.
  Event_Is({SPECIAL_EVENT_GIFT}, {.asks = {AskWheel}, .page = "UI/Event_LuckyDraw1", .paint = PaintGifts});
  Event_Is({SOLO_EVENT_ITEM}, {.asks = {AskWheel, AskDetail},
                               .tooEarly = "LC_ALERT_istana_not_open",
                               .page = "UI/Event_LuckyDraw2",
                               .paint = PaintJar});
}
