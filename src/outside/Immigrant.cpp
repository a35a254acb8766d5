// Lists the kingdoms to which the player can relocate. A tap opens the map of a kingdom, where the player chooses a tile.
#include "outside/Immigrant.h"

#include "Enum/Cmd.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "gamestate/ViewServer.h"
#include "host/AccountData.h"
#include "protobuf/server2.pb.h"

namespace {
constexpr char kPage[] = "UI/Immigrant_Servers";

struct State {
  int m_eventType = 0, m_server = 0;     // event type and server ID of the chosen kingdom
  std::map<int, int64_t> m_powerLimits;  // maximum power for relocation, by server ID
  Wanted m_listRequest;
} state;

void OnServerList(const protocol::ServerMapAck& answer) {
  for (const protocol::GSServerInfo& server : answer.sererlist())
    state.m_powerLimits[server.serverid()] = server.relocatelimitpower();
  if (!Answered(state.m_listRequest)) return;
  const Page page = UI_OpenPage(kPage, "LC_MAP_Immigrant_tittle");
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const protocol::GSServerInfo& server : answer.sererlist()) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    Write(row, "Name", Util_GetClientDisplayServerName(server.serverid()));
    Write(row, "King", server.king());
    Say(row, "Go", "LC_MAP_coordinate_find_botton");
    OnTouch(row, "Go", [type = answer.optype(), id = server.serverid()] {
      state.m_eventType = type;
      state.m_server = id;
      UI_CloseAllPageLayerByZOrder();
      Call_SwitchServerByID(id);
    });
  }
}
}  // namespace

// Returns 0 unless the kingdom in view is the one that the player chose on the page. Relocations to other kingdoms don't
// belong to the event.
int Immigrant_GetLastImmigrantType() {
  return GetAccountData().GetCurrentViewServerID() == state.m_server ? state.m_eventType : 0;
}
int64_t Immigrant_GetCurServerLimitPower(int server) {
  const auto limit = state.m_powerLimits.find(server);
  return limit == state.m_powerLimits.end() ? 0 : limit->second;
}
void Immigrant_CloseImmigrantRequestPage() { UI_ClosePageLayerByName("UI/ui_teleport"); }

MODULE(Pages, Immigrant) {
  state = {};
  Await_Outside(SERVER_MAP_REQ, state.m_listRequest);
  HANDLE(SERVER_MAP_ACK, OnServerList);
}
