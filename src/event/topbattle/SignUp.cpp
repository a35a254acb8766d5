/*
 * Runs the sign-up pages for the first and the final stage, both painted from records that the
 * server sends. Each handler stores its answer first and then calls Event_Came, and the paint
 * functions read only the stored state. PaintCommon draws what both pages share and takes the
 * stage's own sign-up action as a function. In the first stage that action fetches the temples,
 * whose answer switches the page to the list; a touched temple opens a window, and that window
 * sends the sign-up. The final stage only asks for confirmation. The lost power for the award
 * pages is also kept here.
 */
#include "event/topbattle/SignUp.h"

#include <algorithm>
#include <map>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/AwardBox.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/MessageBox.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "host/AccountData.h"
#include "outside/UserOption.h"
#include "protobuf/common.pb.h"
#include "protobuf/topbattle3.pb.h"

using protocol::TemplesInfo;
using protocol::TopSignUpMain;

namespace {
// These event types also serve as keys of m_records and as page types, which is how shared
// functions find the record for their stage.
constexpr int kFirst = SOLO_EVENT_TOP_BATTLE_SIGNUP, kFinal = SOLO_EVENT_TOP_BATTLE_FINAL_SIGNUP;
const EventAsk AskFirst = AskFor(TOP_BATTLE_FIRST_SIGNUP_MAIN_REQ, TOP_BATTLE_FIRST_SIGNUP_MAIN_NTF);
const EventAsk AskFinal = AskFor(TOP_BATTLE_FINAL_SIGNUP_MAIN_REQ, TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF);

// The order matters, because PaintCommon compares with <= to decide whether the champion can still
// act.
enum : int { kOpen, kSigned, kOver };  // values of TopSignUpMain::status

struct State {
  std::map<int, Held<TopSignUpMain>> m_records;  // by event type
  Held<protocol::TopKingSignUpMain> m_temples;   // sorted by ID
  bool m_choosing = false;                       // the page shows the list of temples instead of the overview
  int64_t m_lostPower = 0;
  // m_signUpRequest is shared by both stages. Each stage's handler checks it to tell the answer to
  // a sign-up from an ordinary update, and shows the success tip only for the former.
  Wanted m_templesRequest, m_signUpRequest, m_claimRequest;
} state;

// ---- The parts that both pages have

void ShowChampion(const EventPage& page, const TopSignUpMain& record) {
  // An empty name means that there is no champion. The function then returns early, so the hidden
  // portrait gets neither a picture nor a touch handler.
  const bool nobody = record.name().empty();
  Show(page, "Nobody", nobody);
  Show(page, "Portrait", !nobody);
  if (nobody) return Say(page, "Champion", "LC_TopBattlefield_Godlord_event_text29");
  Write(page, "Champion", FullName(record.name(), record.abbr()));
  const Node portrait = UI_GetNode(page, "Portrait");
  CommUIFunc_SetPlayerAvatarAndFrame(portrait, record.icon(), record.avatar(), record.id(), record.iconframe());
  // The ID is copied because the touch comes later, when the record behind the reference may have
  // been replaced.
  portrait.addTouchEventListener([id = record.id()] { UserOption_PlayerInfo_Request(id); });
}

// The status is read when the chest is touched, not when it was painted. While it is still kOpen,
// even a full chest gives only a tip and sends no request.
void ClaimChest(int type) {
  if (state.m_records[type]->status() == kOpen) return Tip("LC_EVENT_EVENT_Monster_siege_11");
  Request(type == kFirst ? TOP_BATTLE_FIRST_SIGNUP_USER_REWARD_REQ : TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_REQ,
          state.m_claimRequest);
}

void ShowChest(const EventPage& page, const Held<TopSignUpMain>& record) {
  // The chest has three states. With 40 of 50 it is gray and a touch shows its contents; with 50
  // of 50 and no reward taken it is in colour and a touch claims it; once claimed it is open, gray
  // and shows its contents again.
  const bool full = record->gsnum() >= record->needgsnum(), claimed = full && record->rewardstatus() == 1;
  Say(page, "ChestTitle", "LC_TopBattlefield_Godlord_event_text15");
  Write(page, "Count", std::to_string(record->gsnum()) + "/" + std::to_string(record->needgsnum()));
  UI_Find<Text>(page, "Number").setString(std::to_string(record->gsnum()));
  UI_GetLoadingBar(page, "Bar").setPercent(Percent(record->gsnum(), record->needgsnum()));
  const ImageView chest = UI_GetImageView(page, "Chest");
  chest.loadTexture(claimed ? "icon_box5_open.png" : "icon_box5.png");
  UI_SetGray(chest, !full || claimed);
  // The handler holds the record itself, so the contents stay available after a newer record has
  // taken its place in m_records.
  chest.addTouchEventListener([record, type = page.type, claimable = full && !claimed] {
    claimable ? ClaimChest(type) : Util_OpenAwardBox(record->items(), 10);
  });
}

// These are text keys. `over` is the tip for a touch on the sign-up button after the sign-up has
// ended.
struct Words {
  std::string_view title, help, over;
};
// `lastOpen` is the last status in which the champion can still use the sign-up button. The first
// stage passes kSigned, so a champion who has signed up can go back to the temples; the final
// stage passes kOpen, so the button works once.
void PaintCommon(const EventPage& page, const Words& words, void (*signUp)(), int lastOpen) {
  const Held<TopSignUpMain> record = state.m_records[page.type];
  const bool own = record->id() == GetAccountData().GetPlayerUserID();
  Say(page, "Title", words.title);
  Write(page, "Server", "#" + std::to_string(GetAccountData().GetCurrentViewServerID()));
  UI_HelpOnTouch(page, "Help", words.title, words.help);
  UI_GetListView(page, "List").removeAllItems();
  AddText(page, "List", "Body", GetGameTextChar(words.help));
  ShowChampion(page, *record);
  ShowChest(page, record);
  Say(page, "SignUp",
      record->status() == kSigned ? "LC_TopBattlefield_Godlord_event_text23" : "LC_TopBattlefield_Godlord_event_text27");
  // The button is disabled only after a sign-up, and then not for the champion of the first stage.
  // In the other states it stays enabled for everybody, so that a touch can explain why nothing
  // happens.
  UI_GetButton(page, "SignUp").setEnabled(record->status() != kSigned || (own && lastOpen == kSigned));
  // Everything is captured by value, since `words` is a temporary of the caller. Its views point
  // to string literals, which outlive the page.
  OnTouch(page, "SignUp", [=] {
    // For the champion, kOver (2) is above either limit, so the touch ends in the `over` tip. A
    // player who is not the champion gets there at any status and sees the other tip unless the
    // sign-up is over.
    if (own && record->status() <= lastOpen) return signUp();
    Tip(record->status() == kOver ? words.over : "LC_TopBattlefield_Godlord_event_sign_tip2");
  });
}

// ---- The first stage

void RequestTemples() {
  // The answer to this request sets m_choosing, and that is what replaces the overview with the
  // list.
  Request(TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_REQ, GetAccountData().GetPlayerUserID(), state.m_templesRequest);
}

void ShowTemples(const EventPage& page) {
  constexpr int kMost = 8;
  const auto& temples = state.m_temples->templelist();
  const ListView list = UI_GetListView(page, "Temples");
  list.removeAllItems();
  // At most eight temples are listed; with ten, the two highest IDs are left out.
  for (int i = 0; i < std::min(temples.size(), kMost); ++i) {
    const Node cell = UI_AddCell(list, UI_GetNode(page, "TempleRow"), i);
    const bool chosen = temples[i].id() == state.m_temples->signupid(), full = temples[i].curnum() >= temples[i].maxnum();
    Say(cell, "Name", GetGameData(DataFileTopBattleTemple, temples[i].id()).GetChar("Name_Big"));
    Show(cell, "Chosen", chosen);
    Show(cell, "Full", full);
    // Gray is only a look here: the cell can still be touched, and the window it opens decides
    // whether a sign-up is possible.
    UI_SetGray(cell, chosen || full);
    cell.addTouchEventListener([i] { Event_OpenApplyPeakwarPop(i + 1); });
  }
  // A sign-up ID of 0 means that no temple has been chosen yet.
  Say(page, "Rule",
      state.m_temples->signupid() ? "LC_TopBattlefield_Godlord_event_text28" : "LC_TopBattlefield_Godlord_event_text24");
}

void PaintFirst(const EventPage& page) {
  // Opening the page starts with the overview, while a repaint for another cause leaves the player
  // in the list.
  if (page.cause == kPageOpened) state.m_choosing = false;
  PaintCommon(page,
              {"LC_TopBattlefield_Warlord_event_sign", "LC_TopBattlefield_Warlord_event_sign_D",
               "LC_TopBattlefield_Godlord_event_sign_tip4"},
              RequestTemples, kSigned);
  Show(page, "Overview", !state.m_choosing);
  Show(page, "Choice", state.m_choosing);
  if (state.m_choosing) ShowTemples(page);
}

void SignUpFor(int temple) {
  protocol::TopSignUpReq request;
  request.set_param(temple);
  Request(TOP_BATTLE_FIRST_KING_SIGNUP_REQ, request, state.m_signUpRequest);
  // The window closes without waiting for the answer. Success is reported later, when the list of
  // temples arrives with a sign-up ID.
  UI_ClosePageLayerByName("UI/Event_Peakwar_SignInPop");
}

// ---- The final stage

void ConfirmFinal() {
  // The request is sent from the callback, so cancelling the question leaves m_signUpRequest
  // untouched.
  MessageBox_Ask(GetGameTextChar("LC_TopBattlefield_Godlord_event_sign_tip3"), "LC_TopBattlefield_Godlord_event_sign",
                 "LC_COMMON_Ok", [] { Request(TOP_BATTLE_FINAL_OWNER_SIGNUP_REQ, state.m_signUpRequest); });
}

void PaintFinal(const EventPage& page) {
  PaintCommon(page,
              {"LC_TopBattlefield_Godlord_event_sign", "LC_TopBattlefield_Godlord_event_sign_D",
               "LC_TopBattlefield_Godlord_event_sign_tip6"},
              ConfirmFinal, kOpen);
}

void MarkChestClaimed(int type, int answer) {
  Answered(state.m_claimRequest);
  // The handlers for this answer receive no record, so the stored one is changed here. This has to
  // precede Event_Came, so that a repaint finds the chest claimed.
  state.m_records[type].edit().set_rewardstatus(1);
  Event_Came(type, answer);
}
}  // namespace

