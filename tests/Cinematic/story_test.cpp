/*
 * Checks the story pages, the dialogue, the player's name and the questions that interrupt a
 * scene. Opening loads the English texts and moves a city into the opening state, so the tests can
 * compare the sentences that players read. Most tests run single commands and look at the
 * resulting page, while the others start whole scripts. ShowStoryAnim and IsActionTimelineEnd
 * belong together: the second one waits for the page that the first one requested last.
 */
#include "Cinematic/Story.h"
#include "Cinematic/Dialogue.h"
#include "Cinematic/GodSelection.h"
#include "Cinematic/Naming.h"
#include "Cinematic/Opening.h"
#include "Cinematic/Skip.h"
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Login.h"
#include "UISystem/UIManager.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "host/ZGUtils.h"
#include "protobuf/march3.pb.h"
#include "support/City.h"
#include "support/Scenes.h"

using namespace cinematic;

namespace {
constexpr char kDialogue[] = "UI/Beginmap_Dialog";

// Returns the visible lines in one half of the dialogue.
std::vector<std::string> Lines(Control half) {
  std::vector<std::string> lines;
  const Node place = UI_GetNode(UI_GetPageLayerByName(kDialogue), half);
  // Bubbles are numbered from 1, and the first missing number ends the loop. A hidden bubble is
  // left out but doesn't end it, so the layout may have any number of bubbles.
  for (int i = 1; const Node bubble = UI_Find(place, "Bubble" + std::to_string(i)); ++i)
    if (bubble.isShown()) lines.push_back(UI_GetText(bubble, "Text").getString());
  return lines;
}
using Texts = std::vector<std::string>;

// The texts are needed because a key without its text couldn't show whether names are inserted
// correctly.
struct Opening : City {
  Opening() {
    GetDataManager().LoadDataFile(DataFileText, "text_en.bin", zgame::enDataKeyType_text, DataFileNull);
    GetGameLogicManager().PutInState(enGameState_BeginMap);
  }
};
}  // namespace

TEST(Story, PagesShowTheirTextsAndEndWithTheirTimeline) {
  Opening game;
  // Must be set before the page opens, because the name becomes part of its first line.
  GetAccountData().SetStringParam(Account::Name, "Kora");
  EXPECT_FALSE(IsActionTimelineEnd{}.Run()) << "no page was requested yet";
  ASSERT_TRUE(ShowStoryAnim{"Plot_Scene_1"}.Run());
  const Page page = UI_GetPageLayerByName("UI/Plot_Scene_1");
  EXPECT_EQ(UI_GetText(page, "LC_TUT_Story_Chapter1_1").getString(), "Kora! You should be dead.");
  EXPECT_EQ(UI_GetText(page, "LC_TUT_Story_Chapter1_2").getString(), "So should you, old man. Who are you?");
  EXPECT_TRUE(page.findByTag(kStoryNotice));

  // The end now refers to this page and no longer to the first one. It isn't reached at once, but
  // within 4 seconds.
  ASSERT_TRUE(ShowStoryAnim{"Beginmap_Thermopylae"}.Run());
  EXPECT_FALSE(IsActionTimelineEnd{}.Run());
  game.run(4);
  EXPECT_TRUE(IsActionTimelineEnd{}.Run());
}

TEST(Story, MissingPagesAreSkipped) {
  Opening game;
  // The page can't start a timeline. IsActionTimelineEnd must pass nevertheless, or the script
  // would hang before EnterLoading.
  const Script script = MakeScript({ShowStoryAnim{"Nowhere"}, IsActionTimelineEnd{}, EnterLoading{}});
  Cinematic_StartScript(script);
  game.run(2);
  EXPECT_NE(GetGameLogicManager().GetCurrentStateType(), enGameState_BeginMap);
  game.expectFault("Nowhere");
}

