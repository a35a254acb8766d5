#include "Enum/Item.h"
#include "gamestate/Reconnect.h"
#include "host/Unwritten.h"
#include "outside/MainMenuBar.h"
#include "practice/Session.h"
#include "support/Online.h"
#include "terminal/Screen.h"

namespace {
using terminal::Target;

constexpr char kMenu[] = "UI/BuildingFuncNewMenu", kGrowth[] = "UI/BuildingLvup", kHourglasses[] = "UI/ui_SpeedUpList",
               kSacks[] = "UI/Material_List", kEquipment[] = "UI/Hero_EquipCompose";

// What he touches where, the first that he finds. In the city he does the next task between all that waits for him.
const std::map<std::string, std::vector<std::string>> kHabits{{"", {"Free", "Get rewards", "Infantry"}},
                                                              {"UI/Task_NewDetail", {"Claim"}},
                                                              {"UI/levelup_notice", {"OK"}},
                                                              {"UI/GeneralFight_DungeonDetail", {"Fight"}},
                                                              {kMenu, {"Free", "Speed up", "Upgrade", "Build"}},
                                                              {kGrowth, {"Upgrade", "Build"}},
                                                              {kHourglasses, {"Use"}},
                                                              {kSacks, {"Use"}}};
const std::set<std::string> kPromising{"Claim",  "Sign in", "To battle",   "Summon",  "Raise",  "Sword",
                                       "Shield", "Helmet",  "Breastplate", "Greaves", "Sandals"};

// He reads the screen, follows each finger and each mark, takes what is his, and does the next task. He pays nothing.
struct Newcomer : Online {
  terminal::Screen screen;
  std::map<std::string, int> followed;  // this evening
  std::string last;                     // what he has touched
  int64_t rests = 0;                    // from the next task until then, since something is lacking
  bool isBeaten = false;                // this evening, in the campaign

  Newcomer() {
    server.world.beginning = practice::Beginning::New;
    server.world.hasAllEvents = false;
  }
  practice::Role& role() { return server.world.roles.begin()->second; }

  bool touch(const std::function<bool(const Target&)>& isWanted) {
    for (const Target& target : std::vector(screen.Targets())) {
      if (!isWanted(target) || !(zgame::Screen_Slide(target.node, 100) || zgame::Screen_Tap(target.node))) continue;
      last = target.label;
      return true;
    }
    return false;
  }
  bool touch(const std::string& caption) {
    return touch([&](const Target& target) { return (target.label + " ").starts_with(caption + " "); });
  }
  void leave() {
    last.clear();
    zgame::Screen_ReleaseKey(zgame::Key_Back);
  }

  bool follows(const Target& target) {
    constexpr int kPatience = 4;
    const bool promises = target.isNew || kPromising.contains(target.label.substr(0, target.label.find("  ")));
    return promises && followed[zgame::PlaceOf(target.node)]++ < kPatience;
  }
  static bool isNewStage(const Target& target) {
    return target.label.starts_with("Stage ") && target.label.find_first_of("*c") == std::string::npos;  // won, or closed
  }

  void act() {
    screen.Update();
    const std::string page = screen.PageOnTop();
    if (touch([](const Target& target) { return target.isMeant && !target.label.ends_with('?'); })) return;
    if (page == "UI/ui_guide_TipBox") return void(touch(">"));
    if (state() != enGameState_MainCity) return void(touch("Continue") || (isBeaten |= touch("Leave")));
    if ((page == kSacks && last == "Use") || (page == kEquipment && last == "Raise")) return leave();
    if (const auto habits = kHabits.find(page); habits != kHabits.end())
      for (const std::string& caption : habits->second)
        if (touch(caption)) return;
    if (touch([this](const Target& target) { return follows(target); })) return;
    if (page.empty() && rests < zgame::DeviceTime() && touch("Next:")) return;
    if (!isBeaten && (touch("Fight here") || touch(isNewStage))) return;
    if (page == kGrowth && last != "Get" && touch("Get")) return;
    if (page == kGrowth || page == kHourglasses) rests = zgame::DeviceTime() + 120'000;
    page.empty() ? frames(10, 2) : leave();
  }

  int growth() {  // levels of all that he has
    int levels = 0;
    for (const protocol::BuildingInfo& building : role().buildings.buildings()) levels += building.level();
    for (const protocol::BaseHero& hero : role().heroes.list()) levels += hero.level();
    return levels;
  }
};
}  // namespace

TEST(FirstWeek, EachEveningBringsSomethingAndNothingRunsOut) {
  constexpr int64_t kDay = 86'400'000, kEvening = 1'800'000;
  Newcomer game;
  for (int day = 1; day <= 7; ++day) {
    SCOPED_TRACE("day " + std::to_string(day));
    ASSERT_TRUE(game.enterCity());
    game.followed.clear();
    game.isBeaten = false;
    const int64_t begin = zgame::DeviceTime(), diamonds = game.role().Amount(RES_DIAMOND);
    const int before = game.growth();
    std::vector<int64_t> stores;
    for (const int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) stores.push_back(game.role().Amount(resource));
    EXPECT_LT(std::ranges::max(stores), 4 * std::ranges::min(stores)) << "one is lacking while another piles up";
    while (zgame::DeviceTime() < begin + kEvening) {
      game.frames(10, 0.4);
      game.act();
      if (day == 1) ASSERT_FALSE(game.screen.Shows("Hire a second one")) << "nobody asks a newcomer for diamonds";
    }
    EXPECT_GT(game.growth(), before);
    EXPECT_GE(game.role().Amount(RES_DIAMOND), diamonds);
    EXPECT_TRUE(MainMenuBar_GetRecommandTaskID());
    Gamelogic_Logout();
    zgame::Clock_Set(begin + kDay);
  }
}
