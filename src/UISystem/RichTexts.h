#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"

// Returns a text from a player or the server so that a rich text shows its markup tags instead of applying them.
std::string PlainText(std::string_view text);

// The position in the control. A text at the bottom grows upwards as high as necessary.
enum class Stands { Middle, Top, Bottom };
struct TextStyle {
  Color color{};
  int size = 22;
  Stands stands = Stands::Middle;
};
// Replaces the contents of a control with a rich text that wraps at the control's width.
RichText UI_ShowRichText(const Node& place, std::string_view text, TextStyle style = {});
RichText UI_ShowRichText(const Node& place, const std::vector<zgame::RichTextElement>& runs, Stands stands);
