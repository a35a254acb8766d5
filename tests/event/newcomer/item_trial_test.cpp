#include "event/newcomer/ItemTrial.h"

#include "Enum/Cmd.h"
#include "host/Screen.h"
#include "protobuf/item.pb.h"
#include "support/City.h"

namespace {
constexpr char kUsePage[] = "UI/Event_DefeatXerxes_ItemUsePop";
enum { kMoon = 1, kSun };  // kinds of scrolls

void Own(Game& game, std::initializer_list<std::pair<int, int>> owned) {
  protocol::UserItems items;
  for (const auto& [id, amount] : owned) {
    items.add_items()->set_id(id);
    items.mutable_items()->rbegin()->set_amount(amount);
  }
  game.deliver(ITEM_UPDATE_NTF, items);
}
}  // namespace

// The player uses one scroll at a time. Without scrolls of a kind, any number of chests can be opened. Without chests, the
// page shows where both are found.
TEST(ItemTrial, UsesScrollsThenChests) {
  City game;
  Own(game, {{17036, 4}, {17003, 7}});
  const auto use = [&](int kind) {
    Event_DefeatXerxes_OpenItemPage(kind);
    const auto rows = UI_GetListView(UI_GetPageLayerByName(kUsePage), "List").getItems();
    EXPECT_EQ(rows.size(), 1u) << kind;
    if (Slider slider = UI_Find<Slider>(rows[0], "Slider")) EXPECT_EQ(slider.getPercent(), 7);
    EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(rows[0], "Use")));
    const auto used = game.sent<protocol::UseItemInfo>(USE_ITEM_REQ);
    return std::pair(used.itemid(), used.itemcnt());
  };
  EXPECT_EQ(use(kSun), std::pair(17036, 1));
  game.deliver(USE_ITEM_ACK, protocol::UseItemInfo());
  EXPECT_EQ(use(kMoon), std::pair(17003, 7));
  Own(game, {{17003, 0}});
  Event_DefeatXerxes_OpenItemPage(kMoon);
  EXPECT_TRUE(UI_GetNode(UI_GetPageLayerByName(kUsePage), "Go").isVisible());
}
