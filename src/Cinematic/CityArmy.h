#pragma once
#include <array>

#include "Cinematic/Script.h"
#include "Enum/Actor.h"

// The soldiers that stand and walk in the player's city are teams of one army. The enum has the number of the first team for
// each task, such as the patrol.
constexpr int kCityArmy = 1001;
enum : int {
  kFirstPatrol = 1,
  kFirstSentry = 3,
  kFirstGuard = 5,
  kFirstPost = 9,      // along the path of the patrol
  kFirstTrained = 13,  // at the training buildings, shown while soldiers of their type are trained
  kFirstWalker = 19,   // one per type; newly trained soldiers walk to the parade ground
  kFirstParked = 23,   // two per type; on the parade ground, as many soldiers as the player has
  kEndOfTeams = 31,
};
constexpr int kTrainedKinds[] = {enArmService_Cavalry,  enArmService_Archer,   enArmService_Archer,
                                 enArmService_Catapult, enArmService_Infantry, enArmService_Infantry};

// The scripts of the soldiers. The first three slots repeat forever: patrol, sentries, training. The others are one walk to
// the parade ground per type of soldier.
struct CityScene {
  Script army;  // a single command, which creates the army
  std::array<Script, 7> slots;
};
CityScene MakeCityScene(const std::array<zgame::Point, 100>& path);
