/*
 * Checks the values that the account and the city derive from three sources: direct setters,
 * server messages and game tables. A test begins with a Game and, where a result depends on a
 * table, loads a few rows of its own before it asks for the result. State is then changed step by
 * step, so later expectations rely on the earlier calls of the same test.
 */
#include "core/AccountData.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Royal.h"
#include "core/City.h"
#include "core/Host.h"
#include "hero/HeroPieces.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Files.h"
#include "protobuf/login.pb.h"
#include "protobuf/temple3.pb.h"
#include "support/Game.h"
#include "support/Tables.h"

TEST(Account, LogoutClearsThePlayersData) {
  Game game;
  // 2^40 doesn't fit into 32 bits: an amount narrowed on the way would come back as 0.
  AccountData_SetResNumByType(RES_DIAMOND, int64_t{1} << 40);
  AccountData_SetGuideFlag({3, 5});
  EXPECT_EQ(AccountData_GetResNumByType(RES_DIAMOND), int64_t{1} << 40);
  EXPECT_EQ(AccountData_GetResNumByType(RES_FOOD), 0);
  AccountData_PerClear();
  EXPECT_EQ(AccountData_GetResNumByType(RES_DIAMOND), 0);
  EXPECT_FALSE(AccountData_IsGuideFinished(5)) << "The next player must not inherit finished guides";

  AccountData_FinishGuide(7);
  // The new list replaces the finished guides instead of adding to them, so guide 7 is forgotten.
  AccountData_SetGuideFlag({3});
  EXPECT_FALSE(AccountData_IsGuideFinished(7));
}

TEST(Account, UsesTheFreeVipLevelIfItIsHigher) {
  Game game;
  Tables tables;
  tables.load(DataFileVIP, zgame::enDateKeyType_oneKey, "ID,Func\n4,1#10;2#0.5\n6,1#30\n");
  EXPECT_EQ(AccountData_GetVipLv(), 0);
  protocol::UserInfo user;
  protocol::VIPNtfInfo& vip = *user.mutable_vip();
  vip.set_curlevel(4);
  game.deliver(USER_INFO_NTF, user);
  EXPECT_EQ(AccountData_GetVipLv(), 4);
  EXPECT_EQ(AccountData_GetVipValueByFunc(2), 0.5);
  // The message still has curlevel 4, so this delivery offers both levels and the higher one, 6,
  // must win.
  vip.mutable_freevip()->set_level(6);
  game.deliver(USER_INFO_NTF, user);
  EXPECT_EQ(AccountData_GetVipLv(), 6);
  EXPECT_EQ(AccountData_GetVipValueByFunc(1), 30);
  // Level 6 has no entry for function 2. The result is 0, not the 0.5 of level 4, because a level
  // doesn't inherit from lower ones.
  EXPECT_EQ(AccountData_GetVipValueByFunc(2), 0);
}

TEST(Account, ConquerorTitlesAreSeparateFromOtherKingTitles) {
  Game game;
  EXPECT_EQ(AccountData_GetMyTitleIDByTitleType(TITLE_TYPE_KING), -1);
  protocol::UserTitleInfo titles;
  for (const auto& [id, server] : {std::pair{int(TITLE_CONQUEROR_ID), 12}, {int(TITLE_CONQUEROR_ID), 14}, {1, 0}}) {
    auto* title = titles.add_titlelist();
    title->set_titletype(TITLE_TYPE_KING);
    title->set_titleid(id);
    title->set_param(server);
  }
  AccountData_SetMyTitleTotalInfo(Held(titles));
  // The conqueror titles come first in the list and have the same type, yet this lookup passes
  // over them to title 1. The next one doesn't.
  EXPECT_EQ(AccountData_GetMyTitleIDByTitleType(TITLE_TYPE_KING), 1);
  EXPECT_EQ(AccountData_GetTitleIDByAllTitleType(TITLE_TYPE_KING), TITLE_CONQUEROR_ID);
  EXPECT_EQ(AccountData_GetMyConqueredServerCnt(), 2);
  EXPECT_TRUE(AccountData_IsConquerorOfServer(14));
  EXPECT_FALSE(AccountData_IsConquerorOfServer(13));
}

