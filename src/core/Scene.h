#pragma once
#include <string_view>

#include "host/OldSprite.h"

namespace zgame {
class CArmy;
class CBaseActor;
}  // namespace zgame

// Single steps of pages and scripted scenes.
void Util_ResetUtilsPos(const zgame::Node& widget);       // back to its place in the layout
zgame::Armature Util_GetArmature(std::string_view name);  // a new skeletal figure

void Util_SetUseState(const zgame::CBaseActor& actor, int useState);  // enUseState_NeedRemove: the map drops it
void Util_OrderArmyGotoTown(const zgame::CArmy& army);                // into the town at the end of its way
void ClearAllParticles();                                             // when a scene ends
