/*
 * Checks that a login replaces the account data completely, so that nothing of one player is left
 * for the next. Player is a game that talks to a practice server: it asks the portal for a token,
 * connects to the gateway named in the response and waits for the first batch of login messages.
 * Snapshot turns the account data and some global values into text, and the test compares these
 * texts between logins. A value that Snapshot doesn't read can't make the test fail, so new
 * account data has to be added there.
 */
#include <sstream>
#include <thread>

#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/Progress.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "event/festival/Flower.h"
#include "host/AccountData.h"
#include "host/Cjson.h"
#include "host/GameLogic.h"
#include "host/Http.h"
#include "host/ProgManager.h"
#include "message/CommMsg.h"
#include "practice/Practice.h"
#include "protobuf/account2.pb.h"
#include "protobuf/server.pb.h"
#include "support/Game.h"

namespace {
// A game that is connected to the practice server.
struct Player : Game {
  explicit Player(practice::Practice& practice) : server(practice) {
    // The server does its work within the game's frames, so waiting with until also gives it time
    // to answer. The function keeps a pointer to this Player, which therefore must not be moved or
    // copied.
    onFrame = [this] {
      server.Poll();
      std::this_thread::yield();
    };
  }

  void logIn(const std::string& name) {
    zgame::Cjson account;
    bool answered = false;
    // The response arrives in a later frame and is written to the local variables above, so the
    // wait has to follow before they are read.
    zgame::Http_Post(server.portalAddress() + "auth", R"({"username":")" + name + R"(","pwd":"p"})", [&](auto& answer) {
      account = zgame::Cjson::Create(answer.body);
      answered = true;
    });
    ASSERT_TRUE(until([&] { return answered; }, 600));
    zgame::ClientSink& sink = zgame::ClientSink::GetInstance();
    sink.Connect(account.GetValueStr("gate_ip"), static_cast<int>(account.GetValueInt("gate_port")));
    ASSERT_TRUE(until([&] { return sink.IsConnected(); }, 600));
    protocol::LoginInfo login;
    login.set_token(account.GetValueStr("token"));
    // A Player can log in more than once. Without this, the language request of the login before
    // would end the wait below at once, and the snapshot would be taken too early.
    forgetSent();
    // The token from the portal tells the gateway who logs in; the name isn't sent again.
    Packet_Full(LOGIN_REQ, login);
    ASSERT_TRUE(until([&] { return wasSent(SET_USER_LANG_REQ); }, 600)) << "the first login batch is incomplete";
  }
  void logOut() {
    AccountData_PerClear();
    GetGameLogicManager().ExitGameToLogin();
    reload_script_files();
  }

  // Isn't owned. The server has to outlive the player, whose frames use it.
  practice::Practice& server;
};

// Returns an overview of the account data, to compare players.
std::string Snapshot() {
  zgame::CAccountData& account = GetAccountData();
  std::ostringstream text;
  // Adds a line such as "troops / 1 40 / 2 15", with a slash before each entry and its fields in
  // the given order. A lost, doubled or reordered entry therefore changes the text.
  const auto list = [&](const char* name, int count, const std::function<zgame::CZGBaseData(int)>& get,
                        std::initializer_list<const char*> fields) {
    text << '\n' << name;
    for (int i = 0; i < count; ++i) {
      text << " /";
      for (const char* field : fields) text << ' ' << get(i).GetSubParam().GetInt64(field);
    }
  };
  list("buildings", account.GetBuildingInfoLen(), [&](int i) { return account.GetBuildingInfoByIndex(i); },
       {"ID", "Type", "Status", "Level", "Pos"});
  // The number comes from the account data and the entries from the progress manager, so the two
  // have to agree.
  list("builds", account.GetBuildingProgInfoLen(),
       [&](int i) { return GetProgManager().GetProgDataByTypeIndex(enProgType_Build, i); }, {"ProgID", "ProgEnd"});
  list("troops", account.GetTroopInfo().GetTotalTroopsDataLen(),
       [&](int i) { return account.GetTroopInfo().GetTotalTroopByIndex(i); }, {"ArmyType", "ArmyCount"});
  list("at home", account.GetTroopInfo().GetCityTroopsDataLen(),
       [&](int i) { return account.GetTroopInfo().GetCityTroopByIndex(i); }, {"ArmyType", "ArmyCount"});
  list("on the map", account.GetMapGroupInfoLen(), [&](int i) { return account.GetMapGroupInfoByIndex(i); },
       {"TilePosX", "TilePosY", "MapTroopID"});
  text << "\nitems";
  for (const auto& [id, amount] : account.GetProItems()) text << ' ' << id << ':' << amount;
  text << "\nresources";
  for (int type = RES_FOOD; type <= RES_GOD_BLOOD; ++type) text << ' ' << AccountData_GetResNumByType(type);
  text << "\nplayer " << account.GetPlayerUserID() << ' ' << account.GetStringParam(Account::Name) << ' '
       << account.GetInt64Param(Account::Power) << ' ' << account.GetLocationServerID();
  text << "\nstate " << account.GetIntParam(Account::MaxMapTroopCount) << ' ' << account.GetInt64Param(Account::ShieldEnd)
       << ' ' << account.GetFloatParam(Account::BuidlingTimePercent) << ' '
       << account.GetMyGodInfo().GetSubParam().GetInt("Level") << ' ' << AccountData_IsGuideFinished(12)
       << AccountData_IsShowBattleFailedAward() << g_isOpenSecondProg << ' ' << g_flowerTitleTab.size();
  text << "\nwar " << account.IsMineServerInZVZ() << account.IsZVZEnemyServer(12) << ' '
       << AccountData_GetZVZEnemyServerIDs().size() << ' ' << g_ZVZReturnTime;
  return text.str();
}
}  // namespace

