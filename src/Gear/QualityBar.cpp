/*
 * Paints six quality buttons from the caller's values and keeps no state: a touch only calls
 * `choose`, so the caller has to paint again to move the marks.
 */
#include "Gear/QualityBar.h"

#include "UISystem/Attention.h"
#include "UISystem/UI.h"

void ShowQualities(const Page& page, int chosen, int inForge, std::function<void(int quality)> choose) {
  Say(page, "QualityTitle", "LC_OTHER_Equipment_Quality_Title");
  for (int quality = 1; quality <= 6; ++quality) {
    const std::string number = std::to_string(quality);
    const Node button = UI_GetNode(page, "Quality" + number);
    Write(page, "Quality" + number, number);
    // Sets the normal scale too, so that a button chosen earlier shrinks back.
    button.setScale(quality == chosen ? 1.2 : 1);
    button.addTouchEventListener([=] { choose(quality); });
    Show(page, "Chosen" + number, quality == chosen);
    UI_BlinkMark(UI_GetNode(page, "InForge" + number), quality == inForge);
  }
}
