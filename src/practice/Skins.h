#pragma once

namespace practice {

struct Role;

int SkinInUse(const Role& role);  // of his city: 100 times the skin and its level

}  // namespace practice
