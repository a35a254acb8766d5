/*
 * Turns requests for music and sound effects into notes. Starting a sound depends on the switch
 * for its kind, while the stop calls ignore the switches.
 */
#include "host/Audio.h"

#include "host/Kept.h"
#include "host/Log.h"
#include "host/ZGUtils.h"

namespace zgame {
namespace {
Kept<bool> music(true), soundEffects(true);
Kept<int> lastEffect(0);
}  // namespace

void PlayMusic(std::string_view file, bool loop) {
  if (music) Note("playMusic " + std::string(file) + (loop ? " loop" : ""));
}

int PlayEffect(std::string_view file, bool loop) {
  if (file.empty() || !soundEffects) return 0;
  Note("playEffect " + std::string(file) + (loop ? " loop" : ""));
  // Counts up before returning: from 0, the first effect gets 1, so 0 can mean that nothing was
  // played.
  return ++*lastEffect;
}
void StopEffect(int effect) {
  if (effect) Note("stopEffect " + std::to_string(effect));
}

namespace CZGUtils {

void SetMusicEnable(bool on) { music = on; }
bool IsMusicEnable() { return music; }
void SetSoundEffectEnable(bool on) { soundEffects = on; }
bool IsSoundEffectEnable() { return soundEffects; }

void StopAllSound() { Note("stopAllSound"); }

}  // namespace CZGUtils
}  // namespace zgame
