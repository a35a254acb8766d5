/*
 * Loads small tables in place of the game's data and checks the texts and numbers that the
 * constellation info builds from them.
 */
#include "Constellation/ItemInfo.h"

#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "support/Game.h"
#include "support/Tables.h"

TEST(ConstellationInfo, ShowsAttributesForStarsAndLevel) {
  Game game;
  Tables tables;
  tables.load(DataFileStars, zgame::enDateKeyType_oneKey,
              "ID,name,position,Set,StarGrow,LevelGrow,Exclusive,PreviewEffect\n"
              "7,The Ram,4,3,10000#15000#30000,10200,16,1\n"
              "8,The Bull,1,-1,10000,10000,,\n");
  tables.load(DataFileStarsEffect, zgame::enDateKeyType_oneKey,
              "ID,MarchEffect,SLGPropTransRule,RPGAttribute,SPText\n1,1#500;2#150,,,\n2,,1#630,,Never flees\n");
  tables.load(DataFileStarsSet, zgame::enDateKeyType_oneKey, "ID,Set2Effect,Set4Effect\n3,2,-1\n");
  tables.load(DataFileCityAttributes, zgame::enDateKeyType_oneKey, "ID,Desc,ValueType\n1,Attack,0\n2,Marches,1\n");
  tables.load(DataFileHeroBase, zgame::enDateKeyType_oneKey, "ID,Name\n16,Athena\n");
  tables.texts(
      "LC_HERO_Hero_Star_Exclusive, only\nLC_HERO_Hero_Star_Set_title,[p1] pieces\n"
      "LC_HERO_Hero_Star_Random_Attri,Chance\n");

  // Two stars select 15000 from StarGrow, a factor of 1.5, and level 1 adds 1.02, so Attack is 5%
  // * 1.5 * 1.02 = 7.65%. Marches has ValueType 1 and therefore no percent sign, and its 2.295 is
  // cut to 2.29. The set's 630 appears as 6.3% without growth, and the -1 for four pieces adds no
  // line.
  EXPECT_EQ(Constellation_GetItemInfoStr(7, 2, 1),
            "//[{24, 104, 0}]The Ram(IV)/\n//[{255, 255, 255}]Athena only/\n \n"
            "Attack+7.65%\nMarches+2.29\n \n2 pieces\nAttack+6.3%\nNever flees\n");
  // On paper 1.5 * 3 * 1.02 is 4.59. The expected 4.58 therefore pins the rounding too, not just
  // the factors.
  EXPECT_EQ(Constellation_GetBuffValue(GetGameData(DataFileStars, 7), 3, 1, 150), 4.58);
  // With the set -1 and two empty columns, the hero and set lines are absent and the Chance text
  // takes the place of the attributes.
  EXPECT_EQ(Constellation_GetItemInfoStr(8, 1, 1), "//[{255, 255, 255}]The Bull(I)/\n \nChance\n \n");
  // No row has the ID 9, which gives an empty text.
  EXPECT_EQ(Constellation_GetItemInfoStr(9, 1, 1), "");
}
