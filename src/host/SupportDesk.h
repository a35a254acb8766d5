#pragma once
#include <cstdint>
#include <string>

#include "host/Action.h"

namespace zgame {
class Cjson;

// The support desk, where players get help. This is its library for iOS. On Android, the device platform opens it.
namespace SupportDeskBinding {
void showConversation(int64_t userID, int serverID, const Cjson& configuration);
void showFAQs(int64_t userID, int serverID, const Cjson& configuration);
void showFAQs();
void getNotificationCount(Name<const std::string&> answer);
void setUserId(int64_t userID);
void setUserName(const std::string& name);
void setServerId(int serverID);
}  // namespace SupportDeskBinding

void SupportDesk_SetUnread(int messages);  // for tests

}  // namespace zgame
