/*
 * Sets up a fight in a running city and gives tests short ways to drive and inspect it. The usual
 * order is load(), which delivers the scene, then fight(), which waits for the countdown, or
 * begin() for both. After that, echo() plays the server's answers to operations, while the other
 * methods look up the current state on each call.
 */
#pragma once
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Hero.h"
#include "Enum/Loading.h"
#include "generalbattle/Battle.h"
#include "host/AccountData.h"
#include "host/HeroBattle.h"
#include "host/Screen.h"
#include "protobuf/login.pb.h"
#include "support/City.h"

// The player's heroes 1, 2 and 3 (objects 11 to 13) fight against heroes 4 and 5 (objects 21 and 22), who drop two items.
// Each hero has 1000 health.
inline protocol::FightInitScence BattleScene(int64_t player) {
  protocol::FightInitScence scene;
  scene.set_fightid(5);
  scene.set_fighttime(90'000);
  for (const int item : {201, 202}) {
    auto& drop = *scene.add_droplist();
    drop.set_id(item);
    drop.set_amount(1);
  }
  // A user of 0 stands for the enemy: the cell gets no user ID and isn't the attacker. Object IDs
  // count up from the given one, so 11 with three heroes gives 11, 12 and 13.
  const auto add = [&](int64_t user, std::initializer_list<int> heroes, int objectID) {
    protocol::FightCell& cell = *scene.add_celllist();
    if (user) cell.set_userid(user);
    cell.set_isattacker(user != 0);
    for (const int id : heroes) {
      protocol::FightHero& hero = *cell.add_herolist();
      hero.set_heroid(id);
      hero.set_objectid(objectID++);
      hero.set_quanlity(2);
      hero.set_active(true);
      // The attributes are added in the order of their numbers, without gaps. Except for the
      // health, each value equals its attribute's number, so a mix-up shows in the result.
      for (int attribute = HERO_LEADERSHIP; attribute <= HERO_REPUTATION; ++attribute)
        hero.add_fightproperty(attribute == HERO_HP ? 1000 : attribute);
      hero.add_skilllist()->set_skillid(101);
    }
  };
  add(player, {1, 2, 3}, 11);
  add(0, {4, 5}, 21);
  return scene;
}

struct Battle : City {
  static constexpr int64_t kMe = 77;
  // Tests can change the scene until load() delivers it.
  protocol::FightInitScence scene = BattleScene(kMe);

  // The player needs the same ID as the attacking cell for its heroes to count as their own.
  Battle() { GetAccountData().SetPlayerUserID(kMe); }

  static int state() { return GetGameLogicManager().GetCurrentStateType(); }
  void load() {
    Await(RPG_PVE_REQ, ::battle.m_begins);
    deliver(RPG_FIGHT_SCENCE, scene);
    ASSERT_TRUE(until([] { return state() == enGameState_GeneralBattle; }, 10));
  }
  void fight() {
    ASSERT_TRUE(until([this] { return countDown().getRemainTime() > 0; }, 10));
    run(0.4);  // until the bars have slid in
  }
  // A failed assertion in load() leaves only load() itself, so fight() still runs and may report a
  // second failure.
  void begin() { load(), fight(); }

  static Page bar() { return UI_GetPageLayerByName(BattleBar::kPage); }
  static Node top() { return bar().getChildByTag(BattleBar::kTop); }
  static Node bottom() { return bar().getChildByTag(BattleBar::kBottom); }
  static TextBMFont countDown() { return GetCountDown(); }
  static zgame::CHeroTeam team(int objectID) { return zgame::CHeroBattle::GetInstance().GetTeamByObjectID(objectID); }
  static int64_t life(int objectID) { return team(objectID).GetPVECurProp(HERO_HP); }

  // Without a time, the field stays unset instead of being sent as 0.
  void echo(int operation, int64_t left = 0) {
    protocol::RPGFightOperation answer;
    answer.set_operate(operation);
    if (left) answer.set_fighttime(left);
    deliver(RPG_SYNC_FIGHT_OPERATE_ACK, answer);
  }
};
