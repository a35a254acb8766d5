#pragma once

// The common answer: what became of a request that has no answer of its own, most often why it was refused.

#include <string>

#include "host/Action.h"

namespace protocol {
class CommonAckInfo;
}

// What a feature does with it, for a request of its own. True: the player is told nothing more; false: a refusal is
// explained to him as any other.
//   Ack_On(SIGNATURE_REQ, [](const protocol::CommonAckInfo& answer) { ... });
void Ack_On(int command, bool (*take)(const protocol::CommonAckInfo& answer));
bool Ack_Take(const protocol::CommonAckInfo& answer);  // hands it to that feature, and returns what it says

// What the player sees of a refusal with that ErrorCode, whatever he has asked for, in place of its text alone:
//   Refusal_On(ErrorCode::DIAMOND_LIMIT, [](const protocol::CommonAckInfo& answer, const std::string& text) { ... });
using RefusalShown = void (*)(const protocol::CommonAckInfo& answer, const std::string& text);
void Refusal_On(int code, RefusalShown show);
RefusalShown Refusal_Find(int code);
// What follows once the player has read why that request was refused.
void Refusal_Then(int command, Action read);
Action Refusal_After(int command);
