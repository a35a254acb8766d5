#include "host/Unwritten.h"

#include <algorithm>

#include "host/Screen.h"
#include "host/UIManager.h"

namespace zgame {
namespace {
// Two spaces in a row are allowed if the path of the control contains one of these. They separate columns, or a player has
// typed the text.
constexpr const char* kAllowedGaps[] = {"Coordinates",      "/Place",       "/Version",   "ui_attack_newmonster/Panel/Title",
                                        "Map_CoordCollect", "Bubble/Words", "LastMessage"};

std::string TextOf(const Node& node) {
  const std::string rich = RichText(node).getString(), plain = Text(node).getString();
  return !rich.empty() ? rich : !plain.empty() ? plain : Button(node).getTitleText();
}
bool IsEmpty(const Node& node) {
  const std::vector<Node> children = node.getChildren();
  return TextOf(node).find_first_not_of(' ') == std::string::npos && std::ranges::all_of(children, IsEmpty);
}

bool HasGap(const Node& node, const std::string& text) {
  const size_t begin = text.find_first_not_of(' '), end = text.find_last_not_of(' '), gap = text.find("  ", begin);
  if (gap == std::string::npos || gap > end) return false;
  const std::string place = PlaceOf(node);
  return std::ranges::none_of(kAllowedGaps, [&](const char* allowed) { return place.find(allowed) != std::string::npos; });
}

// Whether a heading has no text. "PointsTitle" is the heading of "Points". It may be empty if "Points" is empty or hidden,
// or if "PointsIcon" shows an image instead. A heading that stores an ID may still wait for the name of a player.
bool IsEmptyHeading(const Node& node) {
  const std::string_view name = node.getName();
  if (node.getKind() != WidgetKind::Text || !name.ends_with("Title") || !IsEmpty(node) || node.getInt64UserData())
    return false;
  if (name == "Title") return true;
  const std::string value(name.substr(0, name.size() - std::string_view("Title").size()));
  const Node parent = node.getParent(), below = parent.getChildByName(value);
  return below.isVisible() && !IsEmpty(below) && ImageView(parent.getChildByName(value + "Icon")).getTexture().empty();
}

// Whether this is the heading of a section in a list, without a visible row before the next heading.
bool IsHeadingWithoutRows(const Node& node) {
  if (node.getName() != "Section" || node.getParent().getKind() != WidgetKind::ListView) return false;
  const std::vector<Node> rows = node.getParent().getChildren();
  const auto next =
      std::find_if(std::ranges::find(rows, node) + 1, rows.end(), [](const Node& row) { return row.isVisible(); });
  return next == rows.end() || next->getName() == "Section";
}

void CheckNode(const Node& node, std::vector<std::string>& found) {
  if (!node.isVisible()) return;
  const std::string text = TextOf(node);
  for (const char* fault : {"LC_", "[p", "+%", "-%", "%%"})
    if (text.find(fault) != text.npos) found.push_back(PlaceOf(node) + " has \"" + fault + "\": " + text);
  if (HasGap(node, text)) found.push_back(PlaceOf(node) + " has a gap: " + text);
  if (IsEmptyHeading(node)) found.push_back(PlaceOf(node) + " is empty");
  if (IsHeadingWithoutRows(node)) found.push_back(PlaceOf(node) + " is a heading without rows");
  for (const Node& child : node.getChildren()) CheckNode(child, found);
}
}  // namespace

std::string PlaceOf(const Node& node) {
  const std::string name = node.getName().empty() ? std::to_string(node.getTag()) : node.getName();
  return node.getParent() ? PlaceOf(node.getParent()) + "/" + name : name;
}

std::vector<std::string> FindUnwritten() {
  std::vector<std::string> found;
  CheckNode(Screen_GetMapNode(), found);
  for (const Page& page : CUIManger::GetInstance().GetPages())
    if (page.isShown()) CheckNode(page, found);
  return found;
}

}  // namespace zgame
