/*
 * Applies the server's messages about the player's buildings and running builds to the host's
 * account data, then refreshes the city, the queues and the progress bars. A full list replaces
 * the stored buildings, while a completion or an update changes a single one. A build may arrive
 * before or after its building, so the handlers of both look for builds whose construction isn't
 * shown yet. Handlers that change buildings or builds announce it through Buildings_Changed, after
 * the data has been stored.
 */
#include <algorithm>
#include <map>
#include <set>

#include "Cinematic/Guide.h"
#include "Cinematic/GuideTriggers.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "Enum/MenuBar.h"
#include "ProgManager/Queues.h"
#include "SceneMap/city/MainCity.h"
#include "SceneMap/city/SenateLevelUp.h"
#include "UISystem/Attention.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/Changed.h"
#include "UISystem/UIManager.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/PlatformCommand.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "host/Audio.h"
#include "host/GameLogic.h"
#include "host/ProgManager.h"
#include "host/ZGUtils.h"
#include "login/Connection.h"
#include "login/Reports.h"
#include "message/CommMsg.h"
#include "outside/ArtGallery.h"
#include "outside/BindMail.h"
#include "outside/BuildingFunc.h"
#include "outside/BuildingLvup.h"
#include "outside/MainMenuBar.h"
#include "protobuf/building.pb.h"

Kept<bool> g_bGetBuildInfoMsg;
bool g_isOpenSecondProg = false;

namespace {
void StoreBuilding(const protocol::BuildingInfo& building) {
  GetAccountData().AddBuildingInfo(building.id(), building.type(), building.status(), building.level(), building.pos(),
                                   building.cdtime(), building.bonus(), building.chest());
}

// Keeps the builds whose start lies before their end. A record from 100 to 160 is kept, one with
// two equal times, such as 0 and 0, is dropped.
std::vector<protocol::BuildingProgInfo> RunningBuilds(const protocol::BuildProgNtfInfo& builds) {
  std::vector<protocol::BuildingProgInfo> running;
  std::ranges::copy_if(builds.progs(), std::back_inserter(running),
                       [](const auto& build) { return build.progstart() < build.progend(); });
  return running;
}

// Marks a building as under construction, because its new status may arrive later than the build.
void MarkAsBuilding(const protocol::BuildingProgInfo& build) {
  zgame::ZGProperty building = GetAccountData().GetBuildingInfoById(build.id()).GetSubParam();
  // The property is empty if the building hasn't arrived yet. Only the normal status is replaced,
  // so a more specific status that the server has already sent stays.
  if (building && building.GetInt("Status") == BSTATUS_NORMAL && build.status() != BSTATUS_NORMAL)
    building.SetInt("Status", build.status());
}

// Rebuilds the two queue slots: index 0 for the first queue, 1 for the second. A queue without a
// running build keeps the state it gets before the loop.
void ShowQueues(const protocol::BuildProgNtfInfo& builds, const std::vector<protocol::BuildingProgInfo>& running) {
  MainMenuBar_ClearBuidingProgStateList();
  // Both slots must exist before they are indexed below, even when no build is running.
  g_buildingProgStateList.resize(2);
  if (builds.secondprogstart() < builds.secondprogend())
    g_buildingProgStateList[1] = {kQueueIdle, 0, builds.secondprogstart(), builds.secondprogend()};
  // Runs after the idle state is set, because that assignment replaces the whole slot. Here only
  // the state and the ID change, so the second queue keeps its start and end times.
  for (const protocol::BuildingProgInfo& build : running) {
    BuildingProgState& slot = g_buildingProgStateList[build.issecondprog() ? 1 : 0];
    slot.progState = kQueueBuilds;
    slot.progID = build.id();
  }
}

// Shows the event button in the city if the senate has the required level.
void ShowEventButton() {
  // The required level is at least 1. With a constant of 0 and a senate of level 0, the button
  // therefore stays hidden.
  const bool open = GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity &&
                    std::max(1, GetConstInt("Minimum_activity_level")) <= GetSenateBuildLevel();
  const Node panel = UI_Find(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kRight);
  UI_Find(panel, MenuBar::kEvents).setVisible(open);
}

// Takes the place of the usual sound and guide steps at the end of CommMsg_OnBuildingCompleteNtf,
// which returns with this call.
void CelebrateSenate() {
  Util_MainLevelUpdate();
  maincity_openSenateUpgradePage();
  BuildingLvup_ClosePage();
  BindMail_ShowBindMailDialog();
  MainMenuBar_RefreshResource();
  MainMenuBar_RefreshInGameHelper();
  ShowEventButton();
}

// Shows the construction of builds that have just started.
void ShowStartedBuilds() {
  // Works from the stored records instead of a message, so it can run both after new builds and
  // after a new building have been stored.
  for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_Build); ++i) {
    const int id = GetProgManager().GetProgDataByTypeIndex(enProgType_Build, i).GetSubParam().GetInt("ProgID");
    const int pos = GetAccountData().GetBuildingInfoById(id).GetSubParam().GetInt("Pos");
    // A building that already shows its construction is left alone, so repeated calls don't
    // refresh it again.
    if (!GetActorManager().FindMainCityBuildingByPos(pos).IsInBuildingEffect()) maincity_refreshCityDisplay(id, pos);
  }
}
}  // namespace

