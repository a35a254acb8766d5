/*
 * Tests the life of a kingdom by changing the practice server's world directly and checking what
 * the client then knows or shows. Most tests enter the city, take the player's role from the
 * server, edit tiles, marches or the kingdom's status, and let the game run so that the news can
 * arrive. Others pass serialized requests straight to the session and check the server's answer or
 * count its notifications. The fixture shares one game and its world among its helpers, and a role
 * is available only after enter().
 */
#include "practice/Kingdom.h"
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/God.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/March.h"
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "Olympus/ImmigrantLimit.h"
#include "Olympus/OlympusMsg.h"
#include "SceneMap/map/WorldMapJump.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "core/Time.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/MapManager.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "outside/BuildingLvup.h"
#include "outside/Hospital.h"
#include "outside/Library.h"
#include "outside/TrainPage.h"
#include "practice/City.h"
#include "practice/Garrisons.h"
#include "practice/Groups.h"
#include "practice/Hospital.h"
#include "practice/Research.h"
#include "practice/Session.h"
#include "practice/TopBattle.h"
#include "practice/Training.h"
#include "protobuf/hero.pb.h"
#include "protobuf/mail2.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/server.pb.h"
#include "protobuf/temple3.pb.h"
#include "support/Online.h"

namespace {
struct Kingdom : testing::Test {
  Online game;
  // Refers into the game's server, so it must be declared after the game.
  practice::World& world = game.server.world;
  static constexpr zgame::Tile kTemple{411, 511};

  // Returns the server's own role, not a copy, so tests can change the player behind the client's
  // back.
  practice::Role& enter() {
    EXPECT_TRUE(game.enterCity());
    return world.roles.at(GetAccountData().GetPlayerUserID());
  }
  // The jump takes a while. After the map state is reached, the game runs on so that the tiles can
  // arrive before a test touches them.
  void visit(zgame::Tile tile) {
    CommUIFunc_JumpToWorldMap(tile.x, tile.y);
    EXPECT_TRUE(game.until([] { return Online::state() == enGameState_WildMap; }));
    game.run(3);
  }
  // Writes the army into the server's world without a request or a notification, so the client
  // isn't told. An army with the same number is overwritten. The army stays until it is recalled.
  void station(int army, int64_t player, int server, zgame::Tile place) {
    practice::March& march = world.maps.marches[army];
    march.server = server;
    march.workUntil = practice::kUntilRecalled;
    march.news.mutable_simplemarch()->set_marchid(army);
    march.news.mutable_simplemarch()->set_marchtype(MARCH_OCCUPY);
    march.news.mutable_simplemarch()->set_userid(player);
    march.news.set_dstx(place.x);
    march.news.set_dsty(place.y);
  }
  void touch(zgame::Tile tile) {
    EXPECT_TRUE(zgame::Screen_TapMap(zgame::GetMapPosByTilePos(tile.x, tile.y)));
    game.run(1);
  }
};
}  // namespace

// Players who play for weeks must find monsters and get spear points again.
TEST_F(Kingdom, MonstersAndSpearPointsComeBack) {
  practice::Role& role = enter();
  const zgame::Tile wolves{role.user.xpos() + 2, role.user.ypos() + 3};
  const int server = role.user.locationserverid();
  ASSERT_EQ(practice::TileAt(world, server, wolves).tiletype(), TILE_REBEL);
  // The monsters and 50 points are taken away, and the short run that follows must not bring them
  // back yet.
  practice::ChangeTile(game.server, server, wolves, practice::Emptied(practice::TileAt(world, server, wolves)));
  role.Add(RES_REBEL_POINT, -50);
  game.run(1);
  EXPECT_FALSE(practice::TileAt(world, server, wolves).tiletype());
  EXPECT_EQ(role.Amount(RES_REBEL_POINT), 50);

  constexpr int64_t kHour = 3'600'000;  // subtracted from the times of the map and the points, as if an hour had passed
  // Moving the stored times back, instead of the clock forward, lets an hour pass for the regrowth
  // alone. Other timers don't notice it.
  for (auto& [tile, time] : world.maps.regrow) time -= kHour;
  role.records.Of<int64_t>("recovered") -= kHour;
  game.run(1);
  EXPECT_EQ(practice::TileAt(world, server, wolves).tiletype(), TILE_REBEL);
  // An hour adds 12 points to the remaining 50, one per five minutes on average. This reads the
  // client's amount, so the server must also have sent it.
  EXPECT_EQ(AccountData_GetResNumByType(RES_REBEL_POINT), 62);
}

