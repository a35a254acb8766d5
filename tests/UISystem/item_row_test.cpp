/*
 * Fills slots of a layout with an item or a cost and checks the text and the reaction to taps,
 * then checks that a lasting effect survives repeated painting. The slots are built by hand with
 * children named Icon and Count, which is how the functions find them, and are placed on an open
 * page so that taps can reach them. A slot is painted several times in each test, since the latest
 * call must fully replace what an earlier one set up.
 */
#include "UISystem/ItemRow.h"

#include "UISystem/Effect.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/Screen.h"
#include "support/City.h"

namespace {
constexpr char kInfoPage[] = "UI/item_info";

// Creates a slot like those in the layouts, on an open page.
template <class Kind>
Node Slot(const Page& page) {
  const Kind slot = Kind::create();
  slot.setContentSize(200, 100);
  slot.setPosition(200, 300);
  const ImageView icon = ImageView::create();
  icon.setName("Icon");
  icon.setContentSize(90, 90);
  const Text count = Text::create();
  count.setName("Count");
  slot.addChild(icon);
  slot.addChild(count);
  page.addChild(slot);
  return slot;
}
// Closes the window again after looking, so that the next check doesn't see one left from this
// tap.
bool ShowsInfoOnTap(const Node& slot) {
  zgame::Screen_Tap(UI_GetNode(slot, "Icon"));
  const bool isShown = UI_HasPageLayer(kInfoPage);
  UI_ClosePageLayerByName(kInfoPage);
  return isShown;
}
}  // namespace

TEST(ItemRow, TapShowsItemInfoExceptOnButtons) {
  City game;
  const Page page = UI_CreatePageLayerByFileName("UI/Waiting_connect");
  const Node slot = Slot<Layout>(page);
  UI_ShowItem(slot, {201, 3}, {.icon = "Icon"});
  EXPECT_TRUE(ShowsInfoOnTap(slot));
  // This call turns the info off, and the cost painted after it must turn it on again.
  UI_ShowItem(slot, {201, 3}, {.icon = "Icon", .tells = false});
  UI_ShowCost(slot, {202, 3});
  EXPECT_TRUE(ShowsInfoOnTap(slot));
  UI_ShowCost(slot, {RES_FOOD, 3}, USE_RES);
  EXPECT_FALSE(ShowsInfoOnTap(slot)) << "the resource still shows the item before it";
  // The button is created at the same position, so the old slot has to go before the tap.
  slot.removeFromParent();
  const Node button = Slot<Button>(page);
  UI_ShowCost(button, {201, 3});
  // In a button the tap belongs to the button itself, so the icon must not take it for the item
  // info.
  EXPECT_FALSE(ShowsInfoOnTap(button));
}

TEST(ItemRow, CostShowsWhetherAFewItemsAreMissing) {
  City game;
  const Node slot = Slot<Layout>(UI_CreatePageLayerByFileName("UI/Waiting_connect"));
  const struct {
    int64_t held, needed;
    const char *shown, *shortly;
  } cases[] = {
      {0, 5000, "0/5000", "0/5000"}, {9999, 9999, "9999/9999", "9999/9999"}, {12345, 12350, "12345/12350", "12.3K/12350"}};
  // Only the amount held is ever shortened, and only from some point above 9999. For 12345 of
  // 12350 the normal form shows that 5 are missing, which 12.3K hides.
  for (const auto& [held, needed, shown, shortly] : cases) {
    GetAccountData().UpdateProItemData(201, held);
    EXPECT_EQ(UI_ShowCost(slot, {201, needed}), held >= needed);
    EXPECT_EQ(UI_GetText(slot, "Count").getString(), shown);
    UI_ShowCost(slot, {201, needed}, USE_ITEM, kShortly);
    EXPECT_EQ(UI_GetText(slot, "Count").getString(), shortly);
  }
}

TEST(Effect, LastingEffectContinuesAfterARefresh) {
  Game game;
  const Node holder = Slot<Layout>(UI_CreatePageLayerByFileName("UI/Waiting_connect"));
  const auto play = [&] { return UI_LastingEffect(holder, "UI_glow_button.bin"); };
  // The slot already has its icon and count as children, so the effect is measured against this
  // number.
  const int before = holder.getChildrenCount();
  for (int paint = 0; paint < 3; ++paint) {
    EXPECT_TRUE(play().IsPlay());
    game.run(30);
    EXPECT_TRUE(zgame::Particle(holder.getChildren().front()).IsPlay());
  }
  // One more child after three calls means that the later calls found the running effect and
  // didn't add another.
  EXPECT_EQ(holder.getChildrenCount(), before + 1);
}
