#pragma once
#include <functional>
#include <string>

#include <google/protobuf/message.h>

#include "Enum/Cmd.h"
#include "host/Network.h"
#include "host/Widget.h"

// A fresh game for one test: an empty account, a clock that only the test advances, and no connection. The test fails if a
// fault was logged that it didn't expect with expectFault().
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
  void run(double seconds);  // in frames of 1/60 s
  bool until(const std::function<bool()>& condition, double limitSeconds = 60);

  // Delivers messages as if the server had sent them.
  void deliver(int command, const google::protobuf::Message& message);
  void deliver(int command, std::string_view body = "");

  // Sent requests
  int count(int command) const;
  bool wasSent(int command) const { return count(command) > 0; }
  std::string sentBody(int command) const;  // of the last such request
  template <class Message>
  Message sent(int command) const {
    Message message;
    EXPECT_TRUE(wasSent(command)) << cmd_name(command) << " was not sent";
    EXPECT_TRUE(message.ParsePartialFromString(sentBody(command)));
    return message;
  }
  void forgetSent();

  // Taps a control of an open page. Returns false if it can't be tapped, for example because something covers it.
  static bool tap(std::string_view page, zgame::Control control);

  // Fails if no logged fault contains the text. Removes all faults, so that they don't fail the test.
  void expectFault(std::string_view text);

  // Called before each frame, for example to run the practice server.
  std::function<void()> onFrame;
};
