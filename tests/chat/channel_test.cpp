/*
 * Checks how incoming messages change the channels, the open windows, the unread counts and the
 * main menu bar. Talk delivers posts as the server would, and the tests read the bubbles, the
 * counts or the last message in the bar. Older messages come as a history answer, either to a
 * recorded request or unasked. Where a test needs an event without a server message, it calls the
 * callbacks of the channel directly.
 */
#include "Enum/MenuBar.h"
#include "Talk.h"
#include "chat/Service.h"
#include "chat/Session.h"
#include "core/Text.h"
#include "host/Screen.h"
#include "outside/ChatBar.h"
#include "outside/MainMenuBar.h"

TEST(Chat, CountsUnreadMessages) {
  Talk game;
  game.say(Talk::kWorld, "one");
  game.say(Talk::kWithKora, "two");  // Kora starts a conversation
  // The player's own message must not raise the count. The private count of 2 below consists of
  // "two" and "three", since messages in a group are counted there as well.
  game.say(Talk::kWithKora, "mine", Talk::kMe);
  game.say(Talk::kGroup, "three");
  zgame::ChatMessage notice;
  notice.kind = JOIN_ALLIANCE_CHAT_NTF;
  const auto world = Chat_Helper_GetChatChannel(Talk::kWorld);
  world->calls.arrived(*world, notice);  // a kind of message that isn't shown
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_WORLD), 1);
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_PRIVATE), 2);

  Chat_Main_OpenMainWindow();  // opens the channel of the world
  game.run(1);
  game.say(Talk::kWorld, "four");
  game.say("alliance", "five");
  // The world window is open, so "four" counts as read at once, while "five" raises the count of
  // the alliance channel.
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_WORLD), 0);
  // The player isn't in this channel.
  EXPECT_FALSE(UI_GetButton(UI_GetPageLayerByName("UI/Chat_Main"), "Parliament").isEnabled());
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_CLUB), 1);
  // The bubbles are "one", which came before the window opened, and "four". The notice has none.
  ASSERT_EQ(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItemsCount(), 2);
  EXPECT_EQ(game.words(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItem(1)), "four");

  Chat_Private_OpenWindow2(Talk::kKora, "Kora", 3);
  game.say(Talk::kWithKora, "six");
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_PRIVATE), 1);  // the message in the group
  // The conversation holds "two", "mine" and "six": the player's own message has a bubble although
  // it wasn't counted.
  EXPECT_EQ(game.bubbles(CHAT_CHANNEL_TYPE_PRIVATE).getItemsCount(), 3);
  Chat_Private_CloseWindow(CHAT_CHANNEL_TYPE_PRIVATE);
  // The window is closed now, so "seven" stays unread beside "three" in the group.
  game.say(Talk::kWithKora, "seven");
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_PRIVATE), 2);

  // The main menu bar shows a red dot until all messages are read.
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  const auto isMarked = [] {
    return UI_Find(UI_Find(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kChat), "Red").isVisible();
  };
  // The dot must still be there after the first conversation is opened, because the group has an
  // unread message, and go out after the second.
  for (const char* key : {Talk::kWithKora, Talk::kGroup}) {
    EXPECT_TRUE(isMarked());
    Chat_Private_OpenChannel(key);
  }
  EXPECT_FALSE(isMarked());
}

