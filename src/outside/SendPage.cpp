/*
 * Lets the player choose soldiers and heroes, and sends them as a march, a rally or a challenge.
 * Opening the page copies its SendPage into the shared state and fills m_troops, from which the
 * rows are built. Sliders and buttons change that state, and Paint shows it. Marches and rallies
 * leave a copy without the shield check in m_resend, which runs if the server asks about the
 * shield and the player agrees. A row's number is also its index in m_troops, so both must keep
 * the same order.
 */
#include "outside/SendPage.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "Enum/March.h"
#include "Fight/ArmyBattle.h"
#include "ProgManager/MarchRequest.h"
#include "UISystem/Changed.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "hero/Formation.h"
#include "hero/HeroFunctions.h"
#include "hero/HeroOrder.h"
#include "hero/HeroPower.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "outside/Soldier.h"
#include "protobuf/march3.pb.h"
#include "protobuf/rally2.pb.h"
#include "protobuf/temple3.pb.h"

namespace {
constexpr char kPage[] = "UI/Soldier_SendNew";

// One soldier type: how many are available and how many of them the player sends.
struct Troops {
  int type = 0;
  int64_t have = 0, chosen = 0;
};

struct State {
  SendPage m_page;
  std::vector<Troops> m_troops;  // one per row
  std::vector<int> m_heroes;     // the leader first
  bool m_breakShield = false;    // the player agreed to lose the shield with the next march
  int m_rallyType = 0;
  int64_t m_rallySeconds = 0;
  Action m_resend;     // sends the last march again, without the check of the shield
  Wanted m_sentMarch;  // the server may still refuse the sent march because of the shield
} state;

// Keeps its own copy of the request, so the march can be repeated after the page has closed and
// its choices have changed. The command is a template argument because each request type belongs
// to its own packet.
template <int kCommand, class March>
void PrepareResend(March march) {
  march.set_needcheckshield(false);
  state.m_resend = [=] { Packet_Full(kCommand, march); };
  state.m_sentMarch.Ask(kCommand);
}

void AskToEndShield(const protocol::SingleInt32&) {
  Answered();
  // The question appears only if a march or rally was marked by PrepareResend. Its Ok button runs
  // m_resend, which no longer asks for the check.
  if (!state.m_sentMarch.Take()) return;
  MessageBox_CreateTwo(GetGameTextChar("LC_POPBOX_Map_CancelShield"), GetGameTextChar("LC_COMMON_Warning"),
                       GetGameTextChar("LC_COMMON_Cancel"), {}, GetGameTextChar("LC_COMMON_Ok"), state.m_resend);
}

Page OpenedPage() { return UI_GetPageLayerByName(kPage); }
void Close() { UI_ClosePageLayerByName(kPage); }

// Reads m_page, so the page's data must be stored before this is called. The answer selects the
// list that is filled and the request that is sent.
bool IsStory() { return state.m_page.sendType == SEND_TYPE_ATTACK_WILD_MONSTER_STORY; }

ListView Rows(const Page& page) { return UI_GetListView(page, IsStory() ? "StoryTroops" : "Troops"); }

int64_t Total() {
  int64_t total = 0;
  for (const Troops& troops : state.m_troops) total += troops.chosen;
  return total;
}

// Returns how many soldiers can be sent. A leader of higher rank can lead more.
int64_t MaxTroops() {
  // A limit given by the page overrides the others. Otherwise the larger one counts: with a
  // general limit of 800 and a leader who can lead 1000, 1000 soldiers can go. Without heroes, the
  // leader is passed as 0.
  if (state.m_page.most) return state.m_page.most;
  const int leader = state.m_heroes.empty() ? 0 : state.m_heroes.front();
  return std::max(Soldier_SendNew_GetMaxSendNum(), Hero_Hall_GetMaxSendSoldierNum(leader, state.m_page.sendType));
}
// At least one soldier is needed even if the page sets no minimum.
bool IsEnough() { return Total() >= std::max<int64_t>(state.m_page.least, 1); }

// Expects one list row for each entry of m_troops. After types are added, AddRows must run before
// this.
void Paint() {
  const Page page = OpenedPage();
  const ListView rows = Rows(page);
  for (size_t i = 0; i < state.m_troops.size(); ++i) {
    const Troops& troops = state.m_troops[i];
    const Node row = rows.getItem(static_cast<int>(i));
    Write(row, "Count", std::to_string(troops.chosen) + "/" + std::to_string(troops.have));
    UI_GetSlider(row, "Part").setPercent(static_cast<int>(Percent(troops.chosen, troops.have)));
  }
  std::string leaders;
  for (const int hero : state.m_heroes)
    leaders += (leaders.empty() ? "" : ", ") + GetGameTextChar(GetGameData(DataFileHeroBase, hero).GetChar("Name"));
  Write(page, "Leaders", leaders);
  Write(page, "Total", std::to_string(Total()) + "/" + std::to_string(MaxTroops()));
  UI_GetButton(page, "Send").setEnabled(IsEnough());
}

// Sets how many soldiers of a row are sent, up to the limit of the march.
void ChooseTroops(size_t row, int64_t wanted) {
  if (row >= state.m_troops.size()) return;
  Troops& troops = state.m_troops[row];
  // Set to zero first, so that Total counts only the other rows. With a limit of 1000, 700
  // soldiers in other rows and 500 available here, a wish for 400 gives 300.
  troops.chosen = 0;
  troops.chosen = std::clamp<int64_t>(wanted, 0, std::min(troops.have, MaxTroops() - Total()));
  Paint();
}

void ChooseAll() {
  // Clears all rows before filling them, or old choices further down would take room from the
  // better soldiers. With a limit of 1000, rows of 600, 500 and 300 soldiers become 600, 400 and
  // 0.
  for (Troops& troops : state.m_troops) troops.chosen = 0;
  for (size_t row = 0; row < state.m_troops.size(); ++row)
    ChooseTroops(row, state.m_troops[row].have);  // the best soldiers are in the first rows
  if (!Total()) Tip("LC_ALERT_march_army_not_enough");
}

// The first hero goes into the request as the leader and the rest into its follower list: heroes
// 7, 3 and 9 give leader 7 and followers 3 and 9. The list is a parameter because its field has
// different names in the requests.
template <class Request, class Followers>
void AddHeroes(Request& request, Followers& followers) {
  if (state.m_heroes.empty()) return;
  request.set_heroid(state.m_heroes.front());
  followers.Assign(state.m_heroes.begin() + 1, state.m_heroes.end());
}

// The agreement can come from the page itself or from an earlier question to the player. Either
// one turns off the server's check.
bool MayBreakShield(const SendPage& page) { return page.forceBreakShield || state.m_breakShield; }

// Returns the heroes who can be sent: by default those of the army's formation, then the others in the city, strongest
// first.
std::vector<int> FreeHeroes() {
  // A page that brings its own troops also brings the heroes to choose from, so those in the city
  // are not considered.
  if (!state.m_page.troops.empty()) return state.m_page.heroes;
  std::vector<int> heroes = Hero_GetCanSendHeroIDs();
  for (const int hero : Hero_GetIDs(Hero_GetListByStatusType(HERO_IN_CITY)))
    if (!TableFind(heroes, hero)) heroes.push_back(hero);
  return heroes;
}

// Chooses the first five heroes who can be sent. If heroes are already chosen, removes them.
void ChooseHeroes() {
  constexpr size_t kMost = 5;
  const bool chosen = !state.m_heroes.empty();
  state.m_heroes = chosen ? std::vector<int>() : FreeHeroes();
  state.m_heroes.resize(std::min(state.m_heroes.size(), kMost));
  if (!chosen && state.m_heroes.empty()) return Tip("LC_ALERT_Not_enough_captain");
  for (size_t row = 0; row < state.m_troops.size(); ++row)
    ChooseTroops(row, state.m_troops[row].chosen);  // the new leader may have a lower limit
  // ChooseTroops paints too, but it isn't called when there are no rows, and the leaders would
  // then stay outdated.
  Paint();
}

template <class List>
void AddTroops(List& list) {
  // Types with nothing chosen are left out of the request.
  for (const Troops& troops : state.m_troops) {
    if (!troops.chosen) continue;
    protocol::ProArmyInfo& army = *list.Add();
    army.set_armytype(troops.type);
    army.set_armycount(troops.chosen);
  }
}

void SendRally() {
  protocol::RallyReqInfo request;
  // Time and type come from Soldier_SendNew_OpenSendPage_ReqRally, which stores them before the
  // page opens.
  request.set_preparetime(state.m_rallySeconds);
  request.set_type(state.m_rallyType);
  request.mutable_targetpos()->set_xpos(state.m_page.dstX);
  request.mutable_targetpos()->set_ypos(state.m_page.dstY);
  request.set_needcheckshield(!MayBreakShield(state.m_page));
  AddTroops(*request.mutable_armylist());
  AddHeroes(request, *request.mutable_slaveheroeslist());
  // Prepared before the packet goes out, so that m_resend already holds this rally if
  // BREAK_SHIELD_NTF arrives in response.
  Soldier_SendNew_SetSoldierSendRallyReq(request);
  Packet_Full(RALLY_REQ, request);
}

void SendMarch() {
  protocol::MarchReqInfo request = MarchRequest_Of(state.m_page);
  request.set_needcheckshield(!MayBreakShield(state.m_page));
  AddTroops(*request.mutable_troops());
  AddHeroes(request, *request.mutable_slaveherolist());
  Soldier_SendNew_SetCurrentSoldierSendMarchReqInfo(request);
  Packet_Full(MARCH_REQ, request);
}

// Attacks the enemy of a chapter. That needs no march.
void SendChallenge() {
  protocol::FaithTitleChallenge request;
  AddTroops(*request.mutable_troops());
  AddHeroes(request, *request.mutable_herolist());
  wildPVPFight_AskForChapterBoss(request);
}

void Send() {
  // Repeats the condition of the button, so that too small an army is never sent.
  if (!IsEnough()) return;
  if (IsStory()) SendChallenge();
  else if (state.m_page.marchType == MARCH_RALLY) SendRally();
  else SendMarch();
  // The agreement covers one sending. The next march asks for the check again, unless its page
  // sets forceBreakShield.
  state.m_breakShield = false;
  Close();
}

int LevelOf(const Troops& troops) { return GetGameData(DataFileWarriorData, troops.type).GetInt("INT_Level"); }

std::map<int, int64_t> TroopsInCity() {
  std::map<int, int64_t> all;
  const zgame::CTroopInfo& troops = GetAccountData().GetTroopInfo();
  for (int i = 0; i < troops.GetCityTroopsDataLen(); ++i) {
    const zgame::ZGProperty entry = troops.GetCityTroopByIndex(i).GetSubParam();
    // Entries of the same type are added up: two entries of 200 and 300 give 500.
    all[entry.GetInt("ArmyType")] += entry.GetInt64("ArmyCount");
  }
  return all;
}

// Adds a row for each soldier type, the best soldiers first.
void AddRows(const Page& page) {
  const ListView rows = Rows(page);
  rows.removeAllItems();
  // Sorts before the rows are made, because the handlers below keep row numbers as indexes into
  // m_troops. Types of equal level keep their previous order.
  std::ranges::stable_sort(state.m_troops, std::greater(), LevelOf);
  for (size_t number = 0; number < state.m_troops.size(); ++number) {
    const Layout row = UI_AddRow(rows, UI_GetNode(page, "Row"));
    Say(row, "Name", GetGameData(DataFileWarriorData, state.m_troops[number].type).GetChar("STR_LC_N"));
    Say(row, "Most", "LC_MAP_Mark_Button5");
    OnTouch(row, "Most", [=] { ChooseTroops(number, state.m_troops[number].have); });
    UI_GetSlider(row, "Part").setIntUserData(static_cast<int>(number));
    UI_GetSlider(row, "Part").addEventListener(Soldier_SendNew_EventSendSliderChange);
  }
}

// Updates the list after the troops in the city have changed.
void RefreshTroopCounts() {
  // Troops given by the page don't depend on those in the city.
  if (!state.m_page.troops.empty()) return;
  std::map<int, int64_t> city = TroopsInCity();
  for (Troops& troops : state.m_troops) {
    // A type that has left the city is read as 0. Its row stays, and the choice drops to 0 with
    // it.
    troops.have = city[troops.type];
    troops.chosen = std::min(troops.chosen, troops.have);
    // What remains in the map after the loop are types without a row. They are appended, and
    // AddRows then sorts and numbers all rows anew.
    city.erase(troops.type);
  }
  for (const auto& [type, count] : city) state.m_troops.push_back({type, count, 0});
  if (!city.empty()) AddRows(OpenedPage());
  Paint();
}
}  // namespace

