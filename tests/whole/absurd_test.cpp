// The server sends well-formed but senseless messages. The game must survive them in every scene, and the player must be
// able to return to the city. HOSTILE_ROUNDS is the number of rounds, 1 by default. tools/hostile runs these tests with
// sanitizers.
#include <ctime>

#include "Constellation/BagPage.h"
#include "Constellation/MainPage.h"
#include "Constellation/Stars.h"
#include "Constellation/Summon.h"
#include "Enum/MainCity.h"
#include "Gear/GearHero.h"
#include "Gear/Replace.h"
#include "Halidom/MainPage.h"
#include "Halidom/Treasures.h"
#include "Skin/CitySkin.h"
#include "Titan/Detail.h"
#include "Titan/MainPage.h"
#include "Titan/Roster.h"
#include "gamestate/Reconnect.h"
#include "hero/HeroList.h"
#include "host/Log.h"
#include "outside/Arena.h"
#include "outside/ClimbTower.h"
#include "outside/Mail.h"
#include "outside/TrainPage.h"
#include "practice/Mail.h"
#include "practice/Treasures.h"
#include "protobuf/event.pb.h"
#include "support/Outings.h"
#include "whole/Mischief.h"

namespace {
// Adds the node and its children to the list if the player can tap them.
void CollectTappable(const Node& node, std::vector<Node>& tappable) {
  if (!node.isVisible()) return;
  if (zgame::Screen_Answers(node) && zgame::Screen_CanTap(node)) tappable.push_back(node);
  for (const Node& child : node.getChildren()) CollectTappable(child, tappable);
}
std::vector<Node> Tappable() {
  std::vector<Node> tappable;
  CollectTappable(zgame::Screen_GetMapNode(), tappable);
  for (const Page& page : GetUIManager().GetPages()) CollectTappable(page, tappable);
  return tappable;
}
void TapSomething(Mischief& mischief) {
  const std::vector<Node> tappable = Tappable();
  if (!tappable.empty()) zgame::Screen_Tap(tappable[mischief.Below(static_cast<int>(tappable.size()))]);
}

// A game that passes all messages of its server on to `mischief`.
struct ObservedGame : Online {
  explicit ObservedGame(Mischief& mischief) {
    server.tamper = [this](std::string& body) { m_body = body; };
    server.onSent = [&mischief, this](practice::Session&, int command) {
      mischief.LearnFrom(command, m_body);
      sentByServer.push_back(command);
    };
  }

  std::vector<int> sentByServer;  // the commands of these messages

