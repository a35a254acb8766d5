#pragma once

namespace practice {

class Session;

void TellOfBlow(Session& session, int boss, int part);  // of its life, in percent, that it has lost to the player

}  // namespace practice
