#include "Enum/Cmd.h"
#include "Enum/Loading.h"
#include "Enum/MainCity.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Waiting.h"
#include "gamestate/Load.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "login/FirstWave.h"
#include "support/Game.h"
#include "ui/Loading.h"

namespace {
int State() { return GetGameLogicManager().GetCurrentStateType(); }
int Notes(std::string_view line) { return std::count(zgame::Notes().begin(), zgame::Notes().end(), line); }

struct Loading : Game {
  explicit Loading(int state) : Game(state) {
    onFrame = [] {
      if (State() == enGameState_Loading) gamestate_Load_Update();
    };
  }
  bool reaches(int state) {
    return until([=] { return State() == state; }, 10);
  }
};
}  // namespace

TEST(Load, TheLoginGoesOnInTheLoadingPageOfTheBaseData) {
  Loading game(enGameState_Download);
  gamestate_Start_load_Base();
  ASSERT_TRUE(game.reaches(enGameState_Login));
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_Loading"));
  EXPECT_TRUE(GetMapManager().GetBuildingPosInfoByType(MainCity_Type_Senate));

  gamestate_Start_load_MainCity(enLoadMainCity_FromLogin);
  EXPECT_FALSE(zgame::Screen_IsTouchEnabled());
  ASSERT_TRUE(game.reaches(enGameState_MainCity));
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_Loading"));
  EXPECT_EQ(GetGameLogicManager().GetCurGameMapLevel().GetMapLevelType(), zgame::GameMapLevelType_City);
  EXPECT_EQ(game.count(GOBACK_CITY_REQ), 1);
}
