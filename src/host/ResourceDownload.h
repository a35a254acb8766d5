#pragma once

namespace zgame {

// Files that replace those of the build lie there, in the writable directory: data tables and texts.
inline constexpr char kResources[] = "res/";

void Download_Enter();
void Download_Leave();

}  // namespace zgame
