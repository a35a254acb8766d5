/*
 * Fills the page of the dungeon event and starts or continues a run from it. The module registers
 * Paint and the needed requests with the shared event code, which opens and refreshes the page.
 * Each ROUGE_EVENT_ACK replaces eventInfo, and Paint reads the progress from there, not from the
 * record of the run. The buttons for a new or continued run lead to the requests in Roguelike.cpp.
 */
#include "event/dungeon/RunEntry.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Roguelike.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MessageBox.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "event/EventPage.h"
#include "event/Ranks.h"
#include "event/Rewards.h"
#include "event/dungeon/Run.h"
#include "outside/Material.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"

namespace {
constexpr int kType = SOLO_EVENT_ROUGE_LIKE;
constexpr ItemCount kTicket{17658, 1};  // the default if the tables define no ticket

// Separate from g_run, so the progress on this page survives when the data of a run is deleted.
Held<protocol::RougeEventInfo> eventInfo;

// Only the first item of the configured price counts. It is read again at each call, so the count,
// the price and the link to more tickets agree.
ItemCount Ticket() {
  const ItemList price = GetItemList(GetConstText("Roguelike_Ticket"));
  return price.empty() ? kTicket : price[0];
}

// Status 1 means that there is a run to continue, so the player must confirm before starting
// another. Otherwise the request is sent immediately.
void StartNewRun() {
  if (eventInfo->status() != 1) return Event_RoguelikeMain_NewFightReq();
  MessageBox_Ask(GetGameTextChar("LC_EVENT_Roguelike_120"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok",
                 Event_RoguelikeMain_NewFightReq);
}

void ShowRanks(int type) {
  Ranks_Open(
      {.title = Event_GetNameByType(type), .ranks = Event_Data(type).ranks->infos(), .scoreKey = "LC_EVENT_Roguelike_121"});
}

// Runs when the page opens and again at each refresh, so everything outside the check for
// kPageOpened must be repeatable.
void Paint(const EventPage& page) {
  const bool hasRun = eventInfo->status() == 1;
  Say(page, "Title", "LC_EVENT_Roguelike_name");
  const auto& rewards = page.event()->rankrewards();
  // Previews the items of the first rank group, or an empty list if there are no groups.
  UI_ShowFirstItems(page, rewards.empty() ? ItemList() : ItemList(rewards[0].items()), "");
  Write(page, "Tickets", std::to_string(Event_RoguelikeItemNum()));
  OnTouch(page, "MoreTickets", [] { Material_Single_OpenPage(Ticket().id); });

  Say(page, "New", "LC_POPBOX_Switch_Role_NewGame");
  Write(page, "Price", std::to_string(Ticket().count));
  OnTouch(page, "New", StartNewRun);
  Say(page, "Continue", "LC_MAP_Battle_Endbutton2");
  Show(page, "Continue", hasRun);
  OnTouch(page, "Continue", Event_RoguelikeMain_ContinueFightReq);
  // With a run, the text gets the current and last round, for example "4/30". Without one, a
  // different text takes no numbers.
  if (hasRun)
    Say(page, "Round", "LC_EVENT_Roguelike_5",
        {std::to_string(eventInfo->round()) + "/" + std::to_string(eventInfo->maxround())});
  else Say(page, "Round", "LC_EVENT_Roguelike_1");
  Say(page, "Total", "LC_EVENT_Roguelike_2", {eventInfo->totalround()});
  Say(page, "Best", "LC_EVENT_Roguelike_3", {eventInfo->hightestround()});
  Say(page, "Coins", "LC_EVENT_Roguelike_4", {Util_GetItemCount(ROGUELIKE_ITEM_ID)});

  Say(page, "RulesTitle", "LC_EVENT_EVENT_title_tips");
  // The listener and the rules don't change while the page is open, so they are set once. The list
  // is emptied first because AddText would add the rules to any that are left.
  if (page.cause == kPageOpened) {
    UI_SetOnTopListener(page, Event_RoguelikeRefreshRound);  // another page may have changed the state of the run
    UI_GetListView(page, "Rules").removeAllItems();
    AddText(page, "Rules", "Rule", GetGameTextChar("LC_EVENT_Roguelike_des"));
  }
  Say(page, "Ranks", "LC_EVENT_EVENT_view_ranking");
  OnTouch(page, "Ranks", [] { Event_RankOpen(kType, Event_GetIDByType(kType)); });
  Say(page, "Shop", "LC_EVENT_Exchange_Item");
  OnTouch(page, "Shop", [] { Event_GotoByType(SOLO_EVENT_ROUGE_LIKE_SHOP); });
  Say(page, "Rewards", "LC_EVENT_EVENT_Monster_siege_10");
  OnTouch(page, "Rewards", [] {
    // The details must belong to this event before its rewards are opened; otherwise the tap does
    // nothing.
    const protocol::EventInfo& event = Event_Data(kType).detail->info();
    if (event.type() == kType) Event_AwardOpen(event.rankrewards());
  });
}
}  // namespace

void Event_RoguelikeOpenReq() { Event_GotoByType(kType); }
void Event_RoguelikeOpen() { EventPage_Open(kType); }
void Event_RoguelikeRefresh() { EventPage_Refresh(kType); }
void Event_RoguelikeRefreshRound() { Packet_Cmd(ROUGE_EVENT_REQ); }
int64_t Event_RoguelikeItemNum() { return Util_GetItemCount(Ticket().id); }

// Stores the data before reporting its arrival, so a repaint that follows already shows the new
// progress.
void Event_RoguelikeOpenAck(Held<protocol::RougeEventInfo> info) {
  eventInfo = std::move(info);
  Event_Came(kType, ROUGE_EVENT_ACK);
}

MODULE(Events, RunEntry) {
  eventInfo = {};
  HANDLE(ROUGE_EVENT_ACK, Event_RoguelikeOpenAck);
  // The page relies on two requests: the event's details, and the progress, whose arrival is
  // reported by Event_Came with the same ROUGE_EVENT_ACK.
  Event_Is({kType}, {.asks = {Later(AskDetail), AskFor(ROUGE_EVENT_REQ, ROUGE_EVENT_ACK)},
                     .page = kRunEntryPage,
                     .paint = Paint,
                     .showRanks = ShowRanks});
}
