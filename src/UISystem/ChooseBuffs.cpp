/*
 * Fills a filter page with one row per bonus. The touch handlers work on one shared list of chosen
 * IDs: a tap on a row toggles its ID, updates the check mark and the hint, then reports the list
 * to `changed`. Confirming hands the same list to `done`.
 */
#include "UISystem/ChooseBuffs.h"

#include <memory>

#include "UISystem/Tips.h"
#include "UISystem/UI.h"

namespace {
constexpr char kPage[] = "UI/Gear_Filter";
constexpr size_t kMost = 3;
constexpr Color kBrown{61, 47, 36}, kRed{255, 0, 0};

// The hint turns red with the third choice, before a fourth tap is refused.
void ShowHint(const Page& page, size_t chosen) {
  const bool full = chosen >= kMost;
  Say(page, "Hint", full ? "LC_EQUIP_Wardrobe_Filter_tip_2" : "LC_EQUIP_Wardrobe_Filter_tip_1");
  UI_GetText(page, "Hint").setTextColor(full ? kRed : kBrown);
}
}  // namespace

void ChooseBuffs(const std::vector<BuffName>& names, ChosenBuffs first, bool needsOne,
                 std::function<void(const ChosenBuffs&)> done, std::function<void(const ChosenBuffs&)> changed) {
  const Page page = UI_OpenAnew(kPage, "LC_OTHER_Equipment_Filter_Title");
  Say(page, "Section", "LC_OTHER_Equipment_Effect_Title");
  Say(page, "ConfirmText", "LC_OTHER_Screen_Button");
  ShowHint(page, first.size());

  // The handlers outlive this call and capture by copy. The shared pointer lets them all see the
  // same list.
  const auto chosen = std::make_shared<ChosenBuffs>(std::move(first));
  for (const BuffName& buff : names) {
    const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row"));
    Write(row, "Name", buff.name);
    Show(row, "Chosen", TableFind(*chosen, buff.id));
    OnTouch(row, "Choose", [=, id = buff.id] {
      const bool add = !TableFind(*chosen, id);
      // Only adding is limited, so a tap on a chosen row still removes it when three are selected.
      if (add && chosen->size() >= kMost) return Tip("LC_EQUIP_Wardrobe_Filter_tip_2");
      if (add) {
        chosen->push_back(id);
      } else {
        std::erase(*chosen, id);
      }
      Show(row, "Chosen", add);
      ShowHint(page, chosen->size());
      if (changed) changed(*chosen);
    });
  }
  OnTouch(page, "Confirm", [=] {
    if (needsOne && chosen->empty()) return Tip("LC_EQUIP_Wardrobe_Filter_tip_3");
    // Closes the page first, so that `done` can open it anew without losing it again.
    UI_ClosePageLayerByName(kPage);
    done(*chosen);
  });
}
