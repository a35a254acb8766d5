#include "login/CommonAck.h"

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/GameState.h"
#include "Enum/March.h"
#include "UISystem/Description.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Shortfall.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/Audio.h"
#include "core/StorePage.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "gamestate/Reconnect.h"
#include "generalbattle/BattleState.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/ZGUtils.h"
#include "protobuf/login.pb.h"
#include "outside/Arena.h"
#include "outside/Mail.h"
#include "outside/MainMenuBar.h"
#include "outside/Union.h"
#include "outside/UserOption.h"

namespace {
constexpr int kPurchaseKnown = 448;   // a receipt that the server has seen already
constexpr int kLoginSilent = 20000;   // a refused login that has its own way on
constexpr int kMarchKinds = 194250;   // what the answer adds to the kind of a march

void ShowTip(const char* textKey) { TipsManager_ShowTips(GetGameTextChar(textKey)); }
void EndWithTip(const char* textKey) {
  WaitingConnnect_End();
  ShowTip(textKey);
}

// What some requests do with their answer, each true when nothing is left to be told. The others go on to the rules for
// all codes.

bool OnMarch(const protocol::CommonAckInfo& answer) {
  if (answer.code() == ErrorCode::ERROR_SEA_PVP_MOVING) return ShowTip("LC_EVENT_Sea_MovingAgain_tips"), true;
  if (answer.code() != 0) return false;
  if (answer.type() == SEND_TYPE_REINFORCE + kMarchKinds) ShowTip("LC_COMMON_REINFORCE_gotitle");
  zgame::PlayEffect(answer.type() == SEND_TYPE_NORMAL_SCOUT + kMarchKinds ? "Sfx_Scout.ogg" : "UI_Sending_Troops.ogg");
  return true;
}

bool OnBattleError(const protocol::CommonAckInfo& answer) {
  if (answer.code() > 0) return gamestate_generalbattle_FightError(answer.msg()), true;
  WaitingConnnect_End();
  UI_ClosePageLayerByName("UI/GeneralFight_Pause");
  return true;
}

bool OnSaveMail(const protocol::CommonAckInfo& answer) {
  if (answer.code() != ErrorCode::ERROR_MAIL_SAVE_MAX) return false;
  MessageBox_CreateTwo(GetGameTextChar("LC_MAIL_Collection_box_tips"), GetGameTextChar("LC_POPBOX_Titile_Notice"),
                       GetGameTextChar("LC_COMMON_Cancel"), {}, GetGameTextChar("LC_COMMON_GO_TO_DELETE"),
                       Mail_Save_List_OpenMailPage);
  return true;
}

bool HandleByCommand(const protocol::CommonAckInfo& answer) {
  const int code = answer.code();
  switch (answer.api()) {
    case IAP_FINISH_REQ: return code == kPurchaseKnown;
    case UPGRADE_RESEARCH_REQ:
      WaitingConnnect_End();
      if (code == 0) UI_ClosePageLayerByName("UI/Library_ResearchLvup");
      return false;
    case LOGIN_REQ:
      WaitingConnnect_End();
      if (code != 0 && code != kLoginSilent) Gamelogic_LoginFailedNotfity(GetGameTextChar(answer.msg()));
      return false;
    case FIX_CITY_ENDURE_REQ: WaitingConnnect_End(); return false;
    case REMOVE_MY_INVALID_MARCH_GROUP_REQ:
      return EndWithTip(code == 0 ? "LC_OTHER_Find_Miss_Units3" : "LC_OTHER_Find_Miss_Units2"), true;
    case RPG_FIGHT_ERROR_NTF: return OnBattleError(answer);
    case MARCH_REQ: return OnMarch(answer);
    case ALLIANCE_MISSION_REQ:
      if (code != ErrorCode::ERROR_AM_USER_CANT_JOIN) return false;
      WaitingConnnect_End();
      Util_ShowDescription(GetGameTextChar("LC_COMMON_sever_restart_title"), GetGameTextChar(answer.msg()));
      return true;
    case SAVE_MAIL_REQ: return OnSaveMail(answer);
    case SEA_PVP_USE_ITEM_TYPE_BOX_REQ:
      if (code == ErrorCode::ERROR_SEA_PVP_PACKAGE_IS_FULL) return EndWithTip("LC_ALERT_max_equip_bag"), true;
      if (code == ErrorCode::ERROR_SEA_PVP_CAN_NOT_REPLACE) return EndWithTip("LC_EVENT_Sea_item_full_tips"), true;
      WaitingConnnect_End();
      return false;
    case SEA_PVP_USER_PACKAGE_REQ:
      if (code == ErrorCode::ERROR_SEA_PVP_USE_ITEM_IN_CD) return EndWithTip("LC_ALERT_ERROR_LOVE_RELOCATE_CD"), true;
      WaitingConnnect_End();
      return false;
    case SIGNATURE_REQ:
      WaitingConnnect_End();
      if (code == 0) UserOption_SignOpenModifyOK();
      return false;
    default: return false;
  }
}

// A guide that found no rebel near the city looks for one on the map.
void GoToMapForRebel() {
  UI_CloseAllPageLayerByZOrder();
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity) MainMenuBar_SwitchToWMState();
  WaitingConnnect_End();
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
  if (code == ErrorCode::USER_ID_ERROR &&
      (command == RALLY_GET_TROOPS_REQ || command == RALLY_GET_DEFENDER_TROOPS_REQ)) {
    MessageBox_EnableModalMessage();
    union_rally_CloseRallyDetailPage();
  }
  Action ok;
  if (command == SET_SHOW_TITLE_REQ) ok = [] { UserOption_PlayerInfo_Request(GetAccountData().GetPlayerUserID()); };
  MessageBox_CreateOne(text, GetGameTextChar("LC_COMMON_sever_restart_title"), GetGameTextChar("LC_COMMON_Ok"), ok);
  ClimbTower_SetIsChallenging(false);
}
}  // namespace

void Login_OnCommonACK(const protocol::CommonAckInfo& answer) {
  zgame::Log("Login_OnCommonACK");
  if (HandleByCommand(answer)) return;
  switch (answer.code()) {
    case ErrorCode::ERROR_NEED_UPDATE_CLIENT:
      Util_NewVersionCommonOn();
      return WaitingConnnect_End();
    case ErrorCode::ERROR_UNKOWN_PARAM: return WaitingConnnect_End();
    case ErrorCode::ERROR_NEAR_NO_MATCH_REBEL:
      if (answer.api() == GET_GUIDEMISSION_REBELPOS_REQ) return GoToMapForRebel();
      break;
    case ErrorCode::RELOCATE_COND_EXIST_MAPGROUP:
    case ErrorCode::RELOCATE_COND_EXIST_MARCH:
    case ErrorCode::RELOCATE_COND_RALLY_LIMIT:
    case ErrorCode::MARCH_PROG_LIMIT:
      WaitingConnnect_End();
      return MessageBox_CreateOneWithType(MSG_SEP_TYPE_INVALID_MARCH, GetGameTextChar(answer.msg()),
                                          GetGameTextChar("LC_COMMON_sever_restart_title"),
                                          GetGameTextChar("LC_COMMON_Ok"));
  }
  if (answer.code() <= 0) return;
  WaitingConnnect_End();
  ShowRefusal(answer);
}

MODULE(Account, CommonAck) { HANDLE(COMMON_ACK, Login_OnCommonACK); }
