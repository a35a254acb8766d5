/*
 * Carries the chat over the game socket: requests go out as protobuf packets, and the server's
 * packets come back through handlers that are registered at program start. The token packet leads
 * to QL_Chat_DoLogin. Until Login has set m_loggedIn, room lists and new messages are dropped. New
 * messages go to QL_Chat_OnMessageReceived, while history is filtered here and handed to its
 * channel. Voice, search and similar calls only leave a note.
 */
#include "host/ChatService.h"

#include <algorithm>
#include <sstream>

#include "Enum/Cmd.h"
#include "host/Chat.h"
#include "host/ChatCalls.h"
#include "host/Log.h"
#include "host/Network.h"
#include "protobuf/chat3.pb.h"
#include "protobuf/chatservice.pb.h"
#include "protobuf/login.pb.h"

namespace zgame {
namespace {
// The "partial" form doesn't insist on required fields, so the callers below can set just the
// fields that a request needs.
void Send(int command, const google::protobuf::MessageLite& message) {
  ClientSink::GetInstance().sendStringPacket(command, message.SerializePartialAsString());
}

// Leaves a note with the name and the arguments of a call.
template <class... Arguments>
void NoteCall(const std::string& name, const Arguments&... arguments) {
  // The arguments follow the name, each after a space: NoteCall("SearchUser", "Kora", 0, 20)
  // leaves "SearchUser Kora 0 20".
  std::ostringstream line;
  line << name;
  ((line << ' ' << arguments), ...);
  Note(line.str());
}

// The packet type is deduced from the handler's parameter, so a command must be paired with a
// handler for the message that the server sends with it. Fields missing from the packet have their
// default values.
template <class Message>
void Register(int command, void (*handle)(const Message&)) {
  ClientSinkCallbackMgr::GetInstance().RegisterHostHandler(command, [=](std::string_view body) {
    Message message;
    message.ParsePartialFromArray(body.data(), static_cast<int>(body.size()));
    handle(message);
  });
}

// The body is copied unread, so kind, text and subject still have their defaults afterwards. The
// channel is a parameter because a history packet names it once for all its posts.
ChatMessage Read(const protocol::ChatPost& post, const std::string& channel) {
  ChatMessage message;
  message.channel = channel;
  message.id = post.id();
  message.sentAt = post.time();
  message.content = post.contenttype();
  message.body = post.body();
  message.sender.id = post.senderid();
  message.sender.name = post.sendername();
  message.sender.alliance = post.senderalliance();
  message.sender.server = post.senderserver();
  message.sender.icon = post.sendericon();
  return message;
}

// The login data must be stored before QL_Chat_DoLogin is called, because the login uses it.
void OnToken(const protocol::ProChatToken& token) {
  ChatProperties& service = CChatManager::GetInstance().GetProperty();
  service.JID = token.jid();
  service.Token = token.token();
  service.Nick = token.nick();
  service.Host = token.host();
  service.Port = token.port();
  service.TranslateUrl = token.translateurl();
  service.TranslateToken = token.translatetoken();
  QL_Chat_DoLogin();
}

// The list is taken as complete. If the player is in A and B and the list has B and C, A is left,
// and both B and C are entered, so Chat_Main_EnterChannel is also called for channels that were
// already there.
void OnRooms(const protocol::SyncChatRoomNtf& rooms) {
  if (!CQLChatSdkHandler::GetInstance().IsLoggedIn()) return;
  for (const auto& channel : CChatManager::GetInstance().GetChannels()) {
    const std::string key = channel->GetChannelKey();
    if (std::ranges::find(rooms.infolist(), key, &protocol::ChatRoomSimpleInfo::jid) == rooms.infolist().end())
      Chat_Main_LeaveChannel(key);
  }
  for (const protocol::ChatRoomSimpleInfo& room : rooms.infolist()) {
    QL_Chat_OnEnterGroup(room.jid(), room.groupname(), true);
    Chat_Main_EnterChannel(room.jid(), room.type(), room.groupname());
  }
}

void OnMessage(const protocol::ChatPost& post) {
  if (CQLChatSdkHandler::GetInstance().IsLoggedIn()) QL_Chat_OnMessageReceived(Read(post, post.channel()));
}

// Handles the answer to AskHistory. An answer for a channel that no longer exists is dropped. The
// body is parsed as not live, and messages that must not be shown or whose sender is blocked are
// left out.
void OnHistory(const protocol::ChatHistory& history) {
  const std::shared_ptr<CChatChannel> channel = CChatManager::GetInstance().GetChannelByChannelKey(history.channel());
  if (!channel) return;
  std::vector<ChatMessage> messages;
  for (const protocol::ChatPost& post : history.posts()) {
    ChatMessage message = Read(post, history.channel());
    if (QL_Chat_ParseMessage(message, false) && !CChatManager::GetInstance().IsBlockUser(message.sender.id))
      messages.push_back(std::move(message));
  }
  // None of these messages can be shown, for example because their senders are blocked. Requests the ones before them.
  if (messages.empty() && history.posts_size()) {
    // If posts 41 to 60 came for a request before 61 and all were left out, the next request is
    // for 20 messages before 41.
    const int64_t oldest = std::ranges::min(history.posts(), {}, &protocol::ChatPost::id).id();
    // The ID must get smaller with every repeated request, or the requests could go on forever. A
    // `before` of 0 stands for the latest messages and sets no limit. An oldest ID of 0 can't be
    // used, as it would request the latest messages again.
    if (oldest > 0 && (!history.before() || oldest < history.before()))
      return CQLChatSdkHandler::GetInstance().AskHistory(history.channel(), oldest, history.posts_size());
  }
  // Also reached with an empty list when there is nothing older to request, so the channel still
  // gets its answer. The flag tells it whether these are older messages or the latest ones.
  channel->TakeAnswer(std::move(messages), history.before() != 0);
}

// Each packet replaces the whole list of blocked players; it isn't merged with the previous one.
void OnBlocked(const protocol::SyncChatBlockNtf& list) {
  std::set<int64_t> players;
  for (const protocol::BlockUserInfo& player : list.infoes()) players.insert(player.uid());
  CChatManager::GetInstance().SetBlocked(std::move(players));
}

// This variable exists only for its initializer, which registers the handlers along with the
// program's other static variables.
const bool registered = [] {
  Register(CHAT_TOKEN_NTF, OnToken);
  Register(CHAT_ROOMS_NTF, OnRooms);
  Register(CHAT_MESSAGE_NTF, OnMessage);
  Register(CHAT_HISTORY_ACK, OnHistory);
  Register(CHAT_BLOCK_NTF, OnBlocked);
  return true;
}();
}  // namespace

CQLChatSdkHandler& CQLChatSdkHandler::GetInstance() {
  static CQLChatSdkHandler handler;
  return handler;
}

// Only the ID and the token are sent; the host and port aren't used for a connection. The player
// counts as logged in as soon as the request is out, so that the room list that follows isn't
// dropped by OnRooms.
void CQLChatSdkHandler::Login(const std::string& jid, const std::string& token, const std::string& nick,
                              const std::string& host, int port, const std::string& application, const std::string&,
                              const std::string& mode) {
  NoteCall("ChatLogin", jid, nick, host, port, application, mode);  // without the token and the key
  protocol::ProChatToken login;
  login.set_jid(jid);
  login.set_token(token);
  Send(CHAT_LOGIN_REQ, login);
  m_loggedIn = true;
}
// Nothing is sent. Room lists, new messages and read marks are ignored from now on.
void CQLChatSdkHandler::LoginOut() { m_loggedIn = false; }

// The sender's name and ID aren't sent, since receivers get those from the server.
void CQLChatSdkHandler::SendChatMessage(const ChatMessage& message) {
  protocol::ChatPost post;
  post.set_channel(message.channel);
  post.set_contenttype(message.content);
  post.set_body(message.body);
  Send(CHAT_SEND_REQ, post);
}
void CQLChatSdkHandler::CreateGroup(int roomID, const std::string& title) {
  protocol::GsCreateChatRoomReq room;
  room.set_roomid(roomID);
  room.set_groupname(title);
  Send(CHAT_CREATE_ROOM_REQ, room);
}
// Blocks or unblocks, depending on the flag. The local list changes only when OnBlocked receives a
// new one.
void CQLChatSdkHandler::Block(int64_t player, bool blocked) {
  protocol::SetChatBlockReq request;
  request.set_adduid(player);
  request.set_clientflag(blocked);
  Send(CHAT_BLOCK_REQ, request);
}
// The same command as in Block, but without a player.
void CQLChatSdkHandler::AskBlocked() { Send(CHAT_BLOCK_REQ, protocol::SetChatBlockReq()); }
// Uses a ChatPost as the request, with only the channel and the ID set.
void CQLChatSdkHandler::TellRead(const std::string& channel, int64_t id) {
  if (!m_loggedIn) return;
  protocol::ChatPost last;
  last.set_channel(channel);
  last.set_id(id);
  Send(CHAT_READ_REQ, last);
}
// Request and answer share the type ChatHistory; OnHistory reads `before` from the answer to tell
// which request it belongs to.
void CQLChatSdkHandler::AskHistory(const std::string& channel, int64_t before, int count) {
  protocol::ChatHistory request;
  request.set_channel(channel);
  request.set_before(before);
  request.set_count(count);
  Send(CHAT_HISTORY_REQ, request);
}

void CQLChatSdkHandler::SetWritePath(const std::string& folder) { NoteCall("SetWritePath", folder); }
void CQLChatSdkHandler::SetHistoryCleanup(int days, int count) { NoteCall("SetHistoryCleanup", days, count); }
void CQLChatSdkHandler::StartRecordAudio() { NoteCall("StartRecordAudio"); }
void CQLChatSdkHandler::StopRecordAudio() { NoteCall("StopRecordAudio"); }
void CQLChatSdkHandler::PlayAudio(const std::string& key) { NoteCall("PlayAudio", key); }
void CQLChatSdkHandler::StopAudio() { NoteCall("StopAudio"); }
void CQLChatSdkHandler::RequestGroupMembers(const std::string& group) { NoteCall("RequestGroupMembers", group); }
void CQLChatSdkHandler::FollowUser(const std::string& jid) { NoteCall("FollowUser", jid); }
void CQLChatSdkHandler::UnFollowUser(const std::string& jid) { NoteCall("UnFollowUser", jid); }
void CQLChatSdkHandler::AckFollow(const std::string& jid, bool agree) { NoteCall("AckFollow", jid, agree); }
void CQLChatSdkHandler::RequestRosters() { NoteCall("RequestRosters"); }
void CQLChatSdkHandler::RenameNotify() { NoteCall("RenameNotify"); }
void CQLChatSdkHandler::SearchUser(const std::string& name, int offset, int count) {
  NoteCall("SearchUser", name, offset, count);
}
void CQLChatSdkHandler::GetP2GMessageHistory(const std::string& begin, const std::string& end, const std::string& jid,
                                             int index, int count) {
  NoteCall("GetP2GMessageHistory", begin, end, jid, index, count);
}
void CQLChatSdkHandler::GetPersonalHistory(const std::string& jid, const std::string& begin, const std::string& end,
                                           int index, int count) {
  NoteCall("GetPersonalHistory", jid, begin, end, index, count);
}
void CQLChatSdkHandler::GetLocalHistory(const std::string& jid, const std::string& chatType, int64_t lastID, int count) {
  NoteCall("GetLocalHistory", jid, chatType, lastID, count);
}
// The key has no parameter name and stays out of the note.
void CQLChatSdkHandler::SetGoogleTranslateApiKey(const std::string&) { NoteCall("SetGoogleTranslateApiKey"); }
// The text and the user data are left out of the note.
void CQLChatSdkHandler::TranslatorTxt(const std::string& from, const std::string& to, const std::string&,
                                      const std::string&) {
  NoteCall("TranslatorTxt", from, to);
}
void CQLChatSdkHandler::SetDebugLogLevel(int level) { NoteCall("SetDebugLogLevel", level); }
void CQLChatSdkHandler::ping_server(const std::string& jid) { NoteCall("ping_server", jid); }

}  // namespace zgame
