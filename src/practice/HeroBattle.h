#pragma once
#include <map>

#include "protobuf/herofight.pb.h"

namespace practice {

struct Role;

// A hero battle of the campaign, and what is left of each life in it, by object ID.
struct HeroFight {
  protocol::FightInitScence scene;
  std::map<int, int64_t> lives;
};
std::map<int, HeroFight>& HeroBattlesOf(Role& role);  // by fight ID
int ResultOf(const HeroFight& fight);                 // ATK_WIN..., RPG_FIGHT_TIMEOUT while both sides stand
int StarsOf(const HeroFight& fight);                  // 0 unless won

}  // namespace practice
