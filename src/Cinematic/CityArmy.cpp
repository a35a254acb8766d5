/*
 * Builds the army of thirty one-soldier teams that peoples the player's city, and the seven
 * scripts that move them. MakeCityScene wraps the hundred points in Waypoints; Teams takes the
 * soldiers' places from it, and the script functions take their routes. Scripts name a team by its
 * number, which follows from its position in the list of Teams, so that list, the enum in
 * CityArmy.h and the groups of points must change together. The result is data that CityLife.cpp
 * runs.
 */
#include "Cinematic/CityArmy.h"

#include "Cinematic/Armies.h"

using namespace cinematic;
using zgame::Point;
using zgame::StageTeamData;

namespace {
constexpr double kPatrolSpeed = 120, kWalkSpeed = 60, kSentrySpeed = 10;
// Points per type of soldier. The four types use points 31 to 42, which end right before kCamps.
constexpr int kWalkPoints = 3;

// The points of the paths in the city. Their numbers start at 1.
struct Waypoints {
  // Refers to the caller's array, so a Waypoints must not outlive it. Valid points are 1 to 100.
  const std::array<Point, 100>& path;
  Point operator[](int point) const { return path[point - 1]; }
  // Includes both ends: From(3, 12, speed) gives ten points.
  std::vector<zgame::StageTeam::PathPoint> From(int first, int last, double speed) const {
    std::vector<zgame::StageTeam::PathPoint> way;
    for (int point = first; point <= last; ++point) way.push_back({(*this)[point], speed});
    return way;
  }
};

// A value is a single point or the first one of a group. Groups may overlap: the posts 9 to 12 are
// also the end of the patrol's path.
enum {
  kPatrolFaces = 3,
  kPosts = 9,
  kPatrolEnd = 12,
  kGates = 13,
  kGatesFace = 19,
  kSentries = 25,
  kWalks = 31,
  kCamps = 43,
  kParks = 51
};

// The order of these loops must match the enum in CityArmy.h. They add 2, 2, 4, 4, 6, 4 and 8
// teams, so the walkers are teams 19 to 22 and the parked ones 23 to 30.
std::vector<StageTeamData> Teams(const Waypoints& points) {
  std::vector<StageTeamData> teams;
  const auto add = [&](int warrior, Point at, Point face) {
    teams.push_back({.warriorResID = warrior,
                     .warriorNum = 1,
                     .bornPos = at,
                     .facePos = face,
                     .scale = 0.7,
                     .dontShowFlag = 2,
                     .isFriend = true});
  };
  for (int i = 0; i < 2; ++i) add(enArmService_Cavalry, points[1 + i], points[kPatrolFaces]);
  for (int i = 0; i < 2; ++i) add(4, points[kSentries + i], points[kSentries + i] + Point{10, -10});
  for (int i = 0; i < 4; ++i) add(4, points[kGates + i], points[kGatesFace + i]);
  for (int i = 0; i < 4; ++i) add(enArmService_Infantry, points[kPosts + i], points[kPatrolFaces]);
  for (int i = 0; const int kind : kTrainedKinds) add(kind, points[kCamps + i++], points[kPatrolFaces]);
  for (int kind = enArmService_Infantry; kind <= enArmService_Catapult; ++kind)
    add(kind, points[kWalks + (kind - 1) * kWalkPoints], points[kParks]);
  // Gives the types 1, 1, 2, 2, 3, 3, 4, 4, the same pairs that Walk refreshes.
  for (int i = 0; i < 8; ++i) add(1 + i / 2, points[kParks + i], points[kSentries]);
  return teams;
}

// Both teams take points 3 to 12 and then return to where Teams put them: team 1 to point 1, team
// 2 to point 2. The moves come before the waits so that the second team doesn't wait for the
// first.
Script Patrol(const Waypoints& points) {
  std::vector<Command> script;
  for (int team = kFirstPatrol; team < kFirstSentry; ++team) {
    std::vector<zgame::StageTeam::PathPoint> round = points.From(kPatrolFaces, kPatrolEnd, kPatrolSpeed);
    round.push_back({points[team], kPatrolSpeed});
    script.push_back(TeamMove{kCityArmy, team, round, points[kPatrolFaces]});
  }
  for (int team = kFirstPatrol; team < kFirstSentry; ++team) script.push_back(IsTeamCurStateAt{kCityArmy, team});
  return MakeScript(std::move(script));
}

// The two sentries swap their posts and then return.
Script Guards(const Waypoints& points) {
  std::vector<Command> script;
  // Round 1 sends the first sentry to point 26 and the second to point 25; round 0 sends them
  // back. The waits keep the return from starting before both have arrived.
  for (const int round : {1, 0}) {
    for (int i = 0; i < 2; ++i) {
      const Point post = points[kSentries + (i + round) % 2];
      script.push_back(TeamMove{kCityArmy, kFirstSentry + i, {{post, kSentrySpeed}}, post + Point{10, -10}});
    }
    for (int i = 0; i < 2; ++i) script.push_back(IsTeamCurStateAt{kCityArmy, kFirstSentry + i});
  }
  return MakeScript(std::move(script));
}

// Soldiers in training show their attack animation.
Script Training() {
  std::vector<Command> script;
  for (int team = kFirstTrained; team < kFirstWalker; ++team)
    script.push_back(SetTeamStandAnim{kCityArmy, team, enActorAnim_Attack});
  return MakeScript(std::move(script));
}

// For kind 3, team 21 appears at point 37, walks to 39 and turns to point 55. It is then hidden,
// and the parked teams 27 and 28 are refreshed, so that the walker seems to join them.
Script Walk(const Waypoints& points, int kind) {
  const int team = kFirstWalker + kind - 1, parked = kFirstParked + 2 * (kind - 1);
  const int first = kWalks + (kind - 1) * kWalkPoints;
  const Point park = points[kParks + 2 * (kind - 1)];
  return MakeScript({
      SetTeamPos{kCityArmy, team, points[first], points[first + 1]},
      SetTeamVisible{kCityArmy, team, true},
      TeamMove{kCityArmy, team, points.From(first + 1, first + kWalkPoints - 1, kWalkSpeed), park},
      IsTeamCurStateAt{kCityArmy, team},
      SetTeamVisible{kCityArmy, team, false},
      RefreshTeamNumByAccountData{kCityArmy, parked},
      RefreshTeamNumByAccountData{kCityArmy, parked + 1},
  });
}
}  // namespace

// The commands hold copies of the points, so a later change of the path doesn't reach a finished
// scene. The walks must stand in the order of the type values, because
// City_Cinematic_StartMoveToPark computes the slot from the type.
CityScene MakeCityScene(const std::array<Point, 100>& path) {
  const Waypoints points{path};
  return {MakeScript({CreateArmy{kCityArmy, Teams(points)}}),
          {Patrol(points), Guards(points), Training(), Walk(points, enArmService_Infantry),
           Walk(points, enArmService_Cavalry), Walk(points, enArmService_Archer), Walk(points, enArmService_Catapult)}};
}
