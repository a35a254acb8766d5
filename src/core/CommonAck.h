#pragma once

// The common answer: what became of a request that has no answer of its own, most often why it was refused.

namespace protocol {
class CommonAckInfo;
}

// What a feature does with it, for a request of its own. True: the player is told nothing more; false: a refusal is
// explained to him as any other.
//   Ack_On(SIGNATURE_REQ, [](const protocol::CommonAckInfo& answer) { ... });
void Ack_On(int command, bool (*take)(const protocol::CommonAckInfo& answer));
bool Ack_Take(const protocol::CommonAckInfo& answer);  // hands it to that feature, and returns what it says
