#include "host/Kept.h"
#include "host/Log.h"
#include "host/ZGUtils.h"

namespace zgame::CZGUtils {
namespace {
Kept<bool> music(true), soundEffects(true);
}

void SetMusicEnable(bool on) { music = on; }
bool IsMusicEnable() { return music; }
void SetSoundEffectEnable(bool on) { soundEffects = on; }
bool IsSoundEffectEnable() { return soundEffects; }

void StopAllSound() { Note("stopAllSound"); }

}  // namespace zgame::CZGUtils
