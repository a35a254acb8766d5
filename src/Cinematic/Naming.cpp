#include "Cinematic/Naming.h"

#include "Cinematic/Opening.h"
#include "Enum/AccountKey.h"
#include "UISystem/UIManager.h"
#include "core/Analytics.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Time.h"
#include "host/AccountData.h"
#include "host/ZGUtils.h"
#include "outside/Rename.h"

namespace {
constexpr int kMostMilliseconds = 180'000;

struct State {
  std::string m_strPlayerName, m_inputName;
  int64_t m_askedAt = 0;
} state;
}  // namespace

const std::string& Cinematic_GetPlayerName() { return state.m_strPlayerName; }
void Cinematic_func_Begin_SetInputNameSuc(const std::string& name) { state.m_strPlayerName = name; }
void Cinematic_func_Begin_SetInputNameCache(const std::string& typed) { state.m_inputName = typed; }

namespace cinematic {

bool OpenInputName::Run() const {
  const bool hasTitle = zgame::CZGUtils::GetIntitleFlag() > 0;
  state.m_strPlayerName = hasTitle ? "Varnian" : "";
  if (hasTitle) return true;
  state.m_askedAt = GetCurrServerTime();
  Util_MissionOnBegin("inputName");
  Rename_OpenPage(true);
  return true;
}

bool WaitingNameReq::Run() const {
  if (!state.m_strPlayerName.empty()) {
    Util_MissionOnCompleted("inputName");
    return true;
  }
  if (GetCurrServerTime() - state.m_askedAt <= kMostMilliseconds) return false;
  state.m_strPlayerName = GetAccountData().GetStringParam(Account::Name);
  UI_ClosePageLayerByName("UI/Rename");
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
