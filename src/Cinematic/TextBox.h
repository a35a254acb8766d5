#pragma once
#include <string>
#include <vector>

#include "Cinematic/Script.h"
#include "host/Action.h"
#include "host/Widget.h"

// What somebody in the story says, a text after the other. Texts and his name are keys.
struct GuideSpeech {
  std::vector<std::string> texts;
  std::string image{};
  std::string name = "LC_HERO_Captainname_21";
  bool right = false;  // he stands at the right
  Action atEnd{};      // the player has read them all
};
// In place of what the box says already. False when it can't be opened.
bool Cinematic_OpenTextBox(GuideSpeech speech);
void Cinematic_Guide_EventTextBoxNext(const zgame::Node& next);  // the player wants to read on

bool Cinematic_Guide_IsSpeaking();  // and he can read it
void Cinematic_Guide_StopSpeaking();
void Cinematic_Guide_NeedNotSpeak();  // he has done what it tells him: the guide goes on

namespace cinematic {

// A guide says that, and waits until he has read it all.
struct Speak {
  static constexpr int cmd = Cinematic_CMD_Speak;
  std::vector<std::string> texts;
  bool Run() const;
};

// WaitingForPageClose{"UI/ui_guide_TipBox"} then waits for the reader.
struct OpenTextBox {
  static constexpr int cmd = Cinematic_CMD_OpenTextBox;
  GuideSpeech speech;
  bool Run() const { return Cinematic_OpenTextBox(speech); }
};

}  // namespace cinematic
