/*
 * Shows the outcome of a tower battle and lets the player share the report of a floor that was
 * won. The result function stores the floor and opens the page; from there the share button starts
 * a chain of two requests. AskToShare finds the mail and asks for the award, the answer to that
 * sends the share request, and the answer to the second one announces the mail in the chat. The
 * mail ID passes from step to step through the state, and each of the two answers takes it out as
 * it reads it, so a repeated answer finds 0 and goes no further.
 */
#include "Fight/TowerResult.h"

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/MailKind.h"
#include "Enum/MainCity.h"
#include "Fight/ReplayState.h"
#include "Titan/MainPage.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "core/City.h"
#include "core/CommonAck.h"
#include "core/Module.h"
#include "hero/HeroHall.h"
#include "outside/ClimbTower.h"
#include "outside/Mail.h"
#include "outside/TrainPage.h"
#include "protobuf/login.pb.h"
#include "protobuf/mail2.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_ClimbingTower_Result";

struct State {
  // A new result overwrites the floor even with nothing, whereas the award keeps its last value if
  // the caller passes none.
  std::optional<int> curFloor, curshareDiomdeAward;
  int64_t curShareMailID = 0;
  bool IsShare = false;
  int64_t m_sharedMailID = 0;  // the chat announces this mail as soon as others can read it
  Wanted m_awardRequest, m_shareRequest;
} state;

// Leaves the result page. After a replay, `then` runs in the next scene, because loading closes all pages.
void Leave(bool isSkipFight, Action then = {}) {
  // The challenge ends and the page closes whether or not there was a replay. Without a replay
  // there is no scene to leave, so `then` runs at once.
  ClimbTower_SetIsChallenging(false);
  UI_ClosePageLayerByName(kPage);
  if (!isSkipFight) return LeaveReplay(std::move(then));
  if (then) then();
}

void ClosePages(std::initializer_list<const char*> pages) {
  for (const char* page : pages) UI_ClosePageLayerByName(page);
}
void ImproveTroops() {
  ClimbTower_Reset();
  ClosePages({"UI/Event_ClimbingTower_Main", "UI/Event_all"});
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, GetBuildLevel(MainCity_Type_Barracks));
}
void ImproveTitans() {
  ClosePages({"UI/Event_all", "UI/Event_ClimbingTower_Main", "UI/Event_ClimbingTower_SendSoldier"});
  Titan_OpenTianMainPage();
}

// `go` is a plain function pointer, which keeps the table constexpr; a lambda in it therefore
// can't capture anything.
struct Improvement {
  const char *image, *textKey;
  void (*go)();
};
constexpr Improvement kImprovements[] = {
    {"ui_button_train.png", "LC_EVENT_tower_improvetroop", ImproveTroops},
    {"ui_button_info2.png", "LC_EVENT_tower_improvehero", [] { Hero_Hall_Open(); }},
    {"ui_button_TitanEnter.png", "LC_EVENT_tower_improvetitan", ImproveTitans},
};

void ShowImprovements(const Node& lost, bool isSkipFight) {
  const ListView list = UI_GetListView(lost, "List");
  for (const Improvement& improvement : kImprovements) {
    const Layout row = UI_AddRow(list, UI_GetNode(lost, "Row"));
    UI_GetImageView(row, "Icon").loadTexture(improvement.image);
    Say(row, "Text", improvement.textKey);
    UI_SetButton(row, "Go", "GoText", "LC_EVENT_tower_improve", [=] { Leave(isSkipFight, improvement.go); });
  }
}

// A floor can only be shared if the player has received its report.
void AskToShare() {
  // The ID has to wait in the state, because the handler of the award answer receives no data that
  // would name the mail.
  state.curShareMailID = Mail_Main_GetMailsBySubType(EVENT_REPORT, state.curFloor.value_or(0));
  if (!state.curShareMailID) return Tip("LC_MAIL_Report_OnItsWay");
  Request(TOWER_SHARE_AWARD_REQ, state.curFloor.value_or(0), state.m_awardRequest);
}
}  // namespace

void wildPVPFight_ShowTowerFightResult(bool isSkipFight, bool isShare, std::optional<int> award, std::optional<int> floor) {
  state.curFloor = floor;
  if (award) state.curshareDiomdeAward = award;
  // The floor and award are already stored here, so the getters return them even if the page can't
  // be shown. The check also guards the uses of replay.report below.
  if (!isSkipFight && (!replay.display || !replay.report)) return wildPVPFight_ExitState();

  const bool won = (isSkipFight ? ClimbTower_GetFightState() : replay.report->result()) == ATK_WIN;
  const Page page = UI_OpenAnew(kPage);
  Show(page, "Won", won);
  Show(page, "Lost", !won);
  // Both panels name their controls alike, so the code below serves either one. A defeat ends with
  // the list of improvements and shows neither loot nor the share button.
  const Node panel = UI_GetNode(page, won ? "Won" : "Lost");
  Say(panel, "OkText", won ? "LC_MAP_Battle_Endbutton2" : "LC_ALLIANCE_wage_Individual_button");
  UI_LeaveOnTouch(panel, "Ok", [=] { Leave(isSkipFight); });
  if (!won) return ShowImprovements(panel, isSkipFight);
  const ItemList loot = isSkipFight ? ItemList(ClimbTower_GetAwardList()) : replay.loot;
  UI_ShowItems(UI_GetListView(panel, "List"), UI_GetNode(panel, "Row"), loot, {.icon = "Icon"});
  UI_SetButton(panel, "Share", "ShareText", "LC_MAIL_share_title", AskToShare);
  Show(panel, "Share", isShare);
}

void SetShareBtnGray() { UI_Find(UI_GetPageLayerByName(kPage), "Share").setEnabled(false); }

void wildPVPFight_TOWER_SHARE_AWARD_ACK() {
  // Taken out before the checks, so an answer that is turned down also clears it.
  const int64_t mail = std::exchange(state.curShareMailID, 0);
  if (!Answered(state.m_awardRequest) || !mail) return;
  // The lock is set as soon as the award is answered, before the report itself has been shared.
  SetShareTowerLock(true);
  protocol::ShareFightReportInfo request;
  request.set_mailid(mail);
  state.m_sharedMailID = mail;
  Request(SHARE_FIGHT_REPORT_REQ, request, state.m_shareRequest);
  SetShareBtnGray();
}

std::vector<int> GetShareDiomdeAward() {
  if (!state.curshareDiomdeAward) return {};
  return {*state.curshareDiomdeAward};
}
void SetShareTowerLock(bool share) { state.IsShare = share; }
bool GetShareTowerLock() { return state.IsShare; }
std::optional<int> GetCurShareFloor() { return state.curFloor; }

MODULE(Features, TowerResult) {
  state = {};
  HANDLE(TOWER_SHARE_AWARD_ACK, wildPVPFight_TOWER_SHARE_AWARD_ACK);
  Ack_On(SHARE_FIGHT_REPORT_REQ, [](const protocol::CommonAckInfo& answer) {
    Answered(state.m_shareRequest);
    // A failed share also forgets the mail; only a successful one is announced.
    const int64_t mail = std::exchange(state.m_sharedMailID, 0);
    if (mail && answer.code() == ErrorCode::OK) Mail_TellOfFloor(mail);
    return false;
  });
}
