#pragma once
#include <map>
#include <string>
#include <string_view>

namespace zgame {

// The chat service's client and its data.
class CChatManager {
 public:
  static CChatManager& GetInstance();

  void SetPublicChannelTag(std::string channelId, std::string tag) { m_publicTags[std::move(channelId)] = std::move(tag); }
  std::string GetPublicChannelTagByChannelID(std::string_view channelId) const;  // "" for a channel that doesn't exist

 private:
  std::map<std::string, std::string, std::less<>> m_publicTags;
};

class CQLChatSdkHandler {
 public:
  static CQLChatSdkHandler& GetInstance();
};

class CTranslatePool {
 public:
  static CTranslatePool& GetInstance();
};

}  // namespace zgame