 private:
  std::string m_body;
};

// Closes a dialog from the server. It stays open after a logout and covers the login page. Returns false if there is none.
bool CloseDialog(Online& game) { return UI_HasPageLayer("UI/ui_messageBox") && game.tap("UI/ui_messageBox", "Middle"); }

// Expects that errors aren't logged all the time, and that the player can return to the city from any scene.
void ExpectReturnToCity(Online& game) {
  const size_t logged = zgame::LogLines().size();  // errors must not be logged in every frame
  game.run(10);
  EXPECT_LT(zgame::LogLines().size(), logged + 500) << zgame::LogLines().back();
  EXPECT_TRUE(game.until([] { return !Tappable().empty(); }, 400))
      << "the player can't tap anything in game state " << Online::state();
  game.server.world.maps.marches.clear();  // a tap may have sent out an army that the next activity needs
  Gamelogic_Logout();
  EXPECT_TRUE(game.until([] { return Online::state() == enGameState_Logo; })) << Online::state();
  bool arrived = game.enterCity();
  while (!arrived && CloseDialog(game)) arrived = game.enterCity();
  EXPECT_TRUE(arrived) << Online::state();
  zgame::ClearFaults();
}

// Something that the player does, and the messages that may arrive during it.
struct Activity {
  void (*begin)(Online&);
  std::vector<int> messages;
};

// Waits for the page and returns the first item of its list.
Node FirstItem(Online& game, const char* page, const char* list) {
  EXPECT_TRUE(game.until([=] { return UI_HasPageLayer(page); }, 30)) << page;
  game.run(1);
  return UI_GetListView(UI_GetPageLayerByName(page), list).getItem(0);
}
void ReadMails(Online& game) {
  PostLetter(*game.server.sessions().front(), "Feast", "It begins at sunset.");
  Mail_Save_List_OpenMailPage();
  game.tap("UI/Mail_Main_List", "All");
  EXPECT_TRUE(zgame::Screen_Tap(FirstItem(game, "UI/Mail_Main_List", "Mails")));
}
void FightInArena(Online& game) {
  Arena_Main_Open();
  zgame::Screen_Tap(UI_GetNode(FirstItem(game, "UI/Arena_Main", "Opponents"), "Fight"));
  EXPECT_TRUE(game.tap("UI/Arena_ChallengeFormation", "Fight"));
}
void FightInTeam(Online& game) {
  PersonArena_Hall_Open();
  FirstItem(game, "UI/PersonArena_Hall", "Team");
  EXPECT_TRUE(game.tap("UI/PersonArena_Hall", "Fight"));
}
void ClimbTower(Online& game) {
  ClimbTower_ReqTowerPageInfo();
  FirstItem(game, "UI/Event_ClimbingTower_Main", "Floors");
  EXPECT_TRUE(game.tap("UI/Event_ClimbingTower_Main", "Fight"));
}
void TrainSoldiers(Online& game) {
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 0);
  // Does nothing if the camp is already training.
  zgame::Screen_Tap(UI_GetNode(FirstItem(game, "UI/SoldierCamp_Train", "Soldiers"), "Train"));
}
void LookAtTreasures(Online& game) {
  for (const int treasure : {1, 2, 3}) GiveTreasure(*game.server.sessions().front(), treasure);
  Halidom_ListReq();
  zgame::Screen_Tap(UI_GetNode(UI_GetNode(FirstItem(game, kHalidomMain, "List"), "Cell1"), "Detail"));
}
void LookAtStars(Online& game) {
  Constellation_RequestEquipsInfo(Hero_GetHeroListObject().front()->id());
  EXPECT_TRUE(game.until([] { return UI_HasPageLayer(kStarMain); }, 30));
  Constellation_OpenBag(1);
}

void LookAtGear(Online&) {
  GearHero_OpenPage(3);
  Gear_RuneInfoREQ(1);
}
void LookAtSkins(Online&) {
  Constellation_OpenSummonPage();
  Skin_ReqSkinList();
}

void LookAtTitans(Online& game) {
  Titan_OpenTianMainPage();
  game.run(1);
  const TitanList titans = Titan_GetOwnList();
  if (!titans.empty()) TitanDetail_OpenTitan(titans.front().id());
}

