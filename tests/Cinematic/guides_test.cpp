/*
 * Checks the guides that lead new players through the game, from the table of scripts to the rules
 * for starting, interrupting, resuming and ending them. Many tests write a short guide with
 * GuideWriter, put it into the table under a number and start it. They then act as the player and
 * the server: they tap, open pages, let time pass and confirm finished guides. Whether the screen
 * is locked is seen from a control that the guide doesn't point at. Later tests cover the choice
 * of the guide and the hints that appear without one.
 */
#include <numeric>

#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/GuideTable.h"
#include "Cinematic/GuideTriggers.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/GuideWriter.h"
#include "Cinematic/Waits.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/Loading.h"
#include "Enum/MenuBar.h"
#include "ProgManager/Queues.h"
#include "UISystem/Attention.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/Jump.h"
#include "core/Session.h"
#include "gamestate/Load.h"
#include "gamestate/MainCityState.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "outside/BuildingFunc.h"
#include "outside/MainMenuBar.h"
#include "protobuf/account2.pb.h"
#include "support/City.h"

using namespace cinematic;

// A global script that NewGame_AttackFirstTaskEnemy fills, so a test that calls it has to put the
// old contents back.
extern Script g_script_begin_guideScript_1;
void NewGame_AttackFirstTaskEnemy();

namespace {
constexpr char kBar[] = "UI/ui_mainmenubar", kLock[] = "UI/ui_guide_FocusLock";
constexpr char kTip[] = "UI/ui_guide_TipBox", kHint[] = "UI/ui_guide_Focus";
const GuideControl kBag{kBar, {MenuBar::kBag}};

// A city with the menu bar open and the script table filled. The table has to be filled before
// play, which replaces one of its entries.
struct Guided : City {
  Guided(std::initializer_list<CityBuilding> buildings = {{MainCity_Type_Senate, 1}}) : City(buildings) {
    MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
    Init_All_Cinematic_Function();
  }
  // Starts a guide that has only these steps.
  void play(std::function<void(GuideWriter&)> write, int guide = 19) {
    GuideWriter writer;
    write(writer);
    (*g_Guide_Func_ID_tableScriptFuncID)[guide] = writer.end();
    // A failed ASSERT leaves play but not the test that called it, so the test goes on without its
    // guide.
    ASSERT_TRUE(Cinematic_Guide_Start(guide));
    // Gives the script a few frames to reach its first step that waits for something.
    frames(3);
  }
  // Plays the server's reply to a finished guide. Until it arrives, the guide still counts as
  // under way.
  void confirm(int guide) {
    protocol::PlayerGuide saved;
    saved.set_guideid(guide);
    deliver(SAVE_PLAYER_GUIDE_ACK, saved);
  }
  static Node bag() { return UI_GetNode(UI_GetPageLayerByName(kBar), MenuBar::kBag); }
  // Asks whether a tap would reach the switch, without tapping it. No guide here points at the
  // switch, so false means that the screen is locked.
  static bool tapsSwitch() { return zgame::Screen_CanTap(UI_GetNode(UI_GetPageLayerByName(kBar), MenuBar::kSwitch)); }
};
}  // namespace

// If this fails after a change of a page, a guide still needs the missing control.
TEST(Guides, PointAtExistingControls) {
  City game;
  Init_All_Cinematic_Function();
  // Changes with the number of guides, so a guide that drops out of the table by mistake is
  // noticed.
  EXPECT_EQ(g_Guide_Func_ID_tableScriptFuncID->size(), 48u);
  for (const auto& [guide, script] : *g_Guide_Func_ID_tableScriptFuncID) {
    for (const Command& step : *script) {
      // An Ask wraps the command that points at the control, so it has to be unwrapped before the
      // checks below.
      const auto* ask = step.as<Ask>();
      const Command& command = ask ? ask->points : step;
      const GuideControl* control = nullptr;
      if (const auto* focus = command.as<FocusPageControl>()) control = &focus->control;
      if (const auto* focus = command.as<FocusListControl>()) control = &focus->control;
      if (!control || control->page == "UI/Chat_Main") continue;  // this page consists of several layouts
      const Page page = UI_CreatePageLayer(control->page);
      Node found = page;
      // The path leads from the page down through nested nodes, one tag per level.
      for (const int tag : control->path) found = UI_Find(found, tag);
      EXPECT_TRUE(found) << "guide " << guide << ": " << control->page << " doesn't have the control " << control->tag();
      // A negative row means that the control isn't part of a list.
      if (control->row < 0) continue;
      // The row is taken by value because the loop walks down from it.
      const auto hasRow = [&](Node row) {  // the row templates are children of the page
        for (const int tag : control->inRow) row = UI_Find(row, tag);
        return bool(row);
      };
      // A page can have several templates, so it is enough that one of them holds the control.
      EXPECT_TRUE(std::ranges::any_of(page.getChildren(), hasRow))
          << "guide " << guide << ": the rows of " << control->page << " don't have the control " << control->tag();
    }
  }
}

