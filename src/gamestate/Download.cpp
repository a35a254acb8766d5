/*
 * Asks the portal whether this client may continue, stores the response in the shared `state`, and
 * decides what follows. gamestate_downloadSendRequest starts the check, and OnVersionCheck
 * receives the response. An announcement is shown first; without one, the client continues or is
 * asked to update, depending on its version code. Failures and timeouts both go through
 * RetryOrAskPlayer, which sends the request again or shows a dialog. Continue ends the check and
 * either hands the addresses of the resources to the host or skips the download.
 */
#include "gamestate/Download.h"

#include <ctime>

#include "Enum/GameState.h"
#include "UISystem/AppStore.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UIManager.h"
#include "core/Edition.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/PortalSettings.h"
#include "core/Text.h"
#include "gamestate/DownloadState.h"
#include "gamestate/Load.h"
#include "host/Cjson.h"
#include "host/GameLogic.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "login/Portal.h"
#include "login/Reports.h"
#include "outside/UserOption.h"

using namespace download;
using zgame::Cjson;

namespace {
// Codes are compared exactly, and several differ from ISO 639, such as "kr", "jp" and "thai". They
// must therefore match what userOption_Language_GetLanguage returns.
constexpr std::pair<std::string_view, int> kLanguages[] = {
    {"en", 1},  {"de", 2},    {"fr", 3},  {"ru", 4},  {"cn", 5},  {"zh", 6},  {"kr", 7},
    {"jp", 8},  {"sp", 9},    {"po", 10}, {"it", 11}, {"nl", 12}, {"tr", 13}, {"pls", 14},
    {"id", 15}, {"thai", 16}, {"ar", 17}, {"ro", 18}, {"fa", 19},
};

// ---- Failures

// Repeats the version check with the portal's next address. After too many failures, asks the player and returns false.
bool RetryOrAskPlayer() {
  if (Login_GetRetryTime() <= kMostRetries) {
    gamestate_reconnectDownloadServer();
    return true;
  }
  // The count starts afresh before the dialog opens, so the OK button begins a new round of
  // automatic retries instead of leading straight back here.
  Login_RestRetryTime();
  MessageBox_CreateTwoWithType(MSG_SEP_TYPE_HELPSHIFT, GetGameTextChar("LC_ALERT_Connect_Error_create_socket_failed"),
                               GetGameTextChar("LC_COMMON_splash_hint_1_title"), GetGameTextChar("LC_COMMON_Cancel"),
                               Login_GiveUp, GetGameTextChar("LC_COMMON_Ok"), gamestate_reconnectDownloadServer);
  return false;
}

void gamestate_CreateHttpTimeOutCallBack() {
  // Only a timeout that ends in the dialog is reported, not one that is followed by another try.
  if (!RetryOrAskPlayer()) Login_SendTimeEvetToTD("CheckVersionTimeOut");
}

// ---- The response

void StoreAnswer(const Cjson& reply) {
  const auto text = [&](std::string_view key) { return reply.GetValueStr(key); };
  // The portal sends these numbers as strings, so they are converted and lose any fraction.
  const auto number = [&](std::string_view key) { return GetIntPartOfNumber(ToNumber(reply.GetValueStr(key))); };
  Answer& answer = state.m_answer;
  // Both times must be stored before the two texts below, because gamestate_changeTimeStr inserts
  // the period from them.
  answer.m_maintainFrom = reply.GetValueInt("maintainsecond");
  answer.m_openFrom = reply.GetValueInt("opensecond");
  answer.m_announcement = gamestate_changeTimeStr(text("bulletin"), answer.m_maintainFrom, answer.m_openFrom);
  answer.m_translation = gamestate_changeTimeStr(text("translatebul"), answer.m_maintainFrom, answer.m_openFrom);
  answer.m_resourceVersion = text("version");
  answer.m_keyListDigest = text("keyListMd5");
  answer.m_address = text("resDownloadUrl");
  answer.m_port = text("port");
  answer.m_address2 = text("resDownloadUrl2");
  answer.m_port2 = text("port2");
  answer.m_clientNewVersion = text("clientNewVersion");
  answer.m_minVersionCode = static_cast<int>(number("minver"));
  answer.m_status = static_cast<int>(number("status"));
  answer.m_countDown = number("deltaTime");
  state.m_maintenance = text("maintain") == "1";
  state.m_suggestedVersionCode = static_cast<int>(number("suggestMinVer"));
  state.m_suggestedVersionCodeGP = static_cast<int>(reply.GetValueInt("suggestMinVerGP"));
}

// Switches to the portal for the reviewers of the iOS app store, if the response contains its address.
void UseReviewPortal(const std::string& address) {
  if (address.empty()) return;
  m_httpUrl = address;
  m_curUseHttpData->httpUrl = address;
  g_isIosReview = true;
}

void ShowAnnouncementOrContinue() {
  // While there is an announcement, neither the download nor the update dialog starts from here;
  // the version code isn't even compared.
  if (!state.m_answer.m_announcement.empty()) {
    if (state.m_externalUpdate) return gamestate_showAnnounceMentPage();
    return GetGameLogicManager().SetDownloadOpenAnnounceMentPage(true);
  }
  // A previous response may have opened the announcement, and this one contains none.
  Announcement_Close();
  gamestate_checkVersionCodeIsCorrect() ? Continue() : AskToUpdate();
}

void OnVersionCheck(const zgame::HttpAnswer& answer) {
  // Starts from an empty answer, so that after a failed check no announcement or minimum version
  // remains from an earlier response. The minimum goes back to 1.
  state.m_answer = {};
  const Cjson reply = answer.status == 200 ? Cjson::Create(answer.body) : Cjson();
  if (!reply || reply.Keys().empty()) {  // the request failed, or the response contains no data
    RetryOrAskPlayer();
    return;
  }
  Login_RestRetryTime();
  // Remembers the address that worked. gamestate_reconnectDownloadServer stores 0 instead.
  SaveLastSucIndex(m_curUseHttpData->usedUrlTableIndex);
  UseReviewPortal(reply.GetValueStr("iosurl"));
  StoreAnswer(reply);
  Util_SendInfoToServer(0, 0, "checkversion");
  ShowAnnouncementOrContinue();
}

// ---- The resources

void gamestate_callReceiveResDownloadRequest() {
  const Answer& answer = state.m_answer;
  GetGameLogicManager().ReceiveResDownloadRequest(answer.m_resourceVersion, answer.m_keyListDigest, answer.m_address,
                                                  answer.m_port, answer.m_address2, answer.m_port2,
                                                  answer.m_clientNewVersion);
}

void gamestate_skipDownloadState() { GetGameLogicManager().SetDownloadState(enDownloadEnd); }

void gamestate_downloadProcessDownloading() {
  g_isNeedReloadRes = true;  // the download may contain newer texts than the logo state has loaded
  GetGameLogicManager().SetDownloadKeyListFileDownloadOK(true);
}

// ---- Times

struct LocalTime {
  std::string text, zone;  // "12/24 18:00", " (GMT+1)"
};
LocalTime ToLocalTime(time_t seconds) {
  std::tm local{};
  localtime_r(&seconds, &local);
  // "12/24 18:00" takes 11 characters and the terminator, so 16 are enough.
  char text[16];
  std::strftime(text, sizeof text, "%m/%d %H:%M", &local);
  // tm_gmtoff is in seconds east of UTC and includes daylight saving time at that moment. 3600
  // gives "+1" and 19800 gives 5.5 hours. A negative number brings its own sign, so only positive
  // ones need the "+".
  const double hours = static_cast<double>(local.tm_gmtoff) / 3600;
  return {text, " (GMT" + std::string(hours > 0 ? "+" : "") + ToText(hours) + ")"};
}
}  // namespace

