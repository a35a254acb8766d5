#pragma once
#include "practice/World.h"

namespace practice {

class Session;

struct Said {
  int request;
  std::string question;  // what that says
  int command;
  std::string body;
};

struct PortalReply {
  int status = 200;  // 0: hangs up without a word
  std::string body;
};

// A login portal and a game server on loopback, on the caller's thread: whoever plays steps them once a frame. Their time
// is the device clock.
class Practice {
 public:
  Practice();
  ~Practice();
  std::string portalAddress() const;  // "http://127.0.0.1:1234/"
  void Poll();

  World world;

  std::map<std::string, std::string> portalVisits;  // the last request to each path: "checkversion"
  int portalVisitCount = 0;

  // Mischief. When the answers of a command arrive, in seconds: {} never, {2} late, when others have overtaken them, {0, 2}
  // twice. Those of kAnyAnswer hold for all that aren't named.
  static constexpr int kAnyAnswer = 0;
  std::map<int, std::vector<double>> arrivals;
  std::map<std::string, PortalReply> portalReplies;   // given instead of the portal's own, by path: "auth"
  bool mute = false;                                  // the game server takes requests and answers none
  int cutInside = 0;                                  // the next message of this command is the last, and only half of it
  std::function<void(std::string& body)> tamper;      // changes what the game server sends
  std::function<void(Session&, int command)> onSent;  // after each of its messages
  std::function<void(Said)> onAnswer;                 // whatever it says because it was asked
  void CutConnections();

  // Pushes to whoever plays.
  std::vector<std::shared_ptr<Session>> sessions() const;
  // That of a player. While he is away what is his goes on in one that nobody hears. Null: there is no such role.
  std::shared_ptr<Session> SessionOf(int64_t user);

 private:
  struct Sockets;
  std::unique_ptr<Sockets> m_sockets;
};

// The portal's part without its socket.
struct Ports {
  int portal = 0, gate = 0;
};
std::string Portal_Answer(World& world, const std::string& path, const std::string& body, Ports ports);

}  // namespace practice