TEST(Chat, ShowsOlderMessagesAboveNewerOnes) {
  Talk game;
  Chat_Main_OpenMainWindow();
  game.run(1);
  const auto saysNoMore = [] { return UI_Find(UI_GetPageLayerByName("UI/Chat_Main"), "LoadLine").isVisible(); };
  game.tap("UI/Chat_Main", "Earlier");
  // The request goes back unchanged as the answer. A history without posts tells the client that
  // nothing older exists.
  game.deliver(CHAT_HISTORY_ACK, game.sent<protocol::ChatHistory>(CHAT_HISTORY_REQ));
  EXPECT_TRUE(saysNoMore()) << "the channel is empty";
  game.say(Talk::kWorld, "new");
  // The first round adds two older messages. The second answers with an empty history, so the
  // three bubbles stay as they are and the end line appears.
  for (const bool more : {true, false}) {
    game.tap("UI/Chat_Main", "Earlier");
    protocol::ChatHistory history = game.sent<protocol::ChatHistory>(CHAT_HISTORY_REQ);
    EXPECT_EQ(history.channel(), Talk::kWorld);
    for (int id : {-1, -2}) {
      if (!more) break;
      protocol::ChatPost& post = *history.add_posts();
      // The ids become 99 and 98, above the id 1 of "new", yet both messages belong over it
      // because they are a second older. Between these two, the lower id 98 comes first.
      post.set_id(100 + id);
      post.set_time(GetCurrServerTime() - 1000);
      post.set_senderid(Talk::kKora);
      post.set_body(Talk::body(Talk::kKora, std::to_string(id)));
    }
    game.deliver(CHAT_HISTORY_ACK, history);
    const ListView bubbles = game.bubbles(CHAT_CHANNEL_TYPE_WORLD);
    ASSERT_EQ(bubbles.getItemsCount(), 3);
    EXPECT_EQ(game.words(bubbles.getItem(0)) + game.words(bubbles.getItem(1)) + game.words(bubbles.getItem(2)), "-2-1new");
    EXPECT_EQ(saysNoMore(), !more);
  }
}

// Messages are shown in the order in which they were sent, even if they arrive late.
TEST(Chat, InsertsMissedMessagesInOrderAndReloadsDroppedOnes) {
  Talk game;
  Chat_Main_OpenMainWindow();
  game.say(Talk::kWorld, "a");
  game.run(2);
  game.say(Talk::kWorld, "c");
  protocol::ChatHistory history;
  history.set_channel(Talk::kWorld);
  protocol::ChatPost& post = *history.add_posts();
  // "a" and "c" have the ids 1 and 2 and lie 2 s apart. Id 9000 would put "b" last, but its time
  // falls between theirs, and the time decides.
  post.set_id(9000);
  post.set_time(GetCurrServerTime() - 1000);
  post.set_senderid(Talk::kKora);
  post.set_body(Talk::body(Talk::kKora, "b"));
  game.deliver(CHAT_HISTORY_ACK, history);
  const auto all = [&] {
    std::string words;
    for (const Node& bubble : game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItems()) words += game.words(bubble);
    return words;
  };
  EXPECT_EQ(all(), "abc");

  // With "a", "b", "c" and 199 dots the channel has received 202 messages, so the two oldest drop
  // out and "c" becomes the first.
  for (int i = 0; i < 199; ++i) game.say(Talk::kWorld, ".");
  EXPECT_EQ(all().substr(0, 2), "c.") << "a channel keeps 200 messages";
  game.deliver(CHAT_MESSAGE_NTF, post);
  EXPECT_EQ(all().substr(0, 2), "c.") << "a message older than all kept ones is ignored";
  // A post that was refused as a live message is accepted as part of a history page. Here the page
  // has before set to 9500, above the post's id 9000.
  history.set_before(9500);
  game.deliver(CHAT_HISTORY_ACK, history);
  EXPECT_EQ(all().substr(0, 2), "bc");
}

TEST(Chat, LoadsHistoryBeyondMessagesOfBlockedPlayers) {
  Talk game;
  protocol::SyncChatBlockNtf blocked;
  blocked.add_infoes()->set_uid(Talk::kKora);
  game.deliver(CHAT_BLOCK_NTF, blocked);
  protocol::ChatHistory history;
  history.set_channel(Talk::kWorld);
  // The lowest id stands in the middle, so the next request has to start from the minimum of the
  // page, not from its first or last post.
  for (const int id : {41, 40, 42}) {
    history.add_posts()->set_id(id);
    history.mutable_posts()->rbegin()->set_senderid(Talk::kKora);
    history.mutable_posts()->rbegin()->set_body(Talk::body(Talk::kKora, "no"));
  }
  game.deliver(CHAT_HISTORY_ACK, history);
  // Nothing on the page can be shown, so the client must ask for the next one by itself, without
  // another tap.
  EXPECT_EQ(game.sent<protocol::ChatHistory>(CHAT_HISTORY_REQ).before(), 40);
}

