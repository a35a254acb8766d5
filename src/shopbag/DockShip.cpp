/*
 * Puts the merchant ship on the map of the city and matches its sprite and particle effect to
 * g_DockShip_Status. DockShop_InitShip creates the nodes, DockShop_UpdateShipStatus moves the
 * ship, and DockShop_SetShipAnim applies the status, so a change of g_DockShip_Status shows only
 * after one of the latter two has run.
 */
#include "shopbag/DockShip.h"

#include "Enum/MainCity.h"
#include "Enum/Zorder.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "gamestate/SceneResources.h"
#include "host/OldSprite.h"
#include "host/Particle.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "shopbag/Shop.h"

int g_DockShip_Status = DockShip_NONE;
zgame::Point g_DockShip_Pos;

namespace {
struct State {
  zgame::Node m_ship;
  zgame::COldSpriteInstance m_sprite;
  zgame::Particle m_effect;
} state;
}  // namespace

void DockShop_InitShip() {
  // Without a dock the handles stay null, which DockShop_SetShipAnim checks.
  state = {};
  if (GetBuildLevel(MainCity_Type_Dock) <= 0) return;
  state.m_sprite =
      zgame::COldSpriteInstance::create(CheckCurrentTimeInNight() ? "NPC_BigShipNight.bsprite" : "NPC_BigShip.bsprite");
  // Stays hidden until DockShop_UpdateShipStatus finds goods.
  state.m_sprite.setVisible(false);
  state.m_ship = zgame::Node::create();
  state.m_ship.addChild(state.m_sprite);
  zgame::CZGUtils::AddInMap(state.m_ship, enMapZorder_SmallUI);
  g_DockShip_Status = DockShip_IDLE;
  DockShop_UpdateShipStatus();
}

void DockShop_UpdateShipStatus() {
  if (!DockShop_HasGoods()) return;
  state.m_ship.setPosition(g_DockShip_Pos);
  DockShop_SetShipAnim();
}

void DockShop_SetShipAnim() {
  if (!state.m_ship) return;
  state.m_sprite.setVisible(g_DockShip_Status != DockShip_NONE);
  if (g_DockShip_Status == DockShip_NONE) return;
  // DockShip_COME and DockShip_LEAVE share the running animation and effect.
  const bool idle = g_DockShip_Status == DockShip_IDLE;
  state.m_sprite.Play(idle ? "Npc_200" : "Npc_201", true);
  // The old effect must leave the ship before its handle is replaced, or effects would pile up.
  state.m_effect.removeFromParent();
  state.m_effect = GetParticleManager().CreateParticleEffect(idle ? "ship_idle.bin" : "ship_run.bin", true);
  state.m_ship.addChild(state.m_effect, -1);  // behind the ship
  state.m_effect.Play();
}

MODULE(Features, DockShip) {
  state = {};
  g_DockShip_Status = DockShip_NONE;
  g_DockShip_Pos = {1107, 634};
}
