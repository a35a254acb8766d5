/*
 * Plays the dungeon event through its main page and the dialogs around it. The Dungeon fixture
 * keeps the server's record of the run: a test changes it and delivers it again in full, as the
 * server does after each step. Taps send requests, and the answers come from the test, so it can
 * also refuse them, repeat them or leave them out. The checks follow what is open, which request
 * was sent, and what a choice that is still open does to the next tap.
 */
#include "Enum/Cmd.h"
#include "Enum/Hero.h"
#include "Enum/March.h"
#include "Enum/Roguelike.h"
#include "Fight/ArmyBattle.h"
#include "UISystem/Changed.h"
#include "UISystem/UI.h"
#include "core/CommonAck.h"
#include "event/dungeon/Roguelike.h"
#include "event/dungeon/RunPage.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/fight2.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/rogue3.pb.h"
#include "support/City.h"
#include "support/Heroes.h"

namespace {
constexpr char kPage[] = "UI/Event_RoguelikeMain", kBlessing[] = "UI/Event_RroguelikeSkillPop",
               kSend[] = "UI/Soldier_SendNew", kDialog[] = "UI/ui_messageBox";

struct Dungeon : City {
  protocol::RougeBattleInfo record;

  // The run is in round 2 of 36, ends with the third defeat, and has two heroes and 300 soldiers
  // of type 1. The first 12 rounds form one layer, with a box in round 3 and a boss in round 6.
  Dungeon() {
    record.set_round(2);
    record.set_maxround(36);
    record.set_maxlosepoint(3);
    record.set_armymax(1000);
    *record.mutable_herose()->add_list() = MakeHero(5);
    *record.mutable_herose()->add_list() = MakeHero(3);
    addTroops(1, 300);
    for (int round = 1; round <= 12; ++round) {
      protocol::RoundInfo& info = *record.add_layerinfo();
      info.set_round(round);
      info.set_layer(1);
      info.set_layerround(round);
      info.set_roundtype(round == 6 ? ROUND_TYPE_BOSS : round == 3 ? ROUND_TYPE_BOX : ROUND_TYPE_NORMAL);
    }
  }
  void addTroops(int type, int64_t count) {
    protocol::ProArmyInfo& army = *record.add_armylist();
    army.set_armytype(type);
    army.set_armycount(count);
  }
  // The record opens the page as the answer to this request. deliverRecord sends the same data as
  // a notification, for a page that is already open.
  void open() {
    Event_RoguelikeMain_ContinueFightReq();
    deliver(ROUGE_FIGHT_ACK, record);
  }
  void deliverRecord() { deliver(ROUGE_FIGHT_NTF, record); }
  static bool tapRound(int round) { return tap(kPage, "Round" + std::to_string(round)); }
  static bool tapOption(int place) { return tap(kPage, "Option" + std::to_string(place)); }
  static bool shown(std::string_view control) { return UI_GetNode(UI_GetPageLayerByName(kPage), control).isShown(); }
  void offerKinds(std::initializer_list<int> kinds) {  // taps the current round, then delivers the offered kinds
    tapRound(record.round());
    protocol::OpenRoundChooseInfo offer;
    for (const int kind : kinds) offer.add_chooseids(kind);
    deliver(ROUGE_FIGHT_OPEN_ROUND_CHOOSE_NTF, offer);
  }
  // Delivers an offer such as a star sign, which the player answers in a window of its own with
  // Take or Leave.
  void offerEntry(int type, int id) {
    protocol::RandomEntryInfo entry;
    entry.set_entrytype(type);
    entry.set_id(id);
    deliver(ROUGE_RANDOM_ENTRY_INFO_NTF, entry);
  }
  // Refuses a request, then closes the message about it, because the dialog would otherwise lie
  // over the page for the next taps.
  void refuse(int request) {
    protocol::CommonAckInfo answer;
    answer.set_api(request);
    answer.set_code(1);
    deliver(COMMON_ACK, answer);
    run(0.5);
    tap(kDialog, "Middle");
  }
};
}  // namespace

