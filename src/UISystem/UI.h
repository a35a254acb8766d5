#pragma once
// Everything that a page needs: pages, controls, texts, times and amounts.
#include "UISystem/UIManager.h"
#include "UISystem/Widgets.h"
#include "core/Number.h"
#include "core/Text.h"
#include "core/Time.h"

// Sets a text from the text table. The values fill its placeholders: Say(page, "Notice", key, {count}).
void Say(const Node& parent, Control control, std::string_view textKey, const std::vector<TextValue>& values = {});
// Sets a ready text, such as a name or an amount. On a button, both functions set the caption.
void Write(const Node& parent, Control control, std::string_view text);
void OnTouch(const Node& parent, Control control, zgame::NodeHandler touched);
void Show(const Node& parent, Control control, bool shown = true);
// Adds a text of any length to a list. It is a copy of the text control `row` of the page.
void AddText(const Node& parent, Control list, Control row, std::string_view text);
