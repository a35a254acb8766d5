#pragma once
#include <array>
#include <string>
#include <string_view>

#include "UISystem/Widgets.h"
#include "hero/HeroList.h"

// The eight attributes of a hero (HERO_ATTACK, ...), and the page that lists and explains them.

inline constexpr std::array<int, 8> g_Hero_AttrInfo_tableShowType{6, 4, 5, 7, 2, 3, 8, 1};  // the order in lists

int Hero_AttrInfo_GetAttrValByIndex(const HeroRecord& hero, int attribute, bool withTraining = false);
int Hero_AttrInfo_GetTrainAttrValByIndex(const HeroRecord& hero, int attribute);
int Hero_AttrInfo_GetTrainTmpAttrValByIndex(const HeroRecord& hero, int attribute);  // the unsaved result of a training
int Hero_AttrInfo_GetAttrValByStrParam(std::string_view attributes, int attribute);  // reads a text like "4#120;6#300"
bool Hero_AttrInfo_IsRecommandAttr(int heroID, int attribute);                       // true: recommended for training

std::string Hero_AttrInfo_GetAttrNameByType(int attribute);
std::string_view Hero_AttrInfo_GetAttrIconByType(int attribute);

// Makes a tap on the widget explain what this attribute value does for a hero with this kind of troops.
void UI_ExplainAttributeOnTouch(const Node& widget, int troopKind, int attribute, int value);

void Hero_AttrInfo_Open(int heroID);
