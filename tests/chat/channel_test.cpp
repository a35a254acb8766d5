#include "Talk.h"
#include "chat/Service.h"
#include "core/Text.h"
#include "outside/MainMenuBar.h"
#include "outside/MainMenuBarPage.h"

TEST(Chat, CountsWhatThePlayerHasNotRead) {
  Talk game;
  game.say(Talk::kWorld, "one");
  game.say(Talk::kWithKora, "two");  // a conversation that she begins
  game.say(Talk::kWithKora, "mine", Talk::kMe);
  game.say(Talk::kGroup, "three");
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_WORLD), 1);
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_PRIVATE), 2);

  Chat_Main_OpenMainWindow();  // on the world
  game.run(1);
  game.say(Talk::kWorld, "four");
  game.say("alliance", "five");
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_WORLD), 0);
  EXPECT_FALSE(UI_GetButton(UI_GetPageLayerByName("UI/Chat_Main"), "Parliament").isEnabled());  // he has no god
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_CLUB), 1);
  ASSERT_EQ(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItemsCount(), 2);
  EXPECT_EQ(game.words(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItem(1)), "four");

  Chat_Private_OpenWindow2(Talk::kKora, "Kora", 3);
  game.say(Talk::kWithKora, "six");
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_PRIVATE), 1);  // the group's
  EXPECT_EQ(game.bubbles(CHAT_CHANNEL_TYPE_PRIVATE).getItemsCount(), 3);
  Chat_Private_CloseWindow(CHAT_CHANNEL_TYPE_PRIVATE);
  game.say(Talk::kWithKora, "seven");
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_PRIVATE), 2);

  // The menu tells it until all is read.
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  const auto isMarked = [] {
    return UI_Find(UI_Find(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kChat), "Red").isVisible();
  };
  for (const char* key : {Talk::kWithKora, Talk::kGroup}) {
    EXPECT_TRUE(isMarked());
    Chat_Private_OpenChannel(key);
  }
  EXPECT_FALSE(isMarked());
}

TEST(Chat, ShowsOlderMessagesAboveTheOthers) {
  Talk game;
  Chat_Main_OpenMainWindow();
  game.run(1);
  game.say(Talk::kWorld, "new");
  for (const bool more : {true, false}) {
    game.tap("UI/Chat_Main", "Earlier");
    protocol::ChatHistory history = game.sent<protocol::ChatHistory>(CHAT_HISTORY_REQ);
    EXPECT_EQ(history.channel(), Talk::kWorld);
    for (int id : {-1, -2}) {
      if (!more) break;
      protocol::ChatPost& post = *history.add_posts();
      post.set_id(100 + id);
      post.set_time(GetCurrServerTime() - 1000);
      post.set_senderid(Talk::kKora);
      post.set_body(Talk::body(Talk::kKora, std::to_string(id)));
    }
    game.deliver(CHAT_HISTORY_ACK, history);
    const ListView bubbles = game.bubbles(CHAT_CHANNEL_TYPE_WORLD);
    ASSERT_EQ(bubbles.getItemsCount(), 3);
    EXPECT_EQ(game.words(bubbles.getItem(0)) + game.words(bubbles.getItem(1)) + game.words(bubbles.getItem(2)), "-2-1new");
    EXPECT_EQ(UI_Find(UI_GetPageLayerByName("UI/Chat_Main"), "LoadLine").isVisible(), !more);
  }
}

TEST(Chat, ABlockedPlayerIsNeitherSeenNorHeard) {
  Talk game;
  Chat_Main_OpenMainWindow();
  game.say(Talk::kWorld, "one");
  game.say(Talk::kWorld, "two", 8);
  protocol::SyncChatBlockNtf blocked;
  blocked.add_infoes()->set_uid(Talk::kKora);
  game.deliver(CHAT_BLOCK_NTF, blocked);
  game.say(Talk::kWorld, "three");
  ASSERT_EQ(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItemsCount(), 1);
  EXPECT_EQ(game.words(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItem(0)), "two");
}

// Nothing of it ends the game, fills the memory or takes the player's time.
TEST(Chat, SurvivesFloodsAndNonsense) {
  Talk game;
  Chat_Main_OpenMainWindow();
  const auto started = std::chrono::steady_clock::now();
  for (int i = 0; i < 10000; ++i) game.say(Talk::kWorld, "flood " + std::to_string(i));
  game.run(0.1);
  const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - started;
  EXPECT_LT(taken.count(), 10);
  EXPECT_LE(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItemsCount(), 200);

  const std::string huge(100000, 'x');
  game.say(Talk::kWorld, huge);
  EXPECT_LE(game.words(game.bubbles(CHAT_CHANNEL_TYPE_WORLD).getItem(199)).size(), 1000);
  game.post(Talk::kWorld, Talk::kKora, "{\"type\":\"1\",\"Name\":" + std::string(100000, '['));
  game.post(Talk::kWorld, Talk::kKora, Talk::body(Talk::kKora, "\xff\xfe\xc3"));
  game.post(Talk::kWorld, Talk::kKora, "{\"type\":\"1\",\"Msg\":\"\xff\xfe\"}");
  game.post(huge, Talk::kKora, Talk::body(Talk::kKora, "a channel that isn't there"));
  game.run(0.1);
}

TEST(Chat, EndsWithTheSession) {
  Talk game;
  Chat_Main_OpenMainWindow();
  game.say(Talk::kWithKora, "Hello");
  Chat_Main_ForceCloseAllWindow();
  QL_Chat_DoLoginOut();
  game.say(Talk::kWithKora, "Are you there?");
  EXPECT_EQ(game.unread(CHAT_CHANNEL_TYPE_PRIVATE), 1);
}

TEST(Chat, TellsByTagAndIdentifierWhichChannelsExist) {
  Talk game;
  const std::string tag = GetPublicChannelTagByChannelID(Talk::kWorld);
  EXPECT_EQ(GetPublicChatMessageCache(tag, 10, 0), 0);
  EXPECT_EQ(GetPublicChatMessageCacheByIndex(GetPublicChannelTagByChannelID(Talk::kGroup), 0, 10), GET_CHAT_MSG_ERROR);
  EXPECT_EQ(GetPrivateChatMessageCache(Talk::kGroup, 10, 0), 0);
  EXPECT_EQ(GetPrivateChatMessageCache("elsewhere", 10, 0), GET_CHAT_MSG_ERROR);
}
