/*
 * Displays the materials for an upgrade and plays the animation that follows it. Slots are found
 * by their numbered names, filled from the list and then centered as a row. The animation hides
 * its panel and the touch shield itself before it hands control back to the page.
 */
#include "UISystem/Materials.h"

#include "UISystem/Attention.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "host/Actions.h"

using namespace zgame;

static void ShowMaterial(const Node& slot, const Material& material) {
  const bool isBuilding = !material.building.empty();
  // A building counts as missing, so its mark blinks unless `marked` is false.
  const bool enough = !isBuilding && UI_ShowCost(slot, material.price, material.kind);
  if (isBuilding) {
    const ImageView icon = UI_GetImageView(slot, "Icon");
    icon.removeAllChildren();
    icon.setTouchEnabled(false);
    icon.loadTexture(material.building);
  }
  Show(slot, "Count", !isBuilding);
  UI_BlinkMark(UI_GetNode(slot, "Short"), !enough && material.marked);
  Show(slot, "Source", bool(material.source));
  // The action is copied into the handler, because the material may be gone when the player taps.
  OnTouch(slot, "Source", [source = material.source] {
    if (source) source();
  });
}

void UI_ShowMaterials(const Node& panel, const std::vector<Material>& materials) {
  std::vector<Node> shown;
  // Ends at the first number without a slot. Slots beyond the list are hidden, and materials
  // beyond the last slot aren't shown.
  for (size_t i = 0; const Node slot = UI_Find<Node>(panel, "Material" + std::to_string(i + 1)); ++i) {
    slot.setVisible(i < materials.size());
    if (i >= materials.size()) continue;
    ShowMaterial(slot, materials[i]);
    shown.push_back(slot);
  }
  double width = 0;
  for (const Node& slot : shown) width += slot.getContentSize().width;
  // In a panel 600 wide, two slots of 100 start at 200. With centered anchors their positions are
  // 250 and 350.
  double x = (panel.getContentSize().width - width) / 2;
  for (const Node& slot : shown) {
    slot.setPositionX(x + slot.getAnchorPoint().x * slot.getContentSize().width);
    x += slot.getContentSize().width;
  }
}

bool UI_IsRising(const Node& page) { return UI_GetNode(page, "Rise").isVisible(); }

void UI_ShowRise(const Node& page, const Node& target, Action landed) {
  const Node panel = UI_GetNode(page, "Rise"), icon = UI_GetNode(page, "RiseIcon");
  const auto showName = [page](bool shown) { return CallFunc([=] { Show(page, "RiseName", shown); }); };
  // An earlier run may have been interrupted, so both nodes are stopped and reset first.
  for (const Node& node : {panel, icon}) node.stopAllActions();
  panel.setPosition(panel.getLayoutPosition());
  icon.setScale(1);
  Show(page, "RiseName", false);
  Show(page, "Rise");
  Show(page, "Shield");
  // Takes 2.1 s like the panel's movement, so the icon is back at its normal size on landing.
  icon.runAction(Sequence({EaseSineIn(ScaleTo(0.3, 1.8)), EaseSineOut(ScaleTo(0.2, 1.5)), DelayTime(1.3), ScaleTo(0.3, 1)}));
  panel.runAction(
      Sequence({MoveBy(0.3, {0, 200}), showName(true), DelayTime(1.5), showName(false),
                EaseSineIn(MoveTo(0.3, panel.getParent().convertToNodeSpace(target.getWorldPosition()))), CallFunc([=] {
                  // Hidden before `landed` runs, so that UI_IsRising is already false when the
                  // page refreshes.
                  Show(page, "Rise", false);
                  Show(page, "Shield", false);
                  landed();
                })}));
}
