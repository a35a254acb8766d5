#pragma once
#include "host/Widget.h"

// The widgets of a page in the words that every page uses.
using zgame::Button;
using zgame::CheckBox;
using zgame::Color;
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

// The control with that tag below a page, a row or any widget. A layout that lacks it is at fault: that is logged.
Node UI_GetNode(const Node& node, int tag);
Button UI_GetButton(const Node& node, int tag);
Slider UI_GetSlider(const Node& node, int tag);
TextBMFont UI_GetTextBMFont(const Node& node, int tag);
Text UI_GetText(const Node& node, int tag);
TextAtlas UI_GetTextAtlas(const Node& node, int tag);
CheckBox UI_GetCheckBox(const Node& node, int tag);
ImageView UI_GetImageView(const Node& node, int tag);
LoadingBar UI_GetLoadingBar(const Node& node, int tag);
EditBox UI_GetTextField(const Node& node, int tag);
ScrollView UI_GetScrollView(const Node& node, int tag);
ListView UI_GetListView(const Node& node, int tag);
Layout UI_GetLayout(const Node& node, int tag);
PageView UI_GetPageView(const Node& node, int tag);
TMXTileMap UI_GetTMXTileMap(const Node& node, int tag);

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

// The number that a page keeps on a widget, with a line in the log that names who asks.
int CommUIFunc_GetIntUserData(const Node& node, std::string_view caller, bool log = true);

// The quiet form, for polls and optional parts: UI_Find<Text>(page, kHint).
template <class Kind = Node>
Kind UI_Find(const Node& node, int tag) {
  return Kind(node.findByTag(tag));
}
template <class Kind = Node>
Kind UI_Find(const Node& node, std::string_view name) {
  return Kind(node.findByName(name));
}

// Rows of a list are copies of a template that the layout holds, usually hidden.
//   Layout row = UI_GetCloneLayout(template);
//   UI_GetText(row, kName).setString(name);
//   list.pushBackCustomItem(row);
Layout UI_GetCloneLayout(const Node& node);  // visible, whatever the template is
Button UI_GetCloneButton(const Node& node);
ImageView UI_GetCloneImageView(const Node& node);
ListView UI_GetCloneListView(const Node& node);
Text UI_GetCloneText(const Node& node);
TextAtlas UI_GetCloneTextAtlas(const Node& node);
// Icons stand four to a row, in cells with the tags 1 to 4: shows the cell of that index, counted from 0, in a new row when
// the last one is full.
Node UI_AddCell(ListView list, const Node& row, size_t index);

zgame::ActionTimeline UI_GetActionByTag(const Node& node, int tag);
