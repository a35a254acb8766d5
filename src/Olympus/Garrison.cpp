/*
 * Shows the armies that garrison the royal city or a temple, or march there, and lets players
 * reinforce, recall, speed up or unfold them. Opening asks the server for the garrison at m_tile;
 * the answer opens the page or, for an empty garrison, leads to sending a march. While the page is
 * open, notifications change the stored garrison and repaint the page; closing it asks the server
 * to stop them and drops the garrison. Troop details are requested when an army is first unfolded
 * and then kept by army ID.
 */
#include "Olympus/Garrison.h"

#include "Enum/Cmd.h"
#include "Enum/March.h"
#include "Enum/Page.h"
#include "Enum/Progress.h"
#include "Enum/Tile.h"
#include "Olympus/GarrisonGroup.h"
#include "SceneMap/tile/MarchCommands.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/KeptRows.h"
#include "UISystem/MessageBox.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/UI.h"
#include "core/CommonAck.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/MapManager.h"
#include "outside/Soldier.h"
#include "outside/SpeedUp.h"
#include "protobuf/login.pb.h"
#include "protobuf/march.pb.h"
#include "protobuf/temple3.pb.h"

namespace {
constexpr char kPage[] = "UI/Olympus_NewCommGarrison";
constexpr int kGarrisonParameter = 2;  // sent with a march to an empty garrison

struct State {
  // Set by OpenPage and used by the later requests, so it must keep naming the place whose page is
  // open.
  zgame::Tile m_tile;
  Held<protocol::SimpleTempleMonument> m_OlympusGarrsionInfo;
  std::map<int, Held<protocol::TroopGroupDetail>> m_OlympusGarrsionTroopDetail;  // by army ID
  KeptRows m_tableListItemCache{kPage, "Row"};
  Wanted m_openRequest, m_detailRequest, m_recallRequest;
} state;

using Group = protocol::UserSimpleMarchGroup;
const auto& Groups() { return state.m_OlympusGarrsionInfo->list(); }
int64_t Captain() { return state.m_OlympusGarrsionInfo->captainuid(); }
bool IsMe(int64_t userID) { return userID == GetAccountData().GetPlayerUserID(); }

bool IsRoyalCity() { return state.m_tile == zgame::Tile{kRoyalCity, kRoyalCity}; }

void Reinforce() { TileMenu_Run(MENUFUNC_ReinForce, WildMap_TargetAt(state.m_tile), {}); }

// ---- Recalling an army

void Olympus_Garrison_EventArmyBack(int groupID) {
  const Group& group = Olympus_Garrison_GetArmyInfo(groupID);
  // The army may have left the list since the row was painted; GetArmyInfo then returns a message
  // without a group ID and nothing happens.
  if (!group.has_groupid()) return;
  // The captain's army needs a confirmation first. Its callback keeps the ID and not the
  // reference, because the list can change while the question is open; ArmyBackConfirm looks the
  // army up again.
  if (group.userid() != Captain()) return Olympus_Garrison_ArmyBackConfirm(groupID);
  MessageBox_Ask(GetGameTextChar("LC_COMMON_Garrison_Disbanded"), "LC_COMMON_Warning", "LC_COMMON_Ok",
                 [groupID] { Olympus_Garrison_ArmyBackConfirm(groupID); });
}

void Olympus_Garrison_EventSpeedup(int marchID) { SpeedUp_OpenSpeedUpPage(enProgType_March, marchID); }
void Olympus_Garrison_EventOpenDetail(int groupID) { Olympus_Garrison_ChangeTroopDetailState(groupID); }

// ---- List rows

void PaintMarch(const Node& head, const Group& group) {
  // A march ID of 0 stands for an army that is not on its way: it gets a full bar, no time, and no
  // timer left running on the row.
  const bool marches = group.marchid() > 0;
  const LoadingBar progress = UI_GetLoadingBar(head, "Way");
  const TextBMFont timeLeft = UI_GetTextBMFont(head, "TimeLeft");
  timeLeft.setVisible(marches);
  if (!marches) {
    timeLeft.stopTimer();
    progress.stopTimer();
    return progress.setPercent(100);
  }
  timeLeft.startTimer(GetSecondsLeft(group.endtime()));
  progress.startAutoTimePercent(group.starttime(), group.endtime());
}

Layout MakeRow(const Group& group, bool playerIsHere) {
  const Layout row = Olympus_Garrison_GetCacheListItem();
  const Node head = UI_GetNode(row, "Head");
  // ChangeTroopDetailState finds the row of an army by this number.
  row.setIntUserData(group.groupid());
  CommUIFunc_SetPlayerAvatar(group.userid(), group.icon(), group.avatar(), UI_GetImageView(head, "Portrait"));
  Write(head, "Name", group.username());
  Say(head, "TroopsTitle", "LC_COMMON_Troops");
  Write(head, "Troops", Whole(group.totalcount()));
  Say(head, "PowerLabel", "LC_MAP_Olympus_troops_power");
  Write(head, "Power", Whole(group.totalpower()));
  Say(head, "State", "LC_MAP_Quick_Rrinforce");
  PaintMarch(head, group);
  // A player with an army here sees the button on each marching army, including those of others.
  Show(head, "SpeedUp", group.marchid() > 0 && playerIsHere);
  Say(head, "SpeedUp", "LC_COMMON_Speed_Up");
  // The captain can recall every army, other players just their own: with armies of users 1, 2 and
  // 3 and captain 1, user 1 sees the button on three rows, user 2 on one.
  Show(head, "Home", IsMe(Captain()) || IsMe(group.userid()));
  Say(head, "Home", "LC_COMMON_Recall");
  // The listeners capture IDs because group refers into the stored list, which notifications
  // change while the row is shown.
  OnTouch(head, "SpeedUp", [march = group.marchid()] { Olympus_Garrison_EventSpeedup(march); });
  OnTouch(head, "Home", [id = group.groupid()] { Olympus_Garrison_EventArmyBack(id); });
  OnTouch(head, "Unfold", [id = group.groupid()] { Olympus_Garrison_EventOpenDetail(id); });
  return row;
}

// ---- The page

// The server then also sends a notification for each change of the garrison, until MONUMENT_REINFORCE_SYNC_FLAG_REQ.
void RequestGarrison() { Packet_Place(MONUMENT_REINFORCE_SIMPLE_REQ, state.m_tile.x, state.m_tile.y); }

void PaintCaptain(const Page& page) {
  const auto captain = std::ranges::find(Groups(), Captain(), &Group::userid);
  // The captain is known by user ID and might have no army in the list; the placeholder portrait
  // then stays and the name is empty.
  const bool isThere = captain != Groups().end();
  const ImageView portrait = UI_GetImageView(page, "Portrait");
  portrait.loadTexture("ui_icon_headNone.png");
  if (isThere) CommUIFunc_SetPlayerAvatar(captain->userid(), captain->icon(), captain->avatar(), portrait);
  Write(page, "Captain", isThere ? captain->username() : "");
  Write(page, "Count", Whole(state.m_OlympusGarrsionInfo->curcnt()) + "/" + Whole(state.m_OlympusGarrsionInfo->maxcnt()));
}

void PaintBottomButton(const Page& page, bool playerIsHere, int ownGroup) {
  const bool leadsTopBattle = IsMe(Captain()) && GetAccountData().GetCurrentViewServerID() == Util_GetTopBattleServerID();
  UI_GetButton(page, "Bottom").loadTextureNormal(playerIsHere ? "ui_button_11.png" : "ui_button_3.png");
  Say(page, "Bottom",
      !playerIsHere    ? "LC_MAP_Quick_Rrinforce"
      : leadsTopBattle ? "LC_BUILD_Agora_button_Allsend"
                       : "LC_COMMON_Recall");
  OnTouch(page, "Bottom", [=] { playerIsHere ? Olympus_Garrison_EventArmyBack(ownGroup) : Reinforce(); });
}
}  // namespace

