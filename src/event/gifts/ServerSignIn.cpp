/*
 * Offers sign-in rewards for seven days. The server sends a short status, which tells whether a
 * claim is possible, and the list of days, which fills the page; `state` keeps both. A changed
 * status or the start of a day requests the list again if it was received before. A successful
 * claim is entered into the kept list at once, so the page shows it without another request. Each
 * handler also updates the button in the main bar.
 */
#include "event/gifts/ServerSignIn.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/Changed.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/gifts/DailySignIn.h"
#include "hero/Overview.h"
#include "protobuf/reward.pb.h"

namespace {
constexpr char kPage[] = "UI/ui_NewServerSignin";
// Entry 8 isn't a day: its item ID is a hero, and its amount is a skill whose icon shows that hero.
constexpr int kLastDay = 7, kShowcase = 8;
// Counts from 1, so a status of 0 is none of these states.
enum DayState { kClosed = 1, kClaimable, kClaimed };
constexpr int kMayClaim = 1;  // the value of `point` if a day can be claimed

struct State {
  Held<protocol::NewSignStatus> newSiginDetail;
  Held<protocol::NewSignInfo> newSiginData;
  int64_t m_lastPoint = 0;  // the `point` of the last status that the server has sent today
  Wanted m_openRequest, m_claimRequest;
} state;

// Returns a reference into newSiginData, or to the shared default message if the day isn't listed.
// Don't keep it beyond the next change of the list.
const protocol::NewSignOneByOne& DayOf(int day) {
  const auto& days = state.newSiginData->signstatuslist();
  const auto found = std::ranges::find(days, day, &protocol::NewSignOneByOne::day);
  return found == days.end() ? protocol::NewSignOneByOne::default_instance() : *found;
}
// Takes only the first item of a day. ShowHero hides its panel if the ID is 0.
ItemCount ItemOf(int day) {
  const auto& items = DayOf(day).itemlist();
  return items.empty() ? ItemCount() : ItemCount{items[0].id(), items[0].amount()};
}

void Claim(int day) { Request(NEW_SIGN_ACTION_REQ, day, state.m_claimRequest); }

void ShowDay(const Node& cell, int day) {
  const int status = DayOf(day).status();
  const ItemCount item = ItemOf(day);
  Say(cell, "Label", "LC_EVENT_NewSign_3", {day});
  UI_ShowItem(cell, item, {.icon = "Icon"});
  Show(cell, "Claimed", status == kClaimed);
  Show(cell, "Glow", status == kClaimable);
  // Only a claimable day gets the effect and the touch that claims it, and the touch only if the
  // game data knows the item.
  if (status != kClaimable) return;
  UI_LastingEffect(UI_GetNode(cell, "Glow"), "UI_GoldenAge_glow.bin");
  if (GetGameData(DataFileItem, item.id)) OnTouch(cell, "Icon", [day] { Claim(day); });
}

void ShowHero(const Node& panel) {
  const ItemCount showcase = ItemOf(kShowcase);
  panel.setVisible(showcase.id != 0);
  Say(panel, "Name", GetGameData(DataFileHero, showcase.id, 0).GetChar("Name"));
  UI_GetImageView(panel, "Picture")
      .loadTexture("generalFightUI/" + GetGameData(DataFileSkill, static_cast<int>(showcase.count)).GetChar("IconResID"));
  OnTouch(panel, "Preview", [hero = showcase.id] { Hero_Overview_Open(hero); });
}

// Takes the last claimable or claimed entry in the order of the list: if 1 and 2 are claimed, 3 is
// claimable and 4 is closed, the result is 3. Without such an entry it is 1.
int ReachedDay() {
  int reached = 1;
  for (const protocol::NewSignOneByOne& day : state.newSiginData->signstatuslist())
    if (day.status() == kClaimable || day.status() == kClaimed) reached = day.day();
  return reached;
}
}  // namespace

