/*
 * Keeps the record of a seven-day sign-in and shows it on a page and on a button of the main menu.
 * The server sends the full record once and later only short answers to claims, which the handlers
 * work into the stored copy. After such a change they refresh the page and the button. Where
 * ShowNewSign is true, the button leads to the other sign-in and asks that one about rewards.
 */
#include "event/gifts/DailySignIn.h"

#include "Cinematic/Focus.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/MenuBar.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/Edition.h"
#include "core/Host.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/gifts/ServerSignIn.h"
#include "gamestate/TaskJump.h"
#include "gamestate/Ways.h"
#include "host/GameLogic.h"
#include "outside/MainMenuBar.h"
#include "protobuf/reward.pb.h"

// Set by a tap that comes before the record. The arrival of the record then opens the page, which
// clears the flag.
bool g_needOpenSignIn = false;

namespace {
constexpr char kPage[] = "UI/ui_Signin";
constexpr int kDays = 7;

// Each kind of claim has its own pending request, so the answer to one can't be taken for the
// answer to the other.
struct State {
  Held<protocol::SignListInfo> m_SignListInfo;
  Wanted m_signInRequest, m_sumRewardRequest;
} state;

ItemList ItemsOf(const google::protobuf::RepeatedPtrField<protocol::ProRewardInfo>& rewards) {
  ItemList items;
  for (const protocol::ProRewardInfo& reward : rewards) items.push_back({reward.rewardid(), reward.rewardcnt()});
  return items;
}

void SignIn() { Request(SIGN_IN_REQ, state.m_signInRequest); }

// Shows by how much a day's reward is multiplied, and the VIP level that this requires.
void ShowBadge(const Node& badge, const protocol::SignRewardInfo& day) {
  // A level of 0 means that the day has no VIP bonus, so the badge is hidden.
  badge.setVisible(day.viplv() > 0);
  Write(badge, "WithVip", std::to_string(day.viplv()));
  // Only these factors have a picture with their number. A factor of 3, for example, gets the
  // general one.
  const bool hasPicture = day.crit() == 2 || day.crit() == 5 || day.crit() == 10;
  UI_GetImageView(badge, "Crit")
      .loadTexture(hasPicture ? "ui_sign_Crit_" + std::to_string(day.crit()) + ".png" : "ui_sign_Crit.png");
}

// Days count from 1, but the entries of the record from 0.
void ShowDay(const Page& page, int number) {
  const protocol::SignListInfo& record = *state.m_SignListInfo;
  const Node cell = UI_GetNode(page, "Day" + std::to_string(number));
  // A day without a reward is hidden as well, because the first item is read below without a
  // check.
  const bool isListed = number <= record.info_size() && record.info(number - 1).reward_size();
  cell.setVisible(isListed);
  if (!isListed) return;
  const protocol::SignRewardInfo& day = record.info(number - 1);
  // With 3 days signed and a claim open, day 4 is today. Once it is claimed, no day is.
  const bool isToday = record.cansign() && number == record.signedday() + 1;
  UI_ShowItem(cell, ItemsOf(day.reward())[0], {.icon = "Icon"});
  ShowBadge(UI_GetNode(cell, "Vip"), day);
  Show(cell, "Claimed", record.signedday() >= number);
  Show(cell, "Glow", isToday);
  if (!isToday) return;
  UI_LastingEffect(UI_GetNode(cell, "Glow"), "UI_current_sign.bin");
  const Node icon = UI_GetNode(cell, "Icon");
  // Only today's icon reacts to touch, and it sends the same request as the Claim button.
  icon.setTouchEnabled(true);
  icon.addTouchEventListener(SignIn);
  // Reverses what Signin_Refresh has set before its loop: the button replaces the notice only if a
  // day can be claimed.
  Show(page, "Claim");
  Show(page, "Notice", false);
}

void ShowSum(const Node& panel) {
  const protocol::SignListInfo& record = *state.m_SignListInfo;
  const protocol::SumRewardInfo& sum = record.sumreward();
  Say(panel, "Label", "LC_EVENT_Check_in_1");
  // Reads like " 3/7": the days signed so far and the number needed for the next reward.
  Write(panel, "Count", " " + std::to_string(sum.totalcnt()) + "/" + std::to_string(sum.nextcnt()));
  UI_ShowFirstItems(panel, ItemsOf(sum.reward()), "");
  Say(panel, "ClaimSum", "LC_EVENT_ComeBack_Signin_Btn_2");
  OnTouch(panel, "ClaimSum", [] { Request(SIGN_SUM_REWARD_REQ, state.m_sumRewardRequest); });
  Show(panel, "ClaimSum", record.cansum());
  UI_LastingEffect(UI_GetNode(panel, "Shine"), "UI_button_shine.bin");
}

bool IsInCity(int gameState) { return gameState == enGameState_MainCity; }

// Highlights the sign-in button until the player taps it.
void PointAtButton() {
  if (const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar"))
    Cinematic_Guide_FocusControl(UI_GetButton(bar, MenuBar::kSignIn), {.closeWhenTouched = true});
}
void JumpToButton() {
  // In the city, open pages could cover the button, so they are closed before it is highlighted.
  if (IsInCity(GetGameLogicManager().GetCurrentStateType())) UI_CloseAllPageLayerByZOrder();
  GoIntoCity(PointAtButton);
}

// Besides its answer, this updates the red dot, so each check of the button's visibility also
// corrects the dot.
bool ShowButton() {
  const int gameState = GetGameLogicManager().GetCurrentStateType();
  Sign_CheckRedPoint(gameState);  // the red dot appears only in the city
  return IsInCity(gameState) && (ShowNewSign() ? Signin_CouldGetRewardNew() : Signin_CouldGetReward());
}

// If the data hasn't arrived yet, the page opens as soon as it does.
void OpenFromMenuBar() {
  if (ShowNewSign()) return ServerSignin_OpenReq();
  if (state.m_SignListInfo) return Signin_Open();
  g_needOpenSignIn = true;
  Tip("LC_ALERT_ERROR_SCHEDULE_TIME");
}
}  // namespace

void Signin_Open() {
  // Cleared before the page is opened, so a failure doesn't make the next record try again.
  g_needOpenSignIn = false;
  const Page page = UI_OpenPage(kPage);
  if (!page) return zgame::Log("Can't open the page of the daily sign-in");
  Signin_Refresh();
}

// Does nothing while the page is closed, so the handlers can call it after any change.
void Signin_Refresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  Say(page, "Title", "LC_EVENT_Check_in");
  Say(page, "Notice", "LC_EVENT_Check_in_3");
  Say(page, "Claim", "LC_EVENT_Check_in_2");
  OnTouch(page, "Claim", SignIn);
  // The defaults must be set before the loop, since ShowDay changes them for today.
  Show(page, "Claim", false);
  Show(page, "Notice");
  for (int day = 1; day <= kDays; ++day) ShowDay(page, day);
  Signin_ShowLinks(page, state.m_SignListInfo->signedday());
  ShowSum(UI_GetNode(page, "Sum"));
}

