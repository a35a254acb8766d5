/*
 * Sends what a player types or shares, and builds the push notifications for it. Most paths lead
 * to Chat_Send: without a channel, the message goes to one player through the game server,
 * otherwise to the chat service, with a push request for groups and rooms. Both ways ask IsMuted
 * themselves, so callers needn't. The body of a message is packed from a Share just before
 * sending.
 */
#include "chat/Send.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/Tips.h"
#include "chat/Body.h"
#include "chat/Channels.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Time.h"
#include "host/AccountData.h"
#include "host/ChatCalls.h"
#include "host/ChatService.h"
#include "outside/Union.h"
#include "protobuf/chat3.pb.h"

namespace {
// Applies only to typed text, in Chat_Helper_SendTextMessage. As bytes are counted, 66 characters
// of 3 bytes fit (198), but 67 don't (201).
constexpr size_t MAX_MESSAGE_SIZE = 200;  // bytes

// Also shows the tip, so call it once per message. Any end other than 0 counts as muted; it isn't
// compared with the clock here.
bool IsMuted() {
  const int64_t end = Chat_Helper_GetAccountMuteStatus();
  if (end) Tip("LC_CHAT_channe_muted", {GetFormatTimeYMDHMString(end / 1000, "/")});
  return end != 0;
}

ChatPushText PushText(const std::string& words, const Share& what) {
  const AllianceName alliance = Union_GetIDAbbrName();
  const std::string name = FullName(GetAccountData().GetStringParam(Account::Name), alliance.abbr);
  return CreatePushTextMessage(what.kind, name, alliance.name, what.subject, words);
}
// A template, because the two requests are separate protobuf types that have the same setters. The
// texts keep their order, as they fill the placeholders of the push text.
template <class Request>
void Fill(Request& request, const ChatPushText& push) {
  request.set_pushmessagetype(push.kind);
  for (const std::string& text : push.texts) request.add_pushmessagereplacestr(text);
}

// Sends a private message through the game server.
bool Whisper(int64_t player, const std::string& words, const Share& what) {
  // The ID is checked first, so an invalid player causes no tip about muting. A whisper carries
  // its push text itself, while channels need the separate request of SendPush.
  if (player <= 0 || IsMuted()) return false;
  protocol::WhisperMsg whisper;
  whisper.mutable_reciever()->set_userid(player);
  whisper.set_content(QL_Chat_PackChatMessageTextJsonObj(what.kind, words, what.subject, what.place).toString());
  Fill(whisper, PushText(words, what));
  Packet_Full(SEND_WHISPER_REQ, whisper);
  return true;
}

// Requests a push notification for the offline players of a group or chat room.
void SendPush(const std::string& channel, const std::string& words, const Share& what) {
  const auto room = Chat_Helper_GetChatChannel(channel);
  // Other channels, such as that of the world, get no push, and an unknown key is ignored
  // silently.
  if (!room || (room->GetType() != CHAT_CHANNEL_TYPE_CHAT_ROOM && room->GetType() != CHAT_CHANNEL_TYPE_GROUP)) return;
  protocol::SendChatRoomPushMessageReq request;
  request.set_jid(channel);
  Fill(request, PushText(words, what));
  Packet_Full(SEND_CHAT_ROOM_PUSH_MESSAGE_REQ, request);
}
}  // namespace

bool Chat_Send(const ChatTarget& to, const std::string& words, const Share& what) {
  // The channel decides: if both fields are set, the player is ignored.
  if (to.channel.empty()) return Whisper(to.player, words, what);
  const bool heard = QL_Chat_DoSendMessage(to.channel, "TXT", words, what);
  SendPush(to.channel, words, what);
  return heard;
}

bool Chat_Helper_SendTextMessage(const ChatWindowInfo& window, const std::string& words) {
  if (window.channelObjKey.empty()) return false;
  if (words.empty()) {
    Tip("LC_POPBOX_Chat_Empty");
    return false;
  }
  if (words.size() > MAX_MESSAGE_SIZE) {
    Tip("LC_POPBOX_Chat_text");
    return false;
  }
  // A home at (-1, -1) means that the player has no city on the map yet, so one is requested
  // before the message goes out.
  if (GetHome() == zgame::Tile{-1, -1}) Chat_Helper_CreateMineCityReq();
  const auto channel = Chat_Helper_GetChatChannel(window.channelObjKey);
  if (!channel) return false;
  // Private chats are addressed by the player's ID instead of the channel's key, and return here,
  // before the commands for the world and the alliance.
  if (channel->GetType() == CHAT_CHANNEL_TYPE_PRIVATE) return Chat_Send({.player = window.RecieverUID}, words);
  const bool heard = Chat_Send({.channel = window.channelObjKey}, words);
  if (channel->GetType() == CHAT_CHANNEL_TYPE_WORLD) Packet_Cmd(WORLD_CHAT_REQ);
  if (channel->GetType() == CHAT_CHANNEL_TYPE_CLUB) Packet_Cmd(ALLIANCE_CHAT_REQ);
  return heard;
}
void Chat_Helper_CreateMineCityReq() { Packet_Cmd(CREATE_MY_CITY_REQ); }

