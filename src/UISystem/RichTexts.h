#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"

// A text written by a player, or by the server for him, for use inside a rich text: its marks are shown, not run.
std::string PlainText(std::string_view text);

struct TextStyle {
  Color color{};
  int size = 22;
};
// Puts a rich text into the middle of an area, in place of whatever stands there.
RichText UI_ShowRichText(const Node& area, std::string_view text, TextStyle style);

// In place of what a text shows: rich text that wraps at its width and is as high as it needs.
RichText UI_FillWithRichText(Text place, const std::vector<zgame::RichTextElement>& runs);