TEST_F(Kingdom, MapShowsATemplesHolderAndOneMenuAtATime) {
  practice::Role& role = enter();
  visit(kTemple);
  touch(kTemple);
  EXPECT_TRUE(UI_HasPageLayer("UI/Olympus_PopMenu"));
  EXPECT_NE(GetMapManager().GetMapTempleInfoByPosition(kTemple).alliance().name(), role.user.alliance().name());

  // This is a copy. The map changes only when ChangeTile passes it to the server, which also lets
  // the client learn the new holder.
  protocol::ProTile tile = practice::TileAt(world, role.user.locationserverid(), kTemple);
  tile.mutable_common()->set_owner(role.user.id());
  tile.mutable_common()->set_allianceid(role.user.alliance().allianceid());
  tile.mutable_temple()->set_ownername(role.user.alliance().name());
  practice::ChangeTile(game.server, role.user.locationserverid(), kTemple, tile);
  game.run(1);
  EXPECT_EQ(GetMapManager().GetMapTempleInfoByPosition(kTemple).alliance().name(), role.user.alliance().name());

  // Touching the neighbouring tile must replace the temple's menu, and touching the temple again
  // must replace the other one.
  touch({kTemple.x + 1, kTemple.y + 1});
  EXPECT_FALSE(UI_HasPageLayer("UI/Olympus_PopMenu"));
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_wildPopPanelMenuCity"));
  touch(kTemple);
  EXPECT_TRUE(UI_HasPageLayer("UI/Olympus_PopMenu"));
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_wildPopPanelMenuCity"));
}

// A player who takes the royal city becomes king at once. The war ends when the king has held the city long enough.
TEST_F(Kingdom, HolderOfTheRoyalCityBecomesKing) {
  practice::Role& role = enter();
  const int server = role.user.locationserverid();
  visit({515, 515});
  practice::Kingdom& kingdom = *practice::KingdomsOf(world).at(server);
  practice::Crown(world, kingdom, practice::kKing.id);
  // The time 1 is long past, so the war opens as soon as the server runs.
  kingdom.city.mutable_status()->set_opentime(1);
  game.run(1);
  EXPECT_TRUE(GetMapManager().IsOlympusRoyalWarEnable());
  EXPECT_EQ(Olympus_Msg_GetOlympusDetail()->simple().name(), practice::kKing.name);

  protocol::ProTile tile = practice::TileAt(world, server, practice::kRoyalTile);
  tile.mutable_common()->set_owner(role.user.id());
  tile.mutable_common()->set_allianceid(role.user.alliance().allianceid());
  practice::ChangeTile(game.server, server, practice::kRoyalTile, tile);
  // The end lies 5 seconds ahead and the run lasts 10. The war must still go on afterwards, so a
  // new holder may not profit from an end that was set before the server noticed the change.
  kingdom.city.mutable_status()->set_occupyend(zgame::ServerTime() + 5000);
  game.run(10);
  EXPECT_TRUE(GetMapManager().IsOlympusRoyalWarEnable());
  EXPECT_TRUE(Olympus_Msg_CheckIsPresident(role.user.id()));
  EXPECT_EQ(AccountData_GetMyTitleIDByTitleType(TITLE_TYPE_KING), GOVERNMENT_TITLE_PRES);
  EXPECT_FLOAT_EQ(GetAccountData().GetFloatParam(Account::ResearchTimePercent), 0.1)
      << "the king's title must shorten research";
  // An end in the past means that the king has held the city long enough. The next run must close
  // the war and set a later opening time.
  kingdom.city.mutable_status()->set_occupyend(1);
  game.run(1);
  EXPECT_FALSE(GetMapManager().IsOlympusRoyalWarEnable());
  EXPECT_GT(Olympus_Msg_GetOlympusDetail()->status().opentime(), zgame::ServerTime());
}

