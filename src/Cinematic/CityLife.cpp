/*
 * Keeps the player's city alive with moving soldiers and standing figures. The host first sets
 * path points and figures; City_Cinematic_NormalScript then makes the scene and the army and
 * starts the looping scripts in slots 1 to 3, while slots 4 to 7 wait for walks of newly trained
 * soldiers. City_Cinematic_Run advances the slots frame by frame and then moves the camera after
 * the followed team. Everything is kept in one state object, which is reset when the module
 * starts.
 */
#include "Cinematic/CityLife.h"

#include "Cinematic/Armies.h"
#include "Cinematic/CityArmy.h"
#include "Enum/GameState.h"
#include "UISystem/MapSprites.h"
#include "core/City.h"
#include "core/Frame.h"
#include "core/Host.h"
#include "core/Module.h"
#include "event/gifts/OnLinePacket.h"
#include "gamestate/Load.h"
#include "gamestate/SceneResources.h"
#include "host/GameLogic.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "shopbag/DockShip.h"

using zgame::Point;

namespace {
constexpr int kDockShip = 203;
constexpr int kFirstWalk = 4;  // the first of four slots for walks to the parade ground, one per type of soldier

struct Figure {
  std::string name;
  Point position;
  int building = 0;  // shown only if the city has this type of building; 0: always shown
  double scaleX = 1;
  bool operator==(const Figure&) const = default;
};

struct Slot {
  Script m_script;
  int m_command = 0;  // the current command, starting at 1; 0: the slot is free
  bool m_loops = false;
};

struct State {
  std::array<Point, 100> m_path;
  CityScene m_scene;
  std::array<Slot, kCitySlots> m_slots;
  std::vector<Figure> m_byDay, m_byNight;
  std::vector<zgame::Node> m_shown;
  int m_followedArmy = 0, m_followedTeam = 0;
} state;
}  // namespace

// ---- Paths

void City_Cinematic_InitPathTabh() { state.m_path.fill({1634, 867}); }

// Numbers outside 1 to 100 are ignored. A new point has no effect on an existing scene until
// City_Cinematic_InitScript runs again.
void City_Cinematic_InitNodePath(int index, double x, double y) {
  if (index >= 1 && index <= std::ssize(state.m_path)) state.m_path[index - 1] = {x, y};
}

// ---- Figures that only stand there

void City_Cinematic_InitNpc(const std::string& name, double x, double y, int building, double scaleX, int id, bool night) {
  const Figure figure{name, {x, y}, building, scaleX};
  if (name == "Npc_100") g_OnLineNpcPos = figure.position;
  if (id == kDockShip) g_DockShip_Pos = figure.position;
  std::vector<Figure>& figures = night ? state.m_byNight : state.m_byDay;
  // A repeated call with the same values adds nothing, so the figure isn't drawn twice. If a
  // single field differs, such as the position, it counts as another figure.
  if (std::ranges::find(figures, figure) == figures.end()) figures.push_back(figure);
}

// Rebuilds the sprites from the lists, so it must run again when day turns to night or a building
// appears. The old sprites are removed first, or they would stay below the new ones.
void City_Cinematic_RefreshNpc() {
  for (const zgame::Node& figure : std::exchange(state.m_shown, {})) figure.removeFromParent();
  for (const Figure& figure : CheckCurrentTimeInNight() ? state.m_byNight : state.m_byDay) {
    if (figure.building > 0 && GetBuildLevel(figure.building) < 1) continue;
    zgame::COldSpriteInstance sprite = CommUIFunc_CreateSpritInstanceByNpcId(figure.name);
    sprite.setPosition(figure.position);
    sprite.setScaleX(figure.scaleX);
    sprite.ScheduleUpdate();
    zgame::CZGUtils::AddInMap(sprite, enMapZorder_Army);
    state.m_shown.push_back(sprite);
  }
}

// Sprites already on the map stay until the next City_Cinematic_RefreshNpc, because m_shown still
// holds them.
void City_Cinematic_ClearAll() { state.m_byDay = state.m_byNight = {}; }

// ---- The scripts

void City_Cinematic_StartScript(int slot, const Script& script, bool loop) {
  Slot& place = state.m_slots[slot - 1];
  // An empty script is ignored too, as from a scene that hasn't been made yet.
  if (!place.m_script && script) place = {script, 1, loop};
}