void Event_OpenApplyPeakwarPop(int place) {
  const auto& temples = state.m_temples->templelist();
  // Places outside 1 to the size of the list open nothing, which also covers an empty list.
  if (place < 1 || place > temples.size()) return;
  const TemplesInfo& temple = temples[place - 1];
  const Page page = UI_OpenPage("UI/Event_Peakwar_SignInPop", "LC_TopBattlefield_Godlord_event_text25");
  // After the champion has chosen a temple, the window only informs: the name and count stay,
  // while the prompt and both buttons are hidden.
  const bool open = !state.m_temples->signupid();
  UI_CloseOnTouch(page, "Cancel");
  Say(page, "Prompt", "LC_TopBattlefield_Godlord_event_text26");
  Say(page, "Name", GetGameData(DataFileTopBattleTemple, temple.id()).GetChar("Name_Big"));
  Say(page, "CountTitle", "LC_TopBattlefield_Godlord_event_text15");
  Write(page, "Count", std::to_string(temple.curnum()) + "/" + std::to_string(temple.maxnum()));
  Say(page, "Cancel", "LC_COMMON_Cancel");
  Say(page, "SignUp", "LC_TopBattlefield_Godlord_event_text27");
  for (const char* control : {"Prompt", "Cancel", "SignUp"}) Show(page, control, open);
  // A full temple, such as 10 of 10, still shows the button but disables it.
  UI_GetButton(page, "SignUp").setEnabled(temple.curnum() < temple.maxnum());
  // The ID is copied because `temple` refers into the stored list, which a later answer can
  // replace.
  OnTouch(page, "SignUp", [id = temple.id()] { SignUpFor(id); });
}

