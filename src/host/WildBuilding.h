#pragma once
#include "host/Actor.h"
#include "host/Held.h"
#include "host/MapLevel.h"

namespace protocol {
class ProTile;
}

namespace zgame {

// An object on a tile of the world map, such as a city, a resource, a monster, a temple, or the land itself. GetTile()
// returns the data that the server has last sent for it.
class CWildMapBuilding : public CBaseActor {
 public:
  struct State;
  CWildMapBuilding() = default;
  explicit CWildMapBuilding(const std::shared_ptr<State>& state);
  explicit CWildMapBuilding(const CBaseActor& actor);  // empty if the actor is of another kind

  const Held<protocol::ProTile>& GetTile() const;
  int GetTilePosX() const;
  int GetTilePosY() const;
  int GetWildMapBuildingSequnceId() const;  // never reused for another actor; -1 for an empty handle

  // The owner of the tile. 0: none.
  int64_t GetOwnderUserId() const;
  int GetAllianceId() const;
  int GetHomeServerID() const;  // of the owner
  int GetGod() const;

  bool GetInRebelState() const;       // monsters occupy the resource
  void SetInRebelState(bool rebels);  // false: the monsters have left; true has no effect
  void SetResCnt(int64_t count);
  bool IsOuterTempleInKVK() const;  // during a kingdom war, a temple that commands no other temple

  Node GetWidget() const;         // takes the touches
  Node GetCommShowLayer() const;  // its map label
  void SetCommShowLayer(const Node& layer);
  void SetWildBuildingDisplay();  // refreshes its caption and map label
  void PlayFireParicle();         // the object burns until EndFireParicle
  void EndFireParicle();
  // The animations of a resource: normal, and `small` on the zoomed-out map. While monsters occupy the resource, it shows
  // `held` or `smallHeld`, and their `cloud`.
  void SetDisplayAnimString(std::string_view normal, std::string_view small);
  void SetDisplayMonsterAnimString(std::string_view held, std::string_view cloud, std::string_view smallHeld);
  const std::string& GetAnimation() const;  // the current animation

  // The current action: a monster stands or fights.
  bool IsCurrentActionAt(int action) const;  // enActionState_...
  void SetCurrentAction(int action);
  void SetRebelOver();         // the monster is defeated and will be removed
  void SetFight(bool fights);  // a city is under attack
  void PlayLootParicle();
  void EndLootParicle();
  bool IsArmyAllDie() const;  // the monster is defeated and will be removed

 private:
  State* get() const;
};

}  // namespace zgame