download::State download::state;

void gamestate_downloadSendRequest(int channelID, int versionCode, int externalUpdate) {
  state.m_channelID = channelID;
  // A code of 0 or less keeps the stored one, which is 1 at the start.
  if (versionCode > 0) state.m_versionCode = versionCode;
  // A negative parameter means that the host downloads the resources; 0 or more means that they
  // are updated outside the game.
  state.m_externalUpdate = externalUpdate >= 0;

  Cjson body = Cjson::Create();
  body.SetValueInt("channelid", channelID);
  body.SetValueInt("language", gamestate_getServerLangInt(userOption_Language_GetLanguage()));
  body.SetValueInt("platform_id", Util_GetPlatform());
  body.SetValueStr("version", zgame::CZGUtils::GetVersionCode());
  // Returns before the response is there. The outcome arrives in one of the two callbacks.
  state.m_request.Post("checkversion", body, OnVersionCheck, gamestate_CreateHttpTimeOutCallBack);
  Util_InitTA();
}

void gamestate_StopCreateHttpTimeOut() { state.m_request.StopTimeOut(); }

void gamestate_reconnectDownloadServer() {
  SaveLastSucIndex(0);
  Login_SelectHttpByLocal(G_SELECET_STATE_RETRY);
  // Turns the stored flag back into a parameter with the same meaning: true becomes 0, false
  // becomes -1.
  gamestate_downloadSendRequest(state.m_channelID, state.m_versionCode, state.m_externalUpdate ? 0 : -1);
}

