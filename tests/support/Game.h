#pragma once
#include <functional>
#include <string>

#include <google/protobuf/message.h>

#include "Enum/Cmd.h"
#include "host/Network.h"
#include "host/Widget.h"

// A fresh game for one test: an empty account, a clock that only the test steps, no connection. It fails the test when
// a fault was logged that the test did not take with expectFault().
//
//   Game game;
//   Halidom_LotteryReq();
//   game.deliver(HALIDOM_RAFFLE_INFO_ACK, raffle);
//   game.tap("UI/Ui_Halidom_Lottery", "Free");
//   EXPECT_FALSE(game.sent<protocol::TurntableNewReq>(TURNTABLE_NEW_REQ).isten());
class Game {
 public:
  Game();  // in the city
  explicit Game(int state);
  ~Game();

  // Time
  void frames(int count = 1, double seconds = 1.0 / 60);
  void run(double seconds);  // in sixtieths
  bool until(const std::function<bool()>& condition, double limitSeconds = 60);

  // Server messages, as if they had come over the socket
  void deliver(int command, const google::protobuf::Message& message);
  void deliver(int command, std::string_view body = "");

  // Requests, in the order of sending
  int count(int command) const;
  bool wasSent(int command) const { return count(command) > 0; }
  std::string sentBody(int command) const;  // the last one's
  template <class Message>
  Message sent(int command) const {
    Message message;
    EXPECT_TRUE(wasSent(command)) << cmd_name(command) << " was not sent";
    EXPECT_TRUE(message.ParsePartialFromString(sentBody(command)));
    return message;
  }
  void forgetSent();

  // Touches a control of an open page as a finger would; false when something covers it.
  static bool tap(std::string_view page, zgame::Control control);

  // Takes the fault that the test provoked; fails when none holds the text.
  void expectFault(std::string_view text);

  // Steps whatever shares the frame with the game, such as the practice server.
  std::function<void()> onFrame;
};
