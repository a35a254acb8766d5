// What makes a lord's work easier. He is told of it, and his work takes as long as he was told.
#include "practice/Bonuses.h"

#include <set>

#include "Enum/Cmd.h"
#include "host/MapManager.h"
#include "practice/Kingdom.h"
#include "practice/events/Events.h"

namespace practice {
namespace {
constexpr int kApollo = 1, kAres = 2, kAthena = 3;                // temples
constexpr int kBuilding = 106, kResearch = 107, kTraining = 108;  // what is hurried

std::set<BonusFrom>& Features() {
  static std::set<BonusFrom> features;
  return features;
}

// Of the time that work takes.
double SavedBy(const Session& session, int temple, int attribute) {
  const protocol::UserInfo& user = session.role->user;
  const zgame::TempleInfo place = zgame::CMapManager::GetInstance().GetMapTempleNumericInfoByID(temple);
  const protocol::ProTile tile = TileAt(session.practice.world, user.locationserverid(), {place.TilePosX, place.TilePosY});
  double saved = (IsOurs(user, tile.common()) ? 0.2 : 0) + TitleBonus(session.practice.world, user.id(), attribute);
  for (const BonusFrom feature : Features()) saved += feature(session, attribute);
  return std::min(saved, 0.9);
}
}  // namespace

void Bonus_On(BonusFrom feature) { Features().insert(feature); }

protocol::UserBonus BonusesOf(const Session& session) {
  protocol::UserBonus bonuses;
  for (const int key : {3, 4, 5, 8, 25, 27, 36, 52, 55, 56}) bonuses.add_key(key);
  bonuses.set_buidlingtimepercent(SavedBy(session, kAthena, kBuilding));
  bonuses.set_researchtimepercent(SavedBy(session, kApollo, kResearch) + GoldenAgeBonus(session));
  bonuses.set_traintimepercent(SavedBy(session, kAres, kTraining) + GoldenAgeBonus(session));
  // Factors without any bonus
  bonuses.set_maxarmycountpercent(1);
  bonuses.set_tranresspeedincrease(5);  // as fast as marches walk here
  bonuses.set_asarenamaxarmycountpercent(1);
  bonuses.set_equipbonus(1);
  bonuses.set_titanrepairbonus(1);
  bonuses.set_titanrepairresdecrease(1);
  bonuses.set_userrallymarchpercent(1);
  return bonuses;
}

void SendBonuses(Session& session) { session.Send(SYNC_USER_BONUS, BonusesOf(session)); }

}  // namespace practice
