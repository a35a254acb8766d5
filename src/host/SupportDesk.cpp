/*
 * Answers the calls to the support desk without opening one: requests and user details go to Note
 * as text, and the number of unread messages is whatever SupportDesk_SetUnread stored last.
 */
#include "host/SupportDesk.h"

#include "host/Cjson.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/Log.h"

namespace zgame {
namespace {
Kept<int> unread;

void Show(const char* what, int64_t userID, int serverID, const Cjson& configuration) {
  Note(std::string(what) + " " + std::to_string(userID) + " " + std::to_string(serverID) + " " + configuration.toString());
}
}  // namespace

void SupportDeskBinding::showConversation(int64_t userID, int serverID, const Cjson& configuration) {
  Show("showConversation", userID, serverID, configuration);
}
void SupportDeskBinding::showFAQs(int64_t userID, int serverID, const Cjson& configuration) {
  Show("showFAQs", userID, serverID, configuration);
}
void SupportDeskBinding::showFAQs() { Note("showFAQs"); }
void SupportDeskBinding::getNotificationCount(Name<const std::string&> answer) {
  // The answer goes through the scheduler instead of being called here. The lambda copies `answer`
  // but reads `unread` when it runs, so a number set in the meantime is the one reported.
  CGameLogic::GetInstance().getScheduler()->scheduleScriptFunc([=] { answer(std::to_string(unread)); }, 0, 0);
}
void SupportDeskBinding::setUserId(int64_t userID) { Note("setUserId " + std::to_string(userID)); }
void SupportDeskBinding::setUserName(const std::string& name) { Note("setUserName " + name); }
void SupportDeskBinding::setServerId(int serverID) { Note("setServerId " + std::to_string(serverID)); }

void SupportDesk_SetUnread(int messages) { unread = messages; }

}  // namespace zgame
