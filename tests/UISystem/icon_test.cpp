/*
 * Puts item and constellation icons into slots and inspects the nodes that result. The picture,
 * the amount and the small extras hang below one child of the slot, which is found by its tag,
 * while the frame for the item's grade is the texture of the slot itself if that is an image.
 * Since slots are reused, much of the checking is about what must disappear when the next icon is
 * set.
 */
#include "UISystem/Icon.h"
#include "Enum/DataFile.h"
#include "core/Text.h"
#include "host/DataManager.h"
#include "support/Game.h"
#include "support/Tables.h"

namespace {
// STR_PIC and STR_Pic differ only in case but are separate columns: the first names the main
// picture, the second holds the text in the corner. Item 3 has no ordinary icon and is drawn as
// the constellation with ID 2.
constexpr char kItems[] =
    "ID,INT_OpType,INT_OpValue,ExtParam,ExtParam1,STR_PIC,INT_Grade,Icon_Small,STR_Pic\n"
    "1,1,0,,,sword.png,4,new.png##hot.png,8h\n"
    "2,1,0,,,shield.png,0,,-1\n"
    "3,129,2,3,0,star.png,4,,\n";

ImageView Slot(double side = 92) {
  ImageView slot = ImageView::create();
  slot.setContentSize(side, side);
  return slot;
}
void LoadStars(Tables& tables) {
  tables.load(DataFileStars, zgame::enDateKeyType_oneKey, "ID,icon,position\n2,bull.png,2\n");
}
}  // namespace

TEST(Icon, ShowsAmountsExceptZeroAndOne) {
  Game game;
  const std::pair<int64_t, const char*> kCases[] = {
      {0, nullptr}, {1, nullptr}, {-5, "x-5"}, {999, "x999"}, {12300, "x12.3K"}};
  for (const auto& [amount, shown] : kCases) {
    const Node icon = Util_SetIconInWidget(Slot(), "sword.png", 1, amount);
    // An amount adds two children, its background and the text; 0 and 1 add neither.
    ASSERT_EQ(icon.getChildrenCount(), shown ? 2 : 0) << amount;
    if (shown) EXPECT_EQ(TextBMFont(icon.getChildren()[1]).getString(), shown);
  }
  const auto plate = [](int64_t amount) {
    return Util_SetIconInWidget(Slot(184), "sword.png", 1, amount).getChildren()[0].getContentSize();
  };
  // The slot is 184 wide, twice the usual 92. The background for 2 grows with it to 184 - 6 = 178,
  // but for -2 it keeps the size for a slot of 92, which is 92 - 6 = 86.
  EXPECT_EQ(plate(2), (Size{178, 76}));
  EXPECT_EQ(plate(-2), (Size{86, 38}));
}

// Lists reuse their cells, so a new icon must leave nothing of the old one.
TEST(Icon, ReplacesTheOldIconCompletely) {
  Game game;
  Tables tables;
  tables.items(kItems);
  LoadStars(tables);
  const ImageView slot = Slot();
  Util_SetIconByItemID(slot, 1, 5);
  const Node sword = slot.getChildByTag(kItemIcon);
  EXPECT_EQ(slot.getTexture(), "ui_icon_BG_Purple.png");
  EXPECT_EQ(ImageView(sword).getTexture(), "sword.png");
  // Two small pictures, the background of the amount, the amount, and the text in the corner.
  EXPECT_EQ(sword.getChildrenCount(), 5);
  EXPECT_EQ(Text(sword.getChildByName("TextPic")).getString(), "8h");

  Util_SetIconByItemID(slot, 3);
  EXPECT_EQ(slot.getChildrenCount(), 1);
  EXPECT_TRUE(slot.getChildByTag(kConstellationIcon));

  Util_SetIconByItemID(slot, 2);
  EXPECT_EQ(slot.getChildrenCount(), 1);
  EXPECT_EQ(slot.getChildByTag(kItemIcon).getChildrenCount(), 0);
  EXPECT_EQ(slot.getTexture(), "");  // there is no frame for this grade

  // The last argument turns the slot gray. The next call leaves it out and must undo that, or a
  // reused cell would stay gray.
  Util_SetIconByItemID(slot, 1, 1, true);
  EXPECT_TRUE(slot.IsGray());
  Util_SetIconByItemID(slot, 1);
  EXPECT_FALSE(slot.IsGray());

  const Layout panel = Layout::create();  // a control that isn't an image gets the frame behind its children
  for (int twice = 0; twice < 2; ++twice) Util_SetIconByItemID(panel, 1);
  EXPECT_EQ(panel.getChildrenCount(), 1);
  EXPECT_EQ(panel.getChildByTag(kItemIcon).getLocalZOrder(), -1);
}

TEST(Icon, ConstellationShowsPositionStarsAndLevel) {
  Game game;
  Tables tables;
  LoadStars(tables);
  const ImageView slot = Slot(46);
  Util_SetConstellationIconCommon(slot, 2, 3, 7);
  Node icon = slot.getChildByTag(kConstellationIcon);
  // The table gives this constellation position 2, which turns the picture by 60.
  EXPECT_EQ(UI_GetImageView(icon, 1635).getRotation(), 60);
  EXPECT_EQ(UI_GetImageView(icon, 1636).getTexture(), "ui_icon_HeroStar_bg_3.png");
  EXPECT_EQ(UI_GetText(icon, 1703).getString(), Util_LevelString() + "7");
  // The icon is made for a slot of 92, so 46 gives a scale of 0.5. The level has its own scale of
  // 1.5 on top and ends up at 0.75, which keeps it readable in small slots.
  EXPECT_EQ(icon.getScale(), 0.5);
  EXPECT_EQ(UI_GetText(icon, 1703).getScale(), 1.5);

  // With no stars and no level, their nodes are hidden.
  Util_SetConstellationIconCommon(slot, 2, 0, 0);
  icon = slot.getChildByTag(kConstellationIcon);
  EXPECT_FALSE(UI_GetImageView(icon, 1638).isVisible());
  EXPECT_FALSE(UI_GetText(icon, 1703).isVisible());
}
