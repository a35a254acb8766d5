/*
 * Shows the kingdoms in the order of their ranking and sends the player's votes for them. The
 * common event page requests the list and calls Paint to draw it. A vote goes through
 * CheckCanVote, a confirmation and CheckCanVote again before it is sent. Its answer requests the
 * list anew, which EventHeavenVote_InfoAck stores before it tells the event page. Messages about
 * buffs take a separate path and are only kept in the two globals.
 */
#include "event/gifts/HeavenVote.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Description.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "event/Ranks.h"
#include "host/AccountData.h"
#include "outside/Mail.h"
#include "outside/Task.h"
#include "protobuf/common.pb.h"
#include "protobuf/event3.pb.h"

Held<protocol::LivableBuff> g_EventHeavenVote_MyServerBuffsInfo, g_EventHeavenVote_ServerBuffsInfo;

namespace {
constexpr int kType = SOLO_EVENT_LIVABLE_SERVER;
constexpr char kPage[] = "UI/Event_HeavenVote";

struct State {
  Held<protocol::LivableInfo> m_EventInfo;
  // Marks a vote that awaits its answer. Without one, EventHeavenVote_VoteAck shows no tip and
  // requests nothing.
  Wanted m_voteRequest;
} state;

void ShowNotice(std::string_view textKey) {
  MessageBox_CreateOne(GetGameTextChar(textKey), GetGameTextChar("LC_POPBOX_Titile_Notice"),
                       GetGameTextChar("LC_COMMON_Ok"));
}

// Returns whether the player can vote now, and shows a notice if not. This is checked again after the confirmation: the
// event may have ended in the meantime, or the last ballot may have been used.
bool CheckCanVote() {
  const EventRecord event = Event_GetSimpleEventInfo(kType);
  std::string_view problem;
  // Only the first problem found is shown. An event without a record counts as over, and testing
  // this first keeps Event_Times from reading an empty record. The end time itself is already too
  // late.
  if (!event || GetCurrServerTime() >= Event_Times(*event).ends) problem = "LC_ALERT_SIGNIN_IS_OVER";
  else if (!Event_IsEventOpened(kType)) problem = "LC_ALERT_playgame_not_open";
  else if (!Util_GetItemCount(g_EventHeavenVote_VoteItemID)) problem = "LC_EVENT_Servers_Vote_Fail_Tip";
  if (!problem.empty()) ShowNotice(problem);
  return problem.empty();
}
void SendVote(int server) {
  if (!CheckCanVote()) return;
  protocol::LivableReq vote;
  vote.set_serverid(server);
  // Each confirmation sends one vote, however many ballots the player has.
  vote.set_ticknum(1);
  Request(LIVABLE_VOTE_REQ, vote, state.m_voteRequest);
}
void Vote(int server) {
  if (!CheckCanVote()) return;
  MessageBox_Ask(
      GetGameTextChar("LC_EVENT_Servers_Vote_Button_Tip"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok",
      [server] { SendVote(server); }, true);
}

bool IsOwn(const protocol::ProRankInfo& server) { return server.serverid() == GetAccountData().GetHomeServerID(); }

// The server sends a player for each kingdom, whose portrait appears next to the kingdom's number.
void ShowServer(const Node& row, const protocol::ProRankInfo& server) {
  RankRow_Show(row, server);
  // Written after RankRow_Show, so that the kingdom's number wins over any name which that call
  // puts there.
  Write(row, "Name", std::to_string(server.serverid()));
  Say(row, "Vote", "LC_EVENT_Servers_Vote_Button");
  // Keeps only the ID, because server is a copy that ends with its turn of the loop in ShowList.
  OnTouch(row, "Vote", [id = server.serverid()] { Vote(id); });
}

void ShowList(const EventPage& page) {
  const ListView list = UI_GetListView(page, "List");
  const Node own = UI_GetNode(page, "OwnServer");
  list.removeAllItems();
  own.setVisible(false);
  // Each entry is copied, because its rank is overwritten below.
  for (protocol::ProRankInfo server : state.m_EventInfo->ranklist()) {
    // The separate row is filled while the entry still has the rank from the server. Only the
    // first match fills it, so a second entry for the home kingdom would just add a row to the
    // list.
    if (IsOwn(server) && !own.isVisible()) {
      own.setVisible(true);
      ShowServer(own, server);
    }
    // Rows are numbered by their place in the list: with two rows present, the next one gets rank
    // 3.
    server.set_rank(list.getItemsCount() + 1);
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    ShowServer(row, server);
    Show(row, "Own", IsOwn(server));
    Show(row, "Go", !IsOwn(server));
    UI_GetNode(row, "Go").setStringUserData("511#511#" + std::to_string(server.serverid()));
    OnTouch(row, "Go", Mail_Main_List_EventGoTo);
    // Lets ScrollToOwn find the row by its kingdom.
    row.setIntUserData(server.serverid());
  }
}

// If the home kingdom isn't in the list, the list stays where it is.
void ScrollToOwn(const Page& page) {
  const ListView list = UI_GetListView(page, "List");
  for (const Node& row : list.getItems())
    if (row.getIntUserData() == GetAccountData().GetHomeServerID()) return list.scrollToShow(row);
}

void Paint(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_Servers_Vote");
  Say(page, "Short", "LC_EVENT_Servers_Vote_Des");
  Say(page, "ListTitle", "LC_EVENT_Servers_Vote_Rank_Title");
  Say(page, "RankTitle", "LC_ALLIANCE_rank_ranking");
  Say(page, "ServerTitle", "LC_CHAT_Button_nations");
  Say(page, "VotesTitle", "LC_EVENT_Servers_Vote_Number");
  Say(page, "TicketsTitle", "LC_EVENT_Servers_Vote_Remain");
  Write(page, "Tickets", Whole(Util_GetItemCount(g_EventHeavenVote_VoteItemID)));
  Write(page, "Watermark", Int2BinSymbol(GetTimeZone(true)));
  UI_HelpOnTouch(page, "Help", "LC_EVENT_Servers_Vote", "LC_EVENT_Servers_Vote_Detials");
  Say(page, "Buffs", "LC_EVENT_Servers_Vote_Buff_Button");
  UI_HelpOnTouch(page, "Buffs", "LC_EVENT_Servers_Vote_Buff_Title", "LC_EVENT_Servers_Vote_Buff_Des");
  Say(page, "More", "LC_EVENT_Servers_Vote_More");
  OnTouch(page, "More", [] { Task_Detail_OpenSwitchDetailPage(g_Task_List_Task2, 1); });
  ShowList(page);
  // The handler keeps a Page of its own, because the EventPage passed to Paint may be gone when
  // the button is touched.
  OnTouch(page, "ToOwn", [page = Page(page)] { ScrollToOwn(page); });
}
}  // namespace

void EventHeavenVote_OpenPage() {
  if (Event_HasEventByType(kType) && state.m_EventInfo) EventPage_Open(kType);
}
void EventHeavenVote_Refresh(const Page&) { EventPage_Refresh(kType); }

void EventHeavenVote_InfoAck(Held<protocol::LivableInfo> info) {
  // Stored before Event_Came reports the answer, because painting the page reads the list from the
  // state.
  state.m_EventInfo = info;
  Event_Came(kType, LIVEBLE_INFO_ACK);
  if (UI_HasPageLayer(kPage)) CommUIFunc_SetPageDisplayByName("UI/ui_bag", false);  // the player may come from there
}

// The response doesn't contain the new number of votes, so this requests the list again.
void EventHeavenVote_VoteAck() {
  if (!Answered(state.m_voteRequest)) return;
  TipsManager_ShowTips(GetGameTextChar("LC_EVENT_Servers_Vote_Success_Tip") + "!");
  Packet_Cmd(LIVABLE_INFO_REQ);
}

void EventHeavenVote_ServerBuffNtf(Held<protocol::LivableBuff> news) {
  constexpr int kOwnKingdom = 0;
  // Type 0 replaces the buffs of the home kingdom. Any other type goes to the second global, which
  // therefore holds only the latest such message.
  if (news->type() == kOwnKingdom) g_EventHeavenVote_MyServerBuffsInfo = news;
  else g_EventHeavenVote_ServerBuffsInfo = news;
}

MODULE(Events, HeavenVote) {
  state = {};
  g_EventHeavenVote_MyServerBuffsInfo = g_EventHeavenVote_ServerBuffsInfo = {};
  // The answer named in this pair must be the one that EventHeavenVote_InfoAck passes to
  // Event_Came.
  Event_Is({kType}, {.asks = {AskFor(LIVABLE_INFO_REQ, LIVEBLE_INFO_ACK)}, .page = kPage, .paint = Paint});
  HANDLE(LIVEBLE_INFO_ACK, EventHeavenVote_InfoAck);
  HANDLE(LIVABLE_VOTE_ACK, EventHeavenVote_VoteAck);
  HANDLE(LIVABLE_BUFF_NTF, EventHeavenVote_ServerBuffNtf);
}
