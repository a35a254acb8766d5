// The page of a player with 60 titans: opening it, sorting the titans, and switching between its tabs.
#include <filesystem>
#include <fstream>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Enum/Hero.h"
#include "Limits.h"
#include "Rich.h"
#include "Titan/MainPage.h"
#include "Titan/Roster.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "gamestate/DataFiles.h"
#include "host/DataManager.h"
#include "host/Files.h"
#include "host/GameLogic.h"
#include "host/Network.h"
#include "host/Screen.h"
#include "protobuf/titan3.pb.h"

namespace {
constexpr int kTitans = 60;
constexpr char kPage[] = "UI/Titan_main";

// Loads a table with 120 copies of the first titan, because the game's own table has fewer titans.
void LoadTitans() {
  const std::string folder = zgame::GetWritableDirectory() + "/data";
  std::filesystem::create_directories(folder);
  // Reads only two lines of the game's table: the column names and the first titan, which serves
  // as the pattern for all copies.
  std::ifstream own(zgame::GameFolder("/data") + "/TitanBaseData.csv");
  std::string columns, titan;
  std::getline(own, columns), std::getline(own, titan);
  std::ofstream table(folder + "/TitanBaseData.csv");
  table << columns << "\n";
  // Writes IDs 1 to 120, twice as many as the player will own, so 60 titans stay missing. Only the
  // first two columns are new; the rest is copied from the second comma on. Titan 5 starts with
  // "5,4".
  for (int id = 1; id <= 2 * kTitans; ++id)
    table << id << "," << 3 + id % 4 << titan.substr(titan.find(',', titan.find(',') + 1)) << "\n";
  // Closing writes out buffered rows, so the data manager finds the whole table in the next lines.
  table.close();
  GetDataManager().SetFolder(folder);
  GetDataManager().LoadDataFile(DataFileTitanBase, "TitanBaseData.bin", zgame::enDateKeyType_oneKey, -1);
  GetDataManager().SetFolder("");
}

void OwnTitans() {
  protocol::ProTitanList list;
  for (int id = 1; id <= kTitans; ++id) {
    protocol::BaseTitanInfo& titan = *list.add_list();
    titan.set_id(id);
    titan.set_level(5 + id % 30);
    titan.set_starlv(1 + id % 4);
    titan.set_status(HERO_IN_CITY);
    titan.set_curstamina(100);
    // Mixes the powers so that their order differs from the order of the IDs: titan 13 has 1481
    // and titan 14 has 1018.
    titan.set_power(1000 + id * 37 % 500);
  }
  zgame::ClientSinkCallbackMgr::GetInstance().Deliver(TITAN_LIST_NTF, list.SerializeAsString());
}

// The order matters: the larger table replaces the one from LoadDataFiles, and only then do the
// titans arrive that refer to it. The page stays open for the benchmarks.
void Prepare() {
  FreshGame();
  LoadDataFiles();
  LoadTitans();
  GetGameLogicManager().PutInState(enGameState_MainCity);
  OwnEverything();
  OwnTitans();
  Titan_OpenTianMainPage();
  if (Titan_GetOwnTitanCnt() != kTitans || !UI_HasPageLayer(kPage)) std::abort();
}

void TitansOpen(benchmark::State& state) {
  Prepare();
  for (auto _ : state) {
    UI_ClosePageLayerByName(kPage);
    Titan_OpenTianMainPage();
  }
}
BENCHMARK(TitansOpen)->Unit(benchmark::kMillisecond);
const Limit opening{"Opening the page with 60 titans, in milliseconds", "TitansOpen", "", 5};

void TitansSort(benchmark::State& state) {
  Prepare();
  int order = 0;
  for (auto _ : state) {
    // Goes through the orders 2, 3, 4, 1 and then starts again, so two rounds in a row never sort
    // by the same order.
    Titan_Main_SetFilter(static_cast<TitanOrder>(1 + ++order % 4));
    Titan_RefreshMainPage();
  }
}
BENCHMARK(TitansSort)->Unit(benchmark::kMillisecond);
const Limit sorting{"Sorting 60 titans, in milliseconds", "TitansSort", "", 5};

// Switches between the titans that the player owns and those that are missing.
void TitansFilter(benchmark::State& state) {
  Prepare();
  int tab = 0;
  for (auto _ : state)
    if (!zgame::Screen_Tap(UI_GetNode(UI_GetPageLayerByName(kPage), ++tab % 2 ? "Tab2" : "Tab1"))) std::abort();
}
BENCHMARK(TitansFilter)->Unit(benchmark::kMillisecond);
const Limit filtering{"Filtering 60 titans, in milliseconds", "TitansFilter", "", 5};
}  // namespace
