#include "core/Sound.h"

#include <string>

#include "host/Audio.h"
#include "host/Kept.h"

namespace {
struct Track {
  std::string m_file;
  bool m_loop = false;
};
Kept<Track> current, previous;
}  // namespace

void Util_PlayMusic(std::string_view file, bool loop) {
  if (file.empty()) return;
  if (file != current->m_file) previous = *current;  // if a page opens twice, its own track must not become the previous one
  current = {std::string(file), loop};
  Util_PlayMusicResume();
}

void Util_PlayMusicPer() {
  const Track track = previous;
  Util_PlayMusic(track.m_file, track.m_loop);
}

void Util_PlayMusicResume() { zgame::PlayMusic(current->m_file, current->m_loop); }
