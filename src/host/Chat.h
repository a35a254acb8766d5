#pragma once
#include <deque>
#include <map>
#include <memory>
#include <set>

#include "host/Action.h"
#include "host/ChatMessage.h"

// The chat channels and their messages.
namespace zgame {

class CChatChannel;

// The callbacks of a channel. An empty one isn't called.
struct ChannelCalls {
  Name<CChatChannel&, ChatMessage&> arrived{};
  Name<CChatChannel&, int> latest{}, older{};  // responses to AskMessages and AskHistory; int: enChatRequestResult_...
  Name<const std::string&, const std::string&> deleted{};  // UID and text of the message
  Name<int, CChatChannel&, ChatMessage&> translated{};     // int: enTranslateResult_...
};

// A chat channel: public, a group, a room, or a conversation with one player. When a new message arrives, the oldest ones
// above the limit are deleted.
class CChatChannel {
 public:
  using NewMessage = Name<ChatMessage&>;

  CChatChannel(std::string key, int type, size_t most) : m_key(std::move(key)), m_type(type), m_most(most) {}
  const std::string& GetChannelKey() const { return m_key; }
  int GetType() const { return m_type; }

  struct Info {
    int64_t player = 0;  // the other player in a conversation
    std::string name;
    int icon = 0;
  };
  Info info;
  ChannelCalls calls;
  int unread = 0;
  int64_t lastUnread = 0;  // server time in ms when the last unread message was sent

  void SetNewMsgCallback(NewMessage call);  // adds a callback, or replaces the one with this name
  void RemoveNewMsgCallback(std::string_view name);
  void ClearCallBack();

  // Request the latest or older messages from the service. The response arrives in calls.latest or calls.older.
  void AskMessages();
  void AskHistory();
  std::vector<ChatMessage*> GetAskMsgData();  // the messages of the last response

  // Returns the latest messages, the oldest of them first.
  std::vector<ChatMessage*> GetLastChatMessage(size_t count);
  ChatMessage* GetLatestMessage() { return m_messages.empty() ? nullptr : &m_messages.back(); }
  ChatMessage* Find(std::string_view uid);
  void Translate(std::string_view uid, const std::string& language);

  // Called when the chat service has sent a new message, the response to a request, or the list of blocked players
  void Receive(ChatMessage message);
  void TakeAnswer(std::vector<ChatMessage> messages, bool older);  // an empty list: there are no more messages
  void DeleteMessagesOf(int64_t player);

 private:
  ChatMessage* Insert(ChatMessage message);  // null for a duplicate
  void Delete(size_t index);

  const std::string m_key;
  const int m_type;
  const size_t m_most;
  std::deque<ChatMessage> m_messages;
  std::vector<NewMessage> m_newMessage;
  std::set<int64_t> m_answered;  // the IDs of the messages in the last response
};

// The login data of the chat and translation services, and the settings of the red packets; -1: not received.
struct ChatProperties {
  std::string JID, Token, Nick, Host;
  int Port = 0;
  std::string TranslateUrl, TranslateToken;
  std::string CurBagImg;
  int CurBagDiamondCost = -1, CurBagConfigId = -1;
  int EventBagDiamondCost = -1, EventBagConfigId = -1, EventBagItemId = -1;
};

// The player's channels, the blocked players, and the login data of the chat.
class CChatManager {
 public:
  static CChatManager& GetInstance();

  std::shared_ptr<CChatChannel> GetChannelByChannelKey(std::string_view key) const;  // null if it doesn't exist
  std::shared_ptr<CChatChannel> AllocChatChannel(const std::string& key, int type,
                                                 size_t mostMessages);  // creates it, or returns the existing channel
  void DeleteChannelByChannelKey(std::string_view key);
  std::vector<std::shared_ptr<CChatChannel>> GetChannels() const;

  bool IsBlockUser(int64_t player) const { return m_blocked.contains(player); }
  void SetBlocked(std::set<int64_t> players);  // also deletes their messages
  void InitJoinedChatGrp(int kinds);           // joins all channels again; ignores `kinds` (CHANNEL_TYPE_... bits)

  int GetLocalMessageID() { return ++m_lastID; }
  int GetLocalRoamingMessageID() { return ++m_lastRoamingID; }
  void Reset();  // at logout: removes all channels and blocked players

  ChatProperties& GetProperty() { return m_properties; }

  // The tag of a public channel is its type as text, because there is only one public channel of each type.
  std::string GetPublicChannelTagByChannelID(std::string_view channelId) const;  // "" if there is no such public channel
  bool HasPublicChannel(std::string_view tag) const;

 private:
  std::map<std::string, std::shared_ptr<CChatChannel>, std::less<>> m_channels;
  std::set<int64_t> m_blocked;
  ChatProperties m_properties;
  int m_lastID = 0, m_lastRoamingID = 0;
};

}  // namespace zgame
