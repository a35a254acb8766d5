#pragma once
#include "practice/Practice.h"

namespace protocol {
class IAPPackageInfo;
}

namespace zgame {
class Connection;
}

// The sessions of clients on the game server, and the handlers of their requests.
namespace practice {

struct Answers;

// A counted action: events, tasks and milestones count it. The game receives the numbers of Kind in the description of an
// event.
struct Deed {
  enum Kind {
    Build = 1,
    Research,
    Train,
    Power,
    Gather,
    DefeatMonster,
    DefeatSoldier,
    HurryBuild,
    HurryTraining,
    HurryResearch,
    WoundBoss,
    Draw
  } kind;
  int64_t amount = 1;  // milliseconds for the kinds that shorten a queue
  int about = 0;       // the level of a monster, or the gathered resource
};

// A client that is connected to the game server, or an offline player.
class Session {
 public:
  Session(Practice& practice, const Answers& answers, std::shared_ptr<zgame::Connection> connection);

  void Serve(int command, std::string_view body);  // handles a request from the client
  void Send(int command, const google::protobuf::MessageLite& message);
  void Send(int command);
  void SendLate();  // sends the messages whose delay is over
  // Sends the common response: the error of a refused request, or the result of a request that has no response of its own.
  void Acknowledge(int request, int code, const std::string& text = "");
  // Refuses a request and shows the reason to the player. A duplicate of a request that has just succeeded is refused
  // without a reason.
  void Refuse(int request, const std::string& why);
  void Did(const Deed& deed);

  Practice& practice;
  const Answers& answers;
  Role* role = nullptr;                                 // null before the login
  const std::shared_ptr<zgame::Connection> connection;  // null for an offline player
  std::string groups;                                   // the player's stationed armies, as sent last
  int64_t day = 0;                                      // the current day, to notice midnight

 private:
  struct Late {
    int command;
    std::string frame;
  };
  std::multimap<int64_t, Late> m_late;  // delayed messages, by the time when they are sent

  struct Request {
    std::string body;
    int64_t time = 0;
  };
  std::map<int, Request> m_served;  // by command, the last request that wasn't refused
  int m_serving = 0;                // the command of the current request; 0 for none
  std::string m_body;               // the body of the current request
  bool m_isRefused = false;
};
int ServerOf(const Session& session);  // the server ID of the map with the player's city

// The request handlers of the game server. Each feature registers its own ones:
//   ANSWERS(SignIn) { answers.Add(SIGN_IN_REQ, &Sign); }
// Features register in alphabetical order, and must not depend on any other order.
struct Answers {
  Answers();  // registers the handlers of all features

  std::map<int, std::function<void(Session&, std::string_view body)>> byCommand;
  std::vector<void (*)(Session&)> atLogin;     // send what the game needs before it shows the city
  std::vector<void (*)(Session&)> everyFrame;  // called for each player who is online
  std::vector<void (*)(Session&)> atMidnight;  // send what is renewed every day to players who are online
  std::vector<void (*)(Session&, const Deed&)> atDeed;
  // Called before the player receives the pack.
  std::vector<void (*)(Session&, const protocol::IAPPackageInfo&)> atPurchase;

  void Add(int command, std::function<void(Session&, std::string_view body)> answer) {
    if (!byCommand.emplace(command, std::move(answer)).second)
      throw std::logic_error("Two request handlers for one command");
  }
  void Add(int command, void (*answer)(Session&)) {
    Add(command, [=](Session& session, std::string_view) { answer(session); });
  }
  template <class Message>
  void Add(int command, void (*answer)(Session&, const Message&)) {
    Add(command, [=](Session& session, std::string_view body) {
      Message message;
      message.ParsePartialFromArray(body.data(), static_cast<int>(body.size()));
      answer(session, message);
    });
  }
};
struct AnswersEntry {
  AnswersEntry(const char* feature, void (*add)(Answers&));
};
#define ANSWERS(feature)                                                   \
  static void feature##_Answers(Answers& answers);                         \
  static const AnswersEntry feature##_entry(#feature, &feature##_Answers); \
  static void feature##_Answers(Answers& answers)

}  // namespace practice