// A choice that is still open comes before the round itself, also after the server has refused it.
TEST(DungeonRun, TappingTheCurrentRoundContinuesTheRun) {
  Dungeon game;
  game.open();
  EXPECT_TRUE(game.tapRound(3));
  EXPECT_FALSE(game.shown("Choice")) << "only the current round can be played";
  EXPECT_TRUE(game.tapRound(2));
  EXPECT_TRUE(game.wasSent(ROUGE_FIGHT_OPEN_ROUND_CHOOSE_REQ));
  game.offerKinds({1, 5, ENTRY_TYPE_STAR});
  EXPECT_TRUE(game.shown("Choice"));

  // The offered kinds belong to round 2. When the record moves on to round 3, a choice left open
  // would answer for the wrong round.
  game.record.set_round(3);
  game.deliverRecord();
  EXPECT_FALSE(game.shown("Choice")) << "the round has ended";
  EXPECT_TRUE(game.tapRound(3));
  // Round 3 is the box round. Its options appear at once, without an offer from the server, and
  // the answer holds the place of the option.
  EXPECT_TRUE(game.tapOption(2));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(ROUGE_CHOOSE_ROUND_REQ).id(), 2);

  game.record.set_round(6);
  // The status, not the kind of round, tells that the boss is beaten and its reward is due.
  game.record.set_status(RSTATUE_AFTER_BOSS);
  game.deliverRecord();
  EXPECT_FALSE(game.shown("Later")) << "the reward for a boss can't be declined";
  EXPECT_TRUE(game.tapOption(3));
  game.refuse(ROUGE_CHOOSE_ROUND_REQ);
  EXPECT_FALSE(game.shown("Choice"));
  EXPECT_TRUE(game.tapRound(6));
  EXPECT_TRUE(game.shown("Choice")) << "the reward can still be chosen";
}

TEST(DungeonRun, AnOfferReturnsIfTheServerRefusesTheAnswer) {
  Dungeon game;
  game.open();
  game.offerEntry(ENTRY_TYPE_STAR, 7);
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_TRUE(UI_HasPageLayer(kBlessing)) << "the back key doesn't close an offer";
  game.run(0.5);
  EXPECT_TRUE(game.tap(kDialog, "Left")) << "the back key opens the dialog that quits the game";
  EXPECT_TRUE(game.tap(kBlessing, "Take"));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(ROUGE_CONFIRM_ENTRY_REQ).id(), ENTRY_CONFIRMED);
  game.refuse(ROUGE_CONFIRM_ENTRY_REQ);
  // The refusal keeps the offer. The tap must bring it back instead of asking for the kinds of the
  // round, which would skip the answer.
  EXPECT_TRUE(game.tapRound(2));
  ASSERT_TRUE(UI_HasPageLayer(kBlessing));
  EXPECT_TRUE(game.tap(kBlessing, "Leave"));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(ROUGE_CONFIRM_ENTRY_REQ).id(), ENTRY_CANCEL);
  // The record confirms that the answer was taken. From then on the same tap asks for the next
  // choice.
  game.deliverRecord();
  EXPECT_TRUE(game.tapRound(2));
  EXPECT_FALSE(UI_HasPageLayer(kBlessing));
  EXPECT_TRUE(game.wasSent(ROUGE_FIGHT_OPEN_ROUND_CHOOSE_REQ));
}

// The next message of the server may be lost, or arrive before the player has answered.
TEST(DungeonRun, AnOfferCanBeAnsweredExactlyOnce) {
  Dungeon game;
  game.open();
  game.offerEntry(ENTRY_TYPE_STAR, 7);
  // No answer from the server follows. The offer still counts as answered, or the player could
  // send a second answer.
  EXPECT_TRUE(game.tap(kBlessing, "Leave"));
  EXPECT_TRUE(game.tapRound(2));
  EXPECT_FALSE(UI_HasPageLayer(kBlessing));
  EXPECT_TRUE(game.wasSent(ROUGE_FIGHT_OPEN_ROUND_CHOOSE_REQ));
  game.offerKinds({1, 5, 6});
  // Drops the earlier ENTRY_CANCEL, so that the last check can see only the answer to the second
  // offer.
  game.forgetSent();
  game.offerEntry(ENTRY_TYPE_STAR, 8);
  // The record arrives while the second offer is open. It must not remove the offer, because the
  // player hasn't answered yet.
  game.record.set_round(3);
  game.deliverRecord();
  EXPECT_TRUE(game.tap(kBlessing, "Take"));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(ROUGE_CONFIRM_ENTRY_REQ).id(), ENTRY_CONFIRMED);
}

TEST(DungeonRun, AnOpenPageShowsNewCoinsAndReloadsOutdatedData) {
  Dungeon game;
  game.open();
  // The coins are an item of the account and not a field of the record, so the page has to react
  // to Items_Changed.
  GetAccountData().UpdateProItemData(ROGUELIKE_ITEM_ID, 12);
  Items_Changed();
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName(kPage), "Coins").getString(), "12");
  Outdated();
  EXPECT_TRUE(game.wasSent(ROUGE_DUNGEON_REFRESH_REQ)) << "the connection was lost, so the record may be old";
}

