/*
 * Checks that Util_PlayMusicPer returns to the previous track, with its loop setting, and does
 * nothing if there is none.
 */
#include "core/Sound.h"

#include "host/Log.h"
#include "support/Game.h"

TEST(Sound, SwitchesBackAndForthBetweenTwoTracks) {
  Game game;
  Util_PlayMusicPer();
  Util_PlayMusic("BGM_town.mp3", true);
  Util_PlayMusicPer();  // there is no previous track
  // Playing the shop's track twice must not make it its own predecessor.
  for (int opened = 0; opened < 2; ++opened) Util_PlayMusic("BGM_PakageStore.mp3", false);
  Util_PlayMusicPer();
  Util_PlayMusicPer();
  const std::string town = "playMusic BGM_town.mp3 loop", shop = "playMusic BGM_PakageStore.mp3";
  EXPECT_EQ(zgame::Notes(), (std::vector<std::string>{town, shop, shop, town, shop}));
}
