#pragma once
#include <thread>

#include "Enum/GameState.h"
#include "core/Host.h"
#include "core/PortalSettings.h"
#include "gamestate/Load.h"
#include "gamestate/Logo.h"
#include "host/GameLogic.h"
#include "practice/Practice.h"
#include "support/Game.h"

// A fresh game before its first state. The practice server is its login portal.
struct PortalGame : Game {
  practice::Practice server;

  PortalGame() : Game(enGameState_NULL) {
    server.world.beginning = practice::Beginning::Settled;
    Login_UsePortal(server.portalAddress());
    onFrame = [this] {
      server.Poll();
      std::this_thread::yield();
    };
  }
  static int state() { return GetGameLogicManager().GetCurrentStateType(); }
  bool reaches(int wanted, double limitSeconds = 10) {
    return until([=] { return state() == wanted; }, limitSeconds);
  }
  // Sets the portal's response to all requests of a path.
  void answer(const std::string& path, const std::string& json) { server.portalReplies[path] = {200, json}; }
  bool wasAsked(const std::string& path) {
    return until([&] { return server.portalVisits.count(path) > 0; }, 10);
  }
};
