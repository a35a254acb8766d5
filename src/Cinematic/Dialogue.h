#pragma once
#include <string>

#include "Cinematic/Script.h"

// The dialogue of the opening, on the page "UI/Beginmap_Dialog". Each half of the page keeps the earlier lines of its
// speaker. It is cleared when it is full or when somebody else speaks there.
namespace cinematic {

struct ShowDialog {
  static constexpr int cmd = Cinematic_CMD_ShowDialog;
  int uid = 0;           // identifies the speaker
  std::string header{};  // image of the speaker; empty: unchanged
  bool isFlipX = false;
  std::string name{};  // text key
  int pos = 0;         // 0: upper half, 1: lower half
  bool isEnemy = false;
  bool isPlayer = false;  // "%1" is replaced with the player's name
  bool clear = false;     // removes the earlier lines
  std::string text{};     // text key
  bool Run() const;
};

struct WaitingDialogSkip {  // until the player taps or 5 s have passed
  static constexpr int cmd = Cinematic_CMD_WaitingDialogSkip;
  bool Run() const;
};

}  // namespace cinematic
