#pragma once
#include <string>
#include <vector>

#include "Cinematic/Script.h"
#include "host/Action.h"
#include "host/Widget.h"

// A text box in which somebody speaks to the player, one text after the other. The texts and the name are text keys.
struct GuideSpeech {
  std::vector<std::string> texts;
  std::string image{};
  std::string name = "LC_HERO_Captainname_21";
  bool right = false;  // the speaker is on the right side
  Action atEnd{};      // called when the player has read all texts
};
// Opens the text box, or replaces what it shows. Returns false if the page can't be opened.
bool Cinematic_OpenTextBox(GuideSpeech speech);
void Cinematic_Guide_EventTextBoxNext(const zgame::Node& next);  // shows the next text or closes the box

bool Cinematic_Guide_IsSpeaking();  // returns whether the player can tap "next" in a guide's text
void Cinematic_Guide_StopSpeaking();
void Cinematic_Guide_NeedNotSpeak();  // closes a guide's text, because the player has done what it explains

namespace cinematic {

// Shows texts of a guide and waits until the player has read them.
struct Speak {
  static constexpr int cmd = Cinematic_CMD_Speak;
  std::vector<std::string> texts;
  bool Run() const;
};

// Opens the text box and continues at once. WaitingForPageClose{"UI/ui_guide_TipBox"} waits until the player has read it.
struct OpenTextBox {
  static constexpr int cmd = Cinematic_CMD_OpenTextBox;
  GuideSpeech speech;
  bool Run() const { return Cinematic_OpenTextBox(speech); }
};

}  // namespace cinematic
