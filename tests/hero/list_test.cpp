/*
 * Checks how server messages change the player's heroes and what the game derives from them:
 * orders, formations and the number of troops a hero can lead. The heroes are delivered first in
 * each test, because later messages and queries refer to them by id. Several tests also use ids
 * that the player doesn't own, which must neither add a hero nor appear in a sorted list.
 */
#include "hero/HeroList.h"

#include "Enum/AccountKey.h"
#include "Enum/March.h"
#include "core/Host.h"
#include "hero/HeroFunctions.h"
#include "hero/HeroOrder.h"
#include "hero/HeroPower.h"
#include "host/AccountData.h"
#include "protobuf/hero2.pb.h"
#include "protobuf/herofight.pb.h"
#include "support/City.h"
#include "support/Heroes.h"

using protocol::BaseHero;

static BaseHero WithStamina(int id, int stamina) {
  BaseHero hero = MakeHero(id);
  SetProperty(*hero.mutable_properties(), HERO_HP, stamina);
  return hero;
}

TEST(HeroList, ResponsesUpdateHeroesWithoutAddingDuplicates) {
  City game;
  Deliver(game, {MakeHero(4), MakeHero(1)});
  game.deliver(SYNC_HERO_INFO, MakeHero(5, 3));
  // The same hero comes with two kinds of messages. The second one must find the existing entry,
  // and the list keeps the order of arrival.
  game.deliver(COMP_HERO_ACK, MakeHero(5, 3));
  EXPECT_EQ(Hero_GetIDs(g_heroList), (std::vector{4, 1, 5}));

  protocol::UpgradHeroLevelAck level;
  *level.mutable_hero() = MakeHero(1, 11);
  game.deliver(UPGRADE_HERO_LEVEL_ACK, level);
  *level.mutable_hero() = MakeHero(9, 2);
  game.deliver(UPGRADE_HERO_LEVEL_ACK, level);  // the player doesn't own this hero
  EXPECT_EQ(Hero_GetHeroByID(1)->level(), 11);
  EXPECT_EQ(Hero_GetTotalCount(), 3);

  protocol::EquipDataNtf equip;
  equip.set_heroid(4);
  equip.mutable_equip()->set_id(3);
  equip.mutable_equip()->set_pos(3);
  equip.mutable_equip()->set_level(12);
  game.deliver(UPGRADE_EQUIP_LEVEL_ACK, equip);
  EXPECT_EQ(Hero_GetHeroEquipByPos(4, 3).level(), 12);
  // Only the equipment at the position named in the message changes. The piece next to it keeps
  // its level 10.
  EXPECT_EQ(Hero_GetHeroEquipByPos(4, 2).level(), 10);
  // A search without a result gives an empty equipment with id 0.
  EXPECT_EQ(Hero_GetHeroEquipByID(4, 77).id(), 0);
}

TEST(HeroList, SortsByPowerThenById) {
  City game;
  // Kinds of troops: heroes 1 and 5 infantry, 4 cavalry, 2 archers
  Deliver(game, {WithStamina(5, 10), WithStamina(2, 30), WithStamina(1, 10), WithStamina(4, 20)});
  // Heroes 1 and 5 are equally strong, so the lower id comes first, although hero 5 was delivered
  // first.
  EXPECT_EQ(Hero_GetIDs(Hero_GetHeroListByOrderType(g_Hero_OrderType_Power)), (std::vector{2, 4, 1, 5}));
  // After the chosen kind the infantry comes before the archers, so hero 2 is last in spite of its
  // 30 stamina.
  EXPECT_EQ(Hero_GetIDs(Hero_GetHeroListByOrderType(g_Hero_OrderType_Cavalry)), (std::vector{4, 1, 5, 2}));
  // The ids limit the result: heroes 2 and 5 are left out, 77 isn't owned, and the rest is sorted
  // by power.
  EXPECT_EQ(Hero_GetIDs(Hero_GetHeroListByOrderType(g_Hero_OrderType_Power, {1, 77, 4})), (std::vector{4, 1}));
  EXPECT_TRUE(Hero_CompsPower(4, 1));
  EXPECT_FALSE(Hero_CompsPower(1, 77));
  EXPECT_EQ(Hero_GetJoinRallyHeroID(), 1);  // all lead the same number of troops, so the weakest one goes
}

