#pragma once

// Skins change the look of a city.
namespace practice {

struct Role;

int SkinInUse(const Role& role);  // 100 * skin ID + level

}  // namespace practice
