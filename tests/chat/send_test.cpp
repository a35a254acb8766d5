/*
 * Covers what the player sends: typed text, shared places and invitations, and the callbacks that
 * wait for translations. A message to a channel leaves as CHAT_SEND_REQ and one to a single player
 * as SEND_WHISPER_REQ, and the tests look for these in the requests that the game recorded. Some
 * tests also follow the page from which a message is sent, from opening it to its state after
 * sending.
 */
#include "chat/Send.h"

#include "Talk.h"
#include "UISystem/PlayerNames.h"
#include "chat/Translation.h"
#include "core/City.h"
#include "core/Waiting.h"
#include "host/Screen.h"
#include "outside/UserOption.h"

TEST(ChatSend, SendsTypedTextToTheChannelOfTheWindow) {
  Talk game;
  SetHome({3, 4});
  const auto type = [&](int channelType, const std::string& words) {
    // Without this, a request from an earlier call could pass for one of the current call.
    game.forgetSent();
    return Chat_Helper_SendTextMessage(*ChatWindowManager_GetChatWindowInfo(channelType), words);
  };
  EXPECT_TRUE(type(CHAT_CHANNEL_TYPE_WORLD, std::string(200, 'a')));
  EXPECT_EQ(game.sent<protocol::ChatPost>(CHAT_SEND_REQ).channel(), Talk::kWorld);
  // A world message is accompanied by WORLD_CHAT_REQ, a group message by a push request.
  EXPECT_TRUE(game.wasSent(WORLD_CHAT_REQ));
  EXPECT_FALSE(game.wasSent(SEND_CHAT_ROOM_PUSH_MESSAGE_REQ));
  // The limit is 200 characters. An empty text and one of 201 are refused, and as the record is
  // cleared before the second attempt, the last check shows that the overlong text sent nothing.
  EXPECT_FALSE(type(CHAT_CHANNEL_TYPE_WORLD, ""));
  EXPECT_FALSE(type(CHAT_CHANNEL_TYPE_WORLD, std::string(201, 'a')));
  EXPECT_FALSE(game.wasSent(CHAT_SEND_REQ));

  Chat_Private_OpenChannel(Talk::kGroup);
  EXPECT_TRUE(type(CHAT_CHANNEL_TYPE_PRIVATE, "Hello"));
  EXPECT_EQ(game.sent<protocol::ChatPost>(CHAT_SEND_REQ).channel(), Talk::kGroup);
  EXPECT_EQ(game.sent<protocol::SendChatRoomPushMessageReq>(SEND_CHAT_ROOM_PUSH_MESSAGE_REQ).jid(), Talk::kGroup);

  // The window has the same channel type as for the group, but it now belongs to one player, so
  // the text leaves as a whisper and not as a post.
  Chat_Private_OpenWindow2(Talk::kKora, "Kora", 3);
  EXPECT_TRUE(type(CHAT_CHANNEL_TYPE_PRIVATE, "Hello"));
  const auto whisper = game.sent<protocol::WhisperMsg>(SEND_WHISPER_REQ);
  EXPECT_EQ(whisper.reciever().userid(), Talk::kKora);
  EXPECT_EQ(zgame::Cjson::Create(whisper.content()).GetValueStr("Msg"), "Hello");
  EXPECT_EQ(whisper.pushmessagereplacestr(0), "Me");
  EXPECT_FALSE(game.wasSent(CHAT_SEND_REQ));
}

TEST(ChatSend, KeepsUnsentTextAfterThePageCloses) {
  Talk game;
  const auto field = [] {
    return UI_GetTextField(ChatWindowManager_GetChatWindowUINode(CHAT_CHANNEL_TYPE_WORLD), "Message");
  };
  Chat_Main_OpenMainWindow();
  game.run(1);
  ASSERT_TRUE(zgame::Screen_Type(field(), "half a sen"));
  for (const char* kept : {"half a sen", ""}) {  // the first text is sent before the page closes again
    Chat_Main_ForceCloseAllWindow();
    Chat_Main_OpenMainWindow();
    game.run(1);
    EXPECT_EQ(field().getString(), kept);
    // Sending uses up the draft. Without this tap, the second round would find "half a sen" again.
    game.tap("UI/Chat_Main", "Send");
  }
}

// Some pages only know the ID of a player. The name arrives later.
TEST(ChatSend, OpensConversationFromPlayerProfile) {
  Talk game;
  UserOption_PlayerInfo_Request(Talk::kMe);
  EXPECT_FALSE(UI_HasPageLayer("UI/Chat_Misc"));  // the player's own profile opens the settings
  UserOption_PlayerInfo_Request(Talk::kKora);
  // The cache has to be filled before PlayerNames_FillWaiting, which hands the name to the page
  // waiting for it. The profile puts the alliance tag before the name, while the conversation
  // shows the name alone.
  GetAccountData().SetSimpleUserInfoCach(Talk::kKora, "Kora", "ABC", 77, 3, "", 0, 0);
  PlayerNames_FillWaiting();
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName("UI/Chat_Misc"), "Title").getString(), "(ABC)Kora");
  game.tap("UI/Chat_Misc", "Talk");
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName("UI/Chat_Private"), "Title").getString(), "Kora");
}

