#pragma once
#include <map>
#include <string>

#include "Cinematic/Script.h"

// The page on which a player chooses a god. New players do that in the opening or the trailer. g_godStateListInGodSelPage
// has the GOD_STATUS_... of each god, from the server. If the player wants to change the god, the current one has
// GOD_STATUS_DISABLE.
extern std::map<int, int> g_godStateListInGodSelPage;
extern const std::map<int, std::string> g_GodParName;  // particle effects by god
extern const std::map<int, int> g_TabGodBGPanel;       // tags of the background controls, by god

void Cinematic_RefreshSelectGodPage();
void Cinematic_SelectGod_Recv();  // closes the page and ends WaitingSelectGod

namespace cinematic {

struct OpenSelectGod {
  static constexpr int cmd = Cinematic_CMD_OpenSelectGod;
  bool isGameState = false;  // true: opened after the opening, with a close button
  bool Run() const;
};

struct WaitingSelectGod {  // no timeout while the page is open
  static constexpr int cmd = Cinematic_CMD_WaitingSelectGod;
  bool Run() const;
};

struct ShowSelectParticle {  // highlights the OK button
  static constexpr int cmd = Cinematic_CMD_ShowSelectParticle;
  bool Run() const;
};

}  // namespace cinematic
