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

struct WaitingNameReq {  // as long as he likes
  static constexpr int cmd = Cinematic_CMD_WaitingNameReq;
  bool Run() const;
};

struct EnterLoading {  // the end of the opening
  static constexpr int cmd = Cinematic_CMD_EnterLoading;
  bool Run() const;
};

}  // namespace cinematic
