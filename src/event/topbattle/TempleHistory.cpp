/*
 * Shows the former lords of the opened temple and the kingdoms of its present lord. Each request
 * goes through TopTemple_Ask with its own Wanted. The answer is stored before that Wanted is
 * checked, so an answer that no page waits for updates the data without opening anything. The
 * history page combines the stored answer with TopTemple_Kind() for pictures and texts and with
 * TopTemple_Detail() for the present lord, and its Servers button starts the second request.
 */
#include "event/topbattle/TempleHistory.h"

#include "Enum/Page.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "event/topbattle/TempleKind.h"
#include "event/topbattle/TopWar.h"

namespace {
constexpr char kPage[] = "UI/TopBattle_Lord_GreatHistory", kRealm[] = "UI/TopBattle_Lord_SectionFinal";

struct State {
  Held<protocol::TopBattleOverloardHistoryAck> m_history;
  Held<protocol::TopBattleOverloardServerAck> m_servers;
  Wanted m_wantedHistory, m_wantedServers;
} state;

// The plain head picture is loaded first, so that a temple without a lord doesn't keep an earlier
// portrait. A lord counts only if the user ID is above 0 and isoverloard is set, too; otherwise a
// fixed text replaces the name.
void ShowLord(const Page& page, const protocol::TopBattleTempleDetailAck& temple) {
  const bool ruled = temple.occupyuid() > 0 && temple.isoverloard();
  const ImageView portrait = UI_GetImageView(page, "Portrait");
  portrait.loadTexture("ui_icon_headNone.png");
  if (ruled) CommUIFunc_SetPlayerAvatar(temple.occupyuid(), temple.occupyicon(), temple.occupyavatar(), portrait);
  Write(page, "Lord", ruled ? temple.occupyname() : GetGameTextChar("LC_ALLIANCE_Alliance_Territory_4"));
}
}  // namespace

void TopTemple_AskHistory() {
  TopTemple_Ask<protocol::TopBattleOverloardHistoryReq>(TopTemple_Kind().askHistory, state.m_wantedHistory);
}

void TopBattle_PopMenuDetail_OnTitleHistoryAck(Held<protocol::TopBattleOverloardHistoryAck> history) {
  state.m_history = history;
  if (Answered(state.m_wantedHistory)) TopBattle_PopMenuDetail_OpenFunc3();
}

void TopBattle_PopMenuDetail_OpenFunc3() {
  if (!state.m_history) return;
  const TempleKind& kind = TopTemple_Kind();
  const Page page = UI_OpenFullPage(kPage, kind.history);
  UI_GetImageView(page, "Background").loadTexture(kind.background);
  UI_GetImageView(page, "Badge").loadTexture(kind.badge);
  UI_GetImageView(page, "Frame").loadTexture(kind.frame);
  Say(page, "LordTitle", kind.lord);
  Say(page, "Servers", kind.servers);
  // The listener holds a reference to the kind, so that object must live at least as long as the
  // page.
  OnTouch(page, "Servers",
          [&kind] { TopTemple_Ask<protocol::TopBattleOverloardServerReq>(kind.askServers, state.m_wantedServers); });
  for (int column = 1; column <= 3; ++column)
    Say(page, "Column" + std::to_string(column), "LC_TopBattlefield_history_table_tittle" + std::to_string(column));
  ShowLord(page, TopTemple_Detail());
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const protocol::TopBattleOverloardSimpleInfo& lord : state.m_history->historyinfo()) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    Write(row, "Name", lord.overloardname());
    // Both times arrive in ms, but the formatters get seconds: 7,200,000 becomes 7,200.
    Write(row, "Ruled", GetFormatTimeString(lord.occupytime() / 1000));
    Write(row, "Since", GetFormatTimeYMDHMString(lord.takeofficetime() / 1000, "m/d/y"));
  }
}

// ---- The kingdoms that the lord rules

void TopBattle_PopMenuDetail_OnTitleSectionAck(Held<protocol::TopBattleOverloardServerAck> servers) {
  state.m_servers = servers;
  if (Answered(state.m_wantedServers)) TopBattle_PopMenuDetail_OpenFunc4();
}
void TopBattle_PopMenuDetail_OpenFunc4() {
  const auto& servers = state.m_servers->serverlist();
  if (state.m_servers) TopWar_ShowServers(TopTemple_Kind().servers, {servers.begin(), servers.end()});
}

// The list is stored, but the page that opens shows a fixed text instead of it, so the final
// temple needs its own handler.
void TopBattleFinal_PopMenuDetail_OnTitleSectionAck(Held<protocol::TopBattleOverloardServerAck> servers) {
  state.m_servers = servers;
  if (Answered(state.m_wantedServers)) TopBattleFinal_PopMenuDetail_OpenFunc4();
}
void TopBattleFinal_PopMenuDetail_OpenFunc4() {
  const Page page = UI_OpenPage(kRealm, "LC_TopBattlefield_Godlord_event_text20");
  Say(page, "Text", "LC_TopBattlefield_Godlord_event_text30");
}

MODULE(Events, TopBattleHistory) {
  state = {};
  HANDLE(TOP_BATTLE_GET_OVERLOARD_HISTORY_ACK, TopBattle_PopMenuDetail_OnTitleHistoryAck);
  // Both kinds of temple share the history handler, because the page takes its pictures and texts
  // from TopTemple_Kind().
  HANDLE(TOP_BATTLE_FINAL_GET_OVERLOARD_HISTORY_ACK, TopBattle_PopMenuDetail_OnTitleHistoryAck);
  HANDLE(TOP_BATTLE_GET_OVERLOARD_SERVER_ACK, TopBattle_PopMenuDetail_OnTitleSectionAck);
  HANDLE(TOP_BATTLE_FINAL_GET_OVERLOARD_SERVER_ACK, TopBattleFinal_PopMenuDetail_OnTitleSectionAck);
}
