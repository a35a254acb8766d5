#pragma once
#include <string>

#include "core/ItemList.h"
#include "host/Held.h"

namespace protocol {
class RedBagMsgResponse;
class ResponseUserInfo;
}  // namespace protocol

// The lucky number, an event for a hundred kingdoms. Players whose number matches the drawn one, or its last digits, win
// prizes.
void Event_HandredOpenAck(Held<protocol::RedBagMsgResponse> info);
void Event_HandredRankOpenAck(Held<protocol::ResponseUserInfo> winners);
void Event_HandredOpen();
void Event_HandredRankOpen();               // opens the winners of the last draw
ItemList getLuckReward(int panel);          // the prizes shown in a panel, 1 to 4; panel 1 shows prize level 0
std::string getLuckRewardTitle(int level);  // `level` starts at 0
