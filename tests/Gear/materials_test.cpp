/*
 * Drives the material page through simulated taps and compares each request it sends with the
 * expected type, item and count. The first test follows one page through both tabs and returns
 * every request as its own response before the next tap. The second test sends a request by hand,
 * without opening a page, and checks what the response leaves behind.
 */
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Gear/ItemForge.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "protobuf/gear2.pb.h"
#include "support/City.h"

// 20101 to 20106 are the six qualities of one material.
TEST(GearMaterials, EachTabRemembersItsQuality) {
  constexpr char kPage[] = "UI/Gear_MaterialFunc";
  City game;
  for (int quality = 1; quality <= 6; ++quality) GetAccountData().UpdateProItemData(20100 + quality, 50);
  GearItemForge_Open(20107, true);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "there are six qualities";
  GearItemForge_Open(20103, true);
  const auto asked = [&] {
    const auto request = game.sent<protocol::MaterialCompose>(MATIRAL_COMPOSE_REQ);
    game.deliver(MATIRAL_COMPOSE_ACK, request);
    return std::tuple(request.type(), request.itemid(), request.cnt());
  };
  ASSERT_TRUE(game.tap(kPage, "Once"));
  EXPECT_EQ(asked(), std::tuple(1, 20103, 1));
  ASSERT_TRUE(game.tap(kPage, "Tab2"));
  ASSERT_TRUE(game.tap(kPage, "All"));
  EXPECT_EQ(asked(), std::tuple(2, 20104, 50)) << "the material that is dissolved into 20103";
  // From moves the current tab to the material one step away: 20104 becomes 20105 here, while Tab1
  // later goes from 20103 to 20102.
  ASSERT_TRUE(game.tap(kPage, "From"));
  ASSERT_TRUE(game.tap(kPage, "Once"));
  EXPECT_EQ(asked(), std::tuple(2, 20105, 1));
  ASSERT_TRUE(game.tap(kPage, "Tab1"));
  ASSERT_TRUE(game.tap(kPage, "From"));
  ASSERT_TRUE(game.tap(kPage, "Once"));
  EXPECT_EQ(asked(), std::tuple(1, 20102, 1));
  ASSERT_TRUE(game.tap(kPage, "From"));
  ASSERT_TRUE(game.tap(kPage, "Once"));
  EXPECT_EQ(asked(), std::tuple(1, 20102, 1)) << "nothing can be composed into the first quality";
}

// The page that composes other items sends this request without GearForge_Ask.
TEST(GearMaterials, ResponseRefreshesThePageThatSentTheRequest) {
  Game game;
  protocol::MaterialCompose made;
  made.set_whichfunc(MATERIAL_COMPOSE_ITEM_COMPOSE);
  WaitingConnnect_Start();
  Packet_Full(MATIRAL_COMPOSE_REQ, made);
  // The second delivery is a duplicate. The effect must still be noted once, so it may not be
  // played for each response.
  for (int time = 0; time < 2; ++time) game.deliver(MATIRAL_COMPOSE_ACK, made);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  EXPECT_EQ(std::ranges::count(zgame::Notes(), "ItemCompose_PlayEff"), 1);
}
