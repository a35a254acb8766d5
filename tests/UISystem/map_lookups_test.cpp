/*
 * Fills the account and the progress manager with armies, servers and status bits, then checks the
 * functions that search them. Armies come from two places: groups standing on a tile, added by
 * PutGroup, and marches on their way to one, added by SendArmy. Some lookups read only one of
 * these and others both, so the tests use different tiles and ids to tell them apart.
 */
#include "Enum/GameState.h"
#include "UISystem/MapLookups.h"

#include "Enum/City.h"
#include "Enum/DataFile.h"
#include "Enum/Progress.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/ProgManager.h"
#include "support/Game.h"
#include "support/Tables.h"

namespace {
constexpr int64_t kMe = 1001, kAlly = 1002;

// A leader of 0 stands for a group that isn't part of somebody's rally.
void PutGroup(int x, int y, int march, int hero, int64_t leader = 0) {
  GetAccountData().AddMapGroupInfo(0, x, y, march, 100, hero, leader, 0, 1);
}
// The tile is the march's destination, and one id serves as both progress and army id, so lookups
// by tile can be checked against it.
void SendArmy(int id, int64_t user, int x, int y) {
  zgame::CZGBaseData march = zgame::CZGBaseData::create();
  zgame::ZGProperty fields = march.GetSubParam();
  fields.SetInt("ProgType", enProgType_March);
  fields.SetInt("ProgID", id);
  fields.SetInt("ArmyID", id);
  fields.SetInt64("UserID", user);
  fields.SetInt("EndTilePosX", x);
  fields.SetInt("EndTilePosY", y);
  GetProgManager().AddProgData(march);
}
}  // namespace

TEST(MapLookups, FindsArmiesByHeroAndTile) {
  Game game;
  GetAccountData().SetPlayerUserID(kMe);
  PutGroup(20, 30, 51, 4);
  PutGroup(20, 30, 52, 5, kAlly);
  PutGroup(40, 30, 53, 6, kAlly);
  EXPECT_EQ(CommUIFunc_GetMarchIDByHeroId(5), (RallyMarch{52, kAlly}));
  EXPECT_EQ(CommUIFunc_GetMarchIDByHeroId(7), RallyMarch{});
  // The two parts of the result come from different groups on the tile: march 51 has no leader,
  // and the leader is taken from march 52. On tile 40, 30 the only group has a leader, so the
  // march stays 0.
  EXPECT_EQ(CommUIFunc_GetMarchIDRallyUserIdInAllianceCity(20, 30), (RallyMarch{51, kAlly}));
  EXPECT_EQ(CommUIFunc_GetMarchIDRallyUserIdInAllianceCity(40, 30), (RallyMarch{0, kAlly}));
  EXPECT_EQ(CommUIFunc_GetMarchIDByMapGroupTilePos(40, 30), 53);
  // The same numbers in swapped order must find nothing.
  EXPECT_EQ(CommUIFunc_GetMarchIDByMapGroupTilePos(30, 40), 0);

  SendArmy(61, kAlly, 7, 8);
  EXPECT_FALSE(CommUIFunc_CheckMeHasArmyWidthPosition(7, 8));
  SendArmy(62, kMe, 7, 8);
  // Without the flag the ally's army is found first; with it, only the player's own armies count.
  EXPECT_EQ(CommUIFunc_GetArmyIDByTargetTilePos(7, 8), 61);
  EXPECT_EQ(CommUIFunc_GetArmyIDByTargetTilePos(7, 8, true), 62);
  EXPECT_TRUE(CommUIFunc_CheckMeHasArmyWidthPosition(7, 8));
  EXPECT_TRUE(CommUIFunc_CheckMeHasArmyWidthPosition(40, 30)) << "the army is already on the tile";
}

TEST(MapLookups, ReadsTheKingdomInViewAndTheCityStatus) {
  Game game;
  zgame::CAccountData& account = GetAccountData();
  account.SetHomeServerID(1);
  account.SetLocationServerID(2);
  account.SetCurrentViewServerID(2);
  EXPECT_TRUE(CommUIFunc_IsCurrentViewServerEqualLocation());
  // The view matches the location, 2, but home is 1, and this check needs all three to be equal.
  EXPECT_FALSE(CommUIFunc_IsCurrentViewServerEqualLocationAndHomeServer());
  account.SetCurrentViewServerID(1);
  EXPECT_FALSE(CommUIFunc_IsCurrentViewServerEqualLocation());

  // The status is a set of bits, and the constants are bit numbers rather than masks.
  account.SetIntParam(Account::CityStatus, 1 << CITY_STATUS_ANTISCOUT);
  EXPECT_TRUE(CommUIFunc_IsCityStatusOpened(CITY_STATUS_ANTISCOUT));
  EXPECT_FALSE(CommUIFunc_IsCityStatusOpened(CITY_STATUS_SHIELD));
}

TEST(MapLookups, WorldBossHasADefaultId) {
  Game game;
  Tables tables;
  tables.load(DataFileGdConst, zgame::enDataKeyType_text, "Name,INT_value,StrValue\nMonster_BOSS_ID,77,\n");
  EXPECT_TRUE(CommUIFunc_CheckIsWorldBossCfgId(77));
  // Loading the table again replaces it, so Monster_BOSS_ID is gone and the default 4001 applies.
  tables.load(DataFileGdConst, zgame::enDataKeyType_text, "Name,INT_value,StrValue\nWoodOpenLv,5,\n");
  EXPECT_TRUE(CommUIFunc_CheckIsWorldBossCfgId(4001));
}

TEST(MapLookups, CityCameraTakesLongerForLongerDistances) {
  // The times fit distance / 5000 with a lower limit of 0.2: 3000 gives 0.6 and 10000 gives 2.0,
  // but 500 would give only 0.1.
  for (const auto& [distance, seconds] : {std::pair{500, 0.2}, {3000, 0.6}, {10000, 2.0}}) {
    EXPECT_DOUBLE_EQ(CommUIFunc_GetCameraMoveTime({100, 50}, {100.0 + distance, 50}, enGameState_MainCity, 9), seconds);
  }
  // Outside the city the distance has no effect and the last argument is returned as the time.
  EXPECT_EQ(CommUIFunc_GetCameraMoveTime({}, {3000, 0}, enGameState_WildMap, 9), 9);
}
