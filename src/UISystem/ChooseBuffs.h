#pragma once
#include <functional>
#include <string>
#include <vector>

// Up to three bonuses, by which a list is filtered: the page "UI/Gear_Filter".
struct BuffName {
  int id = 0;
  std::string name;
};
using ChosenBuffs = std::vector<int>;

// The player sees those that are chosen already. With needsOne he can't confirm without any. Each change is told at once,
// if somebody asks: who goes back keeps his choice, but the list isn't filtered anew.
void ChooseBuffs(const std::vector<BuffName>& names, ChosenBuffs chosen, bool needsOne,
                 std::function<void(const ChosenBuffs&)> done, std::function<void(const ChosenBuffs&)> changed = {});
