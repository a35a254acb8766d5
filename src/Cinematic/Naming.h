#pragma once
#include <string>

#include "Cinematic/Script.h"

// In the opening or the trailer, a new player chooses a name.
const std::string& Cinematic_GetPlayerName();                        // empty until the server has accepted the name
void Cinematic_func_Begin_SetInputNameSuc(const std::string& name);  // called when the server has accepted the name
void Cinematic_func_Begin_SetInputNameCache(const std::string& typed);

namespace cinematic {

struct OpenInputName {
  static constexpr int cmd = Cinematic_CMD_OpenInputName;
  bool Run() const;
};

struct WaitingNameReq {  // no timeout while the page is open
  static constexpr int cmd = Cinematic_CMD_WaitingNameReq;
  bool Run() const;
};

struct EnterLoading {  // ends the opening
  static constexpr int cmd = Cinematic_CMD_EnterLoading;
  bool Run() const;
};

}  // namespace cinematic
