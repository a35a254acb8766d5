/*
 * Plays seven simulated evenings as a new player and checks after each one that the player has
 * progressed without losing diamonds. The test loop alternates a few frames with one call of
 * act(), which reads the screen and makes at most one move from a fixed order of priorities. The
 * caption tables and the memory of the last tap decide whether to claim, upgrade, fight, rest or
 * go back. Levels and resources are read from the practice server's role, not from the screen.
 * After the logout, the clock jumps to the next day.
 */
#include "Enum/Item.h"
#include "gamestate/Reconnect.h"
#include "host/Unwritten.h"
#include "outside/MainMenuBar.h"
#include "practice/Session.h"
#include "support/Online.h"
#include "terminal/Screen.h"

namespace {
using terminal::Target;

constexpr char kMenu[] = "UI/BuildingFuncNewMenu", kUpgradePage[] = "UI/BuildingLvup", kHourglasses[] = "UI/ui_SpeedUpList",
               kResourceItems[] = "UI/Material_List", kEquipment[] = "UI/Hero_EquipCompose";

// The captions to tap on each page, the most important first. The first entry is for the city.
const std::map<std::string, std::vector<std::string>> kUsualTaps{{"", {"Free", "Get rewards", "Infantry"}},
                                                                 {"UI/Task_NewDetail", {"Claim"}},
                                                                 {"UI/levelup_notice", {"OK"}},
                                                                 {"UI/GeneralFight_DungeonDetail", {"Fight"}},
                                                                 {kMenu, {"Free", "Speed up", "Upgrade", "Build"}},
                                                                 {kUpgradePage, {"Upgrade", "Build"}},
                                                                 {kHourglasses, {"Use"}},
                                                                 {kResourceItems, {"Use"}}};
// These must equal the label up to its first double space, and isWorthATap limits their taps. The
// captions in kUsualTaps match by their first words and have no limit.
const std::set<std::string> kUsefulCaptions{"Claim",  "Sign in", "To battle",   "Summon",  "Raise",  "Sword",
                                            "Shield", "Helmet",  "Breastplate", "Greaves", "Sandals"};

// A player who follows guides and red dots, claims rewards and does the next task, but never spends diamonds on purpose.
struct Newcomer : Online {
  terminal::Screen screen;
  std::map<std::string, int> tapCounts;  // by control, this evening
  std::string lastTapped;                // the caption of the last tapped control
  int64_t restsUntil = 0;                // until this device time, the player doesn't begin the next task
  bool hasLostBattle = false;            // in the campaign, this evening

  // The world must be set up before the first login, because the test enters the city right after
  // construction.
  Newcomer() {
    server.world.beginning = practice::Beginning::New;
    server.world.hasAllEvents = false;
  }
  practice::Role& role() { return server.world.roles.begin()->second; }

  bool tapTarget(const std::function<bool(const Target&)>& isWanted) {
    // The loop runs over a copy, so it doesn't depend on the screen's list staying the same during
    // a tap. If a target can be neither slid nor tapped, the next wanted one is tried.
    for (const Target& target : std::vector(screen.Targets())) {
      if (!isWanted(target) || !(zgame::Screen_Slide(target.node, 100) || zgame::Screen_Tap(target.node))) continue;
      lastTapped = target.label;
      return true;
    }
    return false;
  }
  // The added spaces make whole words match: "Use" finds "Use" and "Use 5", but not "Used".
  bool tapTarget(const std::string& caption) {
    return tapTarget([&](const Target& target) { return (target.label + " ").starts_with(caption + " "); });
  }
  void goBack() {
    lastTapped.clear();
    zgame::Screen_ReleaseKey(zgame::Key_Back);
  }

