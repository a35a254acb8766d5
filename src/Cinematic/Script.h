#pragma once
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "Enum/Cinematic.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "host/Geometry.h"

// Scenes and guides are scripts, which are lists of commands. The current command runs in every frame until it returns that
// it is done. Each kind of command is a struct with its number, its parameters and its function:
//   struct ClosePage {
//     static constexpr int cmd = Cinematic_CMD_ClosePage;
//     std::string page;
//     bool Run() const;  // true: done, else again in the next frame
//   };
// The module of a command registers it with SCRIPT_COMMAND(ClosePage). Then scripts can use it:
//   using namespace cinematic;
//   g_script_arrival = MakeScript({ShowStoryAnim{"Arrival"}, IsActionTimelineEnd{}, ClosePage{.page = "UI/Arrival"}});
// A script can run several times. So a command stores what it needs for the next frame in the state of its module.
class Command {
 public:
  template <class Kind>
  requires requires(const Kind& kind) { kind.Run(); }
  Command(Kind kind) : m_cmd(Kind::cmd), m_patience(PatienceOf<Kind>()), m_run(Runner<Kind>{std::move(kind)}) {}

  int cmd() const { return m_cmd; }
  bool Run() const { return m_run(); }
  int patience() const { return m_patience; }

  // Returns the parameters, or null if this is another kind of command.
  template <class Kind>
  const Kind* as() const {
    const auto* runner = m_run.target<Runner<Kind>>();
    return runner ? &runner->kind : nullptr;
  }

 private:
  template <class Kind>
  struct Runner {
    Kind kind;
    bool operator()() const { return kind.Run(); }
  };
  template <class Kind>
  static constexpr int PatienceOf() {
    if constexpr (requires { Kind::patience; }) return Kind::patience;
    return 60;
  }

  int m_cmd;
  int m_patience;  // seconds after which a scene skips the command; set by `static constexpr int patience` in the struct
  std::function<bool()> m_run;
};

using Script = std::shared_ptr<const std::vector<Command>>;
Script MakeScript(std::vector<Command> commands);

// The registered kinds of commands, by number. `run` runs a command with its default parameters.
struct CommandKind {
  const char* name;
  bool (*run)();
};
extern std::map<int, CommandKind> Cinematic_Function_List;
#define SCRIPT_COMMAND(Kind) (Cinematic_Function_List[Kind::cmd] = {#Kind, [] { return Kind{}.Run(); }})

// Only one scene or guide runs at a time. Starting a script disables touches with several fingers. They are enabled again
// when the scene or guide ends.
bool Cinematic_StartScript(const Script& script);    // replaces the running script; returns false if `script` is null
bool Cinematic_SetNextScript(const Script& script);  // starts the script in the next frame
bool IsCinematicRuning();
bool Cinematic_IsInScene();             // returns whether the opening or the trailer runs; no guide may interrupt them
const Command* Cinematic_GetCommand();  // the current command; null without a script
void Cinematic_Stop();                  // stops the running script; a script that was set to start next still starts
void Cinematic_Clear();                 // stops all scripts and closes the skip button
void Cinematic_TakeYourTime();          // restarts the timeout of the current command

// A script and its current step. Another script can run before it continues there.
struct ScriptPlace {
  Script script{};
  size_t step = 0;
};
bool Cinematic_HasScript();  // returns whether a script is running or starts in the next frame
// Stops all scripts; returns the one that was set to start next, or else the running one.
ScriptPlace Cinematic_TakeScript();
void Cinematic_GoOnAt(const ScriptPlace& place);
void Cinematic_Reconsider();  // checks the conditions of OnlyIf again and moves to the step that follows from them

// Runs in every frame. The opening and the trailer must always end: their commands have a timeout, and if no script is left,
// the player's city is loaded.
void Cinematic_Run();

namespace cinematic {

struct SetNextScript {
  static constexpr int cmd = Cinematic_CMD_SetNextScript;
  Script nextScript;  // must exist before this command is created
  bool Run() const;
};

// Runs the next `steps` commands only if the condition is true. It is checked again when the script is stuck or continues
// after an interruption. If it is still true then, `again` restarts these commands.
struct OnlyIf {
  static constexpr int cmd = Cinematic_CMD_OnlyIf;
  bool (*holds)() = nullptr;
  size_t steps = 0;
  bool again = false;
  bool Run() const;
};

struct OpenPage {
  static constexpr int cmd = Cinematic_CMD_OpenPage;
  std::string page;
  int action = EUIOpenAction_None;
  int zorder = enZorderUI;
  bool Run() const;
};

struct ClosePage {
  static constexpr int cmd = Cinematic_CMD_ClosePage;
  std::string page;
  int action = EUICloseAction_None;
  double seconds = 0.3;
  bool Run() const;
};

// Starts to move the camera. IsCameraMoveEnd waits for the end of the move.
struct CameraMoveTo {
  static constexpr int cmd = Cinematic_CMD_CameraMoveTo;
  zgame::Point to;  // position on the map, or a tile
  double seconds = 0;
  bool isTile = false;
  bool Run() const;
};
struct IsCameraMoveEnd {
  static constexpr int cmd = Cinematic_CMD_IsCameraMoveEnd;
  bool Run() const;
};

struct StartShack {  // the camera shakes until StopShack
  static constexpr int cmd = Cinematic_CMD_StartShack;
  double strength = 0;
  bool Run() const;
};
struct StopShack {
  static constexpr int cmd = Cinematic_CMD_StopShack;
  bool Run() const;
};

}  // namespace cinematic
