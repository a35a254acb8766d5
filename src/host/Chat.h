#pragma once
#include <deque>
#include <map>
#include <memory>
#include <set>

#include "host/Action.h"
#include "host/ChatMessage.h"

namespace zgame {

class CChatChannel;

// What a channel calls when something happens in it. An empty name clears that call.
struct ChannelCalls {
  Name<CChatChannel&, ChatMessage&> arrived{};
  Name<CChatChannel&, int> latest{}, older{};              // requests have been answered: an enChatRequestResult_
  Name<const std::string&, const std::string&> deleted{};  // a message's UID and text
  Name<int, CChatChannel&, ChatMessage&> translated{};     // an enTranslateResult_
};

// One chat: a public channel, a group, a room, or a conversation with one player. It keeps its last messages.
class CChatChannel {
 public:
  using NewMessage = Name<ChatMessage&>;

  CChatChannel(std::string key, int type, size_t most) : m_key(std::move(key)), m_type(type), m_most(most) {}
  const std::string& GetChannelKey() const { return m_key; }
  int GetType() const { return m_type; }

  struct Info {
    int64_t player = 0;  // the partner of a conversation
    std::string name;
    int icon = 0;
  };
  Info info;
  ChannelCalls calls;
  int unread = 0;
  int64_t lastUnread = 0;  // when that one was sent

  void SetNewMsgCallback(NewMessage call);  // adds one
  void RemoveNewMsgCallback(std::string_view name);
  void ClearCallBack();

  // Ask the service, which answers by calls.latest or calls.older.
  void AskMessages();
  void AskHistory();
  std::vector<ChatMessage*> GetAskMsgData();  // of the last answer

  // Messages are told the oldest first.
  std::vector<ChatMessage*> GetLastChatMessage(size_t count);
  ChatMessage* GetLatestMessage() { return m_messages.empty() ? nullptr : &m_messages.back(); }
  ChatMessage* Find(std::string_view uid);
  void Translate(std::string_view uid, const std::string& language);

  // For the service's client
  void Receive(ChatMessage message);
  void TakeAnswer(std::vector<ChatMessage> messages, bool older);  // none: there are no more
  void DeleteMessagesOf(int64_t player);

 private:
  ChatMessage* Insert(ChatMessage message);  // null: it is known already
  void Delete(size_t index);

  const std::string m_key;
  const int m_type;
  const size_t m_most;
  std::deque<ChatMessage> m_messages;
  std::vector<NewMessage> m_newMessage;
  std::set<int64_t> m_answered;  // the messages of the last answer
};

// What the server has told about the chat service, and what a red packet costs (-1: not told).
struct ChatProperties {
  std::string JID, Token, Nick, Host;
  int Port = 0;
  std::string TranslateUrl, TranslateToken;
  std::string CurBagImg;
  int CurBagDiamondCost = -1, CurBagConfigId = -1;
  int EventBagDiamondCost = -1, EventBagConfigId = -1, EventBagItemId = -1;
};

// The channels and everything else that the host keeps for the chat.
class CChatManager {
 public:
  static CChatManager& GetInstance();

  std::shared_ptr<CChatChannel> GetChannelByChannelKey(std::string_view key) const;  // null when there is none
  std::shared_ptr<CChatChannel> AllocChatChannel(const std::string& key, int type,
                                                 size_t mostMessages);  // or the one there is
  void DeleteChannelByChannelKey(std::string_view key);
  std::vector<std::shared_ptr<CChatChannel>> GetChannels() const;

  bool IsBlockUser(int64_t player) const { return m_blocked.contains(player); }
  void SetBlocked(std::set<int64_t> players);  // their messages go
  void InitJoinedChatGrp(int kinds);           // joins them again: CHANNEL_TYPE_ bits

  int GetLocalMessageID() { return ++m_lastID; }
  int GetLocalRoamingMessageID() { return ++m_lastRoamingID; }
  void Reset();  // at logout: all channels go

  ChatProperties& GetProperty() { return m_properties; }

  // A public channel's tag is its type as a text: there is one of each.
  std::string GetPublicChannelTagByChannelID(std::string_view channelId) const;  // "" for a channel that doesn't exist
  bool HasPublicChannel(std::string_view tag) const;

 private:
  std::map<std::string, std::shared_ptr<CChatChannel>, std::less<>> m_channels;
  std::set<int64_t> m_blocked;
  ChatProperties m_properties;
  int m_lastID = 0, m_lastRoamingID = 0;
};

}  // namespace zgame
