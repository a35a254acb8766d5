#pragma once

namespace practice {

struct Role;

bool& HasBound(Role& role);  // its player has just bound his account, for which a reward is due

}  // namespace practice
