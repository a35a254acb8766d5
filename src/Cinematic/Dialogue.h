#pragma once
#include <string>

#include "Cinematic/Script.h"

// Between the opening's fights two sides speak, each in its half of the page "UI/Beginmap_Dialog". A speaker's lines pile up
// until his half is full or another one speaks there.
namespace cinematic {

struct ShowDialog {
  static constexpr int cmd = Cinematic_CMD_ShowDialog;
  int uid = 0;           // the speaker
  std::string header{};  // his portrait
  bool isFlipX = false;
  std::string name{};  // a key
  int pos = 0;         // 0: the upper half, 1: the lower one
  bool isEnemy = false;
  bool isPlayer = false;  // "%1" is his name
  bool clear = false;     // without the lines before it
  std::string text{};     // a key
  bool Run() const;
};

struct WaitingDialogSkip {  // the player has read the line, or had time to
  static constexpr int cmd = Cinematic_CMD_WaitingDialogSkip;
  bool Run() const;
};

}  // namespace cinematic
