#pragma once
#include <string_view>

// Background music. It remembers the track before, for pages that play one of their own while they are open.
void Util_PlayMusic(std::string_view file, bool loop);
void Util_PlayMusicPer();     // the track before
void Util_PlayMusicResume();  // the current one from its start
