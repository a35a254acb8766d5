#include "event/gifts/HeavenVote.h"

#include "Enum/Cmd.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "protobuf/event3.pb.h"

Held<protocol::LivableBuff> g_EventHeavenVote_MyServerBuffsInfo, g_EventHeavenVote_ServerBuffsInfo;

void EventHeavenVote_ServerBuffNtf(Held<protocol::LivableBuff> news) {
  constexpr int kOwnKingdom = 0;
  (news->type() == kOwnKingdom ? g_EventHeavenVote_MyServerBuffsInfo : g_EventHeavenVote_ServerBuffsInfo) = news;
}

MODULE(Events, HeavenVote) {
  g_EventHeavenVote_MyServerBuffsInfo = g_EventHeavenVote_ServerBuffsInfo = {};
  HANDLE(LIVABLE_BUFF_NTF, EventHeavenVote_ServerBuffNtf);
}