// A player who reopens the chat can request the same translation again. If that fails, the first one stays.
TEST(Chat, FailedTranslationKeepsAnEarlierOne) {
  for (const char* key : {Talk::kWithKora, Talk::kGroup, Talk::kRoom}) {
    Talk game;
    game.say(key, "Chaire");
    Chat_Private_OpenChannel(key);
    const auto channel = Chat_Helper_GetChatChannel(key);
    const Node bubble = game.bubbles(channel->GetType()).getItem(0);
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(bubble, "Translate")));  // fails in the next frame, without a service
    // Plays an earlier request that succeeds while the one from the tap is still pending. The text
    // has to be stored in the channel's own message before the callback reports it.
    zgame::ChatMessage& message = *channel->GetLatestMessage();
    message.translation = "Hello";
    channel->calls.translated(enTranslateResult_Success, *channel, message);
    EXPECT_EQ(game.words(bubble), "Hello") << key;
    // Now the request from the tap fails. The bubble must keep "Hello" and not go back to
    // "Chaire".
    game.run(0.1);
    EXPECT_EQ(game.words(bubble), "Hello") << key;
  }
}

TEST(Chat, NewAllianceDoesNotShowMessagesOfTheOldOne) {
  Talk game;
  Chat_Main_OpenMainWindow();
  game.say("alliance", "old");
  ASSERT_EQ(game.bubbles(CHAT_CHANNEL_TYPE_CLUB).getItemsCount(), 1);
  protocol::SyncChatRoomNtf rooms;
  rooms.add_infolist()->set_jid(Talk::kWorld);
  rooms.mutable_infolist(0)->set_type(CHAT_CHANNEL_TYPE_WORLD);
  rooms.add_infolist()->set_jid("friends");
  rooms.mutable_infolist(1)->set_type(CHAT_CHANNEL_TYPE_CLUB);
  // The new list leaves out "alliance" and gives its channel type to "friends". The old bubbles
  // must go, and later posts to the old key must not appear in the new alliance's window.
  game.deliver(CHAT_ROOMS_NTF, rooms);
  EXPECT_EQ(game.bubbles(CHAT_CHANNEL_TYPE_CLUB).getItemsCount(), 0);
  game.say("alliance", "he has left");
  game.say("friends", "new");
  ASSERT_EQ(game.bubbles(CHAT_CHANNEL_TYPE_CLUB).getItemsCount(), 1);
  EXPECT_EQ(game.words(game.bubbles(CHAT_CHANNEL_TYPE_CLUB).getItem(0)), "new");
}

TEST(Chat, MenuBarShowsLastMessageAndClearsTipsOnReconnect) {
  Talk game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  game.say(Talk::kWorld, "Hi <3>");
  // "<3>" is the code of an emoji. It has to become a picture, so the plain string keeps "Hi" but
  // no longer contains the code.
  const RichText shown(UI_GetText(bar, "LastMessage").getChildren().at(0));
  EXPECT_EQ(shown.getString().find("<3>"), std::string::npos);
  EXPECT_NE(shown.getString().find("Hi"), std::string::npos);
  MainManue_ShowRallyChatTips(true);
  game.say(Talk::kGroup, "unread");
  EXPECT_EQ(GetAllChatRoomRecvFlag(), 1);
  // The flag is 1 because of the unread group message. Reconnecting clears it and hides the rally
  // tip, although nobody has read the message.
  Chat_Helper_QuickReConnect();
  EXPECT_FALSE(UI_GetNode(bar, "RallyTip").isVisible());
  EXPECT_EQ(GetAllChatRoomRecvFlag(), 0);
}

