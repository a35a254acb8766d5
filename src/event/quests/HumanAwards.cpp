/*
 * Shows the humans' reward track and claims its rewards. The answer with the track is kept in the
 * state, and the page, the glow on the main page and the claims all work from that copy. CanClaim
 * is the one rule behind the buttons, the glows and the check before a request is sent. A claim
 * changes nothing at first; its answer marks the step in the stored track and reports the arrival.
 * The track must be present before anything is painted or checked.
 */
#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "event/quests/GodsVSHumans.h"
#include "protobuf/common.pb.h"
#include "protobuf/event3.pb.h"
#include "store/Packs.h"

using protocol::AmgBoxInfo;
using protocol::AmgBoxList;

// The humans' reward track. Each step has a free reward, and a better one for players who have bought a pack.
namespace {
constexpr char kPage[] = "UI/Event_GodsVSHumans_HumanAward";
constexpr int kType = SOLO_EVENT_MAN_AND_GOD;

struct State {
  Held<AmgBoxList> m_track;
  Wanted m_claimRequest;
} state;

// The free and the better reward of a step have separate flags, so claiming one leaves the other
// open.
bool IsClaimed(const AmgBoxInfo& step, bool advanced) { return advanced ? step.advancedstatus() : step.status(); }
// Reaching the points exactly is enough: with 300 points, a step at 300 can be claimed and one at
// 301 cannot. The better reward also needs the pack.
bool CanClaim(const AmgBoxInfo& step, bool advanced) {
  return step.levelpoint() <= state.m_track->curpoint() && !IsClaimed(step, advanced) &&
         (!advanced || state.m_track->ifadvanced());
}

void Claim(int level, bool advanced) {
  const auto& steps = state.m_track->list();
  // The button remembers only the level, so the step is looked up and checked again in the current
  // track. If the level is gone or its reward has been claimed since, no request is sent.
  const auto step = std::ranges::find(steps, level, &AmgBoxInfo::level);
  if (step == steps.end() || !CanClaim(*step, advanced)) return;
  protocol::AmgGetReward request;
  request.set_rewardlevel(level);
  request.set_ifadvanced(advanced);
  request.set_eventtype(kType);
  Request(GET_MAG_REWARD_REQ, request, state.m_claimRequest);
}

void ShowAward(const Node& panel, const AmgBoxInfo& step, bool advanced) {
  UI_ShowFirstItems(panel, advanced ? step.advanceditems() : step.items(), "");
  const bool claimable = CanClaim(step, advanced);
  const Node glow = UI_GetNode(panel, "Glow");
  // Starts the effect only when the glow goes from hidden to visible. Rows are reused, so painting
  // again would otherwise start it once more on a glow that already has it. The visibility must be
  // changed after this test.
  if (claimable && !glow.isVisible())
    UI_LastingEffect(glow, advanced ? "UI_GoldenAge_glow_long.bin" : "UI_GoldenAge_glow_02.bin");
  glow.setVisible(claimable);
  UI_GetButton(panel, "Claim").setEnabled(claimable);
  Say(panel, "Claim", "LC_EVENT_ComeBack_Signin_Btn_2");
  OnTouch(panel, "Claim", [level = step.level(), advanced] { Claim(level, advanced); });
  Show(panel, "Claimed", step.levelpoint() <= state.m_track->curpoint() && IsClaimed(step, advanced));
}

// The bar covers the stretch from the previous step's points, given as from, to this step's. With
// 150 points between steps at 100 and 300, it shows 50 of 200, or 25 percent. With 80 points the
// difference is negative and is raised to 0.
void ShowStep(const Node& row, const AmgBoxInfo& step, int64_t from) {
  constexpr Color kReached{255, 255, 255}, kAhead{253, 94, 94};
  const int64_t points = state.m_track->curpoint();
  const bool reached = points >= step.levelpoint();
  ShowAward(UI_GetNode(row, "All"), step, false);
  ShowAward(UI_GetNode(row, "Some"), step, true);
  Show(row, "Locked", !state.m_track->ifadvanced());
  UI_GetLoadingBar(row, "Bar")
      .setPercent(reached ? 100 : Percent(std::max<int64_t>(0, points - from), step.levelpoint() - from));
  const Text text = UI_GetText(row, "Points");
  text.setString(Short(step.levelpoint()));
  text.setTextColor(reached ? kReached : kAhead);
  UI_GetImageView(row, "Plate").loadTexture(reached ? "ui_GodsVSHumans_Bg8.png" : "ui_GodsVSHumans_Bg9.png");
}

// Only starts the purchase and closes the page. The better rewards stay locked until a new track
// says that the pack is owned.
void Unlock() {
  Util_BuyPacket(state.m_track->pkg());
  UI_ClosePageLayerByName(kPage);
}

void Paint(const EventPage& page) {
  const AmgBoxList& track = *state.m_track;
  Say(page, "AllTitle", "LC_EVENT_Bacchus_Festival_XX");
  Say(page, "SomeTitle", "LC_EVENT_Bacchus_Festival_SX");
  Write(page, "Points", std::to_string(track.curpoint()));
  Show(page, "Lock", !track.ifadvanced());
  Say(page, "LockText", "LC_EVENT_ManAndGod_God_11");
  Say(page, "Unlock", "LC_BUILD_Senate_information_unlock");
  OnTouch(page, "Unlock", Unlock);
  const ListView list = UI_GetListView(page, "List");
  // Rows are rebuilt only when their number differs. Otherwise they are kept, along with the glow
  // states that ShowAward relies on.
  if (list.getItemsCount() != track.list_size()) {
    list.removeAllItems();
    for (int i = 0; i < track.list_size(); ++i) UI_AddRow(list, UI_GetNode(page, "Row"));
  }
  for (int i = 0; i < track.list_size(); ++i)
    ShowStep(list.getItem(i), track.list(i), i ? track.list(i - 1).levelpoint() : 0);
}
}  // namespace

