#pragma once
#include <functional>
#include <string>
#include <vector>

// The page "UI/Gear_Filter", where the player chooses up to three bonuses to filter a list.
struct BuffName {
  int id = 0;
  std::string name;
};
using ChosenBuffs = std::vector<int>;

// Opens the page with the bonuses in `chosen` already selected. With needsOne, the player can't confirm without a bonus.
// `done` runs after the player has confirmed. `changed` runs after each tap, so that the caller can keep the selection even
// if the player leaves without confirming.
void ChooseBuffs(const std::vector<BuffName>& names, ChosenBuffs chosen, bool needsOne,
                 std::function<void(const ChosenBuffs&)> done, std::function<void(const ChosenBuffs&)> changed = {});
