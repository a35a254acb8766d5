#include <regex>

#include "Enum/EventType.h"
#include "Enum/MenuBar.h"
#include "event/Event.h"
#include "generalbattle/Chapter.h"
#include "protobuf/chapter2.pb.h"
#include "protobuf/event.pb.h"
#include "store/DiamondShop.h"
#include "store/Packs.h"
#include "support/Explorer.h"

namespace {
constexpr int64_t kDay = 24 * 3600 * 1000LL;
constexpr char kBar[] = "UI/ui_mainmenubar";
constexpr char kFinger[] = "UI/ui_guide_Focus";  // points at the next task while the player is idle

// Adds the visible controls, their texts without countdowns, and whether they are disabled.
void Describe(const Node& node, std::string& seen) {
  static const std::regex time(R"((\d+d )?\d\d:\d\d(:\d\d)?)");
  const std::string& name = node.getName();
  // Resources grow, and the bag receives the claimed rewards.
  if (!node.isVisible() || name == "Resources" || name == "Bag") return;
  const std::string written = Text(node).getString() + RichText(node).getString();
  const std::string text = written.empty() ? Button(node).getTitleText() : written;
  seen += PlaceOf(node) + " " + std::regex_replace(text, time, "") + (node.isEnabled() ? "\n" : " (off)\n");
  for (const Node& child : node.getChildren()) Describe(child, seen);
}

struct Player : Explorer {
  using PageTexts = std::map<std::string, std::string>;

  void RecordPages(const std::string& what, PageTexts& seen) {
    until([] { return !UI_HasPageLayer("UI/Waiting_connect"); }, 5);
    run(0.5);
    for (const Page& page : GetUIManager().GetPages())
      if (page.getName() != kFinger && (seen.size() < 2 || page.getName() != kBar)) Describe(page, seen[what]);
    if (claimsRewards) Claim();
    GoHome(enGameState_MainCity);
  }
  PageTexts RecordAllPages() {
    PageTexts seen;
    GoHome(enGameState_MainCity);
    RecordPages("the city", seen);
    tap(kBar, MenuBar::kSignIn);
    RecordPages("the daily gift", seen);
    generalbattle_tryOpenToDungeon(0);
    RecordPages("the campaign", seen);
    std::set<int> types;
    for (const EventRecord& event : Event_List()) types.insert(event->type());
    for (const int changesEveryMinute : {SERVER_EVENT_SEA_PVP, SOLO_EVENT_PVE}) types.erase(changesEveryMinute);
    for (const int type : types) {
      Event_GotoByType(type);
      RecordPages(Event_GetNameByType(type) + " " + std::to_string(type), seen);
    }
    return seen;
  }

  // Stops production and recovery for two days. They would change the pages every five minutes.
  void StopProduction() {
    for (const char* until : {"produced", "recovered"})
      server.sessions().front()->role->records.Of<int64_t>(until) = zgame::DeviceTime() + 2 * kDay;
  }

  // Lets time pass without the server's messages at midnight. Each feature must request its new data itself.
  void PassWithoutNotification(int seconds) {
    for (; seconds > 0; --seconds) {
      server.sessions().front()->day = 0;
      frames(1, 1);
    }
  }

  bool claimsRewards = false;

 private:
  // Taps all controls on the open pages that may claim a reward.
  void Claim() {
    left.clear();
    known.clear();
    Look();
    for (const std::string& place : std::vector(left)) {
      const std::string name = place.substr(place.rfind('/') + 1);
      if (name != "Act" && name != "Claim" && name != "Icon") continue;
      if (const Node found = Find(place)) Touch(found);
    }
  }
};
}  // namespace

TEST(Day, PagesShowTheSameAfterMidnightAsAfterALogin) {
  Player player;
  player.server.world.beginning = practice::Beginning::Grown;
  zgame::Clock_Set((zgame::DeviceTime() / kDay + 1) * kDay - 3'600'000);
  ASSERT_TRUE(player.enterCity());
  player.StopProduction();
  player.claimsRewards = true;
  player.RecordAllPages();
  player.claimsRewards = false;

  // Use up the stage's challenges and the daily gift. None of the pages that are opened later requests them again.
  constexpr int kStage = 151;
  const auto challenges = [] { return ChallengesOf(kStage).left; };
  const auto hasGift = [] { return MainMenuBar_GetDailyFreeGiftStatus(IAP_FREE_EVENT); };
  const int allowed = challenges();
  protocol::OneDungeon fought;
  fought.set_dungeonid(kStage);
  fought.set_challengecnt(allowed);
  fought.set_maxchallengecnt(allowed);
  SetChallenges(fought);
  if (hasGift()) Util_TakeFreePacket(IAP_FREE_EVENT);
  player.run(2);
  EXPECT_EQ(challenges(), 0);
  EXPECT_FALSE(hasGift());
  player.PassWithoutNotification(4000);
  EXPECT_EQ(challenges(), allowed);
  EXPECT_TRUE(hasGift());
  const auto stayed = player.RecordAllPages();
  Gamelogic_Logout();
  ASSERT_TRUE(player.enterCity());
  const auto fresh = player.RecordAllPages();
  for (const auto& [what, seen] : fresh) EXPECT_EQ(stayed.contains(what) ? stayed.at(what) : "", seen) << what;
}

// The pages of many events are open, one above the other. Each page must refresh itself.
TEST(Day, OpenPagesShowTheNewDayAfterMidnight) {
  Player player;
  player.server.world.beginning = practice::Beginning::Grown;
  zgame::Clock_Set((zgame::DeviceTime() / kDay + 1) * kDay - 600'000);
  ASSERT_TRUE(player.enterCity());
  player.StopProduction();
  player.GoHome(enGameState_MainCity);
  const auto open = [&](int type) {
    Event_GotoByType(type);
    player.frames(10, 0.05);
  };
  std::set<int> types;
  for (const EventRecord& event : Event_List()) types.insert(event->type());
  for (const int leavesCity : {SERVER_EVENT_SEA_PVP, SOLO_EVENT_PVE}) types.erase(leavesCity);
  std::map<std::string, int> pages;  // the event that each page has shown last
  for (const int type : types) {
    open(type);
    pages[GetCurPageLayer().getName()] = type;
  }
  pages.erase("UI/Task_7DaysMissions");  // an open page stays at its day, and a newly opened one shows the current day
  EXPECT_GT(pages.size(), 50u);
  player.PassWithoutNotification(600);
  for (const auto& [page, type] : pages) {
    const std::string kept = Shown(UI_GetPageLayerByName(page)), fresh = player.ShownAgain(page, [&] { open(type); });
    if (!fresh.empty()) EXPECT_EQ(kept, fresh) << type << " " << page;  // empty if the event has ended
  }
}
