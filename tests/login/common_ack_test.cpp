/*
 * Delivers a common acknowledgement for various requests and checks what the player notices. The
 * request, its code and its type together decide whether the waiting page stays open and whether a
 * message box, a tip, another page, a sound or nothing follows.
 */
#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/March.h"
#include "UISystem/UIManager.h"
#include "core/Waiting.h"
#include "host/Log.h"
#include "protobuf/login.pb.h"
#include "support/Game.h"

namespace {
constexpr char kBox[] = "UI/ui_messageBox", kTip[] = "UI/UI_Tips";
}

TEST(CommonAck, ShowsTheErrorForEachCodeAndRequest) {
  // Success doesn't always end the waiting: it goes on for BUILD_REQ but ends for LOGIN_REQ. An
  // error can also pass silently, as code 448 of IAP_FINISH_REQ does, which even leaves the
  // waiting page open.
  const struct {
    int api, code, type;
    bool waits;
    std::string shown;  // a page or a note; "" for nothing
  } cases[] = {
      {BUILD_REQ, 0, 0, true, ""},
      {BUILD_REQ, 51, 0, false, kBox},
      {BUILD_REQ, ErrorCode::ERROR_UNKOWN_PARAM, 0, false, ""},
      {BUILD_REQ, ErrorCode::MARCH_PROG_LIMIT, 0, false, kBox},
      {IAP_FINISH_REQ, 448, 0, true, ""},
      {LOGIN_REQ, 0, 0, false, ""},
      {LOGIN_REQ, 5, 0, false, kBox},
      {MARCH_REQ, 0, 194250 + SEND_TYPE_NORMAL_SCOUT, true, "playEffect Sfx_Scout.ogg"},
      {MARCH_REQ, 0, 194250 + SEND_TYPE_REINFORCE, true, kTip},
      {MARCH_REQ, 51, 0, false, kBox},
      {REMOVE_MY_INVALID_MARCH_GROUP_REQ, 3, 0, false, kTip},
      {ALLIANCE_MISSION_REQ, ErrorCode::ERROR_AM_USER_CANT_JOIN, 0, false, "UI/simple_info"},
      {SAVE_MAIL_REQ, ErrorCode::ERROR_MAIL_SAVE_MAX, 0, true, kBox},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(std::to_string(test.api) + " " + std::to_string(test.code));
    Game game;
    // The waiting page must be open before the answer arrives, or the check couldn't tell whether
    // the answer closes it.
    WaitingConnnect_Start();
    protocol::CommonAckInfo answer;
    answer.set_api(test.api);
    answer.set_code(test.code);
    answer.set_type(test.type);
    answer.set_msg("why");
    game.deliver(COMMON_ACK, answer);
    EXPECT_EQ(UI_HasPageLayer("UI/Waiting_connect"), test.waits);
    const auto& notes = zgame::Notes();
    const bool noted = std::find(notes.begin(), notes.end(), test.shown) != notes.end();
    EXPECT_TRUE(test.shown.empty() || noted || UI_HasPageLayer(test.shown));
    // Neither the box nor the tip may appear in addition to what is expected.
    for (const char* page : {kBox, kTip}) EXPECT_EQ(UI_HasPageLayer(page), test.shown == page) << page;
  }
}