TEST_F(Kingdom, KingCanLimitImmigrationAgainAfterMidnight) {
  enter();
  constexpr int64_t kDay = 24 * 3'600'000;
  // The division rounds down to whole days. At 2.5 days, this gives (2 + 1) days minus one second,
  // so the run of 3 seconds crosses midnight.
  zgame::Clock_Set((zgame::DeviceTime() / kDay + 1) * kDay - 1000);
  game.run(3);
  EXPECT_GT(Olympus_ImmigrantLimitEndTime(), zgame::ServerTime());
}

// A player whom the king makes an officer receives the new title, and can give lower ones.
TEST_F(Kingdom, OfficersCanGiveLowerTitles) {
  // Title 3 directly follows the officer's own title 2 and must still be refused, while 8 and 9
  // may be given.
  constexpr int kOfficer = 2, kHigh = 3, kLow = 8;
  practice::Role& role = enter();
  const int server = role.user.locationserverid();
  practice::Kingdom& kingdom = *practice::KingdomsOf(world).at(server);
  practice::Session& session = *game.server.sessions().front();
  // Sends the request and reads the result from the server's list. Titles count from 1 and the
  // list from 0, so title 8 is in entry 7. A refused request leaves another user there.
  const auto give = [&](int title, int64_t user) {
    protocol::TitleChangeInfo request;
    request.set_serverid(server);
    request.set_titleid(title);
    request.set_targetid(user);
    session.Serve(TITLE_CHANGE_REQ, request.SerializeAsString());
    return kingdom.government.list(title - 1).userid() == user;
  };
  ASSERT_TRUE(give(kOfficer, role.user.id())) << "a king must be able to give this title";
  // The player begins as king and could give any of these titles. Crowning someone else leaves the
  // player with just the officer's title, and the client must be told before its title is checked.
  practice::Crown(world, kingdom, practice::kKing.id);
  practice::TellKingdom(session);
  game.run(1);
  EXPECT_EQ(AccountData_GetMyTitleIDByTitleType(TITLE_TYPE_KING), kOfficer);
  EXPECT_TRUE(give(kLow, practice::kLords[1].id));
  EXPECT_FALSE(give(kHigh, practice::kLords[1].id));

  int sent = 0;
  game.server.onSent = [&](practice::Session&, int command) { sent += command == MAP_NOTICE; };
  // Only the role's location changes. The title and the lord differ from those above, so the
  // request makes a real change that is worth a notification.
  role.user.set_locationserverid(practice::World::kServers[1]);
  EXPECT_TRUE(give(kLow + 1, practice::kLords[2].id));
  EXPECT_EQ(sent, 1) << "a player whose city is in another kingdom must be notified, too";
}