TEST(DungeonRun, OnlyTheTroopsAndHeroesOfTheRunFight) {
  Dungeon game;
  // These 5000 soldiers belong to the city. They would show up as a second entry in the troops of
  // the march.
  GetAccountData().GetTroopInfo().AddCityTroops(9, 5000);
  // Three star signs fill the slots, so tapping the offered star must leave the choice open. The
  // second option, kind 5, then leads to the page that sends the army.
  for (const int sign : {1, 2, 3}) game.record.add_starsigns(sign);
  game.open();
  game.offerKinds({ENTRY_TYPE_STAR, 5, 1});
  EXPECT_TRUE(game.tapOption(1));
  EXPECT_TRUE(game.shown("Choice")) << "there is no slot for a fourth star sign";
  EXPECT_TRUE(game.tapOption(2));
  EXPECT_TRUE(game.tap(kSend, "QuickTroops"));
  EXPECT_TRUE(game.tap(kSend, "QuickHeroes"));
  EXPECT_TRUE(game.tap(kSend, "Send"));
  const auto march = game.sent<protocol::MarchReqInfo>(MARCH_REQ);
  EXPECT_EQ(march.sendtype(), kSendTypes + SEND_TYPE_ROUGE_LIKE);
  // The march carries the kind that was chosen, 5, and not its place, 2.
  EXPECT_EQ(march.param(), 5);
  ASSERT_EQ(march.troops_size(), 1);
  EXPECT_EQ(march.troops(0).armytype(), 1);
  EXPECT_EQ(march.troops(0).armycount(), 300);
  EXPECT_EQ(march.heroid(), 3);

  // Without soldiers in the run, the choice must not lead to the page that sends an army, even
  // though the city has 5000.
  game.record.clear_armylist();
  game.deliverRecord();
  game.offerKinds({1, 5, 6});
  EXPECT_TRUE(game.tapOption(1));
  EXPECT_FALSE(UI_HasPageLayer(kSend)) << "soldiers of the city can't fight in the dungeon";
}

// The pages of the run stay open for the replay of a battle that was just started, and of one in a report. If the player has
// only opened the page that sends the army, they close with all other pages.
TEST(DungeonRun, ThePagesStayOpenOnlyForAReplay) {
  enum { kNone, kFight, kReport };
  for (const int replay : {kNone, kFight, kReport}) {
    // Each case gets a new game, so a replay in one can't keep the pages of the next open.
    Dungeon game;
    game.open();
    game.offerKinds({1, 5, 6});
    EXPECT_TRUE(game.tapOption(1));
    if (replay == kFight) {
      protocol::CommonFightReport report;
      report.mutable_reportinfo()->set_totallast(1000);
      game.deliver(ROUGE_FAKE_FIGHT_REPORT_ACK, report);
    }
    if (replay == kReport) {
      wildPVPFight_FAKE_MAIL_FIGHT_REPORT_REQ({.mailID = 7});
      protocol::FakeMailFightReport mail;
      mail.mutable_report()->set_totallast(1000);
      game.deliver(GET_FAKE_MAIL_FIGHT_REPORT_ACK, mail);
    }
    // The pages of the run survive this call only if a replay has been announced before it.
    UI_CloseAllPageLayerByZOrder();
    EXPECT_EQ(UI_HasPageLayer(kPage), replay != kNone);
  }
}

TEST(DungeonRun, RedDotsShowNewTroopsAndEquipmentOnly) {
  Dungeon game;
  protocol::RougeEquips& sword = *game.record.add_equips();
  sword.set_equipid(101);
  game.open();
  // The heroes change places and the sword is put on. Nothing is new in either case, so a
  // comparison by position or of whole entries would light the dots wrongly.
  std::swap(*game.record.mutable_herose()->mutable_list(0), *game.record.mutable_herose()->mutable_list(1));
  sword.set_isequiped(1);
  game.deliverRecord();
  EXPECT_FALSE(game.shown("RedHeroes"));
  EXPECT_FALSE(game.shown("RedEquipment"));
  // One more soldier, 301 instead of 300, and an equipment id that wasn't there before are real
  // news.
  game.record.mutable_armylist(0)->set_armycount(301);
  game.record.add_equips()->set_equipid(102);
  game.deliverRecord();
  EXPECT_TRUE(game.shown("RedHeroes"));
  EXPECT_TRUE(game.shown("RedEquipment"));
  // Visiting the page of the heroes marks its news as seen, so its dot is gone after the return.
  EXPECT_TRUE(game.tap(kPage, "Heroes"));
  EXPECT_TRUE(game.tap("UI/Event_RoguelikeHero", "Close"));
  EXPECT_FALSE(game.shown("RedHeroes"));
}

