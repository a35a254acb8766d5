/*
 * Runs the divinations of the bath house, in which a set is chosen and a constellation is claimed
 * after a time. The four places are a copy of what the server last sent: buttons only send
 * requests, and a place changes when a notification is stored. Each notification then updates the
 * progress bar of the building and redraws the page if it is open. The page has two views of the
 * same sets, one to start a divination and one to look at the bonuses of a set.
 */
#include "Constellation/Summon.h"

#include <ranges>

#include "Cinematic/Guide.h"
#include "Constellation/ItemInfo.h"
#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "Enum/Page.h"
#include "ProgManager/Queues.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "gamestate/TaskJump.h"
#include "gamestate/Ways.h"
#include "hero/HeroHall.h"
#include "host/ActorManger.h"
#include "host/CityBuilding.h"
#include "host/MapManager.h"
#include "host/ZGUtils.h"
#include "outside/MainMenuBar.h"
#include "protobuf/gear3.pb.h"

using protocol::StarEquipProg;
using zgame::DataRow;

namespace {
constexpr char kPage[] = "UI/Hero_Star_summon", kPreview[] = "UI/Hero_star_summonpreview";
// Places and sets count from 1. With these values sets 1 to 9 can be used, while sets 10 to 12 are
// shown in gray and only give a tip.
constexpr int kPlaces = 4, kSets = 12, kFirstUnavailableSet = 10, kStarsPerSet = 6, kRequiredLevel = 11;
constexpr int kStoreroomTab = 3, kConstellationBag = 5;  // a tab of the hero hall, and a tab in it

struct State {
  // Place n is at index n - 1.
  StarEquipProg m_SummonQuene[kPlaces];
  int m_currViewType = ENUM_SUMMON_CONSTELLATION_NORMAL;
  Wanted m_request;
} state;

auto PlacesWithStatus(int status) {
  // The view is lazy and refers to the stored places, so it copies nothing and tests the status
  // while it is being read.
  return std::views::filter(state.m_SummonQuene, [=](const StarEquipProg& place) { return place.status() == status; });
}
DataRow SetRow(int setID) { return GetGameData(DataFileStarsSet, setID); }

void RequestOperation(int operation, int place, int setID = 0) {
  protocol::StarEquipProgReq request;
  request.set_optype(operation);
  request.set_index(place);
  // The set matters only when a divination is added. For the other operations it is 0 and stays
  // out of the request.
  if (setID) request.set_settype(setID);
  Request(STAR_EQUIP_PROG_REQ, request, state.m_request);
}

// The divination may finish while the dialog is open. Stops it only if it is still running.
void ConfirmStop(int place) {
  MessageBox_Ask(GetGameTextChar("LC_EVENT_Constellation_Queue_Delete"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok",
                 [place, start = state.m_SummonQuene[place - 1].starttime()] {
                   // Reads the place again when the player confirms, as notifications may have
                   // replaced it. The start time tells whether it is still the same divination: if
                   // the old one was claimed and a new one runs in the same place, the times
                   // differ and nothing is stopped.
                   const StarEquipProg& runs = state.m_SummonQuene[place - 1];
                   if (runs.status() == STAR_PROG_ENUM_STATUS_RUNNING && runs.starttime() == start)
                     RequestOperation(STAR_PROG_OPTYPE_DEL, place);
                 });
}

void TouchSet(int setID) {
  // Checked before the view, so unavailable sets can't be previewed either.
  if (setID >= kFirstUnavailableSet) return Tip("LC_HERO_Hero_Star_Unvailable_Tip");
  if (state.m_currViewType == ENUM_SUMMON_CONSTELLATION_PREVIEW) return Constellation_ShowSummonPreviewPage(setID);
  Constellation_SummonConsInQuene(setID);
}

void SetView(int view) {
  state.m_currViewType = view;
  Constellation_RefreshSummonPanel();
}

// Draws one place from its status. An idle place shows just the background star, a waiting one the
// icon of its set, a running one also the time left, and a finished one the constellation with the
// button to claim it.
void ShowPlace(const Node& panel, const StarEquipProg& queue, int place) {
  const int status = queue.status();
  const bool waits = status == STAR_PROG_ENUM_STATUS_WAITING, runs = status == STAR_PROG_ENUM_STATUS_RUNNING,
             ended = status == STAR_PROG_ENUM_STATUS_FIN;
  const ImageView icon = UI_GetImageView(panel, "Icon");
  icon.setVisible(!ended);
  icon.loadTexture(waits || runs ? SetRow(queue.settype()).GetChar("Icon") : "ui_icon_HeroStar_bgstar.png");
  Show(panel, "TimeLeft", runs);
  if (runs) UI_ShowPeriod(panel, queue.starttime(), queue.endtime());
  // Outside of a running divination the ring gets 0 as its end time.
  UI_ShowRing(UI_GetNode(panel, "Ring"), queue.starttime(), runs ? queue.endtime() : 0);
  Show(panel, "Stop", waits || runs);
  // A waiting divination is removed at once. A running one needs a confirmation, since time has
  // already been spent on it.
  OnTouch(panel, "Stop", [=] { waits ? RequestOperation(STAR_PROG_OPTYPE_DEL, place) : ConfirmStop(place); });
  for (const auto& [effect, file, on] :
       {std::tuple("Runs", "UI_ConstellationSummons.bin", runs), {"Ended", "UI_ConstellationSummons_finish.bin", ended}}) {
    Show(panel, effect, on);
    if (on) UI_LastingEffect(UI_GetNode(panel, effect), file);
  }
  for (const char* part : {"Star", "Take"}) Show(panel, part, ended);
  // The constellation is read only from a finished place.
  if (ended) Util_SetConstellationIconByIDStarLV(UI_GetNode(panel, "Star"), queue.confid(), queue.starlv(), queue.level());
  Say(panel, "Take", "LC_OTHER_PrizeCenter_Button");
  OnTouch(panel, "Take", [=] { RequestOperation(STAR_PROG_OPTYPE_GET, place); });
}

void Store(const StarEquipProg& queue) {
  // The index comes from the server and is used for the array, so anything outside 1 to 4 is
  // dropped.
  if (queue.index() < 1 || queue.index() > kPlaces) return;
  // Must be read before the place is overwritten. It limits the guide event to the moment a place
  // becomes finished, so a repeated notification doesn't raise it again.
  const bool hadEnded = state.m_SummonQuene[queue.index() - 1].status() == STAR_PROG_ENUM_STATUS_FIN;
  state.m_SummonQuene[queue.index() - 1] = queue;
  if (queue.status() == STAR_PROG_ENUM_STATUS_FIN && !hadEnded)
    Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_StarSummonEnd);
}

void Constellation_STAR_EQUIP_PROG_NTF(const protocol::StarEquipProgNtf& queues) {
  // Places that aren't in the list keep what they had.
  for (const StarEquipProg& queue : queues.list()) Store(queue);
  Constellation_RefreshBuildingProgAndFloat();
  Constellation_RefreshSummonPage();
}
void Constellation_STAR_EQUIP_PROG_CHG_NTF(const protocol::StarEquipProgChgNtf& change) {
  // Settles the pending request, if there is one. The result isn't needed, because a change counts
  // even if the player didn't ask for it.
  Answered(state.m_request);
  Store(change.prog());
  Constellation_RefreshBuildingProgAndFloat();
  Constellation_RefreshSummonPage();
}
}  // namespace