bool ShowNewSign() { return bool(state.newSiginDetail); }
// Needs a status that allows a claim and, once the list is here, a claimable day in it. A claim
// can therefore turn this off although `point` stays the same, as ServerSigninAction marks the day
// in the list.
bool Signin_CouldGetRewardNew() {
  if (state.newSiginDetail->point() != kMayClaim) return false;
  const auto& days = state.newSiginData->signstatuslist();
  return !state.newSiginData || std::ranges::find(days, kClaimable, &protocol::NewSignOneByOne::status) != days.end();
}

// Doesn't open the page itself: ServerSigninInit does so when the answer to this request comes.
void ServerSignin_OpenReq() { Request(NEW_SIGN_REQ, state.m_openRequest); }
void ServerSignin_Open() {
  const Page page = UI_OpenPage(kPage);
  ServerSignin_Refresh(page);
}

void ServerSignin_Refresh(const Page& page) {
  if (!page) return;
  Say(page, "Title", "LC_EVENT_NewSign_1");
  Say(page, "Text", "LC_EVENT_NewSign_2");
  // Stops before day 7, which is claimed with the page's Claim button below.
  for (int day = 1; day < kLastDay; ++day) ShowDay(UI_GetNode(page, "Day" + std::to_string(day)), day);
  Signin_ShowLinks(page, ReachedDay());
  Say(page, "Claim", "LC_EVENT_Check_in_2");
  Show(page, "Claim", DayOf(kLastDay).status() == kClaimable);
  OnTouch(page, "Claim", [] { Claim(kLastDay); });
  ShowHero(UI_GetNode(page, "Hero"));
}

// Requests the days again if they were received before, because they are out of date.
static void RequestDaysAgain() {
  // Uses Packet_Cmd without m_openRequest, so the answer refreshes an open page but doesn't open a
  // closed one.
  if (state.newSiginData) Packet_Cmd(NEW_SIGN_REQ);
}

void ServerSigninDisplay(Held<protocol::NewSignStatus> status) {
  // Compares with the previous `point` and stores the new one in the same step: after 0, a 1 is
  // new, but a second 1 isn't.
  const bool isNew = status->point() != std::exchange(state.m_lastPoint, status->point());
  state.newSiginDetail = status;
  UpdateMainBarSignBtn();
  // Not for each status: some servers send it with every list, which would cause endless requests.
  if (isNew) RequestDaysAgain();
}

void ServerSigninInit(Held<protocol::NewSignInfo> days) {
  state.newSiginData = days;
  UpdateMainBarSignBtn();
  if (Answered(state.m_openRequest)) return ServerSignin_Open();
  ServerSignin_Refresh(UI_GetPageLayerByName(kPage));
}

void ServerSigninAction(const protocol::NewSignResp& answer) {
  // Only settles the request. The day is marked below whether or not this answer was waited for.
  Answered(state.m_claimRequest);
  if (answer.result() && state.newSiginData)
    for (protocol::NewSignOneByOne& day : *state.newSiginData.edit().mutable_signstatuslist())
      if (day.day() == answer.signday()) day.set_status(kClaimed);
  ServerSignin_Refresh(UI_GetPageLayerByName(kPage));
  UpdateMainBarSignBtn();
}

MODULE(Events, ServerSignIn) {
  state = {};
  Day_Begun.always([] {
    if (!ShowNewSign()) return;
    state.m_lastPoint = 0;  // the status of the new day may arrive a moment later, and must then count as new
    // Treats the new day as claimable until the server's next status replaces this one.
    state.newSiginDetail.edit().set_point(kMayClaim);
    RequestDaysAgain();
    UpdateMainBarSignBtn();
  });
  HANDLE(NEW_SIGN_DISPLAY_ACK, ServerSigninDisplay);
  HANDLE(NEW_SIGN_INIT_ACK, ServerSigninInit);
  HANDLE(NEW_SIGN_ACTION_ACK, ServerSigninAction);
}
