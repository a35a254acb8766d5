/*
 * Lets the client play against a practice server whose world the tests can read and change
 * directly. A test typically notes the promised reward from the event's detail, takes part by
 * sending marches or reporting deeds, and moves the clock past the end with waitFor(). It then
 * fetches the letters and compares their items with the reward. Details and rank lists are copies
 * stored in the client, so they must be requested before they are read.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "Enum/March.h"
#include "Enum/Monster.h"
#include "Enum/SeaPVP.h"
#include "Enum/Tile.h"
#include "ProgManager/MarchRequest.h"
#include "SceneMap/map/WorldMapJump.h"
#include "SceneMap/moves/Teleport.h"
#include "SeaPVP/Mainmenubar.h"
#include "SeaPVP/Season.h"
#include "core/AccountData.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "event/Event.h"
#include "event/EventData.h"
#include "event/EventPage.h"
#include "event/ranks/MapEnemies.h"
#include "gamestate/ViewServer.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "practice/Sea.h"
#include "practice/TopBattle.h"
#include "practice/events/Events.h"
#include "protobuf/mail2.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/topbattle3.pb.h"
#include "support/Outings.h"

// Plays wars and other battles to their end. The tests check the rewards and, for wars, the ranking, the free return to the
// city and the start of the next war.
namespace {
using Letters = std::map<std::string, std::map<int, int64_t>>;  // items by the title of their letter
using zgame::Tile;

// Adds up the amounts per item, so 2 and 3 of the same item become one entry of 5. Order and
// splitting therefore don't matter when two rewards are compared.
std::map<int, int64_t> Counted(const auto& items) {
  std::map<int, int64_t> counted;
  for (const auto& item : items) counted[item.id()] += item.amount();
  return counted;
}

struct Wars : testing::Test {
  Online game;
  // Refers into game and so must be declared after it, since members are initialized in the order
  // of their declaration.
  practice::World& world = game.server.world;
  static constexpr int64_t kDay = 24 * 3600 * 1000LL;

  // Needs a connected player, as front() requires at least one session; the tests call this and
  // role() only after enterCity().
  practice::Session& player() { return *game.server.sessions().front(); }
  practice::Role& role() { return *player().role; }

  // Sends its own request for the mail list and reads the answer as the server gives it, so the
  // result doesn't depend on what the client has stored.
  Letters letters() {
    protocol::GetMailListAckInfo list;
    game.server.onAnswer = [&](const practice::Said& said) {
      if (said.command == GET_MAIL_LIST_ACK) list.ParsePartialFromString(said.body);
    };
    protocol::GetMailListReqInfo request;
    request.set_mailcnt(1000);
    Packet_Full(GET_MAIL_LIST_REQ, request);
    game.run(1);
    // The handler refers to the local list, so it must be removed before this method returns.
    game.server.onAnswer = {};
    Letters letters;
    for (const protocol::OneMail& mail : list.list())
      letters[mail.inboxcontent().title()] = Counted(mail.content().sysreport().custom().items());
    return letters;
  }
  std::string titleOf(int event) { return Event_GetNameByType(event); }

  // Returns the reward for a rank, as the event's page shows it.
  std::map<int, int64_t> rewardOf(int event, int place) {
    // Both ends of a tier belong to it: one with rankd 4 and ranku 10 covers 4, 7 and 10. A place
    // outside all tiers gives an empty map. Call requestDetail() first, since the tiers come from
    // the stored detail.
    for (const protocol::EventRankRewardInfo& tier : Event_Data(event).detail->info().rankrewards())
      if (tier.rankd() <= place && place <= tier.ranku()) return Counted(tier.items());
    return {};
  }
  void requestDetail(int event) {
    bool answered = false;
    Event_AskDetail(event, [&] { answered = true; });
    EXPECT_TRUE(game.until([&] { return answered; }, 5));
  }
  std::vector<std::string> rankedNames(int event) {
    bool answered = false;
    Event_AskRanks(event, Event_GetIDByType(event), role().user.homeserverid(), [&] { answered = true; });
    EXPECT_TRUE(game.until([&] { return answered; }, 5));
    std::vector<std::string> names;
    for (const protocol::ProRankInfo& rank : Event_Data(event).ranks->infos()) names.push_back(rank.name());
    return names;
  }
  // Goes one second beyond the given time, so that the moment has passed, and then runs two
  // seconds for the game to react.
  void waitFor(int64_t time) {
    zgame::Clock_Set(time + 1000);
    game.run(2);
  }
  void waitForEnd(int event) { waitFor(Event_Times(*Event_GetSimpleEventInfo(event)).ends); }

  // Relocates the city with the relocation page, and checks that it costs what the page shows.
  void moveTo(int server, Tile tile) {
    const int64_t diamonds = AccountData_GetResNumByType(RES_DIAMOND);
    Call_SwitchServerByID(server, Online::state(), tile.x, tile.y);
    ASSERT_TRUE(game.until([] { return Online::state() == enGameState_WildMap; }));
    game.run(3);
    WorldmapBuilding_OpenTeleportPositionPage(tile.x, tile.y);
    const Node use = UI_GetButton(UI_GetNode(UI_GetPageLayerByName("UI/ui_teleport"), "Panel"), "Use");
    // A hidden price means that the move is free, so the text is read only if it is shown.
    const int64_t price = UI_GetNode(use, "Price").isVisible() ? std::stoll(UI_GetText(use, "Price").getString()) : 0;
    ASSERT_TRUE(zgame::Screen_Tap(use));
    ASSERT_TRUE(game.until([=] { return GetAccountData().GetLocationServerID() == server; }, 10));
    EXPECT_EQ(AccountData_GetResNumByType(RES_DIAMOND), diamonds - price);
    game.run(3);
  }
  void march(Tile to, int subType, int soldiers, int param = 0) {
    protocol::MarchReqInfo request = MarchRequest_To(to.x, to.y, subType);
    protocol::ProArmyInfo& troop = *request.add_troops();
    troop.set_armytype(1);
    troop.set_armycount(soldiers);
    request.set_param(param);
    Packet_Full(MARCH_REQ, request);
    game.run(1);
  }
  // Sets the end of all present marches to now and gives them a second to arrive. Marches that
  // start only afterwards aren't touched and need another call.
  void finishMarches() {
    for (auto& [id, march] : world.maps.marches) march.news.mutable_simplemarch()->set_progend(zgame::ServerTime());
    game.run(1);
  }
  bool returnsTo(int home) {
    return game.until([=] { return GetAccountData().GetLocationServerID() == home; }, 60);
  }
};
}  // namespace

TEST_F(Wars, TopBattleGivesItsRewardsOnce) {
  constexpr int kBattle = SERVER_EVENT_TOP_BATTLE_TEMPLE;
  ASSERT_TRUE(game.enterCity());
  const int home = role().user.homeserverid();
  const int64_t soldiers = GetAccountData().GetTroopInfo().GetTotalCityTroopsNum();
  constexpr int kChosen = 4;
  protocol::TopSignUpReq choice;
  choice.set_param(kChosen);
  Packet_Full(TOP_BATTLE_FIRST_KING_SIGNUP_REQ, choice);
  game.run(1);
  EXPECT_EQ(Util_GetTopBattleTempleID(), kChosen) << "the map must offer to attack the chosen temple";
  const Tile temple = practice::PlaceOfTemple(practice::kTopBattleServer, kChosen);
  const auto lord = [&] { return practice::TileAt(world, practice::kTopBattleServer, temple).common().owner(); };
  requestDetail(kBattle);
  const auto reward = rewardOf(kBattle, 1);
  moveTo(practice::kTopBattleServer, {temple.x + 3, temple.y + 3});
  march(temple, 0, 400);
  ASSERT_TRUE(game.until([&] { return lord() == role().user.id(); }));

  // Taken after moveTo(), which may have cost diamonds, so that the equality below shows the way
  // back to be free.
  const int64_t diamonds = AccountData_GetResNumByType(RES_DIAMOND);
  waitForEnd(kBattle);
  EXPECT_EQ(rankedNames(kBattle), (std::vector<std::string>{role().user.name(), practice::kTempleLord.name}));
  EXPECT_TRUE(returnsTo(home));
  game.run(3);
  EXPECT_EQ(AccountData_GetResNumByType(RES_DIAMOND), diamonds);
  Letters won = letters();
  EXPECT_EQ(won[titleOf(kBattle)], reward);
  for (const std::string& other : {titleOf(SOLO_EVENT_DEAD_TROOPS), GetGameTextChar("LC_TopBattlefield_temple_button1"),
                                   GetGameTextChar("LC_TopBattlefield_temple_button5")})
    EXPECT_TRUE(won.contains(other)) << other;
  // With all 400 soldiers still away the total would be soldiers - 400, so a larger number shows
  // that some are home again.
  EXPECT_GT(GetAccountData().GetTroopInfo().GetTotalCityTroopsNum(), soldiers - 400);
  EXPECT_EQ(lord(), role().user.id());

  // Six days after the events began the next battle is due: the temple is back with its lord and
  // the event runs again.
  waitFor(world.eventsSince + 6 * kDay);
  EXPECT_EQ(lord(), practice::kTempleLord.id);
  EXPECT_EQ(Util_GetTopBattleTempleID(), practice::kOwnTemple) << "the choice must be reset for the next battle";
  EXPECT_TRUE(practice::RunsNow(player(), kBattle));
  EXPECT_EQ(letters()[titleOf(kBattle)], reward) << "the reward must not arrive again";
}

TEST_F(Wars, FootballGivesTheRewardOfTheRank) {
  constexpr int kGame = SOLO_EVENT_PVP_SOCCER, kNorth = 3;
  ASSERT_TRUE(game.enterCity());
  const int home = role().user.homeserverid();
  requestDetail(kGame);
  moveTo(practice::kTopBattleServer, {520, 520});
  const auto isBall = [&](Tile at) {
    return practice::TileAt(world, practice::kTopBattleServer, at).rebel().stat() == FOOTBALL_REBEL;
  };
  // Each ball is kicked at its first tile and again five tiles lower in y, for example at (617,
  // 515) and then at (617, 510). The second kick is the goal.
  for (const Tile ball : {Tile{617, 515}, {417, 515}}) {
    for (const Tile at : {ball, Tile{ball.x, ball.y - 5}}) {
      ASSERT_TRUE(isBall(at));
      march(at, OCCUPY_SOCCER, 100, kNorth);
      finishMarches();
      EXPECT_FALSE(isBall(at));
      // The first call brought the soldiers to the ball; this one ends the marches that are left,
      // before the next round looks for the ball on its new tile.
      finishMarches();
    }
    EXPECT_TRUE(isBall(ball)) << "after a goal, the ball must return to its first tile";
  }
  EXPECT_EQ(practice::PointsIn(role(), kGame), 400);
  EXPECT_EQ(role().ItemAmount(5310), 10) << "the player must receive fragments of the cup";
  const int place = practice::RankIn(player(), kGame);
  const auto reward = rewardOf(kGame, place);
  const auto before = letters()[titleOf(kGame)];  // the chests for points
  waitForEnd(kGame);
  auto after = letters()[titleOf(kGame)];
  // Takes the earlier chests out of the letter's items. If before holds 2 of an item and the
  // reward is 1 of it, after starts at 3 and ends at 1. Items that came only from chests reach 0
  // and are erased, since the reward has no entry for them.
  for (const auto& [item, count] : before) after[item] -= count;
  std::erase_if(after, [](const auto& entry) { return !entry.second; });
  EXPECT_EQ(after, reward);
  waitForEnd(SERVER_EVENT_TOP_BATTLE_TEMPLE);
  EXPECT_TRUE(returnsTo(home));
}

TEST_F(Wars, KingdomWarGivesItsRewardsOnce) {
  world.beginning = practice::Beginning::Grown;
  ASSERT_TRUE(game.enterCity());
  requestDetail(SERVER_EVENT_ZVZ);
  // Reads the stored detail, so it shows new scores only after another requestDetail().
  const auto scores = [] {
    std::map<int, int64_t> scores;
    for (const protocol::EventZVZGsInfo& kingdom : Event_Data(SERVER_EVENT_ZVZ).detail->info().zvzgsinfo())
      scores[kingdom.serverid()] = kingdom.serverscore();
    return scores;
  };
  const int home = role().user.homeserverid(), enemy = practice::World::kServers[1];
  auto expected = scores();
  ASSERT_EQ(expected.size(), std::size(practice::World::kServers));
  // From an equal start, the deed below is enough to put the home kingdom ahead, which makes rank
  // 1 the right tier for it.
  ASSERT_EQ(expected[home], expected[enemy]);
  player().Did({practice::Deed::DefeatSoldier, 600});
  expected[home] += practice::PointsIn(role(), SOLO_EVENT_ZVZ_INVASION);
  requestDetail(SERVER_EVENT_ZVZ);
  EXPECT_EQ(scores(), expected);
  EXPECT_GT(expected[home], expected[enemy]);
  const auto reward = rewardOf(SERVER_EVENT_ZVZ, 1);
  // Noted before the war ends; these items are expected in the letter titled after the event that
  // follows the war.
  const auto lords = Counted(Event_Data(SERVER_EVENT_ZVZ).detail->info().personrewards(0).items());

  waitForEnd(SERVER_EVENT_ZVZ);
  EXPECT_FALSE(Event_HasEventByType(SERVER_EVENT_ZVZ));
  EXPECT_TRUE(Event_HasEventByType(SERVER_EVENT_ZVZ_SHOW));
  Letters won = letters();
  EXPECT_EQ(won[titleOf(SERVER_EVENT_ZVZ)], reward);
  EXPECT_EQ(won[titleOf(SERVER_EVENT_ZVZ_SHOW)], lords);
  waitFor(world.eventsSince + 6 * kDay);
  EXPECT_TRUE(Event_HasEventByType(SERVER_EVENT_ZVZ));
  EXPECT_EQ(letters()[titleOf(SERVER_EVENT_ZVZ)], reward) << "the reward must not arrive again";
  EXPECT_EQ(letters()[titleOf(SERVER_EVENT_ZVZ_SHOW)], lords);
}

// All players attack the same boss. The last hit brings the reward that the event's page shows.
TEST_F(Wars, LastHitOnTheBossIsRewarded) {
  world.beginning = practice::Beginning::Grown;
  ASSERT_TRUE(game.enterCity());
  const int server = role().user.locationserverid();
  CommUIFunc_JumpToWorldMap(practice::kBoss.x, practice::kBoss.y);
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_WildMap; }));
  const auto isAlive = [&] { return practice::TileAt(world, server, practice::kBoss).has_rebel(); };
  const auto hitPoints = [&] { return practice::TileAt(world, server, practice::kBoss).rebel().curhp(); };
  const std::string title = GetGameTextChar("LC_EVENT_GVE_Mail_D4");
  std::vector<int64_t> damage;
  // Nine hits are the limit, so the loop ends even if the boss survives. The first hit sends 300
  // soldiers and the later ones 2000, which the comparison of the damage relies on.
  for (int hit = 0; hit < 9 && isAlive(); ++hit) {
    EXPECT_FALSE(letters().contains(title));
    const int64_t before = hitPoints();
    march(practice::kBoss, 0, hit ? 2000 : 300);
    finishMarches();
    game.run(20);  // the fight
    damage.push_back(before - hitPoints());
    finishMarches();
  }
  EXPECT_GT(damage.at(1), damage.at(0)) << "more soldiers must cause more damage";
  EXPECT_FALSE(isAlive());
  EXPECT_EQ(letters()[title], Counted(g_MonsterKillReward->items()));
}

TEST_F(Wars, SeaBattleAndSeasonGiveTheirRewards) {
  static constexpr char kResult[] = "UI/Event_SeaPVP_Result";
  // Fetches the award table of a kind from the server and picks the entry whose ranku equals
  // reached exactly, unlike rewardOf(), which looks for a range. No match gives an empty map.
  const auto awardFor = [&](int kind, int reached) {
    protocol::SeaPvPEventAward awards;
    game.server.onAnswer = [&](const practice::Said& said) {
      if (said.command == GET_SEA_PVP_BATTLE_EVENT_AWARD_ACK) awards.ParsePartialFromString(said.body);
    };
    protocol::PairValueInt64 request;
    request.set_key(kind);
    Packet_Full(GET_SEA_PVP_BATTLE_EVENT_AWARD_REQ, request);
    game.run(1);
    game.server.onAnswer = {};
    const auto award = std::ranges::find(awards.seapvpawarddetail(), reached, &protocol::EventRankRewardInfo::ranku);
    return award == awards.seapvpawarddetail().end() ? std::map<int, int64_t>() : Counted(award->items());
  };
  // The return type is spelled out to give a reference; with a copy, set_rank() below wouldn't
  // change the server's season.
  const auto season = [&]() -> practice::SeaSeason& { return practice::SeasonOf(player()); };
  // Searches from the end for the latest round that the player joined. At least one such round
  // must exist, because the result is dereferenced.
  const auto champion = [&] {
    const auto& rounds = season().season.scenelist();
    return std::ranges::find_if(rounds.rbegin(), rounds.rend(), &protocol::SeaPvPSceneList::isjoin)->championinfo();
  };
  const auto returnToCity = [&] {
    ASSERT_TRUE(game.tap(kResult, "Ok"));
    ASSERT_TRUE(game.until([] { return Online::state() == enGameState_MainCity; }, 20));
    game.run(3);
  };
  ASSERT_TRUE(game.enterCity());
  const std::string title = GetGameTextChar("LC_EVENT_Round_Reward");

  outings::EnterSeaBattle(game);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kResult); }, 300))
      << "the battle must end even if the player does nothing";
  EXPECT_GT(season().matches.usercompetitionlist(0).userrank(), 3);
  EXPECT_NE(champion(), role().user.name());
  returnToCity();
  EXPECT_FALSE(letters().contains(title));

  outings::EnterSeaBattle(game);
  ASSERT_TRUE(game.until(Event_SeaPVP_Mainmenubar_IsFightBegin, 30));
  // Sends the whole army of the battle against the first city found on the sea server, one march
  // per call.
  const auto attack = [&] {
    for (const auto& [place, tile] : world.maps.changed) {
      if (place.first != practice::kSeaServer || !tile.has_city()) continue;
      protocol::MarchReqInfo request = MarchRequest_To(place.second.x, place.second.y, 0);
      *request.mutable_troops() = g_seaBattle.troops->cityarmy();
      Packet_Full(MARCH_REQ, request);
      return;
    }
  };
  // Tries at most 30 attacks, nine seconds apart, which bounds the battle at 270 seconds.
  for (int ship = 0; ship < 30 && !UI_HasPageLayer(kResult); ++ship) {
    attack();
    game.run(9);
  }
  ASSERT_TRUE(UI_HasPageLayer(kResult));
  EXPECT_EQ(champion(), role().user.name());
  returnToCity();
  EXPECT_EQ(letters()[title], awardFor(SEA_PVP_EVENT_SCENE_REWARD, 1));

  constexpr int kLevel = 2;
  season().season.set_rank(kLevel);
  // This is the award time of the first season; after the jump the server must have begun season 2
  // and set a later award time.
  waitFor(season().season.eventawardtime());
  EXPECT_EQ(season().season.seasonnum(), 2);
  EXPECT_GT(season().season.eventawardtime(), zgame::ServerTime());
  Letters won = letters();
  EXPECT_EQ(won[GetGameTextChar("LC_EVENT_Season_reward")], awardFor(SEA_PVP_EVENT_TOTAL_REWARD, kLevel));
  game.run(60);
  EXPECT_EQ(letters(), won);

  role().buildings.mutable_buildings(0)->set_level(21);  // the senate
  waitFor(zgame::ServerTime() + 180'000);
  Event_GotoByType(SERVER_EVENT_SEA_PVP);
  game.run(1);
  EXPECT_FALSE(Event_SeaPVP_IsSignedOneRound()) << "the player must be able to sign up for a later round";
}
