/*
 * Introduces the Golden Age in two steps. The first opens a page with an icon and a text; the
 * second hides everything around the icon and flies it to the button in the main menu bar. When
 * the flight ends, FinishIntroduction marks the introduction as read, refreshes the button, closes
 * the page and lets the waiting guide continue.
 */
#include "event/newcomer/GoldenAgeIntroduction.h"

#include "Cinematic/Guide.h"
#include "Enum/Guide.h"
#include "Enum/MenuBar.h"
#include "UISystem/Effect.h"
#include "UISystem/UI.h"
#include "core/Session.h"
#include "event/newcomer/GoldenAge.h"
#include "host/Actions.h"
#include "outside/MainMenuBar.h"

namespace {
constexpr char kPage[] = "UI/GoldenAgeGuide";
// kIcon and kNext count on from kBack, so they are 1977 and 1978. A name inserted between them
// would shift the tags.
enum : int { kBack = 1976, kIcon, kNext, kTextBack = 499, kText = 1, kEffect = 10000 };  // control tags; a guide taps kNext

void FinishIntroduction() {
  Event_GoldenAge_SetGuideReaded();
  MainMenuBar_RefreshGoldenAgeBtn();
  UI_ClosePageLayerByName(kPage);
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_GoldenAgeIconMoveEnd);
}
}  // namespace

bool GuideSpecialFunction_GoldenAgeShowActionProcess(bool byGuide) {
  UI_ClosePageLayerByName("UI/BindMail_Notify");
  if (UI_HasPageLayer(kPage)) return true;
  const Page page = UI_CreatePageLayerByFileName(kPage);
  OnTouch(page, kNext, [byGuide] {
    // Checked at the tap, not when the page opens, so the button still works if the guide has
    // ended meanwhile.
    const bool led = byGuide && Gamelogic_IsGuideRunning();  // the guide itself waits for this tap and then continues
    if (!led) GuideSpecialFunction_GoldenAgeShowActionProcess1();
  });
  Say(UI_GetNode(page, kTextBack), kText, "LC_EVENT_Golden_age_2");
  UI_LastingEffect(UI_GetNode(page, kEffect), "UI_GoldenAge_guide.bin");
  return static_cast<bool>(page);
}

bool GuideSpecialFunction_GoldenAgeShowActionProcess1() {
  const Page page = UI_GetPageLayerByName(kPage), bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  if (!page || !bar) return false;
  const Node icon = UI_GetNode(page, kIcon), button = UI_GetNode(UI_GetNode(bar, MenuBar::kRight), MenuBar::kGoldenAge);
  for (const int control : {kBack, kTextBack, kEffect}) Show(page, control, false);
  icon.stopAllActions();
  // The icon and the button belong to different pages, and MoveTo expects coordinates of the
  // icon's parent.
  const zgame::Point place = icon.getParent().convertToNodeSpace(button.getWorldPosition());
  icon.runAction(zgame::Sequence(
      {zgame::Spawn({zgame::MoveTo(0.7, place), zgame::ScaleTo(0.7, 0.56)}), zgame::CallFunc(FinishIntroduction)}));
  return true;
}
