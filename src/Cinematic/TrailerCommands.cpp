/*
 * Carries out the commands of the trailer: they zoom and scroll the maps, open pages and switch
 * touches. A camera command starts its movement and returns; a callback later reports the end as
 * an event, for which the script waits in a separate step. Texts work differently, as their wait
 * command is asked again until the box is closed or the time is over. One shared state holds the
 * current gesture's event and timeout and the time of the last text, so it can track one gesture
 * and one text at a time.
 */
#include "Cinematic/TrailerCommands.h"

#include "Cinematic/Guide.h"
#include "Cinematic/Skip.h"
#include "Cinematic/TextBox.h"
#include "Cinematic/Trailer.h"
#include "Enum/AccountKey.h"
#include "Enum/Guide.h"
#include "Enum/Login.h"
#include "SceneMap/map/MapCamera.h"
#include "UISystem/UI.h"
#include "core/Analytics.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Input.h"
#include "core/Module.h"
#include "core/Schedule.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "host/GameLogic.h"
#include "host/OldSprite.h"
#include "host/OverallMap.h"
#include "host/Particle.h"
#include "host/Screen.h"
#include "host/TrailerMap.h"
#include "host/ZGUtils.h"
#include "message/CommMsg.h"

using zgame::CZGUtils::GetOverallMapView;

namespace {
constexpr char kSkip[] = "UI/Beginmap_skip", kGesture[] = "UI/Mask_screen", kTip[] = "UI/ui_guide_TipBox";
constexpr int64_t kReadingMilliseconds = 5000;
// The world map shrinks to 0.3 before the view of the whole world takes over and goes to 1. On the
// way back, that view grows to 42 before the world map continues.
constexpr double kWorldSeen = 0.3, kOverallSeen = 1, kWorldReached = 42;  // zoom scales
constexpr int kTemples = 999;

struct State {
  // The event that the gesture's timeout reports.
  int current_continue_waitingEventID = 0;
  int m_gestureTimeout = 0;           // the schedule that ends the wait for a gesture
  int64_t m_fWaitingDialogTimer = 0;  // server time when the last text was shown
} state;

void ZoomOver() { Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_AutoZoomOver); }
void FocusOver() { Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_OverallViewFocusPlayer); }
void CityReached() {
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_AutoZoomToNormalOver);
  worldmpa_SetToCamera(GetHome().x, GetHome().y);
}

// Changes the scale but keeps the camera's position. Returns false outside the wild map, and then
// atEnd isn't called, so a caller whose script waits for the end must report it itself.
bool ZoomWorld(double scale, double seconds, Action atEnd) {
  zgame::CGameMapLevel map = zgame::CZGUtils::GetCurGameLevel();
  if (map.GetMapLevelType() != zgame::GameMapLevelType_Wild) return false;
  map.MoveCamera(map.GetCameraPosition(), scale, seconds, std::move(atEnd));
  return true;
}

void SkipTrailer() {
  Cinematic_Trailer_SetIsSkipCinematic(true);
  Util_TrackEvent("0_2_ClickSkipTrailer");
}
}  // namespace

void Cinematic_OpenGestureMaskPage(int gesture, std::optional<zgame::Point> at) {
  const Page page = UI_CreatePageLayerByFileName(kGesture);
  const bool zoom = gesture == GESTURE_MASK_PAGE_FOR_ZOOM, click = gesture == GESTURE_MASK_PAGE_FOR_CLICK;
  const zgame::COldSpriteInstance finger = zgame::COldSpriteInstance::create("GuideFinger.bsprite");
  UI_GetLayout(page, "Background").addChild(finger);
  finger.setPosition(at.value_or(zgame::CZGUtils::GetScreenCenterPos()));
  // Other gestures get a finger without animation or hint.
  if (!zoom && !click) return;
  zgame::COldSpriteInstance(finger).Play(zoom ? "Zoom" : "Click", true);
  Say(page, "Hint", zoom ? "LC_TUT_SLG_Gesture_Zoom" : "LC_TUT_SLG_Gesture_Click");
}

