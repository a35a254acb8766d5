#pragma once
// What every page needs: pages and their controls, texts, times, amounts.
#include "UISystem/UIManager.h"
#include "UISystem/Widgets.h"
#include "core/Number.h"
#include "core/Text.h"
#include "core/Time.h"

// Say(page, "Title", "LC_COMMON_Ok"): a text of the game; values fill its places: Say(page, "Notice", key, {count}).
void Say(const Node& parent, Control control, std::string_view textKey, const std::vector<TextValue>& values = {});
// The same with a text that is made already: a name, an amount. On a button it is the caption.
void Write(const Node& parent, Control control, std::string_view text);
void OnTouch(const Node& parent, Control control, zgame::NodeHandler touched);
void Show(const Node& parent, Control control, bool shown = true);
// A text of any length as a row of a list, a copy of the page's text of that name.
void AddText(const Node& parent, Control list, Control row, std::string_view text);
