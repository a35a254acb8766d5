/*
 * Checks the lookups that turn a type, grade, level or amount into a picture, color or name. Most
 * are pure functions of their arguments, while the monster's look is followed through two tables.
 * The common rule is that a value outside the known range still gives a usable answer, either the
 * look of the first kind or an empty string.
 */
#include "Enum/Item.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/Icon.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/TypeLooks.h"
#include "support/City.h"
#include "support/Tables.h"

TEST(Looks, LargerAmountsShowABiggerPile) {
  const struct {
    int type;
    int64_t amount;
    int grade;
    const char* icon;
  } cases[] = {
      {RES_FOOD, 0, 1, "icon_Food.png"},
      {RES_FOOD, 149999, 1, "icon_Food.png"},
      {RES_FOOD, 150000, 2, "icon_Food.png"},
      {RES_FOOD, 59999999, 5, "icon_Food_2.png"},
      {RES_FOOD, 60000000, 6, "icon_Food_2.png"},
      {RES_DIAMOND, 51, 2, "icon_Dimond_mine.png"},
      {RES_DOMINO, 999999, 4, "ui_icon_HonorCoin.png"},
      {RES_DOMINO, 1000000, 6, "ui_icon_HonorCoin.png"},
      {RES_REBEL_POINT, 1000000, 1, "icon_Food.png"},
  };
  // The pairs sit on both sides of a limit: 149999 food is grade 1 and 150000 is grade 2.
  // RES_DOMINO goes straight from grade 4 to 6, and RES_REBEL_POINT has no pile of its own, so it
  // gets grade 1 and the food icon at any of these amounts.
  for (const auto& [type, amount, grade, icon] : cases) {
    EXPECT_EQ(CommUIFunc_GetResGradeByAmount(type, amount), grade) << type << " " << amount;
    EXPECT_EQ(CommUIFunc_GetBigIconByResType(type, amount), icon) << type << " " << amount;
  }
}

// The server may send values that only a newer version knows.
TEST(Looks, AnUnknownKindLooksLikeTheFirst) {
  City game;
  for (int unknown : {-1, 0, 99}) {
    EXPECT_EQ(CommUIFunc_GetTextQualityColor(unknown), (zgame::Color{255, 255, 255}));
    EXPECT_EQ(CommUIFunc_GetSoldierStartIconByStarLv(unknown), "ui_icon_star.png");
    EXPECT_EQ(CommUIFunc_GetTitanStartIconByStarLv(unknown), "ui_icon_star.png");
    EXPECT_EQ(CommUIFunc_GetGodIconByID(unknown), "icon_BelongGod_1.png");
    // The index may be negative or too large here, so s_IConGradeBG has to check it and can't be
    // replaced by a plain array.
    EXPECT_EQ(s_IConGradeBG[unknown], "");
    EXPECT_EQ(CommUIFunc_GetCityBuildingNameByType(unknown), "");
  }
  EXPECT_EQ(CommUIFunc_GetTitanStartIconByStarLv(12), "ui_icon_small_TitanEqu_3.png");
  EXPECT_EQ(CommUIFunc_GetGodIconByID(3), "icon_BelongGod_3.png");
  EXPECT_EQ(CommUIFunc_GetSoldierStartIconBytype(28), "ui_icon_star_5_01.png");  // a soldier of the highest tier
  EXPECT_EQ(CommUIFunc_GetSoldierStartIconBytype(5), "ui_icon_star_2.png");
  EXPECT_EQ(CommUIFunc_GetSoldierStartIconBytype(1001), "ui_icon_star.png");  // no camp trains this soldier
}

TEST(Looks, AMonsterLooksLikeTheFirstOfItsWarriors) {
  Game game;
  Tables tables;
  // Enemy 5 lists warriors 8 and 7 in this order, so 8 gives its look, unless the leader is asked
  // for, which is 7. Enemy 6 exists without warriors and enemy 4 doesn't exist; both give an empty
  // record.
  tables.load(DataFileTypePVEEnemy, zgame::enDateKeyType_oneKey, "ID,WarriorList,WarriorLeader\n5,8#7,7\n6,,\n");
  tables.load(DataFileWarriorData, zgame::enDateKeyType_oneKey, "ID,Icon\n7,leader.png\n8,first.png\n");
  EXPECT_EQ(CommUIFunc_GetWarriorDataByCfgId(5).GetChar("Icon"), "first.png");
  EXPECT_EQ(CommUIFunc_GetWarriorDataByCfgId(5, true).GetChar("Icon"), "leader.png");
  EXPECT_FALSE(CommUIFunc_GetWarriorDataByCfgId(6));
  EXPECT_FALSE(CommUIFunc_GetWarriorDataByCfgId(4));
}
