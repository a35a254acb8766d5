#pragma once

namespace practice {

struct Role;

bool& HasBound(Role& role);  // true: the player has just bound the account to a social platform, and will get a reward

}  // namespace practice
