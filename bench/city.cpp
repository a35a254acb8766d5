// One frame of a full city without any input: 40 buildings, 200 queues, and 5 pages with 100 controls each.
#include <filesystem>
#include <fstream>

#include "Enum/GameState.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "Limits.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Module.h"
#include "gamestate/DataFiles.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/Files.h"
#include "host/Frame.h"
#include "host/GameLogic.h"
#include "host/LayoutFile.h"
#include "host/MapManager.h"
#include "host/ProgManager.h"
#include "host/calls.h"

namespace {
// Each building gets 200 / 40 = 5 queues. The controls are 5 pages of 20 rows with 5 controls
// each, so 500 in all.
constexpr int kBuildings = 40, kQueues = 200, kPages = 5, kRows = 20;

// Needs the building places to be loaded before, because their count is the divisor. If there are
// fewer than 40 places, they are used again from the first one on.
void PutBuildings() {
  const int places = GetMapManager().GetBuildingPosInfoCount();
  for (int i = 0; i < kBuildings; ++i) {
    const zgame::BuildingPosInfo place = GetMapManager().GetBuildingPosInfoByIndex(i % places);
    // The buildings get the IDs 100 to 139. StartQueues refers to them by the same numbers, so
    // both functions must change together.
    GetAccountData().AddBuildingInfo(100 + i, place.BuildType, BSTATUS_NORMAL, 5, place.PosID, 0, 0, 0);
  }
}

void StartQueues() {
  for (int i = 0; i < kQueues; ++i) {
    zgame::CZGBaseData record = zgame::CZGBaseData::create();
    zgame::ZGProperty fields = record.GetSubParam();
    // The type changes after 40 queues and the building with each queue. Queue 85, for example,
    // has the type enProgType_Build + 2 and belongs to building 105.
    fields.SetInt("ProgType", enProgType_Build + i / kBuildings);
    fields.SetInt("ProgID", 100 + i % kBuildings);
    fields.SetInt64("ProgStart", zgame::ServerTime());
    // The end lies far ahead, so that the queues still run while the frames are measured.
    fields.SetInt64("ProgEnd", zgame::ServerTime() + 100'000'000);
    GetProgManager().AddProgData(record);
  }
}

// Opens pages with 20 rows, each with a countdown.
void OpenPages() {
  // The layouts are generated in the writable directory, so the layout folder must point there
  // until the pages are open.
  const std::string folder = zgame::GetWritableDirectory() + "/layouts";
  std::filesystem::create_directories(folder + "/UI");
  zgame::SetLayoutFolder(folder);
  for (int page = 0; page < kPages; ++page) {
    const std::string name = "UI/Busy" + std::to_string(page);
    std::ofstream layout(folder + "/" + name + ".layout");
    for (int row = 0; row < kRows; ++row) {
      // Steps of 10 keep the tags in a page distinct: row 0 has the tags 1 to 5, and row 19 has
      // 191 to 195. The countdown is found again by 10 * row + 4.
      const int tag = 10 * row;
      layout << "layout " << tag + 1 << " Row\n  image " << tag + 2 << " Icon\n  text " << tag + 3 << " Name\n  bmfont "
             << tag + 4 << " Time\n  button " << tag + 5 << " Go\n";
    }
    // Writes the buffered text to the file before the page is created from it.
    layout.close();
    const Page opened = UI_CreatePageLayerByFileName(name);
    for (int row = 0; row < kRows; ++row) UI_GetTextBMFont(opened, 10 * row + 4).startTimer(100'000);
  }
  zgame::SetLayoutFolder(zgame::GameFolder("/layouts"));
}

// The order matters: the clock is set before StartQueues reads it, and the building places are set
// up before PutBuildings uses them. All of this happens before the loop, so only RunFrame is
// measured.
void IdleCityFrame(benchmark::State& state) {
  FreshGame();
  zgame::Clock_Set(1'700'000'000'000);
  LoadDataFiles();
  GetMapManager().InitMCBuildingPostionInfo();
  PutBuildings();
  StartQueues();
  GetGameLogicManager().PutInState(enGameState_MainCity);
  GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_City).SetCityBuildings();
  gamestate_maincitystate_Enter();
  OpenPages();
  for (auto _ : state) zgame::RunFrame(1.0 / 60);
}
BENCHMARK(IdleCityFrame)->Unit(benchmark::kMicrosecond);
// One percent of a frame at 60 frames per second, about 167 microseconds.
const Limit limit{"Idle frame of a full city, in microseconds", "IdleCityFrame", "", 1e6 / 60 / 100};
}  // namespace
