#pragma once
#include <cstdint>

namespace zgame {
class Node;
}

// The forge page for one piece of gear. gearID is a row of DataFileEquipment; a protoID opens the next quality of that
// piece.
void GearForge_OpenPage(int gearID, bool focus = false);  // focus: highlights the button that speeds up the running forge
void GearForge_OpenPageByProtoID(int64_t protoID);
void GearForge_Refresh(bool focus = false);
void GearForge_RefreshFilterPanel();  // refreshes the buttons of the qualities
void GearForge_StartAnim();           // plays the animation of the materials that move into the forge
void GearForge_GoOnFrom(int gearID);  // shows the next quality if the page shows this one

// Tap handlers of controls that hold the ID of a piece of gear or of a material.
void GearEvent_OpenForge(const zgame::Node& touched);
void GearEvent_OpenItemForge(const zgame::Node& touched);