int Constellation_GetSummonFunciontLimitLV() { return kRequiredLevel; }
bool Constellation_IsShowBathHouseFloat() { return !PlacesWithStatus(STAR_PROG_ENUM_STATUS_FIN).empty(); }

void Constellation_RefreshBuildingProgAndFloat() {
  for (const StarEquipProg& queue : PlacesWithStatus(STAR_PROG_ENUM_STATUS_RUNNING))
    AddProgByType(queue.starttime(), queue.endtime(), enProgType_Constellation);
  // The bar may go only when no place is running. If one of two divinations ends, the loop above
  // has already added the other.
  if (PlacesWithStatus(STAR_PROG_ENUM_STATUS_RUNNING).empty()) RemoveProgByType(enProgType_Constellation);
  MainMenu_RefreshBuildProgressBar(MainCity_Type_BathHouse);
}

void Constellation_OpenSummonPage() {
  const zgame::CMainCityBuilding bath = GetActorManager().FindMainCityBuildingByType(MainCity_Type_BathHouse);
  // Covers both a missing bath house and one below level 11.
  if (!bath || bath.GetBuildLevel() < kRequiredLevel) return Tip("LC_BUILD_BathHouse_Unlock_Hero_Tips", {kRequiredLevel});
  const Page page = UI_OpenAnew(kPage, "LC_HERO_Hero_Star_Divination_Title");
  page.addSubFlag(EUIWidgetFlag_NeedHideMainMenuBar);
  // The view outlasts the page in the state, so it is reset here. Otherwise the page could open in
  // the preview where it was left.
  state.m_currViewType = ENUM_SUMMON_CONSTELLATION_NORMAL;
  const zgame::BuildingPosInfo place = GetMapManager().GetBuildingPosInfoByPosId(bath.GetBuildPosId());
  zgame::CZGUtils::FocusDesByScale({320, 850}, place.GetPosition(), 1.2, 0.25);
  // Undoes what opening did: moves the view of the city back and shows the main menu bar again,
  // which the flag on the page hides.
  UI_SetCloseListener(page, [] {
    zgame::CZGUtils::FocusDesBack(0.2);
    MainMenu_ShowMainMenuBar();
  });
  Say(page, "Hint", "LC_HERO_Hero_Star_Divination_Des");
  Say(page, "Bag", "LC_HERO_Hero_Star");
  Say(page, "Preview", "LC_OTHER_Details_Button");
  Say(page, "Normal", "LC_HERO_Hero_Star_Divination_Title");
  OnTouch(page, "Bag", [] { Hero_Hall_Open(kStoreroomTab, kConstellationBag); });
  UI_HelpOnTouch(page, "Help", "LC_HERO_Hero_Star", "LC_HERO_Hero_Star_Help");
  Show(page, "Event", Event_HasEventByType(SOLO_EVENT_MISSION));
  Say(page, "Event", "LC_EVENT_Anniversary_6");
  OnTouch(page, "Preview", [] { SetView(ENUM_SUMMON_CONSTELLATION_PREVIEW); });
  OnTouch(page, "Normal", [] { SetView(ENUM_SUMMON_CONSTELLATION_NORMAL); });
  // The sets and the places are drawn separately, because switching the view changes only the sets
  // and a notification only the places.
  Constellation_RefreshSummonPanel();
  Constellation_RefreshSummonPage();
}

