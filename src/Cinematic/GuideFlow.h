#pragma once
#include <vector>

#include "Cinematic/Script.h"
#include "host/Action.h"

// Script commands that end guides, change the scene, run a function, or stop a guide that the player doesn't need.
namespace cinematic {

struct FinishGuide {
  static constexpr int cmd = Cinematic_CMD_FinishGuide;
  int guideID = 0;
  bool Run() const;
};
struct ClientFinishGuide {  // the last step of a guide: waits until the server has confirmed it, then starts the next guide
  static constexpr int cmd = Cinematic_CMD_ClientFinishGuide;
  bool Run() const;
};
struct StopGuide {  // ends the guide at once, and marks up to three guides for new players as finished
  static constexpr int cmd = Cinematic_CMD_StopGuide;
  bool Run() const;
};

struct RunSpecialFunc {  // one of the functions in Cinematic/SpecialFunctions.h
  static constexpr int cmd = Cinematic_CMD_RunSpecialFunc;
  int id = 0;
  std::vector<int> parameters{};
  bool Run() const;
};
struct ExeSingleFunc {
  static constexpr int cmd = Cinematic_CMD_ExeSingleFunc;
  Action function{};
  bool Run() const;
};

struct ReturnToCity {  // Cinematic_WaitingEvent_SwitchCityStateSucc reports the arrival
  static constexpr int cmd = Cinematic_CMD_ReturnToCity;
  bool Run() const;
};
struct ReturnToMap {  // Cinematic_WaitingEvent_SwitchMapStateSucc reports the arrival
  static constexpr int cmd = Cinematic_CMD_ReturnToMap;
  bool Run() const;
};
struct WaitingForMCState {
  static constexpr int cmd = Cinematic_CMD_WaitingForMCState;
  bool Run() const;
};
struct WaitingForWMState {
  static constexpr int cmd = Cinematic_CMD_WaitingForWMState;
  bool Run() const;
};

// End the guide and mark it as finished if the player doesn't need it, or if it can't continue here.
struct CheckLevelToBreakScript {
  static constexpr int cmd = Cinematic_CMD_CheckLevelToBreakScript;
  int level = 0;  // the highest senate level for which the guide is useful
  bool Run() const;
};
struct CheckMCBuildingNotExist {
  static constexpr int cmd = Cinematic_CMD_CheckMCBuildingNotExist;
  int buildingType = 0;
  bool Run() const;
};
struct CheckDungeonFinishedToBreakScript {
  static constexpr int cmd = Cinematic_CMD_CheckDungeonFinishedToBreakScript;
  int dungeonID = 0;
  bool Run() const;
};
struct CheckCurrentInGameState {
  static constexpr int cmd = Cinematic_CMD_CheckCurrentInGameState;
  int gameState = 0;
  bool Run() const;
};
// Stop the script if the condition isn't met, but don't mark the guide as finished.
struct CheckTask {
  static constexpr int cmd = Cinematic_CMD_CheckTask;
  int id = 0, status = 0;
  bool Run() const;
};
struct CheckJoinedAlliance {
  static constexpr int cmd = Cinematic_CMD_CheckJoinedAlliance;
  bool Run() const;
};

// The next tap on the recommended task jumps to it, even if a guide leads the player or starts.
struct RecommandTaskIgnoreRunningGuide {
  static constexpr int cmd = Cinematic_CMD_RecommandTaskIgnoreRunningGuide;
  bool Run() const;
};

}  // namespace cinematic
