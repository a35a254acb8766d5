#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideFlow.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/GuideTable.h"
#include "Cinematic/GuideTriggers.h"
#include "Cinematic/GuideWriter.h"
#include "Cinematic/Waits.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/MenuBar.h"
#include "UISystem/Attention.h"
#include "UISystem/UI.h"
#include "core/Input.h"
#include "core/Session.h"
#include "gamestate/MainCityState.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "outside/BuildingFunc.h"
#include "outside/MainMenuBar.h"
#include "protobuf/account2.pb.h"
#include "support/City.h"

using namespace cinematic;

namespace {
constexpr char kBar[] = "UI/ui_mainmenubar", kLock[] = "UI/ui_guide_FocusLock";
const GuideControl kBag{kBar, {MenuBar::kBag}};

struct Guided : City {
  Guided(std::initializer_list<CityBuilding> buildings = {{MainCity_Type_Senate, 1}}) : City(buildings) {
    MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
    Init_All_Cinematic_Function();
  }
  // A guide of these steps alone.
  void play(std::function<void(GuideWriter&)> write, int guide = 19) {
    GuideWriter writer(guide);
    write(writer);
    (*g_Guide_Func_ID_tableScriptFuncID)[guide] = writer.end();
    ASSERT_TRUE(Cinematic_Guide_Start(guide, {.alone = true}));
    frames(3);
  }
  void confirm(int guide) {
    protocol::PlayerGuide saved;
    saved.set_guideid(guide);
    deliver(SAVE_PLAYER_GUIDE_ACK, saved);
  }
  static Node bag() { return UI_GetNode(UI_GetPageLayerByName(kBar), MenuBar::kBag); }
  static bool tapsSwitch() { return zgame::Screen_CanTap(UI_GetNode(UI_GetPageLayerByName(kBar), MenuBar::kSwitch)); }
};
}  // namespace

// Whoever changes a page finds here which guides lead through it.
TEST(Guides, PointAtControlsThatTheirPagesHave) {
  City game;
  Init_All_Cinematic_Function();
  EXPECT_EQ(g_Guide_Func_ID_tableScriptFuncID->size(), 48u);
  for (const auto& [guide, script] : *g_Guide_Func_ID_tableScriptFuncID) {
    for (const Command& command : *script) {
      const GuideControl* control = nullptr;
      if (const auto* focus = command.as<FocusPageControl>()) control = &focus->control;
      if (const auto* focus = command.as<FocusListControl>()) control = &focus->control;
      if (!control || control->page == "UI/Chat_Main") continue;  // put together of several layouts
      const Page page = UI_CreatePageLayer(control->page);
      Node found = page;
      for (const int tag : control->path) found = UI_Find(found, tag);
      EXPECT_TRUE(found) << "guide " << guide << ": " << control->page << " lacks " << control->tag();
      if (control->row < 0) continue;
      const auto hasRow = [&](Node row) {  // the templates stand beside the list
        for (const int tag : control->inRow) row = UI_Find(row, tag);
        return bool(row);
      };
      EXPECT_TRUE(std::ranges::any_of(page.getChildren(), hasRow))
          << "guide " << guide << ": the rows of " << control->page << " lack " << control->tag();
    }
  }
}

TEST(Guides, LeaveOneControlToTouchAndGoOnWithIt) {
  Guided game;
  game.play([](GuideWriter& g) {
    g.save();
    g.tap(kBag);
  });
  EXPECT_TRUE(game.bag().getChildByTag(kFocusRing));
  EXPECT_FALSE(game.tapsSwitch());
  EXPECT_TRUE(game.tap(kBar, MenuBar::kBag));
  game.frames(3);
  UI_ClosePageLayerByName("UI/ui_bag");
  EXPECT_TRUE(game.tapsSwitch());
  EXPECT_TRUE(Gamelogic_IsGuideRunning()) << "the server hasn't saved it";
  game.run(11);
  EXPECT_EQ(game.count(SAVE_PLAYER_GUIDE_REQ), 2) << "it is asked again";
  game.confirm(7);
  game.frames(3);
  EXPECT_TRUE(Gamelogic_IsGuideRunning()) << "that was another one";
  game.confirm(19);
  game.frames(3);
  EXPECT_FALSE(Gamelogic_IsGuideRunning());
  EXPECT_FALSE(Cinematic_Guide_Start(19));
}

TEST(Guides, PassOverWhatHeHasDone) {
  Guided game;
  game.play([](GuideWriter& g) {
    g.onlyIf([] { return false; }, [&] { g.tip({"LC_TUT_Library_2"}); });
    g.onlyIf([] { return true; }, [&] { g.tap(kBag); });
    g.awaitPage("UI/Rename");
  });
  EXPECT_TRUE(game.bag().getChildByTag(kFocusRing));
}

TEST(Guides, EndWhenThePlayerKeepsTouchingElsewhere) {
  Guided game;
  game.play([](GuideWriter& g) { g.tap(kBag, {.taps = 3}); });
  for (int touch = 1; touch <= 3; ++touch) {
    EXPECT_TRUE(Gamelogic_IsGuideRunning()) << touch;
    zgame::Screen_TapAt({320, 700});
  }
  EXPECT_FALSE(Gamelogic_IsGuideRunning());
  EXPECT_TRUE(game.tapsSwitch());
  EXPECT_TRUE(Cinematic_Guide_GetUnFinishGuides().contains(19)) << "it doesn't come again";
}