// Seven days have six links. A reached day of 3 lights links 1 to 3 and leaves 4 to 6 grey.
void Signin_ShowLinks(const Node& page, int reachedDay) {
  constexpr Color kLit{0x4A, 0xAE, 0xE8}, kUnlit{0xAF, 0xAB, 0xA5};
  for (int link = 1; link < kDays; ++link)
    UI_GetNode(page, "Link" + std::to_string(link)).setColor(reachedDay >= link ? kLit : kUnlit);
}

// A missing record counts as a possible reward. This keeps the button visible, so the player can
// tap it while the record is on its way.
bool Signin_CouldGetReward() {
  return !state.m_SignListInfo || state.m_SignListInfo->cansign() || state.m_SignListInfo->cansum();
}
// Unlike the button, the red dot needs a record that proves a reward.
bool Signin_CheckNotice() {
  if (ShowNewSign()) return Signin_CouldGetRewardNew();
  return state.m_SignListInfo && Signin_CouldGetReward();
}
void Sign_CheckRedPoint(int gameState) {
  MenuButton_Mark(MenuBar::kSignIn, IsInCity(gameState) && Signin_CheckNotice() && !Util_IsBanShuVersion());
}
void UpdateMainBarSignBtn() { MenuButton_Show(MenuBar::kSignIn, ShowButton()); }

