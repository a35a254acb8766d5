/*
 * Plays the opening battles, the plot scene and the god selection in a simulated game and checks
 * where each of them leads. OpeningMap enters the opening state and builds the global scripts; the
 * tests then read these scripts, start them and advance frames, or run single commands by hand.
 * Server messages are delivered directly, so a test decides when an answer comes and whether it is
 * a refusal. A wait command returns false from Run() while it is still waiting, which is how the
 * tests tell a pending choice from a finished one.
 */
#include "Cinematic/Opening.h"

#include "Cinematic/GodSelection.h"
#include "Cinematic/Plot.h"
#include "Cinematic/Skip.h"
#include "Cinematic/Story.h"
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/God.h"
#include "Enum/Login.h"
#include "UISystem/UIManager.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "host/calls.h"
#include "protobuf/hero.pb.h"
#include "protobuf/login.pb.h"
#include "support/City.h"
#include "support/Scenes.h"

using namespace cinematic;

namespace {
constexpr char kGods[] = "UI/UserOption_Faith", kStory[] = "UI/Plot_Scene_1", kNext[] = "UI/Plot_Scene_text";

// Compares whole notes, so a sound that is logged with another ending isn't counted. A result of 1
// also shows that the sound wasn't started twice.
int Notes(std::string_view note) { return static_cast<int>(std::ranges::count(zgame::Notes(), note)); }

// The base class enters the opening state before the constructor body builds the scripts. The
// scripts are globals, so they can't be used before an OpeningMap exists.
struct OpeningMap : Game {
  OpeningMap() : Game(enGameState_BeginMap) {
    Init_Begin_Scripts();
    Init_Plot_Scripts();
  }
};
int State() { return GetGameLogicManager().GetCurrentStateType(); }
}  // namespace

TEST(Opening, EachFightStartsTheNext) {
  OpeningMap game;
  const struct {
    Script fight;
    size_t steps;
    Script next;
  } fights[] = {{g_script_begin_firstFight, 48, g_script_begin_secondFight},
                {g_script_begin_secondFight, 63, g_script_begin_thirdFight},
                {g_script_begin_thirdFight, 14, g_script_begin_fourthFight},
                {g_script_begin_fourthFight, 54, nullptr}};
  for (const auto& [fight, steps, next] : fights) {
    ASSERT_TRUE(fight);
    EXPECT_EQ(fight->size(), steps);
    // The result is null if the last command has another type. The fourth fight relies on this: it
    // has no successor, and its row expects nullptr.
    const auto* chain = fight->back().as<SetNextScript>();
    EXPECT_EQ(chain ? chain->nextScript : nullptr, next);
  }
  EXPECT_EQ(g_script_begin_fourthFight->back().cmd(), Cinematic_CMD_EnterLoading);
  // Once the scripts are cleared, a start has to report failure instead of running an empty
  // script.
  Clear_Begin_Scripts();
  EXPECT_FALSE(Run_Begin_FirstFight());
}

TEST(Opening, EndsWhenSkippedAtAnyStepAndByItself) {
  std::vector<Command> battle;
  // Declared outside the block because the scripts must outlive the OpeningMap that built them.
  Script story;
  {
    OpeningMap game;
    // Joins the four fights into one long script, so that a skip is tried at each step of the
    // whole battle. With the sizes from the test above, this gives 47 + 62 + 13 + 54 = 176
    // commands. A remaining SetNextScript would replace the joined script with the original second
    // fight.
    for (const Script& fight : {g_script_begin_firstFight, g_script_begin_secondFight, g_script_begin_thirdFight})
      battle.insert(battle.end(), fight->begin(), fight->end() - 1);  // without the command that starts the next fight
    battle.insert(battle.end(), g_script_begin_fourthFight->begin(), g_script_begin_fourthFight->end());
    story = g_script_Plot_first;
  }
  ExpectSceneEnds(enGameState_BeginMap, MakeScript(battle), Cinematic_func_Begin_SetIsSkipCinematic);
  ExpectSceneEnds(enGameState_BeginMap, story, Cinematic_func_Plot_SetIsSkipCinematic);
}

