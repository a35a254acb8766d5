/*
 * Takes icons from the caches, gives them back and takes them again. A cache hands out existing
 * nodes, so the tests check its limit, that no content remains from the last use, and that it
 * recovers when its page is closed.
 */
#include "Enum/Zorder.h"
#include "UISystem/ObjCache.h"

#include "UISystem/UIManager.h"
#include "support/Game.h"

TEST(ObjCache, ReusesFiftyIcons) {
  Game game;
  std::vector<ImageView> icons;
  for (int i = 0; i < 50; ++i) icons.push_back(DropObjCacheSystem_GetUnusedFromCache());
  EXPECT_EQ(icons[0].getTag(), 1);
  EXPECT_EQ(icons[49].getTag(), 50);
  EXPECT_FALSE(DropObjCacheSystem_GetUnusedFromCache());
  // Tags run from 1 to 50, so 0 and 51 must be ignored, while 7 frees the icon at position 6 of
  // the vector.
  DropObjCacheSystem_ReleaseCacheByIndex(0);
  DropObjCacheSystem_ReleaseCacheByIndex(51);
  DropObjCacheSystem_ReleaseCacheByIndex(7);
  EXPECT_EQ(DropObjCacheSystem_GetUnusedFromCache(), icons[6]);

  DropObjCacheSystem_ClearCache();
  EXPECT_EQ(DropObjCacheSystem_GetUnusedFromCache().getTag(), 1);
}

TEST(ObjCache, ReusedFlyingIconDoesNotShowTheOldItem) {
  Game game;
  constexpr int kIcon = 999, kItem = 6522445;
  Layout flight = FlyObjCacheSystem_GetUnusedFromCache();
  EXPECT_TRUE(flight.isVisible());
  Node item = Node::create();
  item.setTag(kItem);
  // Leaves an item on the icon, as a finished flight would. It must be gone when the icon is used
  // again.
  UI_GetButton(flight, kIcon).addChild(item);
  FlyObjCacheSystem_ReleaseAllCache();
  EXPECT_FALSE(flight.isVisible());
  EXPECT_EQ(FlyObjCacheSystem_GetUnusedFromCache(), flight);
  EXPECT_FALSE(UI_GetButton(flight, kIcon).getChildByTag(kItem));
}

TEST(ObjCache, OpensItsPageAgainAfterItWasClosed) {
  Game game;
  BubbleObjCacheSystem_GetUnusedFromCache();
  UI_CloseAllPageLayerByZOrder(enZorderUI);
  EXPECT_TRUE(BubbleObjCacheSystem_GetUnusedFromCache());
}
