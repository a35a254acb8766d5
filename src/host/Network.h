#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace zgame {

// The socket to the game server. It connects in the background; whatever arrives is delivered in the frame.
class ClientSink {
 public:
  static ClientSink& GetInstance();

  void Connect(const std::string& address, int port);  // ends an earlier connection first; given up after 15 s
  bool IsConnected() const;
  void sendStringPacket(int command, std::string_view body);  // without a connection the request is dropped
  void Close();                                               // not reported as a lost connection

  void Poll();  // takes in only so much: the rest waits for the next frame

 private:
  void CloseIfOver();
};

// Who handles which message of the server.
class ClientSinkCallbackMgr {
 public:
  using Handler = std::function<void(std::string_view body)>;
  static ClientSinkCallbackMgr& GetInstance();

  // One handler a command. Modules load again at each logout: the same name takes the place of the earlier one.
  void RegisterHandler(int command, const char* name, Handler handler);
  // The host's own handlers take what no module handles, and what modules leave to it by SetSecialProcessPacketValue.
  void RegisterHostHandler(int command, Handler handler);

  void Deliver(int command, std::string_view body);
  size_t Count() const;
};

namespace CZGUtils {
void SetSecialProcessPacketValue(int command, bool byHost);
}

// The game socket and HTTP, once a frame.
void Network_Poll();

// For tests: every request that the game sent since the fresh game, with and without a connection.
struct Request {
  int command = 0;
  std::string body;
};
void KeepSentRequests();  // from now on; a played game keeps none
std::vector<Request>& SentRequests();

}  // namespace zgame
