// Several players use the same device, one after the other. These tests run first, before others can leave data behind.
#include "Constellation/BagPage.h"
#include "Gear/GearHero.h"
#include "Titan/MainPage.h"
#include "event/Event.h"
#include "host/AccountData.h"
#include "host/WidgetData.h"
#include "login/Portal.h"
#include "protobuf/event.pb.h"
#include "support/Explorer.h"

namespace {
// The texts and images that controls show, by step of RecordAllPages and control.
using Seen = std::map<std::string, std::multiset<std::string>>;

void Record(const Node& node, const std::string& when, Seen& seen) {
  if (!node.isVisible()) return;
  const zgame::Widget& widget = *node.widget();
  seen[when + ": " + PlaceOf(node)].insert(widget.m_text + " " + widget.m_image);
  for (const Node& child : node.getChildren()) Record(child, when, seen);
}

// Some pages that open without waiting for a response.
const std::pair<const char*, void (*)()> kPages[] = {
    {"titans", Titan_OpenTianMainPage},
    {"gear", [] { GearHero_OpenPage(3); }},
    {"constellations", [] { Constellation_OpenBag(1); }},
};

struct SharedDevice : Explorer {
  std::set<int> events;
  std::vector<std::string> controls;  // controls in the city that respond to taps

  // Opens pages with one tap in the city, those in kPages and those of the events. Returns what they show.
  Seen RecordAllPages() {
    Seen seen;
    const auto look = [&](const std::string& when) {
      for (const Page& page : GetUIManager().GetPages()) Record(page, when, seen);
    };
    GoHome(enGameState_MainCity);
    look("at home");
    for (const std::string& control : controls) {
      GoHome(enGameState_MainCity);
      if (const Node found = Find(control)) Touch(found), look(control);
    }
    for (const auto& [name, open] : kPages) {
      GoHome(enGameState_MainCity);
      open();
      run(0.3);
      look(name);
    }
    for (const int type : events) {
      GoHome(enGameState_MainCity);
      Event_GotoByType(type);
      run(0.3);
      look(std::to_string(type));
    }
    return seen;
  }

  // Creates another role of the account and selects it for the next login. If `silent`, the server only sends basic data,
  // such as buildings and troops, so that most pages show what the game has kept.
  void SelectNewRole(practice::Beginning beginning, bool silent) {
    server.world.beginning = beginning;
    const practice::Role& role = server.world.NewRole(account, practice::World::kServers[1]);
    SetSelectServerID(role.user.homeserverid());
    SetSelectUserID(role.user.id());
    patience = silent ? 0.5 : 15;
    server.arrivals.clear();
    if (!silent) return;
    server.arrivals[practice::Practice::kAnyAnswer] = {};
    for (const int command : {SESSION_TOKEN_NTF,
                              LOGIN_ACK,
                              SECOND_MSG_FINISH,
                              TIME_NTF,
                              CLIENT_CONFIG_NTF,
                              CONFIG_TO_CLIENT_NTF,
                              COMMON_ACK,
                              SYNC_MISC,
                              SYNC_RES_NTF,
                              SYNC_USER_BONUS,
                              SYNC_CLIENT_SWITCH_NTF,
                              SYNC_SERVER_CONFIG,
                              SYNC_RESEARCH_SWITCH,
                              SYNC_HERO_LIST,
                              SYNC_HERO_MISCFUNC,
                              BUILDING_NTF,
                              BUILD_PROG_NTF,
                              UPGRADE_RESEARCH_NTF,
                              TROOP_NTF,
                              TROOP_TRAIN_NTF,
                              USER_ITEMS_NTF,
                              USER_MAP_NTF,
                              USER_SHIELD_NTF,
                              TEMPLE_INFO_NTF,
                              EVENT_LIST_NTF})
      server.arrivals[command] = {0};
  }

  std::string account;
};

// A new player must see the same before and after a grown player has used the device.
void ExpectNoDataOfPreviousPlayer(bool silent) {
  using practice::Beginning;
  SharedDevice game;
  ASSERT_TRUE(game.enterCity());
  ASSERT_TRUE(game.until([] { return !Event_List().empty(); }, 5));
  for (const EventRecord& event : Event_List()) game.events.insert(event->type());
  game.GoHome(enGameState_MainCity);
  game.Look();
  game.controls = game.left;
  game.account = game.server.world.roles.at(GetAccountData().GetPlayerUserID()).account;

  // Differences between two new players, such as their names, are ignored.
  Seen before[2];
  for (Seen& seen : before) {
    game.start();
    game.SelectNewRole(Beginning::Settled, silent);
    ASSERT_TRUE(game.enterCity());
    seen = game.RecordAllPages();
  }

  game.start();
  game.SelectNewRole(Beginning::Grown, false);
  ASSERT_TRUE(game.enterCity());
  game.RecordAllPages();

  game.GoHome(enGameState_MainCity);
  game.SelectNewRole(Beginning::Settled, silent);
  Gamelogic_SwitchAccount();
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_Logo; }));
  ASSERT_TRUE(game.enterCity());
  const Seen after = game.RecordAllPages();
  EXPECT_GT(after.size(), 1000u);
  for (const auto& [place, shown] : after) {
    if (place.find("/Resources/") != std::string::npos) continue;  // the city produces resources all the time
    if (before[0][place] == before[1][place])
      EXPECT_EQ(testing::PrintToString(shown), testing::PrintToString(before[0][place])) << place;
  }
}
}  // namespace

TEST(AnotherPlayer, SeesNoDataOfPreviousPlayer) { ExpectNoDataOfPreviousPlayer(false); }
TEST(AnotherPlayer, SeesNoDataOfPreviousPlayerBeforeTheServerSendsAny) { ExpectNoDataOfPreviousPlayer(true); }
