/*
 * Tests what opens when an item's icon is tapped: a small window with its description, a box with
 * its contents, a page for a titan, or a request to the server. The icon carries only the item's
 * id, and the item table decides which of these happens. The tests pass such icons to
 * Util_ShowItemInfo, then read the text and position of the page found by name. Several steps
 * depend on what is already open, because a small window may sit above a box while large pages
 * replace it.
 */
#include "UISystem/ItemInfo.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/AwardBox.h"
#include "UISystem/UIManager.h"
#include "host/DataManager.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/titan3.pb.h"
#include "support/Game.h"
#include "support/Tables.h"

namespace {
constexpr char kTooltip[] = "UI/item_info", kBox[] = "UI/Event_chest", kTitan[] = "UI/item_info_Titan";

Node Icon(int itemId, Point at = {200, 300}) {
  Node icon = Node::create();
  // The item's id travels as the node's integer user data, which is where Util_ShowItemInfo gets
  // it from.
  icon.setIntUserData(itemId);
  icon.setContentSize(90, 90);
  icon.setPosition(at);
  return icon;
}

// Returns the text in the small window, or "" if it is closed.
std::string Tooltip() {
  const Text text = UI_Find<Text>(UI_GetPageLayerByName(kTooltip), "Text");
  // Formatted text is shown by a RichText child and leaves the label's own string unused, so the
  // child is read first if there is one.
  const std::vector<Node> rich = text.getChildren();
  return rich.empty() ? text.getString() : RichText(rich[0]).getString();
}

// The Game base is constructed before the tables and destroyed after them, so the tables can be
// loaded in the constructor and dropped while the game still exists.
struct Items : Game {
  Items() {
    tables.items(
        "ID,INT_OpType,INT_OpValue,INT_Grade,STR_LC_T,STR_LC_E,Box_Preview,ExtParam,INT_SubType\n"
        "1,0,0,1,Sword,Cuts,,,\n"
        "2,138,40,1,[p1] coins,Gives [p1],,,\n"
        "3,121,7,3,Helmet,,1#5,,\n"
        "4,92,0,1,Choice,One of these,9#1;1#2,,\n"
        "5,0,0,1,Chest,Opens,1#2,,\n"
        "6,0,0,1,Summons,Calls a hero,23,,\n"
        "7,135,3,1,Frame,,,,\n"
        "8,140,0,4,Piece,Part of a titan,,2,\n"
        "9,161,0,1,Shard,Needs [p1],,,37\n");
    // Item 3 has value 7 and grade 3, which leads to equipment 703. Its bonus 1#1250 is shown as
    // 1250 / 100 = 12.5%, while 633#-25 is shown as a plain number, and the entry without a value
    // is skipped.
    tables.load(DataFileEquipment, zgame::enDateKeyType_oneKey, "ID,Buff\n703,1#1250;633#-25;broken\n");
    tables.load(DataFileEquipmentBuffDes, zgame::enDateKeyType_oneKey,
                "ID,Buff_Desc,Extra_Notes\n1,Attack,\n633,Marches,\n");
    // Item 9 is the piece of this treasure, and the 30 from the compose cost replaces [p1] in its
    // description.
    tables.load(DataFileTreasureBase, zgame::enDateKeyType_oneKey, "ID,PiecesID,ComposeCost,Type,Icon\n1,9,9#30,1,\n");
  }
  Tables tables;
};
}  // namespace

TEST(ItemInfo, ShowsTheDescriptionOfATappedItem) {
  Items game;
  const struct {
    int item;
    const char* shown;
  } cases[] = {
      {1, "Sword\n(8h)Cuts"}, {2, "40 coins\n(8h)Gives 40"}, {3, "Helmet\n(8h)Attack     +12.5%\nMarches     -25\n"}};
  for (const auto& [item, shown] : cases) {
    // The result is false even though the window opens, so it can't be used to tell whether
    // something was shown.
    EXPECT_FALSE(Util_ShowItemInfo(Icon(item), "(8h)"));
    EXPECT_EQ(Tooltip(), shown);
  }
  // The third argument decides on which side of the description the extra text goes; false puts it
  // at the end.
  Util_ShowItemInfo(Icon(1), "(8h)", false);
  EXPECT_EQ(Tooltip(), "Sword\nCuts(8h)");
  // With kInfoPlain the color markup is not interpreted and appears as it was written.
  Util_ShowItemInfoStr(Icon(1), "//[{255,0,0}]Cuts/", "Sword", kInfoPlain);
  EXPECT_EQ(Tooltip(), "Sword\n//[{255,0,0}]Cuts/");
  // The preview of item 6 is a single number without an amount. It is sent as the id of a hero to
  // request.
  Util_ShowItemInfo(Icon(6));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(TEMP_HERO_INFO_REQ).id(), 23);
}

