#pragma once
#include <string_view>

namespace zgame {

// A sound effect, while they are switched on: leaves the note "playEffect UI_GameMenu_Cancel.ogg". The result ends a
// looping one.
int PlayEffect(std::string_view file, bool loop = false);
void StopEffect(int effect);

}  // namespace zgame
