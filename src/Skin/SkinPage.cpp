/*
 * Shows the player's city skins in one page: a list of cells, and the preview, stars, bonuses,
 * cost and buttons of the selected skin. The selection is kept without the level, so it stays
 * valid when the skin gains one. Opening the page or touching a cell sets the selection first and
 * then calls the two refresh functions, which find the page by name and draw from the current list
 * of skins. Both do nothing while the page is closed. The functions that create and show the
 * sprite and the particle effect take their table row from the caller and don't use the selection.
 */
#include "Skin/SkinPage.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Page.h"
#include "SceneMap/city/MainCity.h"
#include "Skin/CitySkin.h"
#include "UISystem/Attribute.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/KeptRows.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Edition.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "host/ListContents.h"
#include "protobuf/gear2.pb.h"
#include "store/Packs.h"
#include "store/Price.h"

using zgame::DataRow;

namespace {
constexpr char kPage[] = "UI/Skin_System";
KeptRows rows(kPage, "Cells");

int viewedSkin = 0;  // the skin ID, without the level

// A cost of zero counts as not enough. Without that check, holding zero items would satisfy the
// comparison and light the red mark.
bool HasEnough(const CitySkin& skin) {
  const ItemCount cost = SkinSystem_CostOf(skin);
  return skin.level < kHighestSkinLevel && cost.count > 0 && Util_GetItemCount(cost.id) >= cost.count;
}

// Returns the skin's discounted pack in the sale event. Its ID is 0 if there is none.
const protocol::IAPPackageInfo& Discount(const CitySkin& skin) {
  return skin.isEvent ? skin.sale->discountpkg() : protocol::IAPPackageInfo::default_instance();
}

// The order matters: both refreshes draw from the selection, and the list also looks at whether an
// event skin was read, so the selection and the read mark come first.
void Choose(int skinID) {
  viewedSkin = skinID;
  SkinSystem_Read(skinID);
  SkinSystem_RefreshSkinPageList();
  SkinSystem_RefreshCurViewSkinPage();
}

void ShowCell(const Node& cell, const CitySkin& skin) {
  const DataRow row = skin.row();
  // The cell keeps the full ID with the level, which SkinSystem_ResetSkinPageListID looks for
  // after an upgrade. The touch handler below captures the ID without the level, so it needs no
  // update.
  cell.setIntUserData(skin.id());
  UI_GetImageView(cell, "Icon").loadTexture(row.GetChar("STR_PIC"));
  Say(cell, "Name", row.GetChar("STR_DES"));
  Show(cell, "Missing", !skin.isOwn);
  Show(cell, "InUse", skin.isOwn && skin.id() == g_curSelSkinID);
  // Red has two independent causes: an event skin that the player hasn't read yet, or enough items
  // for the next step. Reading the skin removes only the first.
  Show(cell, "Red", (skin.isEvent && !skin.isRead) || HasEnough(skin));
  Show(cell, "OnSale", !skin.isOwn && Discount(skin).id() != 0);
  cell.addTouchEventListener([id = skin.skinID] { Choose(id); });
}

void ShowBuffs(const Page& page, const DataRow& row) {
  const std::vector<ItemCount> buffs = GetItemList(row.GetChar("Buff"));
  for (int i = 1; i <= 3; ++i) {
    // The table stores hundredths: a count of 250 is passed on as 2.5. The divisor is 100.0
    // because an integer division would cut that to 2.
    const AttributeText text = AttributeOf(At(buffs, i).id, At(buffs, i).count / 100.0);
    const Node line = UI_GetNode(page, "Buff" + std::to_string(i));
    Write(line, "Name", text.name);
    Write(line, "Value", text.value);
  }
}

void ShowPieces(const Page& page, const CitySkin& skin, const DataRow& row) {
  const Node panel = UI_GetNode(page, "Pieces");
  panel.setVisible(skin.isOwn || row.GetInt("Get") == enumSkinCompose);
  const ItemCount cost = SkinSystem_CostOf(skin);
  const int64_t held = Util_GetItemCount(cost.id);
  Util_SetIconByItemID(UI_GetNode(panel, "Icon"), cost.id);
  UI_ShowItemInfoOnTouch(UI_GetNode(panel, "Icon"), cost.id);
  // The bar is capped, the text below isn't: with 30 items held and a cost of 20, the bar stands
  // at 100 while the text reads 30/20.
  UI_GetLoadingBar(panel, "Bar").setPercent(std::min(Percent(held, cost.count), 100.0));
  Write(panel, "Count", std::to_string(held) + "/" + std::to_string(cost.count));
  Show(panel, "Decompose", row.GetInt("Exch_Num") > 0);
  Say(panel, "Decompose", "LC_OTHER_Decompose_Button");
  // The items are counted again at the touch, not taken from the number drawn above. With none
  // left, the player gets the tip about the source instead of the page.
  OnTouch(panel, "Decompose", [item = cost.id, source = row.GetChar("STR_GET")] {
    Util_GetItemCount(item) > 0 ? SkinSystem_OpenDecomposePage() : Tip(source);
  });
}

void ShowPrice(const Page& page, const CitySkin& skin) {
  const protocol::IAPPackageInfo& full = skin.sale->pkg();
  const bool isCheaper = Discount(skin).id() != 0;
  // Both branches are references to existing messages, so the choice itself copies nothing. The
  // touch handler below does copy the chosen package, since capturing a reference by value copies
  // the object, and so it doesn't depend on the skin that this call received.
  const protocol::IAPPackageInfo& sold = isCheaper ? Discount(skin) : full;
  const bool isSold = !skin.isOwn && skin.sale && skin.row().GetInt("Get") == enumSkinBuy;
  Show(page, "Buy", isSold);
  Write(page, "Buy", Util_GetPriceStr(sold).price);
  OnTouch(page, "Buy", [sold] { Util_BuyPacket(sold); });
  Show(page, "FormerPrice", isSold && isCheaper);
  Write(page, "FormerPrice", Util_GetPriceStr(full).price);
}

// Looks up the selected skin again at the touch, because the button may have been drawn for an
// older state. If another skin is selected by now or the skin is already owned, the touch is
// ignored.
void Compose(int skinID) {
  const CitySkin skin = SkinSystem_Viewed();
  if (skin.skinID != skinID || skin.isOwn) return;
  HasEnough(skin) ? SkinSystem_Raise(skin, 0) : Tip(skin.row().GetChar("STR_GET"));
}

void ShowButtons(const Page& page, const CitySkin& skin, const DataRow& row) {
  const bool inUse = skin.isOwn && skin.id() == g_curSelSkinID, isHighest = skin.level >= kHighestSkinLevel;
  // An owned skin has no way left to get it, so the comparisons with the compose and chest ways
  // below concern only skins that the player lacks.
  const int way = skin.isOwn ? 0 : row.GetInt("Get");
  Show(page, "InUse", inUse);
  Show(page, "Use", skin.isOwn && !inUse);
  OnTouch(page, "Use", [skin] { SkinSystem_Use(skin); });
  // One button serves two purposes: it composes a skin that the player lacks and opens the upgrade
  // page for an owned one. At level 5 an owned skin shows "Highest" in its place.
  Show(page, "Upgrade", way == enumSkinCompose || (skin.isOwn && !isHighest));
  Say(page, "Upgrade", skin.isOwn ? "LC_COMMON_Upgrade" : "LC_STORE_ITM_SKIN_COMP");
  OnTouch(page, "Upgrade",
          [isOwn = skin.isOwn, id = skin.skinID] { isOwn ? SkinSystem_OpenSkinUpgradePage() : Compose(id); });
  Show(page, "Highest", skin.isOwn && isHighest);
  Show(page, "Banner", !skin.isOwn && row.GetInt("corner_mark") == 1);
  Show(page, "Source", way == enumSkinChest);
  Say(page, "Source", row.GetChar("STR_GET"));
  ShowPrice(page, skin);
}
}  // namespace

