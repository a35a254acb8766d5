/*
 * Lets the player ask allies for help with builds and research, and keeps the account's list of
 * helps in step with the server. A help button floats over a building; touching it sends the
 * request, and the server's notices then store the help, count it for the queue and refresh the
 * bars and buttons. The stored list is also what decides whether a button may still appear, so
 * handlers must change it before they refresh anything. The library offers help for its upgrade
 * and for research, the gallery for itself and its statues.
 */
#include "SceneMap/city/AllianceHelp.h"

#include <set>

#include "Enum/Cmd.h"
#include "Enum/MainCity.h"
#include "Enum/MenuBar.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "SceneMap/city/MainCity.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/Widgets.h"
#include "actor/BuildingFloat.h"
#include "actor/FloatLayer.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/ProgManager.h"
#include "login/Connection.h"
#include "outside/ArtGallery.h"
#include "outside/MainMenuBar.h"
#include "protobuf/alliance2.pb.h"

using zgame::CMainCityBuilding;
using zgame::CZGBaseData;

namespace {
// The tenth help of a day still counts as rewarded; see the answer to helping all.
constexpr int kRewardedHelpsPerDay = 10;

Wanted allHelpRequest;  // the pending request to help all allies

bool HasRequestedHelp(int progType, int progID) {
  // Reads the stored list, so it turns true only after the server's notice or list has added the
  // help, not when the request is sent.
  return GetAccountData().IsHaveAllianceHelpInfoByBuildingTypeId(GetAccountData().GetPlayerUserID(), progType, progID);
}

void ShowHelpPanel(CMainCityBuilding building, bool show) {
  // Setting the state and refreshing the display go together here, so that callers can't do one
  // without the other.
  building.SetTopFloatState(enMainCityTopFloatAllianceHelp, show);
  CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(building);
}

// Requests help for the build or upgrade of a building. At the library, also requests help for the research.
void maincity_touchAllianceHelp(const Node& button) {
  // The ID was put on the button by maincity_openBuildingAllianceHelp. It is a building's or a
  // statue's, never a research type.
  const int buildingID = button.getIntUserData();
  if (GetProgManager().GetProgData(enProgType_Build, buildingID) && !HasRequestedHelp(enProgType_Build, buildingID))
    maincity_ExcuteForAllianceHelp(enProgType_Build, buildingID);

  const CMainCityBuilding building = GetActorManager().FindMainCityBuildingById(buildingID);
  // The library has one button for two purposes, so one touch may send two requests, each only if
  // its queue runs and hasn't been helped yet.
  if (building.GetBuildType() == MainCity_Type_Library) {
    const CZGBaseData research = GetProgManager().GetProgDataByTypeIndex(enProgType_Research, 0);
    const int type = research.GetSubParam().GetInt("ProgID");
    if (research && !HasRequestedHelp(enProgType_Research, type)) maincity_ExcuteForAllianceHelp(enProgType_Research, type);
  }
  // Hides the button at once, without waiting for the server.
  ShowHelpPanel(building, false);
}

// Ignores queues that have ended: storing the number of helps would create them again. A queue that starts later reads the
// number from the account data.
template <class Message>
void CountHelps(const Message& help) {
  if (GetProgManager().GetProgData(HelpProgType(help.helpid()), HelpProgID(help.helpid())))
    ProgManager_AddAllianceHelpTimes(help.helpid(), {help.times(), help.maxtimes()});
}

void AddHelp(const protocol::AllianceHelpInfo& help) {
  GetAccountData().AddAllianceHelpInfo(help.userid(), help.helpid(), help.progtype(), help.bstatus(), help.level(),
                                       help.times(), help.maxtimes());
  // The queues here are the player's own, so helps for other allies are only stored.
  if (help.userid() == GetAccountData().GetPlayerUserID()) CountHelps(help);
}

int BuildingOfHelp(int helpID) {
  // Callers refresh a progress bar only if the result is above 0.
  return ProgManager_GetBuildingTypeByProgTypeAndID(GetProgManager().GetProgData(HelpProgType(helpID), HelpProgID(helpID)));
}

void maincity_ALLIANCE_HELP_NTF(const protocol::AllianceHelpInfo& help) {
  // Must come first: the gallery's refresh below asks whether help has been requested, and an own
  // help not yet stored would bring the button back.
  AddHelp(help);
  MainMenu_RefreshAllianceHelpButton();
  if (const int type = BuildingOfHelp(help.helpid()); type > 0) MainMenu_RefreshBuildProgressBar(type);
  const int id = HelpProgID(help.helpid());
  ArtGallery_RefreshStatueByUID(id);
  const CZGBaseData building = GetAccountData().GetBuildingInfoById(id);
  const int type = building.GetSubParam().GetInt("Type");
  // Statues count too, because the gallery carries the button for them.
  if (building && (type == MainCity_Type_ArtGallery || ArtGallery_CheckBuildingTypeIsStatue(type)))
    maincity_RefreshArtGalleryBuildingAllianceHelp();
}

void maincity_ALLIANCE_LIST_HELP_ACK(const protocol::AllianceListHelpInfo& list) {
  Util_DebugShowCurProtocolName("maincity_ALLIANCE_LIST_HELP_ACK");
  // The list replaces what was stored. Without clearing, helps that the server no longer lists
  // would remain.
  GetAccountData().ClearAllianceHelpInfo();
  // A set, so that several helps for one type of building refresh its bar once, after all helps
  // are stored.
  std::set<int> buildings;
  for (const protocol::AllianceHelpInfo& help : list.helps()) {
    AddHelp(help);
    if (help.userid() == GetAccountData().GetPlayerUserID()) buildings.insert(BuildingOfHelp(help.helpid()));
  }
  MainMenu_RefreshAllianceHelpButton();
  for (int type : buildings) {
    if (type > 0) MainMenu_RefreshBuildProgressBar(type);
  }
}

void maincity_ALLIANCE_UPDATE_HELP_NTF(const protocol::AllianceUpdateHelpNtf& help) {
  // Only own helps change a queue and its bar. The stored number of helps is updated for everyone
  // below.
  if (help.userid() == GetAccountData().GetPlayerUserID()) {
    CountHelps(help);
    if (const int type = BuildingOfHelp(help.helpid()); type > 0) MainMenu_RefreshBuildProgressBar(type);
  }
  GetAccountData().SetAllianceHelpInfo(help.userid(), help.helpid(), help.times());
  ArtGallery_RefreshStatueByUID(HelpProgID(help.helpid()));
}

void maincity_ALLIANCE_DEL_HELP_NTF(const protocol::AllianceDelHelpNtf& help) {
  // Only the stored help and the menu's button change; the count in a queue stays as it is.
  GetAccountData().DelAllianceHelpInfo(help.userid(), help.helpid());
  MainMenu_RefreshAllianceHelpButton();
}

void maincity_ALLIANCE_ALLIANCE_OFFER_HELP_NTF(const protocol::AllianceOfferHelpNtf& help) {
  TipsManager_ShowTips(GameTextStringReplace(GetGameTextChar("LC_OTHER_union_Funded"), PlainText(help.username()), 1), 2.0);
}

void maincity_ALLIANCE_OFFER_HELPALL_ACK(const protocol::OfferHelpAllAck& answer) {
  // Done whether or not a request is waiting: the others have been helped, while the player's own
  // helps stay in the list.
  GetAccountData().ClearAllianceHelpInfoExceptSelf();
  MainMenu_RefreshAllianceHelpButton();
  // The tips below belong to the player's own request, so an answer that nobody waits for shows
  // none.
  if (!Answered(allHelpRequest)) return;
  // With a count of 10 the coins are still announced; with 11 the other hint appears.
  if (answer.todaycnt() > kRewardedHelpsPerDay) return Tip("LC_HINT_Help_click_titel");
  Tip("LC_ALLIANCE_guild_Helpcoins", {answer.dominocnt()});
}
}  // namespace