void Olympus_Garrison_OpenPage(int tileX, int tileY) {
  state.m_tile = {tileX, tileY};
  // Marks the answer as awaited, which lets its handler open the page. The same request sent
  // through Outdated has no such mark, so its answer just repaints or closes the page.
  Await(MONUMENT_REINFORCE_SIMPLE_REQ, state.m_openRequest);
  RequestGarrison();
}

void Olympus_Garrison_OpenPageInner() {
  const zgame::TempleInfo temple = GetMapManager().GetMapTempleNumericInfoByPos(state.m_tile.x, state.m_tile.y);
  const Page page = UI_OpenFullPage(kPage, IsRoyalCity() ? "LC_OTHER_More_government_title" : temple.GetNameStr());
  UI_SetCloseListener(page, Olympus_Garrison_SendCloseUpdateMsg);
  Outdated.on(page, RequestGarrison);
  UI_HelpOnTouch(page, "Info", "LC_COMMON_Olympus_ReinforceHelpTitle", "LC_COMMON_Olympus_ReinforceHelp");
  Say(page, "CaptainLabel", "LC_MAP_Olympus_commander");
  Say(page, "Empty", "LC_ALLIANCE_Garrison_info_1");
  Olympus_Garrison_RefreshPage();
}

bool Olympus_Garrison_SortArmy_CompsArmyWidget(const Group& one, const Group& other) {
  return one.groupid() < other.groupid();
}
Layout Olympus_Garrison_GetCacheListItem() { return state.m_tableListItemCache.Free(); }

