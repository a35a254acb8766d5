#pragma once
#include <map>

#include "protobuf/herofight.pb.h"

namespace practice {

struct Role;

// A hero battle of the campaign, and the remaining life of its heroes by object ID.
struct HeroFight {
  protocol::FightInitScence scene;
  std::map<int, int64_t> lives;
};
std::map<int, HeroFight>& HeroBattlesOf(Role& role);  // by fight ID
int ResultOf(const HeroFight& fight);                 // ATK_WIN or DEF_WIN; RPG_FIGHT_TIMEOUT if both sides have heroes left
int StarsOf(const HeroFight& fight);                  // 0 unless won

}  // namespace practice
