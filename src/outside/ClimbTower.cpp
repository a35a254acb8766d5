/*
 * Shows the floors of the tower and the next enemy, and starts fights with or without a replay.
 * The page is painted from the last TowerInfo that the server sent. Requests for the page and for
 * a fight are remembered separately, and OnInfo tells by them whether a message opens the page,
 * repaints it or ends a fight. After a fight, the choice made in Fight decides between the replay
 * and the result.
 */
#include "outside/ClimbTower.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Fight/TowerResult.h"
#include "UISystem/Changed.h"
#include "UISystem/ItemRow.h"
#include "UISystem/NotAvailable.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "protobuf/arena3.pb.h"

using zgame::DataRow;
using zgame::Note;

namespace {
constexpr char kPage[] = "UI/Event_ClimbingTower_Main";

struct State {
  Held<protocol::TowerInfo> m_info;  // its floor() is the next one to fight
  Wanted m_pageRequest;              // the response opens the page
  Wanted m_fightRequest;
  bool m_skipsBattle = false;  // the requested fight is shown without a replay
} state;

std::string NameOf(const DataRow& floor) {
  const std::string enemy = GetGameTextChar(GetGameData(DataFileTypePVEEnemy, floor.GetInt("Enemy")).GetChar("Name"));
  return GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_tower_floor"), {floor.GetInt("ID"), enemy});
}

void Fight(bool skips) {
  // Kept until the response, when OnInfo picks the replay or the result by it.
  state.m_skipsBattle = skips;
  protocol::TowerFightInfo request;
  request.set_flightfloor(state.m_info->floor());
  request.set_isjump(skips);
  Request(TOWER_FIGHT_REQ, request, state.m_fightRequest);
}

// The highest floor is at the top.
void PaintFloors(const Page& page) {
  ListView rows = UI_GetListView(page, "Floors");
  rows.removeAllItems();
  for (int i = GetDataManager().GetDataSize(DataFileTowerRace) - 1; i >= 0; --i) {
    const DataRow floor = GetDataManager().GetGameDataByIndex(DataFileTowerRace, i);
    const Layout row = UI_AddRow(rows, UI_GetNode(page, "Row"));
    Write(row, "Name", NameOf(floor));
    Say(row, "State", "LC_EVENT_tower_climbed");
    // If the next floor to fight is 5, floors 1 to 4 are marked as climbed and 5 isn't.
    Show(row, "State", floor.GetInt("ID") < state.m_info->floor());
  }
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  PaintFloors(page);
  const DataRow floor = GetGameData(DataFileTowerRace, state.m_info->floor());
  const DataRow enemy = GetGameData(DataFileTypePVEEnemy, floor.GetInt("Enemy"));
  const Node next = UI_GetNode(page, "Next");
  // Above the last floor the table has no row. The controls are then hidden, and the name says
  // that the top is reached.
  for (const char* control : {"Icon", "Strength", "Skip", "Fight"}) Show(next, control, bool(floor));
  UI_ShowFirstItems(next, GetItemList(floor.GetChar("Award")), "");
  if (!floor) return Say(next, "Name", "LC_EVENT_tower_top");
  UI_GetImageView(next, "Icon").loadTexture(enemy.GetChar("Icon"));
  Write(next, "Name", NameOf(floor));
  Write(next, "Strength", LevelText(enemy.GetInt("Level")));
  Say(next, "Skip", "LC_COMMON_Skip");
  Say(next, "Fight", "LC_MAP_Stage_Button3");
  OnTouch(next, "Skip", [] { Fight(true); });
  OnTouch(next, "Fight", [] { Fight(false); });
}

void Open() {
  const Page page = UI_OpenPage(kPage, "LC_EVENT_SOLO_TOWER_T");
  UI_SetOnTopListener(page, Paint);
  // Sent without m_pageRequest, so the response repaints the open page and doesn't open it again.
  Outdated.on(page, [] { Packet_Cmd(TOWER_INFO_REQ); });
  Paint();
}

// The server also sends this after a fight, with the result. If the player watches the fight, the page stays open below the
// replay and is refreshed after it.
void OnInfo(Held<protocol::TowerInfo> info) {
  // Stored first, because Open, Paint and ClimbTower_GetFightState read it.
  state.m_info = std::move(info);
  if (Answered(state.m_pageRequest)) return Open();
  // A status of 0 means that the message carries no fight result. A result goes on only if this
  // client was waiting for a fight.
  if (!state.m_info->fightstatus()) return Paint();
  if (!Answered(state.m_fightRequest)) return;
  // The exchange also resets the choice, so it applies to one fight only.
  if (!std::exchange(state.m_skipsBattle, false)) return UI_AddSLGFightReivewNotClosePage(kPage);
  const bool won = ClimbTower_GetFightState() == ATK_WIN;
  wildPVPFight_ShowTowerFightResult(true, won, state.m_info->shareaward(), state.m_info->sharefloor());
}
}  // namespace

void ClimbTower_ReqTowerPageInfo() { Request(TOWER_INFO_REQ, state.m_pageRequest); }
void ClimbTower_OpenRankPage(const protocol::ProEventRankListInfo&) { NotAvailable(__func__); }
void ClimbTower_SetIsChallenging(bool) { Note(__func__); }
void ClimbTower_RefreshBottom() { Note(__func__); }
std::vector<ItemCount> ClimbTower_GetAwardList() { return ItemList(state.m_info->rewards()); }
// Any status other than ATK_WIN counts as a defeat, even 0, so call it only when there was a
// fight.
int ClimbTower_GetFightState() { return state.m_info->fightstatus() == ATK_WIN ? ATK_WIN : DEF_WIN; }
void ClimbTower_Reset() { state = {}; }

MODULE(Pages, ClimbTower) {
  state = {};
  HANDLE(TOWER_INFO_NTF, OnInfo);
}