void Olympus_Garrison_RefreshPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page || !state.m_OlympusGarrsionInfo) return;
  const auto [playerIsHere, ownGroup] = Olympus_Garrison_IsMeGattisoned();
  std::vector<const Group*> groups;
  for (const Group& group : Groups()) groups.push_back(&group);
  // The captain's army comes first.
  std::ranges::sort(groups, Olympus_Garrison_SortArmy_CompsArmyWidget,
                    [](const Group* group) -> const Group& { return *group; });
  // The partition is stable, so the other armies stay in ascending order of ID: 4, 9 and 7 are
  // sorted to 4, 7, 9 and, with 9 as the captain's, end as 9, 4, 7.
  std::ranges::stable_partition(groups, [](const Group* group) { return group->userid() == Captain(); });
  ListView list = UI_GetListView(page, "Groups");
  list.removeAllItems();
  for (const Group* group : groups) list.pushBackCustomItem(MakeRow(*group, playerIsHere));
  Show(page, "Empty", groups.empty());
  PaintCaptain(page);
  PaintBottomButton(page, playerIsHere, ownGroup);
}

void Olympus_Garrison_Close() { UI_ClosePageLayerByName(kPage); }

// ---- Stored data

void Olympus_Garrison_SetGarrsionInfo(Held<protocol::SimpleTempleMonument> garrison) {
  state.m_OlympusGarrsionInfo = garrison;
}

// Without notifications the stored garrison would go stale, so it is dropped together with them.
// RefreshPage and UpdateArmy then return early until an answer stores a new one.
void Olympus_Garrison_SendCloseUpdateMsg() {
  Packet_Place(MONUMENT_REINFORCE_SYNC_FLAG_REQ, state.m_tile.x, state.m_tile.y);
  state.m_OlympusGarrsionInfo = {};
}

// The result refers into the stored list and is valid until the list changes, or it is the empty
// default message if no army has this ID. Callers tell the two apart by has_groupid.
const Group& Olympus_Garrison_GetArmyInfo(int groupID) {
  const auto group = std::ranges::find(Groups(), groupID, &Group::groupid);
  return group == Groups().end() ? Group::default_instance() : *group;
}

std::pair<bool, int> Olympus_Garrison_IsMeGattisoned() {
  const auto own = std::ranges::find_if(Groups(), [](const Group& group) { return IsMe(group.userid()); });
  return own == Groups().end() ? std::pair(false, 0) : std::pair(true, own->groupid());
}

std::optional<MarchTimes> Olympus_Garrison_GetMarchProgData(int marchID) {
  const auto group = std::ranges::find(Groups(), marchID, &Group::marchid);
  // Armies that are not marching have march ID 0, so without the first test a search for 0 could
  // return the times of one of them.
  if (marchID <= 0 || group == Groups().end()) return {};
  return MarchTimes{group->starttime(), group->endtime()};
}