const Activity kActivities[] = {
    {LookAtTitans,
     {TITAN_LIST_NTF, TITAN_INFO_NTF, TITAN_LEVEL_ACK, TITAN_STAR_LEVEL_ACK, TITAN_PROP_ACK, TITAN_AWAKEN_EVENT_ACK,
      TITAN_AWAKEN_SINGLE_TASK_ACK, TITAN_AKAKEN_SINGLE_TASK_NTF, TITAN_MARCH_COMPLETE_NTF, TITAN_BOND_INFO_ACK,
      TITAN_REPAIR_ACK, TITAN_SKILL_LV_ACK, TITAN_EQUIP_LIST_ACK, TITAN_EQUIP_NTF, TITAN_EQUIP_OF_TITAN_ACK,
      TITAN_EQUIP_OF_TITAN_NTF, TITAN_EQUIP_SHOP_LIST_ACK, TITAN_EQUIP_COMPOSE_ACK}},
    {outings::BeginRun,
     {ROUGE_FIGHT_NTF, ROUGE_FIGHT_ACK, ROUGE_FIGHT_OPEN_ROUND_CHOOSE_NTF, ROUGE_NEWFIGHT_CHOOSE_NTF,
      ROUGE_RANDOM_ENTRY_INFO_NTF, ROUGE_GET_NEW_AWARD_NTF, ROUGE_DUNGEON_TALENT_LIST_ACK, ROUGE_EQUIP_ON_ACK,
      ROUGE_FAKE_SCOUT_ENEMY_ACK, ROUGE_EVENT_ACK}},
    {outings::EnterSeaBattle,
     {SEA_PVP_SCENE_PRE_NTF, SEA_MAP_CIRCLE_NTF, SEA_TROOP_NTF, SEA_STAT_NTF, SEA_BOX_NTF, SEA_DELAY_MESSAGE_NTF,
      SEA_PVP_USER_ITEM_LIST_ACK, SEA_PVP_USER_UPDATE_ITEM_ACK, SEA_PVP_BATTLE_EVENT_ACK, SEA_PVP_BATTLE_EVENT_UPDATE_NTF,
      SEA_PVP_USER_REVIVE_NTF, SEA_SETTLEMENT_NTF, TILE_UPDATE_NTF, MARCH_NTF}},
    {ReadMails, {UNREAD_MAIL_COUNT_NTF, GET_MAIL_LIST_ACK, READ_MAIL_ACK, DELETE_MAIL_ACK, SAVE_MAIL_ACK, READ_REPLAY_ACK}},
    {outings::WatchArmies, {READ_MAIL_ACK, GET_FAKE_MAIL_FIGHT_REPORT_ACK}},
    {FightInArena,
     {PVP_ARENA_INFO_ACK, PVP_ARENA_FIGHT_ACK, PVP_ARENA_MATCH_FIGHT_OVER_NTF, GET_PVP_ARENA_MATCH_FIGHT_REPORT_NTF}},
    {FightInTeam,
     {GET_GROUP_ARENA_INFO_ACK, START_GROUP_ARENA_FIGHT_ACK, GET_GROUP_ARENA_MATCH_FIGHT_REPORT_ACK,
      REPLAY_GROUP_ARENA_MATCH_SCENE_ACK}},
    {LookAtGear,
     {EQUIPMENT_LIST_NTF, EQUIPMENT_UPDATE_NTF, EQUIP_PROG_NTF, EQUIPMENT_COMPLETE_NTF, EQUIPMENT_PLANS_NTF,
      CHANGE_EQUIPMENT_PLANS_ACK, UPDATE_EQUIP_CELL, SYNC_GOD_INFO, RUNE_LIST_NTF, RUNE_CHG_NTF, RUNE_INFO_ACK,
      RUNE_OP_ACK}},
    {LookAtSkins,
     {SKIN_LIST_ACK, SET_SKIN_ACK, UPGRADE_SKIN_LEVEL_ACK, UPDATE_SKIN_NTF, STAR_EQUIP_PROG_NTF, STAR_EQUIP_PROG_CHG_NTF}},
    {ClimbTower, {TOWER_INFO_NTF, TOWER_FAKE_FIGHT_REPORT_ACK, TOWER_SHARE_AWARD_ACK}},
    {TrainSoldiers, {TROOP_TRAIN_NTF, TROOP_NTF}},
    {LookAtTreasures,
     {HALIDOM_LIST_NTF, HALIDOM_INFO_NTF, HALIDOM_LEVEL_ACK, HALIDOM_STAR_LEVEL_ACK, HALIDOM_COLLECT_ACK,
      HALIDOM_BOND_LIST_ACK, HALIDOM_RAFFLE_INFO_ACK, TURNTABLE_ACK}},
    {LookAtStars,
     {STAR_EQUIPED_INFO_ACK, STAR_EQUIP_OP_ACK, STAR_EQUIP_INBAG_NTF, STAR_EQUIP_INBAG_CHG_NTF, STAR_BOND_INFO_ACK}},
    {outings::FightOnMap, {MARCH_NTF, FIGHT_REPORT_NTF, MARCH_COMPLETE_NTF, TILE_UPDATE_NTF, TILE_INFO_ACK, USER_MAP_NTF}},
};
}  // namespace

