/*
 * Draws the parts that gear pages share. PaintWithGear ties a paint function to the changes that
 * call for a repaint, and ShowGear fills a cell with the icon, marks and runes of a piece. Cells
 * can be drawn again in place, so what no longer applies is hidden or cleared.
 */
#include "Gear/GearLooks.h"

#include "Enum/DataFile.h"
#include "Enum/Gear.h"
#include "Enum/Page.h"
#include "Gear/Forge.h"
#include "UISystem/Attention.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "core/GameData.h"
#include "host/GearSystem.h"

Page OpenGearPage(std::string_view name) {
  const Page page = UI_OpenFullPageAnew(name);
  return page;
}

void PaintWithGear(const Page& page, const Action& paint) {
  UI_SetOnTopListener(page, paint);
  for (Changed* change : {&Gear_Changed, &Items_Changed, &God_Changed, &Outdated}) change->on(page, paint);
  // The first paint happens before this function returns, so callers must prepare whatever paint
  // reads beforehand.
  paint();
}

void ShowEffect(const Node& place, std::string_view file, bool shown) {
  place.setVisible(shown);
  if (shown) UI_LastingEffect(place, file);
}

void ClearIcon(const ImageView& icon) {
  icon.removeAllChildren();
  icon.loadTexture("");
}

void ShowRune(const Node& target, int runeID, int quality) {
  Util_SetIconInWidget(target, GetGameData(DataFileEquipmentRunes, runeID).GetChar("Icon"), quality);
}

static void ShowRunes(const Node& cell, const zgame::CGear& gear) {
  // Stops at the first missing control, so holes must be numbered from 1 without gaps. Holes
  // beyond the piece's number are hidden.
  for (int place = 1; const Node hole = UI_Find(cell, "Hole" + std::to_string(place)); ++place) {
    hole.setVisible(place <= gear.GetRunemHoleNum());
    const ImageView stone(hole.find("Stone"));
    const auto rune = std::ranges::find(gear.GetRunes(), place, &protocol::RuneInfo::pos);
    stone.setVisible(rune != gear.GetRunes().end());
    // Cleared even if the hole is empty, so that the icon of an earlier rune doesn't remain.
    ClearIcon(stone);
    if (stone.isVisible()) ShowRune(stone, rune->id(), rune->quality());
  }
}

void ShowGear(const Node& cell, const zgame::CGear& gear) {
  const bool isForged = gear.GetStatus() == EQUIP_STATUS_FORGE;
  Util_SetGearIcon(UI_GetNode(cell, "Icon"), gear.GetGearData(), true);
  UI_Find(cell, "Worn").setVisible(gear.GetPos() != 0);
  ShowRunes(cell, gear);
  ShowEffect(UI_Find(cell, "Glow"), "Fx_rune_Frame_Glow_Small.bin", gear.GetRuneSuitNum() > 0);
  ShowEffect(UI_Find(cell, "Forge"), "UI_InForge.bin", isForged);
  if (const Node arrow = UI_Find(cell, "Upgrade")) UI_FloatMark(arrow, !isForged && GearForge_CanLvlUp(gear.GetGearID()));
}
