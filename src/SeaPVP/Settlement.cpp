/*
 * Leads the player through the end of a sea battle: the offer to return with new soldiers, then
 * the result and the way home. Messages from the server are first stored in g_seaBattle and then
 * shown by SeaPVPMinorFuncs_ShowWaiting. So a page that can't open at the moment isn't lost, but
 * opens at a later call. Leaving from the respawn page only requests the result; the ship sails
 * home from the result page.
 */
#include "SeaPVP/Settlement.h"

#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/March.h"
#include "Enum/Page.h"
#include "Enum/Relocate.h"
#include "SceneMap/moves/Relocate.h"
#include "SeaPVP/Bag.h"
#include "SeaPVP/Battle.h"
#include "SeaPVP/RankLevel.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "outside/SendPage.h"

namespace {
constexpr char kRespawn[] = "UI/Event_SeaPVP_Respawn", kResult[] = "UI/Event_SeaPVP_Result";

Wanted settlementRequest;

// Closes all pages and opens one that the player can only leave with its buttons.
Page OpenAlone(std::string_view name) {
  UI_CloseAllPageLayerByZOrder();
  return UI_CreatePageLayerByFileName(name);
}

// Each condition has a pair of nodes, such as Met1 and Missing1, and exactly one of them is
// visible.
void ShowCondition(const Page& page, int number, bool met) {
  Show(page, "Met" + std::to_string(number), met);
  Show(page, "Missing" + std::to_string(number), !met);
}

// The page stays open until the ship has soldiers again.
void CloseRespawn() {
  // Runs at every change of the battle, so it has to leave the page alone while an offer is
  // stored.
  if (!g_seaBattle.revival) UI_ClosePageLayerByName(kRespawn);
}

void AskToLeave() {
  MessageBox_Ask(GetGameTextChar("LC_EVENT_Sea_Quit_Text"), "LC_COMMON_Warning", "LC_COMMON_Ok",
                 SeaPVPMinorFuncs_RequestBattleResult);
}
void SailHome() { Relocate(KRELOCATE_TYPE_SEA_PVP, GetAccountData().GetHomeServerID()); }
}  // namespace

// The response comes as SEA_SETTLEMENT_NTF, whose handler clears the pending request and opens the
// result.
void SeaPVPMinorFuncs_RequestBattleResult() { Request(SEA_SETTLEMENT_REQ, settlementRequest); }

bool SeaPVPMinorFuncs_IsSettled() { return bool(g_seaBattle.result); }

void SeaPVPMinorFuncs_ShowWaiting() {
  // Away from the world map nothing opens and nothing is dropped; the stored result or offer waits
  // for the next call.
  if (GetGameLogicManager().GetCurrentStateType() != enGameState_WildMap) return;
  // The result goes first: once the battle is settled, an offer that is still stored must not open
  // over it.
  if (g_seaBattle.result) return SeaPVPMinorFuncs_OpenResultPage(*g_seaBattle.result);
  if (g_seaBattle.revival) SeaPVPMinorFuncs_OpenRespawnPage(*g_seaBattle.revival);
}

void SeaPVPMinorFuncs_OpenRespawnPage(const protocol::SeaPvPUserRevive& offer) {
  const Page page = OpenAlone(kRespawn);
  Say(page, "Title", "LC_EVENT_Resurrection");
  Say(page, "About", "LC_EVENT_Sea_resurrectiontext1");
  Say(page, "Conditions", "LC_EVENT_Resurrection_Condition");
  Say(page, "Condition1", "LC_EVENT_Sea_resurrectiontext2");
  Say(page, "Condition2", "LC_EVENT_Entry_Condition_text2", {offer.mintroops()});
  Say(page, "Return", "LC_EVENT_Resurrection");
  Say(page, "Leave", "LC_COMMON_Leave");
  // The return value covers the moment of opening, and the callback covers an offer that runs out
  // while the page is open. The callback captures only the page, so it doesn't depend on the offer
  // still being stored.
  const bool inTime = UI_ShowPeriod(UI_GetNode(page, "Time"), 0, offer.revivetime(), "LC_EVENT_Resurrection_Time", [page] {
    ShowCondition(page, 1, false);
    UI_GetButton(page, "Return").setEnabled(false);
  });
  const bool enough = GetAccountData().GetTroopInfo().GetTotalCityTroopsNum() > offer.mintroops();
  ShowCondition(page, 1, inTime);
  ShowCondition(page, 2, enough);
  UI_GetButton(page, "Return").setEnabled(inTime && enough);
  // Copies the offer, because the parameter can refer to g_seaBattle.revival, which may be
  // replaced or cleared before the player touches the button.
  OnTouch(page, "Return", [offer] {
    // Notes that the player has chosen to return. The note lasts while the same offer is repeated
    // and is cleared by a different one.
    g_seaBattle.returns = true;
    Soldier_SendNew_OpenSendPage({.sendType = SEND_TYPE_SEAPVP_RESPAWN,
                                  .least = offer.mintroops(),
                                  .most = offer.maxtroops(),
                                  .until = offer.revivetime()});
  });
  UI_LeaveOnTouch(page, "Leave", AskToLeave);
  SeaBattle_Changed.on(page, CloseRespawn);
}