TEST(DungeonRun, ABoughtBonusIsNotOfferedAgain) {
  Dungeon game;
  // One bonus can be bought, which makes the dialog appear along with the offered kinds.
  game.record.set_tempbufftimes(1);
  game.open();
  EXPECT_TRUE(game.tapRound(2));
  game.offerKinds({1, 5, 6});
  game.run(0.5);
  EXPECT_TRUE(game.tap(kDialog, "Right"));
  EXPECT_TRUE(game.wasSent(ROUGE_DUNGEON_BUY_TEMP_BUFF_REQ));
  // The award is the only news of the purchase. The record isn't sent again and still says 1, so
  // the page has to note by itself that the bonus is used up.
  protocol::NewAwardAck award;
  award.set_awardtype(AWARD_TYPE_TEMP_BUFF);
  game.deliver(ROUGE_GET_NEW_AWARD_NTF, award);
  game.run(2);
  EXPECT_TRUE(game.tap(kPage, "Later"));
  EXPECT_TRUE(game.tapRound(2));
  game.run(0.5);
  EXPECT_FALSE(UI_HasPageLayer(kDialog));
}

TEST(DungeonRun, EndsWithTheLastRoundOrTheLastDefeat) {
  Dungeon game;
  game.open();
  // The third defeat reaches the limit of 3 and ends the run. The round can still be tapped but
  // sends nothing.
  game.record.set_losepoint(3);
  game.deliverRecord();
  EXPECT_TRUE(Event_RoguelikeMain_IsFailure());
  EXPECT_TRUE(game.tapRound(2));
  EXPECT_FALSE(game.wasSent(ROUGE_FIGHT_OPEN_ROUND_CHOOSE_REQ));
  // Two defeats are below the limit again, and round 37 is one past the last of 36, which means
  // that the run is won.
  game.record.set_losepoint(2);
  game.record.set_round(37);
  game.deliverRecord();
  EXPECT_TRUE(game.tap(kPage, "WonClose"));
  game.run(0.5);
  EXPECT_TRUE(game.tap(kDialog, "Middle"));
  EXPECT_FALSE(UI_HasPageLayer(kPage));
  // Round 0 means that no run is left after the page has closed.
  EXPECT_EQ(Event_RoguelikeMain_GetCurRound(), 0);
}

// A duplicate list of heroes can arrive after the run has started. It must not open the page again, because the player
// couldn't close it.
TEST(DungeonRun, StartsOnceAfterChoosingAHeroAndAGod) {
  constexpr char kStart[] = "UI/Event_RoguelikeStart";
  Dungeon game;
  // With this status the run hasn't begun. Opening it asks for the heroes and gods to choose from.
  game.record.set_status(RSTATUE_CHOSE_HEROS);
  game.open();
  EXPECT_TRUE(game.wasSent(ROUGE_GET_NEWFIGHT_CHOOSE_LIST_REQ));
  protocol::RougeNewFightChooseInfo offer;
  *offer.mutable_herose()->add_list() = MakeHero(4);
  *offer.mutable_herose()->add_list() = MakeHero(6);
  // The offer has two heroes and two gods, so slot Hero3 has nothing to select. Slot God2 holds
  // the god with id 3, which tells the place apart from the id in the request.
  for (const int god : {1, 3}) offer.add_godofbuffid(god);
  game.deliver(ROUGE_NEWFIGHT_CHOOSE_NTF, offer);
  // Every slot has a button of the same name, so the slot is looked up first and the button within
  // it.
  const auto choose = [&](const char* slot) {
    return zgame::Screen_Tap(UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kStart), slot), "Select"));
  };
  EXPECT_FALSE(choose("Hero3"));
  EXPECT_TRUE(choose("Hero2"));
  EXPECT_TRUE(game.tap(kStart, "Ok"));
  EXPECT_FALSE(game.wasSent(ROUGE_CHOOSE_HERO_REQ)) << "no god is chosen yet";
  EXPECT_TRUE(choose("God2"));
  game.run(0.5);
  game.tap(kStart, "Ok");
  const auto choice = game.sent<protocol::ChoseHeroInfo>(ROUGE_CHOOSE_HERO_REQ);
  EXPECT_EQ(choice.heroid(), 6);
  EXPECT_EQ(choice.godofbuffid(), 3);
  // The duplicate comes between the choice and the record that starts the run. The record must
  // close the page all the same.
  game.deliver(ROUGE_NEWFIGHT_CHOOSE_NTF, offer);
  game.record.set_status(0);
  game.deliverRecord();
  EXPECT_FALSE(UI_HasPageLayer(kStart));
  // This one comes after the start. The status of the run, which is now 0, has to keep the page
  // closed.
  game.deliver(ROUGE_NEWFIGHT_CHOOSE_NTF, offer);
  EXPECT_FALSE(UI_HasPageLayer(kStart));
}
