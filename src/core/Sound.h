#pragma once
#include <string_view>

// Plays background music and remembers the previous track, for pages with their own music.
void Util_PlayMusic(std::string_view file, bool loop);
void Util_PlayMusicPer();     // returns to the previous track
void Util_PlayMusicResume();  // restarts the current track
