#pragma once
#include <optional>
#include <vector>

#include "Cinematic/Script.h"

// Script commands that show and hide pages, menus and effects, or control a battle. TextBox.h has the command for the texts
// of guides.
namespace cinematic {

struct PopTips {
  static constexpr int cmd = Cinematic_CMD_PopTips;
  bool Run() const;
};

struct HideMainMenuBar {
  static constexpr int cmd = Cinematic_CMD_HideMainMenuBar;
  bool Run() const;
};
struct ShowMainMenuBar {
  static constexpr int cmd = Cinematic_CMD_ShowMainMenuBar;
  bool Run() const;
};
struct SetMainMenuFrameBarShow {
  static constexpr int cmd = Cinematic_CMD_SetMainMenuFrameBarShow;
  std::vector<int> panels{};  // control tags from Enum/MenuBar.h
  std::optional<bool> show{};
  bool Run() const;
};

void ShowMenuPanels(bool show);  // shows or hides the panels of the main menu bar; the task bar only in the city

struct CloseAllUIPage {
  static constexpr int cmd = Cinematic_CMD_CloseAllUIPage;
  bool Run() const;
};

struct ShowBlack {
  static constexpr int cmd = Cinematic_CMD_ShowBlack;
  bool Run() const;
};
struct HideBlack {
  static constexpr int cmd = Cinematic_CMD_HideBlack;
  bool Run() const;
};

struct ShowRedWarning {  // the warning about an approaching enemy, even without one
  static constexpr int cmd = Cinematic_CMD_ShowRedWarning;
  bool show = false;
  bool Run() const;
};

struct ShowGetHeroCard {
  static constexpr int cmd = Cinematic_CMD_ShowGetHeroCard;
  int heroID = 0, heroQuality = 0;
  bool Run() const;
};

struct OpenRenamePage {
  static constexpr int cmd = Cinematic_CMD_OpenRenamePage;
  bool Run() const;
};

struct StartWildFirstFight {
  static constexpr int cmd = Cinematic_CMD_StartWildFirstFight;
  bool Run() const;
};

struct SetPVEFightPause {
  static constexpr int cmd = Cinematic_CMD_SetPVEFightPause;
  std::optional<bool> pause{};
  bool Run() const;
};

struct ShowHideDungeonPageTaskBar {
  static constexpr int cmd = Cinematic_CMD_ShowHideDungeonPageTaskBar;
  bool show = false;
  bool Run() const;
};

}  // namespace cinematic
