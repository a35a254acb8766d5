#pragma once

// The page on which materials of gear are made and broken up.
void GearItemForge_Open(int itemID, bool compose);
void GearItemForge_Refresh(bool made = false);
void GearForge_MatItemChange();
