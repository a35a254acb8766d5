#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace zgame {
struct ChatMessage;
}

// The functions for the chat that the host calls by name. calls.h declares the others.
extern "C" {

void QL_Chat_DoLogin();                                              // with the login data that the server has sent
void QL_Chat_OnMessageReceived(const zgame::ChatMessage& received);  // a message for one of the player's channels
// Reads message.body; returns false if the message must not be shown.
bool QL_Chat_ParseMessage(zgame::ChatMessage& message, bool live);

// Called when the player has joined a channel of this type (CHAT_CHANNEL_TYPE_...). The title of a conversation is the other
// player's name, or "" if it isn't known.
void Chat_Main_EnterChannel(const std::string& key, int type, const std::string& title);
void Chat_Main_LeaveChannel(const std::string& key);  // the player has left this channel; a private conversation stays

// Called before and after the translation of a message. They replace its emoji with placeholders, and put them back.
void EncodeMessageDataEmojiValueForTranslation(zgame::ChatMessage& message);
void DecodeMessageDataEmojiValueForTranslation(const std::string& translated, zgame::ChatMessage& message);

// Events of the chat service. The game needs only the two ping functions, which keep the connection alive.
struct ChatUser {
  std::string jid, name;
  int64_t id;
};
using ChatUsers = std::vector<ChatUser>;
using ChatMessages = std::vector<zgame::ChatMessage>;

void QL_Chat_OnFakePingMsg(const std::string& group);
void QL_Chat_OnPingChannelMsg();

void QL_Chat_Init();
void QL_Chat_OnSendMessageResult(bool success, const std::string& userData);
void QL_Chat_OnReceivedP2PImageMessage(const std::string& from, const std::string& to, const std::string& file);
void QL_Chat_OnReceivedP2GImageMessage(const std::string& from, const std::string& group, const std::string& file, bool old);
void QL_Chat_OnReceivedP2PAudioMessage(const std::string& from, const std::string& to, const std::string& clip,
                                       const std::string& userData);
void QL_Chat_OnReceivedP2GAudioMessage(const std::string& from, const std::string& group, const std::string& clip,
                                       const std::string& userData, bool old);
void QL_Chat_OnP2PHistoryMessage(const ChatMessages& messages);
void QL_Chat_OnP2GHistoryMessage(const ChatMessages& messages);
void QL_Chat_OnLocalHistoryMessage(const ChatMessages& messages);
void QL_Chat_OnGroupRoamingHistoryMessage(const std::string& group, const ChatMessages& messages);

void QL_Chat_OnRequestRosters(const ChatUsers& followed);
void QL_Chat_OnRosterStatus(const std::string& jid, int status);
void QL_Chat_OnFollowResult(const std::string& jid, bool agreed);
void QL_Chat_OnAccessFollow(const std::string& jid);
void QL_Chat_OnUnFollowNotify(const std::string& jid);
void QL_Chat_OnSearchResult(const ChatUsers& found);
void QL_Chat_OnSearchError(int code, const std::string& text);
void QL_Chat_OnBlockUsers(const ChatUsers& blocked);
void QL_Chat_OnLocalBlackList(const ChatUsers& blocked);
void QL_Chat_OnBlockChanged();

void QL_Chat_OnEnterGroup(const std::string& group, const std::string& title, bool success);
void QL_Chat_OnRequestGroupMembers(const ChatUsers& members);
void QL_Chat_OnCreateRoom(const std::string& room, const std::string& title, int status);
void QL_Chat_OnGetAllJoinedRoom(const std::vector<std::string>& rooms);
void QL_Chat_OnChangeRoomTitle(const std::string& room, const std::string& title);
void QL_Chat_OnGetMemberOfRoom(const std::string& room, const ChatUsers& members);
void QL_Chat_OnJoinRoom(const std::string& room, int status);
void QL_Chat_OnInvitedJoinARoom(const std::string& room, const std::string& title, const std::string& inviter);
void QL_Chat_OnLeaveRoom(const std::string& room);
void QL_Chat_OnMemberLeaveRoom(const std::string& room, const std::string& jid);
void QL_Chat_OnMemberJoinRoom(const std::string& room, const std::string& jid);

void QL_Chat_OnTranslatorResult(bool success, const std::string& text, const std::string& userData, const std::string& from);
void QL_Chat_OnRecordStatus(int volume, double seconds);
void QL_Chat_OnRecordResult(bool success, const std::string& clip, double seconds);

}  // extern "C"
