/*
 * Checks whether a building can be built or upgraded, and which building the player has to start
 * with if not; Say turns such an answer into a short text.
 */
#include "actor/BuildLink.h"
#include "support/City.h"

namespace {
std::string Say(const CanBuild& answer) {
  return (answer.can ? "yes " : "no ") + std::to_string(answer.next.type) + " " + std::to_string(answer.next.level);
}
}  // namespace

TEST(BuildLink, NamesTheBuildingToStartWith) {
  City city({{MainCity_Type_Senate, 1}});
  const auto& needed = MainCityBuilding_GetPerBuildingLinkData(MainCity_Type_Agora);
  ASSERT_FALSE(needed.empty());
  EXPECT_EQ(needed[0], (BuildingLevel{MainCity_Type_Senate, 2}));
  EXPECT_EQ(Say(MainCityBuilding_CanBuildOrLvup(MainCity_Type_Senate)), "yes 11 1");
  EXPECT_EQ(Say(MainCityBuilding_CanBuildOrLvup(MainCity_Type_Agora)), "no 11 1") << "the senate is too low";
  // Fulfills the requirement of the agora. The answer now names the agora itself, with level 0
  // because it isn't built yet.
  city.put({MainCity_Type_Senate, 2});
  EXPECT_EQ(Say(MainCityBuilding_CanBuildOrLvup(MainCity_Type_Agora)), "yes 1 0");
  EXPECT_EQ(Say(MainCityBuilding_CanBuildOrLvup(0)), "no 0 0");
}
