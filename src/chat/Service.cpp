/*
 * Passes the game's requests to the handler of the chat service and defines the callbacks for its
 * answers. The login data comes from the properties of the chat manager, so these must be filled
 * before QL_Chat_DoLogin. Two kinds of ping keep channels alive: a hidden message for a group, and
 * a call of the service for the public channel. Of the callbacks here, only the result of sending
 * does something: it is logged.
 */
#include "chat/Service.h"

#include "Enum/AccountKey.h"
#include "chat/Channels.h"
#include "core/Host.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "host/Chat.h"
#include "host/ChatCalls.h"
#include "host/ChatService.h"
#include "host/Cjson.h"
#include "host/Files.h"
#include "host/Log.h"
#include "outside/Chat.h"
#include "outside/Union.h"

std::string g_PublicChannelJid;

namespace {
constexpr char kApplication[] = "vrh", kMode[] = "2";
// Limits for the stored history, which QL_Chat_DoSetWritePath hands to the service together with
// the folder.
constexpr int kDaysKept = 1, kMessagesKept = 500;
constexpr char kKeepAlive[] = "111";  // a kind that clients don't show

// Returns the key that identifies this game to the chat service.
std::string GameKey() {
  // getenv returns null if the variable isn't set, and a std::string must not be built from null.
  // The key is read again at each login.
  const char* key = std::getenv("CHAT_GAME_KEY");
  return key ? key : "";
}

zgame::CQLChatSdkHandler& Service() { return Util_GetQLChatSDKHandler(); }
}  // namespace

void QL_Chat_DoLogin() {
  // The properties are read at the time of the call, so a new token or host takes effect with the
  // next login.
  const zgame::ChatProperties& service = Util_GetChatMananger().GetProperty();
  Service().Login(service.JID, service.Token, service.Nick, service.Host, service.Port, kApplication, GameKey(), kMode);
}
void QL_Chat_DoLoginOut() { Service().LoginOut(); }

void QL_Chat_DoSetWritePath(const std::string&) {
  Service().SetWritePath(zgame::GetWritableDirectory());
  Service().SetHistoryCleanup(kDaysKept, kMessagesKept);
}
void QL_Chat_DoInitQLChatGroupList() {
  // The types are bit flags, so one call covers both the public channels and the chat rooms.
  Util_GetChatMananger().InitJoinedChatGrp(CHANNEL_TYPE_PUBLIC | CHANNEL_TYPE_CHATROOM);
}

// The service blocks by the player's ID, so the jid is converted first. Blocking and unblocking
// differ only in the flag.
void QL_Chat_DoBlockUser(const std::string& jid) { Service().Block(Chat_Private_GetUIDFromPrivateChannelkey(jid), true); }
void QL_Chat_DoUnblockUser(const std::string& jid) { Service().Block(Chat_Private_GetUIDFromPrivateChannelkey(jid), false); }

// Keeps the connection of a group alive with a message that nobody sees. Muted players send it too.
void QL_Chat_OnFakePingMsg(const std::string& group) {
  // The body is built by hand and goes straight to the service. Through QL_Chat_DoSendMessage, a
  // muted player would see the tip about muting at each ping, and a silenced player's ping would
  // never leave the client.
  const AllianceName alliance = Union_GetIDAbbrName();
  zgame::Cjson body = zgame::Cjson::Create();
  // The keys from here to AllianceName include those that ReadSender requires, so keep them when
  // changing this body. Numbers are written as text, and the readers convert them back.
  body.SetValueStr("type", kKeepAlive);
  body.SetValueStr("JID", Util_GetChatMananger().GetProperty().JID);
  body.SetValueStr("Name", GetAccountData().GetStringParam(Account::Name));
  body.SetValueStr("Uid", std::to_string(Util_GetAccountID()));
  body.SetValueStr("Icon", std::to_string(GetAccountData().GetIntParam(Account::Icon)));
  body.SetValueStr("Msg", "");
  body.SetValueStr("AllianceID", std::to_string(alliance.id));
  // The value under this key is the alliance's abbreviation, not its full name.
  body.SetValueStr("AllianceName", alliance.abbr);
  zgame::ChatMessage signal;
  signal.channel = group;
  signal.body = body.toString();
  Service().SendChatMessage(signal);
}
void QL_Chat_OnPingChannelMsg() {
  // Without a public channel there is nothing to ping.
  if (!g_PublicChannelJid.empty()) Service().ping_server(g_PublicChannelJid);
}

