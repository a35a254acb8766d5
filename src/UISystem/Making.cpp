/*
 * Runs the page that composes materials into the next quality or breaks them up into the one
 * below. MaterialPage_Open sets the shared state; a change of tab, quality or items then leads to
 * MaterialPage_Refresh, which redraws the page from it. MaterialPage_Shown derives the recipe from
 * line, tab and quality, and UI_ShowMaking draws it and passes the chosen count to the kind's
 * `ask`. The arithmetic depends on item IDs being the base of a line plus the quality.
 */
#include "UISystem/Making.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/Changed.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"

namespace {
constexpr char kPage[] = "UI/Gear_MaterialFunc";
constexpr int kMake = 1, kTabs = 2, kLowestQuality = 2, kHighestQuality = 6;  // items of quality 1 can't be composed

// The kind is kept as a pointer, so the caller's object must outlive the page. The qualities are
// indexed by tab, starting at 1.
struct State {
  const MaterialKind* m_kind = nullptr;
  int m_line = 0, m_tab = kMake;
  int m_quality[kTabs + 1] = {};
} state;

// Kinds are compared by address. For a kind other than the one opened last, the result is empty,
// so its refreshes and effects leave the page alone.
Page PageOf(const MaterialKind& kind) { return &kind == state.m_kind ? UI_GetPageLayerByName(kPage) : Page(); }

void ChooseQuality(int quality) {
  quality = std::clamp(quality, kLowestQuality, kHighestQuality);
  // A browsed kind keeps a separate quality for each tab. For other kinds, both tabs move
  // together.
  for (int tab = kMake; tab <= kTabs; ++tab)
    if (tab == state.m_tab || !state.m_kind->browsed) state.m_quality[tab] = quality;
  MaterialPage_Refresh(*state.m_kind);
}

std::string HeldText(int64_t held, bool isBrief) {
  if (!isBrief) return std::to_string(held);
  if (held > 99) return "99+";
  // In the brief form, 0 gives an empty text, and 100 gives "99+".
  return held ? std::to_string(held) : "";
}

void ShowQualities(const Page& page, const MaterialKind& kind) {
  for (int quality = kLowestQuality; quality <= kHighestQuality; ++quality) {
    const Node panel = UI_GetNode(page, "Quality" + std::to_string(quality));
    const bool chosen = quality == state.m_quality[state.m_tab];
    const int64_t held = Util_GetItemCount(state.m_line + quality);
    Show(panel, "Outline", chosen);
    UI_GetNode(panel, "Flag").setScale(chosen ? 1.2 : 1);
    Write(panel, "Held", HeldText(held, kind.browsed));
    OnTouch(panel, "ChooseQuality", [=] { ChooseQuality(quality); });
  }
}
}  // namespace

Making Making_Of(int itemId) {
  const auto entries = GetNumbers(GetGameData(DataFileItem, itemId).GetChar("Material_Synthesis"));
  if (entries.empty()) return {.to = itemId};
  // Only the first entry counts: it holds the ingredient's ID and the amount needed for one item.
  return {.from = static_cast<int>(entries[0][0]), .to = itemId, .need = entries[0][1]};
}

void UI_ShowMaking(const Node& panel, const Making& making, const std::function<void(int count)>& make) {
  constexpr Color kEnough{61, 47, 36}, kShort{255, 88, 81};
  const int64_t held = Util_GetItemCount(making.from);
  // If 4 are needed, 11 held give 2, so "Once" and "All" replace "Single". With 7 held, "Single"
  // is enabled; with 3, it is visible but disabled. The check also prevents a division by zero for
  // an item without a recipe.
  const int most = making.need > 0 ? static_cast<int>(held / making.need) : 0;
  Util_SetIconByItemID(UI_GetNode(panel, "From"), making.from);
  Util_SetIconByItemID(UI_GetNode(panel, "To"), making.to, making.yield);
  Write(panel, "FromCount", Whole(held) + "/" + Whole(making.need));
  UI_GetText(panel, "FromCount").setTextColor(held >= making.need ? kEnough : kShort);
  Write(panel, "ToCount", Whole(Util_GetItemCount(making.to)));
  Show(panel, "Single", most < 2);
  UI_GetNode(panel, "Single").setEnabled(most > 0);
  const char* once = making.breaksUp ? "LC_OTHER_Decompose_Button" : "LC_OTHER_Synthesis_Button";
  for (const char* button : {"Single", "Once"}) {
    Say(panel, button, once);
    OnTouch(panel, button, [=] { make(1); });
  }
  Say(panel, "All", making.breaksUp ? "LC_OTHER_DecomposeAll_Button" : "LC_OTHER_SynthesisAll_Button");
  // The action keeps the count from this drawing, so the panel must be drawn again when the
  // amounts change.
  OnTouch(panel, "All", [=] { make(most); });
  for (const char* button : {"Once", "All"}) Show(panel, button, most > 1);
}

