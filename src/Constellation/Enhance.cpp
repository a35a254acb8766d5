/*
 * Runs the page where a constellation gains a level at the cost of others. `state` holds the
 * target and the selection, and Constellation_OpenEnhancePageByType must set it before the first
 * Paint. A tap on a cell goes to Choose, which changes the selection and updates only the count,
 * the chance and the marks through ShowChoice; Enhance hands target and selection to
 * Stars_Operate. When Stars_Changed fires, Paint rebuilds the list and the details from the
 * current bag.
 */
#include "Constellation/Enhance.h"

#include "Constellation/Buffs.h"
#include "Constellation/ItemInfo.h"
#include "Constellation/Panel.h"
#include "Constellation/StarBag.h"
#include "Constellation/Stars.h"
#include "Enum/Constellation.h"
#include "Enum/Page.h"
#include "UISystem/Attribute.h"
#include "UISystem/Effect.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "protobuf/gear3.pb.h"

using protocol::StarEquip;

namespace {
constexpr char kPage[] = "UI/Hero_Star_Enhance";

struct State {
  int64_t m_BeingEnhanceUUID = 0;
  std::vector<int64_t> m_MaterialsConsTab;  // the selected materials, in the order of selection
} state;

int MaxMaterials() {
  constexpr int kDefault = 3;
  // A limit of 0 counts as not set and gives the default of 3.
  const int max = GetConstInt("Star_upgrade_Max_cost");
  return max ? max : kDefault;
}

// Enhancing never consumes locked or equipped constellations.
bool IsMaterial(const StarEquip& star) {
  // A constellation without a uuid is one that the bag doesn't have.
  return star.uuid() && star.uuid() != state.m_BeingEnhanceUUID && !star.islock() && !star.isequiped();
}
Stars OthersOfThisKind() {
  // Locked and equipped ones aren't filtered out here; Choose refuses them with a tip.
  Stars stars = Constellation_GetConsListByID(Constellation_GetBagConsDataByUUID(state.m_BeingEnhanceUUID).id(), false);
  std::erase_if(stars, [](const StarEquip& star) { return star.uuid() == state.m_BeingEnhanceUUID; });
  return stars;
}

void ShowChoice(const Page& page) {
  const StarEquip& star = Constellation_GetBagConsDataByUUID(state.m_BeingEnhanceUUID);
  Write(page, "Count",
        GetGameTextChar("LC_HERO_Hero_Star_Selectd") + std::to_string(state.m_MaterialsConsTab.size()) + "/" +
            std::to_string(MaxMaterials()));
  Write(page, "Chance",
        GetGameTextChar("LC_HERO_Hero_Star_Successrate") +
            std::to_string(Constellation_GetLevelUpSuccPercent(star.level(), star.star())) + "%");
  UI_MarkCells(UI_GetListView(page, "Stars"), [](int64_t uuid) { return TableFind(state.m_MaterialsConsTab, uuid); });
}

void Choose(int64_t uuid) {
  const StarEquip& star = Constellation_GetBagConsDataByUUID(uuid);
  if (star.islock()) return Tip("LC_HERO_Hero_Star_Locked");
  if (star.isequiped()) return Tip("LC_OTHER_Decompose_Wearing_Equipment_Tips");
  std::vector<int64_t>& chosen = state.m_MaterialsConsTab;
  // Erasing doubles as the test for a second tap, which must only deselect. With a limit of 3, a
  // fourth constellation is ignored until one of the three is tapped again.
  const bool wasChosen = std::erase(chosen, uuid) > 0;
  if (!wasChosen && static_cast<int>(chosen.size()) < MaxMaterials()) chosen.push_back(uuid);
  ShowChoice(UI_GetPageLayerByName(kPage));
}

void Enhance() {
  if (state.m_MaterialsConsTab.empty()) return Tip("LC_HERO_Hero_Star_Material_tip");
  Stars_Operate(STAR_EQUIP_OPTYPE_UPGRADE, {state.m_BeingEnhanceUUID}, state.m_MaterialsConsTab);
}

void ShowBuffs(const Page& page, const StarEquip& star, bool canLevelUp) {
  const ListView list = UI_GetListView(page, "Buffs");
  list.removeAllItems();
  // Not const, because operator[] below adds an entry of 0 for an attribute that the next level
  // lacks.
  StarBuffs next = Constellation_GetConsPropsMap(star, 1);
  for (const auto& [buff, amount] : Constellation_GetConsPropsMap(star)) {
    const AttributeText text = AttributeOf(buff, amount);
    if (text.name.empty()) continue;
    const Layout row = UI_AddRow(list, UI_GetNode(page, "BuffRow"));
    Write(row, "BuffName", text.name);
    Write(row, "BuffNow", text.value);
    Show(row, "BuffNext", canLevelUp);
    Write(row, "BuffNext", AttributeOf(buff, next[buff]).value);
  }
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  // Must run before the count and the chance are drawn: a selected constellation may have been
  // locked, equipped or consumed since, and would still be counted in both.
  std::erase_if(state.m_MaterialsConsTab,
                [](int64_t uuid) { return !IsMaterial(Constellation_GetBagConsDataByUUID(uuid)); });
  const Stars others = OthersOfThisKind();
  const ListView list = UI_GetListView(page, "Stars");
  list.removeAllItems();
  for (size_t i = 0; i < others.size(); ++i) {
    const Node cell = UI_AddCell(list, UI_GetNode(page, "StarRow"), i);
    Star_ShowCell(cell, others[i]);
    // Keeps only the uuid, because `others` ends with this call. Choose looks the constellation up
    // again.
    OnTouch(cell, "Choose", [uuid = others[i].uuid()] { Choose(uuid); });
  }
  Show(page, "None", others.empty());

  const StarEquip& star = Constellation_GetBagConsDataByUUID(state.m_BeingEnhanceUUID);
  Show(page, "Info", star.uuid() != 0);
  // Without the target there is no level, row or chance to show, and the line above has hidden the
  // panel.
  if (!star.uuid()) return;
  const zgame::DataRow row = Star_Row(star);
  const bool canLevelUp = star.level() < row.GetInt("MAXLevel");
  Star_ShowLook(UI_GetNode(page, "Info"), star);
  UI_GetImageView(page, "Star").loadTexture("icon_S_star_" + std::to_string(star.star()) + ".png");
  Write(page, "Name",
        LevelText(star.level()) + " " + GetGameTextChar(row.GetChar("name")) +
            Constellation_PosToRomanNum(row.GetInt("position")));
  ShowBuffs(page, star, canLevelUp);
  Write(page, "NextLevel", LevelText(star.level() + 1));
  for (const char* part : {"NextLevel", "Chance", "Enhance"}) Show(page, part, canLevelUp);
  Show(page, "Most", !canLevelUp);
  ShowChoice(page);
}
}  // namespace

