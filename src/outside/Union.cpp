/*
 * Answers questions about the player's alliance from the account data, remembers his rally, and
 * shows a list of alliances with buttons to join. Listing and joining share ALLIANCE_LIST_REQ, so
 * both answers reach OnList, which opens or refills the page. Many of the other functions only log
 * the call or report that a feature isn't available.
 */
#include "outside/Union.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "UISystem/NotAvailable.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/UI.h"
#include "core/CommonAck.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "protobuf/login.pb.h"

using zgame::Note;

bool g_inviteUserInfo = false, g_ReinForceTroopGroups = false;
int g_inviteUserLevel = 0;

namespace {
constexpr char kList[] = "UI/union_list";

struct State {
  std::optional<RallyInfo> m_rally;
  Wanted m_listRequest;
} state;
}  // namespace

AllianceName Union_GetIDAbbrName() {
  const zgame::CAccountData& account = GetAccountData();
  // An ID of 0 or less means no alliance. The result then has ID 0 and empty names, so callers can
  // test the ID.
  if (account.GetPlayerAllianceID() <= 0) return {};
  return {account.GetPlayerAllianceID(), account.GetStringParam(Account::AllianceAbbr),
          account.GetStringParam(Account::AllianceName)};
}
AllianceRank Union_GetRankAndTitle() {
  const zgame::CAccountData& account = GetAccountData();
  return {account.GetIntParam(Account::AllianceRank), account.GetIntParam(Account::AllianceTitle)};
}
int Union_GetAllianceLogo() {
  const zgame::CAccountData& account = GetAccountData();
  return account.GetSimpleAllianceInfo(account.GetPlayerAllianceID()).GetSubParam().GetInt("logo");
}
bool Union_IsSameAlliance(int64_t allianceID) {
  // The first check matters for players without an alliance: two IDs of 0 would otherwise be equal
  // and make them allies.
  return allianceID > 0 && allianceID == GetAccountData().GetPlayerAllianceID();
}

void Union_OtherMemberReq(int) { NotAvailable(__func__); }
void Union_Arena() { NotAvailable(__func__); }
void Union_InviteUse_Open() { Note(__func__); }
void Union_ChangeFaith_Open() { NotAvailable(__func__); }
void Union_ChangeFaith_Refresh() { Note(__func__); }
void Union_ShopRefreshDomino() { Note(__func__); }
void Union_ResearchDetail_ClosePage() { Note(__func__); }
void union_research_logout() { Note(__func__); }
void union_OpenUnionGarrisonPage() { NotAvailable(__func__); }

std::optional<RallyInfo> union_GetMyRallyInfo() { return state.m_rally; }
// Calling this without an argument forgets the rally, as the parameter is empty by default.
void union_SetMyRallyInfo(std::optional<RallyInfo> rally) { state.m_rally = rally; }
std::optional<std::pair<int64_t, int64_t>> union_rally_GetMarchProgData(int64_t) { return {}; }
void union_rally_CheckRallyDetailPageRefresh() { Note(__func__); }
void union_rally_CloseRallyDetailPage() { Note(__func__); }
bool union_rally_HasBuffReinforceInCity() { return false; }

// The game calls these two in every frame, so they aren't logged.
void Unionwar_fight_Update(double) {}
void Unionwar_schedule_Update(double) {}
void Unionwar_fight_Close() { Note(__func__); }
void Unionwar_fight_PerClear() { Note(__func__); }

namespace {
// Waits on the same request as the list, so a successful answer makes OnList build the rows again.
void Join(int alliance) { Request(ALLIANCE_LIST_REQ, alliance, state.m_listRequest); }

// The response contains the IDs of the alliances. The server has sent their names before. It responds in the same way when
// the player joins an alliance.
bool OnList(const protocol::CommonAckInfo& answer) {
  // Answered comes first so that a failed request also ends the wait. With the two checks swapped,
  // an error code would skip it and leave the request pending.
  if (!Answered(state.m_listRequest) || answer.code() != ErrorCode::OK) return false;
  const Page page = UI_OpenPage(kList, "LC_ALLIANCE_alliance_world_button2");
  const ListView rows = UI_GetListView(page, "Alliances");
  // After joining, the page may still be open with its old rows.
  rows.removeAllItems();
  const int own = GetAccountData().GetPlayerAllianceID();
  // An answer of "12#40" gives two rows, for the alliances 12 and 40.
  for (const std::string& id : Split(answer.msg(), '#')) {
    const int alliance = ToInt(id);
    const zgame::ZGProperty known = GetAccountData().GetSimpleAllianceInfo(alliance).GetSubParam();
    const Layout row = UI_AddRow(rows, UI_GetNode(page, "Row"));
    Write(row, "Name", FullName(known.GetString("Name"), known.GetString("Abbr")));
    Say(row, "Own", "LC_ALLIANCE_Yours");
    Show(row, "Own", own == alliance);
    Say(row, "Join", "LC_COMMON_Join");
    // With an own ID of 0, each row offers to join. With 40, no row does, and the row of alliance
    // 40 is marked as the player's own.
    Show(row, "Join", own <= 0);
    OnTouch(row, "Join", [=] { Join(alliance); });
  }
  return true;
}
}  // namespace

MODULE(Pages, Union) {
  state = {};
  // These globals lie outside the state, so resetting it doesn't cover them.
  g_inviteUserInfo = g_ReinForceTroopGroups = false;
  g_inviteUserLevel = 0;
  Await_Outside(ALLIANCE_LIST_REQ, state.m_listRequest);
  Ack_On(ALLIANCE_LIST_REQ, OnList);
}
