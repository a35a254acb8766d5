/*
 * Builds the trailer as one flat list of script commands, and starts, ends and clears it. Small
 * helpers return the steps for a wait, a text, a gesture or a camera move, and the init function
 * joins them into the global script. That function has to run before the start, and clearing
 * empties the global so that it can be built again. Steps in which the player acts open the map to
 * touches and block it again afterwards. Touch handlers report gestures as events, for which the
 * script waits.
 */
#include "Cinematic/Trailer.h"

#include "Cinematic/Armies.h"
#include "Cinematic/Display.h"
#include "Cinematic/GodSelection.h"
#include "Cinematic/Guide.h"
#include "Cinematic/Naming.h"
#include "Cinematic/Skip.h"
#include "Cinematic/Story.h"
#include "Cinematic/TrailerCommands.h"
#include "Cinematic/Waits.h"
#include "Enum/Guide.h"
#include "Enum/Login.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Input.h"
#include "core/Module.h"
#include "gamestate/Load.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "message/CommMsg.h"

using namespace cinematic;

Script g_script_trailer_startMoveCamera;

namespace {
using Steps = std::vector<Command>;

// The second command compares the server time with the start that the first one stores, so keep
// both in this order. The time must be above 0, because WaitingForCertainTime doesn't end for 0.
Steps Wait(double seconds) { return {WaitingForCertainTimeStart{}, WaitingForCertainTime{seconds}}; }

// Lets the player touch the map during these steps. At other times, a touch would stop the camera.
Steps WithTouches(Steps steps) {
  // The page that this changes is opened by ShowTrailerSkip, which must have run before. Don't
  // nest these calls: the inner one would block touches for the rest of the outer steps.
  steps.insert(steps.begin(), SetTrailerSkipPenetrate{.block = false});
  steps.push_back(SetTrailerSkipPenetrate{.block = true});
  return steps;
}
Steps ShowText(const char* text) { return WithTouches({OpenTextTipsWidthSkipTime{text}, WaitingForTextTipsClose{}}); }
// The timeout and the gesture report the same event, so whichever comes first ends the wait. The
// reset comes before the page opens, so that an older report doesn't end it at once.
Steps AskForGesture(int gesture, int event, double seconds) {
  return WithTouches({EnableTouchEventDispatcher{.multiTouch = true}, ResetEvent{event},
                      ShowGestureMaskPage{gesture, event, seconds}, WaitingEvent{event}, CloseGestureMaskPage{},
                      SetMultiTouchEnable{false}});
}
// The reset must come before the action. After it, the reset could drop a report that has already
// arrived, and the wait wouldn't end. Without it, the second zoom of the trailer could take the
// AutoZoomOver of the first one for its own.
Steps RunUntil(int event, Command begins) { return {ResetEvent{event}, std::move(begins), WaitingEvent{event}}; }
Steps MoveCamera(int tileX, int tileY, double seconds) {
  return {CameraMoveTo{.to = {double(tileX), double(tileY)}, .seconds = seconds, .isTile = true}, IsCameraMoveEnd{}};
}
}  // namespace

