/*
 * Shows the pages for the skin that SkinSystem_Viewed returns: its upgrade with one or two costs,
 * its bonuses at each level, and the exchange of its fragments. The pages don't change the skin
 * themselves. A touch sends a request through SkinSystem_Raise or SkinSystem_Decompose, and the
 * response to an upgrade updates the skin list and starts the star effect here. When the effect
 * ends, the upgrade page and the skin page are redrawn. The upgrade page also follows changes of
 * the player's items, because its buttons depend on them.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Skin/CitySkin.h"
#include "Skin/SkinPage.h"
#include "UISystem/Attribute.h"
#include "UISystem/Changed.h"
#include "UISystem/CountChoice.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Numbered.h"
#include "outside/Material.h"
#include "protobuf/gear2.pb.h"

using zgame::DataRow;

// The pages for a single skin: its upgrade, its bonuses by level, and the page that dissolves its fragments.

namespace {
constexpr char kUpgrade[] = "UI/Skin_Upgrade", kDetail[] = "UI/Skin_MaxShow", kDecompose[] = "UI/Skin_decompose";

void ShowStars(const Node& parent, int level) {
  // Sets every star, not just the lit ones, so it can run again on a page already in use. Level 3
  // shows Star1 to Star3 and hides the others.
  for (int star = 1; star <= kHighestSkinLevel; ++star) Show(parent, "Star" + std::to_string(star), star <= level);
}

void ShowBuffs(const Page& page, const DataRow& row, const DataRow& next) {
  const std::vector<ItemCount> now = GetItemList(row.GetChar("Buff")), then = GetItemList(next.GetChar("Buff"));
  for (int i = 1; i <= 3; ++i) {
    const Node panel = UI_GetNode(page, "Buff" + std::to_string(i));
    // The table holds bonuses in hundredths: 250 becomes 2.5. Dividing by 100.0 keeps the
    // fraction.
    const AttributeText text = AttributeOf(At(now, i).id, At(now, i).count / 100.0);
    Write(panel, "Name", text.name);
    Write(panel, "Value", text.value);
    Write(panel, "Next", AttributeOf(At(then, i).id, At(then, i).count / 100.0).value);
    // `next` is empty at the highest level, so the arrow and the next value disappear.
    for (const char* part : {"Next", "Arrow"}) Show(panel, part, bool(next));
  }
}

// Shows one cost of the next level and its button. Hides the panel if there is no such cost.
void ShowCost(const Node& panel, const CitySkin& skin, ItemCount cost, int way) {
  panel.setVisible(cost.id > 0);
  if (cost.id <= 0) return;
  const int64_t held = Util_GetItemCount(cost.id);
  UI_ShowItem(panel, {cost.id, 1}, {.icon = "Icon"});
  UI_ShowItemInfoOnTouch(UI_GetNode(panel, "Icon"), cost.id);
  Say(panel, "OwnTitle", "LC_COMMON_Own1");
  Write(panel, "Own", std::to_string(held));
  Say(panel, "UpgradeText", "LC_COMMON_Upgrade");
  Write(panel, "Needed", std::to_string(cost.count));
  // Having exactly the needed number is enough: 50 of 50 enables the button.
  UI_GetNode(panel, "Upgrade").setEnabled(held >= cost.count);
  // Captures copies, so the touch asks for the skin, level and cost that the panel shows, even if
  // the skin list has changed since.
  OnTouch(panel, "Upgrade", [=] { SkinSystem_Raise(skin, way); });
}

void ShowCosts(const Page& page, const CitySkin& skin, const DataRow& next) {
  const int senate = next.GetInt("UpgradeLimit");
  // False for two reasons: there is no next level, or the senate is too low for it. The text at
  // the end tells them apart.
  const bool can = next && GetSenateBuildLevel() >= senate;
  const ItemCount first{next.GetInt("Upgrade"), next.GetInt("UpNumber")},
      second{next.GetInt("Upgrade2"), next.GetInt("UpNumber2")};
  const bool hasTwo = second.id > 0;
  Show(page, "Costs", can);
  // A single cost goes in the middle; two costs go right and left. All three panels are set each
  // time, so that a layout from an earlier refresh disappears. The last argument is the `way` for
  // SkinSystem_Raise: 0 pays with Upgrade, 1 with Upgrade2.
  ShowCost(UI_GetNode(page, "Middle"), skin, can && !hasTwo ? first : ItemCount(), 0);
  ShowCost(UI_GetNode(page, "Right"), skin, can && hasTwo ? first : ItemCount(), 0);
  ShowCost(UI_GetNode(page, "Left"), skin, can && hasTwo ? second : ItemCount(), 1);
  Show(page, "Refusal", !can);
  if (next) return Say(page, "Refusal", "LC_STORE_ITM_SKIN_UpgradeLev", {senate});
  Say(page, "Refusal", "LC_STORE_ITM_SKIN_UpgradeFull");
}
}  // namespace

void SkinSystem_OpenSkinUpgradePage() {
  const CitySkin skin = SkinSystem_Viewed();
  const Page page = UI_OpenAnew(kUpgrade);
  Say(page, "Title", skin.row().GetChar("STR_DES"));
  Say(page, "Costs", "LC_STORE_SKIN_upgrade_select");
  Say(page, "Details", "LC_OTHER_Details_Button");
  OnTouch(page, "Details", SkinSystem_OpenSkinDetailInfoPage);
  Items_Changed.on(page, SkinSystem_RefreshSkinUpgradePage);
  // Fills in the rest. The refresh finds the page by its name, so the page has to be open by now.
  SkinSystem_RefreshSkinUpgradePage();
}

void SkinSystem_RefreshSkinUpgradePage() {
  const Page page = UI_GetPageLayerByName(kUpgrade);
  const CitySkin skin = SkinSystem_Viewed();
  // Does nothing while the page is closed, so callers can refresh without checking.
  if (!page || !skin) return;
  // IDs end in the level, so adding 1 gives the row of the next level: 1203 leads to 1204. At the
  // highest level the row stays empty, which ShowBuffs and ShowCosts take as the end of the
  // upgrades.
  const DataRow next = skin.level < kHighestSkinLevel ? GetGameData(DataFileSkin, skin.id() + 1) : DataRow();
  ShowSkin(page, skin.row());
  ShowBuffs(page, skin.row(), next);
  ShowStars(page, skin.level);
  // Frames the star that the next upgrade brings: at level 2 that is the third. At the highest
  // level no frame is shown.
  for (int star = 1; star <= kHighestSkinLevel; ++star) Show(page, "Frame" + std::to_string(star), star == skin.level + 1);
  ShowCosts(page, skin, next);
}

// Plays an effect that blocks all touches until it ends or the page closes.
void SkinSystem_PlaySkinUpgradeParticle() {
  const Page page = UI_GetPageLayerByName(kUpgrade);
  const CitySkin skin = SkinSystem_Viewed();
  // The end callback has to run even without an effect, because Upgrade_Skin_Ack leaves the
  // refresh after an upgrade to it.
  if (!page || !skin || skin.level < 1 || skin.level > kHighestSkinLevel) return Skin_UpgradeParEndCallBack();
  if (UI_GetNode(page, "Shield").isVisible()) return;  // the effect is already running
  const zgame::Particle effect = GetParticleManager().CreateParticleEffect("UI_VIP_lvup.bin");
  if (!effect) return Skin_UpgradeParEndCallBack();
  // The list already holds the new level when the response starts the effect, so this is the star
  // just earned.
  UI_GetNode(page, "StarEffect" + std::to_string(skin.level)).addChild(effect);
  Show(page, "Shield");
  // Registered before Play, so the end of the effect can't be missed.
  zgame::Particle(effect).AddParticleEndEvent([effect] {
    Skin_UpgradeParEndCallBack();
    effect.removeFromParent();
  });
  zgame::Particle(effect).Play();
}

void Skin_UpgradeParEndCallBack() {
  // Shield blocks touches and also marks a running effect. If it stayed visible, the next upgrade
  // would return early, without effect or refresh.
  if (const Page page = UI_GetPageLayerByName(kUpgrade)) Show(page, "Shield", false);
  // These refreshes run even if the upgrade page has been closed, as the skin page may still show
  // the old level.
  SkinSystem_RefreshSkinUpgradePage();
  SkinSystem_RefreshSkinPageList();
  SkinSystem_RefreshCurViewSkinPage();
}

void SkinSystem_OpenSkinDetailInfoPage() {
  const CitySkin skin = SkinSystem_Viewed();
  const Page page = UI_OpenAnew(kDetail);
  const DataRow row = skin.row();
  Say(page, "Title", row.GetChar("STR_DES"));
  Say(page, "Hint", "LC_STORE_ITM_SKIN_UpgradeNum");
  if (row) ShowSkin(page, row);
  const std::vector<ItemCount> buffs = GetItemList(row.GetChar("Buff"));
  // A nested list: the outer entry is the bonus, the inner one the level. Bonus 2 at level 3 is
  // the third number of the second entry, again in hundredths, so 1200 becomes 12.
  const auto values = GetEntries(row.GetChar("MaxNum"));
  for (int i = 1; i <= 3; ++i) {
    const Node panel = UI_GetNode(page, "Buff" + std::to_string(i));
    const ItemCount buff = At(buffs, i);
    const AttributeText text = AttributeOf(buff.id, buff.count / 100.0);
    Write(panel, "Name", text.name);
    Write(panel, "Value", text.value);
    ShowStars(panel, skin.level);
    for (int level = 1; level <= kHighestSkinLevel; ++level) {
      const std::string number = std::to_string(level);
      Write(panel, "Value" + number, AttributeOf(buff.id, ToNumber(At(At(values, i), level)) / 100).value);
      // Lists only the levels still to be reached, as Value already shows the current one. At
      // level 3 the list starts with Value4.
      Show(panel, "Value" + number, level > skin.level);
    }
  }
}

void SkinSystem_OpenDecomposePage() {
  const DataRow row = SkinSystem_Viewed().row();
  // The fragments are the item in the Upgrade column, and Exch_Num is what a single one yields.
  const int item = row.GetInt("Upgrade"), each = row.GetInt("Exch_Num");
  const int held = static_cast<int>(Util_GetItemCount(item));
  const Page page = UI_OpenAnew(kDecompose, "LC_OTHER_Decompose_Button");
  // With no yield or no fragments there is nothing to choose, so the panel stays hidden and its
  // controls aren't set up.
  const bool can = each > 0 && held > 0;
  Show(page, "Panel", can);
  if (!can) return;
  UI_ShowItem(page, {item, 1}, {.icon = "Icon", .name = "Name"});
  UI_ShowItemInfoOnTouch(UI_GetNode(page, "Icon"), item);
  Say(page, "OwnTitle", "LC_COMMON_Own");
  Write(page, "Own", Short(held));
  // The yield follows the chosen count: 12 fragments at 5 each show 60.
  UI_ChooseCount(page, {"Slider", "Count", "Add", "Reduce"}, held,
                 [=](int count) { Say(page, "Yield", "LC_COMMON_Skin_Decomp_1", {count * each}); });
  Say(page, "Confirm", "LC_OTHER_Decompose_Button");
  OnTouch(page, "Confirm", [=] {
    // Read at the moment of the touch. The slider's percent is the count itself here, not a share
    // of the fragments held.
    SkinSystem_Decompose(item, UI_GetSlider(page, "Slider").getPercent());
    // Closes at once, because the range of the slider was fixed by the number held on opening.
    UI_ClosePageLayerByName(kDecompose);
  });
}
