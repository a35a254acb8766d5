#include "host/WildBuilding.h"

#include "host/ActorManger.h"
#include "host/Log.h"

namespace zgame {

struct CWildMapBuilding::State : CBaseActor::State {
  State(int type, Tile tile) : CBaseActor::State(type, 0), m_tile(tile) {}
  const Tile m_tile;
};

CWildMapBuilding::CWildMapBuilding(const std::shared_ptr<State>& state) : CBaseActor(state) {}
CWildMapBuilding::State* CWildMapBuilding::get() const { return static_cast<State*>(CBaseActor::get()); }

void CWildMapBuilding::SetWildBuildingDisplay() {
  if (get()) Note("SetWildBuildingDisplay " + std::to_string(GetType()));
}
int CWildMapBuilding::GetTilePosX() const { return get() ? get()->m_tile.x : 0; }
int CWildMapBuilding::GetTilePosY() const { return get() ? get()->m_tile.y : 0; }

CWildMapBuilding CActorManger::CreateWildMapBuilding(int type, int tileX, int tileY) {
  const Tile tile{tileX, tileY};
  return CWildMapBuilding(m_wildBuildings[tile] = std::make_shared<CWildMapBuilding::State>(type, tile));
}
CWildMapBuilding CActorManger::FindWildMapBuildingByTilePos(int tileX, int tileY) const {
  const auto found = m_wildBuildings.find({tileX, tileY});
  return found == m_wildBuildings.end() ? CWildMapBuilding() : CWildMapBuilding(found->second);
}
CWildMapBuilding CActorManger::GetWildRoyalBuilding() const {
  for (const auto& [tile, building] : m_wildBuildings) {
    if (building->m_type == enActorType_WildRoyalBuilding) return CWildMapBuilding(building);
  }
  return {};
}
void CActorManger::ClearWildMapActors(bool royalToo) {
  std::erase_if(m_wildBuildings, [=](const auto& entry) {
    return royalToo || entry.second->m_type != enActorType_WildRoyalBuilding;
  });
  m_armies.clear();
}

void CActorManger::RemoveWildBuildings() {
  std::erase_if(m_wildBuildings, [](const auto& entry) { return entry.second->m_needRemove; });
}

}  // namespace zgame
