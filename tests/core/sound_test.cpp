#include "core/Sound.h"

#include "host/Log.h"
#include "support/Game.h"

TEST(Sound, TheTrackBeforeComesBackAndGoesAgain) {
  Game game;
  Util_PlayMusicPer();
  Util_PlayMusic("BGM_town.mp3", true);
  Util_PlayMusicPer();  // nothing played before it
  Util_PlayMusic("BGM_PakageStore.mp3", false);
  Util_PlayMusicPer();
  Util_PlayMusicPer();
  EXPECT_EQ(zgame::Notes(), (std::vector<std::string>{"playMusic BGM_town.mp3 loop", "playMusic BGM_PakageStore.mp3",
                                                      "playMusic BGM_town.mp3 loop", "playMusic BGM_PakageStore.mp3"}));
}
