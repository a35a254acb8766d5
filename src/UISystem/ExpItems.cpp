/*
 * Selects the items for a level-up, shows the available ones in a panel and asks for confirmation.
 * The dialog lists a fixed selection. When the player's items change, it calls back for a new one,
 * since it knows neither the candidate IDs nor the experience needed.
 */
#include "UISystem/ExpItems.h"

#include "Enum/DataFile.h"
#include "UISystem/Attention.h"
#include "UISystem/Changed.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "core/City.h"

// Takes whole stacks in the order of `ids` until one covers the rest. Need 250, with 2 items of
// 100 and 5 of 30: the first stack leaves 50, then (50 + 29) / 30 gives 2 of the second. If the
// IDs run out, `enough` stays false and all owned items are listed.
ExpItems ExpItemsFor(std::span<const int> ids, int64_t need) {
  ExpItems chosen;
  for (const int id : ids) {
    const int64_t held = Util_GetItemCount(id), experience = GetGameData(DataFileItem, id).GetInt("INT_OpValue");
    if (held <= 0 || !GetGameData(DataFileItem, id)) continue;
    // The check for experience above 0 also protects the division in the next line.
    chosen.enough = experience > 0 && held * experience >= need;
    chosen.items.push_back({id, chosen.enough ? (need + experience - 1) / experience : held});
    if (chosen.enough) break;
    need -= held * experience;
  }
  return chosen;
}

bool ExpItems_Show(const Node& panel, std::span<const int> ids, std::function<void(int item)> use) {
  bool any = false;
  for (size_t i = 0; i < ids.size(); ++i) {
    const int id = ids[i];
    const zgame::DataRow item = GetGameData(DataFileItem, id);
    if (!item) continue;
    const int64_t held = Util_GetItemCount(id);
    any |= held > 0;
    // The cell number follows the position in `ids`, so a skipped ID leaves a gap and doesn't
    // shift the later cells.
    const Node cell = UI_GetNode(panel, "Item" + std::to_string(i + 1));
    Util_SetIcon(UI_GetNode(cell, "Icon"), item, held);
    Write(cell, "Exp", GetGameTextChar("LC_COMMON_Titan_Detail_EXP_Item") + std::to_string(item.GetInt("INT_OpValue")));
    UI_BlinkMark(UI_GetNode(cell, "Plus"), held <= 0);
    UI_GetNode(cell, "Use").addTouchBeganListener([=] { use(id); });
  }
  return any;
}

void ExpItems_Confirm(std::string_view name, std::string_view text, const ExpItems& items, Action ok, Action askAgain) {
  if (items.items.empty()) return UI_ClosePageLayerByName(name);  // the player has used up all of them
  const Page page = UI_OpenAnew(name, "LC_COMMON_Titan_Detail_Quick_Upgrade");
  Write(page, "Text", text);
  UI_ShowItems(UI_GetListView(page, "Items"), UI_GetNode(page, "Row"), items.items, {.icon = "Icon"});
  Say(page, "ConfirmText", "LC_COMMON_Ok");
  OnTouch(page, "Confirm", [ok = std::move(ok), name = std::string(name)] {
    UI_ClosePageLayerByName(name);
    ok();
  });
  Items_Changed.on(page, [askAgain = std::move(askAgain), name = std::string(name)] {
    if (UI_HasPageLayer(name)) askAgain();  // false while the page closes
  });
}
