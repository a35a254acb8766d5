#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace zgame {

// The connection to the game server. It connects in the background. Received messages are delivered once per frame.
class ClientSink {
 public:
  static ClientSink& GetInstance();

  void Connect(const std::string& address, int port);  // closes an earlier connection; times out after 15 s
  bool IsConnected() const;
  void sendStringPacket(int command, std::string_view body);  // without a connection the request is dropped
  void Close();                                               // not reported as a lost connection

  void Poll();  // delivers at most 500 messages; the others follow in the next frame

 private:
  void CloseIfOver();
};

// The handlers for the server's messages, by command.
class ClientSinkCallbackMgr {
 public:
  using Handler = std::function<void(std::string_view body)>;
  static ClientSinkCallbackMgr& GetInstance();

  // A command has one handler. Modules register again after each logout: a handler with the same name replaces the old one,
  // one with another name is a fault.
  void RegisterHandler(int command, const char* name, Handler handler);
  // Registers a handler of the host. It receives messages that no module handles, and those that modules leave to the host
  // with SetSecialProcessPacketValue.
  void RegisterHostHandler(int command, Handler handler);

  void Deliver(int command, std::string_view body);
  size_t Count() const;
};

namespace CZGUtils {
void SetSecialProcessPacketValue(int command, bool byHost);
}

// Runs the connection to the game server and all HTTP requests, once per frame.
void Network_Poll();

// For tests and play scripts: the requests since KeepSentRequests, including those dropped without a connection.
struct Request {
  int command = 0;
  std::string body;
};
void KeepSentRequests();  // starts recording; otherwise requests aren't stored
std::vector<Request>& SentRequests();

}  // namespace zgame
