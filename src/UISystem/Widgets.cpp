/*
 * Finds controls in the widget tree of a page and copies template rows into lists. The getters
 * made by the two macros all go through UI_GetNode, so a missing control is reported in one place
 * and comes back as an empty widget. The list functions build on each other: UI_AddCell adds rows
 * with UI_AddRow, which takes a visible copy from UI_GetCloneLayout.
 */
#include "UISystem/Widgets.h"

#include "host/Actions.h"
#include "host/Log.h"
#include "host/UIManager.h"

Node UI_GetNode(const Node& node, Control control) {
  const Node found = node.find(control);
  // An empty node gives an empty result without a fault. Only a control that is missing below an
  // existing node is reported.
  if (found || !node) return found;
  // The fault names the outermost parent, since the given node may be just a row deep inside the
  // page.
  Node top = node;
  while (const Node parent = top.getParent()) top = parent;
  zgame::Fault("layout " + top.getName() + " has no control " +
               (control.name.empty() ? std::to_string(control.tag) : std::string(control.name)));
  return {};
}
Node UI_GetNodeByName(const Node& node, std::string_view name) { return UI_GetNode(node, name); }

int CommUIFunc_GetIntUserData(const Node& node, std::string_view caller, bool log) {
  if (node && log) zgame::Log("getIntUserData called by " + std::string(caller));
  return node.getIntUserData();
}

#define CONTROL(Operation, Kind) \
  Kind Operation(const Node& node, Control control) { return Kind(UI_GetNode(node, control)); }
CONTROL(UI_GetButton, Button)
CONTROL(UI_GetSlider, Slider)
CONTROL(UI_GetTextBMFont, TextBMFont)
CONTROL(UI_GetText, Text)
CONTROL(UI_GetTextAtlas, TextAtlas)
CONTROL(UI_GetCheckBox, CheckBox)
CONTROL(UI_GetImageView, ImageView)
CONTROL(UI_GetLoadingBar, LoadingBar)
CONTROL(UI_GetTextField, EditBox)
CONTROL(UI_GetScrollView, ScrollView)
CONTROL(UI_GetListView, ListView)
CONTROL(UI_GetLayout, Layout)
CONTROL(UI_GetPageView, PageView)
CONTROL(UI_GetTMXTileMap, TMXTileMap)

#define BY_NAME(Operation, Kind) \
  Kind Operation(const Node& node, std::string_view name) { return Kind(UI_GetNodeByName(node, name)); }
BY_NAME(UI_GetButtonByName, Button)
BY_NAME(UI_GetTextBMFontByName, TextBMFont)
BY_NAME(UI_GetTextByName, Text)
BY_NAME(UI_GetCheckBoxByName, CheckBox)
BY_NAME(UI_GetImageViewByName, ImageView)
BY_NAME(UI_GetLoadingBarByName, LoadingBar)
BY_NAME(UI_GetTextFieldByName, EditBox)
BY_NAME(UI_GetScrollViewByName, ScrollView)
BY_NAME(UI_GetListViewByName, ListView)
BY_NAME(UI_GetLayoutByName, Layout)
BY_NAME(UI_GetPageViewByName, PageView)
BY_NAME(UI_GetTMXTileMapByName, TMXTileMap)

Layout UI_GetCloneLayout(const Node& node) {
  Layout copy(node.clone());
  copy.setVisible(true);
  return copy;
}
Button UI_GetCloneButton(const Node& node) { return Button(node.clone()); }
ImageView UI_GetCloneImageView(const Node& node) { return ImageView(node.clone()); }
ListView UI_GetCloneListView(const Node& node) { return ListView(node.clone()); }
Text UI_GetCloneText(const Node& node) { return Text(node.clone()); }
TextAtlas UI_GetCloneTextAtlas(const Node& node) { return TextAtlas(node.clone()); }

Layout UI_AddRow(ListView list, const Node& row) {
  const Layout copy = UI_GetCloneLayout(row);
  list.pushBackCustomItem(copy);
  return copy;
}

Node UI_AddCell(ListView list, const Node& row, size_t index) {
  // The template sets the number of cells: the tags 1, 2 and 3 without a gap give 3. Index 5 then
  // has place 2 and goes to tag 3 of the last row, while index 6 has place 0 and starts a new row.
  int cells = 1;
  while (row.getChildByTag(cells + 1)) ++cells;
  const int place = static_cast<int>(index) % cells;
  if (place == 0) UI_AddRow(list, row);
  const Node cell = list.getItem(list.getItemsCount() - 1).getChildByTag(place + 1);
  cell.setVisible(true);
  return cell;
}

void UI_MarkCells(const ListView& list, const std::function<bool(int64_t id)>& chosen) {
  const auto mark = [&](const Node& cell) {
    // A cell with ID 0 counts as empty: its mark is hidden without asking `chosen`.
    const int64_t id = cell.getInt64UserData();
    cell.getChildByName("Chosen").setVisible(id != 0 && chosen(id));
  };
  for (const Node& row : list.getItems()) {
    mark(row);
    std::ranges::for_each(row.getChildren(), mark);
  }
}

// The tag has no effect; the timeline is that of the node itself.
zgame::ActionTimeline UI_GetActionByTag(const Node& node, int) { return node.getTimeline(); }
