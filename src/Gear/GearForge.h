#pragma once
#include <cstdint>

namespace zgame {
class Node;
}

// The forge, at one piece of gear: a row of DataFileEquipment, or the next quality of a piece that the player has.
void GearForge_OpenPage(int gearID, bool focus = false);  // focus: on the button that shortens a running forge
void GearForge_OpenPageByProtoID(int64_t protoID);
void GearForge_Refresh(bool focus = false);
void GearForge_RefreshFilterPanel();  // marks the quality that is being forged
void GearForge_StartAnim();           // the materials fly into the forge
void GearForge_GoOnFrom(int gearID);  // that one is forged: the page shows the next quality

// The touch of a widget that carries the ID of a piece, or of a material.
void GearEvent_OpenForge(const zgame::Node& touched);
void GearEvent_OpenItemForge(const zgame::Node& touched);