void Signin_ListInfoNtf(Held<protocol::SignListInfo> record) {
  Answered();
  state.m_SignListInfo = record;
  UpdateMainBarSignBtn();
  // A waiting tap opens the page. Otherwise only a page that is already open is redrawn.
  g_needOpenSignIn ? Signin_Open() : Signin_Refresh();
}

// The response contains the day, but not its reward. The day is 0 for the seventh. A duplicate response must not count
// twice.
void Signin_Ack(const protocol::SignListInfo& answer) {
  // Tells whether this answers a request made here. The record is updated in either case, but the
  // reward is shown only for such a request.
  const bool wanted = Answered(state.m_signInRequest);
  if (!state.m_SignListInfo) return;
  protocol::SignListInfo& record = state.m_SignListInfo.edit();
  // The 0 has to become 7 before the comparison, or the seventh day would never match the stored
  // one.
  const int day = answer.signedday() ? answer.signedday() : kDays;
  if (record.signedday() == day) return;
  record.set_signedday(day);
  // The total is counted here, after the check for duplicates, since the answer's own total isn't
  // read.
  record.mutable_sumreward()->set_totalcnt(record.sumreward().totalcnt() + 1);
  if (day < 1 || day > record.info_size()) return;
  const protocol::SignRewardInfo& reward = record.info(day - 1);
  // With a factor of 2 from VIP level 3, a player of level 4 sees the reward doubled. For level 2,
  // or a day without a bonus, 0 is passed instead of a factor.
  const bool isMore = reward.viplv() > 0 && reward.viplv() <= AccountData_GetVipLv();
  if (wanted) RewardShowManager_ShowItemReward(ItemsOf(reward.reward()), isMore ? reward.crit() : 0);
  record.set_cansign(answer.cansign());
  record.set_cansum(answer.cansum());
  Signin_Refresh();
  UpdateMainBarSignBtn();
}

// `next` is the next reward. The claimed one is still in the stored record.
void Signin_SumRewardAck(const protocol::SumRewardInfo& next) {
  const bool wanted = Answered(state.m_sumRewardRequest);
  // If no reward was open, the answer changes nothing. This also covers a repeated answer after
  // the next reward has proved out of reach.
  if (!state.m_SignListInfo->cansum()) return;
  protocol::SignListInfo& record = state.m_SignListInfo.edit();
  // Must come before the assignment, which overwrites the claimed reward with the next one.
  if (wanted) RewardShowManager_ShowItemReward(ItemsOf(record.sumreward().reward()));
  *record.mutable_sumreward() = next;
  // The new state is worked out here: 7 of 14 days closes the claim, 14 of 14 leaves it open.
  record.set_cansum(next.totalcnt() >= next.nextcnt());
  Signin_Refresh();
  UpdateMainBarSignBtn();
}

MODULE(Events, DailySignIn) {
  // Drops the record and both pending requests at once, so no data remain from before.
  state = {};
  g_needOpenSignIn = false;
  MainMenuBar_OnTouch(MenuBar::kSignIn, OpenFromMenuBar);
  // The menu asks the same function that UpdateMainBarSignBtn uses, so both agree on when the
  // button is visible.
  MainMenuBar_ShowWhen(MenuBar::kSignIn, ShowButton);
  Jump_On("focussign", JumpToButton);
  Task_On(TaskBy::QuestClass, 626, PointAtButton, Campaign::Closes);
  // The mission goes to the city before it points at the button, while the quest above points at
  // it directly.
  Task_On(
      TaskBy::MissionClass, 626, [] { GoIntoCity(PointAtButton); }, Campaign::Closes);
  HANDLE(SIGN_LIST_INFO_NTF, Signin_ListInfoNtf);
  HANDLE(SIGN_IN_ACK, Signin_Ack);
  HANDLE(SIGN_SUM_REWARD_ACK, Signin_SumRewardAck);
}
