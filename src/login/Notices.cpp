/*
 * Takes over server settings that arrive at the login, and shows or reports notices. The handlers
 * work independently of one another; the settings go to the account data and to two globals, which
 * the module resets.
 */
#include "login/Notices.h"

#include "Enum/Cmd.h"
#include "Enum/Edition.h"
#include "Enum/ServerConf.h"
#include "UISystem/MessageBox.h"
#include "UISystem/RichTexts.h"
#include "core/Analytics.h"
#include "core/Edition.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "login/Connection.h"
#include "outside/Union.h"
#include "protobuf/common.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/server.pb.h"

bool g_isUseRetrieveAccount = false;
int64_t g_FirstWeekEventExpiredMsec = 0;

void Login_OnSYNC_SERVER_CONFIG(const protocol::SyncServerConf& config) {
  Util_DebugShowCurProtocolName(__func__);
  zgame::CAccountData& account = GetAccountData();
  // The server's list starts at index 0, but the rates are numbered from 1: the first entry is
  // stored under 1, the second under 2. An empty list leaves the rates as they were.
  for (int i = 0; i < config.rpgattackrate_size(); ++i) account.SetAttRate(i + 1, config.rpgattackrate(i));
  for (int i = 0; i < config.rpgdefencerate_size(); ++i) account.SetDefRate(i + 1, config.rpgdefencerate(i));
  account.SetServerConf(ServerConf_RPGDashRate, GetIntPartOfNumber(config.rpgdashrate()));
  account.SetServerConf(ServerConf_RPGHPRate, GetIntPartOfNumber(config.rpghprate()));
  account.SetServerConf(ServerConf_AttackDefenceRate, GetIntPartOfNumber(config.attackdefencerate()));
  account.SetServerConf(ServerConf_MinAttackRate, GetIntPartOfNumber(config.minattackrate()));
  account.SetServerConf(ServerConf_FaithTitleOpenTime, config.faithtitleopentime());
  g_isUseRetrieveAccount = config.anonymousaccount();
  g_FirstWeekEventExpiredMsec = config.firstweekeventexpiredmsec();
}

void Login_OnRALLY_MYSELF_NTF() { union_SetMyRallyInfo(); }

void Login_Track_NTF(const protocol::SingleInt32& days) {
  // For id 3 the event is "track_login_3". It is limited to Android outside one edition, while the
  // request below goes out on every platform.
  if (Util_GetPlatform() == PLATFORM_ANDROID && !Util_IsPesiaVersion())
    Util_TrackEvent("track_login_" + std::to_string(days.id()));
  Packet_Full(PLAYER_LOGIN_DAYS_REQ, days);
}

// Fills a translated text with the parameters, in the order sent. A parameter such as
// "LC_COMMON_Ok" becomes its translation; "1200" has none, comes back unchanged, and goes through
// PlainText.
void Login_RichTextMsgInfoNTF(const protocol::RichTextMsgInfo& notice) {
  std::vector<TextValue> values;
  for (const std::string& parameter : notice.param()) {
    const std::string text = GetGameTextChar(parameter);
    // Parameters that aren't the key of a text are names or numbers, and can't contain markup tags.
    values.push_back(text == parameter ? PlainText(parameter) : text);
  }
  // The load after a login closes all other dialogs.
  MessageBox_CreateLasting(GameTextStringReplaceTab(GetGameTextChar(notice.content()), values), "LC_ALERT_CommonNoticeTitle",
                           "LC_COMMON_Ok", {});
}

MODULE(Account, Notices) {
  g_isUseRetrieveAccount = false;
  g_FirstWeekEventExpiredMsec = 0;
  HANDLE(SYNC_SERVER_CONFIG, Login_OnSYNC_SERVER_CONFIG);
  HANDLE(RALLY_MYSELF_NTF, Login_OnRALLY_MYSELF_NTF);
  HANDLE(PLAYER_LOGIN_DAYS_NTF, Login_Track_NTF);
  HANDLE(RICH_TEXT_COMMON_MSG_BOX, Login_RichTextMsgInfoNTF);
}
