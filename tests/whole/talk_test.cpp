// Two clients on the same server.
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/MenuBar.h"
#include "UISystem/UI.h"
#include "chat/Body.h"
#include "chat/Channels.h"
#include "chat/Send.h"
#include "core/City.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/Connection.h"
#include "host/Screen.h"
#include "login/Portal.h"
#include "outside/Chat.h"
#include "practice/Session.h"
#include "protobuf/chat3.pb.h"
#include "protobuf/chatservice.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/mail2.pb.h"
#include "support/Online.h"
#include "support/OtherGame.h"

// All gifts from the same player are in one letter with the time of the last gift. An offline player finds them after the
// next login.
TEST(Talk, GiftsOfAPlayerArriveInOneLetter) {
  constexpr char kMails[] = "UI/Mail_Main_List";
  Online game;
  ASSERT_TRUE(game.enterCity());
  OtherGame other(game.server);
  const std::string title = "A gift from Player" + std::to_string(other.id());
  const auto give = [&](int64_t to) {
    protocol::DonateItemInfo gift;
    gift.set_dstid(to);
    gift.mutable_item()->set_id(201);
    gift.mutable_item()->set_amount(1);
    gift.set_flag(SEND_GIFT_FLAG_BAG);
    other.Send(DONATE_ITEM_REQ, gift);
    // The pause lasts longer than a minute, so that two gifts get different times even if the page
    // shows only minutes.
    game.run(70);
  };
  game.onFrame = [&, server = game.onFrame] { server(), other.Poll(); };
  EXPECT_TRUE(game.tap("UI/ui_mainmenubar", MenuBar::kMails));
  // Looks the row up again on each call, so that a list rebuilt after a gift can't leave the test
  // with an old row.
  const auto first = [=] { return UI_GetListView(UI_GetPageLayerByName(kMails), "Mails").getItem(0); };
  const int64_t food = Util_GetItemCount(201);
  // If the letter kept the time of the first gift, the set would hold one time instead of two.
  std::set<std::string> times;
  for (int i = 0; i < 2; ++i) {
    give(GetAccountData().GetPlayerUserID());
    EXPECT_EQ(UI_GetText(first(), "Title").getString(), title);
    times.insert(UI_GetText(first(), "Time").getString());
  }
  EXPECT_EQ(times.size(), 2);
  EXPECT_TRUE(zgame::Screen_Tap(first()));
  game.run(1);
  // One tap collects both gifts, so the amount rises by 2.
  EXPECT_EQ(Util_GetItemCount(201), food + 2);

  practice::Role& offline = game.server.world.NewRole("away", 11);
  // No client has this role yet, so the gift has to wait on the server until the login in the next
  // line.
  give(offline.user.id());
  OtherGame returned(game.server, offline);
  protocol::GetMailListReqInfo list;
  list.set_mailcnt(5);
  returned.Send(GET_MAIL_LIST_REQ, list);
  // This client isn't part of onFrame and must be polled in the condition.
  EXPECT_TRUE(game.until([&] { return returned.Poll(), returned.Got(GET_MAIL_LIST_ACK, title); }, 5));
}

TEST(Talk, PlayersReceiveEachOthersChatMessages) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  OtherGame other(game.server);
  other.Send(CHAT_LOGIN_REQ, protocol::ProChatToken());
  // The old callback is copied before the assignment and called first. Without the added poll, the
  // waits below would not poll the second client.
  game.onFrame = [&, server = game.onFrame] { server(), other.Poll(); };
  ASSERT_TRUE(game.until([&] { return other.Got(CHAT_ROOMS_NTF); }));
  const std::string world = ChatWindowManager_GetChannelKey(CHAT_CHANNEL_TYPE_WORLD);

  Chat_Send({.channel = world}, "To all");
  Chat_Send({.player = other.id()}, "To you");
  EXPECT_TRUE(game.until([&] { return other.Got(CHAT_MESSAGE_NTF, "To all") && other.Got(CHAT_MESSAGE_NTF, "To you"); }));

  protocol::WhisperMsg whisper;
  // The first session is the one of the game, which logged in before the other client.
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
  // The game restarts before each check, so the number can't come from memory alone. The first
  // round finds 1 unread message and opens the channel; the second finds 0, which shows that the
  // reading was stored.
  for (const int unread : {1, 0}) {  // opening the channel marks the message as read
    game.start();
    ASSERT_TRUE(game.enterCity());
    EXPECT_EQ(Chat_Helper_GetChatChannelNewMessageNum(CHAT_CHANNEL_TYPE_PRIVATE), unread);
    Chat_Private_OpenChannel(key);
    game.run(1);
  }
}

// The player logs in on a second device and then returns to the first one.
TEST(TwoDevices, LoginOnOneDisconnectsTheOther) {
  static constexpr char kReconnectDialog[] = "UI/ui_messageBoxHyperlink";
  Online game;
  ASSERT_TRUE(game.enterCity());
  // Uses the role of the running game, so the server sees a second login of the same player.
  OtherGame other(game.server, *game.server.sessions().front()->role);
  game.onFrame = [&, server = game.onFrame] { server(), other.Poll(); };
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kReconnectDialog); }));
  EXPECT_TRUE(game.until([&] { return other.Got(CLIENT_CONFIG_NTF); }));
  // The new device must stay connected at first; it is disconnected only after the first one
  // returns.
  EXPECT_FALSE(other.Got(CONNECT_KICK_NTF));
  game.run(0.5);
  EXPECT_TRUE(game.tap(kReconnectDialog, "Right"));
  EXPECT_TRUE(game.until([&] { return other.Got(CONNECT_KICK_NTF); }));
  game.run(2);
  EXPECT_FALSE(UI_HasPageLayer(kReconnectDialog));
  // Each login must end the session of the other device, so one remains.
  EXPECT_EQ(game.server.sessions().size(), 1);
}
