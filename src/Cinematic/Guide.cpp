#include "Cinematic/Guide.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "UISystem/Attention.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "gamestate/Gamelogic.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/Widget.h"
#include "host/calls.h"
#include "login/CommonAck.h"
#include "outside/MainMenuBar.h"
#include "protobuf/login.pb.h"

// No guide runs yet, so that none waits for anything.
bool Gamelogic_IsGuideRunning() { return false; }
void Gamelogic_SetRunningGuide(bool) {}
void Cinematic_StopGuide() {}

bool Cinematic_Guide_FinishWaitingEvent(int event) {
  zgame::Log("No guide waits for event " + std::to_string(event));
  return false;
}

std::vector<int> g_Guide_Filter_tableNewbie;

void Guide_Filter_FilterGuide() {
  g_Guide_Filter_tableNewbie.clear();
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileGuide); ++i) {
    const zgame::DataRow guide = GetDataManager().GetGameDataByIndex(DataFileGuide, i);
    if (guide.GetInt("INT_Type") == g_Guide_Filter_TypeNewbie) g_Guide_Filter_tableNewbie.push_back(guide.GetInt("ID"));
  }
}
bool Gamelogic_InitGuide(bool) {
  zgame::Note(__func__);
  return false;
}
bool Gamelogic_UpdateAndRunHeroLevelOK(int) { return false; }
bool Gamelogic_UpdateAndRunServerTriggerGuide(int) {
  zgame::Note(__func__);
  return false;
}

namespace {
int unconfirmedGuide = 0;
}
int Cinematic_Guide_GetUnFinishGuideID() { return unconfirmedGuide; }
void Cinematic_Guide_SetUnFinishGuideID(int guideID) { unconfirmedGuide = guideID; }

void Guide_SpecialProcessFunc_SetGuideMonsterPos(int, int) { zgame::Note(__func__); }

void Cinematic_Guide_TouchendCall(int tag, int touchEvent, const zgame::Node& sender) {
  Gamelogic_MainCityNoTouchTime(0);
  zgame::Node(sender).removeChildByTag(kFocusRing);
}

namespace {
// A guide that found no rebel near the city looks for one on the map.
bool OnNoRebel(const protocol::CommonAckInfo& answer) {
  if (answer.code() != ErrorCode::ERROR_NEAR_NO_MATCH_REBEL) return false;
  UI_CloseAllPageLayerByZOrder();
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity) MainMenuBar_SwitchToWMState();
  WaitingConnnect_End();
  return true;
}
}  // namespace

MODULE(Features, Guide) {
  unconfirmedGuide = 0;  // the next player hasn't finished it
  Ack_On(GET_GUIDEMISSION_REBELPOS_REQ, OnNoRebel);
}
