#pragma once
#include "practice/Session.h"

// Treasures are collected by the player, and give bonuses.
namespace practice {

bool GiveTreasure(Session& session, int id);  // returns false if the player already has it

}  // namespace practice