void Constellation_OpenEnhancePageByType(int64_t uuid, int) {
  state = {uuid, {}};
  const Page page = UI_OpenFullPage(kPage, "LC_HERO_Equipment_Paging");
  UI_SetCloseListener(page, Hero_Hall_Star_Equip_Upgrade_Close);
  Say(page, "None", "LC_HERO_Hero_Star_Nomaterial");
  Say(page, "BuffTitle", "LC_OTHER_Equipment_Addition_Title");
  Say(page, "Most", "LC_HERO_Talent_LvMax");
  Say(page, "Enhance", "LC_HERO_Equipment_Paging");
  OnTouch(page, "Enhance", Enhance);
  Paint();
  Stars_Changed.on(page, Paint);
}
void Constellation_RefreshEnhancePageViaACK() {
  // Paint alone would keep selected materials that are still in the bag, so the selection is
  // dropped here to let the next attempt start from none.
  state.m_MaterialsConsTab.clear();
  Paint();
}
void Constellation_PlayEnhanceParticle(bool success) {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  UI_PlayEffect(UI_GetNode(page, "Effect"),
                success ? "UI_constellation_enhancelv_succ.bin" : "UI_constellation_enhancelv_failed.bin");
}

int Constellation_GetLevelUpSuccPercent(int level, int star) {
  // Both sides multiply an amount for the level by a factor for the stars. If the target has 100
  // and a factor of 2, 200 is needed; two materials of 50 with a factor of 1 provide 100, which
  // gives 50 percent.
  const double needed = Star_Constant("Star_upgrade_need_exp", level) * Star_Constant("Star_upgrade_star_param", star);
  double provided = 0;
  for (const int64_t uuid : state.m_MaterialsConsTab) {
    const StarEquip& material = Constellation_GetBagConsDataByUUID(uuid);
    provided += Star_Constant("Star_upgrade_value_exp", material.level()) *
                Star_Constant("Star_upgrade_star_param", material.star());
  }
  // Also prevents a division by zero when the constants have no value for this level or number of
  // stars.
  if (needed <= 0) return 0;
  // Rounds down, so 199 of 200 gives 99. More than needed still gives 100.
  return provided >= needed ? 100 : static_cast<int>(provided / needed * 100);
}

MODULE(Features, ConstellationEnhance) { state = {}; }