void Event_ApplyPeakWarReq() { Event_Ask(kFirst, {AskFirst}, Event_OpenApplyPeakWar); }
void Event_OpenApplyPeakWar() { EventPage_Open(kFirst); }
void Event_ApplyPeakWar_Refresh() { EventPage_Refresh(kFirst); }
void Event_ApplyFinalPeakWarReq() { Event_Ask(kFinal, {AskFinal}, Event_OpenFinalAppluPeakWar); }
void Event_OpenFinalAppluPeakWar() { EventPage_Open(kFinal); }
void Event_FinalApplyPeakWar_Refresh() { EventPage_Refresh(kFinal); }

// ---- Responses

void Event_TOP_BATTLE_FIRST_MAIN_NTF(Held<TopSignUpMain> record) {
  state.m_records[kFirst] = record;
  Event_Came(kFirst, TOP_BATTLE_FIRST_SIGNUP_MAIN_NTF);
}
// This is also the response to a sign-up for the final stage.
void Event_TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF(Held<TopSignUpMain> record) {
  state.m_records[kFinal] = record;
  // Answered comes first in the condition so that it runs for every record, even one whose status
  // is not kSigned.
  if (Answered(state.m_signUpRequest) && record->status() == kSigned) Tip("LC_TopBattlefield_Godlord_event_sign_tip1");
  Event_Came(kFinal, TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF);
}
void Event_TOP_BATTLE_FIRST_SIGUNP_USER_REWARD_ACK() { MarkChestClaimed(kFirst, TOP_BATTLE_FIRST_SIGNUP_USER_REWARD_ACK); }
void Event_TOP_BATTLE_FINAL_SIGUNP_USER_REWARD_ACK() { MarkChestClaimed(kFinal, TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_ACK); }