bool maincity_openBuildingAllianceHelp(CMainCityBuilding building, int progType, int progID) {
  // Answers true only if the button is now shown, which the gallery uses to stop at the first
  // build that needs help. Without a building, an alliance or a help still to be requested,
  // nothing changes.
  if (!building || GetAccountData().GetPlayerAllianceID() <= 0 || HasRequestedHelp(progType, progID)) return false;
  const FloatLayerResult layer = FloatLayer_Get(building);
  if (!layer.node) return false;
  const bool ofStatue = progType == enProgType_Build && ArtGallery_CheckBuildingIDIsStatue(progID);
  Button button = UI_GetButton(layer.node, kHelpButton);
  // A statue's button floats over the gallery but carries the statue's ID, or the touch would ask
  // help for the gallery. For research it carries the library's ID, and the touch handler finds
  // the research itself.
  button.setIntUserData(ofStatue ? progID : building.GetUniID());
  button.addTouchEventListener(maincity_touchAllianceHelp);
  ShowHelpPanel(building, true);
  maincity_setHideTopFLoatLayerWhenBuildMenuDisplay(building);
  // Only a new layer draws attention, so repeated refreshes don't do it again.
  if (layer.isNew) FloatLayer_DrawAttention(layer.node);
  return true;
}

void maincity_setlibraryAllianceHelpButtonForResearch(int researchType) {
  const CMainCityBuilding library = GetActorManager().FindMainCityBuildingByType(MainCity_Type_Library);
  // A type above 0 is taken as it is. With 0 or less, the first research queue tells the type, and
  // without such a queue nothing happens.
  if (researchType > 0) {
    maincity_openBuildingAllianceHelp(library, enProgType_Research, researchType);
  } else if (const CZGBaseData research = GetProgManager().GetProgDataByTypeIndex(enProgType_Research, 0)) {
    maincity_openBuildingAllianceHelp(library, enProgType_Research, research.GetSubParam().GetInt("ProgID"));
  }
}

