#include "Enum/Cmd.h"
#include "Gear/ItemForge.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "outside/Material.h"
#include "protobuf/gear2.pb.h"
#include "support/City.h"

// 20101 to 20106 are one material in its qualities.
TEST(GearMaterials, EachTabKeepsItsQualityAndIconsLeadToTheNext) {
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
  EXPECT_EQ(asked(), std::tuple(2, 20104, 50)) << "what breaks up into the same";
  ASSERT_TRUE(game.tap(kPage, "From"));
  ASSERT_TRUE(game.tap(kPage, "Once"));
  EXPECT_EQ(asked(), std::tuple(2, 20105, 1));
  ASSERT_TRUE(game.tap(kPage, "Tab1"));
  ASSERT_TRUE(game.tap(kPage, "From"));
  ASSERT_TRUE(game.tap(kPage, "Once"));
  EXPECT_EQ(asked(), std::tuple(1, 20102, 1));
  ASSERT_TRUE(game.tap(kPage, "From"));
  ASSERT_TRUE(game.tap(kPage, "Once"));
  EXPECT_EQ(asked(), std::tuple(1, 20102, 1)) << "nothing is made into the first quality";
}
