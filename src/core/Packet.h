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

// Sends and receives messages of the game server.

// A command that must match a message type. With another command, the call doesn't compile (see Enum/commands.inc).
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

// Send a request to the game server. There is no result: a lost connection is reported separately. To wait for the response,
// use Request (core/Waiting.h).
void Packet_Cmd(int command);
void Packet_Send(int command, const google::protobuf::MessageLite& message);  // for commands that are known only at run time
template <class Message>
void Packet_Full(CommandOf<Message> command, const Message& message) {
  Packet_Send(command.number, message);
}
void Packet_Number(int command, int64_t number);  // sends a single number, as SingleInt32 or SingleInt64
void Packet_Place(int command, int x, int y);     // sends a tile of the world map, as TilePos

// The latest step of the login: a request, or the handler of a message. The report of a login timeout contains it.
extern Kept<std::string> g_Util_CurProtocolName;
extern Kept<std::vector<std::string>> g_Util_ProtocolList;  // all login steps; only in debug builds

// Parses a message as far as possible: a newer server may send messages that this client can't read completely.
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
    Packet_Parse(message.edit(), body, name);  // parses in place, because moving large messages is slow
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

// Registers a message handler: HANDLE(TAVERN_LIST_NTF, Tavern_TAVERN_LIST_NTF). The handler has no parameter, or a
// Held<protocol::X> or const protocol::X&, where X is the message type of the command.
#define HANDLE(command, operation) Packet_Handle(command, #operation, &operation)