void Soldier_Send_PerClear() { state = {}; }

MODULE(Pages, SendPage) {
  state = {};
  HANDLE(BREAK_SHIELD_NTF, AskToEndShield);
}

// Stays set until Send uses it or the state is cleared. Opening the page doesn't reset it, so it
// can be set beforehand.
void Soldier_Send_SetConfirmForceMarchByClient(bool breakShield) { state.m_breakShield = breakShield; }
void Soldier_SendNew_SetCurrentSoldierSendMarchReqInfo(const protocol::MarchReqInfo& march) {
  PrepareResend<MARCH_REQ>(march);
}
void Soldier_SendNew_SetSoldierSendRallyReq(const protocol::RallyReqInfo& rally) { PrepareResend<RALLY_REQ>(rally); }
void Soldier_SendNew_SetSoldierSendRallyReq(const protocol::RallyReinforceInfo& rally) {
  PrepareResend<RALLY_REINFORCE_REQ>(rally);
}
int64_t Soldier_SendNew_GetRallyAttackPrepareTime() { return state.m_rallySeconds; }
int Soldier_SendNew_GetRallyTargetType() { return state.m_rallyType; }

void Soldier_SendNew_RefreshBottom() { zgame::Note(__func__); }
void Soldier_SendNew_OpenSendPage(const SendPage& page) { Soldier_Send_OpenSendPage(page); }
void Soldier_SendNew_OpenSendPage_ReqRally(const SendPage& page, int rallyType, int64_t prepareSeconds) {
  state.m_rallyType = rallyType;
  state.m_rallySeconds = prepareSeconds;
  SendPage rally = page;
  // Changed in a copy, as the caller's page is const. Send recognises a rally by this march type.
  rally.marchType = MARCH_RALLY;
  Soldier_Send_OpenSendPage(rally);
}

