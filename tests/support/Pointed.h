#pragma once
#include "UISystem/Attention.h"
#include "core/Host.h"
#include "host/Screen.h"

// What a guide points at, if the player can touch it.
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
