/*
 * Collects stored account, role and device data into short JSON messages and sends them without
 * waiting for an answer. SendRole and SendPlatformCommand pass them to the device platform, while
 * Util_SendInfoToServer posts to the portal address in use, so that address must have been chosen
 * before.
 */
#include "login/Reports.h"

#include "Enum/AccountKey.h"
#include "UISystem/SupportDesk.h"
#include "core/City.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/PlatformCommand.h"
#include "core/PortalSettings.h"
#include "gamestate/Logo.h"
#include "host/AccountData.h"
#include "host/Cjson.h"
#include "host/Http.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "host/ZGUtils.h"
#include "login/Portal.h"

namespace {
Kept<bool> analyticsStarted;

// The device platform expects the level as a number, and all other values as texts.
void SendRole(std::string_view command, int serverId) {
  zgame::Cjson role = zgame::Cjson::Create();
  role.SetValueStr("cmd", command);
  role.SetValueStr("roleName", GetAccountData().GetStringParam(Account::Name));
  // The name is that of the server in LocationServerID, whereas `serverId` comes from the caller:
  // the home server after a login, the location server after a level-up.
  role.SetValueStr("serverName", Util_GetServerNameSendToPlatForm(GetAccountData().GetIntParam(Account::LocationServerID)));
  role.SetValueStr("serverId", std::to_string(serverId));
  role.SetValueInt("roleLevel", Util_GetMainLevel());
  role.SetValueStr("roleId", std::to_string(GetAccountInfo().uid));
  zgame::sendJsonCmdToPlatForm(role.toString());
}
}  // namespace

// Server 12 gives "Kingdom#12". Server 7 gives the text of LC_MAP_state_n_7, followed by "-7".
std::string Util_GetServerNameSendToPlatForm(int serverId) {
  if (serverId >= 10) return "Kingdom#" + std::to_string(serverId);
  return GetGameTextChar("LC_MAP_state_n_" + std::to_string(serverId)) + "-" + std::to_string(serverId);
}

void Util_InitTA() {
  if (std::exchange(*analyticsStarted, true)) return;
  // An empty m_GPUrl must be ruled out, because find would report it in each address. The choice
  // between the live and the test ID is made at the first call and isn't repeated if the address
  // changes.
  const bool live = !m_GPUrl->empty() && m_curUseHttpData->httpUrl.find(*m_GPUrl) != std::string::npos;
  SendPlatformCommand("initTA", {{"url", TA_SERVER_URL}, {"appid", live ? TA_APP_ID : TEST_TA_APP_ID}});
}

void Util_SendAccount(int64_t userId) { SendPlatformCommand("sendAccount", {{"roleId", userId}}); }

void Util_SendUserInfo() {
  SendRole("sendRoleInfo", GetAccountData().GetHomeServerID());
  Util_HelpshiftKeepCount();
}

void Util_MainLevelUpdate() { SendRole("sendRoleLvlUp", GetAccountData().GetIntParam(Account::LocationServerID)); }

void Util_SendInfoToServer(int serverId, int64_t userId, std::string_view operation) {
  const AccountInfo account = GetAccountInfo();
  const zgame::Cjson facts = PlatformFacts();
  const std::string advertisingID = facts.GetValueStr("adid");
  zgame::Cjson report = zgame::Cjson::Create();
  report.SetValueStr("device_id", facts.GetValueStr("deviceID"));
  // The advertising ID comes first, as in Login_CreateHttpConnect, so that both messages identify
  // the device in the same way.
  report.SetValueStr("open_udid", advertisingID.empty() ? account.openID : advertisingID);
  report.SetValueInt("platform_id", zgame::CZGUtils::GetPlatform());
  report.SetValueInt("server_id", serverId);
  report.SetValueStr("optype", operation);
  // With user ID 0, the stored account's ID is reported.
  report.SetValueInt("user_id", userId ? userId : account.uid);
  report.SetValueInt("new_flag", g_isNewDevice ? 1 : 0);
  // The report is sent before open_udid is masked for the log. In the other order, the portal
  // would get the mask.
  zgame::Http_Post(m_curUseHttpData->httpUrl + "authconfirm", report.toString(), {});
  report.SetValueStr("open_udid", "***");  // it is the only password of a guest, and must not be logged
  zgame::Log("Device report to the portal: " + report.toString());
}
