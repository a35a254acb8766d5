/*
 * Leads the player from a branch of research to its list and on to the details of one research,
 * where an upgrade can start. The list page opens when the server's answer reaches Library_OnList,
 * so OpenList stores the wanted branch and research first and the handler picks them up from the
 * shared state. Messages about progress change the progress records, messages about completion
 * change the stored list and the account data, and both end with a repaint. PaintList and
 * PaintDetails return early when their page isn't open, so the handlers can call them at any time.
 */
#include "outside/Library.h"

#include <algorithm>
#include <set>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "SceneMap/city/AllianceHelp.h"
#include "UISystem/Attention.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/Changed.h"
#include "UISystem/Period.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/ListContents.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "outside/MainMenuBar.h"
#include "outside/Requirements.h"
#include "outside/SpeedUp.h"
#include "protobuf/building.pb.h"

using protocol::ResearchBaseInfo;
using zgame::Note;

// ---- Research

namespace {
constexpr char kHall[] = "UI/Library_Hall", kList[] = "UI/Library_Research2", kDetails[] = "UI/Library_ResearchLvup";
// Starts at 1, because Library_Research_SetFocus takes branch 0 as no branch. The numbers must
// match the INT_Branch column and the endings of the LC_RESEARCH_Branch_ text keys.
enum { kCity = 1, kWar };  // branches of research

struct State {
  Held<protocol::GetResearchListAckInfo> m_list;
  Wanted m_listRequest;
  int m_branch = kCity;
  int m_researchToOpen = 0;  // the research whose page opens together with the list; 0 for none
  int m_openResearch = 0;    // shown on the page with the details
} state;

// Reads the name from the row of level 1, so a research that is still at level 0 has a name too.
std::string NameOf(int research) { return GetGameTextChar(GetGameData(DataFileResearch, research, 1).GetChar("STR_LcT")); }
std::string NameOf(int research, int level) { return NameOf(research) + " " + LevelText(level); }

int BranchOf(int research) { return GetGameData(DataFileResearch, research, 1).GetInt("INT_Branch"); }

// Returns null before the first list arrives or if the list lacks this research. The pointer leads
// into m_list, so that Library_OnComplete can overwrite the entry through it. Don't keep it after
// the list is replaced.
ResearchBaseInfo* Find(int research) {
  if (!state.m_list) return nullptr;
  auto& list = *state.m_list.edit().mutable_listinfo();
  const auto found = std::ranges::find(list, research, &ResearchBaseInfo::type);
  return found == list.end() ? nullptr : &*found;
}

// Returns the progress record of the running research. Only one can run at a time.
zgame::ZGProperty RunningResearch() { return GetProgManager().GetProgDataByTypeIndex(enProgType_Research, 0).GetSubParam(); }

void Start() {
  if (RunningResearch()) return Tip("LC_RESEARCH_Busy");
  protocol::UpgradeResearchReqInfo request;
  request.set_type(state.m_openResearch);
  request.set_instant(false);
  WaitingConnnect_Start();  // the common response closes the spinner and, without an error, the page
  Packet_Full(UPGRADE_RESEARCH_REQ, request);
}

void PaintDetails() {
  const Page page = UI_GetPageLayerByName(kDetails);
  const ResearchBaseInfo* research = Find(state.m_openResearch);
  if (!page || !research) return;
  // The row of the next level holds the costs: at level 4, this reads row 5. At the highest level
  // there is no such row, so the title shows just the current level and the button stays disabled.
  const zgame::DataRow next = GetGameData(DataFileResearch, research->type(), research->curlevel() + 1);
  Write(page, "Title",
        next ? Requirements_Title(NameOf(research->type()), research->curlevel())
             : NameOf(research->type(), research->curlevel()));
  Requirements_Clear(page);
  const bool enough = Requirements_AddResources(page, next);
  Requirements_AddTime(page, next, Account::ResearchTimePercent);
  Requirements_ShowGain(page, next);
  Button start = UI_GetButton(page, "Research");
  start.setTitleText(GetGameTextChar("LC_COMMON_Research"));
  start.setEnabled(next && enough);
  start.addTouchEventListener(Start);
}

// Does nothing for a research that isn't in the list. Library_OnList relies on this when it passes
// 0. m_openResearch must be set before the paint, because PaintDetails and Start read the research
// from there.
void OpenDetails(int research) {
  if (!Find(research)) return;
  state.m_openResearch = research;
  const Page page = UI_OpenPage(kDetails);
  Resources_Changed.on(page, PaintDetails);
  PaintDetails();
}

void PaintRunning(const Page& page) {
  const zgame::ZGProperty running = RunningResearch();
  Show(page, "Running", bool(running));
  if (!running) return;
  const int research = running.GetInt("ProgID");
  Write(page, "Name", Requirements_Title(NameOf(research), running.GetInt("Level")));
  UI_ShowPeriod(page, running.GetInt64("ProgStart"), running.GetInt64("ProgEnd"));
  Say(page, "SpeedUp", "LC_COMMON_Speed_Up");
  OnTouch(page, "SpeedUp", [=] { SpeedUp_OpenSpeedUpPage(enProgType_Research, research); });
}

void PaintList() {
  const Page page = UI_GetPageLayerByName(kList);
  if (!page) return;
  PaintRunning(page);
  ListView rows = UI_GetListView(page, "Researches");
  SetContents(rows, {state.m_branch});
  rows.removeAllItems();
  for (const ResearchBaseInfo& research : state.m_list->listinfo()) {
    if (BranchOf(research.type()) != state.m_branch) continue;
    const Layout row = UI_AddRow(rows, UI_GetNode(page, "Row"));
    Button open = UI_GetButton(row, "Open");
    open.setTitleText(NameOf(research.type(), research.curlevel()));
    open.addTouchEventListener([type = research.type()] { OpenDetails(type); });
  }
}

// Safe to call with no page open, since both functions check for their page.
void RefreshPages() {
  PaintList();
  PaintDetails();
}

// Stores the level in the account data for other features.
void StoreLevel(const ResearchBaseInfo& research) {
  GetAccountData().GetResearchInfo().Make(research.type()).GetSubParam().SetInt("Level", research.curlevel());
}

// Without the Await that OpenList does first, the answer just refreshes the data and the open
// pages. This is what an outdated list page needs.
void RequestList() { Packet_Full(GET_RESEARCH_LIST_REQ, protocol::GetResearchListReqInfo()); }

void Library_OnList(Held<protocol::GetResearchListAckInfo> list) {
  state.m_list = list;
  std::ranges::for_each(list->listinfo(), StoreLevel);
  // If no OpenList waits for this answer, it must not open a page in front of the player.
  if (!Answered(state.m_listRequest)) return RefreshPages();
  Outdated.on(UI_OpenPage(kList, "LC_COMMON_Research"), RequestList);
  PaintList();
  // The exchange resets the wish, so that a later answer doesn't open the same details again.
  OpenDetails(std::exchange(state.m_researchToOpen, 0));
}

// The message lists the running research. All other research has ended.
void Library_OnProgress(const protocol::UpgradeResearchNtfInfo& running) {
  // Starts with the IDs of all local records and strikes out those that still run. With local
  // records 3 and 8 and a message that lists 8, research 3 has ended.
  std::set<int> ended;
  for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_Research); ++i)
    ended.insert(GetProgManager().GetProgDataByTypeIndex(enProgType_Research, i).GetSubParam().GetInt("ProgID"));
  for (const protocol::ResearchProgInfo& research : running.progs()) ended.erase(research.type());
  // Removal waits until the IDs are collected, because it would shift the indexes that the first
  // loop counts through.
  for (int research : ended) GetProgManager().RemoveProgDataByTypeID(enProgType_Research, research);
  if (!ended.empty()) maincity_RefreshLibraryAllianceHelp();
  for (const protocol::ResearchProgInfo& research : running.progs())
    AddResearchProg(research.type(), research.progstart(), research.progend(), research.joinedas(), research.status(),
                    research.currentlevel());
  // From here on the displays read the progress records, so the records must be up to date by now.
  MainMenu_RefreshBuildProgressBar(MainCity_Type_Library);
  Buildings_Changed();
  RefreshPages();
}

