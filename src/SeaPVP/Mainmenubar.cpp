#include "SeaPVP/Mainmenubar.h"

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/MailKind.h"
#include "Enum/March.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "SceneMap/Bookmarks.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/CommonAck.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "host/calls.h"
#include "outside/Mail.h"
#include "outside/NotAvailable.h"
#include "outside/UserOption.h"
#include "protobuf/login.pb.h"
#include "protobuf/march3.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_SeaPVP_mainmenubar";
enum {
  kLeave = 2,
  kBag = 24,
  kPoison = 31,
  kBonuses = 33,
  kHome = 39,
  kSearch = 40,
  kDefence = 46,
  kPrivateChat = 50,
  kGodHero = 52,
  kHospital = 54,
  kReports = 56
};
}  // namespace

void Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(std::optional<bool>) { zgame::Note(__func__); }
void Event_SeaPVP_Mainmenubar_Open() {
  const Page page = UI_CreatePageLayerByFileName(kPage, EUIOpenAction_None, enZorderMainMenuBar, true);
  for (int button : {kLeave, kBag, kPoison, kBonuses, kHome, kSearch, kDefence, kPrivateChat, kGodHero, kHospital, kReports})
    OnTouch(page, button, [] { NotAvailable("sea menu bar"); });
  OnTouch(page, "Settings", OptionPage_OpenMusicOption);
}
void Event_SeaPVP_Mainmenubar_Update() { zgame::Note(__func__); }
void Event_SeaPVP_Mainmenubar_RefreshBottom() { zgame::Note(__func__); }
void Event_SeaPVP_Mainmenubar_RefreshCenterCoordinateWidget(int x, int y) {
  const Node panel = UI_Find(UI_GetPageLayerByName(kPage), "Coordinates");
  if (panel.isVisible()) Write(panel, "Centre", Bookmark_Place(GetAccountData().GetCurrentViewServerID(), x, y));
}
bool Event_SeaPVP_Mainmenubar_IsFightBegin() { return false; }  // the server hasn't told of a battle

void Event_SeaPVP_Mainmenubar_SendSearchArmy(int x, int y) {
  zgame::CAccountData& account = GetAccountData();
  const zgame::CTroopInfo& troops = account.GetTroopInfo();
  if (!troops.GetCityTroopsDataLen()) return Tip("LC_ALERT_march_army_not_enough");
  protocol::MarchReqInfo request;
  request.set_srcx(account.GetPlayerTilePosX());
  request.set_srcy(account.GetPlayerTilePosY());
  request.set_dstx(x);
  request.set_dsty(y);
  request.set_marchtype(MARCH_OCCUPY);
  request.set_subtype(SEA_PVP_BOX_SEARCH);
  request.set_heroid(0);
  request.set_param(0);
  request.set_needcheckshield(false);
  protocol::ProArmyInfo& ship = *request.add_troops();
  ship.set_armytype(troops.GetCityTroopByIndex(0).GetSubParam().GetInt("ArmyType"));
  ship.set_armycount(1);
  Packet_Full(MARCH_REQ, request);
}

void Event_SeaPVP_Mainmenubar_PerClear() {
  UI_ClosePageLayerByName("UI/Mail_Combat_ShareCacheList");
  GetAccountData().GetMailInfo().ReleaseMailListByType(EVENT_REPORT);
  Mail_Main_List_ClearCacheMailListData();
}

namespace {
bool EndWithTip(const char* textKey) {
  WaitingConnnect_End();
  if (textKey) Tip(textKey);
  return textKey != nullptr;
}
bool OnItemTaken(const protocol::CommonAckInfo& answer) {
  switch (answer.code()) {
    case ErrorCode::ERROR_SEA_PVP_PACKAGE_IS_FULL: return EndWithTip("LC_ALERT_max_equip_bag");
    case ErrorCode::ERROR_SEA_PVP_CAN_NOT_REPLACE: return EndWithTip("LC_EVENT_Sea_item_full_tips");
    default: return EndWithTip(nullptr);
  }
}
bool OnItemUsed(const protocol::CommonAckInfo& answer) {
  const bool tooSoon = answer.code() == ErrorCode::ERROR_SEA_PVP_USE_ITEM_IN_CD;
  return EndWithTip(tooSoon ? "LC_ALERT_ERROR_LOVE_RELOCATE_CD" : nullptr);
}
}  // namespace

void AccountData_MyCityHideChgCallback(bool hidden) { Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(); }

MODULE(Events, SeaPVP_Mainmenubar) {
  Logout_OnCleanUp(LogoutPlace::Event_SeaPVP_Mainmenubar, Event_SeaPVP_Mainmenubar_PerClear);
  Ack_On(SEA_PVP_USE_ITEM_TYPE_BOX_REQ, OnItemTaken);
  Ack_On(SEA_PVP_USER_PACKAGE_REQ, OnItemUsed);
}
