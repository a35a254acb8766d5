// The hall of a player with 150 heroes: opening it, sorting the heroes, and switching between its tabs.
#include <filesystem>
#include <fstream>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Enum/Hero.h"
#include "Limits.h"
#include "Rich.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "gamestate/DataFiles.h"
#include "hero/HallPage.h"
#include "hero/HeroHall.h"
#include "host/DataManager.h"
#include "host/Files.h"
#include "host/Frame.h"
#include "host/GameLogic.h"
#include "host/Network.h"
#include "host/Screen.h"
#include "protobuf/hero.pb.h"

namespace {
// Used for the table, for the player's heroes and for the check in Prepare, so the player owns
// each hero in the table.
constexpr int kHeroes = 150;

// Loads a table with 150 copies of the first hero, because the game's own table has fewer heroes.
void LoadHeroes() {
  // The copy goes to the writable directory, so the game's own table stays unchanged.
  const std::string folder = zgame::GetWritableDirectory() + "/data";
  std::filesystem::create_directories(folder);
  std::ifstream own(zgame::GameFolder("/data") + "/HeroBaseData.csv");
  std::string columns, hero;
  // Takes the line with the column names and the first hero. The rest of the table isn't needed.
  std::getline(own, columns), std::getline(own, hero);
  std::ofstream table(folder + "/HeroBaseData.csv");
  table << columns << "\n";
  // Replaces the first two columns and keeps the rest of the line from its second comma on. A hero
  // "1,3,x,y" becomes "7,4,x,y" for ID 7, because 1 + 7 % 4 = 4. The line needs at least two
  // commas, or substr throws an exception.
  for (int id = 1; id <= kHeroes; ++id)
    table << id << "," << 1 + id % 4 << hero.substr(hero.find(',', hero.find(',') + 1)) << "\n";
  // The table must be completely written before LoadDataFile reads it.
  table.close();
  GetDataManager().SetFolder(folder);
  GetDataManager().LoadDataFile(DataFileHeroBase, "HeroBaseData.bin", zgame::enDateKeyType_oneKey, -1);
  GetDataManager().SetFolder("");
}

void OwnHeroes() {
  protocol::HeroList list;
  for (int id = 1; id <= kHeroes; ++id) {
    protocol::BaseHero& hero = *list.add_list();
    hero.set_id(id);
    // Levels run from 20 to 49 and qualities from 1 to 6. Hero 31, for example, has level 21 and
    // quality 2. Sorting thus meets both different and equal values.
    hero.set_level(20 + id % 30);
    hero.set_quality(1 + id % 6);
    for (int place = 1; place <= 6; ++place) {
      protocol::EquipData& equip = *hero.add_equips();
      equip.set_id(place);
      equip.set_pos(place);
      equip.set_level(hero.level());
    }
    for (const int skill : {201, 202, 203, 204, 205, 206, 207, 208, 101, 102, 103, 104}) {
      protocol::SimpleSkill& entry = *hero.add_skills();
      entry.set_skillid(skill);
      // The skill is already in the list here, so the positions run from 1 to 12.
      entry.set_skillpos(hero.skills_size());
      entry.set_openflag(1);
      entry.set_level(hero.level());
    }
    // Goes through consecutive values of the enum, so its order matters. All attributes of a hero
    // get the same value between 100 and 189. Hero 13 has 100 + 91 % 90 = 101, and the values
    // repeat after 90 heroes.
    for (int attribute = HERO_LEADERSHIP; attribute <= HERO_REPUTATION; ++attribute) {
      protocol::BaseHeroProperty& value = *hero.add_properties();
      value.set_property(attribute);
      value.set_value(100 + id * 7 % 90);
    }
  }
  zgame::ClientSinkCallbackMgr::GetInstance().Deliver(SYNC_HERO_LIST, list.SerializeAsString());
}

// LoadHeroes follows LoadDataFiles, so that its table is the one loaded last. The heroes must
// arrive before the hall opens, and the hall is still open when the function returns.
void Prepare() {
  FreshGame();
  LoadDataFiles();
  LoadHeroes();
  GetGameLogicManager().PutInState(enGameState_MainCity);
  OwnEverything();
  OwnHeroes();
  Hero_Hall_Open();
  // Stops the program if the hall doesn't list all 150 heroes, since the times would then belong
  // to a shorter list.
  if (UI_GetListView(HeroHall(), "Heroes").getItemsCount() != kHeroes) std::abort();
}

void HallOpens(benchmark::State& state) {
  Prepare();
  for (auto _ : state) {
    // The hall is open from Prepare or the round before, so each round measures one closing and
    // one opening.
    Hero_Hall_Close();
    Hero_Hall_Open();
  }
}
BENCHMARK(HallOpens)->Unit(benchmark::kMillisecond);
const Limit opening{"Opening the hall with 150 heroes, in milliseconds", "HallOpens", "", 5};

// Works only while the hall is open. A failed tap ends the program instead of being measured as a
// fast one.
void Tap(const std::string& control) {
  if (!zgame::Screen_Tap(UI_GetNode(HeroHall(), control))) std::abort();
}

// Chooses another order each time. The panel with the orders stays open.
void HallSorts(benchmark::State& state) {
  Prepare();
  Tap("Sort");
  for (int frames = 30; frames > 0; --frames) zgame::RunFrame(1.0 / 60);  // until the panel is open
  int order = 0;
  // Begins with Order2, continues to Order5 and then starts again at Order1. The same order is
  // never chosen twice in a row, so there is always something to sort.
  for (auto _ : state) Tap("Order" + std::to_string(1 + ++order % 5));
}
BENCHMARK(HallSorts)->Unit(benchmark::kMillisecond);
const Limit sorting{"Sorting 150 heroes, in milliseconds", "HallSorts", "", 5};

// Switches between the heroes that the player owns and those that are missing.
void HallFilters(benchmark::State& state) {
  Prepare();
  int tab = 0;
  // The counter is raised first, so the first round taps Tab2 and the second Tab1. From then on,
  // each tap leaves the tab chosen before.
  for (auto _ : state) Tap(++tab % 2 ? "Tab2" : "Tab1");
}
BENCHMARK(HallFilters)->Unit(benchmark::kMillisecond);
const Limit filtering{"Filtering 150 heroes, in milliseconds", "HallFilters", "", 5};
}  // namespace