TEST(Hostile, GameRecoversFromSenselessResponses) {
  for (int round = 0; round < Rounds(); ++round) {
    SCOPED_TRACE(round);
    Mischief mischief(static_cast<unsigned>(round));
    ObservedGame game(mischief);
    ASSERT_TRUE(game.enterCity());
    for (const Activity& activity : kActivities) {
      SCOPED_TRACE(cmd_name(activity.messages.front()));
      activity.begin(game);
      game.run(mischief.Below(4));
      for (int n = 0; n < 20; ++n) {
        const int command = activity.messages[mischief.Below(static_cast<int>(activity.messages.size()))];
        const std::string body = mischief.SenselessBody(command);
        for (int times = 1 + mischief.Below(2); times > 0; --times) game.deliver(command, body);
        TapSomething(mischief);
        game.run(0.3);
      }
      ExpectReturnToCity(game);
    }
  }
}

// Opens each event. Then repeats some of the messages that have arrived, with senseless contents.
TEST(Hostile, GameRecoversFromSenselessEventMessages) {
  constexpr int kEventsPerLogin = 12;  // then the player logs in again, because the messages may have removed events
  for (int round = 0; round < Rounds(); ++round) {
    SCOPED_TRACE(round);
    Mischief mischief(static_cast<unsigned>(round));
    ObservedGame game(mischief);
    ASSERT_TRUE(game.enterCity());
    ASSERT_TRUE(game.until([] { return !Event_List().empty(); }, 5));
    std::set<int> types;
    for (const EventRecord& event : Event_List()) types.insert(event->type());
    int opened = 0;
    for (const int type : types) {
      SCOPED_TRACE(std::to_string(type) + " " + Event_GetNameByType(type));
      game.sentByServer.clear();
      Event_GotoByType(type);
      game.run(0.3);
      const std::vector<int> messages = game.sentByServer;
      for (int n = messages.empty() ? 0 : 8; n > 0; --n) {
        const int command = messages[mischief.Below(static_cast<int>(messages.size()))];
        game.deliver(command, mischief.SenselessBody(command));
        TapSomething(mischief);
        game.run(0.2);
      }
      if (++opened % kEventsPerLogin == 0) ExpectReturnToCity(game);
    }
    ExpectReturnToCity(game);
  }
}

// The player taps random controls and sometimes enters another scene.
TEST(Hostile, GameRecoversFromSenselessMessagesAnywhere) {
  for (int round = 0; round < 2 * Rounds(); ++round) {
    SCOPED_TRACE(round);
    Mischief mischief(static_cast<unsigned>(round));
    ObservedGame game(mischief);
    ASSERT_TRUE(game.enterCity());
    std::vector<int> commands(std::begin(kCommands), std::end(kCommands));
    for (size_t i = commands.size(); i > 1; --i) std::swap(commands[i - 1], commands[mischief.Below(static_cast<int>(i))]);
    std::pair<int, std::string> earlier;
    for (const int command : commands) {
      SCOPED_TRACE(cmd_name(command));
      if (mischief.Below(30) == 0) kOutings[mischief.Below(std::size(kOutings))].begin(game);
      const std::string body = mischief.SenselessBody(command);
      game.deliver(command, body);
      game.deliver(command, body);
      if (mischief.Sometimes()) game.deliver(earlier.first, earlier.second);
      earlier = {command, body};
      TapSomething(mischief);
      game.frames(1, 0.3);
    }
    ExpectReturnToCity(game);
  }
}

// Sends lists with 10,000 entries. The time limit is high because this build isn't optimized.
TEST(Hostile, VeryLongListsDontBlockTheGame) {
  Mischief mischief(1);
  for (const int command : kCommands) {
    if (Rounds() == 1 && mischief.Below(30)) continue;
    const std::string body = mischief.LongListBody(command, 10'000);
    if (body.empty()) continue;
    SCOPED_TRACE(cmd_name(command));
    ObservedGame game(mischief);
    ASSERT_TRUE(game.enterCity());
    if (mischief.Below(2)) outings::GoToMap(game);
    for (int taps = 0; taps < 5; ++taps) TapSomething(mischief), game.run(0.3);
    const std::clock_t begin = std::clock();
    game.deliver(command, body);
    game.frames(3);
    EXPECT_LT(std::clock() - begin, 20 * CLOCKS_PER_SEC);
    zgame::ClearFaults();
  }
}