// Returns whether only heroes fight, without soldiers: against monsters of type REBEL_NEW_MONSTER and Xerxes.
static bool SendsHeroes(int sendType) {
  return sendType == SEND_TYPE_ATTACK_WILD_MONSTER || sendType == SEND_TYPE_RALLY_XERXES ||
         sendType == SEND_TYPE_JOIN_RALLY_XERXES;
}

void Soldier_Send_OpenSendPage(const SendPage& sendPage) {
  // Leaves before the state is touched, so the choices of this page remain as they were.
  if (SendsHeroes(sendPage.sendType)) return Hero_Formation_OpenPage(sendPage);
  state.m_page = sendPage;
  state.m_troops.clear();
  state.m_heroes.clear();
  const Page page = UI_OpenPage(kPage, sendPage.joinsOwn ? "LC_COMMON_garrison_troops_1" : "LC_COMMON_Send_Troops");
  Show(page, "Story", IsStory());
  Show(page, "Troops", !IsStory());
  Say(page, "QuickHeroes", "LC_COMMON_Choose_Heroes");
  OnTouch(page, "QuickHeroes", ChooseHeroes);
  Say(page, "QuickTroops", "LC_COMMON_Choose_Troops");
  OnTouch(page, "QuickTroops", ChooseAll);
  Say(page, "Send", "LC_COMMON_Send_March");
  OnTouch(page, "Send", Send);

  Say(page, "Least", "LC_COMMON_Troops_least", {Whole(sendPage.least)});
  Show(page, "Least", sendPage.least > 0);
  Show(page, "Until", sendPage.until > 0);
  // If UI_ShowPeriod returns false, the page closes before rows and listeners are added. Otherwise
  // Close is handed over as the callback for the period.
  if (sendPage.until && !UI_ShowPeriod(UI_GetNode(page, "Until"), 0, sendPage.until, "LC_COMMON_Remain", Close))
    return Close();

  for (const auto& [type, count] : sendPage.troops.empty() ? TroopsInCity() : sendPage.troops)
    state.m_troops.push_back({type, count, 0});
  AddRows(page);
  // The limit of the march is calculated anew at each painting, so a changed bonus shows up
  // without rebuilding the rows.
  Bonuses_Changed.on(page, Paint);
  Troops_Changed.on(page, RefreshTroopCounts);
  Paint();
}

void Soldier_SendNew_EventSendSliderChange(const Slider& slider) {
  const size_t row = slider.getIntUserData();
  // The percentage applies to the soldiers available, and the division drops fractions: 50 percent
  // of 7 is 3. ChooseTroops may lower the result to the march limit.
  if (row < state.m_troops.size()) ChooseTroops(row, state.m_troops[row].have * slider.getPercent() / 100);
}

// Lists the types in row order, including those with nothing chosen.
std::vector<int> Soldier_SendNew_GetSendListData() {
  std::vector<int> types;
  for (const Troops& troops : state.m_troops) types.push_back(troops.type);
  return types;
}
