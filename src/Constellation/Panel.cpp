/*
 * Draws a constellation as a panel, a list cell or a page of details, and starts what the player
 * can do with it. Star_ShowPanel combines the look, the bonuses and the buttons; its Star_ShowLook
 * part also serves the enhance page. Button handlers keep the uuid and not the constellation, so
 * Wear, for example, looks up the current state when it is tapped. Nothing here changes a
 * constellation directly: operations go out through Stars_Operate or continue on another page.
 */
#include "Constellation/Panel.h"

#include "Constellation/Buffs.h"
#include "Constellation/Enhance.h"
#include "Constellation/ItemInfo.h"
#include "Constellation/Stars.h"
#include "Enum/Constellation.h"
#include "Enum/DataFile.h"
#include "UISystem/Attribute.h"
#include "UISystem/Icon.h"
#include "UISystem/MessageBox.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "hero/HallPage.h"
#include "hero/HeroHall.h"
#include "hero/StarStoreroom.h"
#include "host/ListContents.h"
#include "outside/Material.h"
#include "protobuf/gear3.pb.h"

using protocol::StarEquip;

namespace {
constexpr int kTakeOffItem = 134;
constexpr int kStoreroomTab = 3, kConstellationBag = 5;  // a tab of the hero hall, and a tab in it
constexpr Color kUp{0x1d, 0x7e, 0x32}, kSame{0x3d, 0x2f, 0x24}, kDown{255, 0, 0};

void AddBuff(const Node& panel, int buff, double amount, Color color, bool isUp = true) {
  const AttributeText text = AttributeOf(buff, amount);
  if (text.name.empty()) return;
  const Layout row = UI_AddRow(UI_GetListView(panel, "Buffs"), UI_GetNode(panel, "BuffRow"));
  Write(row, "BuffName", text.name);
  // `amount` comes without a sign for a loss, so the first character of the text is replaced:
  // "+5%" becomes "-5%". This relies on the text starting with a sign of one character.
  Write(row, "BuffValue", isUp ? text.value : "-" + text.value.substr(1));
  UI_GetText(row, "BuffValue").setTextColor(color);
}

void ShowBuffs(const Node& panel, const StarEquip& star, const StarEquip& worn) {
  const ListView list = UI_GetListView(panel, "Buffs");
  SetContents(list, {star.id()});
  list.removeAllItems();
  const StarBuffs buffs = Constellation_GetConsPropsMap(star);
  Say(panel, "BuffTitle", worn.uuid() ? "LC_OTHER_Equipment_Repalce_Addition_Title" : "LC_OTHER_Equipment_Addition_Title");
  // With nothing to compare, the full amounts are listed as gains.
  if (!worn.uuid()) {
    for (const auto& [buff, amount] : buffs) AddBuff(panel, buff, amount, kUp);
    return;
  }
  // The worn one must come first; swapped arguments would turn gains into losses. A worn 5 against
  // 7 here gives 2 in the color for up, against 3 it gives -2 in the color for down, and equal
  // amounts get kSame.
  for (const auto& [buff, change] : Constellation_CompConsBuff(Constellation_GetConsPropsMap(worn), buffs))
    AddBuff(panel, buff, change.changeValue, !change.isUp ? kDown : change.changeValue > 0 ? kUp : kSame, change.isUp);
}

void GoToStoreroom(bool extend) {
  Hero_Hall_Open(kStoreroomTab, kConstellationBag);
  GetUIManager().SetOnTop(kHeroHall);
  if (extend) Hero_Hall_OpenQuickBuyBagCapPage();
}
// Returns whether the bag has room for another constellation. If not, offers to open the storeroom.
bool HasRoom() {
  if (!Hero_Hall_IsConsBagOutOfStorage()) return true;
  // A full bag that can still be extended gets the first text and, after OK, also the page for
  // buying room. At the limit, OK leads only to the storeroom.
  const bool extend = !Hero_Hall_IsConsBagStorageOutOfExtendLimit();
  const char* const text = extend ? "LC_HERO_Hero_Star_Warehouse_Full_Tip" : "LC_HERO_Hero_Star_Warehouse_Full_Tip_1";
  MessageBox_Ask(GetGameTextChar(text), "LC_COMMON_Warning", "LC_COMMON_Ok", [=] { GoToStoreroom(extend); });
  // Returns at once without waiting for the answer, so Wear stops here and the player has to tap
  // again after making room.
  return false;
}

void Wear(int64_t uuid) {
  const StarEquip& star = Constellation_GetBagConsDataByUUID(uuid);
  // Room is required in each case below, even for equipping into an empty slot.
  if (!star.uuid() || !HasRoom()) return;
  // Taking off passes the stars of this constellation, while a swap passes those of the worn one
  // that it replaces. The uuid is that of the tapped one in both cases.
  if (star.isequiped())
    return Material_ConstellationItem_OpenPage(kTakeOffItem, G_CONSTELLATION_TYPE_TAKEOFF, star.star(), uuid);
  const StarEquip& worn = Constellation_GetEquippedConsByPos(Star_Row(star).GetInt("position"));
  if (worn.uuid()) return Material_ConstellationItem_OpenPage(kTakeOffItem, G_CONSTELLATION_TYPE_SWAP, worn.star(), uuid);
  // The slot is empty here, so the request goes out without a further page.
  Stars_Operate(STAR_EQUIP_OPTYPE_EQUIP, {uuid});
}

void AddLine(const Page& page, const char* row, const std::string& text) { AddText(page, "List", row, text); }
}  // namespace

