/*
 * Keeps the player's chat channels and reports changes in them through callbacks. The manager
 * holds the channels by key, and each channel holds its messages in sorted order. AskMessages and
 * AskHistory only send a request; the response comes in through TakeAnswer, which stores the
 * messages before its callback runs, so GetAskMsgData can be used there. New messages come in
 * through Receive, which also applies the limit. The message pointers handed out point into the
 * channel's deque, so don't keep them across later insertions or deletions.
 */
#include "host/Chat.h"

#include "Enum/Chat.h"
#include "host/ChatCalls.h"
#include "host/ChatService.h"
#include "host/Kept.h"
#include "host/Translate.h"

namespace zgame {
namespace {
constexpr int kHistoryCount = 30;  // messages per request
constexpr double kTranslationSeconds = 20;

std::string PublicTag(const CChatChannel& channel) {
  const int type = channel.GetType();
  // Relies on the order of the enumerators: any type with a value from WORLD to PARLIAMENT counts
  // as public. Other types get an empty tag.
  const bool isPublic =
      (type >= CHAT_CHANNEL_TYPE_WORLD && type <= CHAT_CHANNEL_TYPE_PARLIAMENT) || type == CHAT_CHANNEL_TYPE_NEWS;
  return isPublic ? std::to_string(type) : "";
}
}  // namespace

void CChatChannel::SetNewMsgCallback(NewMessage call) {
  // Removing the old callback first keeps names unique; a replaced callback moves to the end of
  // the calling order.
  RemoveNewMsgCallback(call.text);
  m_newMessage.push_back(call);
}
void CChatChannel::RemoveNewMsgCallback(std::string_view name) {
  std::erase_if(m_newMessage, [&](const NewMessage& call) { return call.text == name; });
}
void CChatChannel::ClearCallBack() {
  calls = {};
  m_newMessage.clear();
}

void CChatChannel::AskMessages() { CQLChatSdkHandler::GetInstance().AskHistory(m_key, 0, kHistoryCount); }
// In an empty channel, requests the messages before the highest ID. The response to ID 0 would count as the latest messages,
// and the player wouldn't see that there are no more.
void CChatChannel::AskHistory() {
  // Finds the earliest message with a positive ID. With the IDs 0, 40 and 41, the request asks for
  // messages before 40. If no ID is positive, INT64_MAX is sent.
  const auto oldest = std::ranges::find_if(m_messages, [](const ChatMessage& message) { return message.id > 0; });
  CQLChatSdkHandler::GetInstance().AskHistory(m_key, oldest == m_messages.end() ? INT64_MAX : oldest->id, kHistoryCount);
}

std::vector<ChatMessage*> CChatChannel::GetAskMsgData() {
  std::vector<ChatMessage*> messages;
  for (ChatMessage& message : m_messages)
    if (m_answered.contains(message.id)) messages.push_back(&message);
  return messages;
}
std::vector<ChatMessage*> CChatChannel::GetLastChatMessage(size_t count) {
  std::vector<ChatMessage*> messages;
  // The minimum keeps the unsigned subtraction from wrapping: of 5 messages, a count of 3 starts
  // at index 2, and a count of 10 at index 0.
  for (size_t i = m_messages.size() - std::min(count, m_messages.size()); i < m_messages.size(); ++i)
    messages.push_back(&m_messages[i]);
  return messages;
}

ChatMessage* CChatChannel::Find(std::string_view uid) {
  const auto found =
      std::find_if(m_messages.rbegin(), m_messages.rend(), [&](const ChatMessage& message) { return message.uid() == uid; });
  return found == m_messages.rend() ? nullptr : &*found;
}

void CChatChannel::Translate(std::string_view uid, const std::string& language) {
  ChatMessage* message = Find(uid);
  if (!message) return;
  EncodeMessageDataEmojiValueForTranslation(*message);
  // Captures the key and the UID instead of pointers, because the channel or message may be gone
  // when the result arrives. The callback also runs after a failure, but then no translation is
  // stored.
  const auto ended = [key = m_key, id = message->uid()](const std::string& translated, int status) {
    const std::shared_ptr<CChatChannel> channel = CChatManager::GetInstance().GetChannelByChannelKey(key);
    ChatMessage* asked = channel ? channel->Find(id) : nullptr;
    if (!asked) return;  // the message or its channel was deleted meanwhile
    if (status == enTranslateResult_Success) DecodeMessageDataEmojiValueForTranslation(translated, *asked);
    channel->calls.translated(status, *channel, *asked);
  };
  CTranslatePool::GetInstance().Translate(message->encoded, language, kTranslationSeconds, ended);
}

// Inserts a message. The messages are sorted by time and then by ID. Returns null for a duplicate.
ChatMessage* CChatChannel::Insert(ChatMessage message) {
  const auto place = [](const ChatMessage& one) { return std::pair(one.sentAt, one.id); };
  // Finds the place after all entries that aren't greater, so an equal one can only be directly
  // before it. With (100, 7) and (200, 8) stored, (100, 9) goes between them, and another (100, 7)
  // is rejected.
  const auto at = std::ranges::upper_bound(m_messages, place(message), {}, place);
  if (at != m_messages.begin() && place(*std::prev(at)) == place(message)) return nullptr;
  return &*m_messages.insert(at, std::move(message));
}

void CChatChannel::Delete(size_t index) {
  // Moved out first, since the callback needs the UID and text once the message has left the list.
  const ChatMessage gone = std::move(m_messages[index]);
  m_messages.erase(m_messages.begin() + static_cast<ptrdiff_t>(index));
  calls.deleted(gone.uid(), gone.text);
}
void CChatChannel::DeleteMessagesOf(int64_t player) {
  if (info.player == player) unread = 0;
  // Runs backward so that a deletion doesn't shift the messages still to be checked.
  for (size_t i = m_messages.size(); i-- > 0;)
    if (m_messages[i].sender.id == player) Delete(i);
}

void CChatChannel::Receive(ChatMessage message) {
  ChatMessage* arrived = Insert(std::move(message));
  if (!arrived) return;
  // Deletes the oldest messages above the limit, including those that AskHistory has loaded.
  while (m_messages.size() > m_most && arrived != &m_messages.front()) Delete(0);
  // The new message is the oldest one: it came too late to be shown, so it is dropped without a callback.
  if (m_messages.size() > m_most) return m_messages.pop_front();
  calls.arrived(*this, *arrived);
  // Loops over a copy, so a callback may add or remove callbacks meanwhile.
  for (const NewMessage& call : std::vector(m_newMessage)) call(*arrived);
}

void CChatChannel::TakeAnswer(std::vector<ChatMessage> messages, bool older) {
  const int status = messages.empty() ? enChatRequestResult_Failed : enChatRequestResult_SUCCESS;
  m_answered.clear();
  for (ChatMessage& message : messages) {
    // Also records duplicates, which Insert rejects, so GetAskMsgData includes messages of the
    // response that were already stored. The ID must be read before the move.
    m_answered.insert(message.id);
    Insert(std::move(message));
  }
  (older ? calls.older : calls.latest)(*this, status);
}

CChatManager& CChatManager::GetInstance() {
  static Kept<CChatManager> manager;
  return *manager;
}

std::shared_ptr<CChatChannel> CChatManager::GetChannelByChannelKey(std::string_view key) const {
  const auto found = m_channels.find(key);
  return found == m_channels.end() ? nullptr : found->second;
}
std::shared_ptr<CChatChannel> CChatManager::AllocChatChannel(const std::string& key, int type, size_t mostMessages) {
  // A new key gets a null pointer, filled through this reference. An existing channel keeps its
  // type and limit, whatever the arguments say.
  std::shared_ptr<CChatChannel>& channel = m_channels[key];
  if (!channel) channel = std::make_shared<CChatChannel>(key, type, mostMessages);
  return channel;
}
void CChatManager::DeleteChannelByChannelKey(std::string_view key) {
  const auto found = m_channels.find(key);
  if (found != m_channels.end()) m_channels.erase(found);
}
std::vector<std::shared_ptr<CChatChannel>> CChatManager::GetChannels() const {
  std::vector<std::shared_ptr<CChatChannel>> channels;
  for (const auto& [key, channel] : m_channels) channels.push_back(channel);
  return channels;
}

void CChatManager::SetBlocked(std::set<int64_t> players) {
  m_blocked = std::move(players);
  // GetChannels returns a copy, so the loop stays valid even if a deletion callback removes a
  // channel from the map.
  for (const auto& channel : GetChannels())
    for (const int64_t player : m_blocked) channel->DeleteMessagesOf(player);
}
void CChatManager::InitJoinedChatGrp(int) { QL_Chat_DoLogin(); }  // after a new login, the service sends all channels again

void CChatManager::Reset() {
  m_channels.clear();
  m_blocked.clear();
}

std::string CChatManager::GetPublicChannelTagByChannelID(std::string_view channelId) const {
  const auto found = m_channels.find(channelId);
  return found == m_channels.end() ? "" : PublicTag(*found->second);
}
bool CChatManager::HasPublicChannel(std::string_view tag) const {
  // Conversations and other channels that aren't public have the tag "", so an empty tag would
  // match them without the first check.
  return !tag.empty() && std::ranges::any_of(m_channels, [=](const auto& entry) { return PublicTag(*entry.second) == tag; });
}

}  // namespace zgame
