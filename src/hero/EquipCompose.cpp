/*
 * Shows one piece of a hero's equipment with its level-up costs and its attributes now and at the
 * next level, and asks the server to raise it. Opening the page stores the hero, the equipment and
 * the place in shared state; each refresh reads the equipment again through these IDs, and the
 * request is built from them. Changes to heroes, items or resources refresh the open page. The
 * level-up effect ends by closing it.
 */
#include "hero/EquipCompose.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/Materials.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "generalbattle/ItemStages.h"
#include "hero/AttrInfo.h"
#include "hero/Growth.h"
#include "host/Actions.h"
#include "protobuf/hero2.pb.h"

using zgame::DataRow;

namespace {
constexpr char kPage[] = "UI/Hero_EquipCompose";
constexpr int kAttributes = 3;  // rows on the page

struct State {
  int m_hero = 0, m_equip = 0, m_place = 0;
} state;

// The key joins both numbers: equipment 12 at level 3 is row 12003. Levels must stay below 1000,
// or the key would run into the rows of the next equipment.
DataRow LevelRow(int equipID, int level) { return GetGameData(DataFileEquip, equipID * 1000 + level); }

void RequestLevelUp() {
  protocol::UpgradeEquipLevelReq request;
  request.set_heroid(state.m_hero);
  request.set_equippos(state.m_place);
  Request(UPGRADE_EQUIP_LEVEL_REQ, request, Hero_Grows(state.m_hero));
}

void Hero_EquipCompose_EventOpenDungeon(int itemID, int64_t needed) { OpenItemSourcePageToDungeonList(itemID, needed); }

std::vector<Material> MaterialsOf(const DataRow& level) {
  std::vector<Material> materials;
  // Each cost needs three numbers: kind, ID and amount. Only a cost of the kind USE_ITEM gets a
  // source action, which opens the list of places to find the item. The action copies the ID and
  // amount, since it runs long after this loop.
  for (const auto& cost : GetNumbers(level.GetChar("LevelupCost"))) {
    const int kind = static_cast<int>(cost[0]), id = static_cast<int>(cost[1]);
    materials.push_back({.price = {id, cost[2]}, .kind = kind});
    if (kind == USE_ITEM) materials.back().source = [id, count = cost[2]] { Hero_EquipCompose_EventOpenDungeon(id, count); };
  }
  return materials;
}

void ShowAttribute(const Node& row, int attribute, const DataRow& level, const DataRow& next) {
  // Attribute 0 stands for an unused row, which is hidden and not filled.
  row.setVisible(attribute != 0);
  if (!attribute) return;
  const auto value = [=](const DataRow& row) {
    return Whole(Hero_AttrInfo_GetAttrValByStrParam(row.GetChar("Attribute"), attribute));
  };
  UI_GetImageView(row, "Icon").loadTexture(Hero_AttrInfo_GetAttrIconByType(attribute));
  Write(row, "Name", Hero_AttrInfo_GetAttrNameByType(attribute) + ":");
  Write(row, "Value", value(level));
  // Without a row for the next level, the arrow and the next value are hidden, and only the
  // current value remains.
  Show(row, "Arrow", bool(next));
  Show(row, "Next", bool(next));
  Write(row, "Next", value(next));
}
}  // namespace

void Hero_EquipCompose_Open(int heroID, int equipID, int place) {
  // Equipment that the hero doesn't have comes back with ID 0; then no page opens and the state is
  // unchanged. The state must be set before the refresh below, which reads it.
  if (!Hero_GetHeroEquipByID(heroID, equipID).id()) return;
  state = {heroID, equipID, place};
  const Page page = UI_OpenPage(kPage);
  Say(page, "Raise", "LC_HERO_UpgradeLevel");
  OnTouch(page, "Raise", RequestLevelUp);
  Hero_EquipCompose_Refresh();
  Heroes_Changed.on(page, Hero_EquipCompose_Refresh);
  Items_Changed.on(page, Hero_EquipCompose_Refresh);
  Resources_Changed.on(page, Hero_EquipCompose_Refresh);
}
void Hero_EquipCompose_Close() { UI_ClosePageLayerByName(kPage); }

void Hero_EquipCompose_Refresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  const protocol::EquipData& equip = Hero_GetHeroEquipByID(state.m_hero, state.m_equip);
  const DataRow base = GetGameData(DataFileEquipBase, equip.id()), level = LevelRow(equip.id(), equip.level());
  // Also reached through change events, so a closed page or missing data ends the refresh before
  // anything is written.
  if (!page || !base || !level) return;
  Write(page, "Title",
        GetGameTextChar(base.GetChar("Name")) + (equip.level() > 0 ? " +" + std::to_string(equip.level()) : ""));
  UI_GetText(page, "Title").setTextColor(CommUIFunc_GetTextQualityColor(level.GetInt("Equip_Clolor")));
  Util_SetIconEquip(UI_GetNode(page, "Equip"), equip.id(), equip.level());
  UI_ShowMaterials(UI_GetNode(page, "Materials"), MaterialsOf(level));

  const std::vector<int> attributes = Hero_EquipCompose_GetHasValType(equip.id());
  // The rows are chosen from the level 0 attributes, so they keep their order at every level; only
  // the values come from the current and next rows. Attributes beyond the third have no row.
  for (int i = 1; i <= kAttributes; ++i)
    ShowAttribute(UI_GetNode(page, "Attribute" + std::to_string(i)), At(attributes, i), level,
                  LevelRow(equip.id(), equip.level() + 1));

  // The button and the reason exclude each other: the player sees either Raise or the text that
  // says why it isn't possible.
  const Growth growth = Hero_Hall_CheckEquipCanLvup(state.m_hero, equip);
  Show(page, "Raise", growth.can);
  Show(page, "Why", !growth.can);
  Write(page, "Why", growth.why());
}

void Hero_EquipCompose_PlayLvupEffect() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_Equip_lvup.bin");
  UI_GetButton(page, "Raise").setEnabled(false);  // a second tap must not pay for another level
  // The delay leaves 0.8 seconds for the effect before the page closes. Refreshing in the meantime
  // changes only whether the button is visible and doesn't enable it.
  page.runAction(zgame::Sequence({zgame::DelayTime(0.8), zgame::CallFunc(Hero_EquipCompose_Close)}));
}

std::vector<int> Hero_EquipCompose_GetHasValType(int equipID) {
  std::vector<int> attributes;
  // Level 0 decides which attributes count. One that is 0 there and grows only at a later level
  // isn't in the list. The result follows the order of the enum, both ends included.
  const std::string& first = LevelRow(equipID, 0).GetChar("Attribute");
  for (int attribute = HERO_LEADERSHIP; attribute <= HERO_REPUTATION; ++attribute)
    if (Hero_AttrInfo_GetAttrValByStrParam(first, attribute) > 0) attributes.push_back(attribute);
  return attributes;
}

MODULE(Features, Hero_EquipCompose) { state = {}; }
