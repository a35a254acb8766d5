/*
 * Draws one shared event page for three chests and looks up what differs between them in the table
 * kChests. The event type is the key: ChestOf turns it into the table row that supplies the tabs,
 * the store and the chest picture. Details enter through Event_TreasureLotteryCacheData, which
 * keeps each under the type of its tab. Paint later reads the detail from the page and lets
 * ShowWay fill the rows that explain how to score. Choose requests the detail of a tab before it
 * opens the page for that tab.
 */
#include "event/ranks/TreasureChests.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/MainCity.h"
#include "Halidom/Treasures.h"
#include "UISystem/Tips.h"
#include "core/City.h"
#include "core/Module.h"
#include "event/Points.h"
#include "event/ranks/PairedEvents.h"
#include "event/ranks/PairedRanks.h"
#include "protobuf/event.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_Treasure_Lottery1";

struct Chest {
  EventPair events;
  int store;
  std::array<int, 2> draws;  // IDs of the ways to score that are draws from this chest
  std::string_view picture;
};
// The order matters: ShowWay takes place 1 for the daily event, and Event_TreasureLotteryCacheData
// uses index 0 for tab 1.
constexpr EventPair Pair(int total, int daily) {
  return {{{total, "LC_EVENT_Treasure_quest"}, {daily, "LC_EVENT_Bacchus_Festival_XXS"}}};
}
// The order of the rows is the numbering of the chests: chest 1 is kChests[0].
constexpr Chest kChests[] = {{Pair(SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY, SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY_DAILY),
                              SPECIAL_EVENT_WORLDCUP_EXCHANGE,
                              {261, 262},
                              "Halidom_Box_2_1.png"},
                             {Pair(SOLO_EVENT_HALIDOM_3_CHEST_TOTAL_PAY, SOLO_EVENT_HALIDOM_3_CHEST_TOTAL_PAY_DAILY),
                              SOLO_EVENT_EXCHANGE_2,
                              {282, 283},
                              "Halidom_Box_3_1.png"},
                             {Pair(SOLO_EVENT_HALIDOM_4_CHEST_TOTAL_PAY, SOLO_EVENT_HALIDOM_4_CHEST_TOTAL_PAY_DAILY),
                              SOLO_EVENT_EXCHANGE_5,
                              {284, 285},
                              "Halidom_Box_4_1.png"}};

// Compares the type with both tabs of the chests. A type that belongs to none gets the first
// chest, so the reference is always valid.
const Chest& ChestOf(int type) {
  const auto found = std::ranges::find_if(
      kChests, [=](const Chest& chest) { return chest.events.tabs[0].type == type || chest.events.tabs[1].type == type; });
  return found == std::end(kChests) ? kChests[0] : *found;
}

// Returns the picture with the stars of the treasures that a way to score is about; "" for none.
std::string StarsOf(int effect) {
  // Numbers below 1 have no picture. Effect 268 gives star 2 and effect 281 gives star 5, but 270
  // to 276 give 0 or less and so no stars.
  const auto star = [](int number) { return number < 1 ? "" : "ui_icon_star_" + std::to_string(number) + ".png"; };
  if (effect >= 267 && effect <= 269) return star(effect - 266);
  if (effect >= 270 && effect <= 281) return star(effect - 276);
  if (effect == 286) return star(6);
  if (effect == 287 || effect == 288) return "ui_icon_Redstar_" + std::to_string(effect - 285) + ".png";
  return "";
}

void ShowWay(const Node& row, const protocol::EventParamInfo& way, int type) {
  const Chest& chest = ChestOf(type);
  const int effect = way.effectid();
  // In the event for the whole time, all ways count as draws. In the daily event, just the two
  // effects in chest.draws do; the others get the general picture and perhaps stars.
  const bool daily = chest.events.PlaceOf(type) == 1, draws = !daily || TableFind(chest.draws, effect);
  const std::string stars = draws ? "" : StarsOf(effect);
  UI_GetImageView(row, "Icon").loadTexture(draws ? chest.picture : "ui_button_Hali.png");
  UI_GetImageView(row, "IconSmall").loadTexture(stars);
  Show(row, "IconSmall", !stars.empty());
  Show(row, "Extra", !draws && effect >= 263 && effect <= 265);
  // This is an integer division: a parameter of 100 is shown as 10.
  Write(row, "Draws", std::to_string(way.effectparam() / 10));
  // Outside the daily event, a parameter of 1 or less hides the number, which would read 0.
  Show(row, "Draws", draws && (daily || way.effectparam() > 1));
}

// Does nothing if the event of that tab isn't there. The page opens in the callback, after the
// detail was requested.
void Choose(int type) {
  if (Event_HasEventByType(type)) Event_Ask(type, {AskDetail}, [type] { EventPage_Open(type); });
}

void Paint(const EventPage& page) {
  const Chest& chest = ChestOf(page.type);
  const protocol::ProEventDetailInfo& detail = *page.data().detail;
  PairTabs_Show(page, chest.events, Choose);
  Say(page, "Ranks", "LC_EVENT_EVENT_view_ranking");
  Say(page, "Shop", "LC_EVENT_sign_in_gift_text2");
  Say(page, "Go", "LC_COMMON_Position");
  OnTouch(page, "Ranks", [type = page.type] { PairedRanks_Ask(type); });
  OnTouch(page, "Shop", [store = chest.store] { Event_GotoByType(store); });
  OnTouch(page, "Go", [type = page.type] { Halidom_ListReq(type); });
  // A repaint fills the same list again, so the old rows must go first. The calls below append in
  // the order in which the rows appear.
  UI_GetListView(page, "List").removeAllItems();
  Points_AddStanding(page, detail, true);
  Points_AddWays(page, detail.info(), "LC_EVENT_EVENT_title_how_to_score", ShowWay);
  Points_AddChests(page, detail);
}

// Below building level 2, the player gets a tip instead of the page.
void Open(int type) {
  constexpr int kLeast = 2;
  if (Util_getMainCityBuildingLvByType(MainCity_Type_ArtGallery) < kLeast) return Tip("LC_EVENT_EventCalendar_Alert");
  EventPage_Open(type);
}
}  // namespace

// Chest 2 with tab 1 selects kChests[1].events.tabs[0]. A tab other than 1 means the daily event,
// and a chest number outside the table is ignored.
void Event_TreasureLotteryCacheData(const Held<protocol::ProEventDetailInfo>& detail, int tab, int chest) {
  if (chest < 1 || chest > std::ssize(kChests)) return;
  Event_Keep(kChests[chest - 1].events.tabs[tab != 1].type, GET_EVENT_DETAIL_ACK, &EventData::detail, detail);
}
void Event_EventTreasureLotteryOpen() {
  if (g_eventEventDetail) Open(g_eventEventDetail->info().type());
}

MODULE(Events, TreasureChests) {
  for (const Chest& chest : kChests)
    Event_Is({chest.events.tabs[0].type, chest.events.tabs[1].type},
             {.page = kPage, .paint = Paint, .open = Open, .showRanks = PairedRanks_Open});
}
