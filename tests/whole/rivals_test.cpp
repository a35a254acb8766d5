// Several players fight against each other. An army defends the tile where it is stationed, and leaves after a defeat.
#include <deque>

#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/March.h"
#include "Enum/Progress.h"
#include "Enum/Tile.h"
#include "practice/City.h"
#include "practice/Groups.h"
#include "practice/Hospital.h"
#include "practice/Sanctuary.h"
#include "practice/TopBattle.h"
#include "practice/events/Events.h"
#include "protobuf/account2.pb.h"
#include "protobuf/alliance2.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/server.pb.h"
#include "protobuf/task3.pb.h"
#include "support/Online.h"
#include "support/OtherGame.h"

namespace {
using practice::SoldiersIn;
using zgame::Tile;

// A game with more players on the same server. The player of the base class enters the city, and
// each rival is a further client that is polled on every frame. The counting methods read the
// server's world directly, so they see what the server has stored, not what a client was told.
struct Rivals : Online {
  static constexpr int kServer = 11, kInfantry = 1;
  practice::World& world = server.world;
  // The method add returns references to elements. A deque keeps them valid when more players are
  // added at the end, which a vector would not.
  std::deque<OtherGame> players;

  Rivals() {
    enterCity();
    // The callback of the base class is kept and runs first, so the players are polled after the
    // server has done its work for the frame.
    onFrame = [this, serve = onFrame] {
      serve();
      for (OtherGame& player : players) player.Poll();
    };
  }
  OtherGame& add(int alliance, int64_t soldiers) {
    practice::Role& role = world.NewRole("rival", kServer);
    *role.user.mutable_alliance() = practice::AllianceOf(alliance);
    role.troops.Clear();
    role.AddTroops(kInfantry, soldiers);
    OtherGame& player = players.emplace_back(server, role);
    until([&] { return player.Got(CLIENT_CONFIG_NTF); });
    return player;
  }
  void march(OtherGame& player, int type, Tile to, int64_t soldiers, int sendType = 0) {
    protocol::MarchReqInfo request;
    request.set_sendtype(sendType);
    request.set_marchtype(type);
    request.set_dstx(to.x);
    request.set_dsty(to.y);
    request.add_troops()->set_armytype(kInfantry);
    request.mutable_troops(0)->set_armycount(soldiers);
    player.Send(MARCH_REQ, request);
    run(0.5);
  }

  int64_t marching(const OtherGame& player) const {
    int64_t soldiers = 0;
    for (const auto& [id, march] : world.maps.marches)
      if (march.news.simplemarch().userid() == player.id()) soldiers += SoldiersIn(march.news.armylist());
    return soldiers;
  }
  // Returns all soldiers of the player: in the city, on marches, wounded and killed.
  int64_t allSoldiers(const OtherGame& player) const {
    // A soldier must be in exactly one of the four places. After a fight in which 900 set out, 700
    // may still march and 200 be wounded or killed, but the sum stays 900.
    const protocol::RepairFactoryInfo& hospital = practice::HospitalOf(player.role);
    return SoldiersIn(player.role.troops.citytroops()) + marching(player) + SoldiersIn(hospital.pendinglist()) +
           SoldiersIn(practice::FallenOf(player.role)->troops());
  }
  int64_t food(const OtherGame& player) const {
    // Loot on its way counts for the player whose march carries it, so the total of both sides
    // doesn't change while the army returns.
    int64_t food = player.role.Amount(RES_FOOD);
    for (const auto& [id, march] : world.maps.marches)
      if (const auto carried = march.resources.find(RES_FOOD);
          carried != march.resources.end() && march.news.simplemarch().userid() == player.id())
        food += carried->second;
    return food;
  }
  int64_t stationed(const OtherGame& player, Tile at) const {
    int64_t soldiers = 0;
    for (const auto& [id, march] : world.maps.marches)
      if (march.news.simplemarch().userid() == player.id() && march.to() == at && practice::Stands(march))
        soldiers += SoldiersIn(march.news.armylist());
    return soldiers;
  }
  bool isFighting() const {
    return std::ranges::any_of(world.maps.marches, [](const auto& entry) { return entry.second.fight.has_value(); });
  }
  int64_t owner(Tile at) const { return practice::TileAt(world, kServer, at).common().owner(); }
  Tile field(const OtherGame& near) const {
    // Looks along the next row for the nearest farm to the right: for a home at (10, 20) it tries
    // (11, 21), (12, 21) and so on. The loop has no limit, so the row must contain a farm.
    for (int x = 1;; ++x)
      if (const Tile at{near.home().x + x, near.home().y + 1}; practice::TileAt(world, kServer, at).tiletype() == TILE_FARM)
        return at;
  }
};
}  // namespace