TEST(ChatSend, InformsMutedPlayersButNotSilencedOnes) {
  for (const bool muted : {true, false}) {
    Talk game;
    const auto& key = muted ? Account::MuteExpiredMs : Account::SilenceExpiredMs;
    GetAccountData().SetInt64Param(key, GetCurrServerTime() + 60000);
    // For a muted player both calls return false and a tip appears; his whisper is held back, but
    // the world post is still sent. For a silenced player both calls return true without a tip:
    // the whisper goes out, while the world message is added to his own channel and not sent.
    EXPECT_EQ(Chat_Send({.player = Talk::kKora}, "Hello"), !muted);
    EXPECT_EQ(game.wasSent(SEND_WHISPER_REQ), !muted);
    EXPECT_EQ(Chat_Send({.channel = Talk::kWorld}, "Hello"), !muted);
    EXPECT_EQ(game.wasSent(CHAT_SEND_REQ), muted);  // the chat service decides what happens to it
    EXPECT_EQ(Chat_Helper_GetLastChatMessage(Talk::kWorld, 9).size(), muted ? 0 : 1);
    EXPECT_EQ(UI_HasPageLayer("UI/UI_Tips"), muted);
  }
}

TEST(ChatSend, SharedTileKeepsAllItsValues) {
  Talk game;
  const PosShareInfo tile{
      .tileType = G_SHARE_POS_TYPE_RES, .CityOwner = "b", .Level = 4, .EnemyID = 5, .ResType = 6, .MultiTextKey = "c"};
  Chat_Helper_ShareMapInfo2PublicChannel(CHAT_CHANNEL_TYPE_WORLD, "11#30#40", "Look", tile);
  // Returns the sent body as the server would, so the values pass through the writer and the
  // parser.
  game.post(Talk::kWorld, Talk::kMe, game.sent<protocol::ChatPost>(CHAT_SEND_REQ).body());
  const auto messages = Chat_Helper_GetLastChatMessage(Talk::kWorld, 1);
  ASSERT_EQ(messages.size(), 1);
  EXPECT_EQ(messages[0]->text, "Look");
  const auto& place = messages[0]->about<zgame::SharedPlace>();
  EXPECT_EQ(std::tie(place.server, place.x, place.y), std::make_tuple(11, 30, 40));
  // Fields are compared one by one, so a new field of PosShareInfo is covered once it is added to
  // both lists.
  EXPECT_EQ(std::tie(place.tile.tileType, place.tile.CityOwner, place.tile.Level, place.tile.EnemyID, place.tile.ResType,
                     place.tile.MultiTextKey),
            std::tie(tile.tileType, tile.CityOwner, tile.Level, tile.EnemyID, tile.ResType, tile.MultiTextKey));
}

TEST(ChatSend, SharesIntoTheSelectedChat) {
  Talk game;
  Chat_Share_OpenWindow("Join us", {GROUP_MAN_AND_GOD_CHAT_NTF, "5"});
  const Page page = UI_GetPageLayerByName("UI/Chat_Share");
  ASSERT_EQ(UI_GetListView(page, "Chats").getItemsCount(), 2);  // the group and the chat room
  // The group comes first and the chat room second, so index 1 must lead to kRoom. A tap sends at
  // once and closes the page.
  zgame::Screen_Tap(UI_GetListView(page, "Chats").getItem(1));
  const auto post = game.sent<protocol::ChatPost>(CHAT_SEND_REQ);
  EXPECT_EQ(post.channel(), Talk::kRoom);
  EXPECT_EQ(zgame::Cjson::Create(post.body()).GetValueStr("ExpandData"), "5");
  EXPECT_FALSE(UI_HasPageLayer("UI/Chat_Share"));
}

// The IDs of callbacks are used again after 50 requests.
TEST(ChatTranslation, EachResultReachesItsOwnCallback) {
  Game game;
  std::vector<std::string> told;
  for (int i = 1; i <= 51; ++i) {
    const int id = Chat_Helper_AddTranslationCallBack(
        [&told, i](const std::string& text, bool) { told.push_back(text + std::to_string(i)); });
    // Ids run from 1 to 50 and then start over: request 51 gets (51 - 1) % 50 + 1 = 1.
    EXPECT_EQ(id, (i - 1) % 50 + 1);
    // The first request fails without calling its callback, which leaves 50 results from 51
    // requests. Its id goes to request 51, so "text51" shows that the new callback has replaced
    // the old one.
    const bool fails = i == 1;
    Chat_Helper_CommonTranslationCallBack({"text", id}, fails ? enTranslateResult_Failed : enTranslateResult_Success);
  }
  ASSERT_EQ(told.size(), 50);
  EXPECT_EQ(told.back(), "text51");
  WaitingConnnect_Start();
  // The callback with this ID no longer exists.
  Chat_Helper_CommonTranslationCallBack({"text", 7}, enTranslateResult_Success);
  EXPECT_TRUE(UI_HasPageLayer("UI/Waiting_connect")) << "another request still needs the spinner";
}
