/*
 * Paints the donation panel of the seven-day event and its page of chests, and computes the red
 * point for both. The donation data comes from the event's shared record, while the levels that
 * the player has seen are kept here and reported back to the server. A level has two conditions:
 * all players together must reach its total, and the player's own points must reach a personal
 * limit. The ranking opens when the server answers the request that the panel's button sends.
 */
#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Effect.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/ChestPage.h"
#include "event/Donation.h"
#include "event/Ranks.h"
#include "event/newcomer/SevenDaysTasks.h"
#include "protobuf/event3.pb.h"

using protocol::AMChest;
using protocol::EventDonateInfo;

namespace {
constexpr int kType = SOLO_EVENT_CHRISTMAS_SEVEN_DAY;

struct State {
  Held<protocol::EventChestReadList> m_seen;  // one entry for each level that the player has seen
  int m_seenBefore = 0;  // the size of m_seen when the page of chests was opened; higher levels are marked as new
  Wanted m_ranksRequest;
} state;

const EventDonateInfo& Donation() { return *Event_Data(kType).donation; }
bool IsReached(const AMChest& level) { return Donation().totalpoint() >= level.totallimit(); }  // by all players together

void RequestRanks() { Request(DONATE_EVENT_RANK_REQ, protocol::CommOption(), state.m_ranksRequest); }

// Tells the server that the player has seen the reached levels, so that they are marked as new only once.
void MarkLevelsSeen() {
  // Before the server's list has come, nobody knows which levels were seen, so nothing is
  // reported.
  if (!state.m_seen) return;
  int last = 0;
  // Finds the highest reached level. With total limits of 100, 200 and 300 and 250 points, this is
  // 2; if none is reached it stays 0.
  for (const AMChest& level : Donation().list())
    if (IsReached(level)) last = std::max(last, level.level());
  // Sends only if the list would grow, so repainting the page doesn't repeat the request.
  if (last <= state.m_seen->read_size()) return;
  protocol::EventChestReadList& seen = state.m_seen.edit();
  while (seen.read_size() < last) seen.add_read(1);
  // Type 1 reports seen levels; the request that reads them uses type 0.
  seen.set_optype(1);
  Packet_Full(EVENT_CHEST_NEW_REQ, seen);
}

void PaintChests(const EventPage& page) {
  // Taken only on opening, because MarkLevelsSeen lengthens m_seen at the end of each paint. With
  // 1 level seen and 3 reached, levels 2 and 3 are new and flash in the first paint; in the next
  // one they are still new but no longer flash.
  if (page.cause == kPageOpened) state.m_seenBefore = state.m_seen->read_size();
  std::vector<ChestLevel> levels;
  for (const AMChest& level : Donation().list()) {
    const bool canBeNew = state.m_seen && IsReached(level);
    levels.push_back({.id = level.level(),
                      .number = level.level(),
                      .own = Donation().minepoint(),
                      .need = level.userlimit(),
                      .claimed = level.status() != AWARD_UNRECEIVE,
                      .items = level.items(),
                      .locked = !IsReached(level),
                      .isNew = canBeNew && level.level() > state.m_seenBefore,
                      .flashes = canBeNew && level.level() > state.m_seen->read_size()});
  }
  ChestPage_Show(page, levels,
                 {.title = "LC_EVENT_Christmas_Donation_Name",
                  .helpTitle = "LC_EVENT_Christmas_Donation_Name",
                  .help = "LC_EVENT_Christmas_Donation_D",
                  .points = "LC_EVENT_Christmas_Donation_1",
                  .claim = Donation_Claim});
  // Must follow the loop above, which compares the levels with the list as it was before it grows.
  MarkLevelsSeen();
}
}  // namespace

bool Event_CheckRedPoint() {
  // A new level counts even if its reward is already claimed, but both point limits must be met in
  // either case.
  return std::ranges::any_of(Donation().list(), [](const AMChest& level) {
    const bool isNew = state.m_seen && level.level() > state.m_seen->read_size();
    return IsReached(level) && Donation().minepoint() >= level.userlimit() && (level.status() == AWARD_UNRECEIVE || isNew);
  });
}

void SevenDays_PaintDonation(const EventPage& page) {
  const Node panel = UI_GetNode(page, "Donation");
  const EventDonateInfo& donation = Donation();
  UI_LastingEffect(UI_GetNode(panel, "Gift"), "UI_Xmas_gift.bin");
  UI_ShowChestGlow(UI_GetNode(panel, "Glow"), Event_CheckRedPoint());
  Show(panel, "Red", Event_CheckRedPoint());
  Say(panel, "Donate", "LC_COMMON_Olympus_donate");
  Write(panel, "Price", Whole(donation.item().amount()));
  Write(panel, "Points", GetGameTextChar("LC_EVENT_Christmas_Donation_1") + ":" + std::to_string(donation.minepoint()));
  Write(panel, "Level", std::to_string(donation.curlv()));
  Write(panel, "Owned", Whole(Util_GetItemCount(donation.item().id())));
  Write(panel, "Progress", Whole(donation.curlvpoint()) + "/" + Whole(donation.lvpoint()));
  UI_GetLoadingBar(panel, "Bar").setPercent(Percent(donation.curlvpoint(), donation.lvpoint()));
  // Only sends the request; the ranking opens in the handler of the response.
  OnTouch(panel, "Ranks", RequestRanks);
  OnTouch(panel, "Chests", Event_DonateAward);
}

void Event_DonateAward() { EventPage_Open(kChestPage, kType, PaintChests); }
void Event_DonateRank(const RankInfos& ranks) {
  Ranks_Open({.title = GetGameTextChar("LC_EVENT_Christmas_Donation_Name"), .ranks = ranks});
}

void Event_DONATE_EVENT_RANK_ACK(const protocol::EventDonateRank& ranks) {
  // A ranking that the player didn't ask for opens nothing.
  if (Answered(state.m_ranksRequest)) Event_DonateRank(ranks.ranklist());
}
void Event_EVENT_CHEST_NEW_ACK(Held<protocol::EventChestReadList> seen) {
  // The message carries an event type, and lists of other events must not replace this one.
  if (seen->eventtype() != kType) return;
  state.m_seen = seen;
  Event_Came(kType, EVENT_CHEST_NEW_ACK);
}

MODULE(Events, SevenDaysDonation) {
  state = {};
  HANDLE(DONATE_EVENT_RANK_ACK, Event_DONATE_EVENT_RANK_ACK);
  HANDLE(EVENT_CHEST_NEW_ACK, Event_EVENT_CHEST_NEW_ACK);
}