TEST(Rivals, FightsNeitherCreateNorLoseSoldiers) {
  enum Place { kCity, kField, kTemple };
  // The attacker is in alliance 3 and the other two players in the given one, or all three are in
  // none if it is 0.
  struct Case {
    const char* what;
    Place place;
    int64_t attackers, helpers;  // the defender has 500 soldiers
    bool won;
    enum { Stay, MarchOff, Close } meanwhile = Stay;
    int alliance = 2;
  };
  // The bigger side wins: 900 attackers beat 500 defenders, but lose to 500 + 700 = 1200, while
  // 1500 beat 500 + 300 = 800.
  const Case cases[] = {
      {"a city", kCity, 900, 0, true},
      {"a city that repels the attack", kCity, 400, 0, false},
      {"a city that an ally saves", kCity, 900, 700, false},
      {"a city that falls in spite of an ally", kCity, 1500, 300, true},
      {"a city that sends soldiers away during the fight", kCity, 400, 0, false, Case::MarchOff},
      {"a city, both players without an alliance", kCity, 900, 0, true, Case::Stay, 0},
      {"a field", kField, 900, 0, true},
      {"a field whose army leaves during the fight", kField, 400, 0, false, Case::MarchOff},
      {"a field, the attacker disconnects", kField, 900, 0, true, Case::Close},
      {"a temple that the ally Diomedes holds", kTemple, 900, 0, true},
      {"a temple with two armies", kTemple, 900, 700, false},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    Rivals game;
    // The helper gets one soldier more than it sends, so one stays at home, and in a case without
    // help this player still has a soldier.
    OtherGame &attacker = game.add(c.alliance ? 3 : 0, c.attackers), &defender = game.add(c.alliance, 500),
              &helper = game.add(c.alliance, c.helpers + 1);
    // The order must match the values of Place, which is the index.
    const Tile places[] = {defender.home(), game.field(defender), practice::PlaceOfTemple(game.kServer, 1)},
               at = places[c.place];
    const auto sendAndArrive = [&](OtherGame& player, int type, int64_t soldiers) {
      game.march(player, type, at, soldiers);
      // The journey is cut short in the server's data: marches without a work time now end 1000
      // after the present, within the following run.
      for (auto& [id, march] : game.world.maps.marches)
        if (!march.workUntil) march.news.mutable_simplemarch()->set_progend(zgame::ServerTime() + 1000);
      game.run(2);
    };
    if (c.place != kCity) sendAndArrive(defender, MARCH_OCCUPY, 500);
    // Reinforcements come after the defender, because there must be an army on the tile that they
    // can join.
    if (c.helpers) sendAndArrive(helper, MARCH_REINFORCE, c.helpers);
    OtherGame* const players[] = {&attacker, &defender, &helper};
    const int64_t owner = game.owner(at);
    int64_t before[3];
    for (int i = 0; i < 3; ++i) before[i] = game.allSoldiers(*players[i]);
    const int64_t food = game.food(defender), foodOfBoth = food + game.food(attacker);

    sendAndArrive(attacker, MARCH_OCCUPY, c.attackers);
    ASSERT_TRUE(game.isFighting());
    if (c.meanwhile == Case::Close) attacker.Close();
    // From a city, 100 soldiers leave for a field; from a field, the stationed army is called
    // back. Either way they remain in the sums, as marching or returned soldiers.
    if (c.meanwhile == Case::MarchOff)
      game.march(defender, c.place == kCity ? MARCH_OCCUPY : MARCH_OCCUPY_BACK, c.place == kCity ? game.field(defender) : at,
                 100);
    ASSERT_TRUE(game.until([&] { return !game.isFighting(); }, 10))
        << "the fight must end, so that the next army can attack";
    game.run(1);
    for (int i = 0; i < 3; ++i) {
      SCOPED_TRACE(i);
      EXPECT_EQ(game.allSoldiers(*players[i]), before[i]);
      // The total leaves out the wounded and killed, so the checks below, which expect a smaller
      // total, prove that each side had losses.
      EXPECT_EQ(SoldiersIn(players[i]->role.troops.totaltroops()),
                SoldiersIn(players[i]->role.troops.citytroops()) + game.marching(*players[i]));
    }
    EXPECT_LT(SoldiersIn(attacker.role.troops.totaltroops()), c.attackers);
    EXPECT_LT(SoldiersIn(defender.role.troops.totaltroops()), 500);
    if (c.helpers) EXPECT_LT(SoldiersIn(helper.role.troops.totaltroops()), c.helpers + 1);
    if (c.place == kCity) EXPECT_EQ(game.food(defender) + game.food(attacker), foodOfBoth);
    if (c.place == kCity) EXPECT_EQ(game.food(defender) < food, c.won) << "only a defeated defender must lose food";
    EXPECT_EQ(game.stationed(attacker, at) > 0, c.won && c.place != kCity);
    if (c.won) EXPECT_EQ(game.stationed(defender, at) + game.stationed(helper, at), 0) << "defeated armies must leave";
    if (c.place != kCity && c.meanwhile != Case::MarchOff) EXPECT_EQ(game.owner(at), c.won ? attacker.id() : owner);
  }
}

