#pragma once
#include "practice/Practice.h"

namespace protocol {
class IAPPackageInfo;
}

namespace zgame {
class Connection;
}

namespace practice {

struct Answers;

// What the player has done, for whatever counts it: events, tasks, milestones. Events of points know these numbers.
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
  int64_t amount = 1;  // of time in milliseconds
  int about = 0;       // the level of a monster, what was gathered
};

// One client that is connected to the game server.
class Session {
 public:
  Session(Practice& practice, const Answers& answers, std::shared_ptr<zgame::Connection> connection);

  void Serve(int command, std::string_view body);  // a request of the client's
  void Send(int command, const google::protobuf::MessageLite& message);
  void Send(int command);
  void SendLate();  // what was held back until now
  // The common answer: what became of a request that has no answer of its own.
  void Acknowledge(int request, int code, const std::string& text = "");
  // The player reads why, unless he has touched twice and got it the first time.
  void Refuse(int request, const std::string& why);
  void Did(const Deed& deed);

  Practice& practice;
  const Answers& answers;
  Role* role = nullptr;                                 // null until the login
  const std::shared_ptr<zgame::Connection> connection;  // null: the player is away
  std::string groups;                                   // his armies that stand on the map, as he was told
  int64_t day = 0;                                      // up to which he was told what a day renews

 private:
  struct Late {
    int command;
    std::string frame;
  };
  std::multimap<int64_t, Late> m_late;  // by the time when it goes out

  struct Request {
    std::string body;
    int64_t time = 0;
  };
  std::map<int, Request> m_served;  // the last one of each command that wasn't refused
  int m_serving = 0;                // the command of the one that is being served
  std::string m_body;               // and what it says
  bool m_isRefused = false;
};
int ServerOf(const Session& session);  // on whose map the player's city stands

// What the game server does, of which each feature registers its part:
//   ANSWERS(SignIn) { answers.Add(SIGN_IN_REQ, &Sign); }
// They register in the order of their names, and no feature may need more order than that.
struct Answers {
  Answers();  // of all features

  std::map<int, std::function<void(Session&, std::string_view body)>> byCommand;
  std::vector<void (*)(Session&)> atLogin;     // what a client must know before it shows the city
  std::vector<void (*)(Session&)> everyFrame;  // for whoever plays
  std::vector<void (*)(Session&)> atMidnight;  // tells what a day renews to whoever plays on
  std::vector<void (*)(Session&, const Deed&)> atDeed;
  std::vector<void (*)(Session&, const protocol::IAPPackageInfo&)> atPurchase;  // before the pack's goods come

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
