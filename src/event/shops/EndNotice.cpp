/*
 * Searches for an event that ends soon and still has something for the player, and opens at most
 * one reminder per call. Owned items of all listed events are checked first, then unclaimed chests
 * of four fixed types. EndsSoon filters the types, OwnedItems or ReachedChests collects what to
 * show, and Remind opens the page. Remind records a type only after its page has opened, so a type
 * with nothing to show stays eligible for a later call.
 */
#include "event/shops/EndNotice.h"

#include <algorithm>
#include <set>

#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/Task.h"
#include "UISystem/ItemRow.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Jump.h"
#include "event/AwardSteps.h"
#include "event/EventPage.h"
#include "gamestate/MainCityState.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_ShowExchangeNotice";
// Both kinds of reminder share this set: a type that has reminded about items won't remind about
// chests as well.
Kept<std::set<int>> reminded;

bool EndsSoon(int type) {
  constexpr int64_t kDay = 24 * 3'600'000;
  // The order matters: the event's info is dereferenced only once the event is known to be open.
  // With 23 hours left the result is true, with 25 hours false; an end time that has already
  // passed counts as soon.
  return Event_ShowExchangeNotice(type) && Event_IsEventOpened(type) &&
         Event_Times(*Event_GetSimpleEventInfo(type)).ends - GetCurrServerTime() <= kDay;
}

ItemList OwnedItems(int type) {
  ItemList items;
  // The column holds item IDs separated by '#'. Items that the player lacks are dropped: for
  // "12#34" with none of 12 and three of 34, the result is just {34, 3}. An empty result later
  // makes Remind refuse.
  for (const std::string& item : Split(Event_Row(type).GetChar("Recycling_Tips"), '#'))
    if (const int64_t count = Util_GetItemCount(ToInt(item))) items.push_back({ToInt(item), count});
  return items;
}

void Add(ItemList& items, const ItemList& more) { items.insert(items.end(), more.begin(), more.end()); }

// Returns the contents of chests that the player has reached but not claimed, the best first. Donation events have no chests
// on a reward track, but rewards for donated points.
ItemList ReachedChests(int type) {
  if (type == SOLO_EVENT_DONATE || type == SOLO_EVENT_GUERBANG_2020)
    return Donation_Steps(*Event_Data(type).donation).Claimable();
  ItemList items;
  const protocol::TurntableQuestList& track = *Event_Data(type).quests;
  // Runs from the last chest to the first. With 50 points and unclaimed chests at 20, 40 and 60,
  // it adds the items of the chest at 40, then those of the chest at 20.
  const auto addTrack = [&](const auto& chests) {
    for (auto chest = chests.rbegin(); chest != chests.rend(); ++chest)
      if (chest->point() <= track.curpoint() && chest->status() == AWARD_UNRECEIVE) Add(items, chest->items());
  };
  // The senior chests count only if the senior track is active, and they go before the normal ones
  // so that their items lead the panel.
  if (track.senior() == 1) addTrack(track.seniorchests());
  addTrack(track.chests());
  return items;
}

void GoTo(int type) {
  UI_ClosePageLayerByName(kPage);
  // This type takes its destination from the table instead of from its type number.
  if (type == SOLO_EVENT_BLACK_FRIDAY) return Util_JumpCmdStr(Event_Row(type).GetChar("Hyperlink"));
  Event_GotoByType(type);
}

// Returns the color of the banner for a reminder about chests.
Color TintOf(int type) {
  // White as a tint leaves the banner's own colors as they are; it is also the default of Remind.
  constexpr Color kGold{0xD0, 0xB2, 0x61}, kBlue{0x69, 0x88, 0xC6}, kOwn{255, 255, 255};
  if (type == SOLO_GOLDEN_AGE) return Event_Data(type).quests->senior() == 1 ? kGold : kBlue;
  return type == SOLO_EVENT_DONATE || type == SOLO_EVENT_GUERBANG_2020 ? kBlue : kOwn;
}

bool Remind(int type, const ItemList& items, std::string_view line1, std::string_view line2, Color tint = {255, 255, 255}) {
  constexpr int kPlaces = 5;
  constexpr double kStep = 105;
  // False tells the caller to try the next event. Nothing has been opened or remembered at this
  // point, so the type keeps its chance.
  if (items.empty() || UI_HasPageLayer(kPage)) return false;
  const Page page = UI_OpenPage(kPage);
  UI_CloseOnTouch(page, "Cancel");
  Event_ShowHead(page, type);
  UI_Find(page, "Banner").setColor(tint);
  Say(page, "Cancel", "LC_COMMON_Cancel");
  Say(page, "Go", "LC_COMMON_Position");
  OnTouch(page, "Go", [type] { GoTo(type); });
  Say(page, "Line1", line1);
  Say(page, "Line2", line2);
  const Node panel = UI_GetNode(page, "Items");
  UI_ShowFirstItems(panel, items, "");
  // Centres on five places at most: two items are centred as two, eight as five.
  UI_CentreItems(panel, std::min<int>(items.size(), kPlaces), kStep);
  Event_UpdateExchangeNoticeTime(type);
  return true;
}
}  // namespace

bool Event_ShowExchangeNotice(int type) { return !reminded->contains(type); }
void Event_UpdateExchangeNoticeTime(int type) { reminded->insert(type); }

// If the player is neither in the city nor on the world map, or has another notice open, the reminder appears at the next
// visit to the city.
void Event_ShowExchangeEventEndNotice() {
  const int scene = GetGameLogicManager().GetCurrentStateType();
  const bool isAtHand = scene == enGameState_MainCity || scene == enGameState_WildMap;
  // Tested before anything else, so the flag is set without knowing whether a reminder is due; the
  // search happens when this function is called again.
  if (!isAtHand || UI_HasPageLayer("UI/KingProtectNotice")) return gamestate_maincitystate_SetNeedPopupEventEndNotice(true);
  if (GetSenateBuildLevel() < GetConstInt("Minimum_activity_level")) return;
  for (const EventRecord& event : Event_List())
    if (EndsSoon(event->type()) &&
        Remind(event->type(), OwnedItems(event->type()), "LC_EVENT_Redemption_Tips_1", "LC_EVENT_Redemption_Tips_2"))
      return;
  // The order of the types is their priority, as the first one that opens a page ends the search.
  // EndsSoon has to stay in front of ReachedChests, which dereferences the event's data.
  for (int type : {SOLO_BATTLE_PASS, SOLO_GOLDEN_AGE, SOLO_EVENT_DONATE, SOLO_EVENT_GUERBANG_2020})
    if (EndsSoon(type) &&
        Remind(type, ReachedChests(type), "LC_EVENT_Bacchus_Festival_7", "LC_EVENT_Bacchus_Festival_6", TintOf(type)))
      return;
}
