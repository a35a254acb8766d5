#pragma once
#include <string_view>

namespace zgame {

// Plays background music if music is switched on. Here it only leaves a note such as "playMusic BGM_town.mp3 loop".
void PlayMusic(std::string_view file, bool loop);

// Plays a sound effect if sound effects are switched on. Here it only leaves a note such as "playEffect
// UI_GameMenu_Cancel.ogg". Returns the number with which StopEffect ends the effect, or 0 if nothing is played.
int PlayEffect(std::string_view file, bool loop = false);
void StopEffect(int effect);

}  // namespace zgame
