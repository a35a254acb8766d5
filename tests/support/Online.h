#pragma once
#include <filesystem>
#include <thread>

#include "Enum/GameState.h"
#include "UISystem/UIManager.h"
#include "core/Module.h"
#include "core/PortalSettings.h"
#include "host/Clock.h"
#include "host/Files.h"
#include "host/GameLogic.h"
#include "host/Screen.h"
#include "host/calls.h"
#include "practice/Device.h"
#include "practice/Practice.h"
#include "support/Game.h"

// The complete game from its start, connected to a practice server over real sockets.
class Online : public Game {
 public:
  Online() : Game(enGameState_NULL), m_files(std::filesystem::path(zgame::GetWritableDirectory()).string() + "-kept") {
    onFrame = [this] {
      server.Poll();
      std::this_thread::yield();
    };
    server.world.beginning = practice::Beginning::Settled;
    start();
  }
  ~Online() { std::filesystem::remove_all(m_files); }

  practice::Practice server;

  // Starts the game, with the files of the last run.
  void start() {
    const int64_t now = zgame::DeviceTime();
    FreshGame();
    zgame::Clock_Set(now);
    zgame::KeepSentRequests();
    zgame::SetWritableDirectory(m_files);
    zgame::CGameLogic::GetInstance().PutInState(enGameState_NULL);
    Login_UsePortal(server.portalAddress());
    gamestate_Start_GameLogo();
  }

  static int state() { return zgame::CGameLogic::GetInstance().GetCurrentStateType(); }

  // Continues from the splash page to the city. A player without an account has to tap the button there.
  bool enterCity() {
    const bool arrived = until([] {
      if (const Page splash = UI_GetPageLayerByName("UI/ui_splash")) zgame::Screen_Tap(UI_GetButton(splash, kEnter));
      return state() == enGameState_MainCity;
    });
    run(3);  // until the mist has opened and the second login batch has arrived
    return arrived;
  }

 protected:
  enum { kEnter = 640 };

 private:
  std::string m_files;
};

// The same game with a simulated device platform, which has an app store and social logins. It doesn't respond while
// `silent`.
struct Phone : Online {
  practice::Device device{server.world};
  bool silent = false;

  Phone() {
    onFrame = [this, serve = onFrame] {
      serve();
      if (!silent) device.Poll();
    };
  }
};
