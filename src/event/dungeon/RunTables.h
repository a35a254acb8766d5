#pragma once
#include <string>

// Names, texts and pictures for the IDs of a dungeon run. Names and texts are text keys, except the names of bosses. Unknown
// IDs return empty values.

struct Blessing {
  std::string name, text, picture;
  explicit operator bool() const { return !name.empty(); }
};
Blessing GodBuff(int id);
Blessing StarSign(int id);
std::string RandomEvent(int id);  // returns the text key

struct RoundKind {
  std::string_view name{}, picture{}, troops{};  // `troops` is a picture, and empty if the round isn't a battle
};
RoundKind RoundKindOf(int id);
RoundKind RewardOf(int id);  // for the rewards of a chest and of a boss

struct RogueBoss {
  std::string_view name{}, portrait{};
};
RogueBoss BossOf(int round);
std::string_view LayerTitle(int layer);
