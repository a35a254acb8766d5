/*
 * Offers small free functions that pass a call on to a widget, an actor, an army or the particle
 * manager.
 */
#include "core/Scene.h"

#include "core/Host.h"
#include "host/ActorManger.h"
#include "host/Log.h"
#include "host/Particle.h"

// The setter is called on a temporary copy of the const argument, so this relies on copies
// referring to the same object, as do the functions for actors and armies below.
void Util_ResetUtilsPos(const zgame::Node& widget) { zgame::Node(widget).setPosition(widget.getLayoutPosition()); }
zgame::Armature Util_GetArmature(std::string_view name) { return zgame::Armature::create(name); }

void Util_SetUseState(const zgame::CBaseActor& actor, int useState) { zgame::CBaseActor(actor).SetUseState(useState); }
void Util_OrderArmyGotoTown(const zgame::CArmy& army) { zgame::CArmy(army).OrderArmyGotoTown(); }

void ClearAllParticles() {
  zgame::Log("ClearAllParticle() ...");
  GetParticleManager().RemoveAllParticles();
}