TEST(ItemInfo, KeepsTheWindowOnTheScreen) {
  Game game;
  const Size screen = zgame::Screen_GetVisibleSize();
  const std::string wide(200, 'm');
  const auto place = [](Point icon, const std::string& text) {
    Util_ShowItemInfoStr(Icon(1, icon), text);
    return UI_GetNode(UI_GetPageLayerByName(kTooltip), "Background");
  };
  EXPECT_EQ(place({200, 300}, "short").getPosition(), (Point{185, 420}));
  // The window keeps 30 from the left and right edges and 20 from the top, however close to the
  // edge the icon is.
  EXPECT_EQ(place({10, 300}, "short").getPositionX(), 30);
  const Node corner = place({screen.width, screen.height}, "short");
  EXPECT_EQ(corner.getPositionX() + corner.getContentSize().width, screen.width - 30);
  EXPECT_EQ(corner.getPositionY() + corner.getContentSize().height, screen.height - 20);
  // The long text is wrapped instead of widening the window without limit, so the window gets
  // higher.
  EXPECT_GT(place({200, 300}, wide).getContentSize().height, place({200, 300}, "short").getContentSize().height);
}

// Tapping an item in a box opens a small window above the box. Large pages close the box.
TEST(ItemInfo, ShowsTheInfoOfItemsInABox) {
  Items game;
  // Item 4 opens a box with items 9 and 1, and the extra text goes before the name in the title.
  Util_ShowItemInfo(Icon(4), "2 x ");
  const Page box = UI_GetPageLayerByName(kBox);
  EXPECT_EQ(UI_GetText(box, 108).getString(), "2 x Choice");
  const Node row = UI_GetListView(box, 1640).getItem(0);
  EXPECT_TRUE(zgame::Screen_Tap(row.getChildByTag(1)));
  EXPECT_EQ(Tooltip(), "Shard\nNeeds 30");
  zgame::Screen_Tap(row.getChildByTag(2));  // one tap closes the window and opens the next one
  EXPECT_EQ(Tooltip(), "Sword\nCuts");

  // Item 5 has contents too, but with a box already open only its description appears in the small
  // window.
  Util_ShowItemInfo(Icon(5));  // a box inside a box
  EXPECT_EQ(Tooltip(), "Chest\nOpens");
  UI_ClosePageLayerByName(kTooltip);
  UI_ClosePageLayerByName(kBox);
  EXPECT_TRUE(Event_OpenAwardBoxByID(std::vector<ItemCount>(13, {7, 1}), "Frames", ""));
  const ListView list = UI_GetListView(UI_GetPageLayerByName(kBox), 1640);
  // Thirteen items need four rows of four, but the list stops at 450, the height of three rows;
  // the last row is reached by scrolling.
  EXPECT_EQ(list.getItemsCount(), 4);
  EXPECT_EQ(list.getContentSize().height, 450);
  EXPECT_TRUE(zgame::Screen_Tap(list.getItem(0).getChildByTag(1)));
  EXPECT_FALSE(UI_GetPageLayerByName(kBox));
  EXPECT_TRUE(Event_OpenAwardBoxByID({{9, 1}}, "A treasure's piece", ""));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetListView(UI_GetPageLayerByName(kBox), 1640).getItem(0).getChildByTag(1)));
  EXPECT_FALSE(UI_GetPageLayerByName(kBox));
}

TEST(ItemInfo, TitanItemShowsOwnershipAndMaximumBonuses) {
  Items game;
  game.tables.load(DataFileTitanBase, zgame::enDateKeyType_oneKey, "ID,Type\n2,4\n");
  game.tables.load(DataFileGdConst, zgame::enDataKeyType_text, "Name,INT_value,StrValue\nTitan_Max_Star,0,3#4;4#5\n");
  // The entry 4#5 of Titan_Max_Star selects star 5, and with titan 2 this row. 1#1550 becomes
  // 15.5%, 2#300 stays a plain number because its ValueType is 1, and 3#1 gets no row since there
  // is no attribute 3. That leaves two bonus rows, at index 3 and 4.
  game.tables.load(DataFileTitanStarBuff, zgame::enDateKeyType_twoKey, "ID,Star,Star_Max_Buff\n2,5,1#1550;2#300;3#1\n");
  game.tables.load(DataFileCityAttributes, zgame::enDateKeyType_oneKey, "ID,Desc,ValueType\n1,Attack,0\n2,Marches,1\n");
  game.tables.texts("LC_COMMON_not_owned,missing\nLC_HERO_Hero_Information_1,yours\n");
  // Finds the list again on each use, because showing the item a second time may replace the page.
  const auto rows = [] { return UI_GetListView(UI_GetPageLayerByName(kTitan), 22); };
  Util_ShowItemInfo(Icon(8));
  EXPECT_EQ(UI_GetText(rows(), 2295).getString(), "missing");

  protocol::ProTitanList titans;
  titans.add_list()->set_id(2);
  // The titan counts as owned only after this message arrives, so the same tap gives a different
  // text before and after it.
  game.deliver(TITAN_LIST_NTF, titans);
  Util_ShowItemInfo(Icon(8));
  EXPECT_EQ(UI_GetText(rows(), 2295).getString(), "yours");
  ASSERT_EQ(rows().getItemsCount(), 5);
  EXPECT_EQ(UI_GetText(rows().getItem(3), 2).getString(), "+15.5%");
  EXPECT_EQ(UI_GetText(rows().getItem(4), 2).getString(), "+300");
  EXPECT_EQ(rows().getItem(4).getPositionY(), 0);  // the window is exactly as high as its rows
}
