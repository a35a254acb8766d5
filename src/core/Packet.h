#pragma once
#include <google/protobuf/message_lite.h>

#include <string>
#include <vector>

#include "Enum/Cmd.h"
#include "Enum/CmdMessage.h"
#include "host/Held.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/Network.h"

// The command of a message. One that carries another message doesn't compile (see Enum/commands.inc).
template <class Message>
class CarrierOf {
 public:
  consteval CarrierOf(int command) : number(command) {
    const char* type = __PRETTY_FUNCTION__;  // "... [with Message = protocol::TavernList]"
    while (*type != '=') ++type;
    type += sizeof("= protocol::") - 1;
    for (const char* expected = kCommandMessages.Of(command); *expected; ++expected, ++type)
      if (*type != *expected) throw "This command carries another message.";
    if (*type != ']' && *type != ';') throw "This command carries another message.";
  }
  int number;
};
template <class Message>
using CommandOf = CarrierOf<std::type_identity_t<Message>>;

// A request to the game server. None tells whether it went out: a lost connection is reported for itself. Who waits for
// its answer uses Request (core/Waiting.h).
void Packet_Cmd(int command);
void Packet_Send(int command, const google::protobuf::MessageLite& message);  // for commands that only the run knows
template <class Message>
void Packet_Full(CommandOf<Message> command, const Message& message) {
  Packet_Send(command.number, message);
}
void Packet_Number(int command, int64_t number);  // a request that carries one number: SingleInt32 or SingleInt64
void Packet_Place(int command, int x, int y);     // a tile of the map: TilePos

// The handlers that the first messages after a login reached, for the report of a login that hangs.
extern Kept<std::string> g_Util_CurProtocolName;
extern Kept<std::vector<std::string>> g_Util_ProtocolList;  // debug builds only

// The message is used as far as it can be read: a newer server may send more than this client knows.
template <class T>
void Packet_Parse(T& message, std::string_view body, const char* handler) {
  if (!message.ParsePartialFromArray(body.data(), static_cast<int>(body.size())))
    zgame::Log(std::string("Incomplete message for ") + handler);
}

inline void Packet_Handle(int command, const char* name, void (*handler)()) {
  zgame::ClientSinkCallbackMgr::GetInstance().RegisterHandler(command, name, [handler](std::string_view) { handler(); });
}
template <class T>
void Packet_Handle(CommandOf<T> command, const char* name, void (*handler)(Held<T>)) {
  zgame::ClientSinkCallbackMgr::GetInstance().RegisterHandler(command.number, name, [=](std::string_view body) {
    Held<T> message;
    Packet_Parse(message.edit(), body, name);  // where it stays: large messages are costly to move
    handler(std::move(message));
  });
}
template <class T>
void Packet_Handle(CommandOf<T> command, const char* name, void (*handler)(const T&)) {
  zgame::ClientSinkCallbackMgr::GetInstance().RegisterHandler(command.number, name, [=](std::string_view body) {
    T message;
    Packet_Parse(message, body, name);
    handler(message);
  });
}

// HANDLE(TAVERN_LIST_NTF, Tavern_TAVERN_LIST_NTF): the operation takes nothing, a Held<protocol::X> or a const
// protocol::X&, and so names the type of the message, which must be the command's.
#define HANDLE(command, operation) Packet_Handle(command, #operation, &operation)
