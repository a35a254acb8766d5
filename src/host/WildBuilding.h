#pragma once
#include "host/Actor.h"
#include "host/Held.h"
#include "host/MapLevel.h"

namespace protocol {
class ProTile;
}

namespace zgame {

// Something on a tile of the world map: a city, a resource, a monster, a temple, or the land below them. It is the tile as
// the server last told it, so nearly everything about it is a field of GetTile().
class CWildMapBuilding : public CBaseActor {
 public:
  struct State;
  CWildMapBuilding() = default;
  explicit CWildMapBuilding(const std::shared_ptr<State>& state);
  explicit CWildMapBuilding(const CBaseActor& actor);  // empty when that is another kind of actor

  const Held<protocol::ProTile>& GetTile() const;
  int GetTilePosX() const;
  int GetTilePosY() const;
  int GetWildMapBuildingSequnceId() const;  // no other actor ever has it; -1 for none

  // Who holds the tile. 0: nobody.
  int64_t GetOwnderUserId() const;
  int GetAllianceId() const;
  int GetHomeServerID() const;  // the owner's
  int GetGod() const;

  bool GetInRebelState() const;       // monsters hold the resource
  void SetInRebelState(bool rebels);  // false: they have been driven away
  void SetResCnt(int64_t count);
  bool IsOuterTempleInKVK() const;  // kingdoms fight, and another temple commands this one

  Node GetWidget() const;         // takes the touches
  Node GetCommShowLayer() const;  // what floats above it: a name, bars
  void SetCommShowLayer(const Node& layer);
  void SetWildBuildingDisplay();  // shows it as it is now
  void PlayFireParicle();         // it burns, until told otherwise
  void EndFireParicle();
  // The animations of a resource: usual and from afar; while monsters hold it, with their cloud, and from afar.
  void SetDisplayAnimString(std::string_view normal, std::string_view small);
  void SetDisplayMonsterAnimString(std::string_view held, std::string_view cloud, std::string_view smallHeld);
  const std::string& GetAnimation() const;  // that plays now

  // What it does: a monster stands, or fights whom it faces.
  bool IsCurrentActionAt(int action) const;  // enActionState_...
  void SetCurrentAction(int action);
  void SetRebelOver();         // a monster has lost its last fight
  void SetFight(bool fights);  // a city is under attack
  void PlayLootParicle();
  void EndLootParicle();
  bool IsArmyAllDie() const;  // and only waits to leave

 private:
  State* get() const;
};

}  // namespace zgame
