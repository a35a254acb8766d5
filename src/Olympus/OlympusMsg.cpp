#include "Olympus/OlympusMsg.h"

#include "Enum/Cmd.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "protobuf/temple3.pb.h"

void Olympus_Msg_ReqForGOVERNMENTInfo(int purpose) {
  protocol::NewGovermentReq request;
  request.set_serverid(GetAccountData().GetCurrentViewServerID());
  request.set_clientflag(purpose);
  WaitingConnnect_Start();
  Packet_Full(NEW_GOVERMENT_REQ, request);
}

void Olympus_Msg_SetOlympusOverallMap() { zgame::Note(__func__); }