TEST(Sync, LoginReplacesTheDataOfThePreviousPlayer) {
  practice::Practice server;
  std::string second;
  {
    // The reference for the second player comes from a game in which nobody else has logged in.
    // The block ends that game before the next one starts.
    Player fresh(server);
    fresh.logIn("second");
    second = Snapshot();
  }

  Player player(server);
  player.logIn("first");
  const std::string first = Snapshot();
  EXPECT_NE(first, second);
  // There is no logout in between, so the login itself has to replace the lists and not append to
  // them.
  player.logIn("first");
  EXPECT_EQ(Snapshot(), first) << "a second login changed the account data";

  // Data that only the first player has.
  protocol::UserItems item;
  item.add_items()->set_id(77);
  item.mutable_items(0)->set_amount(3);
  player.deliver(ITEM_UPDATE_NTF, item);
  protocol::SyncResourceInfo coins;
  coins.add_list()->set_type(RES_DOMINO);
  coins.mutable_list(0)->set_amount(900);
  player.deliver(SYNC_RES_NTF, coins);
  protocol::UserMapInfo map;
  map.add_groups()->mutable_group()->set_maptroopid(5);
  player.deliver(USER_MAP_NTF, map);
  protocol::SyncGSZvzInfo war;
  war.set_zvzopen(true);
  war.add_enemyserverids(12);
  war.set_invasionfinishmses(99);
  player.deliver(SYNC_ZVZ_INFO_NTF, war);
  protocol::PlayerGuideAck guides;
  // Snapshot asks for guide 12 and enemy kingdom 12. With other numbers those two flags wouldn't
  // change, and leftovers in them would go unnoticed.
  guides.add_guidelist(12);
  player.deliver(PLAYER_GUIDE_ACK, guides);
  protocol::UserShieldInfo shield;
  shield.set_shieldend(99);
  player.deliver(USER_SHIELD_NTF, shield);
  protocol::UserBonus bonus;
  bonus.set_buidlingtimepercent(0.5);
  player.deliver(SYNC_USER_BONUS, bonus);
  protocol::BuildingNtfInfo queues;
  queues.set_isopensecondprog(true);
  player.deliver(BUILDING_NTF, queues);
  player.deliver(WAR_SUPPLY_NTF);
  // Makes sure that the messages above had a visible effect. Otherwise the last comparison could
  // succeed without having tested anything.
  EXPECT_NE(Snapshot(), first);

  // Leaves the game the way a change of player does, within the same process, so whatever isn't
  // reset here or by the next login shows up in the comparison.
  player.logOut();
  player.logIn("second");
  EXPECT_EQ(Snapshot(), second) << "still has data of the first player";
}