TEST(Dialogue, KeepsEarlierLinesOfASpeakerUntilTheHalfIsFull) {
  Opening game;
  const auto says = [](int speaker, int half, const char* text, bool clear = false) {
    // The extra parentheses keep the commas of the initializer from splitting the macro's
    // argument.
    EXPECT_TRUE((ShowDialog{.uid = speaker, .pos = half, .clear = clear, .text = text}.Run()));
  };
  says(1, 0, "a");
  says(1, 0, "b");
  says(2, 1, "x");
  EXPECT_EQ(Lines("Upper"), (Texts{"a", "b"}));
  EXPECT_EQ(Lines("Lower"), Texts{"x"});
  says(1, 0, "c");
  // Each half holds three lines. After a, b and c there is no room for d, so the half is emptied
  // and d stands alone.
  says(1, 0, "d");
  EXPECT_EQ(Lines("Upper"), Texts{"d"}) << "the half was full";
  // The same speaker and a free bubble would keep x, but the clear flag removes it first.
  says(2, 1, "y", true);
  EXPECT_EQ(Lines("Lower"), Texts{"y"});
  // Another speaker takes over the half, so y disappears although there was room for z.
  says(3, 1, "z");
  EXPECT_EQ(Lines("Lower"), Texts{"z"});

  EXPECT_FALSE(WaitingDialogSkip{}.Run());
  game.tap(kDialogue, "Next");
  EXPECT_TRUE(WaitingDialogSkip{}.Run());
  // A new line starts a new wait, so the tap on the earlier line doesn't count for it. The checks
  // at 4.9 and 5.1 seconds enclose the limit.
  says(3, 1, "w");
  game.run(4.9);
  EXPECT_FALSE(WaitingDialogSkip{}.Run());
  game.run(0.2);
  EXPECT_TRUE(WaitingDialogSkip{}.Run()) << "the line times out after 5 s";
}

TEST(Naming, UsesTheNameThatTheServerAccepted) {
  // The text has the placeholder twice, and the accepted name contains it too. Each placeholder
  // must be replaced once, without searching the inserted name again; otherwise the name would be
  // inserted into itself.
  const ShowDialog line{.uid = 1, .name = "LC_TUT_Player", .isPlayer = true, .text = "I am %1, I say: %1!"};
  const auto speaker = [] { return UI_GetText(UI_GetNode(UI_GetPageLayerByName(kDialogue), "Upper"), "Name").getString(); };
  {
    Opening game;
    // A name from earlier must not answer the new question, so the wait below still has to return
    // false.
    Cinematic_func_Begin_SetInputNameSuc("Old");
    OpenInputName{}.Run();
    EXPECT_FALSE(WaitingNameReq{}.Run());
    protocol::RenameReqInfo accepted;
    accepted.set_optype(MODIFY_NAME);
    accepted.set_newname("%1 Kora");
    game.deliver(RENAME_ACK, accepted);
    EXPECT_TRUE(WaitingNameReq{}.Run());
    line.Run();
    EXPECT_EQ(speaker(), "%1 Kora");
    EXPECT_EQ(Lines("Upper"), Texts{"I am %1 Kora, I say: %1 Kora!"});
  }
  // A second game, started after the first one has ended. With this device setting no page asks
  // for a name, the wait passes at once and a fixed name is used.
  Opening game;
  zgame::Device().title = 1;
  OpenInputName{}.Run();
  EXPECT_FALSE(UI_HasPageLayer("UI/Rename"));
  EXPECT_TRUE(WaitingNameReq{}.Run());
  EXPECT_EQ(Cinematic_GetPlayerName(), "Varnian");
}

// The game is in the background for ten minutes, so no frame runs.
TEST(Story, NameAndGodSelectionHaveNoTimeout) {
  // Each row has the command that asks, the command that waits for the answer, and the page that
  // must still be open afterwards.
  const struct {
    Command opens, waits;
    const char* page;
  } kQuestions[] = {{OpenInputName{}, WaitingNameReq{}, "UI/Rename"},
                    {OpenSelectGod{}, WaitingSelectGod{}, "UI/UserOption_Faith"}};
  for (const auto& [opens, waits, page] : kQuestions) {
    Opening game;
    Cinematic_StartScript(MakeScript({opens, waits, EnterLoading{}}));
    game.frames(3);
    // One single frame that lasts 600 seconds. A timeout measured in game time would end the wait
    // here.
    game.frames(1, 600);
    game.frames(3);
    EXPECT_TRUE(UI_HasPageLayer(page));
    // The script must still stand at its wait and not have moved on to EnterLoading.
    EXPECT_EQ(Cinematic_GetCommand()->cmd(), waits.cmd()) << page;
  }
}

TEST(Story, CanBeSkippedAtEveryStep) {
  // The script mixes waits for a timeline, for a tap and for the server, so a skip has to get past
  // each kind.
  ExpectSceneEnds(enGameState_BeginMap,
                  MakeScript({ShowStoryAnim{"Beginmap_gobattle"}, IsActionTimelineEnd{},
                              ClosePage{"UI/Beginmap_gobattle", EUICloseAction_FadeOut, 1.4}, ShowSkipButton{},
                              ShowDialog{.uid = 1, .text = "LC_TUT_guide_Cinematic_1_4"}, WaitingDialogSkip{},
                              OpenInputName{}, WaitingNameReq{}, EnterLoading{}}),
                  Cinematic_func_Begin_SetIsSkipCinematic);
}
