/*
 * Keeps the last received title lists and connects them to the shared title pages. A request to
 * open a page notes in m_userID who will get a title, and its answer stores the list and opens the
 * page for that player. Giving and dismissing both go through Give, whose answer clears the player
 * again. Normal and final temples have separate lists but share m_userID and the two pending
 * requests. The pages read the stored lists through callbacks, so a list must be stored before its
 * page opens or refreshes.
 */
#include "event/topbattle/Titles.h"

#include <algorithm>

#include "Enum/Royal.h"
#include "Olympus/TitlePages.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Session.h"
#include "event/topbattle/TempleKind.h"

using protocol::TitleInfo;
using TitleList = Held<protocol::TopBattleOverloardTitleAck>;

namespace {
struct State {
  TitleList m_titles, m_finalTitles;  // received last: of a normal temple, and of the final one
  int64_t m_userID = 0;               // the player who will get a title; 0: the pages only show the titles
  Wanted m_openRequest, m_giveRequest;
} state;

// Returns whether the player has this title. The account data doesn't say to which temple a title belongs, so the received
// list must name the player, too.
bool Holds(int titleID) {
  // Only the god lord's title is looked up in the final account data; other IDs, the agent's
  // included, use the normal data. A title in neither received list has the user ID 0 and so
  // doesn't match the player's account.
  const auto own = titleID == OVERLOARD_FINAL_TITLE_ID ? AccountData_GetMyFinalTopBattleTitleInfo()
                                                       : AccountData_GetMyTopBattleTitleInfo();
  return TableFind(own->titleid(), titleID) && TopBattle_PopMenuDetail_GetTitleInfo(titleID).userid() == Util_GetAccountID();
}
bool IsLord() { return Holds(OVERLOARD_TITLE_ID); }
bool IsGodLord() { return Holds(OVERLOARD_FINAL_TITLE_ID); }
// The lord can change all titles, the agent all except the agent's own.
bool CanChange(int titleID) { return IsLord() || (titleID != OVERLOARD_TITLE_AGENT && Holds(OVERLOARD_TITLE_AGENT)); }

// A userID of 0 takes the title away, as the Dismiss handlers do. Await comes before the send, so
// that the answer finds the request pending.
void Give(int command, int titleID, int64_t userID) {
  UI_ClosePageLayerByName("UI/Olympus_JobDetail");
  protocol::TopBattleSetOverloardTitleReq request;
  request.set_tileid(titleID);
  request.set_targetuid(userID);
  Await(command, state.m_giveRequest);
  Packet_Send(command, request);
}

// A userID of 0 or less only clears the stored player: -5 becomes 0, and nothing is sent.
// Otherwise the ID waits in m_userID until StoreTitles opens the page with it.
void AskToGive(int command, int64_t userID) {
  state.m_userID = std::max<int64_t>(userID, 0);
  if (state.m_userID) TopTemple_Ask<protocol::TopBattleOverloardTitleReq>(command, state.m_openRequest, {});
}

// Without a pending request, for example after a change of the titles, this only refreshes the open page.
void StoreTitles(int kind, TitleList& list, const TitleList& titles) {
  // This must come first, because the pages look up holders in the stored lists.
  list = titles;
  Answered(state.m_openRequest) ? TitlePages_Open(kind, state.m_userID) : TitlePages_Refresh(kind);
}
// An answer without a pending request changes nothing. With the player cleared, pages opened later
// only show the titles until AskToGive names someone again.
void FinishGiving(int kind) {
  if (!Answered(state.m_giveRequest)) return;
  state.m_userID = 0;
  TitlePages_Given(kind);
}
}  // namespace

void TopTemple_AskTitles() {
  // Drops a player left from a gift that was started but not finished; otherwise the page would
  // offer to give that player a title.
  state.m_userID = 0;
  TopTemple_Ask<protocol::TopBattleOverloardTitleReq>(TopTemple_Kind().askTitles, state.m_openRequest);
}
void TopBattle_PopMenuDetail_OpenTitleEmploy(int64_t userID) { AskToGive(TOP_BATTLE_GET_OVERLOARD_TITLE_REQ, userID); }
void TopBattle_PopMenuDetail_OpenTitleEmploy2(int64_t userID) {
  AskToGive(TOP_BATTLE_FINAL_GET_OVERLOARD_TITLE_REQ, userID);
}

// Searches the normal list first, then the final one. The result refers to a received list, so use
// it at once and don't keep it past the next answer.
const TitleInfo& TopBattle_PopMenuDetail_GetTitleInfo(int titleID) {
  for (const TitleList& titles : {state.m_titles, state.m_finalTitles}) {
    const auto title = std::ranges::find(titles->titlelist(), titleID, &TitleInfo::titleid);
    if (title != titles->titlelist().end()) return *title;
  }
  return TitleInfo::default_instance();
}

