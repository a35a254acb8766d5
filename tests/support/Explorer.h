#pragma once
#include <map>
#include <set>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Zorder.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "gamestate/Reconnect.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "host/Unwritten.h"
#include "outside/MainMenuBar.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/Stars.h"
#include "practice/Titans.h"
#include "practice/Treasures.h"
#include "practice/World.h"
#include "protobuf/mail2.pb.h"
#include "support/Alive.h"
#include "support/Online.h"

using zgame::PlaceOf;
inline std::string PageOf(const std::string& place) { return place.substr(0, place.find('/', 3)); }
inline bool IsWayOut(const std::string& place) { return place.ends_with("/Back") || place.ends_with("/Close"); }

inline int CountIn(const Node& node) {
  int count = 1;
  for (const Node& child : node.getChildren()) count += CountIn(child);
  return count;
}
inline int CountOn(const std::string& page) { return CountIn(UI_GetPageLayerByName(page)); }

// Describes what a node shows: visible texts and images, and whether controls are disabled or gray. Leaves out countdowns
// and particles.
inline std::string Shown(const Node& node) {
  if (!node.isVisible()) return "";
  std::string all = Text(node).getString() + RichText(node).getString() + " " + ImageView(node).getTexture();
  if (all.find(':') != all.npos || node.getKind() == zgame::WidgetKind::Particle) all.clear();
  if (!node.isEnabled()) all += " off";
  if (node.IsGray()) all += " gray";
  all = all.find_first_not_of(' ') == all.npos ? "" : node.getName() + " " + all + "\n";
  for (const Node& child : node.getChildren()) all += Shown(child);
  return all;
}

// The exploring player: taps every control once, on all pages that this opens.
struct Explorer : Online {
  std::vector<std::string> left;            // controls that were seen but not tapped yet, the newest last
  std::set<std::string> known;              // all controls that were seen
  std::map<std::string, std::string> ways;  // by page, the control that opened it; "" if the page is always open

  std::vector<std::pair<int, std::string>> heard;  // messages from the server since the last tap
  double patience = 15;                            // seconds to wait for a response
  bool grows = false;                              // whether to change the player's data while each page is open
  std::set<std::string> openedAgain;               // the pages that were compared with a newly opened one, if `grows`
  Action begins;  // called after each return to the start, for example to open a building's menu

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
    for (const std::string& text : zgame::FindUnwritten()) ADD_FAILURE() << text;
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
  // Finds a control again. A menu on the map closes when it opens a page, so it may have to be opened first.
  Node FindAgain(const std::string& place) {
    if (begins && !place.starts_with("UI/") && !Find(place)) begins();
    return Find(place);
  }
  Node GoTo(const std::string& place, int steps = 10) {  // limited, because two pages can open each other
    if (const Node found = Find(place)) return found;
    const auto way = ways.find(PageOf(place));
    const Node opener = way == ways.end() || way->second.empty() || !steps ? Node() : GoTo(way->second, steps - 1);
    if (!opener) return {};
    Touch(opener);
    return Find(place);
  }

  void Touch(const Node& node) {
    heard.clear();
    const bool leaves = PlaceOf(node).ends_with("/Switch");
    zgame::Screen_Tap(node);
    run(leaves ? 1.5 : 0.35);  // until the page is open
    const bool isOver = until([] { return !UI_HasPageLayer("UI/Waiting_connect"); }, patience);
    EXPECT_TRUE(isOver || patience < 1) << "the spinner is still open";
  }

  // Returns the items in the player's letters, by title.
  std::map<std::string, std::map<int, int64_t>> Letters() {
    protocol::GetMailListReqInfo all;
    all.set_mailcnt(1000);
    heard.clear();
    Packet_Full(GET_MAIL_LIST_REQ, all);
    run(1);
    std::map<std::string, std::map<int, int64_t>> letters;
    for (const auto& [command, body] : heard) {
      protocol::GetMailListAckInfo list;
      if (command != GET_MAIL_LIST_ACK || !list.ParseFromString(body)) continue;
      for (const protocol::OneMail& mail : list.list())
        for (const ItemCount& item : ItemList(mail.content().sysreport().custom().items()))
          letters[mail.inboxcontent().title()][item.id] += item.count;
    }
    return letters;
  }

  void GoHome(int scene) {
    UI_CloseAllPageLayerNoExcept();
    if (state() == scene) {
      MainMenuBar_OpenMainMenuBarForState(scene);
      if (begins) begins();
      return;
    }
    if (!until([] { return state() == enGameState_MainCity || state() == enGameState_WildMap; }, 20)) {
      Gamelogic_Logout();
      ASSERT_TRUE(enterCity());
    }
    if (state() != scene) scene == enGameState_WildMap ? MainMenuBar_SwitchToWMState() : MainMenuBar_SwitchToMCState();
    ASSERT_TRUE(until([=] { return state() == scene; }));
    run(1);
    if (begins) begins();
  }

  // Returns the next control to tap: first a visible one that doesn't close its page, then any other. Skips controls that
  // can't be found again.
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

  std::string ShownAgain(const std::string& page, const Action& open) {
    UI_ClosePageLayerByName(page);
    run(0.5);
    open();
    if (Reconnect()) open();
    return Shown(UI_GetPageLayerByName(page));
  }
  // Accepts the offer to reconnect, if there is one. Its dialog covers all pages until then.
  bool Reconnect() {
    if (!tap("UI/ui_messageBoxHyperlink", "Right")) return false;
    server.cutInside = 0;
    frames(50, 0.1);
    return true;
  }