// The server chooses the page that sends armies.
TEST(Guides, SendArmiesFromThePageInUse) {
  Script& script = g_script_begin_guideScript_1;
  std::string& page = Cinematic_Alter_PageName_List[SEND_SOLDIER_PAGE];
  // The script and the page name are global. Both are emptied or replaced here and restored at the
  // end, as later tests would otherwise send armies from this page.
  const Script kept = std::exchange(script, {});
  const std::string name = std::exchange(page, "UI/Soldier_Send");
  NewGame_AttackFirstTaskEnemy();
  EXPECT_EQ(script->front().as<WaitingForPageOpen>()->page, "UI/Soldier_Send");
  script = kept;
  page = name;
}

TEST(Guides, LockEverythingButOneControlUntilItIsTapped) {
  Guided game;
  game.play([](GuideWriter& g) { g.tap(kBag); });
  EXPECT_TRUE(game.bag().getChildByTag(kFocusRing));
  EXPECT_FALSE(game.tapsSwitch());
  EXPECT_TRUE(game.tap(kBar, MenuBar::kBag));
  game.frames(3);
  // The tap opened the bag, which would cover the switch. With it closed, the next check depends
  // on the lock alone.
  UI_ClosePageLayerByName("UI/ui_bag");
  EXPECT_TRUE(game.tapsSwitch());
  game.run(11);
  // One request went out earlier and one more within these 11 seconds, as no reply has come.
  EXPECT_EQ(game.count(SAVE_PLAYER_GUIDE_REQ), 2) << "the unconfirmed request is sent again";
  game.confirm(7);
  game.frames(3);
  EXPECT_TRUE(Cinematic_Guide_IsUnderWay(19)) << "the server confirmed another guide";
  game.confirm(19);
  game.frames(3);
  EXPECT_FALSE(Cinematic_Guide_IsUnderWay(19));
  // A confirmed guide is done for good and can't be started a second time.
  EXPECT_FALSE(Cinematic_Guide_Start(19));
}

TEST(Guides, SkipStepsThatAreAlreadyDone) {
  Guided game;
  game.play([](GuideWriter& g) {
    g.onlyIf([] { return false; }, [&] { g.tip({"LC_TUT_Library_2"}); });
    g.onlyIf([] { return true; }, [&] { g.tap(kBag); });
    g.awaitPage("UI/Rename");
  });
  // The ring shows that the first step was skipped and the second is active. The page awaited last
  // isn't open, so the guide can't end early.
  EXPECT_TRUE(game.bag().getChildByTag(kFocusRing));
}

// The player completes the steps while another guide is leading.
TEST(Guides, SkipStepsThatWereDoneDuringAnotherGuide) {
  Guided game;
  static bool hasToBuild;
  // Set apart from the declaration because a static's initializer runs just once, which would
  // leave false behind if the test were repeated. It is static so that the lambda can read it
  // without a capture.
  hasToBuild = true;
  game.play([](GuideWriter& g) { g.onlyIf([] { return hasToBuild; }, [&] { g.tip({"LC_TUT_Library_2"}); }); });
  // Guide 21 takes the lead while 19 still shows its text.
  game.play([](GuideWriter& g) { g.tap(kBag); }, 21);
  hasToBuild = false;
  ASSERT_TRUE(game.tap(kBar, MenuBar::kBag));
  game.frames(3);
  game.confirm(21);
  // With 21 out of the way, 19 resumes. It has to ask its condition again instead of relying on
  // the answer from its start, or the text box would come back.
  game.run(1);
  EXPECT_FALSE(UI_HasPageLayer(kTip));
}

TEST(Guides, EndWhenThePlayerKeepsTappingElsewhere) {
  Guided game;
  // With taps = 3, the guide survives two touches elsewhere and ends with the third.
  game.play([](GuideWriter& g) { g.tap(kBag, {.taps = 3}); });
  for (int touch = 1; touch <= 3; ++touch) {
    EXPECT_TRUE(Gamelogic_IsGuideRunning()) << touch;
    zgame::Screen_TapAt({320, 700});
  }
  EXPECT_FALSE(Gamelogic_IsGuideRunning());
  EXPECT_TRUE(game.tapsSwitch());
  // Finished on this side but not yet confirmed, so it waits in the set to be sent again.
  EXPECT_TRUE(Cinematic_Guide_GetUnFinishGuides().contains(19)) << "the guide is saved as finished";
}