void QL_Chat_DoSendP2PTextMessage(int64_t player, const std::string& words, const std::string& subject, int kind,
                                  const PosShareInfo& place) {
  Chat_Send({.player = player}, words, {kind, subject, place});
}
void QL_Chat_DoSendP2GTextMessage(const std::string& channel, const std::string& words, const std::string& subject, int kind,
                                  const PosShareInfo& place) {
  if (!channel.empty()) Chat_Send({.channel = channel}, words, {kind, subject, place});
}

// The alliance's card is also in the text, because older clients read it from there.
bool Chat_PrivateRecruitMsg(int64_t player) {
  if (Chat_Helper_IsBlockUid(player)) return false;
  // Packed once here only to collect the values for the card. Chat_Send then packs a second body,
  // with the card's JSON as its words. The limit for typed text doesn't apply on this path.
  const zgame::Cjson body = QL_Chat_PackChatMessageTextJsonObj(RECRUIT_NTF, "", "");
  zgame::Cjson card = zgame::Cjson::Create();
  for (const char* key :
       {"Recruit_Alliance_Name", "type", "Name", "Uid", "Icon", "AllianceID", "AllianceName", "GodID", "JID", "ServerID",
        "AllianceRank", "TitleRank", "PersonalTitleRank", "sender_faith_title_id", "ConqueredCnt", "VIP"})
    card.SetValueStr(key, body.GetValueStr(key));
  Chat_Send({.player = player}, card.toString(), {RECRUIT_NTF});
  return true;
}

zgame::ChatMessage QL_Chat_DoCreateMessage(const std::string& channel, const std::string& content, const std::string& words,
                                           const Share& what) {
  zgame::ChatMessage message;
  message.channel = channel;
  message.content = content;
  message.sentAt = GetCurrServerTime();
  message.body = QL_Chat_PackChatMessageTextJsonObj(what.kind, words, what.subject, what.place).toString();
  return message;
}

// The chat service decides what happens to the messages of a muted player. Silenced players must not notice that nobody else
// receives their messages, so these are only added to their own chat.
bool QL_Chat_DoSendMessage(const std::string& channel, const std::string& content, const std::string& words,
                           const Share& what) {
  const bool muted = IsMuted();
  const zgame::ChatMessage message = QL_Chat_DoCreateMessage(channel, content, words, what);
  if (!muted && Chat_Helper_GetAccountSilenceStatus()) {
    QL_Chat_SendFakeMessage(message, channel);
  } else {
    Util_GetQLChatSDKHandler().SendChatMessage(message);
  }
  // True for a silenced player as well, so that callers behave as if the message had been sent.
  return !muted;
}
void QL_Chat_SendFakeMessage(zgame::ChatMessage message, const std::string& channel) {
  message.channel = channel;
  // The negative number keeps the ID apart from the positive ones of real messages. The message
  // then takes the same path as a received one.
  message.id = -Util_GetChatMananger().GetLocalMessageID();
  QL_Chat_OnMessageReceived(message);
}

ChatPushText CreatePushTextMessage(int kind, const std::string& sender, const std::string& alliance,
                                   const std::string& subject, const std::string& words) {
  const std::vector<std::string> parts = Split(subject, '#');
  switch (kind) {
    case RECRUIT_NTF: return {kind, {sender, alliance}};
    case SHARE_MAIL_MESSAGE:
      // Cuts the replay off at the last "#": "Raid#1#77" with the words "look" gives "Raid#1
      // look". Without a "#", the title is left out.
      return {kind, {sender, subject.substr(0, parts.size() > 1 ? subject.rfind('#') : 0) + " " + words}};
    case SHARE_POS_MESSAGE: {
      // "3#120#45" becomes "[ #3 X:120 Y : 45 ]". With fewer than three parts, only the words
      // remain.
      const std::string place = parts.size() > 2 ? "[ #" + parts[0] + " X:" + parts[1] + " Y : " + parts[2] + " ]" : "";
      return {kind, {sender, place + " " + words}};
    }
    case GROUP_ARENA_INVIDE_CHAT_NTF:
    case GROUP_MAN_AND_GOD_CHAT_NTF: return {kind, {sender, words}};
    // Kinds without a push text of their own are announced like a normal message, so the returned
    // kind can differ from the one passed in.
    default: return {NORMAL_MESSAGE, {sender, words}};
  }
}
