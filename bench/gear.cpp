// The storeroom of a player with 1,000 pieces of gear, 1,000 runes, and the materials to forge more.
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Gear/Storeroom.h"
#include "Limits.h"
#include "Rich.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "gamestate/DataFiles.h"
#include "host/GameLogic.h"
#include "host/Network.h"
#include "host/Screen.h"
#include "protobuf/gear2.pb.h"
#include "protobuf/rune4.pb.h"

namespace {
// Shared by the functions that open, tap, check and close the storeroom.
constexpr char kPage[] = "UI/Gear_Bag";
constexpr int kOwned = 1000;

void Deliver(int command, const google::protobuf::MessageLite& message) {
  zgame::ClientSinkCallbackMgr::GetInstance().Deliver(command, message.SerializeAsString());
}

// Needs the table of runes, whose size is the divisor. The quality follows from the ID, so runes
// with the same ID also have the same quality: ID 8 gives 1 + 7 % 6 = 2.
protocol::RuneInfo Rune(int uuid, int hole) {
  protocol::RuneInfo rune;
  rune.set_uuid(uuid);
  rune.set_id(1 + uuid * 7 % GetDataManager().GetDataSize(DataFileEquipmentRunes));
  rune.set_quality(1 + (rune.id() - 1) % 6);
  rune.set_pos(hole);
  return rune;
}

// Gives the player gear from the game's table, with up to four holes and a rune in every second hole.
void OwnGear() {
  protocol::EquipmentList list;
  const int rows = GetDataManager().GetDataSize(DataFileEquipment);
  for (int i = 0; i < kOwned; ++i) {
    // Steps through the table by five rows and starts again from its beginning, so the pieces are
    // a mix of rows.
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileEquipment, i * 5 % rows);
    protocol::ProEquipment& gear = *list.add_equiplist();
    gear.set_id(i + 1);
    gear.set_equipid(row.GetInt("EquipID"));
    gear.set_quality(row.GetInt("Quality"));
    // The first eight pieces get the positions 1 to 8, and the other 992 get 0.
    gear.set_pos(i < 8 ? i + 1 : 0);
    gear.set_holenum(i % 5);
    // Ten IDs are reserved for each piece, beginning above the 1,000 loose runes, so no rune ID
    // occurs twice. Piece i = 3 has three holes and gets the runes 1031 and 1033 in holes 1 and 3.
    // A piece without holes gets none.
    for (int hole = 1; hole <= gear.holenum(); hole += 2) *gear.add_runelist() = Rune(kOwned + 10 * i + hole, hole);
    // Adds a buff to 20 of the 1,000 pieces.
    if (i % 50 == 0) gear.add_runeexbuffs()->set_buffid(101);
  }
  // The capacity equals the number of pieces, so the storeroom is exactly full.
  list.set_cellnum(kOwned);
  Deliver(EQUIPMENT_LIST_NTF, list);
}

void OwnRunes() {
  protocol::RuneList list;
  // One rune in 20 has position 1, which makes 50, and the others have 0. The IDs run from 1 to
  // 1000, below those of the runes in the gear.
  for (int i = 0; i < kOwned; ++i) *list.add_list() = Rune(i + 1, i % 20 ? 0 : 1);
  list.set_cap(kOwned);
  Deliver(RUNE_LIST_NTF, list);
}

// Stops the program if the tap fails. Otherwise, a renamed control would show up only as a very
// fast benchmark.
void Tap(const char* page, const char* control) {
  if (!zgame::Screen_Tap(UI_GetNode(UI_GetPageLayerByName(page), control))) std::abort();
}

// The tables come first, because the items, gear and runes are all chosen from them. The storeroom
// is opened last and stays open on the given tab.
void Prepare(const char* tab) {
  FreshGame();
  LoadDataFiles();
  GetGameLogicManager().PutInState(enGameState_MainCity);
  OwnEverything();
  OwnGear();
  OwnRunes();
  Gear_SwithToBag();
  Tap(kPage, tab);
  // Four entries share a list item, so 1,000 of them fill 250, and the list has one item more.
  // This check must change together with kOwned or the layout of the list.
  if (UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItemsCount() != kOwned / 4 + 1) std::abort();
}

void StoreroomOpens(benchmark::State& state) {
  Prepare("Tab1");
  for (auto _ : state) {
    // Prepare leaves the page open, so each round can begin by closing it. Both closing and
    // opening are measured.
    UI_ClosePageLayerByName(kPage);
    Gear_SwithToBag();
  }
}
BENCHMARK(StoreroomOpens)->Unit(benchmark::kMillisecond);
const Limit opening{"Opening a storeroom with 1,000 pieces of gear, in milliseconds", "StoreroomOpens", "", 5};

// Switches from the materials to the runes.
void RunesOpen(benchmark::State& state) {
  Prepare("Tab2");
  for (auto _ : state) {
    // The way back to the materials is needed for the next round but isn't part of the result.
    state.PauseTiming();
    Tap(kPage, "Tab3");
    state.ResumeTiming();
    Tap(kPage, "Tab2");
  }
}
BENCHMARK(RunesOpen)->Unit(benchmark::kMillisecond);
const Limit runes{"Opening a storeroom tab with 1,000 runes, in milliseconds", "RunesOpen", "", 5};

// Each round turns the filter for one type on or off.
void Filter(benchmark::State& state, const char* tab, void (*open)(), const char* filter) {
  Prepare(tab);
  for (auto _ : state) {
    // Opening the filter page is measured too, together with both taps.
    open();
    Tap(filter, "Type1");
    Tap(filter, "Ok");
  }
}
// The gear and the runes have separate filter pages, but the controls in both are called Type1 and
// Ok, so they can share Filter.
void StoreroomFilters(benchmark::State& state) { Filter(state, "Tab1", Gear_OpenBagFilterPage, "UI/Gear_BagFilter"); }
BENCHMARK(StoreroomFilters)->Unit(benchmark::kMillisecond);
const Limit filtering{"Filtering 1,000 pieces of gear, in milliseconds", "StoreroomFilters", "", 5};

void RunesFilter(benchmark::State& state) { Filter(state, "Tab2", Gear_OpenRuneBagFilterPage, "UI/Gear_RuneFilter"); }
BENCHMARK(RunesFilter)->Unit(benchmark::kMillisecond);
const Limit runeFilter{"Filtering 1,000 runes, in milliseconds", "RunesFilter", "", 5};
}  // namespace
