#pragma once

// Makes a material of the next quality out of four, or takes it apart.
void GearItemForge_Open(int itemID, bool compose);
