#include "host/Chat.h"

#include "host/Kept.h"

namespace zgame {

CChatManager& CChatManager::GetInstance() {
  static Kept<CChatManager> manager;
  return *manager;
}
std::string CChatManager::GetPublicChannelTagByChannelID(std::string_view channelId) const {
  const auto found = m_publicTags.find(channelId);
  return found == m_publicTags.end() ? "" : found->second;
}

CQLChatSdkHandler& CQLChatSdkHandler::GetInstance() {
  static CQLChatSdkHandler handler;
  return handler;
}
CTranslatePool& CTranslatePool::GetInstance() {
  static CTranslatePool pool;
  return pool;
}

}  // namespace zgame