void Star_ShowLook(const Node& panel, const StarEquip& star) {
  constexpr double kBetweenPlaces = 60;
  const int64_t uuid = star.uuid();
  // Each button stands for the action and not the state: Lock is visible while the constellation
  // is unlocked. Both are set up before the check of the table row, so they don't depend on it.
  Show(panel, "Lock", !star.islock());
  Show(panel, "Unlock", star.islock());
  OnTouch(panel, "Lock", [=] { Stars_Operate(STAR_EQUIP_OPTYPE_LOCK, {uuid}); });
  OnTouch(panel, "Unlock", [=] { Stars_Operate(STAR_EQUIP_OPTYPE_UNLOCK, {uuid}); });
  const zgame::DataRow row = Star_Row(star);
  if (!row) return;
  // The six positions divide a full turn: position 1 gives 0 degrees, 4 gives 180 and 6 gives 300.
  UI_GetNode(panel, "Arrow").setRotation((row.GetInt("position") - 1) * kBetweenPlaces);
  for (const char* back : {"Back1", "Back2"})
    UI_GetImageView(panel, back).loadTexture("ui_icon_HeroStar_bg_" + std::to_string(star.star()) + ".png");
  UI_GetImageView(panel, "Picture").loadTexture(row.GetChar("icon"));
  UI_GetImageView(panel, "Star").loadTexture(CommUIFunc_GetNormalStartIconByStarLv(star.star()));
  Write(panel, "Name", LevelText(star.level()) + GetGameTextChar(row.GetChar("name")));
  UI_GetText(panel, "Name").setTextColor(CommUIFunc_GetTextQualityColor(star.star()));
}

void Star_ShowPanel(const Node& panel, int64_t uuid, StarPanel where) {
  const StarEquip& star = Constellation_GetBagConsDataByUUID(uuid);
  panel.setVisible(star.uuid() != 0);
  if (!star.uuid()) return;
  const bool inBag = where == StarPanel::Bag;
  const zgame::DataRow row = Star_Row(star);
  // An equipped constellation would be compared with itself and show no differences.
  const bool compares = inBag && !star.isequiped();
  Star_ShowLook(panel, star);
  // The default instance has a uuid of 0, which ShowBuffs takes as nothing to compare with.
  ShowBuffs(panel, star,
            compares ? Constellation_GetEquippedConsByPos(row.GetInt("position")) : StarEquip::default_instance());
  Say(panel, "See", "LC_HERO_Hero_Star_See");
  OnTouch(panel, "See", [=] { Constellation_OpenConsDetailPage(uuid); });
  // Equipped and locked constellations don't offer this button, much as Enhance doesn't accept
  // them as materials.
  Show(panel, "Dissolve", !star.isequiped() && !star.islock());
  Say(panel, "Dissolve", "LC_OTHER_Decompose_Button");
  OnTouch(panel, "Dissolve", [=] { Star_AskDissolve({uuid}); });
  Show(panel, "Wear", inBag);
  Say(panel, "Wear", star.isequiped() ? "LC_OTHER_Disrobe_Button" : "LC_OTHER_Wear_Button");
  OnTouch(panel, "Wear", [=] { Wear(uuid); });
  // Most and Enhance exclude each other, so a constellation at its maximum level can't be taken to
  // the enhance page from here.
  const bool isMost = star.level() >= row.GetInt("MAXLevel");
  Show(panel, "Most", isMost);
  Say(panel, "Most", "LC_HERO_Talent_LvMax");
  Show(panel, "Enhance", !isMost);
  Say(panel, "Enhance", "LC_HERO_Equipment_Paging");
  OnTouch(panel, "Enhance", [=] { Constellation_OpenEnhancePageByType(uuid, ENUM_CONSTELLATION_ENHANCE_TYPE_LEVEL); });
}

void Star_ShowCell(const Node& cell, const StarEquip& star) {
  Util_SetConstellationIcon(UI_GetNode(cell, "Icon"), star);
  Show(cell, "Locked", star.islock());
  Show(cell, "Worn", star.isequiped());
  // Leaves the uuid on the cell, so that a cell can later be matched to its constellation.
  cell.setInt64UserData(star.uuid());
}

void Constellation_OpenConsDetailPage(int64_t uuid) {
  const StarEquip& star = Constellation_GetBagConsDataByUUID(uuid);
  const zgame::DataRow row = Star_Row(star), set = GetGameData(DataFileStarsSet, row.GetInt("Set"));
  if (!star.uuid() || !row) return;
  const Page page = UI_OpenAnew("UI/Hero_star_Detail");
  Write(page, "Name", GetGameTextChar(row.GetChar("name")) + Constellation_PosToRomanNum(row.GetInt("position")));
  UI_GetText(page, "Name").setTextColor(CommUIFunc_GetTextQualityColor(star.star()));
  AddLine(page, "Heading", GetGameTextChar("LC_HERO_Hero_Star_Max"));
  // Constellation_GetConsPropsMap adds this to the current level: at level 7 of 15 it is 8, which
  // gives the amounts for 15 with the present stars. The lower bound of 0 keeps a level above the
  // maximum from being reduced.
  const int missing = std::max(0, row.GetInt("MAXLevel") - star.level());
  for (const auto& [buff, amount] : Constellation_GetConsPropsMap(star, missing)) {
    const AttributeText text = AttributeOf(buff, amount);
    if (!text.name.empty()) AddLine(page, "Line", text.name + text.value);
  }
  if (!set) return;
  AddLine(page, "Heading", GetGameTextChar("LC_HERO_Hero_Star_Effect"));
  // Passes no title to Constellation_GetSetDetailStr, because the line already starts with it.
  for (const int pieces : {2, 4})
    AddLine(page, "Line",
            GameTextStringReplace(GetGameTextChar("LC_HERO_Hero_Star_Set_title"), pieces, 1) + ":" +
                Constellation_GetSetDetailStr(pieces, set));
}