// While a guide points at a control on a page, the back key closes neither the page nor the game.
TEST(Guides, TreatTheBackKeyAsATapElsewhere) {
  Guided game;
  const Page page = UI_CreatePageLayerByFileName("UI/BuildingLvup");
  // Two presses are allowed here: the first leaves the guide running and the second ends it.
  game.play([](GuideWriter& g) { g.tap({"UI/BuildingLvup", {57}}, {.taps = 2}); });
  for (int press = 1; press <= 2; ++press) {
    EXPECT_TRUE(Gamelogic_IsGuideRunning()) << press;
    zgame::Screen_ReleaseKey(zgame::Key_Back);
    EXPECT_FALSE(UI_HasPageLayer("UI/ui_messageBox")) << press;
  }
  EXPECT_FALSE(Gamelogic_IsGuideRunning());
  // The handle would be empty if one of the presses had closed the page.
  EXPECT_TRUE(page);
}

// The control disappears, and comes back without its highlight.
TEST(Guides, UnlockTheScreenWhileTheirControlIsMissing) {
  Guided game;
  game.play([](GuideWriter& g) { g.tap(kBag); });
  game.bag().setVisible(false);
  game.frames(2);
  EXPECT_TRUE(game.tapsSwitch());
  // Without its ring, the returning control looks untouched. The guide has to highlight it and
  // lock the screen anew.
  game.bag().removeChildByTag(kFocusRing);
  game.bag().setVisible(true);
  game.run(1);
  EXPECT_FALSE(game.tapsSwitch());
  Cinematic_Stop();  // as if something else had stopped the script
  game.frames(2);
  EXPECT_TRUE(game.tapsSwitch());
  EXPECT_FALSE(UI_HasPageLayer(kLock));
}

TEST(Guides, UnlockTheScreenWhenAnEventNeverHappens) {
  // A guide can lock the screen with LockScreen or by turning touches off, and both have to give
  // way when the wait takes too long.
  for (const bool locked : {false, true}) {
    Guided game;
    game.play([=](GuideWriter& g) {
      if (locked) g.add(LockScreen{});
      else g.touches(false);
      g.await(Cinematic_WaitingEvent_StarSummonEnd);
    });
    EXPECT_FALSE(game.tapsSwitch()) << locked;
    game.run(10);
    EXPECT_TRUE(game.tapsSwitch()) << locked;
  }
}

// The player taps only after ten minutes, and the guide still continues.
TEST(Guides, WaitForThePlayersTapWithoutTimeout) {
  Guided game;
  game.play([](GuideWriter& g) {
    g.tip({"LC_TUT_Library_2"});
    g.tap(kBag, {.opens = "UI/ui_bag"});
    g.awaitPage("UI/Rename");
  });
  game.frames(600);
  // InitGuide may also return true for the guide that is already running, so only a different ID
  // counts as a failure.
  EXPECT_FALSE(Gamelogic_InitGuide() && Cinematic_Guide_GetCurrRunGuideID() != 19) << "another guide has started";
  ASSERT_TRUE(game.tap(kTip, "Next"));
  // Each round is 60 frames of one second, which makes 600 seconds in all.
  for (int minute = 0; minute < 10; ++minute) game.frames(60, 1);
  EXPECT_TRUE(Gamelogic_IsGuideRunning());
  // While the guide points at the bag, the hint for the recommended task has to stay hidden.
  MainMenuBar_FocusRecommandTask();
  EXPECT_FALSE(UI_GetPageLayerByName(kHint).isVisible());
  ASSERT_TRUE(game.tap(kBar, MenuBar::kBag));
  game.frames(3);
  // The tap was accepted after all that time, and the script has gone on to wait for a page.
  EXPECT_EQ(Cinematic_GetCommand()->cmd(), Cinematic_CMD_WaitingForPageOpen);
}