void gamestate_downloadShowDownloadSizeMsgBox(int64_t bytes) {
  const double kilobytes = static_cast<double>(bytes) / 1024;
  // 1536 bytes are shown as "1.50K" and 3145728 bytes as "3.00M". Exactly 1024 kilobytes still
  // appear as "1024.00K", because the comparison is strict.
  const bool mega = kilobytes > 1024;
  char size[32];
  std::snprintf(size, sizeof size, "%0.2f%c", mega ? kilobytes / 1024 : kilobytes, mega ? 'M' : 'K');
  MessageBox_CreateOne(GameTextStringReplace(GetGameTextChar("LC_OTHER_Download_notice"), size, 1),
                       GetGameTextChar("LC_COMMON_Warning"), GetGameTextChar("LC_COMMON_Ok"),
                       gamestate_downloadProcessDownloading);
}

void download::Continue() {
  state.m_request.End();  // a pending version check must not open the announcement again
  state.m_externalUpdate ? gamestate_skipDownloadState() : gamestate_callReceiveResDownloadRequest();
}

// Shows a dialog that opens the app store. It appears again after each tap, because this client is too old to continue.
// Above the announcement of a maintenance it doesn't, so that the player can use that page.
void download::AskToUpdate() {
  // Sets the flag and tests its old value in one step, so a call while the dialog is open does
  // nothing.
  if (std::exchange(state.m_asksToUpdate, true)) return;
  MessageBox_CreateOne(GetGameTextChar("LC_COMMON_NEW_VERSION"), GetGameTextChar("LC_ALERT_NEED_NEW_CLIENT_VERSION"),
                       GetGameTextChar("LC_ALERT_Update_button"), [] {
                         Util_OpenStoreUrl();
                         // Must come before the call below, which would otherwise return at once
                         // and show no dialog.
                         state.m_asksToUpdate = false;
                         if (!state.m_maintenance || !UI_HasPageLayer("UI/ui_GameAnnouncement")) AskToUpdate();
                       });
}

int gamestate_getVersionCode() { return state.m_versionCode; }
bool gamestate_checkVersionCodeIsCorrect() { return state.m_versionCode >= state.m_answer.m_minVersionCode; }

int gamestate_getServerLangInt(std::string_view languageCode) {
  for (const auto& [code, number] : kLanguages)
    if (code == languageCode) return number;
  return 1;
}

void gamestate_SetAnnouceStr(std::string text) {
  // The text shares m_answer with the version check, so the next response to that check replaces
  // it.
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_Logo) state.m_answer.m_announcement = std::move(text);
}
void gamestate_SetAnnouceTranslateStr(std::string text) {
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_Logo) state.m_answer.m_translation = std::move(text);
}

std::string gamestate_formatGMTTimeStr(int64_t milliseconds) {
  if (!milliseconds) return "";
  const LocalTime time = ToLocalTime(milliseconds / 1000);
  return time.text + time.zone;
}

std::string gamestate_changeTimeStr(std::string_view text, int64_t start, int64_t end) {
  if (start <= 0 || end <= 0) return std::string(text);
  const LocalTime from = ToLocalTime(start), to = ToLocalTime(end);
  // The zone appears once, after the end, as in "12/24 18:00 - 12/24 20:00 (GMT+1)".
  return GameTextStringReplace(text, from.text + " - " + to.text + to.zone, 1);
}

MODULE(States, Download) {
  // Ends a pending request before its state is replaced, so that its response doesn't fill the new
  // state.
  state.m_request.End();
  state = {};
}
