/*
 * Checks when the game shows its night pictures and that it swaps images only when day and night
 * change. SetHour moves the clock of the device, and Night prepares a game that owns the night
 * files and is old enough to use them. CheckNightResourceAllOK has to run again after a change of
 * the files or the date, while the hour, the option and the player's flags are read at each query.
 */
#include <ctime>
#include <filesystem>
#include <fstream>

#include "Enum/AccountKey.h"
#include "Enum/City.h"
#include "core/Host.h"
#include "core/Session.h"
#include "gamestate/SceneFiles.h"
#include "gamestate/SceneResources.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/Files.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "support/Game.h"

namespace {
// Sets the local time of the device.
void SetHour(int hour, int day = 10) {
  std::tm time{};
  // tm_year counts from 1900, so 126 is 2026, and the month stays 0 for January. The value -1 lets
  // mktime find out whether daylight saving time applies. The clock takes milliseconds, hence the
  // factor 1000.
  time.tm_year = 126, time.tm_mday = day, time.tm_hour = hour, time.tm_isdst = -1;
  zgame::Clock_Set(std::mktime(&time) * int64_t{1000});
}

std::string PathOf(const char* file) { return zgame::GetWritableDirectory() + "/res/" + file; }

// A device with all files for the night, some days after the first start.
struct Night : Game {
  Night() {
    SetHour(12, 1);
    // This check at noon on day 1 comes before the files exist. The two days without a night are
    // counted from this moment.
    CheckNightResourceAllOK();
    for (const char* file : g_AllNightResourcesFileName) {
      // An output stream doesn't create directories, so a file name with a folder in it would
      // otherwise yield no file.
      std::filesystem::create_directories(std::filesystem::path(PathOf(file)).parent_path());
      std::ofstream(PathOf(file)) << "picture";
    }
    SetHour(12);
    CheckNightResourceAllOK();
  }
};

std::vector<std::string> NotesSince(size_t from) { return {zgame::Notes().begin() + from, zgame::Notes().end()}; }
bool Has(const std::vector<std::string>& notes, const std::string& note) {
  return std::find(notes.begin(), notes.end(), note) != notes.end();
}
}  // namespace

TEST(DayAndNight, DependsOnTimeOptionMapAndFestival) {
  constexpr int64_t kFestival = 1 << USER_MISC_BIT_IN_YALADA, kPlain = 1 << USER_MISC_BIT_YALADA;
  // Night lasts from 20:00 until before 7:00 and needs the option. A top battle or the festival
  // bit makes it night even at noon with the option off. The last row shows that the plain bit
  // overrules both of them.
  const struct {
    int hour;
    bool option, topBattle;
    int64_t misc;
    bool night;
  } kCases[] = {
      {6, true, false, 0, true},           {7, true, false, 0, false},
      {19, true, false, 0, false},         {20, true, false, 0, true},
      {23, false, false, 0, false},        {12, false, true, 0, true},
      {12, false, false, kFestival, true}, {12, true, true, kFestival | kPlain, false},
  };
  Night game;
  for (const auto& test : kCases) {
    SetHour(test.hour);
    LoadResource_SetNightViewEnable(test.option);
    GetAccountData().SetInt64Param(Account::UserMisc, test.misc);
    EXPECT_EQ(CheckCurrentTimeInNight(test.topBattle), test.night) << test.hour << " " << test.misc;
  }
}

TEST(DayAndNight, HasNoNightInTheFirstTwoDaysOrWithMissingFiles) {
  Night game;
  const auto nightAt = [](int hour, int day) {
    SetHour(hour, day);
    CheckNightResourceAllOK();
    // Asking for a top battle makes it night at any hour, so the result depends on the age of the
    // game and on the files alone.
    return CheckCurrentTimeInNight(true);
  };
  EXPECT_FALSE(nightAt(11, 3)) << "one hour less than two days after the first start";
  EXPECT_TRUE(nightAt(12, 3));
  std::filesystem::remove(PathOf("ui_mcbuildings_night.png"));
  EXPECT_FALSE(nightAt(12, 3));
}

TEST(DayAndNight, LoadsImagesOnlyAfterAChange) {
  Night game;
  Util_SetTopBattleServerID(900);
  const auto enterCity = [] {
    const size_t before = zgame::Notes().size();
    // Clear runs first, and its result tells Load what to do. The notes written in between list
    // the images removed and added.
    SwitchTheDayNightSenseOfSightLoad(SwitchTheDayNightSenseOfSightClear());
    return NotesSince(before);
  };
  const std::string day = "biggfx/mc_ground_0.png", night = "biggfx_night/mc_ground_night_0.png";
  const auto first = enterCity();
  EXPECT_TRUE(Has(first, "addImage " + day));
  EXPECT_FALSE(Has(first, "removeImage " + day));
  EXPECT_TRUE(enterCity().empty());

  SetHour(22);
  const auto evening = enterCity();
  EXPECT_TRUE(Has(evening, "removeImage " + day));
  EXPECT_TRUE(Has(evening, "addImage " + night));
  EXPECT_FALSE(Has(evening, "addImage " + day));
  EXPECT_TRUE(GetMapManager().IsCurrentInNight());

  // At noon, the world map is dark only for server 900, which was set as the top battle above.
  SetHour(12);
  for (const int server : {7, 900}) {
    GetAccountData().SetCurrentViewServerID(server);
    SwitchTheDayNightSenseOfSightLoadWild(SwitchTheDayNightSenseOfSightClearWild());
    EXPECT_EQ(GetMapManager().IsCurrentInNightWild(), server == 900);
  }
}
