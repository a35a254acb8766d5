#pragma once
#include <map>
#include <set>

#include "Enum/Cmd.h"
#include "core/Host.h"
#include "gamestate/Reconnect.h"
#include "host/Log.h"
#include "outside/MainMenuBar.h"
#include "practice/Session.h"
#include "support/Alive.h"
#include "support/Online.h"

// Where a control stands, the same for each row of a list: "UI/Hero_Hall/List/Row/Icon".
inline std::string PlaceOf(const Node& node) {
  const std::string name = node.getName().empty() ? std::to_string(node.getTag()) : node.getName();
  return node.getParent() ? PlaceOf(node.getParent()) + "/" + name : name;
}
inline std::string PageOf(const std::string& place) { return place.substr(0, place.find('/', 3)); }
inline bool IsWayOut(const std::string& place) { return place.ends_with("/Back") || place.ends_with("/Close"); }

inline int CountIn(const Node& node) {
  int count = 1;
  for (const Node& child : node.getChildren()) count += CountIn(child);
  return count;
}
inline int CountOn(const std::string& page) { return CountIn(UI_GetPageLayerByName(page)); }

// The player reads words, never the key of a text or a place in it that nothing has filled.
inline void ExpectWritten(const Node& node) {
  for (const std::string& text : {Text(node).getString(), RichText(node).getString(), Button(node).getTitleText()})
    if (text.find("LC_") != text.npos || text.find("[p") != text.npos) ADD_FAILURE() << PlaceOf(node) << ": " << text;
}

// A player who touches everything once, wherever it leads him.
struct Explorer : Online {
  std::vector<std::string> left;            // what he has seen and not touched yet, the newest last
  std::set<std::string> known;              // all that he has seen
  std::map<std::string, std::string> ways;  // pages, by the control that opened each; "" for those that are always open

  std::vector<std::pair<int, std::string>> heard;  // from the server, since the last touch
  double patience = 15;                            // seconds that he waits for an answer

  Explorer() {
    server.tamper = [this](std::string& body) { m_body = body; };
    server.onSent = [this](practice::Session&, int command) { heard.emplace_back(command, m_body); };
  }

  void Look(const Node& node) {
    if (!node.isVisible()) return;
    ExpectWritten(node);
    if (zgame::Screen_Answers(node) && known.insert(PlaceOf(node)).second) left.push_back(PlaceOf(node));
    for (const Node& child : node.getChildren()) Look(child);
  }
  void Look() {
    Look(zgame::Screen_GetMapNode());
    for (const Page& page : GetUIManager().GetPages()) Look(page);
  }

  static Node Find(const Node& node, const std::string& place) {
    if (!node.isVisible()) return {};
    if (zgame::Screen_Answers(node) && PlaceOf(node) == place && zgame::Screen_CanTap(node)) return node;
    for (const Node& child : node.getChildren()) {
      if (const Node found = Find(child, place)) return found;
    }
    return {};
  }
  static Node Find(const std::string& place) {
    if (!place.starts_with("UI/")) return Find(zgame::Screen_GetMapNode(), place);
    return Find(UI_GetPageLayerByName(PageOf(place)), place);
  }
  Node GoTo(const std::string& place) {
    if (const Node found = Find(place)) return found;
    const auto way = ways.find(PageOf(place));
    const Node opener = way == ways.end() || way->second.empty() ? Node() : GoTo(way->second);
    if (!opener) return {};
    Touch(opener);
    return Find(place);
  }

  void Touch(const Node& node) {
    heard.clear();
    zgame::Screen_Tap(node);
    run(0.2);
    const bool isOver = until([] { return !UI_HasPageLayer("UI/Waiting_connect"); }, patience);
    EXPECT_TRUE(isOver || patience < 1) << "nobody has ended the wait for the answer";
  }

  void GoHome(int scene) {
    UI_CloseAllPageLayerNoExcept();
    if (state() == scene) return MainMenuBar_OpenMainMenuBarForState(scene);
    if (!until([] { return state() == enGameState_MainCity || state() == enGameState_WildMap; }, 20)) {
      Gamelogic_Logout();
      ASSERT_TRUE(enterCity());
    }
    if (state() != scene) scene == enGameState_WildMap ? MainMenuBar_SwitchToWMState() : MainMenuBar_SwitchToMCState();
    ASSERT_TRUE(until([=] { return state() == scene; }));
    run(1);
  }

  // What is at hand comes first, the ways out last. What can't be found again was there for once.
  std::string Next(int scene) {
    for (auto place = left.rbegin(); place != left.rend(); ++place) {
      if (!IsWayOut(*place) && Find(*place)) return Take(place);
    }
    while (!left.empty()) {
      GoHome(scene);
      const std::string place = Take(left.rbegin());
      if (GoTo(place)) return place;
    }
    return "";
  }
  std::string Take(std::vector<std::string>::reverse_iterator place) {
    const std::string taken = *place;
    left.erase(std::next(place).base());
    return taken;
  }

  void Explore(int scene) {
    GoHome(scene);
    for (const Page& page : GetUIManager().GetPages()) ways[page.getName()];
    Look();
    for (std::string place = Next(scene); !place.empty(); place = Next(scene)) {
      SCOPED_TRACE(place);
      const size_t faults = zgame::Faults().size();
      Touch(Find(place));
      for (const Page& page : GetUIManager().GetPages()) {
        if (page && ways.try_emplace(page.getName(), place).second) OpenAgain(page.getName(), place);
      }
      if (zgame::Faults().size() > faults) ADD_FAILURE() << zgame::Faults().back();
      Look();
      if (state() != scene) GoHome(scene);
    }
  }

  // A page that keeps rows or marks of an earlier painting grows: when an answer comes twice, when what he owns changes, and
  // the next time. And nothing of it stays behind, however often it is opened.
  void OpenAgain(const std::string page, const std::string& place) {
    SCOPED_TRACE(page);
    const int first = CountOn(page);
    for (const auto& [command, body] : std::vector(heard)) deliver(command, body);
    for (const int changed : {ITEM_UPDATE_NTF, SYNC_RES_NTF, BUY_ITEM_ACK}) deliver(changed);
    EXPECT_LE(CountOn(page), first) << "painted again";
    UI_ClosePageLayerByName(page);
    run(0.5);
    if (const Node again = Find(place)) Touch(again);
    EXPECT_LE(CountOn(page), first) << "opened again";
    std::vector<Alive> closed;
    for (int time = 0; time < 6 && UI_HasPageLayer(page); ++time) {
      UI_ClosePageLayerByName(page);
      run(0.2);
      closed.push_back(Alive::Now());
      if (const Node again = Find(place)) Touch(again);
    }
    EXPECT_TRUE(closed.size() < 6 || Growing(closed).empty()) << "left behind: " << Growing(closed);
  }

 private:
  std::string m_body;
};