// The switch from the server is read when the battle ends. If it is open, the story page appears
// and the opening state stays; if it is closed, the game leaves the state at once.
TEST(Opening, TheServerDecidesWhetherTheStoryFollows) {
  for (const bool story : {true, false}) {
    OpeningMap game;
    protocol::ClientSwitchNtf switches;
    switches.add_switchinfo()->set_switchkey(CLIENT_SWITCH_PLAY_ANIMATION);
    switches.mutable_switchinfo(0)->set_switchvalue(story ? CLIENT_SWITCH_VALUE_OPEN : CLIENT_SWITCH_VALUE_CLOSE);
    game.deliver(SYNC_CLIENT_SWITCH_NTF, switches);
    ASSERT_TRUE(Run_Begin_FirstFight());
    game.frames(2);
    // Skipping after two frames reaches the end of the battle without playing it. The next five
    // frames give the following scene time to start.
    Cinematic_func_Begin_SetIsSkipCinematic(true);
    game.frames(5);
    EXPECT_EQ(UI_HasPageLayer(kStory), story);
    EXPECT_EQ(State() == enGameState_BeginMap, story);
    // With the switch closed the opening is already over, so there is no skip button left to tap.
    if (!story) continue;
    ASSERT_TRUE(game.tap("UI/Beginmap_skip", "Skip"));
    game.frames(3);
    EXPECT_NE(State(), enGameState_BeginMap);
    EXPECT_FALSE(UI_HasPageLayer(kStory));
  }
}

TEST(Plot, WaitsForATapAfterEachLine) {
  OpeningMap game;
  Cinematic_StartScript(g_script_Plot_first);
  const auto isShown = [](const char* line) { return UI_GetNode(UI_GetPageLayerByName(kStory), line).isVisible(); };
  const auto hasArrow = [] { return UI_GetNode(UI_GetPageLayerByName(kNext), "Arrow").isVisible(); };
  // Five seconds later the timeline still stands at frame 60, with the first line visible and the
  // second hidden. Only the tap below lets it go on.
  game.run(5);
  EXPECT_EQ(g_currentPlayingActionTimeLine.getCurrentFrame(), 60);
  EXPECT_TRUE(isShown("LC_TUT_Story_Chapter1_1"));
  EXPECT_FALSE(isShown("LC_TUT_Story_Chapter1_2"));
  EXPECT_FALSE(IsPlotEnded{}.Run());
  EXPECT_EQ(Notes("playMusic BGM_Night.mp3 loop"), 1);

  ASSERT_TRUE(game.tap(kNext, "Next"));
  // The arrow disappears with the tap and returns when the next line is there, which tells the
  // player when a tap is expected.
  EXPECT_FALSE(hasArrow());
  game.run(2);
  EXPECT_TRUE(isShown("LC_TUT_Story_Chapter1_2"));
  EXPECT_TRUE(hasArrow());

  // The first line was tapped away above, so these 18 taps bring the total to 19. The last one
  // ends the plot, and the state must change within 5 seconds.
  for (int line = 2; line <= 19; ++line) {
    ASSERT_TRUE(game.tap(kNext, "Next")) << line;
    game.run(1.5);
  }
  EXPECT_EQ(Notes("playEffect Sfx_Cinema_5.ogg loop"), 1);
  EXPECT_TRUE(game.until([] { return State() != enGameState_BeginMap; }, 5));
}

