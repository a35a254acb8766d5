#include "outside/Temple.h"

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

int Temple_Believe_GetTalentMaxLv() { return GetDataManager().GetDataSize(DataFileGodLevel); }
int Temple_Believe_GetCurrTalentPageLeftPoint() { return GetAccountData().GetIntParam(Account::TalentPoint); }
void Temple_Believe_SetNewTable(bool) { Note(__func__); }
void Temple_Believe_OpenTalentPage() { NotAvailable(__func__); }
void Temple_Believe_EventOpenAddExp() { NotAvailable(__func__); }
void Temple_Believe_RefreshCommanderInfo() { Note(__func__); }
void Temple_GodExp_RefreshPage() { Note(__func__); }

void Temple_ClearTalentsInfo() { Note(__func__); }
void Temple_Believe_ClearDataForVMBug() { Note(__func__); }
void Temple_Believe_PerClear() { Note(__func__); }
void Temple_ChooseGod_PerClear() { Note(__func__); }

MODULE(Pages, Temple) {
  Logout_OnCleanUp(LogoutPlace::Temple_Believe, Temple_Believe_PerClear);
  Logout_OnCleanUp(LogoutPlace::Temple_ChooseGod, Temple_ChooseGod_PerClear);
  Logout_OnCleanUp(LogoutPlace::Temple_Believe_Data, Temple_Believe_ClearDataForVMBug);
}
