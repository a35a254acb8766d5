#include "core/Packet.h"

void Packet_Cmd(int command) { zgame::ClientSink::GetInstance().sendStringPacket(command, ""); }

void Packet_Full(int command, const google::protobuf::MessageLite& message) {
  zgame::ClientSink::GetInstance().sendStringPacket(command, message.SerializePartialAsString());
}
