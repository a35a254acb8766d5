#pragma once
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "Enum/Cinematic.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "host/Geometry.h"

// A scene or a guide is a script: a list of commands, one of which is tried in every frame until it reports that it is
// done. A kind of command is a struct with its number, its parameters and what it does:
//   struct ClosePage {
//     static constexpr int cmd = Cinematic_CMD_ClosePage;
//     std::string page;
//     bool Run() const;  // true: done, else again in the next frame
//   };
// Its module names it with SCRIPT_COMMAND(ClosePage), and a script lists it:
//   using namespace cinematic;
//   g_script_arrival = MakeScript({ShowStoryAnim{"Arrival"}, IsActionTimelineEnd{}, ClosePage{.page = "UI/Arrival"}});
// What a command must remember between two frames stands in its module's state: the script is shared.
class Command {
 public:
  template <class Kind>
  requires requires(const Kind& kind) { kind.Run(); }
  Command(Kind kind) : m_cmd(Kind::cmd), m_patience(PatienceOf<Kind>()), m_run(Runner<Kind>{std::move(kind)}) {}

  int cmd() const { return m_cmd; }
  bool Run() const { return m_run(); }
  int patience() const { return m_patience; }

  // Its parameters, or none when it is of another kind.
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
  int m_patience;  // so many seconds a scene waits for it at most; `static constexpr int patience` in the kind
  std::function<bool()> m_run;
};

using Script = std::shared_ptr<const std::vector<Command>>;
Script MakeScript(std::vector<Command> commands);

// All kinds by their numbers. `run` is the kind with its first values, for who needs no others.
struct CommandKind {
  const char* name;
  bool (*run)();
};
extern std::map<int, CommandKind> Cinematic_Function_List;
#define SCRIPT_COMMAND(Kind) (Cinematic_Function_List[Kind::cmd] = {#Kind, [] { return Kind{}.Run(); }})

// One script runs at a time. Multi-touch is off from its start; whoever wrote the script turns it on again.
bool Cinematic_StartScript(const Script& script);    // at once, in place of another; false for none
bool Cinematic_SetNextScript(const Script& script);  // in the next frame
bool IsCinematicRuning();
bool Cinematic_IsInScene();             // the opening or the trailer, which no guide may interrupt
const Command* Cinematic_GetCommand();  // the one that the script waits for; none without a script
void Cinematic_Stop();                  // what was to follow still does
void Cinematic_Clear();                 // nothing follows, and there is nothing to skip any more
void Cinematic_TakeYourTime();          // the player has his answer before him: no scene passes over that step

// Where a script stands. Who takes it may let it go on there.
struct ScriptPlace {
  Script script{};
  size_t step = 0;
};
bool Cinematic_HasScript();          // also one that is to follow
ScriptPlace Cinematic_TakeScript();  // the same
void Cinematic_GoOnAt(const ScriptPlace& place);
void Cinematic_Reconsider();  // it waits in vain: OnlyIf tells where it goes on

// Every frame. The opening and the trailer have no other way out than their end, so there a step that waits in vain is
// passed over in time, and without any script the player is led into his city.
void Cinematic_Run();

namespace cinematic {

struct SetNextScript {
  static constexpr int cmd = Cinematic_CMD_SetNextScript;
  Script nextScript;  // make it first: a script keeps what was there when it was made
  bool Run() const;
};

// The next steps are only for whom that holds; for others they are passed over, also when he has done it in another way.
// Who leaves them begins again.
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

// Let IsCameraMoveEnd follow where the script is to wait for the camera.
struct CameraMoveTo {
  static constexpr int cmd = Cinematic_CMD_CameraMoveTo;
  zgame::Point to;  // of the map, or a tile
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