  bool isWorthATap(const Target& target) {
    constexpr int kMostTaps = 4;
    const bool isUseful = target.isNew || kUsefulCaptions.contains(target.label.substr(0, target.label.find("  ")));
    // The count grows only for useful targets, and also when the tap then fails. The checks see 0,
    // 1, 2 and 3 and pass; the fifth sees 4 and is refused, so a control that stays useful can't
    // hold the player forever.
    return isUseful && tapCounts[zgame::PlaceOf(target.node)]++ < kMostTaps;
  }
  static bool isNewStage(const Target& target) {
    // Stages that are already won contain "*", and closed ones contain "closed".
    return target.label.starts_with("Stage ") && target.label.find_first_of("*c") == std::string::npos;
  }

  void act() {
    screen.Update();
    const std::string page = screen.PageOnTop();
    if (tapTarget([](const Target& target) { return target.isMeant && !target.label.ends_with('?'); })) return;
    if (page == "UI/ui_guide_TipBox") return void(tapTarget(">"));
    // Outside the city, nothing below this line runs. Having to tap "Leave" counts as a lost
    // battle and stops the campaign until the test resets the flag on the next day.
    if (state() != enGameState_MainCity) return void(tapTarget("Continue") || (hasLostBattle |= tapTarget("Leave")));
    // One use per visit is enough. Without this line, "Use" would be tapped again through
    // kUsualTaps. goBack clears lastTapped, so the next visit can use an item again.
    if ((page == kResourceItems && lastTapped == "Use") || (page == kEquipment && lastTapped == "Raise")) return goBack();
    if (const auto usual = kUsualTaps.find(page); usual != kUsualTaps.end())
      for (const std::string& caption : usual->second)
        if (tapTarget(caption)) return;
    if (tapTarget([this](const Target& target) { return isWorthATap(target); })) return;
    if (page.empty() && restsUntil < zgame::DeviceTime() && tapTarget("Next:")) return;
    if (!hasLostBattle && (tapTarget("Fight here") || tapTarget(isNewStage))) return;
    // A second "Get" in a row is refused. If the first one left this page on top, the player gives
    // up and rests.
    if (page == kUpgradePage && lastTapped != "Get" && tapTarget("Get")) return;
    // The pause of 120'000 ms, two minutes, holds back only "Next:". Claims, free offers and
    // battles go on.
    if (page == kUpgradePage || page == kHourglasses) restsUntil = zgame::DeviceTime() + 120'000;
    page.empty() ? frames(10, 2) : goBack();
  }

  int totalLevels() {  // of buildings and heroes
    int levels = 0;
    for (const protocol::BuildingInfo& building : role().buildings.buildings()) levels += building.level();
    for (const protocol::BaseHero& hero : role().heroes.list()) levels += hero.level();
    return levels;
  }
};
}  // namespace

TEST(FirstWeek, NewPlayerProgressesEveryDay) {
  constexpr int64_t kDay = 86'400'000, kEvening = 1'800'000;
  Newcomer game;
  for (int day = 1; day <= 7; ++day) {
    SCOPED_TRACE("day " + std::to_string(day));
    ASSERT_TRUE(game.enterCity());
    game.tapCounts.clear();
    game.hasLostBattle = false;
    const int64_t begin = zgame::DeviceTime(), diamonds = game.role().Amount(RES_DIAMOND);
    const int before = game.totalLevels();
    std::vector<int64_t> stores;
    for (const int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) stores.push_back(game.role().Amount(resource));
    // With a smallest store of 1000, the largest may be 3999 but not 4000. A store of zero always
    // fails.
    EXPECT_LT(std::ranges::max(stores), 4 * std::ranges::min(stores)) << "one resource is scarce while another piles up";
    while (zgame::DeviceTime() < begin + kEvening) {
      game.frames(10, 0.4);
      game.act();
      if (day == 1) ASSERT_FALSE(game.screen.Shows("Hire a second one")) << "the game asks a new player for diamonds";
    }
    EXPECT_GT(game.totalLevels(), before);
    EXPECT_GE(game.role().Amount(RES_DIAMOND), diamonds);
    EXPECT_TRUE(MainMenuBar_GetRecommandTaskID());
    Gamelogic_Logout();
    // The next evening begins exactly 24 hours after this one began, however far the last frames
    // ran past its end.
    zgame::Clock_Set(begin + kDay);
  }
}
