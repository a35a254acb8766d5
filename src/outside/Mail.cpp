#include "outside/Mail.h"

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "UISystem/MessageBox.h"
#include "UISystem/WorldMapJump.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Text.h"
#include "gamestate/DeviceEvents.h"
#include "core/LogoutCleanup.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"
#include "login/CommonAck.h"
#include "protobuf/login.pb.h"

using zgame::Note;

void Mail_Main_List_InitLimitData() { Note(__func__); }
void Mail_Main_List_ReconnectReqNewMail() { Note(__func__); }
void Mail_Save_List_OpenMailPage() { NotAvailable(__func__); }
int64_t Mail_Main_GetMailsBySubType(int, int) { return 0; }

void Mail_Main_List_EventGoTo(const zgame::Node& button) {
  const std::vector<std::string> place = Split(button.getStringUserData(), '#');
  if (place.size() < 3) return;
  CommUIFunc_JumpToWorldMap(ToInt(place[0]), ToInt(place[1]),
                            ToInt(place[2]));
}

void Mail_Combat_ShareCacheList_Open() { NotAvailable(__func__); }
int Mail_Main_List_GetShareCacheTotalUnreadCount() { return 0; }
void Mail_Main_List_ClearCacheMailListData() { Note(__func__); }

void Mail_Combat_List_Detail_Fight_ClosePage() { Note(__func__); }
void Mail_Main_List_ClearMailData() { Note(__func__); }
void Mail_Main_List_ClearDataForVMBug() { Note(__func__); }

MODULE(Pages, Mail) {
  Logout_OnCleanUp(LogoutPlace::Mail_Main_List, Mail_Main_List_ClearDataForVMBug);
  OnClosedByBackKey("UI/Mail_Combat_List_Detail_Fight", Mail_Combat_List_Detail_Fight_ClosePage);
  Ack_On(SAVE_MAIL_REQ, [](const protocol::CommonAckInfo& answer) {
    if (answer.code() != ErrorCode::ERROR_MAIL_SAVE_MAX) return false;
    MessageBox_CreateTwo(GetGameTextChar("LC_MAIL_Collection_box_tips"), GetGameTextChar("LC_POPBOX_Titile_Notice"),
                         GetGameTextChar("LC_COMMON_Cancel"), {}, GetGameTextChar("LC_COMMON_GO_TO_DELETE"),
                         Mail_Save_List_OpenMailPage);
    return true;
  });
}