// The notification doesn't name the place. Therefore, only players who have the garrison's page open may receive it.
TEST_F(Kingdom, GarrisonChangesAreSentOnlyToItsViewers) {
  constexpr int kArmy = 77;
  const int server = enter().user.locationserverid();
  const zgame::Tile temple = practice::PlaceOfTemple(server, 1), other = practice::PlaceOfTemple(server, 2);
  station(kArmy, practice::kAlly.id, server, temple);
  station(kArmy + 1, practice::kAlly.id, server, other);
  int sent = 0;
  game.server.onSent = [&](practice::Session&, int command) { sent += command == MONUMENT_REINFORCE_SYNC_NTF; };
  // Asks for the page of the given place, but then always announces a change at the first temple.
  // The exchange resets the counter, so each call returns just its own notifications.
  const auto look = [&](int command, zgame::Tile place) {
    protocol::TilePos request;
    request.set_xpos(place.x);
    request.set_ypos(place.y);
    game.server.sessions().front()->Serve(command, request.SerializeAsString());
    practice::TellGarrison(game.server, server, temple, kArmy, UPDATE_SIMPLE_MARCH_GROUP);
    return std::exchange(sent, 0);
  };
  EXPECT_EQ(look(MONUMENT_REINFORCE_SIMPLE_REQ, other), 0);
  // The order matters: this request makes the player a viewer of the temple, and the next one must
  // end that.
  EXPECT_EQ(look(MONUMENT_REINFORCE_SIMPLE_REQ, temple), 1);
  EXPECT_EQ(look(MONUMENT_REINFORCE_SYNC_FLAG_REQ, temple), 0) << "the player has closed the page and must not be notified";
}

TEST_F(Kingdom, CaptainRecallsOneAllyOrTheWholeGarrison) {
  constexpr int kCaptain = 77, kAlly = 78, kOtherAlly = 79;
  const practice::Role& captain = enter();
  const int server = captain.user.locationserverid();
  const zgame::Tile temple = practice::PlaceOfTemple(server, 1);
  station(kCaptain, captain.user.id(), server, temple);
  // Each army belongs to a new role, so the captain recalls armies of other players.
  for (const int army : {kAlly, kOtherAlly}) station(army, world.NewRole("ally", server).user.id(), server, temple);
  const auto armiesAfterRecall = [&](int army) {
    protocol::MarchReqInfo request;
    request.set_marchtype(MARCH_OCCUPY_BACK);
    request.set_dstx(temple.x);
    request.set_dsty(temple.y);
    request.set_param(army);
    game.server.sessions().front()->Serve(MARCH_REQ, request.SerializeAsString());
    // Counts the standing armies of the whole world, not just those at this temple, so the test
    // relies on there being no others.
    return std::ranges::count_if(world.maps.marches, [](const auto& entry) { return practice::Stands(entry.second); });
  };
  // Recalling one ally leaves the captain and the other ally. Naming the captain's own army sends
  // everyone home.
  EXPECT_EQ(armiesAfterRecall(kAlly), 2);
  EXPECT_EQ(armiesAfterRecall(kCaptain), 0);
}

