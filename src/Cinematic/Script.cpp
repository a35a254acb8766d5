/*
 * Runs scripts frame by frame. Cinematic_Run calls the current command again in each frame until
 * it returns true or, in a scene, runs out of patience, and then moves on by one step. A queued
 * script replaces the current one at the start of a frame, and a skipped scene is handled before
 * that. Without a script, a scene is left for the city, and elsewhere the guides take their turns.
 * GoTo changes the step and restarts its clock together, so the two stay in line.
 */
#include "Cinematic/Script.h"

#include "Cinematic/Guide.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/Opening.h"
#include "Cinematic/Plot.h"
#include "Cinematic/Skip.h"
#include "Cinematic/Trailer.h"
#include "Cinematic/Waits.h"
#include "Enum/GameState.h"
#include "UISystem/UIManager.h"
#include "core/Frame.h"
#include "core/Host.h"
#include "core/Input.h"
#include "core/Module.h"
#include "host/GameLogic.h"
#include "host/Log.h"

namespace {
struct State {
  Script m_script, m_next;
  size_t m_index = 0;       // of the current command
  int64_t m_stepStart = 0;  // device time
} state;

void GoTo(size_t index) {
  state.m_index = index;
  state.m_stepStart = GetGameLogicManager().GetTimeInMilliseconds();
}

int64_t MillisecondsInStep() { return GetGameLogicManager().GetTimeInMilliseconds() - state.m_stepStart; }

bool HasTimedOut(const Command& command) {
  // Only scenes have a time limit; a guide may wait for its player as long as it takes. The 64-bit
  // factor keeps the product from overflowing: a patience of 600 gives 600000 milliseconds.
  if (!Cinematic_IsInScene() || MillisecondsInStep() <= command.patience() * int64_t{1000}) return false;
  const auto kind = Cinematic_Function_List.find(command.cmd());
  zgame::Log("The scene skips a step that took too long: " +
             (kind == Cinematic_Function_List.end() ? std::to_string(command.cmd()) : std::string(kind->second.name)));
  return true;
}

bool EndSkippedScene() {
  const struct {
    bool (*isSkipped)();
    void (*end)();
  } scenes[] = {
      {Cinematic_func_Begin_IsSkipCinematic, End_Begin_Scripts},
      {Cinematic_Trailer_IsSkipCinematic, End_Trailer_Scripts},
      {Cinematic_func_Plot_IsSkipCinematic, End_Plot_Scripts},
  };
  for (const auto& scene : scenes) {
    if (!scene.isSkipped()) continue;
    // Clearing must come first. It resets the skip flags, so the end runs once, and it would
    // otherwise erase the story that End_Begin_Scripts may queue.
    Cinematic_Clear();
    scene.end();
    return true;
  }
  return false;
}

void LeaveScene() {
  switch (GetGameLogicManager().GetCurrentStateType()) {
    case enGameState_BeginMap: return Opening_EnterCity();
    case enGameState_MapTrailer: return End_Trailer_Scripts();
  }
}
}  // namespace

std::map<int, CommandKind> Cinematic_Function_List;

Script MakeScript(std::vector<Command> commands) {
  return std::make_shared<const std::vector<Command>>(std::move(commands));
}

bool Cinematic_StartScript(const Script& script) {
  if (!script) return false;
  state.m_script = script;
  GoTo(0);
  Util_SetMultiTouchEnable(false);
  return true;
}

bool Cinematic_SetNextScript(const Script& script) {
  // An empty script doesn't replace one that is already queued.
  if (script) state.m_next = script;
  return true;
}

bool IsCinematicRuning() { return state.m_script != nullptr; }

bool Cinematic_IsInScene() {
  const int scene = GetGameLogicManager().GetCurrentStateType();
  return scene == enGameState_BeginMap || scene == enGameState_MapTrailer;
}

const Command* Cinematic_GetCommand() {
  // The pointer is valid only as long as the script lives, so it shouldn't be kept across frames.
  return state.m_script && state.m_index < state.m_script->size() ? &(*state.m_script)[state.m_index] : nullptr;
}

void Cinematic_Stop() { state.m_script = {}; }
void Cinematic_TakeYourTime() { GoTo(state.m_index); }

bool Cinematic_HasScript() { return state.m_script || state.m_next; }
ScriptPlace Cinematic_TakeScript() {
  ScriptPlace place{state.m_script, state.m_index};
  // A queued script goes first, since it would have replaced the current one in the next frame
  // anyway.
  if (state.m_next) place = {state.m_next};
  state.m_script = state.m_next = {};
  return place;
}
void Cinematic_GoOnAt(const ScriptPlace& place) {
  state.m_script = place.script;
  GoTo(place.step);
}

