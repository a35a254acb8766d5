#include "UISystem/Widgets.h"

#include "host/Actions.h"
#include "host/Log.h"
#include "host/UIManager.h"

namespace {
template <class Key>
void Missing(const Node& node, const Key& key) {
  Node top = node;
  while (const Node parent = top.getParent()) top = parent;
  std::string what;
  if constexpr (std::is_same_v<Key, int>) {
    what = "tag " + std::to_string(key);
  } else {
    what = "name " + std::string(key);
  }
  zgame::Fault("layout " + top.getName() + " has no control with " + what);
}
}  // namespace

Node UI_GetNode(const Node& node, int tag) {
  const Node found = zgame::GetUIChildByTag(node, tag);
  if (node && !found) Missing(node, tag);
  return found;
}
Node UI_GetNodeByName(const Node& node, std::string_view name) {
  const Node found = zgame::GetUIChildByName(node, name);
  if (node && !found) Missing(node, name);
  return found;
}

int CommUIFunc_GetIntUserData(const Node& node, std::string_view caller, bool log) {
  if (node && log) zgame::Log("call getIntUserData from " + std::string(caller));
  return node.getIntUserData();
}

#define BY_TAG(Operation, Kind) \
  Kind Operation(const Node& node, int tag) { return Kind(UI_GetNode(node, tag)); }
BY_TAG(UI_GetButton, Button)
BY_TAG(UI_GetSlider, Slider)
BY_TAG(UI_GetTextBMFont, TextBMFont)
BY_TAG(UI_GetText, Text)
BY_TAG(UI_GetTextAtlas, TextAtlas)
BY_TAG(UI_GetCheckBox, CheckBox)
BY_TAG(UI_GetImageView, ImageView)
BY_TAG(UI_GetLoadingBar, LoadingBar)
BY_TAG(UI_GetTextField, EditBox)
BY_TAG(UI_GetScrollView, ScrollView)
BY_TAG(UI_GetListView, ListView)
BY_TAG(UI_GetLayout, Layout)
BY_TAG(UI_GetPageView, PageView)
BY_TAG(UI_GetTMXTileMap, TMXTileMap)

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

Node UI_AddCell(ListView list, const Node& row, size_t index) {
  constexpr size_t kCells = 4;
  if (index % kCells == 0) list.pushBackCustomItem(UI_GetCloneLayout(row));
  Node cell = list.getItem(list.getItemsCount() - 1).getChildByTag(static_cast<int>(index % kCells) + 1);
  cell.setVisible(true);
  return cell;
}

zgame::ActionTimeline UI_GetActionByTag(const Node& node, int) { return node.getTimeline(); }
