// Reads received chat messages. The body of a player's message is written by the sender's client, so it can't be trusted:
// what the server sends about the sender has priority, and all texts are cleaned and limited in length.
#include "Olympus/OlympusMsg.h"
#include "chat/Text.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/Chat.h"
#include "host/ChatCalls.h"
#include "host/Cjson.h"
#include "host/Log.h"

using zgame::ChatMessage;
using zgame::Cjson;

namespace {
// Long texts may take 1000 bytes. Names, and the short values read through Name, may take 100.
constexpr size_t kMostName = 100, kMostText = 1000;  // in bytes

// The readers get their values from the body through this function, or through Name, Number and
// ID, which build on it. So the cleaning and a limit apply to numbers and IDs too, before they are
// converted.
std::string Text(const Cjson& body, const char* key, size_t most = kMostText) {
  return Chat_CleanText(body.GetValueStr(key), most);
}
std::string Name(const Cjson& body, const char* key) { return Text(body, key, kMostName); }
int Number(const Cjson& body, const char* key) { return ToInt(Name(body, key)); }
int64_t ID(const Cjson& body, const char* key) { return ToInteger(Name(body, key)); }

// Asks only whether the keys exist. An empty value passes, which suits fields such as the alliance
// of a player who has none.
bool HasKeys(const Cjson& body, std::initializer_list<const char*> keys) {
  return std::ranges::all_of(keys, [&](const char* key) { return body.FindValue(key); });
}
// Stricter than HasKeys: it tests the cleaned text, so a value of which the cleaning leaves
// nothing counts as missing.
bool HasValues(const Cjson& body, std::initializer_list<const char*> keys) {
  return std::ranges::none_of(keys, [&](const char* key) { return Name(body, key).empty(); });
}

// If the server has sent the ID, name, alliance and server ID of the sender, these values are used instead of those in the
// body.
bool ReadSender(const Cjson& body, ChatMessage& message) {
  // The checks of the keys and of the ID come before the first assignment. So the sender is
  // unchanged when this returns false, and ReadNews relies on that.
  if (!HasValues(body, {"Name", "Uid", "Icon", "JID"}) || !HasKeys(body, {"AllianceID", "AllianceName"})) return false;
  zgame::ChatSender& sender = message.sender;
  if (sender.id && sender.id != ID(body, "Uid")) return false;  // the sender pretends to be another player
  if (!sender.id) {
    sender.id = ID(body, "Uid");
    sender.name = Name(body, "Name");
    sender.alliance = Name(body, "AllianceName");
    sender.server = Number(body, "ServerID");
  }
  sender.account = Name(body, "JID");
  sender.icon = Number(body, "Icon");
  sender.avatar = Text(body, "Avatar");
  sender.allianceID = Number(body, "AllianceID");
  sender.allianceRank = Number(body, "AllianceRank");
  sender.title = Number(body, "TitleRank");
  sender.personalTitle = Number(body, "PersonalTitleRank");
  sender.faithTitle = Number(body, "sender_faith_title_id");
  sender.god = Number(body, "GodID");
  sender.vip = Number(body, "VIP");
  // Looked up by the ID instead of read from the body, so this must follow the assignment of
  // sender.id.
  sender.isPresident = Olympus_Msg_CheckIsPresident(sender.id);
  return true;
}

// Parses "server#x#y".
bool ReadPlace(const std::string& text, zgame::SharedPlace& place) {
  // "3#120#45" gives server 3, x 120 and y 45. With fewer or more than three parts, `place` stays
  // untouched.
  const std::vector<std::string> parts = Split(text, '#');
  if (parts.size() != 3) return false;
  place.server = ToInt(parts[0]);
  place.x = ToInt(parts[1]);
  place.y = ToInt(parts[2]);
  return true;
}

bool ReadWords(const Cjson& body, ChatMessage& message) {
  message.text = Text(body, "Msg");
  return !message.text.empty() && ReadSender(body, message);
}

bool ReadSharedPlace(const Cjson& body, ChatMessage& message) {
  zgame::SharedPlace place;
  // Unlike in ReadWords, the words may be empty, but their key must exist. The place is parsed
  // into a local variable and reaches the message only when it is complete.
  if (!HasKeys(body, {"Msg"}) || !ReadPlace(Name(body, "ExpandData"), place)) return false;
  place.tile = {.tileType = Number(body, "TileType"),
                .CityOwner = Name(body, "CityOwner"),
                .Level = Number(body, "Level"),
                .EnemyID = Number(body, "EnemyID"),
                .ResType = Number(body, "ResType"),
                .MultiTextKey = Name(body, "MultiTextKey")};
  message.text = Text(body, "Msg");
  message.subject = std::move(place);
  return ReadSender(body, message);
}

// A mail is shared as "title#replay". The title may also contain "#".
bool ReadSharedMail(const Cjson& body, ChatMessage& message) {
  const std::string mail = Text(body, "ExpandData");
  // Searches from the end, because the replay follows the last "#": "Won # 1#88" gives the title
  // "Won # 1" and the replay 88.
  const size_t end = mail.rfind('#');
  if (!HasKeys(body, {"Msg"}) || end == mail.npos) return false;
  message.text = Text(body, "Msg");
  message.subject = zgame::SharedMail{mail.substr(0, end), ToInteger(std::string_view(mail).substr(end + 1))};
  return ReadSender(body, message);
}

bool ReadRally(const Cjson& body, ChatMessage& message) {
  if (!ReadSender(body, message)) return false;
  zgame::RallyCall rally;  // a normal rally if the type is missing
  if (HasValues(body, {"RallyType"})) rally = {Number(body, "RallyType"), Number(body, "RallyTargetLevel")};
  message.subject = rally;
  // The helper gets nothing but the message, so the sender and the subject must be set before this
  // call. An empty text rejects the message.
  message.text = Chat_Helper_GetRallyTextMessageString(message);
  return !message.text.empty();
}

bool ReadRecruitment(const Cjson& body, ChatMessage& message) {
  // ReadSender runs first, since the alliance that is checked after it may come from the body. A
  // recruiter without an alliance is rejected.
  if (!ReadSender(body, message) || !message.sender.allianceID || message.sender.alliance.empty()) return false;
  message.subject = zgame::Recruitment{Name(body, "Recruit_Alliance_Name")};
  message.text = GetGameTextChar("LC_CHAT_Forces_Alliance_recruit");
  // Checked when the message is already filled. So a reader that returns false may leave a
  // half-filled message, which the caller must not use.
  return HasValues(body, {"Recruit_Alliance_Name"});
}

bool ReadRedPacket(const Cjson& body, ChatMessage& message) {
  message.subject = zgame::RedPacketOffer{Name(body, "GiftID"), Name(body, "Img")};
  message.text = GetGameTextChar("LC_CHAT_package_Chat");
  return HasValues(body, {"GiftID", "Img"}) && ReadSender(body, message);
}

// Serves two kinds in kReaders. The subject holds just the number, so code that must tell them
// apart needs message.kind.
bool ReadInvitation(const Cjson& body, ChatMessage& message) {
  message.text = Text(body, "Msg");
  message.subject = zgame::TeamInvitation{ID(body, "ExpandData")};
  return HasValues(body, {"ExpandData"}) && ReadSender(body, message);
}

// A challenge for a faith title, or its new holder. Only the server sends this.
bool ReadTitleFight(const Cjson& body, ChatMessage& message) {
  if (!HasValues(body, {"faith_title_id", "faith_title_user_id", "faith_title_user_name", "faith_title_user_alliance_id",
                        "faith_title_god_id"}))
    return false;
  zgame::TitleFight news;
  news.what = Number(body, "faith_title_msg_type");
  news.title = Number(body, "faith_title_id");
  news.god = Number(body, "faith_title_god_id");
  news.holder = {ID(body, "faith_title_user_id"), Name(body, "faith_title_user_abbr"), Name(body, "faith_title_user_name"),
                 Number(body, "faith_title_user_alliance_id")};
  if (!ReadPlace(Name(body, "Position"), news.place)) return false;
  // Only a challenge has a second player. For other news the challenger keeps its default value,
  // so check `what` before using it.
  if (news.what == FAITH_TITLE_CHANNLENGE) {
    if (!HasValues(body, {"attacker_user_name", "attacker_user_id", "attacker_user_alliance"})) return false;
    news.challenger = {ID(body, "attacker_user_id"), Name(body, "attacker_user_abbr"), Name(body, "attacker_user_name"),
                       Number(body, "attacker_user_alliance")};
  }
  message.subject = std::move(news);
  // ReadSender isn't called here. The news appears under the game's own name for the system
  // instead of a player's.
  message.sender.name = GetGameTextChar("LC_MAIL_Mail_reports_player_system");
  message.translationStatus = MSG_TRANSLATE_DONE;
  message.text = Chat_Helper_GetFaithTitleTextMessageString(message);
  return !message.text.empty();
}

// Notifications from the server. They are valid without a sender, because some aren't about a player.
template <class Subject>
bool ReadNews(const Cjson& body, ChatMessage& message, Subject subject) {
  // If this fails, the sender stays as the server sent it and the news still counts. No text is
  // set here either.
  ReadSender(body, message);
  message.subject = std::move(subject);
  return true;
}
bool ReadSkillRelease(const Cjson& body, ChatMessage& message) {
  return ReadNews(body, message, zgame::SkillRelease{Number(body, "ReleaseSkillId")});
}
bool ReadFlowers(const Cjson& body, ChatMessage& message) {
  return ReadNews(body, message,
                  zgame::FlowerGift{Number(body, "ItemId"), Number(body, "ItemNum"), Name(body, "ReceiverName")});
}
bool ReadFlowerRank(const Cjson& body, ChatMessage& message) {
  return ReadNews(body, message, zgame::FlowerRank{Number(body, "RankType"), Name(body, "UserName")});
}
bool ReadInvader(const Cjson& body, ChatMessage& message) {
  return ReadNews(body, message, zgame::InvaderMove{ID(body, "AttackDelayMs")});
}
bool ReadVote(const Cjson& body, ChatMessage& message) { return ReadNews(body, message, std::monostate()); }

// Ties a kind to its reader. A new kind needs an entry in kReaders, and `true` at its end if
// players may send it: otherwise their messages are dropped.
struct Reader {
  int kind;
  bool (*read)(const Cjson&, ChatMessage&);
  bool byPlayers = false;  // false: only the server may send it
};
// The first match is used, so a kind should appear once. Several kinds may share a reader.
constexpr Reader kReaders[] = {
    {NORMAL_MESSAGE, ReadWords, true},
    {SHARE_POS_MESSAGE, ReadSharedPlace, true},
    {SHARE_MAIL_MESSAGE, ReadSharedMail, true},
    {RECRUIT_NTF, ReadRecruitment, true},
    {GROUP_ARENA_INVIDE_CHAT_NTF, ReadInvitation, true},
    {GROUP_MAN_AND_GOD_CHAT_NTF, ReadInvitation, true},
    {RED_BAG_CHAT_NTF, ReadRedPacket},
    {RALLY_CHAT_NTF, ReadRally},
    {FAITH_TITLE_MESSAGE, ReadTitleFight},
    {RELEASE_PRESIDENT_SKILL_MESSAGE, ReadSkillRelease},
    {RELEASE_GOD_SKILL_MESSAGE, ReadSkillRelease},
    {FLOWER_CHAT_NTF, ReadFlowers},
    {FLOWER_WHISPER_CHAT_NTF, ReadFlowers},
    {FLOWER_TITLE_CHAT_NTF, ReadFlowerRank},
    {REVENGE_INVADER_RELOCATE, ReadInvader},
    {NEW_ALLIANCE_VOTE_NTF, ReadVote},
};
}  // namespace