// The schedule calls this without arguments, so the event comes from the shared state.
void Cinematic_ContinueWaitTimeEnd() { Cinematic_Guide_FinishWaitingEvent(state.current_continue_waitingEventID); }

namespace cinematic {

bool SetMultiTouchEnable::Run() const {
  Util_SetMultiTouchEnable(enable);
  return true;
}
bool EnableTouchEventDispatcher::Run() const {
  zgame::Screen_SetTouchEnabled(true);
  Util_SetMultiTouchEnable(multiTouch);
  return true;
}
bool SetDeviceTouchEnable::Run() const {
  Util_SetTouchEnable(enable);
  return true;
}

bool ZoomInOutWildMap::Run() const { return ZoomWorld(scale, seconds, ZoomOver); }
bool ZoomInToMiniOverView::Run() const {
  // Zooms in two stages of 1 s, about 2 s in all: first the world map, then, from its callback,
  // the view of the whole world. The script gets one event, after the second stage.
  return ZoomWorld(kWorldSeen, TRAILER_CAMERZOOM_2_STEP_1_TIME, [] {
    // If the second stage can't start, its callback won't come. Reporting the end here keeps the
    // script from waiting forever.
    if (!GetOverallMapView().Zoom(kOverallSeen, TRAILER_CAMERZOOM_2_STEP_2_TIME, ZoomOver)) ZoomOver();
  });
}
bool OverViewFocusPlayer::Run() const {
  return GetOverallMapView().ScrollTo(GetOverallMapView().GetPlayerLocation(), TRAILER_CAMERMOVE_3_MOVETIME, FocusOver);
}
bool ZoomToNormalWildMapView::Run() const {
  // The way back, also in two stages: 0.3 s in the view of the whole world, then 0.5 s on the
  // world map to scale 0.9.
  return GetOverallMapView().Zoom(kWorldReached, TRAILER_CAMERZOOM_4_STEP_1_TIME, [] {
    // CityReached also runs if the zoom can't start, so that the event is reported and the camera
    // is set to the player's home in both cases.
    if (!ZoomWorld(TRAILER_CAMERZOOM_4_TO_NORMAL_SCALE, TRAILER_CAMERZOOM_4_STEP_2_TIME, CityReached)) CityReached();
  });
}

// Also removes the timeout of the previous gesture, which would end this one too early.
bool ShowGestureMaskPage::Run() const {
  Cinematic_OpenGestureMaskPage(gesture);
  // Must come before the new ID is stored, because the old ID is needed to remove the old
  // schedule.
  RemoveSchedule(state.m_gestureTimeout);
  state.current_continue_waitingEventID = event;
  // With 0 seconds there is no timeout, and the wait lasts until the gesture itself reports the
  // event. The event is stored first, since the callback reads it.
  state.m_gestureTimeout = seconds > 0 ? AddSchedule(Cinematic_ContinueWaitTimeEnd, seconds, 0) : 0;
  return true;
}
bool CloseGestureMaskPage::Run() const {
  UI_ClosePageLayerByName(kGesture);
  return true;
}

bool ShowTrailerSkip::Run() const {
  GetGameLogicManager().SetEnterWildMapFocusTilePos(-1, -1);
  // A player who sees the trailer as the start of the game gets no skip button, even if the
  // server's switch is open. The page opens in both cases, because it is also what blocks the map.
  const bool maySkip = GetClientSwitchValueByKey(CLIENT_SWITCH_OPEN_SKIP) == CLIENT_SWITCH_VALUE_OPEN && !Trailer_IsInUse();
  // The page is below all dialogs, so that it blocks only touches on the map.
  if (const Page page = Cinematic_OpenSkipPage(maySkip ? Action(SkipTrailer) : Action(), enZorderMainMenuBar))
    UI_GetLayout(page, "Background").setTouchEnabled(true);
  return true;
}
bool SetTrailerSkipPenetrate::Run() const {
  UI_GetLayout(UI_GetPageLayerByName(kSkip), "Background").setTouchEnabled(block);
  return true;
}

bool ShowOverallViewLand::Run() const {
  const Node picture = GetOverallMapView().GetScrollViewWidget();
  const Page land = picture ? UI_CreatePageLayer("UI/Beginmap_occupation") : Page();
  // Without the picture or the page, the script goes on and merely lacks the lands.
  if (!land) return true;
  const zgame::Size size = picture.getContentSize();
  const zgame::Point middle{size.width / 2, size.height / 2};
  picture.addChild(land, 1);
  // Puts the middle of a page as large as the screen on the middle of the picture. With a picture
  // of 2000 x 1000 and a screen centre of 640, 360, the page goes to 360, 140, and its centre is
  // at 1000, 500.
  land.setPosition(middle - zgame::CZGUtils::GetScreenCenterPos());
  for (const char* god : {"1", "2", "3"}) Say(land, "God" + std::string(god), "LC_TUT_SLG_Land_" + std::string(god));
  zgame::PlayTimeline(land, false);
  zgame::Particle temples = GetParticleManager().CreateParticleEffect("Trailer_OverallView_Temple.bin", true);
  // A child of the picture like the lands, so it moves and scales with them; order 10 draws it
  // above their order 1.
  picture.addChild(temples, 10, kTemples);
  temples.setPosition(middle);
  temples.Play();
  return true;
}
bool SetPlayerCityLand::Run() const {
  // Reads the god from the account when the step runs, so the player's choice must be complete.
  // The script therefore places this after WaitingSelectGod.
  zgame::CZGUtils::GetMapTrailerState().setPlayerCityLandByGodID(GetAccountData().GetIntParam(Account::GodID));
  return true;
}

bool OpenTextTipsWidthSkipTime::Run() const {
  Cinematic_OpenTextBox({.texts = {text}});
  // The reading time of WaitingForTextTipsClose counts from here.
  state.m_fWaitingDialogTimer = GetCurrServerTime();
  return true;
}
bool WaitingForTextTipsClose::Run() const {
  if (!UI_GetPageLayerByName(kTip).isVisible()) return true;
  // The limit itself still waits: after 5000 ms the box stays, after 5001 ms it is closed.
  if (GetCurrServerTime() - state.m_fWaitingDialogTimer <= kReadingMilliseconds) return false;
  UI_ClosePageLayerByName(kTip);
  return true;
}

bool EnterFirstGeneralBattle::Run() const {
  End_Trailer_Scripts();
  return true;
}

}  // namespace cinematic

