#include <map>
#include <set>

#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "core/Jump.h"
#include "gamestate/Reconnect.h"
#include "host/Log.h"
#include "support/City.h"
#include "support/Online.h"
#include "support/Shops.h"

// Called when the player taps the recommended task in the menu bar.
void CommUIFunc_ExcuteRecommandTask(int origin, int questID);

namespace {
// Records which functions of pages the game calls after each event.
class CallLog {
 public:
  void record(const std::string& what) {
    const std::vector<std::string>& notes = zgame::Notes();
    std::set<std::string>& calls = m_calls[what];
    for (; m_readNotes < notes.size(); ++m_readNotes)
      if (notes[m_readNotes].find(' ') == std::string::npos) calls.insert(notes[m_readNotes]);
  }
  // Expects that this log has all calls of the other one.
  void expectAllCallsOf(const CallLog& standIn) const {
    for (const auto& [what, calls] : m_calls)
      for (const std::string& page : standIn.m_calls.at(what)) EXPECT_TRUE(calls.contains(page)) << what << ": " << page;
  }

 private:
  std::map<std::string, std::set<std::string>> m_calls;
  size_t m_readNotes = zgame::Notes().size();
};

constexpr int kCommands[] = {
#define COMMAND(name, number, message) number,
#include "Enum/commands.inc"
#undef COMMAND
};

// Delivers one message of each kind. The log leaves out messages without a handler: only the stand-in pages handle them.
CallLog Messages() {
  City city({{MainCity_Type_Senate, 9}, {MainCity_Type_Barracks, 3}});
  CallLog log;
  for (const int command : kCommands) {
    const size_t logged = zgame::LogLines().size();
    city.deliver(command);
    const bool handledByPages = zgame::LogLines().size() > logged && zgame::LogLines().back().starts_with("No handler");
    if (!handledByPages) log.record(cmd_name(command));
  }
  zgame::ClearFaults();
  return log;
}

CallLog Session() {
  Online game;
  CallLog log;
  EXPECT_TRUE(game.enterCity());
  log.record("login");
  Gamelogic_SocketClosed();
  Gamelogic_ClickExcuteQuickReconnect();
  EXPECT_TRUE(game.until([] { return Gamelogic_GetIsQuickReconnect(); }));
  EXPECT_TRUE(game.until([] { return !Gamelogic_GetIsQuickReconnect() && Gamelogic_IsMsgReceiveComplete(); }));
  log.record("reconnect");
  for (const char* jump : {"entermap", "comebackcity", "openchat#1", "asarena", "openalliancemempage", "focussign"}) {
    Util_JumpCmdStr(jump);
    game.run(5);
    log.record(jump);
  }
  CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI, 0);
  game.run(5);
  log.record("task");
  Gamelogic_Logout();
  EXPECT_TRUE(game.until([] { return Online::state() == enGameState_Logo; }));
  log.record("logout");
  return log;
}
}  // namespace

// In the released game, external pages replace the stand-in pages. They don't register for changes, so the game has to call
// their functions.
TEST(Border, ExternalPagesGetAllCallsOfStandInPages) {
  for (const auto play : {Messages, Session}) {
    const CallLog standIn = play();
    const Shops shops;
    play().expectAllCallsOf(standIn);
  }
}