// The game doesn't need the other callbacks of the chat service: messages arrive through the channels, blocked players from
// the game server, and translations from the translation pool. Follow requests and invitations get no response.
void QL_Chat_OnSendMessageResult(bool success, const std::string& userData) {
  // The result is logged as a number: 1 for success, 0 for failure.
  zgame::Log("Chat message sent: " + std::to_string(success) + " " + userData);
}
// The empty functions from here on are still needed as definitions, because code that calls a
// declared callback wouldn't link without one.
void QL_Chat_Init() {}
void QL_Chat_OnReceivedP2PImageMessage(const std::string&, const std::string&, const std::string&) {}
void QL_Chat_OnReceivedP2GImageMessage(const std::string&, const std::string&, const std::string&, bool) {}
void QL_Chat_OnReceivedP2PAudioMessage(const std::string&, const std::string&, const std::string&, const std::string&) {}
void QL_Chat_OnReceivedP2GAudioMessage(const std::string&, const std::string&, const std::string&, const std::string&,
                                       bool) {}
void QL_Chat_OnP2PHistoryMessage(const ChatMessages&) {}
void QL_Chat_OnP2GHistoryMessage(const ChatMessages&) {}
void QL_Chat_OnLocalHistoryMessage(const ChatMessages&) {}
void QL_Chat_OnGroupRoamingHistoryMessage(const std::string&, const ChatMessages&) {}
void QL_Chat_OnRequestRosters(const ChatUsers&) {}
void QL_Chat_OnRosterStatus(const std::string&, int) {}
void QL_Chat_OnFollowResult(const std::string&, bool) {}
void QL_Chat_OnAccessFollow(const std::string&) {}
void QL_Chat_OnUnFollowNotify(const std::string&) {}
void QL_Chat_OnSearchResult(const ChatUsers&) {}
void QL_Chat_OnSearchError(int, const std::string&) {}
void QL_Chat_OnBlockUsers(const ChatUsers&) {}
void QL_Chat_OnLocalBlackList(const ChatUsers&) {}
void QL_Chat_OnBlockChanged() {}
void QL_Chat_OnEnterGroup(const std::string&, const std::string&, bool) {}
void QL_Chat_OnRequestGroupMembers(const ChatUsers&) {}
void QL_Chat_OnCreateRoom(const std::string&, const std::string&, int) {}
void QL_Chat_OnGetAllJoinedRoom(const std::vector<std::string>&) {}
void QL_Chat_OnChangeRoomTitle(const std::string&, const std::string&) {}
void QL_Chat_OnGetMemberOfRoom(const std::string&, const ChatUsers&) {}
void QL_Chat_OnJoinRoom(const std::string&, int) {}
void QL_Chat_OnInvitedJoinARoom(const std::string&, const std::string&, const std::string&) {}
void QL_Chat_OnLeaveRoom(const std::string&) {}
void QL_Chat_OnMemberLeaveRoom(const std::string&, const std::string&) {}
void QL_Chat_OnMemberJoinRoom(const std::string&, const std::string&) {}
void QL_Chat_OnTranslatorResult(bool, const std::string&, const std::string&, const std::string&) {}
void QL_Chat_OnRecordStatus(int, double) {}
void QL_Chat_OnRecordResult(bool, const std::string&, double) {}
