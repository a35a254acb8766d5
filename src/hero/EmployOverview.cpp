/*
 * Fills a page with the prizes that one kind of recruitment can give. Opening it sets the texts
 * and close actions, then reads the prize list from the DataFileEnlistShow row of that kind and
 * adds one cell per entry. No state is kept here, so the kind is passed on to the refresh.
 */
#include "Enum/DataFile.h"
#include "UISystem/Icon.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "hero/EmployShow.h"

using zgame::DataRow;

namespace {
constexpr char kPage[] = "UI/Hero_Employ_Overview";
enum : int { kItem = 0, kHero = 3 };

void ShowPrize(const Node& cell, int type, int id, int quality) {
  // At most one of the two rows is looked up, depending on the type; the other stays empty and its
  // icon is skipped.
  const DataRow item = type == kItem ? GetGameData(DataFileItem, id) : DataRow();
  const DataRow hero = type == kHero ? GetGameData(DataFileHeroBase, id) : DataRow();
  const std::string& corner = item.GetChar("Icon_Small");
  UI_GetImageView(cell, "Corner").loadTexture(corner);
  Show(cell, "Corner", !corner.empty());
  if (item) Util_SetIcon(UI_GetNode(cell, "Icon"), item);
  if (hero) Util_SetIconInWidget(UI_GetNode(cell, "Icon"), hero.GetChar("Head_Icon"), quality);
  Say(cell, "Name", item ? item.GetChar("STR_LC_T") : hero.GetChar("Name"));
}

void Hero_Employ_Overview_Refresh(const Page& page, int kind) {
  ListView list = UI_GetListView(page, "Prizes");
  list.removeAllItems();
  size_t place = 0;
  for (const auto& prize : GetEntries(GetGameData(DataFileEnlistShow, kind).GetChar("BaseType"))) {
    // Missing fields count as 0. For example, an entry with only 3 and 1001 is hero 1001 with
    // quality 0.
    const auto field = [&](size_t number) { return number < prize.size() ? ToInt(prize[number]) : 0; };
    ShowPrize(UI_AddCell(list, UI_GetNode(page, "Row"), place++), field(0), field(1), field(2));
  }
}
}  // namespace

void Hero_Employ_Overview_Open(int kind) {
  const Page page = UI_CreatePageLayerByFileName(kPage);
  Say(page, "Title", "LC_HERO_HeroRecruit_Show");
  Say(page, "Ok", "LC_COMMON_Ok");
  OnTouch(page, "Back", Hero_Employ_Overview_Close);
  OnTouch(page, "Ok", Hero_Employ_Overview_Close);
  Hero_Employ_Overview_Refresh(page, kind);
}
void Hero_Employ_Overview_Close() { UI_ClosePageLayerByName(kPage); }