TEST(GodSelection, PlayersBrowseTheGodsAndChooseOne) {
  OpeningMap game;
  protocol::TempleInfo temple;
  // Indexed by god id minus 1: god 1 is normal, god 2 is recommended and god 3 is the most
  // powerful. The array needs one entry for each id up to enGodCount, or the loop would read past
  // its end.
  const int statuses[] = {GOD_STATUS_NORMAL, GOD_STATUS_RECOMMEND, GOD_STATUS_MAXPOER};
  for (int god = 1; god <= enGodCount; ++god) {
    temple.add_list()->set_godid(god);
    temple.mutable_list(god - 1)->set_status(statuses[god - 1]);
  }
  game.deliver(TEMPLE_INFO_NTF, temple);
  const auto shown = [] { return UI_GetImageView(UI_GetPageLayerByName(kGods), "Card").getTexture(); };
  const auto isRecommended = [] { return UI_GetNode(UI_GetPageLayerByName(kGods), "Recommended").isVisible(); };
  ASSERT_TRUE(OpenSelectGod{}.Run());
  EXPECT_EQ(shown(), "ui_godcard_2.png");
  EXPECT_TRUE(isRecommended());
  // God 3 is skipped in both directions, so each tap switches between the other two. Starting at
  // god 2, the cards are 1, 2, 1 and 2. The last tap is back at god 2, which is why the request
  // below must carry id 2.
  for (const char* arrow : {"Next", "Next", "Previous", "Previous"}) {
    const bool wasAres = isRecommended();
    ASSERT_TRUE(game.tap(kGods, arrow));
    EXPECT_EQ(shown(), wasAres ? "ui_godcard_1.png" : "ui_godcard_2.png") << "the most powerful god is skipped";
    EXPECT_EQ(isRecommended(), !wasAres);
  }
  ASSERT_TRUE(game.tap(kGods, "Ok"));
  EXPECT_EQ(game.sent<protocol::FaithInfoReq>(SET_FAITH_REQ).id(), 2);

  protocol::CommonAckInfo answer;
  answer.set_api(SET_FAITH_REQ);
  // A code other than 0 is a refusal: the page stays open for another choice, and the script keeps
  // waiting.
  answer.set_code(9);
  game.deliver(COMMON_ACK, answer);
  EXPECT_TRUE(UI_HasPageLayer(kGods));
  EXPECT_FALSE(WaitingSelectGod{}.Run());
  // The refusal already ended the pending choice. A success without a new request must therefore
  // change nothing.
  answer.set_code(0);
  game.deliver(COMMON_ACK, answer);
  EXPECT_FALSE(WaitingSelectGod{}.Run()) << "no choice was pending";
  // Closes the message of the refusal, so that the player can tap Ok again and send a second
  // request.
  UI_ClosePageLayerByName("UI/ui_messageBox");
  ASSERT_TRUE(game.tap(kGods, "Ok"));
  game.deliver(COMMON_ACK, answer);
  EXPECT_FALSE(UI_HasPageLayer(kGods));
  EXPECT_TRUE(WaitingSelectGod{}.Run());
}

TEST(GodSelection, ALostResponseDoesntBlockTheOpening) {
  OpeningMap game;
  OpenSelectGod{}.Run();
  ASSERT_TRUE(game.tap(kGods, "Ok"));
  protocol::TempleInfo temple;
  // The temple info now names a god, so the refusal that follows no longer holds up the opening.
  // In the test above the temple info had no id, and the same code 9 kept the script waiting.
  temple.set_id(1);
  game.deliver(TEMPLE_INFO_NTF, temple);
  protocol::CommonAckInfo refused;
  refused.set_api(SET_FAITH_REQ);
  refused.set_code(9);
  game.deliver(COMMON_ACK, refused);
  EXPECT_TRUE(WaitingSelectGod{}.Run());
}

// The external page for the player's options uses the same layout.
TEST(GodSelection, ExternalPagesCanChangeTheGodOfACity) {
  City game;
  GetAccountData().SetIntParam(Account::GodID, enGodAres);
  UI_CreatePageLayerByFileName(kGods);
  protocol::CommonAckInfo answer;
  answer.set_api(SET_FAITH_REQ);
  // The refusal comes first because it leaves the page open for the second pass. The success with
  // code 0 then closes it. The waiting page must be gone after both answers.
  for (const int refusal : {9, 0}) {
    WaitingConnnect_Start();
    Packet_Full(SET_FAITH_REQ, protocol::FaithInfoReq());
    answer.set_code(refusal);
    game.deliver(COMMON_ACK, answer);
    EXPECT_EQ(UI_HasPageLayer(kGods), refusal != 0);
    EXPECT_EQ(UI_HasPageLayer("UI/ui_messageBox"), refusal != 0);
    EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
    UI_ClosePageLayerByName("UI/ui_messageBox");
  }
}

TEST(GodSelection, OpensWithTheRecommendedOrTheLastShownGod) {
  // A recommendation of 0 means that there is none, so the page starts with god 1. The second pass
  // expects god 3, so the god shown last in the first pass must not survive into a new game.
  for (const int recommended : {0, 3}) {
    OpeningMap game;
    GetAccountData().SetIntParam(Account::RecommendID, recommended);
    const auto shown = [] { return UI_GetImageView(UI_GetPageLayerByName(kGods), "Card").getTexture(); };
    OpenSelectGod{}.Run();
    EXPECT_EQ(shown(), recommended ? "ui_godcard_3.png" : "ui_godcard_1.png");
    game.tap(kGods, "Previous");
    // Read before the page closes, because shown() looks at the open page.
    const std::string last = shown();
    UI_ClosePageLayerByName(kGods);
    OpenSelectGod{}.Run();
    EXPECT_EQ(shown(), last);
  }
}