// Returns a copy, or a default skin if the selection isn't in the list.
// SkinSystem_RefreshCurViewSkinPage therefore checks the row before it draws.
CitySkin SkinSystem_Viewed() {
  const auto& skins = SkinSystem_GetSkins();
  const auto skin = std::ranges::find(skins, viewedSkin, &CitySkin::skinID);
  return skin == skins.end() ? CitySkin() : *skin;
}

ItemCount SkinSystem_CostOf(const CitySkin& skin) {
  // Levels of a skin have consecutive IDs, so the next level is one ID further: for an owned 1202
  // the cost comes from row 1203. If the table has no such row, the skin's own row is used.
  const DataRow next = GetGameData(DataFileSkin, skin.id() + 1);
  const DataRow row = skin.isOwn && skin.level < kHighestSkinLevel && next ? next : skin.row();
  return {row.GetInt("Upgrade"), row.GetInt("UpNumber")};
}

void SkinSystem_OpenSkinPage(bool viaEvent) {
  const std::vector<CitySkin>& skins = SkinSystem_GetSkins();
  if (!g_curSelSkinID || skins.empty()) return;
  // The selection drops the last two digits, which hold the level: 1203 becomes 12. The event case
  // looks only at the first skin, so it relies on event skins being at the front of the list.
  viewedSkin = viaEvent && skins.front().isEvent ? skins.front().skinID : g_curSelSkinID / 100;
  const Page page = UI_OpenFullPageAnew(kPage, "LC_STORE_ITM_SKIN_TITLE");
  UI_ShowRichText(UI_GetText(page, "Tips"), GetGameTextChar("LC_COMMON_Castle_skin_Tips"),
                  {.size = 18, .stands = Stands::Top});
  UI_HelpOnTouch(page, "Help", "LC_STORE_ITM_SKIN_GetDes", "LC_STORE_ITM_SKIN_UpgradeDes_D");
  Say(page, "Details", "LC_OTHER_Details_Button");
  OnTouch(page, "Details", SkinSystem_OpenSkinDetailInfoPage);
  Say(page, "InUse", "LC_COMMON_In_use");
  Say(page, "Use", "LC_COMMON_Use");
  Say(page, "Highest", "LC_STORE_ITM_SKIN_UpgradeFull");
  Say(page, "Banner", "LC_EVENT_chunjie_12");
  Outdated.on(page, [] { Packet_Cmd(SKIN_LIST_REQ); });
  Items_Changed.on(page, [] {
    SkinSystem_RefreshSkinPageList();
    SkinSystem_RefreshCurViewSkinPage();
  });
  SkinSystem_RefreshSkinPageList();
  SkinSystem_RefreshCurViewSkinPage();
}

