/*
 * Adds repeating animations, a focus ring and completion banners to the interface. The animations
 * run as actions on the node itself, while a banner is a page of its own that its timeline closes
 * at the end. Both banner functions differ just in how they fill the icon that ShowBanner returns.
 */
#include "UISystem/Attention.h"

#include "UISystem/Icon.h"
#include "UISystem/NodeActions.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Session.h"
#include "host/Actions.h"
#include "host/Particle.h"

namespace {
// Opens the banner, which doesn't block touches, and returns its empty icon.
ImageView ShowBanner(std::string_view text) {
  // Static, so that the callback without captures can use the name after this function has
  // returned.
  static constexpr char kPage[] = "UI/Building_complete";
  const Page page = UI_CreatePageLayerByFileName(kPage);
  UI_GetLayout(page, "Panel").setSwallowTouches(false);
  Write(page, "Message", text);
  zgame::PlayTimeline(page, false, [] { UI_ClosePageLayerByName(kPage); });
  ImageView icon = UI_GetImageView(page, "Icon");
  icon.removeAllChildren();
  return icon;
}
}  // namespace

void Util_EaseBounceOut(Node node) {
  using namespace zgame;
  // One round lasts 2.9 s: 0.3 s of growing to 1.25, 0.6 s of bouncing back to 1, and a pause of 2
  // s.
  node.runAction(RepeatForever(Sequence({ScaleTo(0.3, 1.25), EaseBounceOut(ScaleTo(0.6, 1)), DelayTime(2)})));
}

void UI_FloatMark(const Node& mark, bool shown) {
  mark.setVisible(shown);
  if (shown) CommonUIAction_FadeInMoveRepeatSimple(0.5, 1, 0, 10, mark);
}
void UI_BlinkMark(const Node& mark, bool shown) {
  mark.setVisible(shown);
  if (shown) CommonUIAction_FadeInOutRepeatSimple(0.7, mark);
}

void CommUIFunc_QuickFocusClickCtrl(Node control) {
  // The tag shows that the control already has a ring, so repeated calls don't stack a second one.
  if (!control || control.getChildByTag(kFocusRing) || Gamelogic_IsGuideRunning()) return;
  zgame::Particle ring = GetParticleManager().CreateParticleEffect("UI_yindaoquan.bin", true);
  ring.setPosition(control.getContentSize().width / 2, control.getContentSize().height / 2);
  control.addChild(ring, 0, kFocusRing);
  ring.Play();
}

void Util_BuildingComplete(std::string_view text, std::string_view icon) { ShowBanner(text).loadTexture(icon); }
void Util_GearComplete(std::string_view text, const zgame::DataRow& gear) { Util_SetGearIcon(ShowBanner(text), gear); }