TEST(Chat, HidesMessagesOfBlockedPlayers) {
  Talk game;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  const Node red = UI_GetNode(UI_GetNode(bar, MenuBar::kChat), "Red"), last = UI_GetNode(bar, "LastMessage");
  // A block message replaces the whole list, so delivering the empty one unblocks Kora again.
  protocol::SyncChatBlockNtf nobody, blocked;
  blocked.add_infoes()->set_uid(Talk::kKora);
  game.say(Talk::kWithKora, "for him alone");
  EXPECT_TRUE(red.isVisible());
  game.deliver(CHAT_BLOCK_NTF, blocked);
  EXPECT_FALSE(red.isVisible());
  game.deliver(CHAT_BLOCK_NTF, nobody);
  Chat_Main_OpenMainWindow();
  // Sender 8 is a different player, although say gives him the name Kora too. Blocking has to go
  // by the id.
  game.say(Talk::kWorld, "two", 8);
  game.say(Talk::kWorld, "one");
  const auto words = [&] { return RichText(last.getChildren().at(0)).getString(); };
  EXPECT_EQ(words(), "Kora : one");
  game.deliver(CHAT_BLOCK_NTF, blocked);
  // The bar was showing Kora's message. It becomes empty and doesn't fall back to "two".
  EXPECT_EQ(words(), "");
  game.say(Talk::kWorld, "three");
  // "one" came before the block and "three" after it. Both must be missing, which leaves the
  // message of sender 8.
  ASSERT_EQ(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItemsCount(), 1);
  EXPECT_EQ(game.words(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItem(0)), "two");
}

// These messages must not crash the game, fill the memory or slow the game down.
TEST(Chat, SurvivesFloodsAndInvalidMessages) {
  Talk game;
  Chat_Main_OpenMainWindow();
  const std::clock_t started = std::clock();  // CPU time, which other programs don't affect
  for (int i = 0; i < 10000; ++i) game.say(Talk::kWorld, "flood " + std::to_string(i));
  game.run(0.1);
  // The limit of 10 s for 10000 messages allows about 1 ms of CPU time for a message.
  EXPECT_LT((std::clock() - started) / CLOCKS_PER_SEC, 10);
  EXPECT_LE(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItemsCount(), 200);

  const std::string huge(100000, 'x');
  game.say(Talk::kWorld, huge);
  // Index 199 is the newest message once the channel is full at 200. The flood before it is needed
  // for this index to exist.
  EXPECT_LE(game.words(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItem(199)).size(), 1000);
  // Brackets nested this deep can exhaust the stack of a parser that recurses without a limit. The
  // posts after it bring broken UTF-8, once through the JSON writer and once raw, and a channel
  // key of 100000 characters. The test passes if the game still runs afterwards.
  game.post(Talk::kWorld, Talk::kKora, "{\"type\":\"1\",\"Name\":" + std::string(100000, '['));
  game.post(Talk::kWorld, Talk::kKora, Talk::body(Talk::kKora, "\xff\xfe\xc3"));
  game.post(Talk::kWorld, Talk::kKora, "{\"type\":\"1\",\"Msg\":\"\xff\xfe\"}");
  game.post(huge, Talk::kKora, Talk::body(Talk::kKora, "unknown channel"));
  game.run(0.1);
}

TEST(Chat, IgnoresMessagesAfterLogout) {
  Talk game;
  Chat_Main_OpenMainWindow();
  game.say(Talk::kWithKora, "Hello");
  Chat_Main_ForceCloseAllWindow();
  QL_Chat_DoLoginOut();
  // The count stays at 1, from "Hello": logging out doesn't clear it, and the new message isn't
  // added.
  game.say(Talk::kWithKora, "Are you there?");
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_PRIVATE), 1);
}

TEST(Chat, FindsChannelsByTagAndID) {
  Talk game;
  const std::string tag = GetPublicChannelTagByChannelID(Talk::kWorld);
  // 0 means that the channel was found but holds no messages, while GET_CHAT_MSG_ERROR means that
  // the lookup failed. A group belongs to the private side, so its tag fails in the public lookup
  // and its id works in the private one.
  EXPECT_EQ(GetPublicChatMessageCache(tag, 10, 0), 0);
  EXPECT_EQ(GetPublicChatMessageCacheByIndex(GetPublicChannelTagByChannelID(Talk::kGroup), 0, 10), GET_CHAT_MSG_ERROR);
  EXPECT_EQ(GetPrivateChatMessageCache(Talk::kGroup, 10, 0), 0);
  EXPECT_EQ(GetPrivateChatMessageCache("elsewhere", 10, 0), GET_CHAT_MSG_ERROR);
}
