#pragma once
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "UISystem/UIManager.h"
#include "host/Kept.h"

// A page with a state of its own: a class that paints it in onStart and keeps what its buttons need.
//   class TavernView : public ViewBase { ... TavernView(int heroID) : ViewBase("UI/Tavern") ... };
//   ViewHelper::pushView<TavernView>(heroID);
// A new page needs none: UI_OpenPage and one function that paints it are enough.
class ViewBase {
 public:
  explicit ViewBase(std::string fileName) : m_fileName(std::move(fileName)) {}
  virtual ~ViewBase() = default;

  void init();
  void close();

  const Page& getNode() const { return m_node; }  // empty before it opens and after it has closed, whoever closed it
  Node getChildByTag(Control tag) const { return UI_GetNode(m_node, tag); }
  Button getButton(Control tag) const { return UI_GetButton(m_node, tag); }
  Text getTextLabel(Control tag) const { return UI_GetText(m_node, tag); }

 protected:
  virtual void onStart() {}
  virtual void onDestory() {}

  // The widget of that name; of several the last one.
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

// The open views, one of each class.
namespace ViewHelper {
extern Kept<std::map<std::type_index, std::shared_ptr<ViewBase>>> openedViews;

void closeView(ViewBase& view);  // afterwards there is no view any more

// None once its page has closed.
template <std::derived_from<ViewBase> View>
std::shared_ptr<View> openedView() {
  const auto view = openedViews->find(typeid(View));
  const bool open = view != openedViews->end() && view->second->getNode();
  return open ? std::static_pointer_cast<View>(view->second) : nullptr;
}

template <std::derived_from<ViewBase> View, class... Arguments>
std::shared_ptr<View> pushView(Arguments&&... arguments) {
  // Of an earlier one nothing stays: its handlers would call a view that is gone.
  if (const std::shared_ptr<View> before = openedView<View>()) closeView(*before);
  const auto view = std::make_shared<View>(std::forward<Arguments>(arguments)...);
  view->init();
  (*openedViews)[typeid(View)] = view;
  return view;
}
}  // namespace ViewHelper

// Short forms for a page's controls. They leave alone what the page lacks.
void SetTextStringByTag(const Node& parent, int tag, std::string_view text);
void SetImageSpriteByTag(const Node& parent, int tag, std::string_view image);
void SetButtonClickedEventByTag(const Node& parent, int tag, zgame::NodeHandler touched);
// In place of the text that the control held before.
RichText SetRichTextStringByTag(const Node& parent, int tag, std::string_view text, Color color = {61, 47, 36});
