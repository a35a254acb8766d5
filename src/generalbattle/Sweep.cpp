/*
 * Sends the player's sweeps to the server and shows what they brought. The three sweep buttons all
 * go through Sweep, which checks action points and challenges before it sends a request. The
 * answer opens the rewards page: a single sweep is shown at once, while a series is kept in the
 * shared state and revealed step by step by a schedule. Closing the page or getting a new answer
 * ends that schedule. Challenges can be added with items, which takes a request of its own.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/Item.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Schedule.h"
#include "core/Waiting.h"
#include "generalbattle/Chapter.h"
#include "generalbattle/ItemStages.h"
#include "generalbattle/StageDetail.h"
#include "outside/Material.h"
#include "protobuf/chapter2.pb.h"
#include "shopbag/UseItem.h"

namespace {
constexpr char kPage[] = "UI/GeneralFight_DungeonSwap";
constexpr int ElitSwapCount = 10, TreasureHuntCount = 5;

struct State {
  Held<protocol::DungeonWipeoutAck> m_answer;  // its rewards are shown one after the other
  int m_schedule = 0, m_shown = 0;
} state;
Wanted sweepRequest, challengeRequest;  // the requests for sweeps and for more challenges

// The result is both the number of sweeps and the key by which GetTargetSwapItemId finds the item,
// so a new length needs a case there as well.
int SeriesOf(int stage) {
  return GetGameData(DataFileDungeon, stage).GetInt("IsEventDungeon") > 0 ? TreasureHuntCount : ElitSwapCount;
}
int MostSweepsOf(int stage) {
  constexpr int kUnlimited = 10;
  const Challenges challenges = ChallengesOf(stage);
  return challenges.limited ? challenges.left : kUnlimited;
}

// The request carries the stage and the kind, but not the count, which serves only the checks made
// here. Action points are checked first, so a player who lacks both these and challenges is sent
// to the action points.
void Sweep(int kind, int count) {
  const int stage = StageOnPage();
  if (!stage) return;
  if (!generalbattle_CheckAcitonPointEnoughForDungeon(stage, count)) return Material_SingleMain_ResItem(RES_ACTION);
  const Challenges challenges = ChallengesOf(stage);
  // Only elite stages are stopped here for lack of challenges; the player is then offered the item
  // instead.
  if (CheckDungeonIsEllite(stage) && challenges.limited && challenges.left < count) return Use_AddItemClick();
  protocol::DungeonWipeoutReq request;
  request.set_dungeonid(stage);
  request.set_wipeouttype(kind);
  Request(RPG_DUNGEON_WIPE_REQ, request, sweepRequest);
}

// ---- The rewards

void AddAwards(const Page& page, const ItemList& items) {
  constexpr size_t kPlaces = 4;
  // Fills rows of four: ten items give rows of 4, 4 and 2. The min keeps the last row from reading
  // past the end.
  for (size_t first = 0; first < items.size(); first += kPlaces) {
    const Layout row = UI_AddRow(UI_GetListView(page, "Awards"), UI_GetNode(page, "Row"));
    ShowDrops(row, ItemList(items.begin() + first, items.begin() + std::min(first + kPlaces, items.size())));
  }
}

void StopShowingAwards() {
  // The schedule must be removed before the state is cleared, since its ID is lost afterwards and
  // it would go on running.
  RemoveSchedule(state.m_schedule);
  state = {};
}

// If the player came from the page about an item and now has enough of it, also closes that page and the page of the stage.
void CloseSweepPage() {
  UI_ClosePageLayerByName(kPage);
  StopShowingAwards();
  if (CloseItemSourceWhenMet()) generalbattle_CloseDungeonDetailPage();
}

void GeneralBattleChapterDungeon_Msg_OnRPG_DUNGEON_WIPE_ACK(Held<protocol::DungeonWipeoutAck> answer) {
  constexpr double kSecondsBetween = 0.4;
  // The number of challenges is taken over even if no request of this page is waiting for the
  // answer.
  SetChallenges(answer->dungeoninfo());
  if (!Answered(sweepRequest)) return;
  // Ends a series that is still being revealed, so that its rewards don't mix with the new ones.
  StopShowingAwards();
  const Page page = UI_CreatePageLayerByFileName(kPage, EUIOpenAction_None, enZorderAwardDrop);
  UI_GetListView(page, "Awards").removeAllItems();
  Say(page, "Title", "LC_MAP_Stage_Button2");
  Say(page, "DoneText", "LC_COMMON_Done");
  UI_LeaveOnTouch(page, "Done", CloseSweepPage);
  const int sweeps = answer->wipeoutaward_size();
  if (sweeps == 1) AddAwards(page, answer->wipeoutaward(0).dropaward());
  if (sweeps <= 1) return;
  // The answer must be stored before the schedule starts, because each step reads it from the
  // state. It is moved from, so it can't be used below this line.
  state.m_answer = std::move(answer);
  state.m_schedule = AddSchedule(GeneralBattle_SwapAddAwardItem, kSecondsBetween, sweeps - 1);
}

// Requests the new number of challenges, which refreshes the page of the stage.
void Dungon_CHALLENGE_CNT_ACK() {
  if (Answered(challengeRequest)) RequestForChapterDungeonInfo([] {});
}
}  // namespace

void GeneralBattle_SwapAddAwardItem(double) {
  constexpr int kInView = 3;
  const Page page = UI_GetPageLayerByName(kPage);
  // Ends the steps quietly once the page is closed or all sweeps are shown.
  if (!page || state.m_shown >= state.m_answer->wipeoutaward_size()) return;
  // The counter rises before the heading is written, so headings start at 1. A sweep without items
  // uses up its number: if the second is empty, the headings read 1, 3.
  const ItemList items = state.m_answer->wipeoutaward(state.m_shown++).dropaward();
  if (items.empty()) return;
  const ListView list = UI_GetListView(page, "Awards");
  const Layout heading = UI_AddRow(list, UI_GetNode(page, "Heading"));
  Say(heading, "HeadingText", "LC_COMMON_JJC_Result_1", {state.m_shown});
  AddAwards(page, items);
  // The first three sweeps leave the list where it is; from the fourth on, it follows the newest
  // rewards.
  if (state.m_shown > kInView) list.jumpToBottom();
}

void ShowSweeps(const Node& ways, int stage) {
  const bool mastered = GeneralBattleChapterDungeon_GetDungeonInfoById(stage)->score() >= 3;
  // The button for a series takes the place of the attack button, which is why exactly one of the
  // two is shown below.
  const bool inSeries = mastered && CheckDungeonIsEllite(stage);
  Say(ways, "SweepText", "LC_MAP_Stage_Button2");
  Say(ways, "SweepAllText", "LC_MAP_Stage_Button1", {MostSweepsOf(stage)});
  Say(ways, "SweepSeriesText", "LC_MAP_Stage_Button1", {SeriesOf(stage)});
  for (const char* button : {"Sweep", "SweepAll"}) UI_GetButton(ways, button).setEnabled(mastered);
  Show(ways, "SweepSeries", inSeries);
  Show(ways, "Attack", !inSeries);
  Show(ways, "AddChallenges", ChallengesOf(stage).limited && MayAddChallenges(stage));
  OnTouch(ways, "Sweep", Event_ClickDungeonDetailSwap);
  OnTouch(ways, "SweepAll", Event_ClickDungeonDetailSwapMass);
  OnTouch(ways, "SweepSeries", Event_ClickDungeonDetailNewTenSwap);
  OnTouch(ways, "AddChallenges", Use_AddItemClick);
}

void Event_ClickDungeonDetailSwap() { Sweep(RPG_WIPEOUT_ONCE, 1); }
void Event_ClickDungeonDetailSwapMass() { Sweep(RPG_WIPEOUT_MAX, MostSweepsOf(StageOnPage())); }
// For a series, the length itself is sent as the kind: 5 for an event stage, otherwise 10.
void Event_ClickDungeonDetailNewTenSwap() { Sweep(SeriesOf(StageOnPage()), SeriesOf(StageOnPage())); }

int GetTargetSwapItemId(int swapCount) {
  constexpr int ElitSwapItem = 17901, TreasureSwapItem = 17902;
  return swapCount == ElitSwapCount ? ElitSwapItem : swapCount == TreasureHuntCount ? TreasureSwapItem : 0;
}
void Use_AddItemClick() {
  const int stage = StageOnPage(), item = GetTargetSwapItemId(SeriesOf(stage));
  if (!stage) return;
  if (Util_GetItemCount(item) <= 0) return Tip("LC_COMMON_JJC_Vip_Tips_1");
  // The stage goes along with the item, since the challenges are added to one particular stage.
  ShopBag_BuyOrUseMoreOpen(item, false, {}, stage);
}

void AddChallenges(int stage, int item, int count) {
  protocol::DungeonAddTimesReq request;
  request.set_dungeonid(stage);
  request.set_itemid(item);
  request.set_itemnum(count);
  // Dungon_CHALLENGE_CNT_ACK matches the answer by challengeRequest and then fetches the chapter
  // data again.
  Request(RPG_DUNGEON_ADD_CHALLENGE_CNT_REQ, request, challengeRequest);
}

MODULE(Features, Sweep) {
  state = {};
  sweepRequest = challengeRequest = {};
  HANDLE(RPG_DUNGEON_WIPE_ACK, GeneralBattleChapterDungeon_Msg_OnRPG_DUNGEON_WIPE_ACK);
  HANDLE(RPG_DUNGEON_ADD_CHALLENGE_CNT_ACK, Dungon_CHALLENGE_CNT_ACK);
}
