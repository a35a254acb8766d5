/*
 * Sends requests to the game server through the host's ClientSink. Packet_Number and Packet_Place
 * wrap their values in a message and go through Packet_Send, while Packet_Cmd sends an empty body.
 * Both sending functions call Requests_Sent before they hand the packet over, so a new way of
 * sending must do the same.
 */
#include "core/Packet.h"

#include "core/Waiting.h"
#include "protobuf/common.pb.h"

namespace {
// Writes errors of the protobuf parser to the game's log.
[[maybe_unused]] const auto previousLogHandler = google::protobuf::SetLogHandler(
    [](google::protobuf::LogLevel, const char*, int, const std::string& text) { zgame::Log(text); });
}  // namespace

Kept<std::string> g_Util_CurProtocolName;
Kept<std::vector<std::string>> g_Util_ProtocolList;

void Packet_Cmd(int command) {
  Requests_Sent(command);
  zgame::ClientSink::GetInstance().sendStringPacket(command, "");
}

void Packet_Send(int command, const google::protobuf::MessageLite& message) {
  Requests_Sent(command);
  // Partial serialization doesn't insist on required fields, so a message that lacks some is still
  // sent.
  zgame::ClientSink::GetInstance().sendStringPacket(command, message.SerializePartialAsString());
}

void Packet_Number(int command, int64_t number) {
  protocol::SingleInt64 message;  // has the same wire format as SingleInt32
  message.set_id(number);
  Packet_Send(command, message);
}

void Packet_Place(int command, int x, int y) {
  protocol::TilePos message;
  message.set_xpos(x);
  message.set_ypos(y);
  Packet_Send(command, message);
}