void Constellation_RefreshSummonPanel() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const bool previews = state.m_currViewType == ENUM_SUMMON_CONSTELLATION_PREVIEW;
  Show(page, "Preview", !previews);
  Show(page, "Normal", previews);
  for (int set = 1; set <= kSets; ++set) {
    const Node panel = UI_GetNode(page, "Set" + std::to_string(set));
    UI_GetImageView(panel, "Picture").loadTexture(SetRow(set).GetChar("Icon"));
    Say(panel, "SetName", SetRow(set).GetChar("Name"));
    UI_SetGray(UI_GetNode(panel, "Picture"), set >= kFirstUnavailableSet);
    Show(panel, "Look", previews && set < kFirstUnavailableSet);
    // Captures only the number of the set. TouchSet reads the view at the time of the touch.
    panel.addTouchEventListener([set] { TouchSet(set); });
  }
}

void Constellation_RefreshSummonPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const Node current = UI_GetNode(page, "Current");  // shows the last divination that is running
  // Hidden first, so it stays hidden if the loop finds nothing running.
  current.setVisible(false);
  for (const StarEquipProg& queue : PlacesWithStatus(STAR_PROG_ENUM_STATUS_RUNNING)) {
    current.setVisible(true);
    UI_ShowPeriod(current, queue.starttime(), queue.endtime(), SetRow(queue.settype()).GetChar("Name"));
  }
  for (int place = 1; place <= kPlaces; ++place)
    ShowPlace(UI_GetNode(page, "Place" + std::to_string(place)), state.m_SummonQuene[place - 1], place);
}

// Takes the lowest idle place. With places 1 and 2 in use and 3 idle, the request goes out for
// place 3. The place stays idle here until the server's notification arrives.
void Constellation_SummonConsInQuene(int setID) {
  for (int place = 1; place <= kPlaces; ++place)
    if (state.m_SummonQuene[place - 1].status() == STAR_PROG_ENUM_STATUS_IDLE)
      return RequestOperation(STAR_PROG_OPTYPE_ADD, place, setID);
  Tip("LC_HERO_Hero_Star_Queue_Full");
}

void Constellation_ShowSummonPreviewPage(int setID) {
  if (!setID) return;
  const Page page = UI_OpenAnew(kPreview);
  const DataRow set = SetRow(setID);
  Say(page, "Title", set.GetChar("Name"));
  std::string bonuses;
  for (const int pieces : {2, 4}) {
    const std::string bonus = Constellation_GetSetDetailStr(pieces, set);
    // A set may lack a bonus for 2 or 4 pieces. Skipping it before the line break is added avoids
    // an empty line.
    if (bonus.empty()) continue;
    if (!bonuses.empty()) bonuses += "\n";
    bonuses += GameTextStringReplace(GetGameTextChar("LC_HERO_Hero_Star_Set_title"), pieces, 1) + ":" + bonus;
  }
  Write(page, "Bonuses", bonuses);
  for (int i = 1; i <= kStarsPerSet; ++i) {
    const Node cell = UI_GetNode(page, "Star" + std::to_string(i));
    // Relies on the IDs running on from set to set, six for each. Set 1 has 1 to 6, and the second
    // constellation of set 3 is (3 - 1) * 6 + 2 = 14.
    const int id = (setID - 1) * kStarsPerSet + i;
    Util_SetConstellationIconByIDStarLV(UI_GetNode(cell, "Icon"), id, 0, 0);
    cell.addTouchEventListener([=] { Util_ShowItemInfoStr(cell, Constellation_GetItemInfoStr(id, 1, 1)); });
  }
}

MODULE(Features, ConstellationSummon) {
  state = {};
  Task_On(TaskBy::MissionClass, 619, [] { GoIntoCity(Constellation_OpenSummonPage); });
  // The bubble over the bath house depends on a finished place and leads to the same page as the
  // task.
  Bubble_On(MainCity_Type_BathHouse, {.icon = "ui_button_Bubble_star.png",
                                      .tap = Constellation_OpenSummonPage,
                                      .when = Constellation_IsShowBathHouseFloat,
                                      .unbuilt = true});
  HANDLE(STAR_EQUIP_PROG_NTF, Constellation_STAR_EQUIP_PROG_NTF);
  HANDLE(STAR_EQUIP_PROG_CHG_NTF, Constellation_STAR_EQUIP_PROG_CHG_NTF);
}
