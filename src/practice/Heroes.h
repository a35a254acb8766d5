#pragma once
#include "practice/Session.h"
#include "protobuf/chapter2.pb.h"
#include "protobuf/herofight.pb.h"

// The player's heroes and their formations.
namespace practice {

std::map<int, protocol::MiscFuncHeroList>& FormationsOf(Role& role);  // by HERO_..._FORMATION
bool JoinCampaign(Role& role, int hero);                              // false: the campaign's formation is full
void SendFormations(Session& session);
// Gives fragments instead if the player already has this hero.
protocol::EnlistAwardHero GiveHero(Session& session, int id, int quality);

}  // namespace practice
