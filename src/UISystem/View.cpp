/*
 * Ties a view object to its page. init opens the page, indexes its named widgets and then hands
 * over to onStart; close closes the page, drops the index and calls onDestory. The functions with
 * a tag work on any node and need no view.
 */
#include "UISystem/View.h"

#include "UISystem/RichTexts.h"
#include "host/Actions.h"

void ViewBase::init() {
  m_node = UI_CreatePageLayerByFileName(m_fileName);
  // Without a page, onStart doesn't run, so a subclass can count on an open page there.
  if (!m_node) return;
  m_widgets.clear();
  collect(m_node);
  onStart();
}

void ViewBase::close() {
  UI_ClosePageLayerByName(m_fileName);
  m_widgets.clear();
  onDestory();
}

void ViewBase::collect(const Node& node) {
  for (const Node& child : node.getChildren()) {
    if (!child.getName().empty()) m_widgets[child.getName()] = child;
    collect(child);
  }
}

void ViewBase::playerTimelineAction() { zgame::PlayTimeline(m_node, true); }

namespace ViewHelper {
Kept<std::map<std::type_index, std::shared_ptr<ViewBase>>> openedViews;

void closeView(ViewBase& view) {
  view.close();
  // typeid gives the class of the object itself, not ViewBase. The pointer check keeps a newer
  // view of the same class in the map.
  const auto entry = openedViews->find(typeid(view));
  if (entry != openedViews->end() && entry->second.get() == &view) openedViews->erase(entry);
}
}  // namespace ViewHelper

void SetTextStringByTag(const Node& parent, int tag, std::string_view text) { UI_Find<Text>(parent, tag).setString(text); }
void SetImageSpriteByTag(const Node& parent, int tag, std::string_view image) {
  if (!image.empty()) UI_Find<ImageView>(parent, tag).loadTexture(image);
}
void SetButtonClickedEventByTag(const Node& parent, int tag, zgame::NodeHandler touched) {
  if (touched) UI_Find<Button>(parent, tag).addTouchEventListener(std::move(touched));
}

RichText SetRichTextStringByTag(const Node& parent, int tag, std::string_view text, Color color) {
  return UI_ShowRichText(UI_Find(parent, tag), text, {.color = color, .size = 18, .stands = Stands::Top});
}
