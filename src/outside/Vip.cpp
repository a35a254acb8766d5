/*
 * Reports the VIP page as unavailable and reads the highest VIP level from the game data.
 */
#include "outside/Vip.h"

#include "Enum/DataFile.h"
#include "UISystem/NotAvailable.h"
#include "core/Host.h"
#include "host/DataManager.h"
#include "host/Log.h"

using zgame::Note;

void Vip_OpenPage(int) { NotAvailable(__func__); }
// Relies on the table being non-empty and sorted by level, since it reads the last row.
int Vip_GetMaxVipLv() {
  const zgame::CDataManager& data = GetDataManager();
  return data.GetGameDataByIndex(DataFileVIP, data.GetDataSize(DataFileVIP) - 1).GetInt("Level");
}
void Vip_RefreshDiamond() { Note(__func__); }
void Vip_PerClear() { Note(__func__); }