// The page must show the real duration, even after the player has taken a temple that shortens it.
TEST_F(Kingdom, QueuesTakeAsLongAsTheirPageShows) {
  struct Job {
    int temple;  // the temple that shortens the job; 0 for none
    std::function<void()> open;
    // A null list means that the time is on the page itself and not in a row.
    const char *page, *list, *time, *start;
    std::function<int64_t(practice::Role&)> duration;  // milliseconds
  };
  // Works for each kind of queue, because they share these two fields.
  const auto durationOf = [](const auto& job) { return job.progend() - job.progstart(); };
  const Job jobs[] = {
      {3, [] { BuildingLvup_OpenLvupPage(MainCity_Type_Tower); }, "UI/BuildingLvup", "Requirements", "Amount", "Upgrade",
       [=](practice::Role& role) { return durationOf(practice::BuildsOf(role).progs(0)); }},
      {1, [] { Library_Research_SetFocus(1); }, "UI/Library_ResearchLvup", "Requirements", "Amount", "Research",
       [=](practice::Role& role) { return durationOf(practice::ResearchUnderWay(role).progs(0)); }},
      {2, [] { SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 0); }, "UI/SoldierCamp_Train", "Soldiers", "Time",
       "Train", [=](practice::Role& role) { return durationOf(practice::CampsOf(role).begin()->second); }},
      {0, Hospital_Repair_OpenRepairPage, "UI/Hospital_Repair", nullptr, "Time", "Heal",
       [=](practice::Role& role) { return durationOf(practice::HospitalOf(role)); }},
  };
  practice::Role& role = enter();
  for (const Job& job : jobs) {
    SCOPED_TRACE(job.page);
    job.open();
    game.run(1);
    // The row is looked up on each call, because the list may be rebuilt when the bonus changes.
    const auto row = [&]() -> Node {
      const Page page = UI_GetPageLayerByName(job.page);
      if (!job.list) return page;
      const ListView rows = UI_GetListView(page, job.list);
      // Where the control is called "Time", the first row has it. Otherwise the duration is in the
      // last row, such as row 4 of 5 requirements, counted from 0.
      return rows.getItem(job.time == std::string("Time") ? 0 : rows.getItemsCount() - 1);
    };
    const auto shownTime = [&] { return UI_GetText(row(), job.time).getString(); };
    const std::string before = shownTime();
    // The temple changes hands while the page is open, so the page must update its time without
    // being reopened.
    if (job.temple) {
      const zgame::TempleInfo temple = GetMapManager().GetMapTempleNumericInfoByID(job.temple);
      const zgame::Tile at{temple.TilePosX, temple.TilePosY};
      protocol::ProTile tile = practice::TileAt(world, role.user.locationserverid(), at);
      tile.mutable_common()->set_owner(role.user.id());
      practice::ChangeTile(game.server, role.user.locationserverid(), at, tile);
      game.run(1);
      EXPECT_NE(shownTime(), before);
    }
    // The time is read before the tap, because the page may close or change once the job starts.
    const std::string shownAtStart = shownTime();
    const bool inRow = job.start == std::string("Train");
    // A failed tap ends the test here, since there would be no running job whose duration could be
    // read below.
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(inRow ? row() : Node(UI_GetPageLayerByName(job.page)), job.start)));
    game.run(1);
    // The server's milliseconds are turned into seconds and formatted by the game's own function,
    // so the texts must agree exactly.
    EXPECT_EQ(shownAtStart, GetFormatTimeString(static_cast<double>(job.duration(role)) / 1000));
  }
  // After a restart, the account data arrives before the temples are known. The bonuses must be the same as before.
  const auto saved = [] {
    const zgame::CAccountData& account = GetAccountData();
    return std::tuple(account.GetFloatParam(Account::BuidlingTimePercent),
                      account.GetFloatParam(Account::ResearchTimePercent), account.GetFloatParam(Account::TrainTimePercent));
  };
  // The player holds three temples by now, so the bonuses compared across the restart include
  // theirs.
  const auto before = saved();
  game.start();
  enter();
  EXPECT_EQ(saved(), before);
}

// These notices open when the player enters the city.
TEST(Homecoming, ShowsTheEndOfProtectionAndNewTalents) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  EXPECT_FALSE(UI_HasPageLayer("UI/KingProtectNotice"));
  protocol::FaithInfoReq god;
  god.set_id(enGodAres);
  Packet_Full(SET_FAITH_REQ, god);
  game.run(1);

  constexpr int64_t kDay = 24 * 3600 * 1000LL;
  // The clock moves first, and the protection is then set relative to the new time. It ends six
  // days after this moment, 14 days after the first visit.
  zgame::Clock_Set(zgame::DeviceTime() + 8 * kDay);
  game.run(1);
  const int64_t lord = GetAccountData().GetPlayerUserID();
  game.server.world.roles.at(lord).user.set_protecttime(zgame::DeviceTime() + 6 * kDay);
  // Only the server knows the new level and protection time until the restart, and the notices are
  // checked after the city is entered again.
  game.server.world.roles.at(lord).buildings.mutable_buildings(0)->set_level(6);  // the senate
  game.start();
  ASSERT_TRUE(game.enterCity());
  EXPECT_TRUE(UI_HasPageLayer("UI/KingProtectNotice"));
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_GamePopTip"));
}
