#include "event/ranks/Dragon.h"

#include "UISystem/UI.h"
#include "event/ranks/PairedRanks.h"
#include "protobuf/account2.pb.h"
#include "support/City.h"

// An external page can receive the list of alliances from the server and pass it to Event_DragonTreasureRankOpen.
TEST(DragonRanks, AllianceListRefreshesThePageButDoesNotOpenIt) {
  City game;
  protocol::OneRankList alliances;
  alliances.add_list()->set_name("Leonidas");
  constexpr char kPage[] = "UI/Event_Treasure_Rank";
  Event_DragonTreasureRankOpen({}, 2, alliances);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the page is closed";
  UI_CreatePageLayerByFileName(kPage);
  Event_DragonTreasureRankOpen({}, 2, alliances);
  const Node first = UI_GetNode(UI_GetPageLayerByName(kPage), "Place1");
  EXPECT_NE(UI_GetText(first, "Name").getString().find("Leonidas"), std::string::npos);
}
