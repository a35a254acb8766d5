/*
 * Runs the trading post page, where the player spreads farmers over jobs and saves the result.
 * Trade_New_Hall_OpenPage only sends a request; the page opens when the answer arrives. The
 * sliders change m_jobs, a working copy, while m_post holds what the server last sent. Save sends
 * the whole copy, and the answer then replaces the copy and the saved jobs.
 */
#include "outside/Trade.h"

#include <algorithm>

#include "Cinematic/Guide.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Guide.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/DataManager.h"
#include "host/ListContents.h"
#include "protobuf/city2.pb.h"

using protocol::EmployeeQueue;

namespace {
constexpr char kPage[] = "UI/Trade_New_Hall";
enum { kFarmers = 1, kPrisoners, kLand };  // tabs

struct State {
  Held<protocol::TradingPostInfo> m_post;
  std::vector<EmployeeQueue> m_jobs;  // as set on the page; m_post has the saved ones
  Wanted m_pageRequest, m_saveRequest;
  int m_tab = kFarmers;
} state;

// Counts against the unsaved jobs, so the result follows the sliders. With 10 farmers and jobs of
// 4 and 3, it returns 3.
int FreeFarmers() {
  int left = state.m_post->employeeinfo().totalfarmernum();
  for (const EmployeeQueue& job : state.m_jobs) left -= job.curnum();
  return left;
}

std::string NameOf(int tileType) {
  // A tile type without a row in the table gets the general text for occupied land instead of a
  // name.
  const zgame::DataRow place = GetGameData(DataFileMapTile, tileType, 1);
  return GetGameTextChar(place ? place.GetChar("name") : "LC_TUT_Occupy_Territories_Title");
}

void WriteFree(const Page& page) { Say(page, "Free", "LC_BUILD_Trade_Free", {FreeFarmers()}); }

// Assigns farmers to a job, but not more than are idle.
void Employ(const Slider& slider, size_t place) {
  EmployeeQueue& job = state.m_jobs[place];
  // The job's own farmers are added back because FreeFarmers has already subtracted them. With 10
  // farmers, 4 in this job and 3 in another, 3 are free; a slider moved to 9 gives min(9, 4 + 3) =
  // 7. The next line moves the slider back to that number.
  job.set_curnum(std::min(slider.getPercent(), job.curnum() + FreeFarmers()));
  slider.setPercent(job.curnum());
  WriteFree(UI_GetPageLayerByName(kPage));
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_SlideBarValueChange);
}

void Save() {
  protocol::SetTradingPostEmployeeReq request;
  // Sends every job, including those the player hasn't changed.
  request.mutable_queues()->Assign(state.m_jobs.begin(), state.m_jobs.end());
  Request(SET_TRADING_POST_EMPLOYEE_REQ, request, state.m_saveRequest);
}

void PaintJobs(const Page& page) {
  ListView rows = UI_GetListView(page, "Works");
  rows.removeAllItems();
  for (size_t i = 0; i < state.m_jobs.size(); ++i) {
    const Layout row = UI_AddRow(rows, UI_GetNode(page, "Row"));
    Write(row, "Name", NameOf(state.m_jobs[i].tiletype()));
    const Slider amount = UI_GetSlider(row, "Amount");
    // A job with a maximum of 0 still gets a slider range of 1, so the range is never empty.
    amount.setMaxPercent(std::max(state.m_jobs[i].maxnum(), 1));
    amount.setPercent(state.m_jobs[i].curnum());
    // The handler keeps the index of the job rather than a reference, because ResetJobs refills
    // the vector and would leave a reference dangling.
    amount.addEventListener([=](const Node& slider) { Employ(Slider(slider), i); });
  }
  WriteFree(page);
}

