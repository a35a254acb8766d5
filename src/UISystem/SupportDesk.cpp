/*
 * Opens the support desk and keeps track of its unread answers. On iOS the calls go to a binding,
 * while Android receives JSON commands. A request for the number of answers returns at once; the
 * number arrives later in Util_HelpshiftMessageCount, which stores it and reports a change. The
 * stored number then decides whether Util_Helpshift opens the conversation or the help pages.
 */
#include "UISystem/SupportDesk.h"

#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "core/AccountData.h"
#include "core/Edition.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/PlatformCommand.h"
#include "core/Schedule.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/Cjson.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "host/SupportDesk.h"
#include "host/ZGUtils.h"

namespace {
constexpr double kRefreshSeconds = 300;
constexpr double kOpeningSeconds = 1;   // how long the spinner covers the screen while the support desk opens
constexpr int64_t kUnknownUser = 8000;  // the support desk's user ID if the game record has no user ID

Kept<int> refreshSchedule;  // continues after a logout

bool IsIOS() { return Util_GetPlatform() == zgame::Platform_IOS; }
bool IsAndroid() { return Util_GetPlatform() == zgame::Platform_ANDROID; }

// Returns a tag that tells the support staff how much the player has paid.
std::string SupportTag() {
  const int vip = AccountData_GetVipLv();
  // The highest threshold comes first, because a level of 9 also passes the lower checks. Level 6
  // fails the first one and gets the tag for 5.
  if (vip >= 9) return "vrh_vip_9";
  if (vip >= 5) return "vrh_vip_5";
  return vip >= 1 ? "vrh_vip_1" : "";
}

}  // namespace

void Util_HelpShiftFilterAndroid(zgame::Cjson& command) {
  command.SetValueStr("vipLevel", std::to_string(AccountData_GetVipLv()));
  command.SetValueStr("filter", SupportTag());
}

zgame::Cjson Util_HelpShiftFilteriOS() {
  zgame::Cjson player = zgame::Cjson::Create();
  player.SetValueStr("viplevel", std::to_string(AccountData_GetVipLv()));
  // The tag is passed as JSON text for an array with one element, for example ["vrh_vip_5"] at
  // level 5.
  player.SetValue("elva-tags", zgame::Cjson::Create("[\"" + SupportTag() + "\"]"));
  zgame::Cjson configuration = zgame::Cjson::Create();
  configuration.SetValue("elva-custom-metadata", player);
  return configuration;
}

void Util_ShowPersianContactInfo() {
  MessageBox_CreateOne(GetGameTextChar("LC_COMMON_Persia_helpshift"), GetGameTextChar("LC_POPBOX_Titile_Notice"),
                       GetGameTextChar("LC_COMMON_Ok"));
}

namespace {
// Returns whether this edition has a support desk. If not, the player is shown a message.
bool HasDesk() {
  // The check itself shows the message, so call it once per attempt to open the desk, and not just
  // to ask about the edition.
  if (Util_IsBanShuVersion()) {
    Tip("LC_COMMON_function_closed");
    return false;
  }
  if (Util_IsPesiaVersion()) Util_ShowPersianContactInfo();
  return !Util_IsPesiaVersion();
}
}  // namespace

Kept<int> m_helpshiftMessageCount;
static Kept<void (*)()> onAnswers;
void SupportDesk_OnAnswers(void (*changed)()) { onAnswers = changed; }

void Util_Helpshift() {
  if (!HasDesk()) return;
  zgame::Log("Open the support desk");
  // Other platforms have no way to open the desk, so they stop here before the spinner starts.
  if (!IsIOS() && !IsAndroid()) return;
  WaitingConnnect_Start(kOpeningSeconds);
  const int64_t userID = GetAccountData().GetPlayerUserID();
  const int serverID = GetAccountData().GetHomeServerID();
  const bool answered = Util_HelpshiftNewMessage();
  if (IsIOS()) {
    // showFAQs has several overloads. The cast selects the one with three parameters, so that both
    // branches have the same function type.
    const auto show = answered
                          ? zgame::SupportDeskBinding::showConversation
                          : static_cast<void (*)(int64_t, int, const zgame::Cjson&)>(zgame::SupportDeskBinding::showFAQs);
    return show(userID, serverID, Util_HelpShiftFilteriOS());
  }
  zgame::Cjson command = zgame::Cjson::Create();
  // The platform code recognizes the request by this text, so it must change on both sides
  // together.
  command.SetValueStr("cmd", answered ? "HelpshiftshowConversation" : "HelpshiftshowFAQs");
  command.SetValueStr("uid", std::to_string(userID));
  command.SetValueStr("serverid", std::to_string(serverID));
  Util_HelpShiftFilterAndroid(command);
  zgame::sendJsonCmdToPlatForm(command.toString());
}

void Util_HelpshiftWhenDisconnect() {
  if (!HasDesk()) return;
  zgame::Log("Open the support desk without a connection to the game server");
  if (!IsIOS() && !IsAndroid()) return;
  WaitingConnnect_Start(kOpeningSeconds);
  // Without a login the user ID can be 0, and kUnknownUser takes its place.
  const int64_t userID = GetUID() ? GetUID() : kUnknownUser;
  if (IsIOS()) {
    // The overload of showFAQs below takes no arguments, so the user must be set beforehand.
    zgame::SupportDeskBinding::setUserId(userID);
    return zgame::SupportDeskBinding::showFAQs();
  }
  zgame::Cjson command = zgame::Cjson::Create();
  command.SetValueStr("cmd", "HelpshiftWhenDisconnect");
  command.SetValueInt("uid", userID);  // a number here, a text in the commands of Util_Helpshift
  command.SetValueStr("serverid", std::to_string(GetAccountData().GetHomeServerID()));
  zgame::sendJsonCmdToPlatForm(command.toString());
}

bool Util_HelpshiftNewMessage() { return (IsIOS() || IsAndroid()) && m_helpshiftMessageCount > 0; }

void Util_HelpshiftUpdateNewMessageCount() {
  zgame::Log("Request the number of unread answers of the support desk");
  if (IsIOS()) return zgame::SupportDeskBinding::getNotificationCount(NAME(Util_HelpshiftMessageCount));
  SendPlatformCommand("HelpshiftNewMessageCount");
}

void Util_HelpshiftMessageCount(const std::string& text) {
  const int count = ToInt(text);
  // The schedule repeats the request, so the same number often arrives again. It stops here and
  // doesn't notify anyone.
  if (count == m_helpshiftMessageCount) return;
  // The number is stored before the function runs, so the function already reads the new value
  // through Util_HelpshiftNewMessage.
  m_helpshiftMessageCount = count;
  if (*onAnswers) (*onAnswers)();
}

void Util_HelpshiftKeepCount() {
  if (IsIOS()) {
    // The binding learns who the player is before the request below goes out.
    zgame::SupportDeskBinding::setUserId(GetUID());
    zgame::SupportDeskBinding::setUserName(PlatformFacts().GetValueStr("userName"));
    zgame::SupportDeskBinding::setServerId(GetAccountData().GetHomeServerID());
  }
  Util_HelpshiftUpdateNewMessageCount();
  // The schedule survives a logout, so a second login finds its number here and doesn't start
  // another one. Two schedules would double the requests.
  if (!*refreshSchedule) refreshSchedule = AddSchedule(Util_HelpshiftUpdateNewMessageCount, kRefreshSeconds);
}

MODULE(Core, SupportDesk) {
  OnPlatformCommand("HelpshiftMessageCount",
                    [](const zgame::Cjson& command) { Util_HelpshiftMessageCount(command.GetValueStr("count")); });
}
