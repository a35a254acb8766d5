#pragma once
#include "practice/Session.h"
#include "protobuf/chapter2.pb.h"
#include "protobuf/herofight.pb.h"

namespace practice {

std::map<int, protocol::MiscFuncHeroList>& FormationsOf(Role& role);  // by HERO_..._FORMATION
bool JoinCampaign(Role& role, int hero);                              // false: its formation is full
void SendFormations(Session& session);
// Pieces of him when the player has him already.
protocol::EnlistAwardHero GiveHero(Session& session, int id, int quality);

}  // namespace practice
