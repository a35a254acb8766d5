#pragma once
#include <string>

// What the numbers of the server stand for. Names and texts are keys; a number that this version doesn't know has none.

struct Blessing {
  std::string name, text, picture;
  explicit operator bool() const { return !name.empty(); }
};
Blessing GodBuff(int id);
Blessing StarSign(int id);
std::string RandomEvent(int id);  // what it is about

struct RoundKind {
  std::string_view name{}, picture{}, troops{};  // the last only for fights
};
RoundKind RoundKindOf(int id);
RoundKind RewardOf(int id);  // of a box, and of a beaten boss

struct RogueBoss {
  std::string_view name{}, portrait{};
};
RogueBoss BossOf(int round);
std::string_view LayerTitle(int layer);
