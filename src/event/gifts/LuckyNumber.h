#pragma once
#include <string>

#include "core/ItemList.h"
#include "host/Held.h"

namespace protocol {
class RedBagMsgResponse;
class ResponseUserInfo;
}  // namespace protocol

// The feast of a hundred kingdoms: who holds the number that is drawn wins.
void Event_HandredOpenAck(Held<protocol::RedBagMsgResponse> info);
void Event_HandredRankOpenAck(Held<protocol::ResponseUserInfo> winners);
void Event_HandredOpen();
void Event_HandredRankOpen();               // who has won the last time
ItemList getLuckReward(int panel);          // from 1: of the prize level below
std::string getLuckRewardTitle(int level);  // from 0
