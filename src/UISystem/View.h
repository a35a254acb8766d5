#pragma once
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "UISystem/UIManager.h"
#include "host/Kept.h"

// A page as a class with its own state. onStart fills the page, and the members store what the buttons need.
//   class TavernView : public ViewBase { ... TavernView(int heroID) : ViewBase("UI/Tavern") ... };
//   ViewHelper::pushView<TavernView>(heroID);
// New pages don't need a class: UI_OpenPage and one refresh function are enough.
class ViewBase {
 public:
  explicit ViewBase(std::string fileName) : m_fileName(std::move(fileName)) {}
  virtual ~ViewBase() = default;

  void init();
  void close();

  const Page& getNode() const { return m_node; }  // empty while the page isn't open
  Node getChildByTag(Control tag) const { return UI_GetNode(m_node, tag); }
  Button getButton(Control tag) const { return UI_GetButton(m_node, tag); }
  Text getTextLabel(Control tag) const { return UI_GetText(m_node, tag); }

 protected:
  virtual void onStart() {}
  virtual void onDestory() {}

  // Returns the widget with this name, or the last one if there are several.
  template <class Kind = Node>
  Kind named(const std::string& name) const {
    const auto widget = m_widgets.find(name);
    return widget == m_widgets.end() ? Kind() : Kind(widget->second);
  }
  void playerTimelineAction();

 private:
  void collect(const Node& node);

  std::string m_fileName;
  Page m_node;
  std::map<std::string, Node> m_widgets;
};

// The last opened view of each class. Its page may be closed already.
namespace ViewHelper {
extern Kept<std::map<std::type_index, std::shared_ptr<ViewBase>>> openedViews;

void closeView(ViewBase& view);  // also removes it from `openedViews`

// Returns null if the page of the view is closed.
template <std::derived_from<ViewBase> View>
std::shared_ptr<View> openedView() {
  const auto view = openedViews->find(typeid(View));
  const bool open = view != openedViews->end() && view->second->getNode();
  return open ? std::static_pointer_cast<View>(view->second) : nullptr;
}

template <std::derived_from<ViewBase> View, class... Arguments>
std::shared_ptr<View> pushView(Arguments&&... arguments) {
  // Close the old view of this class first. Otherwise, its handlers would call a deleted object.
  if (const std::shared_ptr<View> before = openedView<View>()) closeView(*before);
  const auto view = std::make_shared<View>(std::forward<Arguments>(arguments)...);
  view->init();
  (*openedViews)[typeid(View)] = view;
  return view;
}
}  // namespace ViewHelper

// Shortcuts for the controls of a page. They ignore missing controls.
void SetTextStringByTag(const Node& parent, int tag, std::string_view text);
void SetImageSpriteByTag(const Node& parent, int tag, std::string_view image);
void SetButtonClickedEventByTag(const Node& parent, int tag, zgame::NodeHandler touched);
// Replaces the text of the control.
RichText SetRichTextStringByTag(const Node& parent, int tag, std::string_view text, Color color = {61, 47, 36});
