/*
 * Drives the program step by step for a test. Time moves only in frames(), which run() and until()
 * both use, so onFrame is called before every frame whichever of them is waiting. Incoming
 * messages go straight to the callback manager, while sent requests and faults are read back from
 * lists that the host keeps.
 */
#include "support/Game.h"
#include "Enum/GameState.h"
#include "UISystem/UIManager.h"
#include "host/Screen.h"

#include "core/Module.h"
#include "host/Clock.h"
#include "host/Frame.h"
#include "host/GameLogic.h"
#include "host/Log.h"

Game::Game() : Game(enGameState_MainCity) {}

Game::Game(int state) {
  FreshGame();
  // The time is set before the state is entered, so code that runs on entry already sees it.
  zgame::Clock_Set(1'700'000'000'000);
  zgame::KeepSentRequests();
  zgame::CGameLogic::GetInstance().PutInState(state);
}

Game::~Game() {
  for (const std::string& fault : zgame::Faults()) ADD_FAILURE() << "fault: " << fault;
}

void Game::frames(int count, double seconds) {
  for (int i = 0; i < count; ++i) {
    if (onFrame) onFrame();
    zgame::RunFrame(seconds);
  }
}

// Adding 0.5 rounds to the nearest frame: 0.99 s is 59.4 frames and gives 59.
void Game::run(double seconds) { frames(static_cast<int>(seconds * 60 + 0.5)); }

bool Game::until(const std::function<bool()>& condition, double limitSeconds) {
  for (int left = static_cast<int>(limitSeconds * 60); left > 0 && !condition(); --left) frames();
  // Asks again because the loop also ends at the limit, so the condition must bear repeated calls.
  return condition();
}

void Game::deliver(int command, const google::protobuf::Message& message) {
  deliver(command, message.SerializePartialAsString());
}

void Game::deliver(int command, std::string_view body) {
  zgame::ClientSinkCallbackMgr::GetInstance().Deliver(command, body);
}

int Game::count(int command) const {
  int count = 0;
  for (const zgame::Request& request : zgame::SentRequests()) count += request.command == command;
  return count;
}

std::string Game::sentBody(int command) const {
  const auto& requests = zgame::SentRequests();
  for (auto request = requests.rbegin(); request != requests.rend(); ++request) {
    if (request->command == command) return request->body;
  }
  return "";
}

void Game::forgetSent() { zgame::SentRequests().clear(); }

bool Game::tap(std::string_view page, zgame::Control control) {
  return zgame::Screen_Tap(UI_GetNode(UI_GetPageLayerByName(page), control));
}

void Game::expectFault(std::string_view text) {
  bool found = false;
  for (const std::string& fault : zgame::Faults()) found |= fault.find(text) != std::string::npos;
  EXPECT_TRUE(found) << "no fault contains: " << text;
  zgame::ClearFaults();
}
