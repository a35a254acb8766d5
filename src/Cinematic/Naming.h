#pragma once
#include <string>

#include "Cinematic/Script.h"

// In the opening a new player names his lord.
const std::string& Cinematic_GetPlayerName();                        // empty before that
void Cinematic_func_Begin_SetInputNameSuc(const std::string& name);  // the server has accepted it
void Cinematic_func_Begin_SetInputNameCache(const std::string& typed);

namespace cinematic {

struct OpenInputName {
  static constexpr int cmd = Cinematic_CMD_OpenInputName;
  bool Run() const;
};

// Who finds no name for some minutes keeps the one that he has; he can change it in his city.
struct WaitingNameReq {
  static constexpr int cmd = Cinematic_CMD_WaitingNameReq;
  static constexpr int patience = 300;
  bool Run() const;
};

struct EnterLoading {  // the end of the opening
  static constexpr int cmd = Cinematic_CMD_EnterLoading;
  bool Run() const;
};

}  // namespace cinematic