bool SkinSystem_IsPageOpen() { return UI_HasPageLayer(kPage); }
void SkinSystem_RefreshSkinPageList() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  // The list always counts as unchanged, so it keeps its scroll position even if a level-up changes an ID.
  SetContents(list, {1});
  list.removeAllItems();
  int place = 0;
  for (const CitySkin& skin : SkinSystem_GetSkins()) ShowCell(rows.AddCell(list, place++), skin);
}

void SkinSystem_ResetSkinPageListID(int prevID, int curID) {
  // The list holds rows and each row holds cells, hence the two loops. The IDs are compared with
  // their level.
  for (const Node& row : UI_Find<ListView>(UI_GetPageLayerByName(kPage), "List").getItems())
    for (const Node& cell : row.getChildren())
      if (cell.getIntUserData() == prevID) cell.setIntUserData(curID);
}

void SkinSystem_RefreshCurViewSkinPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  const CitySkin skin = SkinSystem_Viewed();
  const DataRow row = skin.row();
  if (!page || !row) return;
  Say(page, "Name", row.GetChar("STR_DES"));
  // A skin of level 3 shows Star1 to Star3 and hides the other two.
  for (int star = 1; star <= kHighestSkinLevel; ++star) Show(page, "Star" + std::to_string(star), star <= skin.level);
  ShowBuffs(page, row);
  ShowPieces(page, skin, row);
  ShowButtons(page, skin, row);
  // The table gives the offset as x#y: "12#-8" becomes the point (12, -8), and "12" alone leaves y
  // at 0.
  const auto offset = Split(row.GetChar("offset_coordinate"), '#');
  ShowSkin(page, row, {ToNumber(offset[0]), offset.size() > 1 ? ToNumber(offset[1]) : 0});
}

zgame::COldSpriteInstance SkinSystem_CreateSpritInstanceBySkinData(const DataRow& row) {
  if (!row) return {};
  const zgame::COldSpriteInstance city = zgame::COldSpriteInstance::create(row.GetChar("STR_SKIN"));
  zgame::COldSpriteInstance(city).Play("City_Level_21", true);
  return city;
}

zgame::Particle SkinSystem_GetSkinParticleBySkinData(const DataRow& row) {
  constexpr int kChangesAtNight = 41;
  const auto files = Split(row.GetChar("STR_EFFECT"), '#');
  // If the column names two effects separated by #, this flag is the index of the one to use:
  // false takes the first, true the second. Skin 41 chooses by night, all others by the edition.
  // With any other number of parts, the whole column is taken as one file name.
  const bool second = row.GetInt("SkinID") == kChangesAtNight ? maincity_GetCurrentInNight() : Util_IsPesiaVersion();
  const std::string& file = files.size() == 2 ? files[second] : row.GetChar("STR_EFFECT");
  return file.empty() ? zgame::Particle() : GetParticleManager().CreateParticleEffect(file, true);
}

void ShowSkin(const Node& page, const DataRow& row, zgame::Point offset) {
  const Node preview = UI_GetNode(page, "Preview"), effect = UI_GetNode(page, "Effect");
  if (preview.getStringUserData() == row.GetChar("STR_SKIN")) return;  // the preview already shows this skin
  // The name is stored on the node itself, so it disappears together with the page. Thanks to the
  // check above, a refresh after a change of items doesn't restart the animation.
  preview.setStringUserData(row.GetChar("STR_SKIN"));
  // Both controls are emptied before anything is added, otherwise the previous skin would stay
  // below the new one. A skin without an effect thus also removes the old effect.
  for (const Node& place : {preview, effect}) place.removeAllChildren();
  const zgame::COldSpriteInstance city = SkinSystem_CreateSpritInstanceBySkinData(row);
  const zgame::Particle light = SkinSystem_GetSkinParticleBySkinData(row);
  city.setPosition(offset);
  light.setPosition(offset);
  if (city) preview.addChild(city);
  if (light) effect.addChild(light);
  zgame::Particle(light).Play();
}

// The selection and the kept rows live outside the page and outlast its closing, so they are reset
// here.
MODULE(Features, SkinPage) {
  viewedSkin = 0;
  rows.Clear();
}
