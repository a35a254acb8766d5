#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"

// A text written by a player, or by the server for him, for use inside a rich text: its marks are shown, not run.
std::string PlainText(std::string_view text);

enum class Stands { Middle, Top, Bottom };  // where in its control; from the bottom it grows as high as it needs
struct TextStyle {
  Color color{};
  int size = 22;
  Stands stands = Stands::Middle;
};
// A rich text on a control, in place of whatever stands there. It wraps at the control's width.
RichText UI_ShowRichText(const Node& place, std::string_view text, TextStyle style = {});
RichText UI_ShowRichText(const Node& place, const std::vector<zgame::RichTextElement>& runs, Stands stands);
