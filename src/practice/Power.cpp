/*
 * Computes a player's power from scratch out of everything that counts towards it, and stores it
 * in the user. Weigh runs in every frame, so changes reach the player without a call from the code
 * that caused them.
 */
#include "practice/Power.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "hero/Rules.h"
#include "practice/Research.h"
#include "practice/Session.h"
#include "protobuf/account2.pb.h"

namespace practice {
namespace {
constexpr int kPowerPerLevel = 20;  // level n adds n times this
// Returns the power of all levels up to this one.
int64_t PowerOfLevels(int level) { return int64_t{kPowerPerLevel} * level * (level + 1) / 2; }
}  // namespace

// Buildings and researches count all their levels: level 3 gives 20 + 40 + 60 = 120.
int64_t PowerOf(Role& role) {
  int64_t power = 0;
  for (const protocol::BuildingInfo& building : role.buildings.buildings()) power += PowerOfLevels(building.level());
  for (const auto& [research, level] : ResearchesOf(role)) power += PowerOfLevels(level);
  for (const protocol::ProArmyInfo& troop : role.troops.totaltroops())
    power += troop.armycount() * GetGameData(DataFileWarriorData, troop.armytype()).GetInt("INT_Power");
  for (const protocol::BaseHero& hero : role.heroes.list()) power += Hero_PowerAt(hero, 100, 100);
  return power;
}

void Weigh(Session& session) {
  protocol::PowerUpdateInfo update;
  update.set_power(PowerOf(*session.role));
  // Without this test, the message would go out in every frame.
  if (session.role->user.power() == update.power()) return;
  session.role->user.set_power(update.power());
  session.Send(POWER_UPDATE_NTF, update);
}

// Updates the power before the deed is counted. Only the new level's share is reported: 60 for
// level 3.
void RaisePower(Session& session, int level) {
  Weigh(session);
  session.Did({Deed::Power, int64_t{kPowerPerLevel} * level});
}

ANSWERS(Power) { answers.everyFrame.push_back(&Weigh); }

}  // namespace practice
