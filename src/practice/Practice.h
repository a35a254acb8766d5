#pragma once
#include "practice/World.h"

namespace practice {

class Session;

struct Said {
  int request;
  std::string question;  // the body of the request
  int command;
  std::string body;
};

struct PortalReply {
  int status = 200;  // 0: closes the connection without a response
  std::string body;
};

// The practice server: a login portal and a game server on the loopback interface. It runs on the caller's thread, which
// must call Poll once per frame, and uses the device clock.
class Practice {
 public:
  Practice();
  ~Practice();
  std::string portalAddress() const;  // "http://127.0.0.1:1234/"
  void Poll();

  World world;

  std::map<std::string, std::string> portalVisits;  // the body of the last request to each path, such as "checkversion"
  int portalVisitCount = 0;

  // Simulated faults. `arrivals` has the delays of a command's messages in seconds: {} loses them, {2} lets later messages
  // overtake them, {0, 2} sends them twice. kAnyAnswer applies to all commands without an entry.
  static constexpr int kAnyAnswer = 0;
  std::map<int, std::vector<double>> arrivals;
  std::map<std::string, PortalReply> portalReplies;   // replace the portal's own responses, by path, such as "auth"
  bool mute = false;                                  // the game server ignores all requests
  int cutInside = 0;                                  // half of this command's next message is sent before a disconnect
  std::function<void(std::string& body)> tamper;      // changes the body of each message before it is sent
  std::function<void(Session&, int command)> onSent;  // called after each message from the game server
  std::function<void(Said)> onAnswer;                 // called for each message that is sent while a request is handled
  void CutConnections();

  // Returns the sessions of all connected clients, also before their login.
  std::vector<std::shared_ptr<Session>> sessions() const;
  // Returns the player's session. For an offline player, returns a new one that sends nothing. Null if there is no such
  // role.
  std::shared_ptr<Session> SessionOf(int64_t user);

 private:
  struct Sockets;
  std::unique_ptr<Sockets> m_sockets;
};

struct Ports {
  int portal = 0, gate = 0;
};
// Returns the login portal's response to one request.
std::string Portal_Answer(World& world, const std::string& path, const std::string& body, Ports ports);

}  // namespace practice