TEST(Guides, DontBlockOtherGuidesAndHintsWhileTheyWait) {
  Guided game;
  game.play([](GuideWriter& g) {
    g.awaitPage("UI/Rename");
    g.tip({"LC_TUT_Library_2"});
    g.tap(kBag);
  });
  game.run(5);
  // A guide is reported to the server once it shows something. This one has only been waiting, so
  // pinching and hints work as usual too.
  EXPECT_FALSE(game.wasSent(SAVE_PLAYER_GUIDE_REQ)) << "the player hasn't seen anything of the guide";
  EXPECT_TRUE(zgame::Screen_Pinch());
  MainMenuBar_FocusRecommandTask();
  EXPECT_TRUE(UI_GetPageLayerByName(kHint).isVisible());
  game.play([](GuideWriter& g) { g.tip({"LC_TUT_Temple_2"}); }, 22);
  // Completes the first guide's wait while guide 22 is leading.
  UI_CreatePageLayerByFileName("UI/Rename");
  // The new page would otherwise cover the text box that has to be tapped below.
  GetUIManager().SetOnTop(kTip);
  game.run(5);
  EXPECT_TRUE(Cinematic_Guide_IsGuideRunning(22)) << "the first guide waits until the second one has ended";
  ASSERT_TRUE(game.tap(kTip, "Next"));
  game.frames(2);
  game.confirm(22);
  game.frames(5);
  EXPECT_TRUE(Cinematic_Guide_IsGuideRunning(19));

  // Another guide interrupts this one, which then shows its text again and continues.
  game.play([](GuideWriter& g) { g.awaitPage("UI/nowhere"); }, 21);
  EXPECT_FALSE(UI_HasPageLayer(kTip));
  // Guide 21 merely waits for a page that doesn't open, so 19 can take the lead again without 21
  // being confirmed.
  game.run(5);
  EXPECT_TRUE(game.tap(kTip, "Next"));
  // The page lies over the menu bar and has to go before the guide can point at the bag.
  UI_ClosePageLayerByName("UI/Rename");
  game.frames(3);
  EXPECT_TRUE(game.bag().getChildByTag(kFocusRing));
}

TEST(Guides, RestartACameraMoveThatWasInterrupted) {
  Guided game{{MainCity_Type_Senate, 1}, {MainCity_Type_Barracks, 1}};
  game.play([](GuideWriter& g) {
    g.touches(false);
    g.tapMenu(MainCity_Type_Barracks, 310);
  });
  // Pulls the camera away during the guide's move to the barracks. The building's menu opens only
  // if the move is started again.
  GetGameLogicManager().GetCurGameMapLevel().SetToCamera({0, 0}, false);
  EXPECT_TRUE(game.until([] { return zgame::CZGUtils::GetCurrentControlPanel().isVisible(); }, 5));
  game.frames(3);
  EXPECT_TRUE(UI_Find(zgame::CZGUtils::GetCurrentControlPanel(), 310).getChildByTag(kFocusRing));
}

TEST(Guides, LeaveTheScreenUnlockedDuringTheSenatesUpgrade) {
  Guided game;
  // The upgrade ends long after the check one second later, so it is still going on then.
  AddBuildingProg(game.id(MainCity_Type_Senate), 0, GetCurrServerTime() + 60'000, false, {}, BSTATUS_UPGRADE);
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_SwitchCityStateSucc);
  ASSERT_TRUE(Cinematic_Guide_Start(25));
  game.run(1);
  EXPECT_TRUE(game.tapsSwitch());
}

// ---- Which guide starts

TEST(Guides, StartTheNewerVariantForNewPlayers) {
  Guided game;
  Guide_Filter_FilterGuide();
  ASSERT_EQ(g_Guide_Filter_tableNewbie.size(), 2u);
  EXPECT_TRUE(Gamelogic_InitGuide());
  // The filter leaves two variants for new players, and the second entry is the one that has to
  // start.
  EXPECT_EQ(Cinematic_Guide_GetCurrRunGuideID(), g_Guide_Filter_tableNewbie[1]);
  EXPECT_TRUE(Gamelogic_IsGuideRunning());
}

// Guide 28 waits for a page. After a reconnect, no other guide may replace it.
TEST(Guides, ContinueAfterALostConnection) {
  Guided game;
  Guide_Filter_FilterGuide();
  ASSERT_TRUE(Cinematic_Guide_Start(28));
  game.frames(2);
  gamestate_maincitystate_SecondWaveMsgEnd();
  game.frames(2);
  EXPECT_EQ(Cinematic_Guide_GetRunningScript(), 28);
}

