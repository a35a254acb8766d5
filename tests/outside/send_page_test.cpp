/*
 * Checks the page on which the player chooses soldiers for a march. A test opens it with a
 * description of the march, lets the quick button choose, and compares the rows or the request
 * that is sent. Soldiers come from the description or, if it names none, from the troops in the
 * city, and the page must follow these while it is open.
 */
#include "outside/SendPage.h"

#include "Enum/Cmd.h"
#include "Enum/March.h"
#include "UISystem/UI.h"
#include "protobuf/building.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/rally2.pb.h"
#include "support/City.h"

// If there isn't room for all soldiers, the best are chosen first. They are also in the first rows, because a guide points
// there.
TEST(SendPage, ListsAndChoosesTheBestSoldiersFirst) {
  City game;
  Soldier_Send_OpenSendPage({.troops = {{1, 50}, {2, 40}, {5, 30}, {9, 20}}, .most = 60});
  // Quality doesn't follow the type's number: type 1 comes before type 2.
  EXPECT_EQ(Soldier_SendNew_GetSendListData(), (std::vector{9, 5, 1, 2}));
  EXPECT_TRUE(game.tap("UI/Soldier_SendNew", "QuickTroops"));
  std::vector<std::string> chosen;
  for (const Node& row : UI_GetListView(UI_GetPageLayerByName("UI/Soldier_SendNew"), "Troops").getItems())
    chosen.push_back(UI_GetText(row, "Count").getString());
  // There is room for 60: all 20 of type 9 and all 30 of type 5 leave 10 for type 1 and none for
  // type 2.
  EXPECT_EQ(chosen, (std::vector<std::string>{"20/20", "30/30", "10/50", "0/40"}));
}

TEST(SendPage, FollowsTheTroopsInTheCity) {
  City game;
  // Sends the complete troops of the city, so a type that is left out is no longer there.
  const auto tell = [&](const std::map<int, int>& soldiers) {
    protocol::TroopInfo troops;
    for (const auto& [type, count] : soldiers) {
      protocol::ProArmyInfo& army = *troops.add_citytroops();
      army.set_armytype(type);
      army.set_armycount(count);
    }
    game.deliver(TROOP_NTF, troops);
  };
  tell({{1, 100}});
  Soldier_Send_OpenSendPage({.most = 100});
  EXPECT_TRUE(game.tap("UI/Soldier_SendNew", "QuickTroops"));
  tell({{1, 60}, {9, 20}});  // 40 soldiers are lost, and better ones return
  const ListView rows = UI_GetListView(UI_GetPageLayerByName("UI/Soldier_SendNew"), "Troops");
  ASSERT_EQ(rows.getItemsCount(), 2);
  // The new soldiers get the first row, but nobody has chosen them.
  EXPECT_EQ(UI_GetText(rows.getItem(0), "Count").getString(), "0/20");
  EXPECT_TRUE(game.tap("UI/Soldier_SendNew", "Send"));
  const auto march = game.sent<protocol::MarchReqInfo>(MARCH_REQ);
  // The choice of 100 shrinks to the 60 that are left, and the unchosen type doesn't take the
  // first entry of the request.
  EXPECT_EQ(march.troops(0).armycount(), 60);
  EXPECT_TRUE(march.needcheckshield()) << "the march would end the player's shield without a question";
}

TEST(SendPage, RallyRequestHasTheChosenPreparationTime) {
  City game;
  const SendPage page{.dstX = 22, .dstY = 30, .marchType = MARCH_RALLY, .troops = {{1, 50}}, .most = 60};
  // The last two arguments are the type of the rally and its preparation time, which the request
  // must carry unchanged.
  Soldier_SendNew_OpenSendPage_ReqRally(page, 3, 1800);
  EXPECT_TRUE(game.tap("UI/Soldier_SendNew", "QuickTroops"));
  EXPECT_TRUE(game.tap("UI/Soldier_SendNew", "Send"));
  const auto rally = game.sent<protocol::RallyReqInfo>(RALLY_REQ);
  EXPECT_TRUE(rally.needcheckshield());
  EXPECT_EQ(rally.preparetime(), 1800);
  EXPECT_EQ(rally.type(), 3);
  EXPECT_EQ(std::pair(rally.targetpos().xpos(), rally.targetpos().ypos()), std::pair(22, 30));
  // The limit of 60 is above the 50 soldiers available, so all of them go.
  EXPECT_EQ(rally.armylist(0).armycount(), 50);
}
