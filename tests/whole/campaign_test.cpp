#include "generalbattle/Chapter.h"
#include "practice/Session.h"
#include "support/Online.h"

// The senate may reach the necessary level after the last stage was won. The next chapter must open without a new login.
TEST(Campaign, ChapterOpensAsSoonAsTheSenateIsHighEnough) {
  constexpr int kChapter = 3, kSenate = 5;
  Online game;
  game.server.world.beginning = practice::Beginning::Grown;  // has won the first two chapters
  game.server.world.senate = kSenate - 1;
  ASSERT_TRUE(game.enterCity());
  generalbattle_tryOpenChapterPage();
  game.run(2);
  ASSERT_TRUE(generalbattle_checkChapterOpened(kChapter - 1, false));
  ASSERT_FALSE(generalbattle_checkChapterOpened(kChapter, false));
  practice::Session& session = *game.server.sessions().front();
  session.role->buildings.mutable_buildings(0)->set_level(kSenate);
  session.Did({practice::Deed::Build});
  game.run(1);
  EXPECT_TRUE(generalbattle_checkChapterOpened(kChapter, false));
}