// What the guide pointed at goes, and comes back as another widget.
TEST(Guides, ALockNeverOutlivesItsControl) {
  Guided game;
  game.play([](GuideWriter& g) { g.tap(kBag); });
  game.bag().setVisible(false);
  game.frames(2);
  EXPECT_TRUE(game.tapsSwitch());
  game.bag().removeChildByTag(kFocusRing);
  game.bag().setVisible(true);
  game.run(1);
  EXPECT_FALSE(game.tapsSwitch());
  Cinematic_Stop();  // whoever does that
  game.frames(2);
  EXPECT_TRUE(game.tapsSwitch());
  EXPECT_FALSE(UI_HasPageLayer(kLock));
}

TEST(Guides, TouchesComeBackWhateverStaysAway) {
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

TEST(Guides, WaitForThePlayerWithoutHoldingOthersBack) {
  Guided game;
  game.play([](GuideWriter& g) {
    g.awaitPage("UI/Rename");
    g.tap(kBag);
  });
  game.run(50);
  EXPECT_TRUE(Gamelogic_IsGuideRunning());
  game.run(15);
  EXPECT_FALSE(Gamelogic_IsGuideRunning());
  UI_CreatePageLayerByFileName("UI/Rename");
  game.frames(3);
  EXPECT_TRUE(game.bag().getChildByTag(kFocusRing)) << "it goes on where he was";
  EXPECT_TRUE(Gamelogic_IsGuideRunning());
}

TEST(Guides, AnIdlePlayerSeesHisNextTaskWhileOneWaitsForHim) {
  Guided game;
  game.play([](GuideWriter& g) { g.awaitPage("UI/Task_NewDetail"); });
  MainMenuBar_FocusRecommandTask();
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_guide_Focus"));
}

TEST(Guides, TheCameraSetsOutAgainWhenAFingerHasStoppedIt) {
  Guided game{{MainCity_Type_Senate, 1}, {MainCity_Type_Barracks, 1}};
  game.play([](GuideWriter& g) {
    g.openMenu(MainCity_Type_Barracks);
    g.tapMenu(MainCity_Type_Barracks, 310);
  });
  GetGameLogicManager().GetCurGameMapLevel().SetToCamera({0, 0}, false);
  EXPECT_TRUE(game.until([] { return zgame::CZGUtils::GetCurrentControlPanel().isVisible(); }, 5));
  game.frames(3);
  EXPECT_TRUE(UI_Find(zgame::CZGUtils::GetCurrentControlPanel(), 310).getChildByTag(kFocusRing));
}

// ---- Which one starts

TEST(Guides, ANewPlayerGetsTheNewerOfTwo) {
  Guided game;
  Guide_Filter_FilterGuide();
  ASSERT_EQ(g_Guide_Filter_tableNewbie.size(), 2u);
  EXPECT_TRUE(Gamelogic_InitGuide());
  EXPECT_EQ(Cinematic_Guide_GetCurrRunGuideID(), g_Guide_Filter_tableNewbie[1]);
  EXPECT_TRUE(Gamelogic_IsGuideRunning());
}

// Also one that holds back no other
TEST(Guides, GoOnAfterALostConnection) {
  Guided game;
  Guide_Filter_FilterGuide();
  ASSERT_TRUE(Cinematic_Guide_Start(28));
  game.frames(2);
  gamestate_maincitystate_SecondWaveMsgEnd();
  game.frames(2);
  EXPECT_EQ(Cinematic_Guide_GetRunningScript(), 28);
}

TEST(Guides, NeverInterruptAScene) {
  Guided game;
  zgame::CGameLogic::GetInstance().PutInState(enGameState_BeginMap);
  EXPECT_FALSE(Cinematic_Guide_Start(39));
  zgame::CGameLogic::GetInstance().PutInState(enGameState_GeneralBattle);
  EXPECT_FALSE(Cinematic_Guide_Start(39));
  EXPECT_TRUE(Cinematic_Guide_Start(3, {.inBattle = true}));
}

TEST(Guides, ABuildingThatHasGrownWaitsForAFreeScreen) {
  Guided game{{MainCity_Type_Senate, 9}, {MainCity_Type_ArtGallery, 3}};
  g_Guide_Filter_tableBuildingLvReached = {{{MainCity_Type_ArtGallery, 2}, 47}, {{MainCity_Type_ArtGallery, 21}, 48}};
  const Page page = UI_CreatePageLayerByFileName("UI/Rename");
  EXPECT_FALSE(Gamelogic_InitGuide());
  UI_ClosePageLayerByName("UI/Rename");
  game.frames(2);
  EXPECT_TRUE(Cinematic_Guide_IsGuideRunning(47));
}

// A touch that the guide has asked for is its end, any other one gives it up, and two more with it.
TEST(Guides, TheTaskBarEndsThem) {
  for (const bool asked : {true, false}) {
    Guided game;
    game.play([=](GuideWriter& g) {
      if (asked) g.tap({kBar, {MenuBar::kTaskBar, MenuBar::kTask}});
      else g.awaitPage("UI/Rename");
    });
    game.forgetSent();
    ASSERT_TRUE(game.tap(kBar, MenuBar::kTask));
    EXPECT_FALSE(Gamelogic_IsGuideRunning());
    EXPECT_EQ(game.count(SAVE_PLAYER_GUIDE_REQ), asked ? 0 : 3) << asked;
  }
}