void Cinematic_Reconsider() {
  // Checks again the OnlyIf blocks that enclose the current step, the earliest first. A block at
  // step 2 with 3 steps covers steps 3 to 5. If its condition no longer holds, the script goes on
  // at step 6; if the block is marked `again`, it restarts at step 3.
  for (size_t step = 0; step < state.m_index; ++step) {
    const auto* block = (*state.m_script)[step].as<cinematic::OnlyIf>();
    if (!block || step + block->steps < state.m_index) continue;
    // The last command must run, because it ends the guide.
    if (!block->holds()) return GoTo(std::min(step + block->steps + 1, state.m_script->size() - 1));
    if (block->again) return GoTo(step + 1);
  }
}

void Cinematic_Clear() {
  Cinematic_func_Begin_SetIsSkipCinematic(false);
  Cinematic_Trailer_SetIsSkipCinematic(false);
  Cinematic_func_Plot_SetIsSkipCinematic(false);
  Cinematic_CloseSkipPage();
  state = {};
}

void Cinematic_Run() {
  if (!Cinematic_HasScript()) return Cinematic_IsInScene() ? LeaveScene() : Cinematic_Guide_TakeTurns();
  if (EndSkippedScene()) return;
  // m_next is emptied before the start, or the script would start afresh in every frame.
  if (state.m_next) Cinematic_StartScript(std::exchange(state.m_next, {}));
  const Script script = state.m_script;  // a copy, because a command may end or replace the script
  if (state.m_index >= script->size()) return Cinematic_Stop();
  const Command& command = (*script)[state.m_index];
  const bool done = command.Run() || HasTimedOut(command);
  // The command has ended or replaced the script, so the step now belongs to another one and must
  // not advance.
  if (state.m_script != script) return;
  if (done) GoTo(state.m_index + 1);
  if (state.m_index < script->size()) Guide_SpecialProcessFunc_Update();
}

// ---- Commands for all scripts

namespace cinematic {

// With an empty successor the step fails and is tried again, so in a scene it ends by its time
// limit.
bool SetNextScript::Run() const { return nextScript && Cinematic_SetNextScript(nextScript); }

// Jumps to the last step of the block, not past it, because Cinematic_Run adds one after this
// returns true. At step 2 with 3 steps it goes to 5, and the script continues at 6. The limit of
// size - 2 allows for the same addition.
bool OnlyIf::Run() const {
  // The last command must run, because it ends the guide.
  if (!holds()) GoTo(std::min(state.m_index + steps, state.m_script->size() - 2));
  return true;
}

// A page that can't be opened gives false, so the command tries again in the next frame.
bool OpenPage::Run() const { return bool(UI_CreatePageLayerByFileName(page, action, zorder)); }

bool ClosePage::Run() const {
  UI_ClosePageLayerByName(page, action, seconds);
  return true;
}

bool CameraMoveTo::Run() const {
  zgame::CGameMapLevel level = GetGameLogicManager().GetCurGameMapLevel();
  // A move that is still running is stopped first, so that only the new one decides where the
  // camera ends.
  level.StopCamera();
  level.MoveCamera(isTile ? zgame::GetMapPosByTilePos(to.x, to.y) : to, level.GetZoom(), seconds);
  return true;
}

bool IsCameraMoveEnd::Run() const { return !GetGameLogicManager().GetCurGameMapLevel().IsCameraMoving(); }

bool StartShack::Run() const {
  zgame::Note("SetCameraShake");
  return true;
}

bool StopShack::Run() const {
  zgame::Note("StopCameraShake");
  return true;
}

}  // namespace cinematic

MODULE(Features, Script) {
  using namespace cinematic;
  state = {};
  // Guides also run in enGameState_SLGBattle, which doesn't count as a scene, so their steps have
  // no time limit there.
  Frame_InStates({enGameState_BeginMap, enGameState_MapTrailer, enGameState_SLGBattle}, FramePlace::Scripts, Cinematic_Run);
  SCRIPT_COMMAND(SetNextScript);
  SCRIPT_COMMAND(OnlyIf);
  SCRIPT_COMMAND(OpenPage);
  SCRIPT_COMMAND(ClosePage);
  SCRIPT_COMMAND(CameraMoveTo);
  SCRIPT_COMMAND(IsCameraMoveEnd);
  SCRIPT_COMMAND(StartShack);
  SCRIPT_COMMAND(StopShack);
}