void CommMsg_OnBuildingNtf(const protocol::BuildingNtfInfo& list) {
  Util_DebugShowCurProtocolName(__func__);
  // Buildings that are no longer in the list must disappear, so the old ones are cleared before
  // the new ones are added.
  GetAccountData().ClearBuildingInfo();
  g_isOpenSecondProg = list.isopensecondprog();
  for (const protocol::BuildingInfo& building : list.buildings()) StoreBuilding(building);
  g_bGetBuildInfoMsg = true;
  MainMenu_RefreshBuildProgressBar(MainCity_Type_ArtGallery);
  Buildings_Changed();
}

// Treats the message as the complete set of builds: it gathers what it needs from the old records,
// replaces them all, and then refreshes the display from the new ones.
void CommMsg_OnBuildingProgNtf(const protocol::BuildProgNtfInfo& builds) {
  const std::vector<protocol::BuildingProgInfo> running = RunningBuilds(builds);

  // The message doesn't contain how often allies have helped, so this number is kept for builds that continue. The progress
  // bars of builds that have ended are removed. Both need the old records, so read them first.
  std::map<int, std::optional<AllianceHelpTimes>> helps;
  // Every running build gets an entry, even if no number of helps is known. The keys therefore
  // also serve as the set of running IDs for the test below.
  for (const protocol::BuildingProgInfo& build : running)
    helps[build.id()] = ProgManager_GetAllianceHelpTimes(enProgType_Build, build.id());
  std::set<int> changedTypes;
  for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_Build); ++i) {
    const zgame::CZGBaseData record = GetProgManager().GetProgDataByTypeIndex(enProgType_Build, i);
    // If the old records are 7 and 9 and only 9 is still running, the type of 7 is added here so
    // that its bar goes away. The type of 9 follows when its new record is added.
    if (!helps.count(record.GetSubParam().GetInt("ProgID")))
      changedTypes.insert(ProgManager_GetBuildingTypeByProgTypeAndID(record));
  }

  GetAccountData().ClearBuildingProgInfo();
  for (const protocol::BuildingProgInfo& build : running) {
    MarkAsBuilding(build);
    changedTypes.insert(ProgManager_GetBuildingTypeByProgTypeAndID(AddBuildingProg(
        build.id(), build.progstart(), build.progend(), build.joinedas(), helps[build.id()], build.status())));
  }
  ShowQueues(builds, running);

  // Needs the records that the loop above has added.
  ShowStartedBuilds();
  for (const int type : changedTypes) MainMenu_RefreshBuildProgressBar(type);
  Buildings_Changed();
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_BuildingLvupAckMsgRecv);
}

void CommMsg_OnBuildingCompleteNtf(const protocol::BuildingInfo& building) {
  // A removed building is deleted by its position. The steps after this branch use only the
  // message, so they run for it too.
  if (building.status() == BSTATUS_REMOVED) {
    GetAccountData().RemoveBuildingInfoByPosId(building.pos());
  } else {
    StoreBuilding(building);
  }
  SendPlatformCommand("Appsfilyevent", {{"eventId", building.id()}, {"eventType", building.type()}});
  maincity_refreshCityDisplay(building.id(), building.pos());
  Util_BuildingComplete(GetGameTextChar("LC_HINT_Build_complete_titel"), Util_GetBuildingIconByType(building.type()));
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_BuildingLvup);
  StartCloseMainCityBuildPanel();
  MainMenuBar_UpdateActionPointWarSpearStatus();
  // The elements of the list must have the same type, hence the int around the enum value.
  for (const int type : {building.type(), int{MainCity_Type_ArtGallery}}) MainMenu_RefreshBuildProgressBar(type);
  ArtGallery_RefreshStatue(building.type(), building.pos());
  Buildings_Changed();
  // Has to come before the completion effect, which it would otherwise cut off.
  zgame::CZGUtils::StopAllSound();  // ends the sound of the construction
  if (building.type() == MainCity_Type_Senate) return CelebrateSenate();
  zgame::PlayEffect("Sfx_Build_Complete.ogg");
  // Level 1 means that the building is new. If its own guide step returns true, the general guide
  // start is skipped.
  if (building.level() == 1 && Gamelogic_UpdateAndRunMCBuildOK(building.type())) return;
  Gamelogic_InitGuide();
}

void CommMsg_OnBuildUpdateNtf(const protocol::BuildingInfo& building) {
  StoreBuilding(building);
  // The build may have arrived before this building.
  ShowStartedBuilds();
  MainMenu_RefreshBuildProgressBar(building.type());
  Buildings_Changed();
}

void CommMsg_OnBUILDING_FREE_INFO_NTF(const protocol::ProBuildingFreeInfoNtf& info) {
  Util_DebugShowCurProtocolName(__func__);
  GetAccountData().SetInt64Param(Account::MaxFreeTime, info.maxfreetime());
}

MODULE(Messages, CommMsg_Buildings) {
  // The second queue counts as closed until the next list of buildings says otherwise.
  g_isOpenSecondProg = false;
  HANDLE(BUILDING_NTF, CommMsg_OnBuildingNtf);
  HANDLE(BUILD_PROG_NTF, CommMsg_OnBuildingProgNtf);
  HANDLE(BUILD_COMPLETE_NTF, CommMsg_OnBuildingCompleteNtf);
  HANDLE(BUILD_UPDATE_NTF, CommMsg_OnBuildUpdateNtf);
  HANDLE(BUILDING_FREE_INFO_NTF, CommMsg_OnBUILDING_FREE_INFO_NTF);
}