TEST(Account, CalculatesDerivedValues) {
  Game game;
  Tables tables;
  tables.load(DataFileGdConst, zgame::enDataKeyType_text, "Name,INT_value,StrValue\nREBEL_POINT_RECOVER_MAX,100,\n");
  tables.load(DataFileWarriorData, zgame::enDateKeyType_oneKey, "ID,INT_Power\n1,3\n2,40\n");
  tables.load(DataFileHeroBase, zgame::enDateKeyType_oneKey, "ID,PiecesID\n5,3005\n6,0\n");
  // 100 from the table plus 20.9 is 120.9, and the fraction is dropped.
  GetAccountData().SetFloatParam(Account::RebelPointMaxPlus, 20.9);
  EXPECT_EQ(AccountData_GetMaxResRebelPoint(), 120);

  GetAccountData().GetTroopInfo().AddTotalTroops(1, 1000);
  GetAccountData().GetTroopInfo().AddTotalTroops(2, 10);
  // Warrior 9 has no row in the table, so these troops add no power: 1000 * 3 + 10 * 40 = 3400.
  GetAccountData().GetTroopInfo().AddTotalTroops(9, 10);
  EXPECT_EQ(AccountData_GetTotalSoldiersPower(), 3400);

  Hero_InitHeroPieces();
  EXPECT_TRUE(AccountData_IsHeroPieces(3005));
  // Hero 6 has PiecesID 0, which means no pieces. Item 0 must not count as pieces because of that
  // row.
  EXPECT_FALSE(AccountData_IsHeroPieces(0));

  GetAccountData().SetPlayerUserID(77);
  GetAccountData().SetLocationServerID(12);
  EXPECT_EQ(AccountData_GetWritablePath(true, true).absolute, zgame::GetWritableDirectory() + "/77/12/");
  EXPECT_EQ(AccountData_GetWritablePath().relative, "");

  EXPECT_TRUE(AccountData_GetMapMenuStyleFlag());
  AccountData_SetMapMenuStyleFlag(false);
  EXPECT_FALSE(AccountData_GetMapMenuStyleFlag());
}

TEST(City, SenateLevelUnlocksResourcesAndTips) {
  Game game;
  Tables tables;
  tables.load(DataFileGdConst, zgame::enDataKeyType_text, "Name,INT_value,StrValue\nWoodOpenLv,5,\nIronOpenLv,9,\n");
  AccountData_SetShowGamePopTip(true);
  EXPECT_EQ(GetSenateBuildLevel(), 0);
  EXPECT_EQ(Util_GetMainLevel(), -1);
  // The tip is switched on, but it stays hidden at senate level 5 and appears at 6.
  GetAccountData().AddBuildingInfo(1, MainCity_Type_Senate, 0, 5, 1, 0, 0, 0);
  EXPECT_EQ(Util_GetMainLevel(), 5);
  EXPECT_FALSE(AccountData_IsShowGamePopTip());
  GetAccountData().AddBuildingInfo(1, MainCity_Type_Senate, 0, 6, 1, 0, 0, 0);
  EXPECT_TRUE(AccountData_IsShowGamePopTip());

  using Flags = std::array<bool, 4>;  // food, wood, iron and coins; the table above has no CoinOpenLv
  // The limits are inclusive: wood is locked at 4 and open at 5. A missing limit keeps coins
  // locked even at 99.
  EXPECT_EQ(GetResourceShowFlag(4), (Flags{true, false, false, false}));
  EXPECT_EQ(GetResourceShowFlag(5), (Flags{true, true, false, false}));
  EXPECT_EQ(GetResourceShowFlag(99), (Flags{true, true, true, false}));
}
