/*
 * Checks the training page and the client's record of running trainings in a test city. The first
 * test taps on the page and reads the request that was sent. The second delivers the server's
 * lists and counts the recorded trainings, then opens the page while one of them waits to be
 * collected.
 */
#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "UISystem/UIManager.h"
#include "host/Clock.h"
#include "host/ProgManager.h"
#include "protobuf/march.pb.h"
#include "support/City.h"
#include "ui/TrainPage.h"

TEST(TrainPage, TrainsWhatTheFoodIsEnoughFor) {
  City city({{MainCity_Type_Barracks, 2}});
  // 61 / 6 is 10 with 1 left over, so the request must ask for 10 soldiers.
  city.own(RES_FOOD, 61);  // a spearman eats 6
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 2);
  EXPECT_TRUE(city.tap("UI/SoldierCamp_Train", 211));
  const auto request = city.sent<protocol::TroopTrainInfo>(TROOP_TRAIN_REQ);
  EXPECT_EQ(request.troops(0).armytype(), 5);
  EXPECT_EQ(request.troops(0).armycount(), 10);
  EXPECT_FALSE(UI_HasPageLayer("UI/SoldierCamp_Train"));
}

TEST(TrainPage, TrainingsFollowTheServer) {
  City city({{MainCity_Type_Barracks}, {MainCity_Type_Stable}});
  protocol::TroopProgList list;
  for (const int attackType : {TROOP_INFANTRY, TROOP_CAVALRY}) {
    protocol::TroopProgInfo& training = *list.add_progs();
    training.set_progid(attackType);
    training.set_armytype(attackType);
    training.set_progend(zgame::ServerTime() + 1000);
    training.add_troops()->set_armytype(attackType);
  }
  city.deliver(TROOP_PROG_NTF, list);
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_Troops), 2);
  // The next list lacks the cavalry. A list replaces the earlier one, so the count must fall from
  // 2 to 1.
  list.mutable_progs()->RemoveLast();
  list.mutable_progs(0)->set_iswait(true);
  city.deliver(TROOP_PROG_NTF, list);
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_Troops), 1);

  // Drops the earlier requests, so that the one read below comes from opening the page.
  city.forgetSent();
  SoldierCamp_Train_OpenTrainPage(MainCity_Type_Barracks, 1);
  EXPECT_EQ(city.sent<protocol::GainTroopInfo>(TROOP_GAIN_REQ).atktype(), TROOP_INFANTRY);
}