bool QL_Chat_ParseMessage(ChatMessage& message, bool live) {
  // A cheap look before parsing: bodies without a type are dropped without a log entry.
  if (message.body.find("\"type\"") == message.body.npos) return false;
  const Cjson body = Cjson::Create(message.body);
  if (!body) {
    zgame::Log("The body of a chat message isn't valid JSON");
    return false;
  }
  message.kind = Number(body, "type");
  if (!message.kind) return false;
  zgame::CChatManager& manager = Util_GetChatMananger();
  message.localID = live ? manager.GetLocalMessageID() : manager.GetLocalRoamingMessageID();
  const auto reader = std::ranges::find(kReaders, message.kind, &Reader::kind);
  if (reader == std::end(kReaders)) {
    zgame::Log("Unknown kind of chat message: " + std::to_string(message.kind));
    return false;
  }
  // Must be determined before the reader runs: ReadSender fills an ID of 0 from the body, and
  // after that the ID no longer tells whether the server named a player.
  const bool byPlayer = message.sender.id != 0;
  // ReadSender keeps the name and alliance that the server sent with an ID, so they are cleaned
  // here, with the same limit as those from the body.
  message.sender.name = Chat_CleanText(message.sender.name, kMostName);
  message.sender.alliance = Chat_CleanText(message.sender.alliance, kMostName);
  // If the server sent an ID such as 1001, a RALLY_CHAT_NTF is dropped before its reader runs.
  // With 0 it is read, and ReadSender takes the sender from the body.
  return (reader->byPlayers || !byPlayer) && reader->read(body, message);
}