void MaterialPage_Open(const MaterialKind& kind, int itemId, bool compose) {
  // With a line of 10, for example, item 3004 has quality 4 and the base 3000. Remainders outside
  // 1 to 6 open nothing.
  const int quality = itemId % kind.line;
  if (quality < 1 || quality > kHighestQuality) return;
  state = {.m_kind = &kind, .m_line = itemId - quality, .m_tab = compose ? kMake : MATERIAL_DECOMPOSE};
  state.m_quality[kMake] = std::max(quality, kLowestQuality);
  // If the tabs have separate qualities, the second one starts at the quality that yields this item.
  state.m_quality[MATERIAL_DECOMPOSE] = kind.browsed ? std::min(quality + 1, kHighestQuality) : state.m_quality[kMake];
  const Page page = UI_OpenAnew(kPage);
  Say(page, "Tab1", kind.composeKey);
  Say(page, "Tab2", kind.decomposeKey);
  Say(page, "Own", kind.ownKey);
  for (int tab = kMake; tab <= kTabs; ++tab)
    OnTouch(page, "Tab" + std::to_string(tab), [=, &kind] {
      state.m_tab = tab;
      MaterialPage_Refresh(kind);
    });
  MaterialPage_Refresh(kind);
  // Updates the amounts shown and the counts that the buttons have captured.
  Items_Changed.on(page, [&kind] { MaterialPage_Refresh(kind); });
}

Making MaterialPage_Shown() {
  const int item = state.m_line + state.m_quality[state.m_tab];
  const int64_t others = Making_Of(item).need;
  // If quality 4 is made of 3 items of quality 3, this tab turns 3 into 1, and the other turns 1
  // of quality 4 back into 3. There, an item without a recipe gets a need of 0, which disables the
  // button.
  if (state.m_tab == kMake) return {.from = item - 1, .to = item, .need = others};
  return {.from = item, .to = item - 1, .need = others > 0 ? 1 : 0, .yield = others, .breaksUp = true};
}

void MaterialPage_Refresh(const MaterialKind& kind) {
  const Page page = PageOf(kind);
  if (!page) return;
  for (int tab = kMake; tab <= kTabs; ++tab) Show(page, "TabMark" + std::to_string(tab), tab == state.m_tab);
  ShowQualities(page, kind);
  const Making making = MaterialPage_Shown();
  // `item` has the chosen quality on both tabs, and `ask` receives it. The page describes that
  // item for a browsed kind, but the product for other kinds.
  const int item = making.breaksUp ? making.from : making.to, shown = kind.browsed ? item : making.to;
  const zgame::DataRow row = GetGameData(DataFileItem, shown);
  if (!row) return;
  Util_SetIcon(UI_GetNode(page, "Icon"), row);
  UI_ShowItemInfoOnTouch(UI_GetNode(page, "Icon"), shown);
  Say(page, "Name", row.GetChar("STR_LC_T"));
  UI_ShowRichText(UI_GetText(page, "Description"), GetGameTextChar(row.GetChar(kind.descriptionColumn)),
                  {.color = {61, 47, 36}, .stands = Stands::Top});
  UI_ShowMaking(page, making, [=, &kind, type = state.m_tab](int count) { kind.ask(type, item, count); });
  if (!kind.browsed) return;
  for (const char* icon : {"From", "To"}) UI_GetNode(page, icon).setTouchEnabled(true);
  // At quality 4, composing shows 3 and 4, so a tap on "From" chooses 3 and one on "To" chooses 5.
  // Breaking up shows 4 and 3, so "From" chooses 5 and "To" chooses 3. ChooseQuality keeps the
  // result within 2 to 6.
  const int up = making.breaksUp ? 1 : -1;
  OnTouch(page, "From", [=] { ChooseQuality(item % 10 + up); });
  OnTouch(page, "To", [=] { ChooseQuality(item % 10 - up); });
}

void MaterialPage_PlayMade(const MaterialKind& kind) {
  if (const Page page = PageOf(kind)) UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_Transmute.bin");
}

// This also clears the kind, so PageOf returns an empty page until MaterialPage_Open runs again.
MODULE(UISystem, Making) { state = {}; }
