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

// The page where the player chooses troops for a march or a rally, and sends them.

struct SendPage {
  int srcX = 0, srcY = 0, dstX = 0, dstY = 0;
  int marchType = 0, subType = 0;
  bool forceBreakShield = false;
  int sendType = 0;               // SEND_TYPE_...
  std::vector<int64_t> params{};  // more parameters, depending on the send type
  bool joinsOwn = false;          // adds to the player's troops on the target tile
  int boss = 0;                   // configuration ID of the dragon; 0 for other targets
  ItemList costs{};               // items that an attack costs in the dragon battle

  // For sea battles and dungeon runs
  std::map<int, int64_t> troops{};  // by soldier type; if empty, the page offers the troops and heroes in the city
  std::vector<int> heroes{};        // the heroes who can lead the troops, best first
  int64_t least = 0, most = 0;      // limits for the number of soldiers; `most` = 0: the limit of a march
  int64_t until = 0;                // server time in ms when the page closes; 0 for never
};
void Soldier_Send_OpenSendPage(const SendPage& page);
void Soldier_SendNew_OpenSendPage(const SendPage& page);
void Soldier_SendNew_RefreshBottom();  // called when the limit of a march has changed
void Soldier_SendNew_OpenSendPage_ReqRally(const SendPage& page, int rallyType, int64_t prepareSeconds);
// True: the player agrees to lose the shield with the next march.
void Soldier_Send_SetConfirmForceMarchByClient(bool breakShield);

// Store the march or rally that is being sent. If it would end the player's shield, the server doesn't start it. The page
// then asks the player whether to send it anyway.
void Soldier_SendNew_SetCurrentSoldierSendMarchReqInfo(const protocol::MarchReqInfo& march);
void Soldier_SendNew_SetSoldierSendRallyReq(const protocol::RallyReqInfo& rally);
void Soldier_SendNew_SetSoldierSendRallyReq(const protocol::RallyReinforceInfo& rally);

int64_t Soldier_SendNew_GetRallyAttackPrepareTime();
int Soldier_SendNew_GetRallyTargetType();

// For guides: the soldier type of each row, and the function to call after a guide has moved a slider.
std::vector<int> Soldier_SendNew_GetSendListData();
void Soldier_SendNew_EventSendSliderChange(const zgame::Slider& slider);

void Soldier_Send_PerClear();
