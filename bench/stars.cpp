// The bag of a player with 1,000 constellations: opening it, and filtering them by set or position.
#include "Constellation/BagPage.h"
#include "Constellation/StarBag.h"
#include "Enum/Cmd.h"
#include "Limits.h"
#include "Rich.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "gamestate/DataFiles.h"
#include "host/Network.h"
#include "host/Screen.h"
#include "protobuf/gear3.pb.h"

namespace {
constexpr char kPage[] = "UI/Hero_Star_Bag";
constexpr int kStars = 1000, kKinds = 72;

// Builds the bag and leaves its page open. StarsOpen needs a page to close in its first round, and
// StarsFilter needs one to tap.
void Prepare() {
  FreshGame();
  LoadDataFiles();
  OwnEverything();
  protocol::StarEquipInBagList bag;
  for (int i = 0; i < kStars; ++i) {
    protocol::StarEquip& star = *bag.add_list();
    star.set_uuid(i + 1);
    // Since 7 and 72 share no factor, any 72 stars in a row have different IDs. For example, i =
    // 11 gives 77 % 72 + 1 = 6.
    star.set_id(1 + i * 7 % kKinds);
    star.set_star(1 + i % 6);
    star.set_level(1 + i % 15);
    star.set_propid(star.id());
  }
  // The capacity equals the number of stars, so the bag is exactly full.
  bag.set_cap(kStars);
  zgame::ClientSinkCallbackMgr::GetInstance().Deliver(STAR_EQUIP_INBAG_NTF, bag.SerializeAsString());
  if (Hero_Hall_StarEquipListSize() != kStars) std::abort();
  Constellation_OpenBag(1);
}

void StarsOpen(benchmark::State& state) {
  Prepare();
  for (auto _ : state) {
    UI_ClosePageLayerByName(kPage);
    Constellation_OpenBag(1);
  }
}
BENCHMARK(StarsOpen)->Unit(benchmark::kMillisecond);
const Limit opening{"Opening a bag with 1,000 constellations, in milliseconds", "StarsOpen", "", 5};

void StarsFilter(benchmark::State& state) {
  Prepare();
  int step = 0;
  for (auto _ : state) {
    // Each round taps one filter and the next round taps the following one, so the result is an
    // average over the four. "ByPlace" comes before the two places.
    const char* const filters[] = {"BySet", "ByPlace", "Place2", "Place1"};
    if (!zgame::Screen_Tap(UI_GetNode(UI_GetPageLayerByName(kPage), filters[step++ % 4]))) std::abort();
  }
}
BENCHMARK(StarsFilter)->Unit(benchmark::kMillisecond);
const Limit filtering{"Filtering 1,000 constellations, in milliseconds", "StarsFilter", "", 5};
}  // namespace
