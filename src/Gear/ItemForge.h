#pragma once

namespace protocol {
class MaterialCompose;
}

// The page on which materials of gear are made and broken up.
void GearItemForge_Open(int itemID, bool compose);
void GearItemForge_Refresh(bool made = false);
void GearForge_MatItemChange();

// Pieces of skins are broken up by the same request.
void GearForge_Ask(const protocol::MaterialCompose& request);
void GearForge_MATIRAL_COMPOSE_ACK(const protocol::MaterialCompose& answer);