// A city must get another tile if its own is occupied. It can be new, come back from the sea, or be restored after its
// deletion.
TEST(Rivals, NoCityIsPlacedOnAnOccupiedTile) {
  Rivals game;
  OtherGame &traveller = game.add(2, 1000), &other = game.add(3, 1000);
  const auto moveTo = [&](Tile to) {
    protocol::TilePos place;
    place.set_xpos(to.x);
    place.set_ypos(to.y);
    other.Send(RELOCATE_CITY_REQ, place);
    game.run(1);
    return other.home() == to;
  };
  const Tile home = traveller.home(), next{other.home().x + 1, other.home().y};
  ASSERT_TRUE(moveTo(next));
  EXPECT_NE(game.add(2, 1).home(), next);

  traveller.Send(SEA_PVP_BATTLE_EVENT_REQ, protocol::NullMsg());
  game.run(1);
  // While the city is at sea, its tile is free, so the other player can move there. The way back
  // must then lead to a different tile.
  game.march(traveller, MARCH_OCCUPY, home, 100, SEND_TYPE_GOTO_SEAPVP + kSendTypes);
  ASSERT_NE(traveller.role.user.locationserverid(), game.kServer);
  ASSERT_TRUE(moveTo(home));
  traveller.Send(AWESOME_RELOCATE_CITY_REQ, protocol::AwesomeReloacteCity());
  game.run(1);
  EXPECT_EQ(traveller.role.user.locationserverid(), game.kServer);
  EXPECT_NE(traveller.home(), home);

  const Tile second = traveller.home();
  protocol::SingleInt64 role;
  role.set_id(traveller.id());
  // The deletion has to free the tile at once, or the move below fails. The role must stay stored,
  // since it is restored afterwards.
  traveller.Send(DELETE_GS_ROLE_REQ, role);
  game.run(1);
  ASSERT_TRUE(moveTo(second));
  traveller.Send(CANCEL_DELETE_GS_ROLE_REQ, role);
  game.run(1);
  EXPECT_EQ(traveller.role.deleteDeadline, 0);
  EXPECT_NE(traveller.home(), second);
}

TEST(Rivals, SeeEachOthersActionsAndHelpAllies) {
  Rivals game;
  OtherGame &attacker = game.add(3, 100), &defender = game.add(2, 1000), &ally = game.add(2, 1);
  game.march(attacker, MARCH_OCCUPY, defender.home(), 100);
  EXPECT_EQ(defender.role.user.warningcnt(), 1);
  EXPECT_EQ(ally.role.user.warningcnt(), 0);
  EXPECT_TRUE(game.until([&] { return defender.role.user.warningcnt() == 0; }, 30));

  // Discards what arrived before, so that only an update after the renaming can satisfy the check.
  attacker.Forget();
  protocol::RenameReqInfo name;
  name.set_newname("Telamon");
  defender.Send(RENAME_REQ, name);
  EXPECT_TRUE(game.until([&] { return attacker.Got(TILE_UPDATE_NTF, "Telamon"); }, 1));

  constexpr int64_t kLong = 36'000'000;
  // The job is put straight into the server's data, with an end so far ahead that it can't run out
  // during the test.
  protocol::BuildingProgInfo& build = *practice::BuildsOf(defender.role).add_progs();
  build.set_id(1);
  build.set_progend(zgame::DeviceTime() + kLong);
  protocol::AllianceHelpReq help;
  help.set_progtype(PROG_BUILDING);
  help.set_progid(1);
  defender.Send(ALLIANCE_HELP_REQ, help);
  game.run(4);  // until the computer player Nestor has helped
  EXPECT_TRUE(ally.Got(ALLIANCE_HELP_NTF));
  for (const bool first : {true, false}) {
    // Nestor's help must be over by now, or it could be mistaken for the ally's. The ally may help
    // only once per job: the first request brings the end forward, the second leaves it.
    const int64_t end = build.progend();
    ally.Send(ALLIANCE_OFFER_HELPALL_REQ, protocol::NullMsg());
    game.run(1);
    EXPECT_EQ(build.progend() < end, first);
  }
}

// Each player has a rank in an event, and receives rewards of an invasion.
TEST(Rivals, ShareEventsButHaveTheirOwnRanks) {
  Rivals game;
  OtherGame &best = game.add(1, 1000), &second = game.add(1, 1000);
  // The deeds go straight to the sessions: 50 against 40, which gives the ranks 1 and 2.
  for (const auto& [player, builds] : {std::pair(&best, 50), std::pair(&second, 40)})
    game.server.SessionOf(player->id())->Did({practice::Deed::Build, builds});
  EXPECT_EQ(practice::RankIn(*game.server.SessionOf(best.id()), SOLO_EVENT_BUILDING), 1);
  EXPECT_EQ(practice::RankIn(*game.server.SessionOf(second.id()), SOLO_EVENT_BUILDING), 2);

  const auto items = [](const OtherGame& player) {
    int count = 0;
    for (const protocol::ProItemInfo& item : player.role.items.items()) count += item.amount();
    return count;
  };
  const int before[] = {items(best), items(second)};
  // Only one of the two sends the request. The other is in the same alliance and must receive
  // items too.
  best.Send(JOIN_PERSIAN_INVASION_REQ, protocol::NullMsg());
  game.run(60);
  EXPECT_GT(items(best), before[0]);
  EXPECT_GT(items(second), before[1]);
}
