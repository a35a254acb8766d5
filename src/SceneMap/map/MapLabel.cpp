/*
 * Builds map labels from parts cloned out of layout pages. Each layout is loaded once and kept,
 * and each object keeps its own clones, so a later refresh hides them and shows the needed ones
 * again instead of creating them anew.
 */
#include "SceneMap/map/MapLabel.h"

#include <map>

#include "UISystem/UIManager.h"
#include "core/Module.h"
#include "core/Number.h"

namespace {
struct State {
  std::map<std::string, Page, std::less<>> m_layouts;  // the layouts whose parts are cloned
} state;

const Page& Parts(std::string_view layout) {
  const auto held = state.m_layouts.find(layout);
  return held != state.m_layouts.end() ? held->second
                                       : state.m_layouts.emplace(layout, UI_CreatePageLayer(layout)).first->second;
}
}  // namespace

MapLabel::MapLabel(const zgame::CWildMapBuilding& thing, std::string_view layout) : m_thing(thing), m_layout(layout) {
  const Node label = m_thing.GetCommShowLayer();
  for (const Node& part : label.getChildren()) part.setVisible(false);
}

Node MapLabel::Show(std::string_view part) {
  Node label = m_thing.GetCommShowLayer();
  if (!label) {
    label = Node::create();
    label.setLocalZOrder(1);
    m_thing.SetCommShowLayer(label);
  }
  // A clone from an earlier refresh still has its old texts and colors, so callers must set
  // whatever can change.
  Node shown = label.getChildByName(part);
  if (!shown) {
    shown = UI_GetNode(Parts(m_layout), part).clone();
    label.addChild(shown);
  }
  shown.setVisible(true);
  return shown;
}

void MapLabel_ShowHealth(const LoadingBar& bar, int64_t now, int64_t most) {
  const double percent = Percent(now, most);
  bar.setPercent(percent);
  // The limits belong to the better color: 60 is green, 59 and 30 are yellow, and 29 is red.
  bar.setColor(percent >= 60 ? Color{0x2B, 0xC6, 0x36} : percent >= 30 ? Color{0xFF, 0xD3, 0x39} : Color{0xF1, 0x2C, 0x2C});
}

MODULE(Maps, MapLabel) { state = {}; }
