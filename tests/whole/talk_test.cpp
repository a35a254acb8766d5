// Two games on one server.
#include "Enum/Cmd.h"
#include "chat/Body.h"
#include "chat/Channels.h"
#include "chat/Send.h"
#include "outside/Chat.h"
#include "practice/Session.h"
#include "protobuf/chat3.pb.h"
#include "protobuf/chatservice.pb.h"
#include "support/Online.h"
#include "support/OtherGame.h"

TEST(Talk, TwoGamesOnAServerHearEachOther) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  OtherGame other(game.server);
  other.Send(CHAT_LOGIN_REQ, protocol::ProChatToken());
  game.onFrame = [&, server = game.onFrame] { server(), other.Poll(); };
  ASSERT_TRUE(game.until([&] { return other.Got(CHAT_ROOMS_NTF); }));
  const std::string world = ChatWindowManager_GetChannelKey(CHAT_CHANNEL_TYPE_WORLD);

  Chat_Send({.channel = world}, "To all");
  Chat_Send({.player = other.id()}, "To you");
  EXPECT_TRUE(game.until([&] { return other.Got(CHAT_MESSAGE_NTF, "To all") && other.Got(CHAT_MESSAGE_NTF, "To you"); }));

  protocol::WhisperMsg whisper;
  whisper.mutable_reciever()->set_userid(game.server.sessions().front()->role->user.id());
  zgame::Cjson body = QL_Chat_PackChatMessageTextJsonObj(NORMAL_MESSAGE, "And you", "");
  body.SetValueStr("Uid", std::to_string(other.id()));
  whisper.set_content(body.toString());
  other.Send(SEND_WHISPER_REQ, whisper);
  const std::string key = Chat_Helper_CreateXMPPJidFromUid(other.id());
  EXPECT_TRUE(game.until([&] {
    const auto last = Chat_Helper_GetLastChatMessage(key, 1);
    return !last.empty() && last[0]->text == "And you";
  }));
  for (const int unread : {1, 0}) {  // read between the two starts
    game.start();
    ASSERT_TRUE(game.enterCity());
    EXPECT_EQ(Chat_Helper_GetChatChannelNewMessageNum(CHAT_CHANNEL_TYPE_PRIVATE), unread);
    Chat_Private_OpenChannel(key);
    game.run(1);
  }
}

// Who comes back to the first device takes his city back.
TEST(TwoDevices, PlayOneAfterTheOther) {
  static constexpr char kOffer[] = "UI/ui_messageBoxHyperlink";
  Online game;
  ASSERT_TRUE(game.enterCity());
  OtherGame other(game.server, *game.server.sessions().front()->role);
  game.onFrame = [&, server = game.onFrame] { server(), other.Poll(); };
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kOffer); }));
  EXPECT_TRUE(game.until([&] { return other.Got(CLIENT_CONFIG_NTF); }));
  EXPECT_FALSE(other.Got(CONNECT_KICK_NTF));
  game.run(0.5);
  EXPECT_TRUE(game.tap(kOffer, "Right"));
  EXPECT_TRUE(game.until([&] { return other.Got(CONNECT_KICK_NTF); }));
  game.run(2);
  EXPECT_FALSE(UI_HasPageLayer(kOffer));
  EXPECT_EQ(game.server.sessions().size(), 1);
}
