#pragma once
#include "host/Widget.h"

// Short names for the widgets of a page.
using zgame::Button;
using zgame::CheckBox;
using zgame::Color;
using zgame::Control;
using zgame::EditBox;
using zgame::ImageView;
using zgame::Layout;
using zgame::ListView;
using zgame::LoadingBar;
using zgame::Node;
using zgame::PageView;
using zgame::Point;
using zgame::RichText;
using zgame::ScrollView;
using zgame::Size;
using zgame::Slider;
using zgame::Sprite;
using zgame::Text;
using zgame::TextAtlas;
using zgame::TextBMFont;
using zgame::TMXTileMap;

// Return a control anywhere below a page, row or other widget: UI_GetText(page, "Title"). A missing control logs a fault.
Node UI_GetNode(const Node& node, Control control);
Button UI_GetButton(const Node& node, Control control);
Slider UI_GetSlider(const Node& node, Control control);
TextBMFont UI_GetTextBMFont(const Node& node, Control control);
Text UI_GetText(const Node& node, Control control);
TextAtlas UI_GetTextAtlas(const Node& node, Control control);
CheckBox UI_GetCheckBox(const Node& node, Control control);
ImageView UI_GetImageView(const Node& node, Control control);
LoadingBar UI_GetLoadingBar(const Node& node, Control control);
EditBox UI_GetTextField(const Node& node, Control control);
ScrollView UI_GetScrollView(const Node& node, Control control);
ListView UI_GetListView(const Node& node, Control control);
Layout UI_GetLayout(const Node& node, Control control);
PageView UI_GetPageView(const Node& node, Control control);
TMXTileMap UI_GetTMXTileMap(const Node& node, Control control);

Node UI_GetNodeByName(const Node& node, std::string_view name);
Button UI_GetButtonByName(const Node& node, std::string_view name);
TextBMFont UI_GetTextBMFontByName(const Node& node, std::string_view name);
Text UI_GetTextByName(const Node& node, std::string_view name);
CheckBox UI_GetCheckBoxByName(const Node& node, std::string_view name);
ImageView UI_GetImageViewByName(const Node& node, std::string_view name);
LoadingBar UI_GetLoadingBarByName(const Node& node, std::string_view name);
EditBox UI_GetTextFieldByName(const Node& node, std::string_view name);
ScrollView UI_GetScrollViewByName(const Node& node, std::string_view name);
ListView UI_GetListViewByName(const Node& node, std::string_view name);
Layout UI_GetLayoutByName(const Node& node, std::string_view name);
PageView UI_GetPageViewByName(const Node& node, std::string_view name);
TMXTileMap UI_GetTMXTileMapByName(const Node& node, std::string_view name);

// Returns the int user data of a widget. With `log`, also writes the caller's name to the log.
int CommUIFunc_GetIntUserData(const Node& node, std::string_view caller, bool log = true);

// Finds a control that may be missing, without a fault in the log: UI_Find<Text>(page, "Hint").
template <class Kind = Node>
Kind UI_Find(const Node& node, Control control) {
  return Kind(node.find(control));
}

// The rows of a list are copies of a template in the layout, which is usually hidden.
//   const Layout row = UI_AddRow(list, template);
//   UI_GetText(row, "Name").setString(name);
Layout UI_AddRow(ListView list, const Node& row);
Layout UI_GetCloneLayout(const Node& node);  // visible, even if the template is hidden
Button UI_GetCloneButton(const Node& node);
ImageView UI_GetCloneImageView(const Node& node);
ListView UI_GetCloneListView(const Node& node);
Text UI_GetCloneText(const Node& node);
TextAtlas UI_GetCloneTextAtlas(const Node& node);
// Fills a list whose rows have several cells, with the tags 1, 2... in the template. Call it for each index in order,
// starting at 0. Shows and returns the next cell, in a new row if the last one is full.
Node UI_AddCell(ListView list, const Node& row, size_t index);
// Shows the mark "Chosen" in the cells whose ID is chosen, and hides it in the others. The ID is the cell's int64 user data.
// Cells are rows or their children.
void UI_MarkCells(const ListView& list, const std::function<bool(int64_t id)>& chosen);

zgame::ActionTimeline UI_GetActionByTag(const Node& node, int tag);