// Nestor shows the world to a new player: a battle that two cities win together, the royal city, and the lands of the three
// gods. Then the player chooses a god, sees the place of the new city and enters a name.
void initScript_Trailer_StartMoveCamera() {
  if (g_script_trailer_startMoveCamera) return;
  // The order here is the order on the screen. The wait for the map switch has no reset before it,
  // so a switch that ended during the story animation counts too. ShowTrailerSkip has to stay
  // ahead of the first text.
  const Steps parts[] = {
      {ShowStoryAnim{"SLG_Trailer_Start"}, IsActionTimelineEnd{}, StartWildFirstFight{},
       ClosePage{"UI/SLG_Trailer_Start", EUICloseAction_FadeOut, 0.6}},
      Wait(1),
      {WaitingEvent{Cinematic_WaitingEvent_SwitchMapStateSucc}, TrackEvent{"0_1_0_Start_EnterTrailer"}, ShowTrailerSkip{},
       SetMultiTouchEnable{false}},
      Wait(TRAILER_CAMERASTAY_WAITTIME),
      MoveCamera(TRAILER_CAMERAMOVE_1_DEST_X, TRAILER_CAMERAMOVE_1_DEST_Y, TRAILER_CAMERAMOVE_1_MOVETIME),
      Wait(TRAILER_CAMERAMOVE_1_END_WAITTIME),
      ShowText("LC_TUT_SLG_Cinematic_1"),
      ShowText("LC_TUT_SLG_Cinematic_2"),

      AskForGesture(GESTURE_MASK_PAGE_FOR_ZOOM, Cinematic_WaitingEvent_TriggerMultiTouch,
                    TRAILER_CAMERAZOOM_1_CONTINUE_TIME),
      RunUntil(Cinematic_WaitingEvent_AutoZoomOver,
               ZoomInOutWildMap{TRAILER_CAMERAZOOM_1_ZOOMSCALE, TRAILER_CAMERAZOOM_1_ZOOMTIME}),
      Wait(TRAILER_CAMERAZOOM_1_ZOOMEND_WAITTIME),
      MoveCamera(TRAILER_CAMERAMOVE_2_DEST_X, TRAILER_CAMERAMOVE_2_DEST_Y, TRAILER_CAMERAMOVE_2_MOVETIME),
      Wait(TRAILER_CAMERAMOVE_2_END_WAITTIME),
      ShowText("LC_TUT_SLG_Cinematic_3"),

      RunUntil(Cinematic_WaitingEvent_AutoZoomOver, ZoomInToMiniOverView{}),
      {ShowOverallViewLand{}},
      Wait(2),
      ShowText("LC_TUT_SLG_Cinematic_4"),
      WithTouches({OpenSelectGod{}, ShowSelectParticle{}, WaitingSelectGod{}, ClosePage{"UI/UserOption_Faith"},
                   SetPlayerCityLand{}}),
      RunUntil(Cinematic_WaitingEvent_OverallViewFocusPlayer, OverViewFocusPlayer{}),
      AskForGesture(GESTURE_MASK_PAGE_FOR_CLICK, Cinematic_WaitingEvent_OverallViewTouch, TRAILER_CAMERZOOM_4_CONTINUE_TIME),
      RunUntil(Cinematic_WaitingEvent_AutoZoomToNormalOver, ZoomToNormalWildMapView{}),

      ShowText("LC_TUT_SLG_Cinematic_5"),
      WithTouches({OpenInputName{}, WaitingNameReq{}}),
      ShowText("LC_TUT_SLG_Cinematic_6"),
      {EnterFirstGeneralBattle{}},
  };
  Steps script;
  // Joins the parts in order. For example, Wait(1) adds two commands, and a ShowText adds four:
  // open the map to touches, show, wait, block.
  for (const Steps& part : parts) script.insert(script.end(), part.begin(), part.end());
  g_script_trailer_startMoveCamera = MakeScript(std::move(script));
}

void Init_Trailer_Scripts() { initScript_Trailer_StartMoveCamera(); }
bool Run_Trailer_Start() { return Cinematic_StartScript(g_script_trailer_startMoveCamera); }

// Besides choosing the trailer, this switch hides the skip button in ShowTrailerSkip and adds a
// prefix to the names in TrackEvent.
bool Trailer_IsInUse() { return GetClientSwitchValueByKey(CLIENT_SWITCH_USE_SLG_TRAILER_BEGIN) == CLIENT_SWITCH_VALUE_OPEN; }

void Script_Trailer_InitSceneData() { zgame::CZGUtils::InitTrailerDatas(); }

void End_Trailer_Scripts() {
  gamestate_Start_load_MainCity();
  // Gestures leave multi-touch switched off when they end, so touches are set up anew for the
  // city. The script and its marches stay until Clear_Trailer_Scripts.
  zgame::Screen_SetTouchEnabled(true);
  Util_SetMultiTouchEnable();
  Cinematic_CloseSkipPage();
}

// Also removes the marches of the trailer, so that they don't appear on the real world map.
void Clear_Trailer_Scripts() {
  g_script_trailer_startMoveCamera = {};
  Cinematic_Clear();
  Cinematic_Func_PauseFight(false);
  GetProgManager().ClearOtherMarchProg();
}

// Ends the wait for the zoom gesture before its timeout of 4 s does.
void TriggerMultiTouchInTrailerState() { Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_TriggerMultiTouch); }
void TriggerOverallViewMapTouchEvent() { Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_OverallViewTouch); }

MODULE(Features, Trailer) { g_script_trailer_startMoveCamera = {}; }
