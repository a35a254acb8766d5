#pragma once
#include <map>
#include <string>

#include "Cinematic/Script.h"

// In the opening a new player chooses the god whom his city worships.
extern std::map<int, int> g_godStateListInGodSelPage;  // GOD_STATUS_... of each god, as the server tells it
extern const std::map<int, std::string> g_GodParName;  // his effect
extern const std::map<int, int> g_TabGodBGPanel;       // his background on the page

void Cinematic_RefreshSelectGodPage();
void Cinematic_SelectGod_Recv();  // the server has accepted the choice

namespace cinematic {

struct OpenSelectGod {
  static constexpr int cmd = Cinematic_CMD_OpenSelectGod;
  bool isGameState = false;  // not a step of the opening
  bool Run() const;
};

struct WaitingSelectGod {  // as long as he likes
  static constexpr int cmd = Cinematic_CMD_WaitingSelectGod;
  bool Run() const;
};

struct ShowSelectParticle {  // points at the button that confirms
  static constexpr int cmd = Cinematic_CMD_ShowSelectParticle;
  bool Run() const;
};

}  // namespace cinematic