  // Changes the player's data three times while the page is open. First all messages arrive, then one of them arrives late,
  // and then one is lost with the connection. Each time, the page must show the same as after closing and opening it. Skips
  // pages that show something else each time they open.
  void ExpectFresh(const std::string& page, const Action& open) {
    SCOPED_TRACE(page);
    if (UI_GetPageLayerByName(page).getZorder() != enZorderUI || ShownAgain(page, open) != ShownAgain(page, open)) return;
    heard.clear();
    ExpectFresh(page, open, "on time");
    // Chooses the command that was delayed or lost least often so far. Among several, it is the one with the fewest
    // messages.
    for (const auto& [command, body] : std::vector(heard)) ++m_news[command];
    const auto next = [&] {
      const auto one = std::ranges::min_element(m_news, {}, [](const auto& news) { return news.second; });
      one->second += 1000;
      return one->first;
    };
    if (m_news.empty()) return;
    const int late = next(), lost = next();
    server.arrivals[late] = {1};
    ExpectFresh(page, open, std::string("late ") + cmd_name(late));
    server.arrivals.clear();
    server.cutInside = lost;
    ExpectFresh(page, open, std::string("lost ") + cmd_name(lost));
    server.cutInside = 0;
  }

  // Without `grows`, a page must not get more controls when a response arrives twice, when the player's data changes, or
  // when it opens again. After closing, nothing of it may be left. With `grows`, see ExpectFresh.
  void OpenAgain(const std::string page, const std::string& place) {
    SCOPED_TRACE(page);
    if (grows)
      return ExpectFresh(page, [&] {
        if (const Node again = FindAgain(place)) Touch(again);
      });
    const int first = CountOn(page);
    for (const auto& [command, body] : std::vector(heard)) deliver(command, body);
    for (const int changed : {ITEM_UPDATE_NTF, SYNC_RES_NTF, BUY_ITEM_ACK}) deliver(changed);
    EXPECT_LE(CountOn(page), first) << "more controls after a refresh";
    UI_ClosePageLayerByName(page);
    run(0.5);
    if (const Node again = FindAgain(place)) Touch(again);
    EXPECT_LE(CountOn(page), first) << "more controls when opened again";
    std::vector<Alive> closed;
    for (int time = 0; time < 6 && UI_HasPageLayer(page); ++time) {
      UI_ClosePageLayerByName(page);
      run(0.2);
      closed.push_back(Alive::Now());
      if (const Node again = FindAgain(place)) Touch(again);
    }
    // Marks that move all the time (UI_FloatMark) are released several at a time. In a city with many of them, six times are
    // too few to tell whether they pile up.
    EXPECT_TRUE(begins || closed.size() < 6 || Growing(closed).empty())
        << "more of these each time the page closes: " << Growing(closed);
  }

 private:
  void ExpectFresh(const std::string& page, const Action& open, const std::string& how) {
    if (server.sessions().empty() || !server.sessions().front()->role || !UI_HasPageLayer(page)) return;
    SCOPED_TRACE(how);
    practice::Session& session = *server.sessions().front();
    for (const int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN, RES_DIAMOND})
      practice::GiveResource(session, resource, 1'234'567);
    ItemList more;
    for (const auto& item : session.role->items.items()) more.push_back({item.id(), 3});
    practice::GiveItems(session, more);
    const auto next = [&](int storage) {
      return GetDataManager().GetGameDataByIndex(storage, m_given % GetDataManager().GetDataSize(storage)).GetInt("ID");
    };
    practice::GiveStar(session, next(DataFileStars), 1);
    practice::GiveTreasure(session, next(DataFileTreasureBase));
    if (!practice::HasTitan(session, next(DataFileTitanBase))) practice::WakeTitan(session, next(DataFileTitanBase));
    if (auto& heroes = *session.role->heroes.mutable_list(); !heroes.empty()) {
      protocol::BaseHero& hero = heroes[m_given % heroes.size()];
      hero.set_skillpoint(hero.skillpoint() + 1);
      for (protocol::BaseHeroProperty& attribute : *hero.mutable_properties()) attribute.set_value(attribute.value() + 1);
      session.Send(SYNC_HERO_INFO, hero);
    }
    ++m_given;
    for (int deed = practice::Deed::Build; deed <= practice::Deed::WoundBoss; ++deed)
      session.Did({static_cast<practice::Deed::Kind>(deed), 7, 1});
    frames(20, 0.1);
    Reconnect();
    UI_ClosePageLayerByName("UI/Titan_GetNew");  // it would cover the control that opens the page
    // These pages show the ranking at the time of the request.
    static const std::set<std::string> kRanks{"UI/Event_rank", "UI/Event_Dragon_Award", "UI/Event_Treasure_Rank",
                                              "UI/Event_ZoneVSZoneNew"};
    const auto told = heard;
    const std::string kept = Shown(UI_GetPageLayerByName(page)), fresh = ShownAgain(page, open);
    if (!kept.empty() && !fresh.empty()) {
      openedAgain.insert(page);
      if (!kRanks.contains(page)) EXPECT_EQ(kept, fresh);
    }
    heard = told;
  }

  std::string m_body;
  int m_given = 0;
  std::map<int, int> m_news;  // by command: 1000 for each turn, and 1 for each message
};