// Opens the page from the stored list without a request, so nothing happens until a first list has
// arrived.
void TopBattle_PopMenuDetail_OpenFunc2() {
  if (state.m_titles) TitlePages_Open(TITLE_TYPE_OVERLORD, state.m_userID);
}
void TopBattle_PopFinalMenuDetail_OpenFunc2() {
  if (state.m_finalTitles) TitlePages_Open(TITLE_TYPE_GOD_LORD, state.m_userID);
}
void TopBattle_PopMenuDetail_OpenRefreshFunc2() { TitlePages_Refresh(TITLE_TYPE_OVERLORD); }
void TopBattle_PopFinalMenuDetail_OpenRefreshFunc2() { TitlePages_Refresh(TITLE_TYPE_GOD_LORD); }

void TopBattle_PopMenuDetail_EventEmploy(const Node& touched) {
  Give(TOP_BATTLE_SET_TITLE_REQ, touched.getIntUserData(), touched.getInt64UserData());
}
void TopBattle_PopMenuDetail_EventEmploy2(const Node& touched) {
  Give(TOP_BATTLE_FINAL_SET_TITLE_REQ, touched.getIntUserData(), touched.getInt64UserData());
}
void TopBattle_PopMenuDetail_EventDismiss(const Node& touched) {
  Give(TOP_BATTLE_SET_TITLE_REQ, touched.getIntUserData(), 0);
}
void TopBattle_PopMenuDetail_EventDismiss2(const Node& touched) {
  Give(TOP_BATTLE_FINAL_SET_TITLE_REQ, touched.getIntUserData(), 0);
}

void TopBattle_PopMenuDetail_OnTitleAck(TitleList titles) { StoreTitles(TITLE_TYPE_OVERLORD, state.m_titles, titles); }
void TopBattle_PopMenuDetail_OnFinalTitleAck(TitleList titles) {
  StoreTitles(TITLE_TYPE_GOD_LORD, state.m_finalTitles, titles);
}
void TopBattle_PopMenuDetail_OnTitleEmployAck() { FinishGiving(TITLE_TYPE_OVERLORD); }
void TopBattle_PopMenuDetail_OnFinalTitleEmployAck() { FinishGiving(TITLE_TYPE_GOD_LORD); }

MODULE(Events, TopBattleTitles) {
  state = {};
  // isOfficer admits the agent, but CanChange refuses the agent's own title to the agent: the lord
  // can dismiss the agent, while the agent can't step down here.
  TitlePages_Add(TITLE_TYPE_OVERLORD,
                 {.caption = "LC_TopBattlefield_tittle_type2",
                  .layout = "UI/TopBattle_Lord_Title",
                  .heading = "LC_TopBattlefield_temple_button2",
                  .hat = "icon_wonderRune_31.png",
                  .ruler = OVERLOARD_TITLE_ID,
                  .given = {52, 53, 54, 55, 56, 57, 58, 59, 60, 61},
                  .holder = TopBattle_PopMenuDetail_GetTitleInfo,
                  .isOfficer = [] { return IsLord() || Holds(OVERLOARD_TITLE_AGENT); },
                  .canGive = [](int title, int64_t) { return CanChange(title); },
                  .canDismiss = CanChange,
                  .give = [](int title, int64_t userID) { Give(TOP_BATTLE_SET_TITLE_REQ, title, userID); },
                  .askToGive = TopBattle_PopMenuDetail_OpenTitleEmploy});
  // The god lord alone may give or dismiss, whichever title it is, so these checks ignore their
  // arguments.
  TitlePages_Add(TITLE_TYPE_GOD_LORD,
                 {.caption = "LC_TopBattlefield_Godlord_event_text20",
                  .layout = "UI/TopBattle_Lord_Title_New",
                  .heading = "LC_TopBattlefield_Godlord_event_text4",
                  .hat = "icon_wonderRune_50.png",
                  .ruler = OVERLOARD_FINAL_TITLE_ID,
                  .given = {63, 64, 65},
                  .holder = TopBattle_PopMenuDetail_GetTitleInfo,
                  .isOfficer = IsGodLord,
                  .canGive = [](int, int64_t) { return IsGodLord(); },
                  .canDismiss = [](int) { return IsGodLord(); },
                  .give = [](int title, int64_t userID) { Give(TOP_BATTLE_FINAL_SET_TITLE_REQ, title, userID); },
                  .askToGive = TopBattle_PopMenuDetail_OpenTitleEmploy2});
  HANDLE(TOP_BATTLE_GET_OVERLOARD_TITLE_ACK, TopBattle_PopMenuDetail_OnTitleAck);
  HANDLE(TOP_BATTLE_FINAL_GET_OVERLOARD_TITLE_ACK, TopBattle_PopMenuDetail_OnFinalTitleAck);
  HANDLE(TOP_BATTLE_SET_TITLE_ACK, TopBattle_PopMenuDetail_OnTitleEmployAck);
  HANDLE(TOP_BATTLE_FINAL_SET_TITLE_ACK, TopBattle_PopMenuDetail_OnFinalTitleEmployAck);
}
