#pragma once
#include <string_view>

namespace zgame {

// The background music, one track at a time, while music is switched on: leaves the note "playMusic BGM_town.mp3 loop".
void PlayMusic(std::string_view file, bool loop);

// A sound effect, while they are switched on: leaves the note "playEffect UI_GameMenu_Cancel.ogg". The result ends a
// looping one.
int PlayEffect(std::string_view file, bool loop = false);
void StopEffect(int effect);

}  // namespace zgame
