#pragma once

namespace zgame {

void Download_Enter();
void Download_Leave();

}  // namespace zgame
