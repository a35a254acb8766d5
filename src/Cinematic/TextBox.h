#pragma once
#include <string>

// What somebody in the story says. Texts are keys.
struct GuideSpeech {
  std::string text, image, name;
  bool right = false;  // he stands at the right
};
void Cinematic_OpenTextBox(const GuideSpeech& speech);