MODULE(Features, TrailerCommands) {
  using namespace cinematic;
  // Must come before the state is reset, which would lose the ID. A timeout left running would
  // then report event 0.
  RemoveSchedule(state.m_gestureTimeout);
  state = {};
  SCRIPT_COMMAND(SetMultiTouchEnable);
  SCRIPT_COMMAND(EnableTouchEventDispatcher);
  SCRIPT_COMMAND(ZoomInOutWildMap);
  SCRIPT_COMMAND(ZoomInToMiniOverView);
  SCRIPT_COMMAND(OverViewFocusPlayer);
  SCRIPT_COMMAND(ZoomToNormalWildMapView);
  SCRIPT_COMMAND(EnterFirstGeneralBattle);
  SCRIPT_COMMAND(ShowGestureMaskPage);
  SCRIPT_COMMAND(CloseGestureMaskPage);
  SCRIPT_COMMAND(ShowTrailerSkip);
  SCRIPT_COMMAND(SetTrailerSkipPenetrate);
  SCRIPT_COMMAND(ShowOverallViewLand);
  SCRIPT_COMMAND(OpenTextTipsWidthSkipTime);
  SCRIPT_COMMAND(WaitingForTextTipsClose);
  SCRIPT_COMMAND(SetPlayerCityLand);
  SCRIPT_COMMAND(SetDeviceTouchEnable);
}
