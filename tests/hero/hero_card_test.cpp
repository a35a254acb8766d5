/*
 * Checks the rank icons and the quality glow of a hero card. Both tests call the card functions
 * repeatedly for the same hero or node, so they also show that nothing is left over from the call
 * before.
 */
#include "hero/HeroCard.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "host/DataManager.h"
#include "host/Particle.h"
#include "protobuf/hero.pb.h"
#include "support/Game.h"
#include "support/Tables.h"

TEST(HeroCard, TrainingRankDependsOnTheBestTrainedAttribute) {
  Game game;
  Tables tables;
  tables.load(DataFileGdConst, zgame::enDataKeyType_text,
              "Name,INT_value,StrValue\nHero_Training_Level,0,10#20#30#40#50#60#70#80#90#100\n");
  const auto marks = [&](int best) {
    protocol::BaseHero hero;
    hero.set_id(4);
    // The fixed 5 makes sure that the best value counts: with 39 the rank is 3, while the first
    // value alone would give rank 1.
    for (int value : {5, best}) hero.add_trainproperties()->set_value(value);
    game.deliver(SYNC_HERO_INFO, hero);
    std::string shown;
    // Character 11 of the texture name is the digit of the rank, and a hidden icon becomes a dash.
    for (const Node& mark : CommUIFunc_GetHeroTrainRankIconNode(4).getChildren())
      shown += mark.isVisible() ? ImageView(mark).getTexture().substr(11, 1) : "-";
    return shown;
  };
  const std::pair<int, const char*> cases[] = {{0, "--1--"},  {39, "--3--"}, {70, "--7--"},
                                               {80, "-7-7-"}, {90, "7-7-7"}, {100, ""}};
  for (const auto& [best, shown] : cases) EXPECT_EQ(marks(best), shown) << best;
  // The last case left no icons at all, so they have to come back here, and again after the
  // templates were cleared.
  EXPECT_EQ(marks(0), "--1--");
  CommUIFunc_ClearCommonTemplatePageLayer();
  EXPECT_EQ(marks(0), "--1--");
}

TEST(HeroCard, ReplacesTheGlowWhenTheQualityChanges) {
  Game game;
  const Node hero = Node::create();
  for (int quality : {3, 9}) CommUIFunc_SetHeroQualityPartical(hero, quality);
  ASSERT_EQ(hero.getChildrenCount(), 1);
  EXPECT_EQ(zgame::Particle(hero.getChildren()[0]).GetName(), "UI_QualityEff_Orange.bin");
  CommUIFunc_SetHeroQualityPartical(hero, 1);
  EXPECT_EQ(hero.getChildrenCount(), 0);
}
