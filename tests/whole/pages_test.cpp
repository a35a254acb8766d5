// Every page to which touches lead, found by touching: whatever a feature adds is found too.
#include "Enum/Cmd.h"
#include "core/Host.h"
#include "event/Event.h"
#include "gamestate/Reconnect.h"
#include "host/Log.h"
#include "outside/MainMenuBar.h"
#include "practice/Session.h"
#include "protobuf/event.pb.h"
#include "support/Online.h"

namespace {
// Where a control stands, the same for each row of a list: "UI/Hero_Hall/List/Row/Icon".
std::string PlaceOf(const Node& node) {
  const std::string name = node.getName().empty() ? std::to_string(node.getTag()) : node.getName();
  return node.getParent() ? PlaceOf(node.getParent()) + "/" + name : name;
}
std::string PageOf(const std::string& place) { return place.substr(0, place.find('/', 3)); }
bool IsWayOut(const std::string& place) { return place.ends_with("/Back") || place.ends_with("/Close"); }

int CountIn(const Node& node) {
  int count = 1;
  for (const Node& child : node.getChildren()) count += CountIn(child);
  return count;
}
int CountOn(const std::string& page) { return CountIn(UI_GetPageLayerByName(page)); }

// A player who touches everything once, wherever it leads him.
struct Explorer : Online {
  std::vector<std::string> left;            // what he has seen and not touched yet, the newest last
  std::set<std::string> known;              // all that he has seen
  std::map<std::string, std::string> ways;  // pages, by the control that opened each; "" for those that are always open

  std::vector<std::pair<int, std::string>> heard;  // from the server, since the last touch

  Explorer() {
    server.tamper = [this](std::string& body) { m_body = body; };
    server.onSent = [this](practice::Session&, int command) { heard.emplace_back(command, m_body); };
  }

  void Look(const Node& node) {
    if (!node.isVisible()) return;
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
    until([] { return !UI_HasPageLayer("UI/Waiting_connect"); }, 15);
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
  // the next time.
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
  }

 private:
  std::string m_body;
};
}  // namespace

// By a new player, and by one who has everything.
TEST(Pages, EachOpensTwice) {
  for (const bool grown : {false, true}) {
    SCOPED_TRACE(grown ? "grown" : "new");
    Explorer game;
    if (grown) game.server.world.beginning = practice::Beginning::Grown;
    ASSERT_TRUE(game.enterCity());
    for (const int scene : {enGameState_MainCity, enGameState_WildMap}) game.Explore(scene);
    EXPECT_GT(game.ways.size(), 40u);
  }
}

// What the pages of events offer, with the same care. Those that share a layout are touched once.
TEST(Pages, EachEventTakesEveryTouch) {
  Explorer game;
  ASSERT_TRUE(game.enterCity());
  game.until([] { return !Event_List().empty(); }, 5);
  std::set<int> types;
  for (const EventRecord& event : Event_List()) types.insert(event->type());
  game.Look();  // what is there without events isn't theirs
  for (const int type : types) {
    SCOPED_TRACE(std::to_string(type) + " " + Event_GetNameByType(type));
    const auto open = [&] {
      game.GoHome(enGameState_MainCity);
      Event_GotoByType(type);
      game.run(0.3);
      game.Look();
    };
    const auto next = [&] {
      return std::find_if(game.left.rbegin(), game.left.rend(),
                          [](const auto& place) { return bool(Explorer::Find(place)); });
    };
    game.left.clear();
    open();
    for (auto found = next();; found = next()) {
      if (found == game.left.rend()) {  // what he has touched led elsewhere
        open();
        found = next();
      }
      if (found == game.left.rend()) break;
      const std::string place = game.Take(found);
      SCOPED_TRACE(place);
      const size_t faults = zgame::Faults().size();
      game.Touch(Explorer::Find(place));
      const std::string page = PageOf(place);
      const int count = CountOn(page);
      for (const auto& [command, body] : std::vector(game.heard)) game.deliver(command, body);
      for (const int changed : {ITEM_UPDATE_NTF, SYNC_RES_NTF, BUY_ITEM_ACK}) game.deliver(changed);
      if (count > 1) EXPECT_LE(CountOn(page), count) << "painted again";
      if (zgame::Faults().size() > faults) ADD_FAILURE() << zgame::Faults().back();
      game.Look();
    }
  }
}
