/*
 * Opens the page that celebrates an upgrade and fills it from two states of the same titan, before
 * and after. The titan's row supplies the name, the icon and the quality, and the quality selects
 * the rows and limits to compare. The kind of growth then decides which of two panels is visible,
 * and only that one is filled.
 */
#include "Titan/GrowthShow.h"

#include "Enum/DataFile.h"
#include "Titan/Growth.h"
#include "Titan/Looks.h"
#include "Titan/Roster.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "protobuf/titan3.pb.h"

using protocol::BaseTitanInfo;
using zgame::DataRow;

namespace {
// Lists how much each attribute has grown, by comparing the table rows of both levels for the same
// quality. If either row is missing, the list stays empty, because the old rows are removed first.
void ShowLevel(const Page& page, const BaseTitanInfo& before, const BaseTitanInfo& now, int quality) {
  constexpr struct {
    const char *icon, *name, *column;
  } kRows[] = {{"ui_sign_attack1.png", "LC_MAP_Title_effect_1", "Attack"},
               {"ui_sign_defense1.png", "LC_MAP_Title_effect_2", "Defense"},
               {"ui_sign_blood1.png", "LC_MAP_Title_effect_3", "Hp"},
               {"ui_icon_defender.png", "LC_MAP_Title_effect_12", "Maxstamina"}};
  const ListView list = UI_GetListView(page, "Attributes");
  list.removeAllItems();
  const DataRow old = GetGameData(DataFileTitanLevelEXP, before.level(), quality);
  const DataRow reached = GetGameData(DataFileTitanLevelEXP, now.level(), quality);
  if (!old || !reached) return;
  for (const auto& attribute : kRows) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    const int value = old.GetInt(attribute.column);
    UI_GetImageView(row, "AttributeIcon").loadTexture(attribute.icon);
    Say(row, "AttributeName", attribute.name);
    Write(row, "Before", std::to_string(value));
    // The gain is the difference between the levels: with an attack of 120 before and 150 now, the
    // row shows 120 and +30. If several levels were gained at once, this is their sum.
    Write(row, "More", "+" + std::to_string(reached.GetInt(attribute.column) - value));
  }
}

// Shows the new star, and the highest possible level before and after it.
void ShowStar(const Page& page, int star, int quality) {
  const Node panel = UI_GetNode(page, "StarPanel");
  Titan_ShowStarGroup(UI_GetNode(panel, "Stars"), star);
  Say(panel, "StarText", "LC_COMMON_Titan_Star_Up_Detail");
  // Only the new star is passed in, so the panel assumes a gain of exactly one. For star 3, it
  // compares the limits of stars 2 and 3.
  Write(panel, "LevelBefore", std::to_string(GetConstLimit(Titan_LevelLimits(quality), star - 1, true)));
  Write(panel, "LevelNow", std::to_string(GetConstLimit(Titan_LevelLimits(quality), star, true)));
}
}  // namespace

void TitanDetail_ShowSuccPageByType(const BaseTitanInfo& before, const BaseTitanInfo& now, TitanGrowth kind) {
  const Titan titan = {.info = Held(now), .row = GetGameData(DataFileTitanBase, now.id())};
  // This test comes before the page is opened, so a titan that isn't in the table doesn't leave an
  // empty page on the screen.
  if (!titan.row) return;
  const int quality = titan.row.GetInt("Type");
  const bool isStar = kind == TitanGrowth::Star;
  const Page page = UI_OpenAnew("UI/Titan_LevelUPSucc");
  UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_UpgradeShow.bin");
  Say(page, "PageTitle", isStar ? "LC_HERO_Hero_EvolutionShow" : "LC_HERO_Hero_UpgradeShow");
  Say(page, "Hint", "LC_HERO_Hero_CloseShow");
  Util_SetIconInWidget(UI_GetNode(page, "Icon"), titan.row.GetChar("Titan_Icon"), quality);
  UI_ShowRichText(UI_GetNode(page, "TitanName"),
                  GetGameTextChar(titan.row.GetChar("Name")) + " //[{41, 255, 36}]" + LevelText(now.level()) + "/",
                  {.color = {255, 214, 105}});
  Show(page, "LevelPanel", !isStar);
  Show(page, "StarPanel", isStar);
  isStar ? ShowStar(page, now.starlv(), quality) : ShowLevel(page, before, now, quality);
}
