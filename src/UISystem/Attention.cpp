#include "UISystem/Attention.h"

#include "UISystem/UIManager.h"
#include "host/Actions.h"

void Util_EaseBounceOut(Node node) {
  using namespace zgame;
  node.runAction(RepeatForever(Sequence({ScaleTo(0.3, 1.25), EaseBounceOut(ScaleTo(0.6, 1)), DelayTime(2)})));
}

void Util_BuildingComplete(std::string_view text, std::string_view icon) {
  enum { kPanel = 537, kText = 2, kIcon = 3 };
  const char* const name = "UI/Building_complete";
  Page page = UI_CreatePageLayerByFileName(name);
  if (!page) return;
  UI_GetLayout(page, kPanel).setSwallowTouches(false);
  UI_GetText(page, kText).setString(text);
  UI_GetImageView(page, kIcon).loadTexture(icon);
  zgame::PlayTimeline(page, false, [name] { UI_ClosePageLayerByName(name); });
}
