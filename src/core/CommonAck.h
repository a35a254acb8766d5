#pragma once

// The common response is the result of a request: an error, or the success of a request that has no response of its own.

#include <string>

#include "host/Action.h"

namespace protocol {
class CommonAckInfo;
}

// Registers the handler for the common response to one request. If it returns false, the player sees the error as usual. If
// it returns true, the player sees nothing more:
//   Ack_On(SIGNATURE_REQ, [](const protocol::CommonAckInfo& answer) { ... });
void Ack_On(int command, bool (*take)(const protocol::CommonAckInfo& answer));
bool Ack_Take(const protocol::CommonAckInfo& answer);  // calls this handler and returns its result; false if there is none

// Registers what the player sees when any request is refused with this ErrorCode, instead of a dialog with `text`:
//   Refusal_On(ErrorCode::DIAMOND_LIMIT, [](const protocol::CommonAckInfo& answer, const std::string& text) { ... });
using RefusalShown = void (*)(const protocol::CommonAckInfo& answer, const std::string& text);
void Refusal_On(int code, RefusalShown show);
RefusalShown Refusal_Find(int code);
// Registers what runs when the player has closed the dialog about this refused request.
void Refusal_Then(int command, Action read);
Action Refusal_After(int command);
