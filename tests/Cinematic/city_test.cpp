#include "Cinematic/CityLife.h"
#include "Enum/MainCity.h"
#include "event/gifts/OnLinePacket.h"
#include "host/OldSprite.h"
#include "support/City.h"

namespace {
struct Try {
  static constexpr int cmd = 9999;
  char letter = '?';
  std::string* tried = nullptr;
  bool Run() const {
    *tried += letter;
    return true;
  }
};

// Who stands in the streets, in the order of the host's table.
std::string People() {
  std::string names;
  for (const zgame::Node& node : GetGameLogicManager().GetCurGameMapLevel().GetRootNode().getChildren())
    for (const zgame::Node& figure : node.getChildren())
      if (const zgame::COldSpriteInstance sprite(figure); sprite.GetName() == "NpcAnimation.bsprite")
        names += sprite.GetAnimation() + " ";
  return names;
}
}  // namespace

TEST(CityLife, ItsScriptsGoOnSideBySide) {
  City city;
  std::string tried;
  const Script abc = MakeScript({Try{'a', &tried}, Try{'b', &tried}, Try{'c', &tried}});
  const Script x = MakeScript({Try{'x', &tried}});
  City_Cinematic_StartScript(1, abc, true);
  City_Cinematic_StartScript(1, x, true);  // the slot is busy
  City_Cinematic_StartScript(4, x, false);
  city.frames(5);
  EXPECT_EQ(tried, "axbca") << "a frame without a command between the rounds";
  City_Cinematic_StartScript(4, x, false);  // the walk has ended: another may begin
  city.frames();
  EXPECT_EQ(tried, "axbcabx");
  City_Cinematic_Clear();
  city.frames(3);
  EXPECT_EQ(tried, "axbcabx");
}

TEST(CityLife, WhoStandsAboutDoesSoOnceAndOnlyWhereHisBuildingIs) {
  City city({{MainCity_Type_Market}});
  City_Cinematic_NormalScript();
  const std::string people = People();
  EXPECT_NE(people.find("Npc_3 "), std::string::npos);
  EXPECT_EQ(people.find("Npc_4 "), std::string::npos) << "there is no temple";
  City_Cinematic_NormalScript();  // a reconnect
  EXPECT_EQ(People(), people);
  EXPECT_EQ(g_OnLineNpcPos.x, 3460);

  city.put({MainCity_Type_Temple});
  City_Cinematic_NormalScript();
  EXPECT_NE(People().find("Npc_4 "), std::string::npos);
  City_Cinematic_ClearAll();
  City_Cinematic_NormalScript();
  EXPECT_EQ(People(), "");
}
