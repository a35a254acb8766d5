#pragma once

// The hospital treats the soldiers who came home wounded, all that lie there at once.
void Hospital_Repair_OpenRepairPage();
void Hospital_Repair_RepairNtfRefreshRes();  // what the player can pay for
void Hospital_Repair_Close();
void Hospital_Repair_PerClear();
