/*
 * Reads the attributes of a hero and explains them to the player. The readers for base, training
 * and unsaved training values share one search through the hero's property lists, and give 0 for
 * an attribute that isn't there. Hero_AttrInfo_Open lists the attributes in the order of
 * g_Hero_AttrInfo_tableShowType, with training included. Each line hands its value on to the
 * explanation that a tap brings up.
 */
#include "hero/AttrInfo.h"

#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "protobuf/hero.pb.h"

namespace {
constexpr char kPage[] = "UI/Hero_AttrInfo";

struct Look {
  std::string_view name, icon;
};
// The entries stand in the order of the attribute numbers, so they can't be rearranged freely. The
// digits in the text keys follow another order: the first entry uses LC_HERO_Attribute8.
constexpr Numbered<Look, HERO_REPUTATION> kLooks{{{"LC_HERO_Attribute8", "ui_sign_hero_Command.png"},
                                                  {"LC_HERO_Attribute5", "ui_sign_hero_Technology.png"},
                                                  {"LC_HERO_Attribute6", "ui_sign_hero_Lucky.png"},
                                                  {"LC_HERO_Attribute2", "ui_sign_hero_Power.png"},
                                                  {"LC_HERO_Attribute3", "ui_sign_hero_Armor.png"},
                                                  {"LC_HERO_Attribute1", "ui_sign_hero_Strength.png"},
                                                  {"LC_HERO_Attribute4", "ui_sign_hero_Speed.png"},
                                                  {"LC_HERO_Attribute7", "ui_sign_hero_Prestige.png"}}};

// A template, so that it can take the lists of base, training and unsaved properties alike. If an
// attribute occurs twice, the first entry counts.
template <class Properties>
int ValueOf(const Properties& properties, int attribute) {
  if (attribute < HERO_LEADERSHIP || attribute > HERO_REPUTATION) return 0;
  for (const protocol::BaseHeroProperty& entry : properties)
    if (entry.property() == attribute) return entry.value();
  return 0;
}

std::string Explanation(int troopKind, int attribute, int value) {
  const std::string key = "LC_HERO_Attribute_Des_", type = std::to_string(attribute);
  const std::string ofKind = key + std::to_string(troopKind) + "_" + type;
  std::string text = GetGameTextChar(ofKind);
  // A text that isn't found comes back as its own key. For troop kind 2 and attribute 4,
  // LC_HERO_Attribute_Des_2_4 is tried first, then the general LC_HERO_Attribute_Des_0_4.
  if (text == ofKind) text = GetGameTextChar(key + "0_" + type);
  // Values are in hundredths: 250 is put into the text as 2.5.
  return GameTextStringReplace(text, value / 100.0, 1);
}
}  // namespace

int Hero_AttrInfo_GetAttrValByIndex(const HeroRecord& hero, int attribute, bool withTraining) {
  const int value = ValueOf(hero->properties(), attribute);
  // A base value of 120 with 30 from training gives 150. The unsaved result of a training is not
  // part of the sum.
  return withTraining ? value + Hero_AttrInfo_GetTrainAttrValByIndex(hero, attribute) : value;
}
int Hero_AttrInfo_GetTrainAttrValByIndex(const HeroRecord& hero, int attribute) {
  return ValueOf(hero->trainproperties(), attribute);
}
int Hero_AttrInfo_GetTrainTmpAttrValByIndex(const HeroRecord& hero, int attribute) {
  return ValueOf(hero->tmptrainproperties(), attribute);
}
int Hero_AttrInfo_GetAttrValByStrParam(std::string_view attributes, int attribute) {
  // From "4#120;6#300", attribute 6 gives 300 and attribute 5 gives 0.
  for (const ItemCount& entry : GetItemList(attributes))
    if (entry.id == attribute) return static_cast<int>(entry.count);
  return 0;
}
bool Hero_AttrInfo_IsRecommandAttr(int heroID, int attribute) {
  const auto recommended = Split(GetGameData(DataFileHeroBase, heroID).GetChar("Train_Recommend"), '#');
  // The test for a positive number keeps attribute 0 from matching an entry that converts to 0.
  return attribute > 0 && std::ranges::any_of(recommended, [=](const auto& entry) { return ToInt(entry) == attribute; });
}

std::string Hero_AttrInfo_GetAttrNameByType(int attribute) { return GetGameTextChar(kLooks.OrFirst(attribute).name); }
std::string_view Hero_AttrInfo_GetAttrIconByType(int attribute) { return kLooks.OrFirst(attribute).icon; }

void UI_ExplainAttributeOnTouch(const Node& widget, int troopKind, int attribute, int value) {
  widget.addTouchEventListener(
      [=](Node touched) { Util_ShowItemInfoStr(touched, Explanation(troopKind, attribute, value)); });
}

void Hero_AttrInfo_Open(int heroID) {
  const Held<protocol::BaseHero> hero = Hero_GetHeroByID(heroID);
  const zgame::DataRow row = GetGameData(DataFileHeroBase, heroID);
  // Checked before the page opens, so that an unknown hero doesn't leave an empty page behind.
  if (!hero || !row) return;
  const Page page = UI_OpenPage(kPage, "LC_HERO_Attribute_Big_Title");
  UI_CloseOnTouch(page, "Ok");
  Say(page, "AttributeTitle", "LC_HERO_Attribute_Title");
  Say(page, "EffectTitle", "LC_HERO_Effect_Title");
  Say(page, "Ok", "LC_COMMON_Ok");
  Util_SetIconInWidget(UI_GetNode(page, "Icon"), row.GetChar("Head_Icon"), hero->quality());

  ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const int attribute : g_Hero_AttrInfo_tableShowType) {
    const int value = Hero_AttrInfo_GetAttrValByIndex(hero, attribute, true);
    const Layout line = UI_AddRow(list, UI_GetNode(page, "Row"));
    UI_GetImageView(line, "Icon").loadTexture(Hero_AttrInfo_GetAttrIconByType(attribute));
    Write(line, "Name", Hero_AttrInfo_GetAttrNameByType(attribute));
    Write(line, "Value", Whole(value));
    // The explanation gets the same total that the line shows. The hero's type selects the text
    // for its kind of troops.
    UI_ExplainAttributeOnTouch(UI_GetNode(line, "Info"), row.GetInt("Type"), attribute, value);
  }
}
