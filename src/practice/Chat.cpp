// The chat service: public channels, groups and private conversations. The ally, a computer player, replies to messages.
#include "practice/Chat.h"

#include "Enum/Chat.h"
#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "host/Cjson.h"
#include "host/Clock.h"
#include "practice/Misc.h"
#include "practice/Session.h"
#include "protobuf/chat3.pb.h"
#include "protobuf/login.pb.h"

namespace practice {

// A field added to one of these three types must be named in its list too, or KEEP_ALL doesn't see
// it.
static void Keep(Saved& saved, Room& room) { KEEP_ALL(saved, room, type, title, posts, lastID, heard); }
static void Keep(Saved& saved, Reply& reply) { KEEP_ALL(saved, reply, time, room, to, words); }
static void Keep(Saved& saved, Rooms& rooms) { KEEP_ALL(saved, rooms, byKey, replies, blocked, lastMessages, mutedUntil); }
Rooms& RoomsOf(World& world) { return world.records.Of<Rooms>("rooms"); }

namespace {
constexpr int64_t kAnswerDelay = 1500;
constexpr char kDomain[] = "chat.practice", kNews[] = "news@chat.practice", kUser[] = "gateway|vrh|";
constexpr size_t kMostPosts = 500, kMostBytes = 8000;
constexpr size_t kMostInBurst = 10;  // messages within kBurstTime; more of them mute the player
constexpr int64_t kBurstTime = 10000, kMuteTime = 60000;

std::string Address(const std::string& name) { return name + "@" + kDomain; }
std::string JID(int64_t player) { return Address(kUser + std::to_string(player)); }
int64_t PlayerOf(const std::string& jid) {
  // Skips the prefix without its terminating zero, and strtoll stops at the "@". An address
  // without the prefix gives 0, which callers take to mean that the channel isn't a private
  // conversation.
  return jid.starts_with(kUser) ? std::strtoll(jid.c_str() + sizeof kUser - 1, nullptr, 10) : 0;
}
// The smaller ID comes first, so both players reach the same room: 7 and 3 give "3|7", whoever
// writes. The bar marks a key as private, and ChannelFor and CanRead look for it.
std::string Conversation(int64_t one, int64_t other) {
  return std::to_string(std::min(one, other)) + "|" + std::to_string(std::max(one, other));
}

// Depends on the order of the channel types: those up to CHAT_CHANNEL_TYPE_PARLIAMENT are public,
// and news is added by name. EnterChat doesn't send the unread posts of public rooms.
bool IsPublic(int type) { return type <= CHAT_CHANNEL_TYPE_PARLIAMENT || type == CHAT_CHANNEL_TYPE_NEWS; }

// Returns the rooms of the city's kingdom and of the player's faith and alliance, and those that are open to all, by key.
// Private conversations aren't included.
std::map<std::string, Room*> RoomsOfPlayer(Session& session) {
  const protocol::UserInfo& user = session.role->user;
  auto& rooms = RoomsOf(session.practice.world).byKey;
  std::map<std::string, Room*> own;
  const auto add = [&](const std::string& key, int type, const std::string& title) {
    // Creates the room on first use. The type and title are written again on each call, so a room
    // follows a changed alliance name.
    Room& room = rooms[key];
    room.type = type;
    room.title = title;
    own[key] = &room;
  };
  add(Address("world" + std::to_string(user.locationserverid())), CHAT_CHANNEL_TYPE_WORLD, "World");
  if (const int god = session.role->god) add(Address("faith" + std::to_string(god)), CHAT_CHANNEL_TYPE_PARLIAMENT, "Faith");
  add(kNews, CHAT_CHANNEL_TYPE_NEWS, "News");
  if (const int alliance = user.alliance().allianceid())
    add(Address("alliance" + std::to_string(alliance)), CHAT_CHANNEL_TYPE_CLUB, user.alliance().name());
  add(Address("neighbours"), CHAT_CHANNEL_TYPE_GROUP, "Neighbours");
  for (auto& [key, room] : rooms)
    if (room.type == CHAT_CHANNEL_TYPE_CHAT_ROOM) own[key] = &room;
  return own;
}

// Returns the address of a room's channel for this player. For a private conversation, this is the other player's address.
std::string ChannelFor(const std::string& room, int64_t player) {
  // A key without a bar is already the channel's address. For "3|7", player 3 gets the address of
  // player 7 and the reverse, so one stored room appears under a different channel to each side.
  const size_t bar = room.find('|');
  if (bar == room.npos) return room;
  const int64_t one = std::strtoll(room.c_str(), nullptr, 10), other = std::strtoll(room.c_str() + bar + 1, nullptr, 10);
  return JID(one == player ? other : one);
}

bool CanRead(Session& session, const std::string& room) {
  // Access to shared rooms is worked out anew on each call, so a player who changes alliance loses
  // the old channel and gains the new one.
  if (room.find('|') == room.npos) return RoomsOfPlayer(session).contains(room);
  const std::string own = std::to_string(session.role->user.id());
  // The bar belongs to the comparison. Without it, player 7 would also match "3|17".
  return room.starts_with(own + "|") || room.ends_with("|" + own);
}

void Deliver(Session& session, const std::string& key, protocol::ChatPost post) {
  const int64_t player = session.role->user.id();
  // A post from a blocked sender is withheld at this point, but it has already been stored in the
  // room.
  if (RoomsOf(session.practice.world).blocked[player].contains(post.senderid())) return;
  // The post is a parameter by value, so each receiver gets his own channel in it and the stored
  // post stays unchanged.
  post.set_channel(ChannelFor(key, player));
  session.Send(CHAT_MESSAGE_NTF, post);
}

void AddPost(Practice& practice, const std::string& key, const protocol::UserInfo& sender, const std::string& body,
             const std::string& content = "TXT") {
  Room& room = RoomsOf(practice.world).byKey[key];
  protocol::ChatPost post;
  // IDs grow within a room and aren't reused when old posts are dropped. MarkRead and SendHistory
  // compare them, so they must not start again.
  post.set_id(++room.lastID);
  post.set_time(zgame::DeviceTime());
  post.set_senderid(sender.id());
  post.set_sendername(sender.name());
  post.set_senderalliance(sender.alliance().abbr());
  post.set_senderserver(sender.homeserverid());
  post.set_sendericon(sender.icon());
  post.set_contenttype(content);
  post.set_body(body);
  room.posts.push_back(post);
  // One post is added per call, so removing the oldest one is enough to hold the limit: the 501st
  // post pushes out the first.
  if (room.posts.size() > kMostPosts) room.posts.erase(room.posts.begin());
  // The sender's own session gets the post as well, since no one who can read the room is left out
  // except by a block.
  for (const auto& session : practice.sessions())
    if (session->role && CanRead(*session, key)) Deliver(*session, key, post);
}

protocol::UserInfo Ally() {
  protocol::UserInfo ally;
  ally.set_id(kAlly.id);
  ally.set_name(kAlly.name);
  ally.set_icon(kAlly.icon);
  ally.set_homeserverid(World::kServers[0]);
  ally.mutable_alliance()->set_allianceid(kAlly.alliance);
  ally.mutable_alliance()->set_abbr(kAlly.abbreviation);
  return ally;
}
// Returns the JSON text of a message. If it names a place ("server#x#y"), the reader can jump there.
std::string Body(const protocol::UserInfo& sender, const std::string& words, const std::string& place = "") {
  zgame::Cjson body = zgame::Cjson::Create();
  body.SetValueStr("type", std::to_string(place.empty() ? NORMAL_MESSAGE : SHARE_POS_MESSAGE));
  if (!place.empty()) body.SetValueStr("ExpandData", place);
  body.SetValueStr("JID", JID(sender.id()));
  body.SetValueStr("Name", sender.name());
  body.SetValueStr("Uid", std::to_string(sender.id()));
  body.SetValueStr("Icon", std::to_string(sender.icon()));
  body.SetValueStr("Msg", words);
  body.SetValueStr("AllianceID", std::to_string(sender.alliance().allianceid()));
  body.SetValueStr("AllianceName", sender.alliance().abbr());
  return body.toString();
}

std::string AnswerTo(const protocol::UserInfo& player, const std::string& body) {
  const zgame::Cjson message = zgame::Cjson::Create(body);
  const std::string words = message.GetValueStr("Msg");
  // Checked before the words, so a shared place gets this reply even if its text has a question
  // mark.
  if (message.GetValueInt("type") == SHARE_POS_MESSAGE) return "I see it. My army is on its way.";
  if (message.GetValueInt("type") != NORMAL_MESSAGE) return "Thank you, I will look at it.";
  if (words.find('?') != words.npos) return "Good question. Let us ask the others <3>";
  return "Hello, " + player.name() + "! <1>";
}

// The ally replies to messages that are sent to him, to the alliance's channel or to the group of neighbors.
void ScheduleAllyReply(Session& session, const std::string& key, const std::string& body) {
  Rooms& rooms = RoomsOf(session.practice.world);
  // The room must exist, or at() throws. PostAsPlayer ensures this by calling AddPost first.
  const int type = rooms.byKey.at(key).type;
  // Conversation puts the smaller ID first, so this test relies on the ally's ID being below the
  // player's.
  const bool isToAlly = key.starts_with(std::to_string(kAlly.id) + "|");
  if (!isToAlly && type != CHAT_CHANNEL_TYPE_CLUB && type != CHAT_CHANNEL_TYPE_GROUP) return;
  // The delay is the same for all replies, so appending keeps them in order of time. SendReplies
  // counts on that when it looks at just the front.
  rooms.replies.push_back(
      {zgame::DeviceTime() + kAnswerDelay, key, session.role->user.id(), AnswerTo(session.role->user, body)});
}
void SendReplies(Session& session) {
  std::vector<Reply>& replies = RoomsOf(session.practice.world).replies;
  while (!replies.empty() && replies.front().time <= zgame::DeviceTime()) {
    // Copied because the erase below destroys the original. The queue belongs to the world, so
    // removing the reply before posting also keeps another session from sending it again.
    const Reply reply = replies.front();
    replies.erase(replies.begin());
    AddPost(session.practice, reply.room, Ally(), Body(Ally(), reply.words));
  }
}

// Returns whether the player isn't muted. A message that exceeds the limit mutes him, but is still sent.
bool MaySpeak(Session& session) {
  Rooms& rooms = RoomsOf(session.practice.world);
  const int64_t player = session.role->user.id(), now = zgame::DeviceTime();
  if (rooms.mutedUntil[player] > now) return false;
  std::vector<int64_t>& last = rooms.lastMessages[player];
  // Forgets messages that are older than the burst time. At time 25000, those sent before 15000 no
  // longer count.
  std::erase_if(last, [now](int64_t time) { return time + kBurstTime < now; });
  last.push_back(now);
  // The current message is already in the list, so the eleventh within ten seconds starts the
  // mute. SendMisc then tells the player when it ends, using the function that is registered with
  // Misc_On below.
  if (last.size() > kMostInBurst) {
    rooms.mutedUntil[player] = now + kMuteTime;
    SendMisc(session);
  }
  return true;
}

// Posts the news: how a second player can join this server, whose address changes with each start, and which kingdoms have
// room.
void PostNews(Session& session) {
  const std::string full = session.practice.portalAddress();  // "http://127.0.0.1:1234/"
  const std::string address = full.substr(7, full.size() - 8);
  std::vector<protocol::ChatPost>& posts = RoomsOf(session.practice.world).byKey[kNews].posts;
  // News with the current address was posted since this start, so there is nothing to do.
  // Otherwise the old posts name an address that is no longer valid and are cleared. The room's
  // last ID stays, so the new posts count as newer.
  if (std::ranges::any_of(posts, [&](const auto& post) { return post.body().find(address) != std::string::npos; })) return;
  posts.clear();
  protocol::UserInfo newsSender;  // has no user ID, so nobody can reply
  newsSender.set_name("Herald");
  const std::string words =
      "This world has room for more lords. Another player can join if the game is started with: --portal " + address;
  // The post itself has an empty sender with ID 0. The Herald's name appears just in the body.
  AddPost(session.practice, kNews, protocol::UserInfo(), Body(newsSender, words));
  for (const int server : World::kServers)
    AddPost(session.practice, kNews, protocol::UserInfo(),
            Body(newsSender, "Kingdom " + std::to_string(server) + " has room for your city.",
                 std::to_string(server) + "#230#200"));
}

void PostAsPlayer(Session& session, const std::string& key, const std::string& body, const std::string& content) {
  // The size is checked first, so a message that is too long doesn't count toward the mute. Either
  // way it is dropped without an answer.
  if (body.size() > kMostBytes || !MaySpeak(session)) return;
  AddPost(session.practice, key, session.role->user, body, content);
  ScheduleAllyReply(session, key, body);
}
void Post(Session& session, const protocol::ChatPost& post) {
  // RoomsOfPlayer has no private conversations, so a post addressed to another player is ignored
  // here and has to come through Whisper.
  if (RoomsOfPlayer(session).contains(post.channel()))
    PostAsPlayer(session, post.channel(), post.body(), post.contenttype());
}
void Whisper(Session& session, const protocol::WhisperMsg& whisper) {
  const int64_t to = whisper.reciever().userid(), from = session.role->user.id();
  // The receiver must be another player, either one of the lords that LordOf finds or somebody
  // with a role in this world.
  if (to == from || (!LordOf(to) && !session.practice.world.roles.contains(to)))
    return session.Acknowledge(SEND_WHISPER_REQ, ErrorCode::USER_ID_ERROR, "There is no such lord.");
  const std::string key = Conversation(from, to);
  // Creates the conversation if needed. The type must be set before posting, because
  // ScheduleAllyReply reads it, and EnterChat later finds private rooms by it.
  RoomsOf(session.practice.world).byKey[key].type = CHAT_CHANNEL_TYPE_PRIVATE;
  PostAsPlayer(session, key, whisper.content(), "TXT");
}

void SendHistory(Session& session, const protocol::ChatHistory& request) {
  const int64_t partner = PlayerOf(request.channel());
  // The game names a private channel by the other player's address, while the room is stored under
  // the key of both.
  const std::string key = partner ? Conversation(session.role->user.id(), partner) : request.channel();
  protocol::ChatHistory answer;
  answer.set_channel(request.channel());
  answer.set_before(request.before());
  // Uses find so that asking for an unknown channel doesn't create a room. The answer is then sent
  // without posts.
  const auto room = RoomsOf(session.practice.world).byKey.find(key);
  if (room != RoomsOf(session.practice.world).byKey.end() && CanRead(session, key)) {
    const auto& posts = room->second.posts;
    // Goes from the newest post backward until the requested count is reached. With IDs up to 50,
    // before 31 and a count of 10, it returns 30 down to 21. A before of 0 starts at the newest.
    for (auto post = posts.rbegin(); post != posts.rend() && answer.posts_size() < request.count(); ++post)
      if (!request.before() || post->id() < request.before()) *answer.add_posts() = *post;
  }
  session.Send(CHAT_HISTORY_ACK, answer);
}

void SendBlocked(Session& session) {
  protocol::SyncChatBlockNtf list;
  for (const int64_t player : RoomsOf(session.practice.world).blocked[session.role->user.id()])
    list.add_infoes()->set_uid(player);
  session.Send(CHAT_BLOCK_NTF, list);
}
void Block(Session& session, const protocol::SetChatBlockReq& request) {
  std::set<int64_t>& blocked = RoomsOf(session.practice.world).blocked[session.role->user.id()];
  // The flag decides between blocking and unblocking. Repeating either changes nothing, and the
  // full list is sent back in any case.
  if (request.clientflag()) blocked.insert(request.adduid());
  else blocked.erase(request.adduid());
  SendBlocked(session);
}

// Sends the player's channels, and the unread messages of those that aren't public.
void EnterChat(Session& session) {
  SendBlocked(session);
  const int64_t player = session.role->user.id();
  Rooms& rooms = RoomsOf(session.practice.world);
  PostNews(session);
  // Creates the conversation with the ally, so that it is listed even before anybody has written
  // in it.
  rooms.byKey[Conversation(kAlly.id, player)].type = CHAT_CHANNEL_TYPE_PRIVATE;
  std::map<std::string, Room*> own = RoomsOfPlayer(session);
  for (auto& [key, room] : rooms.byKey)
    if (room.type == CHAT_CHANNEL_TYPE_PRIVATE && CanRead(session, key)) own[key] = &room;

  protocol::SyncChatRoomNtf list;
  for (const auto& [key, room] : own) {
    const std::string channel = ChannelFor(key, player);
    const int64_t partner = PlayerOf(channel);
    protocol::ChatRoomSimpleInfo& entry = *list.add_infolist();
    entry.set_jid(channel);
    entry.set_type(room->type);
    // Private rooms have no title of their own, so the partner's name is shown instead.
    entry.set_groupname(partner ? UserOf(session.practice.world, partner).name() : room->title);
  }
  session.Send(CHAT_ROOMS_NTF, list);
  for (const auto& [key, room] : own) {
    // Public channels are skipped, so their earlier posts reach the player through SendHistory.
    if (IsPublic(room->type)) continue;
    for (const protocol::ChatPost& post : room->posts)
      if (post.id() > room->heard[player] && post.senderid() != player) Deliver(session, key, post);
  }
}

void MarkRead(Session& session, const protocol::ChatPost& last) {
  const int64_t player = session.role->user.id(), partner = PlayerOf(last.channel());
  const std::string key = partner ? Conversation(player, partner) : last.channel();
  if (!CanRead(session, key)) return;
  int64_t& heard = RoomsOf(session.practice.world).byKey[key].heard[player];
  // The mark never moves back: if 20 is stored and a late message reports 15, it stays 20.
  // EnterChat would otherwise send posts 16 to 20 again.
  heard = std::max(heard, last.id());
}

void CreateRoom(Session& session, const protocol::GsCreateChatRoomReq& request) {
  // The key comes from the requested ID, so a second request with the same ID renames the existing
  // room and keeps its posts.
  Room& room = RoomsOf(session.practice.world).byKey[Address("room" + std::to_string(request.roomid()))];
  room.type = CHAT_CHANNEL_TYPE_CHAT_ROOM;
  room.title = request.groupname();
  // Such a room is open to all, so everybody who is logged in gets a new list of channels, along
  // with any unread messages.
  for (const auto& other : session.practice.sessions())
    if (other->role) EnterChat(*other);
}
}  // namespace

void SendChatToken(Session& session) {
  protocol::ProChatToken token;
  token.set_host(kDomain);
  token.set_jid(JID(session.role->user.id()));
  token.set_nick(session.role->user.name());
  // The portal's address ends with a slash, so the path is appended directly.
  token.set_translateurl(session.practice.portalAddress() + "translate");
  session.Send(CHAT_TOKEN_NTF, token);
}

ANSWERS(Chat) {
  // Adds the end of the mute to the player's SyncMisc message. It is a time, not a duration, and a
  // time in the past means that he may speak.
  Misc_On([](Session& session, protocol::SyncMisc& misc) {
    misc.set_muteexpiredms(RoomsOf(session.practice.world).mutedUntil[session.role->user.id()]);
  });
  answers.Add(CHAT_LOGIN_REQ, &EnterChat);
  answers.Add(CHAT_SEND_REQ, &Post);
  answers.Add(SEND_WHISPER_REQ, &Whisper);
  answers.Add(CHAT_HISTORY_REQ, &SendHistory);
  answers.Add(CHAT_BLOCK_REQ, &Block);
  answers.Add(CHAT_READ_REQ, &MarkRead);
  answers.Add(CHAT_CREATE_ROOM_REQ, &CreateRoom);
  for (const int noted : {WORLD_CHAT_REQ, ALLIANCE_CHAT_REQ, SEND_CHAT_ROOM_PUSH_MESSAGE_REQ})
    answers.Add(
        noted, +[](Session&) {});  // no response: the game sends them for tasks and push notifications
  answers.atLogin.push_back(&SendChatToken);
  answers.everyFrame.push_back(&SendReplies);
}

}  // namespace practice
