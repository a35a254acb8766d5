#include "core/CommonAck.h"

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "UISystem/AppStore.h"
#include "UISystem/MessageBox.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "gamestate/Reconnect.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "host/ZGUtils.h"
#include "outside/ClimbTower.h"
#include "outside/Shortfall.h"
#include "outside/UserOption.h"
#include "protobuf/login.pb.h"

namespace {
constexpr int kLoginSilent = 20000;  // a refused login that has its own way on

bool OnLogin(const protocol::CommonAckInfo& answer) {
  WaitingConnnect_End(answer.api());
  if (answer.code() != 0 && answer.code() != kLoginSilent) Gamelogic_LoginFailedNotfity(GetGameTextChar(answer.msg()));
  return false;
}

std::string TextOf(const protocol::CommonAckInfo& answer) {
  const std::string text = GetGameTextChar(answer.msg());
  if (!zgame::CZGUtils::IsDebugVersion()) return text;
  return "api: " + std::to_string(answer.api()) + " code: " + std::to_string(answer.code()) + "\n" + text;
}

void ShowRefusal(const protocol::CommonAckInfo& answer) {
  const int code = answer.code(), command = answer.api();
  const std::string text = TextOf(answer);
  switch (code) {
    case ErrorCode::DIAMOND_LIMIT: return Util_DiamondNotEnough(text, command);
    case ErrorCode::COIN_LIMIT:
    case ErrorCode::FOOD_LIMIT:
    case ErrorCode::STONE_LIMIT:
    case ErrorCode::IRON_LIMIT:
    case ErrorCode::WOOD_LIMIT: return Util_ResourceNotEnough(answer.msg(), code);
  }
  if (Util_DoNormalErrorInfo(code, text)) return;
  Action ok;
  if (command == SET_SHOW_TITLE_REQ) ok = [] { UserOption_PlayerInfo_Request(GetAccountData().GetPlayerUserID()); };
  MessageBox_CreateOne(text, GetGameTextChar("LC_COMMON_sever_restart_title"), GetGameTextChar("LC_COMMON_Ok"), ok);
  ClimbTower_SetIsChallenging(false);
}
}  // namespace

void Login_OnCommonACK(const protocol::CommonAckInfo& answer) {
  zgame::Log("Login_OnCommonACK");
  if (answer.code() > 0) Requests_Refused(answer.api());
  if (Ack_Take(answer) || answer.code() <= 0) return;
  WaitingConnnect_End(answer.api());
  switch (answer.code()) {
    case ErrorCode::ERROR_NEED_UPDATE_CLIENT: return Util_NewVersionCommonOn();
    case ErrorCode::ERROR_UNKOWN_PARAM: return;
    case ErrorCode::RELOCATE_COND_EXIST_MAPGROUP:
    case ErrorCode::RELOCATE_COND_EXIST_MARCH:
    case ErrorCode::RELOCATE_COND_RALLY_LIMIT:
    case ErrorCode::MARCH_PROG_LIMIT:
      return MessageBox_CreateOneWithType(MSG_SEP_TYPE_INVALID_MARCH, GetGameTextChar(answer.msg()),
                                          GetGameTextChar("LC_COMMON_sever_restart_title"), GetGameTextChar("LC_COMMON_Ok"));
  }
  ShowRefusal(answer);
}

MODULE(Account, CommonAck) {
  HANDLE(COMMON_ACK, Login_OnCommonACK);
  Ack_On(LOGIN_REQ, OnLogin);
  Ack_On(FIX_CITY_ENDURE_REQ, [](const protocol::CommonAckInfo& answer) {
    WaitingConnnect_End(answer.api());
    return false;
  });
}
