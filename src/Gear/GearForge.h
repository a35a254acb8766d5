#pragma once
#include <cstdint>

namespace zgame {
class Node;
}

// The page that forges a piece of gear. gearID is a row of DataFileEquipment. GearForge_OpenPageByProtoID shows the next
// quality of a piece that the player owns.
void GearForge_OpenPage(int gearID, bool focus = false);  // focus: highlights the button that speeds up the running forge
void GearForge_OpenPageByProtoID(int64_t protoID);
void GearForge_Refresh(bool focus = false);
void GearForge_RefreshFilterPanel();  // refreshes the buttons of the qualities
void GearForge_StartAnim();           // plays an animation that moves the materials to the result
void GearForge_GoOnFrom(int gearID);  // if this gear is on the page, selects its next quality, but doesn't refresh the page

// Tap handlers of controls that hold a gearID or the item ID of a material.
void GearEvent_OpenForge(const zgame::Node& touched);
void GearEvent_OpenItemForge(const zgame::Node& touched);
