#include "SeaPVP/Mainmenubar.h"

#include "Enum/MailKind.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "gamestate/LogoutCleanup.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "ui/Mail.h"

void Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(std::optional<bool>) { zgame::Note(__func__); }
void Event_SeaPVP_Mainmenubar_Open() {
  UI_CreatePageLayerByFileName("UI/Event_SeaPVP_mainmenubar", EUIOpenAction_None, enZorderMainMenuBar, true);
}
void Event_SeaPVP_Mainmenubar_Update() { zgame::Note(__func__); }

void Event_SeaPVP_Mainmenubar_PerClear() {
  UI_ClosePageLayerByName("UI/Mail_Combat_ShareCacheList");
  GetAccountData().GetMailInfo().ReleaseMailListByType(EVENT_REPORT);
  Mail_Main_List_ClearCacheMailListData();
}

void SeaPVP_Mainmenubar_Load() {
  Logout_OnCleanUp(LogoutPlace::Event_SeaPVP_Mainmenubar, Event_SeaPVP_Mainmenubar_PerClear);
}
