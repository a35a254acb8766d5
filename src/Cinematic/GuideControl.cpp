/*
 * Turns the description of a control into the node on the screen: the page first, then the path of
 * tags, the optional name, and the row of a list.
 */
#include "Cinematic/GuideControl.h"

#include "Enum/Page.h"
#include "UISystem/UIManager.h"
#include "host/ZGUtils.h"

namespace {
Node FollowTags(Node from, const std::vector<int>& tags) {
  for (const int tag : tags) from = UI_Find(from, tag);
  return from;
}
}  // namespace

// A path of {64, 305} with row -1 gives 305; from row 0 on, `inRow` decides instead.
int GuideControl::tag() const {
  const std::vector<int>& way = row < 0 ? path : inRow;
  return way.empty() ? 0 : way.back();
}

Node Cinematic_Guide_Find(const GuideControl& control) {
  const Page page(!control.page.empty() ? Node(UI_GetPageLayerByName(control.page))
                                        : zgame::CZGUtils::GetCurrentControlPanel());
  if (!page || page.hasSubFlag(EUIWidgetFlag_HasUIAction)) return {};
  Node found = FollowTags(page, control.path);
  if (!control.name.empty()) found = UI_Find(found, control.name);
  if (control.row >= 0) found = FollowTags(ListView(found).getItem(control.row), control.inRow);
  return found.isShown() ? found : Node();
}
