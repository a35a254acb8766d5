// The armies of a replay. None take the field yet: the report alone tells the player how the battle goes.
#include "Fight/ReplayState.h"

bool wildPVPFight_CreateArmyInReplay(const protocol::FightReport& report, zgame::Tile start, zgame::Tile fight, int show) {
  return wildPVPFight_CreateFightData(report, start, fight, show);
}
bool wildPVPFight_CreateFightData(const protocol::FightReport&, zgame::Tile, zgame::Tile, int) { return false; }
bool OrderReplayArmies() { return false; }
void HaltReplayArmies() {}
void RemoveReplayArmies() {}
