// The advice page suggests ways to become stronger.
#include "Enum/MenuBar.h"
#include "Gear/GearHero.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "hero/HeroHall.h"
#include "outside/Library.h"
#include "outside/MainMenuBar.h"

namespace {
// Each entry pairs the caption of a button with the function it runs. The order here is the order
// on the page, and a new entry needs no other change.
constexpr struct {
  const char* textKey;
  void (*open)();
} kSuggestions[] = {
    {"LC_COMMON_Advice_Heroes", [] { Hero_Hall_Open(); }},
    {"LC_COMMON_Advice_Gear", [] { GearHero_OpenPage(); }},
    {"LC_COMMON_Advice_Research", [] { Library_Research_SetFocus(0); }},
};

void Open() {
  const Page page = UI_OpenAnew("UI/InGameHelper", "LC_COMMON_Advice");
  const ListView list = UI_GetListView(page, "Ways");
  for (const auto& suggestion : kSuggestions) {
    Button line = UI_GetCloneButton(UI_GetNode(page, "Way"));
    line.setVisible(true);
    line.setTitleText(GetGameTextChar(suggestion.textKey));
    // Captures just the function pointer. The advice page is closed first, so that the suggested
    // page doesn't open on top of it.
    line.addTouchEventListener([open = suggestion.open] {
      UI_ClosePageLayerByName("UI/InGameHelper");
      open();
    });
    list.pushBackCustomItem(line);
  }
}
}  // namespace

MODULE(Pages, Advice) {
  MainMenuBar_OnTouch(MenuBar::kAdvice, Open);
  // The button has no condition, so it is shown at any stage of the game.
  MainMenuBar_ShowWhen(MenuBar::kAdvice, [] { return true; });
}