TEST(HeroList, FormationPositionsStartAtOne) {
  City game;
  Deliver(game, {MakeHero(1), MakeHero(2)});
  protocol::SyncHeroMiscFunc sync;
  protocol::MiscFuncHeroList& army = *sync.add_list();
  army.set_func(HERO_SLG_FORMATION);
  // The places in the message count from 0, have a gap and aren't sorted. The list of ids keeps
  // the order of the message.
  for (const auto& [place, hero] : {std::pair{2, 7}, {0, 2}}) {
    army.add_posherolist()->set_pos(place);
    army.mutable_posherolist()->rbegin()->set_heroid(hero);
  }
  game.deliver(SYNC_HERO_MISCFUNC, sync);
  EXPECT_EQ(Hero_GetHeroIDsByFormationType(HERO_SLG_FORMATION), (std::vector{7, 2}));
  // Queries count from 1: hero 2 at place 0 is found at position 1. Place 1 is free, so position 2
  // gives 0.
  EXPECT_EQ(Hero_GetHeroIDsByFormationTypeAndPos(HERO_SLG_FORMATION, 1), 2);
  EXPECT_EQ(Hero_GetHeroIDsByFormationTypeAndPos(HERO_SLG_FORMATION, 2), 0);
  EXPECT_TRUE(Hero_IsHeroHasFunction(7, HERO_SLG_FORMATION));
  EXPECT_FALSE(Hero_IsHeroHasFunction(7, HERO_PVE_FORMATION));
  // Hero 1 is owned but not in the formation, and hero 7 is in the formation but not owned, so
  // only hero 2 can go.
  EXPECT_EQ(Hero_GetCanSendHeroIDs(), std::vector{2});
}

TEST(HeroPower, TroopLimitDependsOnBathHouseRankAndMarchType) {
  City game;
  BaseHero hero = MakeHero(1);
  hero.set_advlevel(2);  // 1000 troops
  Deliver(game, {hero});
  game.put({MainCity_Type_BathHouse, 3});  // 1500 troops
  GetAccountData().SetFloatParam(Account::MaxArmyCountPercent, 1.1);
  GetAccountData().SetFloatParam(Account::UserRallyMarchPercent, 2);
  GetAccountData().SetFloatParam(Account::ReinfoceTroopMaxPlus, 100);
  GetAccountData().SetInt64Param(Account::BabarianCapacity, 200);

  // (1000 + 1500) * 1.1 = 2750. The next call leaves out the hero's own 1000 troops: 1500 * 1.1 =
  // 1650.
  EXPECT_EQ(Hero_Hall_GetMaxSendSoldierNum(1), 2750);
  EXPECT_EQ(Hero_Hall_GetMaxSendSoldierNum(1, -1, false), 1650);
  // Fixed bonuses are added before the percentage: (2500 + 200) * 1.1 = 2970 here, and (2500 +
  // 100) * 1.1 = 2860 for reinforcements.
  EXPECT_EQ(Hero_Hall_GetMaxSendSoldierNum(1, -1, true, true), 2970) << "against barbarians";
  EXPECT_EQ(Hero_Hall_GetMaxSendSoldierNum(1, SEND_TYPE_REINFORCE), 2860);
  // A rally has its own factor in place of the 1.1: 2500 * 2 = 5000.
  EXPECT_EQ(Hero_Hall_GetMaxSendSoldierNum(1, SEND_TYPE_RALLY_ATK), 5000);
  EXPECT_EQ(Hero_Hall_GetMaxSendSoldierNum(1, SEND_TYPE_PVP_ARENA_REPORT), 34100);
  // In the arena only the hero's 1000 troops count, without the building or a percentage.
  EXPECT_EQ(Hero_Hall_GetArenaMaxSendSoldierNum(1), 1000);
}
