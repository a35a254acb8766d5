/*
 * Answers calls about research and the god blood altar: most pass their name to Note or
 * NotAvailable, and the two questions about god blood answer false. Library_Load has the research
 * data cleared at logout.
 */
#include "ui/Library.h"

#include "Enum/Progress.h"
#include "core/Host.h"
#include "gamestate/LogoutCleanup.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "ui/NotAvailable.h"

using zgame::Note;

void Library_Research_SetFocus(int) { NotAvailable(__func__); }
void Library_Research_RefreshLvupPage() { Note(__func__); }
void Library_Research_ClearDataForVMBug() { Note(__func__); }

bool Library_Research_BloodBuildingUnlock() { return false; }
bool Library_Research_GetGodBloodIsFull() { return false; }
zgame::CZGBaseData Library_Research_GetGodBloodProg() {
  // Looks at index 0 alone, so a second entry of this type would not be seen here.
  return GetProgManager().GetProgDataByTypeIndex(enProgType_GodBloodEquip, 0);
}
void GodBloodAltar_RefreshCreateEquipPage() { Note(__func__); }
void GodBloodAltar_SetSoldierByID() { Note(__func__); }

void Library_Load() { Logout_OnCleanUp(LogoutPlace::Library_Research, Library_Research_ClearDataForVMBug); }
