// Settling in a strange kingdom. Once that has nothing against it, the player agrees to what the move takes.
#include "outside/Immigrant.h"

#include "Enum/Cmd.h"
#include "SceneMap/MapTarget.h"
#include "SceneMap/Teleport.h"
#include "UISystem/UIManager.h"
#include "core/CommonAck.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "protobuf/login.pb.h"

int Immigrant_GetLastImmigrantType() { return 0; }
int64_t Immigrant_GetCurServerLimitPower(int) { return 0; }
void Immigrant_CloseImmigrantRequestPage() { UI_ClosePageLayerByName("UI/ui_teleport"); }

// A refusal is explained as any other.
static bool TakeAck(const protocol::CommonAckInfo& answer) {
  const MapTarget& target = WildMap_GetTarget();
  if (answer.code()) return false;
  WaitingConnnect_End();
  if (target.server == GetAccountData().GetCurrentViewServerID())
    WorldmapBuilding_OpenTeleportPositionPage(target.tile.x, target.tile.y);
  return true;
}

MODULE(Pages, Immigrant) { Ack_On(SERVER_IMMIGRATION_REQ, TakeAck); }
