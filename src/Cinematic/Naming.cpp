/*
 * Gets a name for a new player. OpenInputName empties the stored name and opens the rename page,
 * then WaitingNameReq holds the script until Cinematic_func_Begin_SetInputNameSuc has stored a
 * name that isn't empty.
 */
#include "Cinematic/Naming.h"

#include "Cinematic/Opening.h"
#include "UISystem/UIManager.h"
#include "core/Analytics.h"
#include "core/Module.h"
#include "host/ZGUtils.h"
#include "outside/Rename.h"

namespace {
struct State {
  std::string m_strPlayerName, m_inputName;
} state;
}  // namespace

const std::string& Cinematic_GetPlayerName() { return state.m_strPlayerName; }
void Cinematic_func_Begin_SetInputNameSuc(const std::string& name) { state.m_strPlayerName = name; }
void Cinematic_func_Begin_SetInputNameCache(const std::string& typed) { state.m_inputName = typed; }

namespace cinematic {

bool OpenInputName::Run() const {
  const bool hasTitle = zgame::CZGUtils::GetIntitleFlag() > 0;
  // With the flag set, the name is filled at once, so WaitingNameReq passes without a page.
  state.m_strPlayerName = hasTitle ? "Varnian" : "";
  if (hasTitle) return true;
  Util_MissionOnBegin("inputName");
  Rename_OpenPage(true);
  return true;
}

bool WaitingNameReq::Run() const {
  // This restarts the clock of the step each time, so the time limit only counts once the page is
  // gone.
  if (UI_HasPageLayer("UI/Rename")) Cinematic_TakeYourTime();
  if (state.m_strPlayerName.empty()) return false;
  Util_MissionOnCompleted("inputName");
  return true;
}

bool EnterLoading::Run() const {
  End_Begin_Scripts();
  return true;
}

}  // namespace cinematic

MODULE(Features, Naming) {
  using namespace cinematic;
  state = {};
  SCRIPT_COMMAND(OpenInputName);
  SCRIPT_COMMAND(WaitingNameReq);
  SCRIPT_COMMAND(EnterLoading);
}
