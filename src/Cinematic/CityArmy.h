#pragma once
#include <array>

#include "Cinematic/Script.h"
#include "Enum/Actor.h"

// The soldiers in the city: one army, whose teams have their parts.
constexpr int kCityArmy = 1001;
enum : int {
  kFirstPatrol = 1,
  kFirstSentry = 3,
  kFirstGuard = 5,
  kFirstPost = 9,      // along the patrol's way
  kFirstTrained = 13,  // stand at the camps while their kind is trained
  kFirstWalker = 19,   // one a kind: goes to the parade ground, where the newly trained belong
  kFirstParked = 23,   // two a kind: stand there, as many as the player has
  kEndOfTeams = 31,
};
constexpr int kTrainedKinds[] = {enArmService_Cavalry,  enArmService_Archer,   enArmService_Archer,
                                 enArmService_Catapult, enArmService_Infantry, enArmService_Infantry};

// What they do, by slot: the patrol, the guards and the training for ever; then a walk of each kind of soldier.
struct CityScene {
  Script army;  // the one command that brings them in
  std::array<Script, 7> slots;
};
CityScene MakeCityScene(const std::array<zgame::Point, 100>& path);
