#include "Cinematic/CityArmy.h"

#include "Cinematic/Armies.h"

using namespace cinematic;
using zgame::Point;
using zgame::StageTeamData;

namespace {
constexpr double kRide = 120, kMarch = 60, kWatch = 10;
constexpr int kWalkPoints = 3;

// The points of the ways count from 1.
struct Ways {
  const std::array<Point, 100>& path;
  Point operator[](int point) const { return path[point - 1]; }
  std::vector<zgame::StageTeam::PathPoint> From(int first, int last, double speed) const {
    std::vector<zgame::StageTeam::PathPoint> way;
    for (int point = first; point <= last; ++point) way.push_back({(*this)[point], speed});
    return way;
  }
};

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

std::vector<StageTeamData> Teams(const Ways& ways) {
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
  for (int i = 0; i < 2; ++i) add(enArmService_Cavalry, ways[1 + i], ways[kPatrolFaces]);
  for (int i = 0; i < 2; ++i) add(4, ways[kSentries + i], ways[kSentries + i] + Point{10, -10});
  for (int i = 0; i < 4; ++i) add(4, ways[kGates + i], ways[kGatesFace + i]);
  for (int i = 0; i < 4; ++i) add(enArmService_Infantry, ways[kPosts + i], ways[kPatrolFaces]);
  for (int i = 0; const int kind : kTrainedKinds) add(kind, ways[kCamps + i++], ways[kPatrolFaces]);
  for (int kind = enArmService_Infantry; kind <= enArmService_Catapult; ++kind)
    add(kind, ways[kWalks + (kind - 1) * kWalkPoints], ways[kParks]);
  for (int i = 0; i < 8; ++i) add(1 + i / 2, ways[kParks + i], ways[kSentries]);
  return teams;
}

Script Patrol(const Ways& ways) {
  std::vector<Command> script;
  for (int team = kFirstPatrol; team < kFirstSentry; ++team) {
    std::vector<zgame::StageTeam::PathPoint> round = ways.From(kPatrolFaces, kPatrolEnd, kRide);
    round.push_back({ways[team], kRide});
    script.push_back(TeamMove{kCityArmy, team, round, ways[kPatrolFaces]});
  }
  for (int team = kFirstPatrol; team < kFirstSentry; ++team) script.push_back(IsTeamCurStateAt{kCityArmy, team});
  return MakeScript(std::move(script));
}

// The sentries walk from post to post.
Script Guards(const Ways& ways) {
  std::vector<Command> script;
  for (const int round : {1, 0}) {
    for (int i = 0; i < 2; ++i) {
      const Point post = ways[kSentries + (i + round) % 2];
      script.push_back(TeamMove{kCityArmy, kFirstSentry + i, {{post, kWatch}}, post + Point{10, -10}});
    }
    for (int i = 0; i < 2; ++i) script.push_back(IsTeamCurStateAt{kCityArmy, kFirstSentry + i});
  }
  return MakeScript(std::move(script));
}

// Who is trained strikes the air.
Script Training() {
  std::vector<Command> script;
  for (int team = kFirstTrained; team < kFirstWalker; ++team)
    script.push_back(SetTeamStandAnim{kCityArmy, team, enActorAnim_Attack});
  return MakeScript(std::move(script));
}

Script Walk(const Ways& ways, int kind) {
  const int team = kFirstWalker + kind - 1, parked = kFirstParked + 2 * (kind - 1);
  const int first = kWalks + (kind - 1) * kWalkPoints;
  const Point park = ways[kParks + 2 * (kind - 1)];
  return MakeScript({
      SetTeamPos{kCityArmy, team, ways[first], ways[first + 1]},
      SetTeamVisible{kCityArmy, team, true},
      TeamMove{kCityArmy, team, ways.From(first + 1, first + kWalkPoints - 1, kMarch), park},
      IsTeamCurStateAt{kCityArmy, team},
      SetTeamVisible{kCityArmy, team, false},
      RefreshTeamNumByAccountData{kCityArmy, parked},
      RefreshTeamNumByAccountData{kCityArmy, parked + 1},
  });
}
}  // namespace

CityScene MakeCityScene(const std::array<Point, 100>& path) {
  const Ways ways{path};
  return {MakeScript({CreateArmy{kCityArmy, Teams(ways)}}),
          {Patrol(ways), Guards(ways), Training(), Walk(ways, enArmService_Infantry), Walk(ways, enArmService_Cavalry),
           Walk(ways, enArmService_Archer), Walk(ways, enArmService_Catapult)}};
}
