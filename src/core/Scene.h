#pragma once
#include <string_view>

#include "host/OldSprite.h"

namespace zgame {
class CArmy;
class CBaseActor;
}  // namespace zgame

// Helpers for pages and scripted scenes.
void Util_ResetUtilsPos(const zgame::Node& widget);       // moves a widget back to its position in the layout
zgame::Armature Util_GetArmature(std::string_view name);  // creates a skeletal animation

void Util_SetUseState(const zgame::CBaseActor& actor, int useState);  // enUseState_NeedRemove: removes the actor
void Util_OrderArmyGotoTown(const zgame::CArmy& army);  // moves the army into the town or building at its target
void ClearAllParticles();