// Updates the library's help button after a research has ended. It stays if help with an upgrade can still be requested.
void maincity_RefreshLibraryAllianceHelp() {
  const CMainCityBuilding library = GetActorManager().FindMainCityBuildingByType(MainCity_Type_Library);
  // Opening a button only ever shows it, so it is hidden first and comes back if the upgrade or a
  // running research still needs help.
  ShowHelpPanel(library, false);
  if (GetProgManager().GetProgData(enProgType_Build, library.GetUniID()))
    maincity_openBuildingAllianceHelp(library, enProgType_Build, library.GetUniID());
  maincity_setlibraryAllianceHelpButtonForResearch(0);
}

// Shows the help button for the build of the gallery itself or, if that doesn't need it, for the build of a statue.
void maincity_RefreshArtGalleryBuildingAllianceHelp() {
  CMainCityBuilding gallery = GetActorManager().FindMainCityBuildingByType(MainCity_Type_ArtGallery);
  if (!gallery) return;
  // Hidden first, as the loops below can only show it.
  ShowHelpPanel(gallery, false);
  std::vector<int> builds;
  // Collects the IDs once for two passes. The first looks for the gallery, the second for statues,
  // so the gallery goes first even if a statue stands earlier in the queues.
  for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_Build); ++i)
    builds.push_back(GetProgManager().GetProgDataByTypeIndex(enProgType_Build, i).GetSubParam().GetInt("ProgID"));

  for (int id : builds) {
    if (GetAccountData().GetBuildingInfoById(id).GetSubParam().GetInt("Type") != MainCity_Type_ArtGallery) continue;
    // The effect plays for a running build of the gallery even if its help has already been
    // requested.
    gallery.PlayInBuildingEffect();
    // If help was requested already this answers false, and a statue may have the button instead.
    if (maincity_openBuildingAllianceHelp(gallery, enProgType_Build, gallery.GetUniID())) return;
  }
  for (int id : builds) {
    if (ArtGallery_CheckBuildingIDIsStatue(id) && maincity_openBuildingAllianceHelp(gallery, enProgType_Build, id)) return;
  }
}

// Sends only; nothing is marked as requested here. The callers test for an earlier request, and
// the notice from the server stores the help.
void maincity_ExcuteForAllianceHelp(int progType, int progID) {
  protocol::AllianceHelpReq request;
  request.set_progtype(progType);
  request.set_progid(progID);
  Packet_Full(ALLIANCE_HELP_REQ, request);
}
void maincity_requestForAllianceHelp(int progType, int progID) { maincity_ExcuteForAllianceHelp(progType, progID); }
void maincity_requestForAllianceHelpList() { Packet_Cmd(ALLIANCE_LIST_HELP_REQ); }
// Uses allHelpRequest to keep track of the request, which the answer's handler checks before it
// shows a tip.
void maincity_ALLIANCE_OFFER_HELPALL_REQ() { Request(ALLIANCE_OFFER_HELPALL_REQ, allHelpRequest, kQuietly); }

void maincity_ClearLocalAlliance_HelpInfo() {
  // Clears only the local list and tells the server nothing.
  GetAccountData().ClearAllianceHelpInfo();
  MainMenu_RefreshAllianceHelpButton();
}

MODULE(Maps, AllianceHelp) {
  allHelpRequest = {};
  HANDLE(ALLIANCE_HELP_NTF, maincity_ALLIANCE_HELP_NTF);
  HANDLE(ALLIANCE_LIST_HELP_ACK, maincity_ALLIANCE_LIST_HELP_ACK);
  HANDLE(ALLIANCE_UPDATE_HELP_NTF, maincity_ALLIANCE_UPDATE_HELP_NTF);
  HANDLE(ALLIANCE_DEL_HELP_NTF, maincity_ALLIANCE_DEL_HELP_NTF);
  HANDLE(ALLIANCE_OFFER_HELP_NTF, maincity_ALLIANCE_ALLIANCE_OFFER_HELP_NTF);
  HANDLE(ALLIANCE_OFFER_HELPALL_ACK, maincity_ALLIANCE_OFFER_HELPALL_ACK);
  MainMenuBar_OnTouch(MenuBar::kSupportAllies, maincity_ALLIANCE_OFFER_HELPALL_REQ);
}
