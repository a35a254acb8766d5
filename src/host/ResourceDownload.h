#pragma once

namespace zgame {

// The game downloads new data tables and texts when it starts. They are stored in this folder of the writable directory and
// replace those of the build.
inline constexpr char kResources[] = "res/";

void Download_Enter();
void Download_Leave();

}  // namespace zgame
