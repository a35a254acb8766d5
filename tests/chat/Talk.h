/*
 * Plays the server's side of the chat on top of City. The constructor sets the player's id and
 * name, delivers a token and then the channel list, and clears the requests recorded so far, so a
 * test begins with an empty record. A test writes a message with body, delivers it through post or
 * the shorter say, and reads the outcome with bubbles, words and unread.
 */
#pragma once
#include <map>

#include "Enum/AccountKey.h"
#include "Enum/Chat.h"
#include "Enum/Cmd.h"
#include "UISystem/UIManager.h"
#include "chat/Channels.h"
#include "core/Host.h"
#include "core/Session.h"
#include "core/Time.h"
#include "host/AccountData.h"
#include "host/Cjson.h"
#include "outside/Chat.h"
#include "outside/ChatWindow.h"
#include "protobuf/chat3.pb.h"
#include "protobuf/chatservice.pb.h"
#include "protobuf/login.pb.h"
#include "support/City.h"

// A player in several channels, and messages of other players.
struct Talk : City {
  static constexpr int64_t kMe = 1001, kKora = 7;
  // The 7 in kWithKora is the id kKora, and body repeats the key as its JID, so these values have
  // to change together.
  static constexpr char kWorld[] = "world", kGroup[] = "group", kRoom[] = "room", kWithKora[] = "gateway|vrh|7@chat";

  Talk() {
    GetAccountData().SetInt64Param(Account::ID, kMe);
    GetAccountData().SetStringParam(Account::Name, "Me");
    protocol::ProChatToken token;
    token.set_host("chat");
    deliver(CHAT_TOKEN_NTF, token);
    protocol::SyncChatRoomNtf rooms;
    const std::pair<const char*, int> kRooms[] = {{kWorld, CHAT_CHANNEL_TYPE_WORLD},
                                                  {"alliance", CHAT_CHANNEL_TYPE_CLUB},
                                                  {kGroup, CHAT_CHANNEL_TYPE_GROUP},
                                                  {kRoom, CHAT_CHANNEL_TYPE_CHAT_ROOM}};
    for (const auto& [key, type] : kRooms) {
      rooms.add_infolist()->set_jid(key);
      rooms.mutable_infolist()->rbegin()->set_type(type);
    }
    deliver(CHAT_ROOMS_NTF, rooms);
    // Pending work runs first, so that requests it sends are forgotten along with the earlier
    // ones.
    run(0.1);
    forgetSent();
  }

  using Fields = std::map<std::string, std::string>;
  // Returns a body as a client writes it. Fields with the value "-" are left out.
  static std::string body(int64_t sender, const std::string& words, const Fields& more = {}) {
    Fields fields{{"type", std::to_string(NORMAL_MESSAGE)},
                  {"Name", "Kora"},
                  {"Uid", std::to_string(sender)},
                  {"Icon", "3"},
                  {"JID", "gateway|vrh|7@chat"},
                  {"AllianceID", ""},
                  {"AllianceName", ""},
                  {"Msg", words}};
    // An entry replaces the default of the same name. {"Msg", ""} therefore keeps the field with
    // an empty text, which differs from leaving it out.
    for (const auto& [key, value] : more) fields[key] = value;
    zgame::Cjson json = zgame::Cjson::Create();
    for (const auto& [key, value] : fields)
      if (value != "-") json.SetValueStr(key, value);
    return json.toString();
  }

  // Ids count up across the channels, and the time is the current server time. Sender 0 gets an
  // empty name.
  void post(const std::string& channel, int64_t sender, const std::string& body) {
    protocol::ChatPost post;
    post.set_channel(channel);
    post.set_id(++m_last);
    post.set_time(GetCurrServerTime());
    post.set_senderid(sender);
    post.set_sendername(sender ? "Kora" : "");
    post.set_body(body);
    deliver(CHAT_MESSAGE_NTF, post);
  }
  void say(const std::string& channel, const std::string& words, int64_t sender = kKora) {
    post(channel, sender, body(sender, words));
  }

  static ListView bubbles(int channelType) {
    return ChatWindowManager_GetMessageList(ChatWindowManager_GetChatWindowUINode(channelType));
  }
  // Returns the text in a chat bubble.
  static std::string words(const Node& bubble) {
    // The Words widget holds the rich text as its first child, so this needs a bubble whose text
    // is already built.
    return RichText(UI_GetText(bubble, "Words").getChildren().at(0)).getString();
  }
  static int unread(int channelType) { return Chat_Helper_GetChatChannelNewMessageNum(channelType); }

 private:
  int64_t m_last = 0;
};
