#include "UISystem/Attention.h"

#include "UISystem/Icon.h"
#include "UISystem/UIManager.h"
#include "host/Actions.h"

namespace {
// Opens the banner, which leaves the touches to the page below, and returns the place of its icon.
ImageView ShowBanner(std::string_view text) {
  enum { kText = 2, kIcon = 3, kPanel = 537 };
  static constexpr char kPage[] = "UI/Building_complete";
  const Page page = UI_CreatePageLayerByFileName(kPage);
  UI_GetLayout(page, kPanel).setSwallowTouches(false);
  UI_GetText(page, kText).setString(text);
  zgame::PlayTimeline(page, false, [] { UI_ClosePageLayerByName(kPage); });
  ImageView icon = UI_GetImageView(page, kIcon);
  icon.removeAllChildren();
  return icon;
}
}  // namespace

void Util_EaseBounceOut(Node node) {
  using namespace zgame;
  node.runAction(RepeatForever(Sequence({ScaleTo(0.3, 1.25), EaseBounceOut(ScaleTo(0.6, 1)), DelayTime(2)})));
}

void Util_BuildingComplete(std::string_view text, std::string_view icon) { ShowBanner(text).loadTexture(icon); }
void Util_GearComplete(std::string_view text, const zgame::DataRow& gear) { Util_SetGearIcon(ShowBanner(text), gear); }
