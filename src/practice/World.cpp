/*
 * Builds the roles of a world and chooses the one to play. NewRole works in a fixed order: user
 * data, place of the city, belongings, then optional grown state and senate level, and last the
 * campaign, user level and power, which depend on what came before. The members of Role look
 * entries up in its protobuf lists by type or id, and the adding ones create an entry when it is
 * missing. Stages that add to a role therefore stack on what earlier ones gave.
 */
#include "practice/World.h"

#include <climits>

#include "Enum/God.h"
#include "Enum/Hero.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Relocate.h"
#include "host/Clock.h"
#include "practice/City.h"
#include "practice/Heroes.h"
#include "practice/Hospital.h"
#include "practice/Power.h"
#include "practice/Research.h"
#include "practice/Shield.h"

namespace practice {
namespace {
// Returns a pointer into the list itself, or null. It is const if the list is, so the same search
// serves reading and changing.
template <class List, class Matches>
auto* Find(List& list, const Matches& matches) {
  const auto found = std::find_if(list.begin(), list.end(), matches);
  return found == list.end() ? nullptr : &*found;
}

// Items for the equipment, ranks, talents and skills of heroes, and fragments. There are enough fragments to compose Hector.
constexpr std::pair<int, int> kForHeroes[] = {{4005, 200}, {4002, 20}, {4003, 3}, {4004, 2},  {4006, 8},
                                              {4008, 5},   {5001, 60}, {5002, 5}, {5005, 10}, {5003, 4}};

int SiteOf(int type) { return type == MainCity_Type_Walls ? 82 : type; }  // each type has its own building site

// Gives the role what a player has after a year. All buildings exist, and those with more than one level lack only the last
// one.
void MakeGrown(Role& role) {
  // Runs after InitRole, so it raises the buildings of a settled city instead of starting from
  // nothing.
  constexpr int kLevel = 20;
  std::set<int> built;
  for (protocol::BuildingInfo& building : *role.buildings.mutable_buildings()) {
    built.insert(building.type());
    // Buildings at level 1 are left as they are, except the dock.
    if (building.level() > 1 || building.type() == MainCity_Type_Dock) building.set_level(kLevel);
  }
  // Walks the enum values as a gapless range and adds each type that the city doesn't have yet.
  for (int type = MainCity_Type_Agora; type <= MainCity_Type_TitanHospital; ++type)
    if (!built.contains(type)) role.AddBuilding(type, kLevel);
  for (int research = 1; research <= 8; ++research) ResearchesOf(role)[research] = 6;
  for (int resource : {RES_FOOD, RES_WOOD, RES_STONE, RES_IRON, RES_COIN}) role.Add(resource, 1'000'000);
  role.Add(RES_DIAMOND, 20'000);
  for (int troop = 1; troop <= 12; ++troop) role.AddTroops(troop, 2000);
  role.user.mutable_vip()->set_curlevel(10);

  // Removes the heroes from InitRole, so that all eight are added afresh with the values below.
  role.heroes.clear_list();
  for (int hero : {1, 2, 4, 5, 6, 7, 8, 9}) {
    // Varies the heroes by their number: hero 4 gets level 34, 4 % 3 + 4 = 5 as the last argument,
    // and an advlevel of 4.
    role.AddHero(hero, 30 + hero, hero % 3 + 4);
    role.Hero(hero)->set_advlevel(hero % 3 + 3);
  }
  for (int item : {101, 103, 110, 202, 204, 211, 303, 304, 305, 402, 501, 718, 1002, 4001, 4142, 17901})
    role.AddItem(item, 20);
  // Comes on top of the 60 that GiveBelongings has given, which makes 210.
  role.AddItem(5001, 150);   // fragments to awaken Achilles
  role.AddItem(4005, 2000);  // bronze: equipment of high levels takes a lot
}

}  // namespace

protocol::BuildingInfo& Role::AddBuilding(int type, int level) {
  protocol::BuildingInfo& building = *buildings.add_buildings();
  // The size already includes the new building, so ids start at 1. They stay unique only while no
  // building is removed from the list.
  building.set_id(buildings.buildings_size());
  building.set_type(type);
  building.set_status(BSTATUS_NORMAL);
  building.set_level(level);
  building.set_pos(SiteOf(type));
  return building;
}

protocol::BuildingInfo* Role::Building(int id) {
  return Find(*buildings.mutable_buildings(), [&](const auto& building) { return building.id() == id; });
}

// Returns 0 if there is no senate.
int Role::SenateLevel() const {
  const auto* senate =
      Find(buildings.buildings(), [](const auto& building) { return building.type() == MainCity_Type_Senate; });
  return senate ? senate->level() : 0;
}

int64_t Role::Amount(int resource) const {
  const auto* entry = Find(resources.list(), [&](const auto& entry) { return entry.type() == resource; });
  return entry ? entry->amount() : 0;
}

// A negative amount is subtracted without a lower limit, so a caller that spends has to check the
// amount first.
void Role::Add(int resource, int64_t amount) {
  auto* entry = Find(*resources.mutable_list(), [&](const auto& entry) { return entry.type() == resource; });
  if (!entry) entry = resources.add_list();
  entry->set_type(resource);
  entry->set_amount(entry->amount() + amount);
}

// Finds the entry of the type or appends one with a count of 0, and returns it for changing in
// place.
protocol::ProArmyInfo& TroopsOf(Army& list, int type) {
  auto* entry = Find(list, [&](const auto& entry) { return entry.armytype() == type; });
  if (!entry) entry = list.Add();
  entry->set_armytype(type);
  return *entry;
}
int64_t SoldiersIn(const Army& list) {
  int64_t soldiers = 0;
  for (const protocol::ProArmyInfo& troop : list) soldiers += troop.armycount();
  return soldiers;
}
// New troops stand in the city, so both the total and the city list grow by the same count.
void Role::AddTroops(int type, int64_t count) {
  for (auto* list : {troops.mutable_totaltroops(), troops.mutable_citytroops()}) {
    protocol::ProArmyInfo& entry = TroopsOf(*list, type);
    entry.set_armycount(entry.armycount() + count);
  }
}

int Role::ItemAmount(int item) const {
  const auto* entry = Find(items.items(), [&](const auto& entry) { return entry.id() == item; });
  return entry ? entry->amount() : 0;
}

void Role::AddItem(int item, int amount) {
  auto* entry = Find(*items.mutable_items(), [&](const auto& entry) { return entry.id() == item; });
  if (!entry) entry = items.add_items();
  entry->set_id(item);
  // Adds in 64 bits and stops at INT_MAX: 2,147,483,000 items plus 1,000 become 2,147,483,647
  // instead of overflowing. There is no lower limit for negative amounts.
  entry->set_amount(static_cast<int>(std::min<int64_t>(int64_t{entry->amount()} + amount, INT_MAX)));
}

namespace {
protocol::UserInfo NewUser(int64_t id, int server) {
  // The last factor makes this a 64-bit value in milliseconds: 1,209,600 seconds become
  // 1,209,600,000.
  constexpr int64_t kProtected = 14 * 24 * 3600 * 1000LL;  // from attacks of other players
  protocol::UserInfo user;
  user.set_id(id);
  user.set_name("Player" + std::to_string(id));
  user.set_locationserverid(server);
  user.set_homeserverid(server);
  user.set_allianceserverid(server);
  user.set_icon(1);
  user.set_registertime(zgame::DeviceTime());
  user.set_protecttime(zgame::DeviceTime() + kProtected);
  user.set_cityendure(1000);
  user.set_isshowdeleterole(true);
  user.set_bigmap(true);
  user.mutable_vip()->set_curlevel(3);
  return user;
}

void AddSettledBuildings(Role& role) {
  const int level5[] = {MainCity_Type_Senate, MainCity_Type_Walls};
  const int level3[] = {MainCity_Type_Barracks, MainCity_Type_ArcheryRange, MainCity_Type_Granary, MainCity_Type_Hospital,
                        MainCity_Type_Library,  MainCity_Type_Market,       MainCity_Type_Temple,  MainCity_Type_Tower};
  const int sights[] = {MainCity_Type_Dock,      MainCity_Type_Dungeon, MainCity_Type_Flag,
                        MainCity_Type_Billboard, MainCity_Type_Hole,    MainCity_Type_Parterre};
  // The senate has to be the first building added, because NewRole sets the level of the building
  // at index 0 when the world asks for a certain senate level. The list for new players in
  // InitRole starts with it for the same reason.
  for (int type : level5) role.AddBuilding(type, 5);
  for (int type : level3) role.AddBuilding(type, 3);
  role.AddBuilding(MainCity_Type_BathHouse, 11);
  for (int type : sights) role.AddBuilding(type, 1);
}

void GiveBelongings(Role& role, bool isNew) {
  for (int resource : {RES_FOOD, RES_WOOD, RES_STONE, RES_IRON, RES_COIN}) role.Add(resource, isNew ? 10'000 : 20'000);
  role.Add(RES_DIAMOND, 500);
  role.Add(RES_ACTION, 100);
  role.Add(RES_REBEL_POINT, 100);
  role.AddTroops(1, 400);
  role.AddTroops(2, 100);
  role.AddTroops(3, 150);
  HospitalOf(role).add_pendinglist()->set_armytype(1);
  // Index 0 is the entry added in the line above, as the hospital of a role under construction has
  // no other.
  HospitalOf(role).mutable_pendinglist(0)->set_armycount(30);
  for (int item : {201, 203, 301, 302, 401, 716, 1001, 1003, 1004, 1005, 4151, 17768}) role.AddItem(item, isNew ? 2 : 5);
  for (int item : {TELEPORT_ITEM_RANDOM, TELEPORT_ITEM_SENIOR, TELEPORT_ITEM_NEW}) role.AddItem(item, 2);
  for (const auto& [item, amount] : kForHeroes) role.AddItem(item, amount);
}

void PlaceCity(Role& role, const World& world, int server) {
  // Spreads the cities along a row by id: 1001 asks for x = 121, and 1100 for x = 120 again.
  // FreeTileNear then settles the actual tile.
  const zgame::Tile wanted{120 + static_cast<int>(role.user.id() % 100), 200};
  // The first tile and kingdom are also kept apart from the user's position, which makes the
  // starting place known later.
  role.firstTile = FreeTileNear(world, role.user, server, wanted);
  role.firstServer = server;
  role.user.set_xpos(role.firstTile.x);
  role.user.set_ypos(role.firstTile.y);
}

// Hires a second builder for a week, so that two buildings can be under construction at once.
void HireSecondBuilder(protocol::BuildProgNtfInfo& builds) {
  constexpr int64_t kWeek = 7 * 24 * 3600 * 1000LL;
  builds.set_secondprogstart(zgame::DeviceTime());
  builds.set_secondprogend(zgame::DeviceTime() + kWeek);
}

// A new player starts with little more than a senate, and with the guides. All others start with a larger city and an
// alliance, and have finished the guides.
void InitRole(Role& role, const World& world) {
  constexpr int kGuides = 49;
  const bool isNew = world.beginning == Beginning::New;
  if (isNew) {
    for (const int type : {MainCity_Type_Senate, MainCity_Type_Dock, MainCity_Type_Flag, MainCity_Type_Billboard,
                           MainCity_Type_Hole, MainCity_Type_Parterre})
      role.AddBuilding(type, 1);
  } else {
    AddSettledBuildings(role);
  }
  // Guides in the list count as finished. If the world names guide 5, the other 48 are added and
  // only that one remains. A new player in a world that names none gets an empty list, so all
  // guides remain.
  if (!isNew || !world.guides.empty()) {
    for (int guide = 1; guide <= kGuides; ++guide)
      if (!world.guides.contains(guide)) role.user.add_guidelist(guide);
  }
  GiveBelongings(role, isNew);
  for (const int hero : {1, 2}) role.AddHero(hero, isNew ? 0 : 10, isNew ? 1 : 2);
  protocol::MiscFuncHeroList& army = FormationsOf(role)[HERO_SLG_FORMATION];
  army.set_func(HERO_SLG_FORMATION);
  army.add_posherolist()->set_heroid(1);
  // New players leave here and keep the protection set by NewUser. The lines below apply to
  // settled ones only, who lose it and get an alliance and a god.
  if (isNew) return HireSecondBuilder(BuildsOf(role));
  role.user.clear_protecttime();
  *role.user.mutable_alliance() = AllianceOf(kAlliance);
  role.god = enGodApollo;
}
}  // namespace

Role& World::NewRole(const std::string& account, int server) {
  // Counts from 1001 by the number of roles. This stays unique only if roles are never taken out
  // of the map; Choose skips those with a deletion deadline instead.
  const int64_t id = 1001 + static_cast<int64_t>(roles.size());
  Role& role = roles[id];
  role.account = account;
  role.isNew = welcome != Welcome::None;
  role.user = NewUser(id, server);
  PlaceCity(role, *this, server);
  InitRole(role, *this);
  // The new role is already in the map, so a size of 1 means that it is the first. Later roles in
  // a grown world are only settled.
  if (beginning == Beginning::Grown && roles.size() == 1) MakeGrown(role);
  // Comes after MakeGrown so that the requested level wins over its level 20. A value of 0 keeps
  // the level as it is.
  if (senate) role.buildings.mutable_buildings(0)->set_level(senate);
  for (const protocol::BaseHero& hero : role.heroes.list()) JoinCampaign(role, hero.id());
  // The user level is that of the senate, so it has to follow every change to the buildings.
  role.user.set_level(role.SenateLevel());
  role.user.set_power(PowerOf(role));
  return role;
}

// Prefers the role with the wanted id, then one whose home is the wanted kingdom, then a new role
// there. If the kingdom isn't in kServers, it takes the role played last, or creates one in the
// first kingdom.
Role& World::Choose(const std::string& account, int64_t userID, int server) {
  Role* last = nullptr;
  Role* there = nullptr;
  for (auto& [id, role] : roles) {
    // Checked before the id, so a role of another account or one about to be deleted isn't
    // returned even if its id was asked for.
    if (role.account != account || role.deleteDeadline) continue;
    if (id == userID) return role;
    if (role.user.homeserverid() == server) there = &role;
    if (!last || role.lastPlayed > last->lastPlayed) last = &role;
  }
  if (there) return *there;
  if (std::ranges::count(kServers, server)) return NewRole(account, server);
  return last ? *last : NewRole(account, kServers[0]);
}

}  // namespace practice