int City_Cinematic_Run_OneScript(int slot, int command, const Script& script) {
  if (!script || command <= 0) return command;
  // A command that returns false runs again in the next frame. This is how a script waits, for
  // example for a team to arrive.
  if (command <= std::ssize(*script)) return (*script)[command - 1].Run() ? command + 1 : command;
  // Reached in the frame after the last command succeeded. A walk has seven commands, so its slot
  // becomes free when the command number is 8.
  Slot& place = state.m_slots[slot - 1];
  if (place.m_loops) return 1;
  place.m_script = {};
  return 0;
}

void City_Cinematic_Run() {
  for (int slot = 1; slot <= kCitySlots; ++slot) {
    const Slot place = state.m_slots[slot - 1];  // a copy, because a command may clear the slot
    const int next = City_Cinematic_Run_OneScript(slot, place.m_command, place.m_script);
    // If a command has cleared the slots, its next step isn't stored, and the free slot keeps
    // command 0.
    if (state.m_slots[slot - 1].m_script || next == 0) state.m_slots[slot - 1].m_command = next;
  }
  City_Cinematic_UpdateCameraMove();
}

// Keeps the scene, so City_Cinematic_NormalScript can start the same scripts again from their
// first command.
void City_Cinematic_Clear() { state.m_slots = {}; }

// ---- The soldiers

namespace {
// Loading counts too, because City_Cinematic_NormalScript also refreshes the soldiers while
// g_isGuideLoading is set.
bool IsInCity() {
  const int scene = GetGameLogicManager().GetCurrentStateType();
  return scene == enGameState_MainCity || scene == enGameState_Loading;
}
}  // namespace

void City_Cinematic_InitScript() { state.m_scene = MakeCityScene(state.m_path); }

// The order matters: the scene has the command that creates the army, and the steps after it need
// the teams. When called again, it keeps an existing army, and loops that are running go on where
// they are.
void City_Cinematic_NormalScript() {
  if (!g_isGuideLoading && GetGameLogicManager().GetCurrentStateType() != enGameState_MainCity) return;
  if (!state.m_scene.army) City_Cinematic_InitScript();
  if (!zgame::CStage::GetInstance().FindArmy(kCityArmy)) state.m_scene.army->front().Run();
  for (int slot = 1; slot < kFirstWalk; ++slot) City_Cinematic_StartScript(slot, state.m_scene.slots[slot - 1], true);
  City_Cinematic_RefreshBuildSoldier();
  City_Cinematic_RefreshParkTeam();
  City_Cinematic_RefreshNpc();
  // Walkers stay hidden until their walk shows them.
  for (int team = kFirstWalker; team < kFirstParked; ++team) cinematic::SetTeamVisible{kCityArmy, team, false}.Run();
}

// If soldiers of this type are still walking, their slot is in use and no second walk starts. The
// running walk still updates the parade ground at its end.
void City_Cinematic_StartMoveToPark(int attackType) {
  if (attackType < enArmService_Infantry || attackType > enArmService_Catapult) return;
  const int slot = kFirstWalk + attackType - enArmService_Infantry;
  City_Cinematic_StartScript(slot, state.m_scene.slots[slot - 1], false);
}

void City_Cinematic_RefreshBuildSoldier() {
  if (!IsInCity()) return;
  // Team numbers map to kTrainedKinds by position: teams 14 and 15 are both archers, so they
  // appear and vanish together.
  for (int team = kFirstTrained; team < kFirstWalker; ++team)
    cinematic::SetTeamVisible{kCityArmy, team, HasTroopProgsBySoldierAttackType(kTrainedKinds[team - kFirstTrained])}.Run();
}

void City_Cinematic_RefreshParkTeam() {
  if (!IsInCity()) return;
  for (int team = kFirstParked; team < kEndOfTeams; ++team) cinematic::RefreshTeamNumByAccountData{kCityArmy, team}.Run();
}

void City_Cinematic_SetCameraMoveTeamID(int armyID, int teamID) {
  state.m_followedArmy = armyID;
  state.m_followedTeam = teamID;
}

void City_Cinematic_UpdateCameraMove() {
  // The team is looked up in every frame, so the camera simply stops following when the team no
  // longer exists.
  const zgame::StageTeam* team = zgame::CStage::GetInstance().FindTeam(state.m_followedArmy, state.m_followedTeam);
  if (team) GetGameLogicManager().GetCurGameMapLevel().SetToCamera(team->position, false);
}

// The reset comes first, because it would also wipe the default points that
// City_Cinematic_InitPathTabh fills in.
MODULE(Features, CityLife) {
  state = {};
  Frame_InStates({enGameState_MainCity}, FramePlace::City, City_Cinematic_Run);
  City_Cinematic_InitPathTabh();
}
