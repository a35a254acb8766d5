/*
 * Reads the walls' highest endurance from the account data, reports no bubble for the diamond cave
 * and only notes the other calls.
 */
#include "outside/CityPages.h"

#include "Enum/AccountKey.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/Log.h"

using zgame::Note;

int CityWall_Repair_CurMaxWallEndure() { return GetAccountData().GetIntParam(Account::CityEndureMax); }
void CityWall_Repair_RefreshPage() { Note(__func__); }

bool DiamondHole_IsShowBubble() { return false; }
void DiamondHole_RefreshOtherInfo() { Note(__func__); }
void DiamondHole_PerClear() { Note(__func__); }
