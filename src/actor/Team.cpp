// What armies look like: the number of teams and figures, their ships, and the arrows that show the owner.
#include <algorithm>
#include <vector>

#include "Enum/GameState.h"
#include "Enum/March.h"
#include "Enum/Team.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/Army.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/Property.h"
#include "host/calls.h"

using zgame::CArmy;
using zgame::CTeam;
using zgame::ZGProperty;

namespace {
// An army is drawn as `teams` teams on the world map, elsewhere as one. Each team has one figure for each of these numbers
// of soldiers that the army reaches.
struct Figures {
  int teams = 0;
  // Must be in ascending order, because the number of figures is found by binary search.
  std::vector<int64_t> thresholds;
};
// An unknown kind gets no teams and no thresholds, which leads to zero figures for any number of
// soldiers.
const Figures& FiguresOf(int kind) {
  static const std::vector<int64_t> kMany{1, 20, 50, 100, 300, 600, 1000, 3000, 6000, 10000, 30000, 100000};
  static const Figures kInfantry{1, kMany}, kArchers{3, kMany}, kNone;
  static const Figures kCavalry{2, {1, 20, 50, 100, 300, 1000, 3000, 10000, 30000}}, kCatapults{1, {1, 100, 1000, 10000}};
  switch (kind) {
    case enArmService_Infantry: return kInfantry;
    case enArmService_Archer: return kArchers;
    case enArmService_Cavalry: return kCavalry;
    case enArmService_Catapult: return kCatapults;
    default: return kNone;
  }
}

bool HasShip(const ZGProperty& warrior) {
  const int troop = warrior.GetInt("ID");
  return warrior.GetInt("INT_BuildQueue") == 1 || troop == kWoundedTeam || troop == kResCarTeam;
}

// Picks the ship by place first, then by march. In a sea battle each team gets one, even if
// HasShip would say no; elsewhere nullptr means that the team has none.
const char* ShipOf(const ZGProperty& warrior) {
  const int march = warrior.GetInt("MarchSubType");
  if (GetMapManager().IsCurrentInSeaBattle())
    return march == SEA_PVP_MOVE ? "SeaWarBattleCity.bsprite" : "TB_MoveShip.bsprite";
  if (!HasShip(warrior)) return nullptr;
  if (GetMapManager().IsCurrentInTopBattleWild())
    return march == OCCUPY_SOCCER ? "TopBattleKickballShip.bsprite" : "TB_MoveShip.bsprite";
  const bool enemy = GetAccountData().IsZVZEnemyServer(warrior.GetInt("HomeServerID"));
  return enemy ? "ShipAnimation_Blue.bsprite" : "ShipAnimation.bsprite";
}
}  // namespace

// Loads the ship but leaves it hidden; CheckCurrentPhy shows it according to the tile. Nothing
// happens in other game states or for a team without a ship.
void CreateAnimByWarriorData(CTeam team, const ZGProperty& warrior) {
  const int state = GetGameLogicManager().GetCurrentStateType();
  if (!team || !warrior) return;
  if (state != enGameState_WildMap && state != enGameState_MapTrailer && state != enGameState_SLGBattle) return;
  const char* ship = ShipOf(warrior);
  if (!ship || !team.LoadAnimation(ship, true)) return;
  const bool city = GetMapManager().IsCurrentInSeaBattle() && warrior.GetInt("MarchSubType") == SEA_PVP_MOVE;
  team.PlayAnim(enActorAnim_Stand, team.GetDirectionAngle(), true);
  team.SetAnimVisible(false);  // until the team is on water
  team.AddSelfInMap();
  // Scale is a percentage, so 80 gives 0.8. The city in a sea battle ignores it and keeps its full
  // size.
  team.SetScale(city ? 1 : warrior.GetInt("Scale") / 100.0);
}

// Shows the animation on water or bottom cloud tiles and hides it on others. It looks only at the
// current tile, so it has to run again after the team moves.
void CheckCurrentPhy(CTeam team) {
  if (!team.IsHasTeamAnim()) return;
  const auto [x, y] = team.GetTilePos();
  team.SetIsShowTeamAnim(GetMapManager().CheckTileIsWaterGid(x, y) || GetMapManager().CheckTileIsBottomCloudGid(x, y));
}

void Team_InitArrow(const zgame::ImageView& arrow, const CTeam& team) {
  arrow.loadTexture(team.CheckIsSelfTeam() ? "ui_fight_Arrow_2.png" : "ui_fight_Arrow.png");
  arrow.setAnchorPoint(0.5, 0.5);
}

void FightFunction_ComputeTeamDisplayNum(CArmy army, int64_t troops, int kind, std::optional<int> mostFigures) {
  // Without soldiers the army keeps the display data it had.
  if (troops <= 0) return;
  const auto& [teams, thresholds] = FiguresOf(kind);
  // Counts the thresholds at or below the number of soldiers: 100 infantry reach 1, 20, 50 and
  // 100, so 4 figures, while 99 give 3.
  const auto reached = std::upper_bound(thresholds.begin(), thresholds.end(), troops) - thresholds.begin();
  const int state = GetGameLogicManager().GetCurrentStateType();
  const bool onMap = state == enGameState_WildMap || state == enGameState_MapTrailer;
  const int figures = static_cast<int>(reached);
  // The limit applies to each team: 1000 archers on the map are 3 teams of 7 figures, or 3 of 5 if
  // mostFigures is 5.
  army.SetTeamDisplayData(onMap ? teams : 1, mostFigures ? std::min(figures, *mostFigures) : figures);
}

// Grows evenly with the hero's level, from baseFigures at level 0 to mostFigures at the highest.
// With 1 and 5 figures and a highest level of 50, level 25 gives 1 + 4 * 25 / 50 = 3.
void FightFunction_ComputeHeroDisplayNum(CArmy army, int heroLevel, int baseFigures, int mostFigures) {
  const int highest = Util_HeroMaxLevel();
  // Rejects bad ranges and, above all, a highest level of 0, which would be the divisor below.
  if (heroLevel < 0 || baseFigures <= 0 || mostFigures < baseFigures || highest <= 0) return;
  army.SetTeamDisplayData(1, baseFigures + static_cast<double>(mostFigures - baseFigures) * heroLevel / highest);
}

// The number of soldiers plays no part here: a rally is 3 teams of one figure, another army a
// single figure.
void FightFunction_ComputeTeamDisplayNumInTopBattle(CArmy army, bool rally) { army.SetTeamDisplayData(rally ? 3 : 1, 1); }
// The flag has no effect; each army is one figure.
void FightFunction_ComputeTeamDisplayNumInSeaPVP(CArmy army, bool) { army.SetTeamDisplayData(1, 1); }
