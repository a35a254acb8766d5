/*
 * Keeps the skip flags of the scenes and opens the page whose button raises them. The two commands
 * open the page with an action that sets their own flag and are done at once, so the script goes
 * on while the button waits. A tap stops nothing here: the flag stays set for the code that polls
 * it, until a setter is called with false or the module block resets the state.
 */
#include "Cinematic/Skip.h"

#include "UISystem/UI.h"
#include "core/Module.h"
#include "host/Actions.h"

namespace {
struct State {
  bool m_bSkipBeginMapCinematic = false;
  bool m_bSkipPlotCinematic = false;
  bool m_bSkipTrailerMapCinematic = false;
} state;

constexpr char kPage[] = "UI/Beginmap_skip";
}  // namespace

bool Cinematic_func_Begin_IsSkipCinematic() { return state.m_bSkipBeginMapCinematic; }
void Cinematic_func_Begin_SetIsSkipCinematic(bool skip) { state.m_bSkipBeginMapCinematic = skip; }
bool Cinematic_func_Plot_IsSkipCinematic() { return state.m_bSkipPlotCinematic; }
void Cinematic_func_Plot_SetIsSkipCinematic(bool skip) { state.m_bSkipPlotCinematic = skip; }
bool Cinematic_Trailer_IsSkipCinematic() { return state.m_bSkipTrailerMapCinematic; }
void Cinematic_Trailer_SetIsSkipCinematic(bool skip) { state.m_bSkipTrailerMapCinematic = skip; }

Page Cinematic_OpenSkipPage(Action skip, int zorder) {
  // The open page keeps its first action. If the opening's button is still there,
  // ShowPlotSkipButton changes nothing and a tap sets the opening's flag, so call
  // Cinematic_CloseSkipPage between two scenes.
  if (UI_HasPageLayer(kPage)) return {};
  const Page page = UI_CreatePageLayerByFileName(kPage, EUIOpenAction_None, zorder);
  if (!skip) return page;
  const ImageView button = UI_GetImageView(page, "Skip");
  Say(button, "Caption", "LC_COMMON_Skip");
  button.setVisible(true);
  button.setTouchEnabled(true);
  button.setLocalZOrder(3);
  button.addTouchEventListener(std::move(skip));
  zgame::ActionTimeline blink = zgame::ActionTimeline::create(kPage);
  button.runAction(blink);
  blink.gotoFrameAndPlay(0, true);
  return page;
}
void Cinematic_CloseSkipPage() { UI_ClosePageLayerByName(kPage); }

bool cinematic::ShowSkipButton::Run() const {
  Cinematic_OpenSkipPage([] { Cinematic_func_Begin_SetIsSkipCinematic(true); });
  return true;
}

bool cinematic::ShowPlotSkipButton::Run() const {
  Cinematic_OpenSkipPage([] { Cinematic_func_Plot_SetIsSkipCinematic(true); });
  return true;
}

MODULE(Features, Skip) {
  using namespace cinematic;
  state = {};
  SCRIPT_COMMAND(ShowSkipButton);
  SCRIPT_COMMAND(ShowPlotSkipButton);
}