void SeaPVPMinorFuncs_OpenResultPage(const protocol::SeaSettlementInfo& result) {
  const Page page = OpenAlone(kResult);
  zgame::CAccountData& account = GetAccountData();
  const Node ship = UI_GetNode(page, "Ship");
  // Empties the node first, so that it holds nothing but the new preview.
  ship.removeAllChildren();
  ship.addChild(SeaPVPBag_GetShipPreview());
  CommUIFunc_SetPlayerAvatarAndFrame(UI_GetNode(page, "Portrait"), account.GetIntParam(Account::Icon),
                                     account.GetStringParam(Account::Avatar), account.GetPlayerUserID(),
                                     account.GetIntParam(Account::IconFrame));
  Write(page, "Title", account.GetStringParam(Account::Name));
  Say(page, "Place", "LC_EVENT_Sea_GameNum", {result.rank()});
  const auto row = [&](const char* control, const char* titleKey, const std::string& value) {
    Write(page, control, GetGameTextChar(titleKey) + ": " + value);
  };
  row("Sunk", "LC_EVENT_Sea_KillNum", std::to_string(result.killedcnt()));
  row("Level", "LC_EVENT_Sea_RankNum", GetGameTextChar(Event_SeaPVP_GetRankRoundName(result.rankid())));
  UI_GetImageView(page, "LevelIcon").loadTexture(Event_SeaPVP_GetRankIcon(result.rankid()));
  // The number in parentheses is the sum of the two rows below: 30 points for the place and 20 for
  // ships sunk give +(50) after the total.
  row("Points", "LC_EVENT_chirsmas_14",
      Whole(result.totalpoint()) + " +(" + std::to_string(result.rankpoint() + result.killedpoint()) + ")");
  row("ForPlace", "LC_EVENT_Sea_RankPoint", std::to_string(result.rankpoint()));
  row("ForSunk", "LC_EVENT_Sea_KillPoint", std::to_string(result.killedpoint()));
  // Only first place gets the winner's text; second place already gets the other one.
  Say(page, "Words", result.rank() == 1 ? "LC_EVENT_Sea_WinnerText" : "LC_EVENT_Sea_LoserText");
  Say(page, "Ok", "LC_COMMON_Ok");
  UI_LeaveOnTouch(page, "Ok", SailHome);
}

// Ignores offers that the player has accepted, and late ones after the return to the city: they are for an old battle.
void SeaPVPMinorFuncs_SEA_PVP_USER_REVIVE_NTF(Held<protocol::SeaPvPUserRevive> offer) {
  // Offers are compared by their end. With `returned` at 500, an offer until 500 is dropped and
  // one until 620 goes on.
  if (!Util_IsOnSeaBattleServer() || offer->revivetime() <= g_seaBattle.returned) return;
  // The end time identifies an offer: the same revivetime means that the server has repeated it.
  // This has to be worked out before the stored offer is overwritten below.
  const bool isKnown = g_seaBattle.revival && g_seaBattle.revival->revivetime() == offer->revivetime();
  // The page already shows this offer. The player may be choosing soldiers on another page above it.
  if (isKnown && UI_HasPageLayer(kRespawn)) return;
  g_seaBattle.revival = std::move(offer);
  // The choice to return holds only for the offer it was made for, so a new offer clears it.
  g_seaBattle.returns = g_seaBattle.returns && isKnown;
  SeaPVPMinorFuncs_ShowWaiting();
}
void SeaPVPMinorFuncs_SEA_SETTLEMENT_NTF(Held<protocol::SeaSettlementInfo> result) {
  // Comes before the check of the server, so the request doesn't stay pending when the player is
  // no longer on the sea battle server.
  Answered(settlementRequest);  // the result also arrives without a request
  if (!Util_IsOnSeaBattleServer()) return;
  // Has to be stored before the next call, which takes the result from g_seaBattle.
  SeaBattle_Keep(&SeaBattle::result, std::move(result));
  SeaPVPMinorFuncs_ShowWaiting();
}

MODULE(Events, SeaPVP_Settlement) {
  settlementRequest = {};
  HANDLE(SEA_PVP_USER_REVIVE_NTF, SeaPVPMinorFuncs_SEA_PVP_USER_REVIVE_NTF);
  HANDLE(SEA_SETTLEMENT_NTF, SeaPVPMinorFuncs_SEA_SETTLEMENT_NTF);
}
