#include "practice/Power.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "hero/HeroPower.h"
#include "practice/Research.h"
#include "practice/Session.h"
#include "protobuf/account2.pb.h"

namespace practice {
namespace {
constexpr int kPower = 20;                                                         // that each level gives, times itself
int64_t OfLevels(int level) { return int64_t{kPower} * level * (level + 1) / 2; }  // of all up to that one
}  // namespace

int64_t PowerOf(Role& role) {
  int64_t power = 0;
  for (const protocol::BuildingInfo& building : role.buildings.buildings()) power += OfLevels(building.level());
  for (const auto& [research, level] : ResearchesOf(role)) power += OfLevels(level);
  for (const protocol::ProArmyInfo& troop : role.troops.totaltroops())
    power += troop.armycount() * GetGameData(DataFileWarriorData, troop.armytype()).GetInt("INT_Power");
  for (const protocol::BaseHero& hero : role.heroes.list()) power += Hero_PowerAt(hero, 100, 100);
  return power;
}

void Weigh(Session& session) {
  protocol::PowerUpdateInfo news;
  news.set_power(PowerOf(*session.role));
  if (session.role->user.power() == news.power()) return;
  session.role->user.set_power(news.power());
  session.Send(POWER_UPDATE_NTF, news);
}

void RaisePower(Session& session, int level) {
  Weigh(session);
  session.Did({Deed::Power, int64_t{kPower} * level});
}

ANSWERS(Power) { answers.everyFrame.push_back(&Weigh); }

}  // namespace practice
