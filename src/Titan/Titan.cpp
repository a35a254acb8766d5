/*
 * Answers calls about titans without keeping any titan data. Repairs are looked up in the progress
 * manager, while the other functions return a fixed answer, show a tip, write a note or report
 * that something isn't available.
 */
#include "Titan/Titan.h"

#include "Enum/Cmd.h"
#include "Enum/Progress.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "outside/NotAvailable.h"

bool Titan_HasRepairProg() { return GetProgManager().GetProgDataCount(enProgType_TitanRepair) > 0; }

// The titans and their missions aren't kept yet, so the titans count as not open.
bool Titan_HasRepairTitan() { return false; }
bool TitanTask_HasAvailableTask() { return false; }
void TitanTask_OpenAwakenPage() { NotAvailable(__func__); }

// The list is requested although only a tip is shown. The building's entrance takes the same path.
void Titan_OpenTianMainPage() {
  Tip("LC_COMMON_Titan_Entry_Tips");
  Packet_Cmd(TITAN_LIST_REQ);
}

void Titan_OpenRepairBuildingPage() { Titan_OpenTianMainPage(); }
void Titan_OpenDetailPageByID(int) { NotAvailable(__func__); }

void Titan_InitTitanDataAfterSecWaveMsg() { zgame::Note(__func__); }
void TitanDetail_RefreshSubTab() { zgame::Note(__func__); }
void TitanEquipBag_Shop_RefreshCoins() { zgame::Note(__func__); }
void TitanEquipBag_Shop_RefreshDiamond() { zgame::Note(__func__); }