const EventAsk GodsVSHumans_AskTrack =
    AskFor(MAG_REWARD_LIST_REQ, MAG_REWARD_LIST_ACK, [](int) { return protocol::SingleInt64(); });

// One claimable reward of either kind is enough. The track is dereferenced, so it must have
// arrived.
bool Event_GodsVSHumansHasReward() {
  return std::ranges::any_of(state.m_track->list(),
                             [](const AmgBoxInfo& step) { return CanClaim(step, false) || CanClaim(step, true); });
}

void GodsVSHumansRefreshPartice(const Page& page) { UI_ShowChestGlow(UI_Find(page, "Glow"), Event_GodsVSHumansHasReward()); }

// Asks for the track each time, so the page opens with current points and claims.
void Event_GodsVSHumansAwardOpenReq() { Event_Ask(kType, {GodsVSHumans_AskTrack}, Event_GodsVSHumansAwardOpen); }
void Event_GodsVSHumansAwardOpen() {
  if (state.m_track) EventPage_Open(kPage, kType, Paint);
}
void Event_GodsVSHumansAwardOpenAck(Held<AmgBoxList> track) {
  state.m_track = track;
  Event_Came(kType, MAG_REWARD_LIST_ACK);
}

// Updates the stored step instead of requesting the whole track again. The flag in the answer
// decides which of the two rewards is marked, and the arrival is reported only after the edit.
void Event_GodsVSHumansRewardAck(const protocol::AmgGetReward& claimed) {
  Answered(state.m_claimRequest);
  for (AmgBoxInfo& step : *state.m_track.edit().mutable_list()) {
    if (step.level() != claimed.rewardlevel()) continue;
    claimed.ifadvanced() ? step.set_advancedstatus(1) : step.set_status(1);
  }
  Event_Came(kType, GET_MAG_REWARD_ACK);
}

MODULE(Events, HumanAwards) {
  // Drops the track and any pending claim, so the page cannot open until a track arrives again.
  state = {};
  HANDLE(MAG_REWARD_LIST_ACK, Event_GodsVSHumansAwardOpenAck);
  HANDLE(GET_MAG_REWARD_ACK, Event_GodsVSHumansRewardAck);
}