void Event_TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_NTF(Held<protocol::TopKingSignUpMain> temples) {
  auto& list = *temples.edit().mutable_templelist();
  // The list and the window find a temple by its position, so the order must be the same after
  // each answer. Sorting before the list is stored ensures that.
  std::sort(list.begin(), list.end(),
            [](const TemplesInfo& one, const TemplesInfo& other) { return one.id() < other.id(); });
  state.m_temples = temples;
  // With |= a later list that was not asked for, such as the one after a sign-up, does not throw
  // the player back to the overview.
  state.m_choosing |= Answered(state.m_templesRequest);
  Event_Came(kFirst, TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_NTF);
  // From here on the list counts as a successful sign-up, which takes both a waiting sign-up
  // request and a sign-up ID other than 0.
  if (!Answered(state.m_signUpRequest) || !temples->signupid()) return;
  Tip("LC_TopBattlefield_Godlord_event_sign_tip1");
  // The stored record still has the status from before the sign-up, so it is requested again.
  AskFirst.send(kFirst);
}

// ---- Lost soldiers

void Event_TOP_BATTLE_LOSE_POWER_ACK(const protocol::SingleInt64& power) { state.m_lostPower = power.id(); }
// The value is 0 until the server has sent the losses, and one value serves both temple events.
int64_t EventGetTopBattleLostPower() { return state.m_lostPower; }
int64_t EventGetTopBattleLostLimitPower(int eventType) {
  constexpr int kUsual = 15'000'000;
  // The two temple events each have a constant of their own for the limit, so callers pass the
  // event from TopTemple_Kind to get the right one.
  const std::string_view name = eventType == SERVER_EVENT_TOP_BATTLE_TEMPLE         ? "TOP_BATTLE_MIN_LOSSES"
                                : eventType == SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE ? "TOP_PeakWarBATTLE_MIN_LOSSES"
                                                                                    : "";
  return GetConstInt(name, kUsual);
}

MODULE(Events, TopBattleSignUp) {
  state = {};
  // Each stage is registered with its own record request in addition to AskDetail, because
  // PaintCommon reads that record from m_records.
  Event_Is({kFirst}, {.asks = {AskDetail, AskFirst}, .page = "UI/Event_Peakwar_SignIn", .paint = PaintFirst});
  Event_Is({kFinal}, {.asks = {AskDetail, AskFinal}, .page = "UI/Event_Peakwar_SignInFinal", .paint = PaintFinal});
  HANDLE(TOP_BATTLE_FIRST_SIGNUP_MAIN_NTF, Event_TOP_BATTLE_FIRST_MAIN_NTF);
  HANDLE(TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_NTF, Event_TOP_BATTLE_FIRST_KING_SIGNUP_MAIN_NTF);
  HANDLE(TOP_BATTLE_FIRST_SIGNUP_USER_REWARD_ACK, Event_TOP_BATTLE_FIRST_SIGUNP_USER_REWARD_ACK);
  HANDLE(TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF, Event_TOP_BATTLE_FINAL_SIGNUP_MAIN_NTF);
  HANDLE(TOP_BATTLE_FINAL_SIGNUP_USER_REWARD_ACK, Event_TOP_BATTLE_FINAL_SIGUNP_USER_REWARD_ACK);
  // Both loss messages go to the same handler, so the one that arrives last sets the value.
  HANDLE(TOP_BATTLE_LOSE_POWER_ACK, Event_TOP_BATTLE_LOSE_POWER_ACK);
  HANDLE(TOP_BATTLE_FINAL_LOSE_POWER_ACK, Event_TOP_BATTLE_LOSE_POWER_ACK);
}