TEST(Guides, StartOnlyWhereTheyCanContinue) {
  Guided game;
  Guide_Filter_FilterGuide();
  std::vector<int> finished(48);
  // Fills in 1 to 48, so those guides count as finished. The two results below then differ only
  // through the server IDs.
  std::iota(finished.begin(), finished.end(), 1);
  AccountData_SetGuideFlag(finished);
  zgame::CGameLogic::GetInstance().PutInState(enGameState_WildMap);
  EXPECT_FALSE(Gamelogic_InitGuide()) << "the player isn't on the map of the dragon battle";
  Util_SetDragonBattleServerID(77);
  // Both IDs have to be the same for the map to count as that of the dragon battle.
  GetAccountData().SetLocationServerID(77);
  EXPECT_TRUE(Gamelogic_InitGuide());

  // Ends the guide that has just started and clears the flags, so that neither can be the reason
  // for the refusal below.
  Cinematic_Guide_End();
  AccountData_SetGuideFlag({});
  zgame::CGameLogic::GetInstance().PutInState(enGameState_Loading);
  g_currentLoadingType = LOADING_GENERAL_BATTLE;
  EXPECT_FALSE(Gamelogic_InitGuide()) << "a battle is loading";
}

TEST(Guides, DontInterruptScenesOrBattles) {
  Guided game;
  zgame::CGameLogic::GetInstance().PutInState(enGameState_BeginMap);
  EXPECT_FALSE(Cinematic_Guide_Start(39));
  zgame::CGameLogic::GetInstance().PutInState(enGameState_GeneralBattle);
  EXPECT_FALSE(Cinematic_Guide_Start(39));
  // The second argument lets a guide start in the battle, where guide 39 was refused without it.
  EXPECT_TRUE(Cinematic_Guide_Start(3, true));
}

TEST(Guides, StartForABuildingsLevelOnceNoPageIsOpen) {
  Guided game{{MainCity_Type_Senate, 9}, {MainCity_Type_ArtGallery, 3}};
  // Each key is a building and the level it has to reach. The gallery is at level 3, so 2 is
  // reached and starts guide 47, while 21 isn't and 48 stays out.
  g_Guide_Filter_tableBuildingLvReached = {{{MainCity_Type_ArtGallery, 2}, 47}, {{MainCity_Type_ArtGallery, 21}, 48}};
  const Page page = UI_CreatePageLayerByFileName("UI/Rename");
  EXPECT_FALSE(Gamelogic_InitGuide());
  UI_ClosePageLayerByName("UI/Rename");
  // InitGuide isn't called again: closing the last page is enough to start the guide shortly
  // afterwards.
  game.run(0.2);
  EXPECT_TRUE(Cinematic_Guide_IsGuideRunning(47));
}

// The guide points at the task bar, shows nothing, or points at something else. No guide may be saved as finished by the
// tap.
TEST(Guides, ContinueAfterATapOnTheTaskBar) {
  const GuideControl task{kBar, {MenuBar::kTaskBar, MenuBar::kTask}};
  const std::function<void(GuideWriter&)> kGuides[] = {
      [&](GuideWriter& g) { g.tap(task), g.awaitPage("UI/Rename"); },
      [](GuideWriter& g) { g.awaitPage("UI/Rename"); },
      [](GuideWriter& g) { g.tap(kBag, {.taps = 0}); },
  };
  for (const auto& write : kGuides) {
    Guided game;
    game.play(write);
    // Showing the first step may already have sent a request. Forgetting it makes the count below
    // cover the tap alone.
    game.forgetSent();
    ASSERT_TRUE(game.tap(kBar, MenuBar::kTask));
    game.frames(3);
    EXPECT_TRUE(Cinematic_Guide_IsUnderWay(19));
    EXPECT_EQ(game.count(SAVE_PLAYER_GUIDE_REQ), 0);
  }
}

// ---- Hints without a guide

TEST(Hints, StayUntilThePlayerTaps) {
  Guided game;
  // An open page keeps guides from starting, so the hint is alone on the screen.
  UI_CreatePageLayerByFileName("UI/Rename");
  Util_JumpCmdStr("focussign");
  game.run(20);
  EXPECT_TRUE(UI_GetPageLayerByName(kHint).isVisible());
  zgame::Screen_TapAt({320, 700});
  EXPECT_FALSE(UI_GetPageLayerByName(kHint).isVisible());

  // With this flag set, the call below shows a text box first and then the hint.
  AccountData_SetShowBattleFailedAward(true);
  gamestate_maincitystate_MistOpenEndEnterFuncExecute();
  game.run(1);
  ASSERT_TRUE(game.tap(kTip, "Next"));
  game.run(20);
  EXPECT_TRUE(UI_GetPageLayerByName(kHint).isVisible()) << "the tap only closed the text box";
}