namespace {
void ApplyChange(const Group& change) {
  auto& groups = *state.m_OlympusGarrsionInfo.edit().mutable_list();
  const auto isSameArmy = [&](const Group& group) {
    return group.userid() == change.userid() && group.groupid() == change.groupid();
  };
  if (change.optype() == ADD_SIMPLE_MARCH_GROUP) *groups.Add() = change;
  if (change.optype() == DELETE_SIMPLE_MARCH_GROUP)
    groups.erase(std::remove_if(groups.begin(), groups.end(), isSameArmy), groups.end());
  if (change.optype() != UPDATE_SIMPLE_MARCH_GROUP) return;
  for (Group& group : groups) {
    if (!isSameArmy(group)) continue;
    // An update changes just the end time and the march ID; name, troops and start time stay as
    // stored. If the march ID becomes 0, the next refresh shows the army as arrived, with a full
    // bar and no time.
    group.set_endtime(change.endtime());
    group.set_marchid(change.marchid());
  }
}
}  // namespace

void Olympus_Garrison_UpdateArmy(const protocol::SimpleTempleMonument& changes) {
  // A notification without an open page is no longer needed: this call asks the server to stop and
  // empties the garrison, so the next line returns.
  if (!UI_HasPageLayer(kPage)) Olympus_Garrison_SendCloseUpdateMsg();
  if (!state.m_OlympusGarrsionInfo) return;
  protocol::SimpleTempleMonument& garrison = state.m_OlympusGarrsionInfo.edit();
  garrison.set_captainuid(changes.captainuid());
  garrison.set_maxcnt(changes.maxcnt());
  garrison.set_curcnt(changes.curcnt());
  for (const Group& change : changes.list()) ApplyChange(change);
  // Painted once after all changes; the speed-up data follows last, when the stored times are
  // already new.
  Olympus_Garrison_RefreshPage();
  SpeedUp_UpdateData();
}

void Olympus_Garrison_ArmyBackConfirm(int groupID) {
  const Group group = Olympus_Garrison_GetArmyInfo(groupID);
  if (!group.has_groupid()) return;
  // An army that has arrived is sent back and the page closes. For one still marching, the owner
  // gets the message box about the recall item, while the captain turns away another player's army
  // with a request to the server.
  if (group.marchid() <= 0) {
    Soldier_Send_OccupyBack(state.m_tile.x, state.m_tile.y, OCCUPY_MONUMENT_MARCH, groupID);  // also for temples
    return Olympus_Garrison_Close();
  }
  if (IsMe(group.userid())) return TroopProgList_OpenRecallItemMessageBox(group.marchid());
  Request(MONUMENT_REINFORCE_KICK_GROUP_REQ, group.marchid(), state.m_recallRequest);
}

// ---- Details of an army

bool Olympus_Garrison_CompsArmyType(const protocol::ProArmyInfo& one, const protocol::ProArmyInfo& other) {
  return one.armytype() > other.armytype();
}
void Olympus_Garrison_SortArmyType(google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& troops) {
  std::sort(troops.begin(), troops.end(), Olympus_Garrison_CompsArmyType);
}

void Olympus_Garrison_SetGarrsionTroopDetail(Held<protocol::TroopGroupDetail> group) {
  // Sorted once on arrival, highest army type first, so types 1, 3, 2 are stored as 3, 2, 1.
  Olympus_Garrison_SortArmyType(*group.edit().mutable_troops());
  state.m_OlympusGarrsionTroopDetail[group->groupid()] = group;
}
Held<protocol::TroopGroupDetail> Olympus_Garrison_GetGarrsionDetailByID(int groupID) {
  const auto group = state.m_OlympusGarrsionTroopDetail.find(groupID);
  return group == state.m_OlympusGarrsionTroopDetail.end() ? Held<protocol::TroopGroupDetail>() : group->second;
}
void Olympus_Garrison_ClearGarrsionDetailData() { state.m_OlympusGarrsionTroopDetail.clear(); }

