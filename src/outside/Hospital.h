#pragma once

// The hospital heals wounded soldiers, all in one queue.
void Hospital_Repair_OpenRepairPage();
void Hospital_Repair_RepairNtfRefreshRes();  // called when an item has given resources
void Hospital_Repair_Close();
void Hospital_Repair_PerClear();