void PaintOthers(const Page& page) {
  const ListView others = UI_GetListView(page, "Others");
  SetContents(others, {state.m_tab});
  others.removeAllItems();
  const auto add = [&](const std::string& name, int count) {
    AddText(page, "Others", "Line", name + " x" + std::to_string(count));
  };
  if (state.m_tab == kPrisoners)
    for (const protocol::TradingPostSlave& prisoner : state.m_post->slaveinfo()) add(prisoner.name(), prisoner.num());
  if (state.m_tab == kLand)
    for (const protocol::TradingPostTileInfo& land : state.m_post->tileinfo()) add(NameOf(land.tiletype()), land.num());
  // If neither loop has added a line, the page says so with a text that fits the tab.
  if (UI_GetListView(page, "Others").getItemsCount()) return;
  AddText(page, "Others", "Line",
          GetGameTextChar(state.m_tab == kLand ? "LC_BUILD_Trade_NoLand" : "LC_BUILD_Trade_NoPrisoners"));
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  for (int tab = kFarmers; tab <= kLand; ++tab) Show(page, "TabMark" + std::to_string(tab), tab == state.m_tab);
  Show(page, "Farmers", state.m_tab == kFarmers);
  Show(page, "Others", state.m_tab != kFarmers);
  if (state.m_tab == kFarmers) PaintJobs(page);
  else PaintOthers(page);
}

void Open() {
  const Page page = UI_OpenAnew(kPage, "LC_BUILD_Name_Trade");
  // Each opening starts on the farmers' tab, whichever tab was shown before.
  state.m_tab = kFarmers;
  Say(page, "Save", "LC_MAIL_Mail_button11");
  OnTouch(page, "Save", Save);
  constexpr const char* kTabs[] = {"LC_BUILD_Trade_Farmers", "LC_BUILD_Trade_Prisoners", "LC_TUT_Occupy_Territories_Title"};
  for (int tab = kFarmers; tab <= kLand; ++tab) {
    const std::string name = "Tab" + std::to_string(tab);
    Say(page, name, kTabs[tab - kFarmers]);
    OnTouch(page, name, [=] {
      state.m_tab = tab;
      Paint();
    });
  }
  Paint();
}

void ResetJobs() {
  const auto& jobs = state.m_post->employeeinfo().queues();
  // Replaces the working copy with the server's jobs, which discards slider changes that weren't
  // saved.
  state.m_jobs.assign(jobs.begin(), jobs.end());
  MainCityBuilding_ResetCheckTradePost();
}

// A response without a request must not overwrite what the player has set but not saved.
void Trade_TRADING_POST_ACK(Held<protocol::TradingPostInfo> post) {
  state.m_post = std::move(post);
  MainCityBuilding_ResetCheckTradePost();
  // For an unrequested message, only m_post is new and m_jobs stays. If the total rises from 10 to
  // 12, Paint shows 2 more free farmers beside the player's unsaved settings.
  if (!Answered(state.m_pageRequest)) return Paint();
  ResetJobs();
  Open();
}
void Trade_SET_TRADING_POST_EMPLOYEE_ACK(Held<protocol::SetTradingPostEmployeeAck> saved) {
  // The result is ignored, unlike above: saved jobs are taken over in either case. Only the
  // employee part of m_post is replaced, so prisoners and land keep their last values.
  Answered(state.m_saveRequest);
  *state.m_post.edit().mutable_employeeinfo() = saved->employeeinfo();
  ResetJobs();
  Paint();
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_NewTradeModifySave);
}
}  // namespace

void Trade_New_Hall_OpenPage() { Request(TRADING_POST_REQ, state.m_pageRequest); }
// Goes by the server's figure, so moving a slider doesn't change the result until the server sends
// new data.
bool Trade_New_Hall_HasFarmerToEmploy() { return state.m_post->employeeinfo().validemployee() > 0; }
void Trade_New_Hall_PerClear() { state = {}; }

MODULE(Pages, Trade) {
  state = {};
  HANDLE(TRADING_POST_ACK, Trade_TRADING_POST_ACK);
  HANDLE(SET_TRADING_POST_EMPLOYEE_ACK, Trade_SET_TRADING_POST_EMPLOYEE_ACK);
}