void Olympus_Garrison_ChangeTroopDetailState(int groupID) {
  const Page page = UI_GetPageLayerByName(kPage);
  for (const Node& row : UI_Find<ListView>(page, "Groups").getItems()) {
    if (row.getIntUserData() != groupID) continue;
    const auto group = Olympus_Garrison_GetGarrsionDetailByID(groupID);
    // If the details are stored or the row is open, it turns at once. Otherwise the request goes
    // out, and its handler calls this method again after storing the details, which then takes
    // this branch.
    if (group || GarrisonGroup_IsOpen(row)) return GarrisonGroup_Turn(row, *group);
    protocol::TroopGroupDetailReq request;
    request.set_groupid(groupID);
    return Request(TROOP_GROUP_DETAIL_REQ, request, state.m_detailRequest);
  }
}

// ---- Responses and notifications

void Olympus_Msg_OnMonumentTroopAck(Held<protocol::SimpleTempleMonument> garrison) {
  // Captain 0 means an empty garrison. If the page was asked for, the player can send a march
  // instead; if not, an open page closes. An answer that nobody awaits is ignored without a page,
  // so that no garrison is stored for a page already closed.
  const bool wanted = Answered(state.m_openRequest), empty = garrison->captainuid() == 0;
  if (wanted && empty) return WorldmapBuilding_ConfirmGarrison(WildMap_TargetAt(state.m_tile), true, kGarrisonParameter);
  if (empty) return Olympus_Garrison_Close();
  if (!wanted && !UI_HasPageLayer(kPage)) return;
  Olympus_Garrison_SetGarrsionInfo(garrison);
  wanted ? Olympus_Garrison_OpenPageInner() : Olympus_Garrison_RefreshPage();
}
void Olympus_Msg_OnMonumentTroopUpdateNTF(const protocol::SimpleTempleMonument& changes) {
  Olympus_Garrison_UpdateArmy(changes);
  // Waiting for a kick ends here or in HandleRecallResult, whichever message comes first.
  Answered(state.m_recallRequest);
}
void Olympus_Msg_OnGarrsionTroopDetailNew(Held<protocol::TroopGroupDetail> group) {
  Olympus_Garrison_SetGarrsionTroopDetail(group);
  if (Answered(state.m_detailRequest)) Olympus_Garrison_ChangeTroopDetailState(group->groupid());
}

// Shows the details of an army in the list of marches, with its heroes sorted by descending quality and level.
void Olympus_Msg_OnGarrsionTroopDetail(Held<protocol::TroopGroup> group) {
  Answered();
  auto& heroes = *group.edit().mutable_hero();
  // Negated values turn the ascending tuple order into a descending one, and the lower hero ID
  // breaks ties. At quality 4, level 12 precedes level 10 because (-4, -12) is less than (-4,
  // -10).
  std::sort(heroes.begin(), heroes.end(), [](const auto& one, const auto& other) {
    return std::tuple(-one.quanlity(), -one.level(), one.heroid()) <
           std::tuple(-other.quanlity(), -other.level(), other.heroid());
  });
  if (UI_HasPageLayer("UI/March_List")) TroopProgList_OpenTroopDetailPage(*group);
}

namespace {
// After a success, a notification removes the army from the list. Errors are shown as usual.
bool HandleRecallResult(const protocol::CommonAckInfo& answer) {
  if (answer.code() == 0) Answered(state.m_recallRequest);
  return answer.code() == 0;
}
}  // namespace

MODULE(Features, Garrison) {
  state = {};
  HANDLE(MONUMENT_REINFORCE_SIMPLE_ACK, Olympus_Msg_OnMonumentTroopAck);
  HANDLE(MONUMENT_REINFORCE_SYNC_NTF, Olympus_Msg_OnMonumentTroopUpdateNTF);
  HANDLE(TROOP_GROUP_DETAIL_ACK, Olympus_Msg_OnGarrsionTroopDetailNew);
  HANDLE(GET_GROUP_ACK, Olympus_Msg_OnGarrsionTroopDetail);
  Ack_On(MONUMENT_REINFORCE_KICK_GROUP_REQ, HandleRecallResult);
}
