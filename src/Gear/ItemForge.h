#pragma once

namespace protocol {
class MaterialCompose;
}

// The page on which the player composes and dissolves materials for gear.
void GearItemForge_Open(int itemID, bool compose);
void GearItemForge_Refresh(bool made = false);
void GearForge_MatItemChange();

// Other pages also send this request, for example to dissolve skin fragments.
void GearForge_Ask(const protocol::MaterialCompose& request);
void GearForge_MATIRAL_COMPOSE_ACK(const protocol::MaterialCompose& answer);
