#pragma once
#include <vector>

#include "Cinematic/Script.h"
#include "host/Action.h"

// The steps with which guides go on and end.
namespace cinematic {

struct FinishGuide {
  static constexpr int cmd = Cinematic_CMD_FinishGuide;
  int guideID = 0;
  bool Run() const;
};
struct ClientFinishGuide {  // the last step: waits until the server has confirmed it, and the next guide follows
  static constexpr int cmd = Cinematic_CMD_ClientFinishGuide;
  bool Run() const;
};
struct StopGuide {  // at once, whatever it waits for
  static constexpr int cmd = Cinematic_CMD_StopGuide;
  bool Run() const;
};

struct RunSpecialFunc {  // Cinematic/SpecialFunctions.h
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

struct ReturnToCity {  // SwitchCityStateSucc
  static constexpr int cmd = Cinematic_CMD_ReturnToCity;
  bool Run() const;
};
struct ReturnToMap {  // SwitchMapStateSucc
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

// The guide is given up when the player is further already.
struct CheckLevelToBreakScript {
  static constexpr int cmd = Cinematic_CMD_CheckLevelToBreakScript;
  int level = 0;  // of the senate, at most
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
// These two end the script alone.
struct CheckTask {
  static constexpr int cmd = Cinematic_CMD_CheckTask;
  int id = 0, status = 0;
  bool Run() const;
};
struct CheckJoinedAlliance {
  static constexpr int cmd = Cinematic_CMD_CheckJoinedAlliance;
  bool Run() const;
};

// The next touch of the recommended task leads there, whatever guide is due.
struct RecommandTaskIgnoreRunningGuide {
  static constexpr int cmd = Cinematic_CMD_RecommandTaskIgnoreRunningGuide;
  bool Run() const;
};

}  // namespace cinematic
