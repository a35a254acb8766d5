#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "core/ItemList.h"
#include "host/Widget.h"

namespace protocol {
class MarchReqInfo;
class RallyReinforceInfo;
class RallyReqInfo;
}

// The page on which troops are chosen for a march or a rally, and sent.

struct SendPage {
  int srcX = 0, srcY = 0, dstX = 0, dstY = 0;
  int marchType = 0, subType = 0;
  bool forceBreakShield = false;
  int sendType = 0;               // a SEND_TYPE_
  std::vector<int64_t> params{};  // what the send type needs besides
  bool joinsOwn = false;          // adds to the player's own troops on that tile
  int boss = 0;                   // its configuration ID
  ItemList costs{};               // what the attack takes besides, in the battle of the dragon

  // For fights elsewhere than on the map
  std::map<int, int64_t> troops{};  // by soldier type; without any those in the city, and its heroes, are sent
  std::vector<int> heroes{};        // who can lead them, the best first
  int64_t least = 0, most = 0;      // how many; without a most as many as a march may carry
  int64_t until = 0;                // then it's too late, and the page closes; 0: any time
};
void Soldier_Send_OpenSendPage(const SendPage& page);
void Soldier_SendNew_OpenSendPage(const SendPage& page);
void Soldier_SendNew_RefreshBottom();  // how many may be sent has changed
void Soldier_SendNew_OpenSendPage_ReqRally(const SendPage& page, int rallyType, int64_t prepareSeconds);
void Soldier_Send_SetConfirmForceMarchByClient(bool breakShield);  // the player agrees to lose his shield

// The march or rally that was just sent. When it would cost the player his shield he is asked, and it is sent again.
void Soldier_SendNew_SetCurrentSoldierSendMarchReqInfo(const protocol::MarchReqInfo& march);
void Soldier_SendNew_SetSoldierSendRallyReq(const protocol::RallyReqInfo& rally);
void Soldier_SendNew_SetSoldierSendRallyReq(const protocol::RallyReinforceInfo& rally);

int64_t Soldier_SendNew_GetRallyAttackPrepareTime();
int Soldier_SendNew_GetRallyTargetType();

// The rows of the troop list, for guides: the soldier type of each, and the slider of one that they have moved.
std::vector<int> Soldier_SendNew_GetSendListData();
void Soldier_SendNew_EventSendSliderChange(const zgame::Slider& slider);

void Soldier_Send_PerClear();
