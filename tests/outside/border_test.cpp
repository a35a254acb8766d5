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

void CommUIFunc_ExcuteRecommandTask(int origin, int questID);  // the menu bar calls it

namespace {
// Which operations of pages the game has called, by what has happened.
class Story {
 public:
  void happens(const std::string& what) {
    const std::vector<std::string>& notes = zgame::Notes();
    std::set<std::string>& told = m_told[what];
    for (; m_heard < notes.size(); ++m_heard)
      if (notes[m_heard].find(' ') == std::string::npos) told.insert(notes[m_heard]);
  }
  // All that the plain pages were told, others are told as well.
  void expectAllOf(const Story& plain) const {
    for (const auto& [what, told] : m_told)
      for (const std::string& page : plain.m_told.at(what)) EXPECT_TRUE(told.contains(page)) << what << ": " << page;
  }

 private:
  std::map<std::string, std::set<std::string>> m_told;
  size_t m_heard = zgame::Notes().size();
};

constexpr int kCommands[] = {
#define COMMAND(name, number, message) number,
#include "Enum/commands.inc"
#undef COMMAND
};

// One message of each kind, but for those that the pages take themselves.
Story Messages() {
  City city({{MainCity_Type_Senate, 9}, {MainCity_Type_Barracks, 3}});
  Story story;
  for (const int command : kCommands) {
    const size_t logged = zgame::LogLines().size();
    city.deliver(command);
    const bool theirs = zgame::LogLines().size() > logged && zgame::LogLines().back().starts_with("No handler");
    if (!theirs) story.happens(cmd_name(command));
  }
  zgame::ClearFaults();
  return story;
}

Story Session() {
  Online game;
  Story story;
  EXPECT_TRUE(game.enterCity());
  story.happens("login");
  Gamelogic_SocketClosed();
  Gamelogic_ClickExcuteQuickReconnect();
  EXPECT_TRUE(game.until([] { return Gamelogic_GetIsQuickReconnect(); }));
  EXPECT_TRUE(game.until([] { return !Gamelogic_GetIsQuickReconnect() && Gamelogic_IsMsgReceiveComplete(); }));
  story.happens("reconnect");
  for (const char* jump : {"entermap", "comebackcity", "openchat#1", "asarena", "openalliancemempage", "focussign"}) {
    Util_JumpCmdStr(jump);
    game.run(5);
    story.happens(jump);
  }
  CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI, 0);
  game.run(5);
  story.happens("task");
  Gamelogic_Logout();
  EXPECT_TRUE(game.until([] { return Online::state() == enGameState_Logo; }));
  story.happens("logout");
  return story;
}
}  // namespace

// In the shops other pages stand there, and ask the game for nothing.
TEST(Border, PagesFromElsewhereAreToldAsMuchAsPlainOnes) {
  for (const auto play : {Messages, Session}) {
    const Story plain = play();
    const Shops shops;
    play().expectAllOf(plain);
  }
}
