/*
 * Tests the page on which dead soldiers are revived with a limited number of points. Deliver plays
 * the server's message with the points and the dead, and Chosen finds the slider of a row. The
 * page opens only while a request is pending, so Valhalla_RequestInfo has to come before the first
 * message. Later messages update the open page and must respect what the player has chosen.
 */
#include "Enum/Cmd.h"
#include "UISystem/UIManager.h"
#include "Valhalla/Valhalla.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/task3.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Hospital_Valhalla_Main";
constexpr int kCheap = 1, kDear = 5;  // soldier types that cost 1 and 2 points

void Deliver(Game& game, int64_t points, std::initializer_list<std::pair<int, int>> dead) {
  protocol::SuperHostpitalInfo info;
  info.set_point(points);
  info.set_maxpoint(200);
  for (const auto& [type, count] : dead) {
    protocol::ProArmyInfo& troop = *info.add_troops();
    troop.set_armytype(type);
    troop.set_armycount(count);
  }
  game.deliver(SUPER_HOSPITAL_INFO_NTF, info);
}
Slider Chosen(int row) {
  return UI_GetSlider(UI_GetListView(UI_GetPageLayerByName(kPage), "Troops").getItem(row), "Slider");
}
}  // namespace

TEST(Valhalla, RevivesAsManySoldiersAsThePointsAllow) {
  City game({{MainCity_Type_Senate, 5}});
  Valhalla_RequestInfo();
  // The rows keep the order of the message. Ten soldiers of the first type cost 20 points, and the
  // 5 that are left pay for five of the second type.
  Deliver(game, 25, {{kDear, 10}, {kCheap, 50}});
  EXPECT_EQ(Chosen(0).getPercent(), 10);
  EXPECT_EQ(Chosen(1).getPercent(), 5) << "the first type uses 20 of 25 points";

  EXPECT_TRUE(zgame::Screen_Type(UI_GetTextField(Chosen(0).getParent(), "Field"), "8"));
  EXPECT_TRUE(zgame::Screen_Type(UI_GetTextField(Chosen(1).getParent(), "Field"), "40"));
  EXPECT_EQ(Chosen(1).getPercent(), 9) << "16 of 25 points are used by the first type";
  // Only seven soldiers of the first type are left, so the chosen 8 drops to 7. The second choice
  // stays at 9 although 26 - 14 = 12 points would allow more: an update doesn't raise a choice.
  Deliver(game, 26, {{kDear, 7}, {kCheap, 50}});  // the server sends new points regularly
  EXPECT_EQ(Chosen(0).getPercent(), 7);
  EXPECT_EQ(Chosen(1).getPercent(), 9);
  const Node bottom = UI_GetNode(UI_GetPageLayerByName(kPage), "Bottom");
  // 7 + 9 soldiers are chosen of 7 + 50, and they cost 14 + 9 = 23 points.
  EXPECT_EQ(UI_GetText(bottom, "Chosen").getString(), "16/57");
  EXPECT_EQ(UI_GetText(bottom, "Used").getString(), "23/26") << "points used, of all points";
  EXPECT_TRUE(game.tap(kPage, "Revive"));
  const auto request = game.sent<protocol::SuperHostpitalFixInfo>(SUPER_HOSPITAL_FIX_REQ);
  ASSERT_EQ(request.troops_size(), 2);
  EXPECT_EQ(request.troops(0).armycount(), 7);
  EXPECT_EQ(request.troops(1).armycount(), 9);

  // With no dead soldiers left, the page closes by itself.
  Deliver(game, 0, {});
  EXPECT_FALSE(UI_HasPageLayer(kPage));
}

// The server also sends the killed soldiers without a request.
TEST(Valhalla, OpensOnlyForAPendingResponse) {
  City game;
  Deliver(game, 25, {{kCheap, 50}});
  EXPECT_FALSE(UI_HasPageLayer(kPage));
  Valhalla_RequestInfo();
  game.run(31);
  Deliver(game, 25, {{kCheap, 50}});
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the request has timed out";
}
