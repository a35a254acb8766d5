#pragma once
#include "Cinematic/GuideCommands.h"
#include "Cinematic/Waits.h"
#include "UISystem/Attention.h"
#include "core/Host.h"
#include "host/Screen.h"

// Returns the control that a guide highlights, if the player can tap it.
inline Node PointedAt(const Node& node) {
  if (!node.isVisible()) return {};
  if (node.getChildByTag(kFocusRing) && zgame::Screen_CanTap(node)) return node;
  for (const Node& child : node.getChildren())
    if (const Node found = PointedAt(child)) return found;
  return {};
}
inline Node PointedAt() {
  for (const Page& page : GetUIManager().GetPages())
    if (const Node found = PointedAt(page)) return found;
  return PointedAt(zgame::Screen_GetMapNode());
}

// Returns the page that a step of a guide needs. Empty if it needs none, such as for a building's menu.
inline std::string PageOf(const Command& step) {
  const auto* ask = step.as<cinematic::Ask>();
  const Command& command = ask ? ask->points : step;
  if (const auto* focus = command.as<cinematic::FocusPageControl>()) return focus->control.page;
  if (const auto* focus = command.as<cinematic::FocusListControl>()) return focus->control.page;
  if (const auto* wait = command.as<cinematic::WaitingForPageOpen>()) return wait->page;
  return "";
}
