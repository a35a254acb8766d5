/*
 * Turns a general answer of the server into what the player sees. A handler registered for the
 * request goes first and can end the processing; otherwise a positive code leads to the action
 * registered for that code, or to a plain message box. The module registers the special cases for
 * two requests and two error codes.
 */
#include "core/CommonAck.h"

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "UISystem/AppStore.h"
#include "UISystem/MessageBox.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "gamestate/Reconnect.h"
#include "host/Log.h"
#include "host/ZGUtils.h"
#include "protobuf/login.pb.h"

namespace {
constexpr int kHarmlessLoginError = 20000;  // the player sees the error, but the login hasn't failed

// Returns false so that Login_OnCommonACK goes on and shows the error text. Code 20000 skips the
// failure but still gets its dialog.
bool OnLogin(const protocol::CommonAckInfo& answer) {
  WaitingConnnect_End(answer.api());
  if (answer.code() != 0 && answer.code() != kHarmlessLoginError)
    Gamelogic_LoginFailedNotfity(GetGameTextChar(answer.msg()));
  return false;
}

std::string TextOf(const protocol::CommonAckInfo& answer) {
  const std::string text = GetGameTextChar(answer.msg());
  if (!zgame::CZGUtils::IsDebugVersion()) return text;
  return "api: " + std::to_string(answer.api()) + " code: " + std::to_string(answer.code()) + "\n" + text;
}
}  // namespace

void Login_OnCommonACK(const protocol::CommonAckInfo& answer) {
  zgame::Log("Received a common response");
  if (answer.code() > 0) Requests_Refused(answer.api());
  // A code of 0 or less ends here without a dialog, even if no handler took the answer.
  if (Ack_Take(answer) || answer.code() <= 0) return;
  WaitingConnnect_End(answer.api());
  const std::string text = TextOf(answer);
  if (const auto show = Refusal_Find(answer.code())) return show(answer, text);
  MessageBox_CreateOne(text, GetGameTextChar("LC_COMMON_sever_restart_title"), GetGameTextChar("LC_COMMON_Ok"),
                       Refusal_After(answer.api()));
}

MODULE(Account, CommonAck) {
  HANDLE(COMMON_ACK, Login_OnCommonACK);
  Ack_On(LOGIN_REQ, OnLogin);
  // An empty action: this error shows no dialog.
  Refusal_On(ErrorCode::ERROR_UNKOWN_PARAM, [](const protocol::CommonAckInfo&, const std::string&) {});
  Refusal_On(ErrorCode::ERROR_NEED_UPDATE_CLIENT,
             [](const protocol::CommonAckInfo&, const std::string&) { Util_NewVersionCommonOn(); });
  Ack_On(FIX_CITY_ENDURE_REQ, [](const protocol::CommonAckInfo& answer) {
    WaitingConnnect_End(answer.api());
    return false;
  });
}