void Library_OnComplete(const ResearchBaseInfo& done) {
  if (ResearchBaseInfo* research = Find(done.type())) *research = done;
  // Before the first list arrives, nothing is stored here. Library_OnList stores the levels of all
  // listed research later.
  if (state.m_list) StoreLevel(done);
  Util_BuildingComplete(NameOf(done.type(), done.curlevel()), Util_GetBuildingIconByType(MainCity_Type_Library));
  RefreshPages();
}

// The page opens later, in Library_OnList. A second call before the answer replaces the branch and
// the research, so the last choice wins.
void OpenList(int branch, int research) {
  state.m_branch = branch;
  state.m_researchToOpen = research;
  Await(GET_RESEARCH_LIST_REQ, state.m_listRequest);
  RequestList();
}

void OpenHall() {
  const Page page = UI_OpenPage(kHall, "LC_COMMON_Research");
  for (const auto& [branch, name] : {std::pair{kCity, "City"}, {kWar, "War"}}) {
    const Node panel = UI_GetNode(page, name);
    Say(panel, "Open", "LC_RESEARCH_Branch_" + std::to_string(branch));
    OnTouch(panel, "Open", [branch = branch] { OpenList(branch, 0); });
  }
}
}  // namespace

// Needs a library building, and otherwise shows a tip. An ID whose data row gives no branch, such
// as 0, leads to the hall.
void Library_Research_SetFocus(int researchID) {
  if (!GetBuildLevel(MainCity_Type_Library)) return Tip("LC_BUILD_Need_Library_tips");
  if (const int branch = BranchOf(researchID)) OpenList(branch, researchID);
  else OpenHall();
}
void Library_Research_RefreshLvupPage() { PaintDetails(); }
void Library_Research_ClearDataForVMBug() { state = {}; }

// ---- The altar that turns god blood into equipment

bool Library_Research_BloodBuildingUnlock() { return false; }
bool Library_Research_GetGodBloodIsFull() { return false; }
zgame::CZGBaseData Library_Research_GetGodBloodProg() {
  return GetProgManager().GetProgDataByTypeIndex(enProgType_GodBloodEquip, 0);
}
void GodBloodAltar_RefreshCreateEquipPage() { Note(__func__); }
void GodBloodAltar_SetSoldierByID() { Note(__func__); }

MODULE(Pages, Library) {
  state = {};
  HANDLE(GET_RESEARCH_LIST_ACK, Library_OnList);
  HANDLE(UPGRADE_RESEARCH_NTF, Library_OnProgress);
  HANDLE(RESEARCH_COMPLETE_NTF, Library_OnComplete);
}
