#pragma once
#include <array>
#include <string>
#include <string_view>

#include "UISystem/Widgets.h"
#include "hero/HeroList.h"

// A hero's eight attributes (HERO_ATTACK, ...), and the page that explains them.

inline constexpr std::array<int, 8> g_Hero_AttrInfo_tableShowType{6, 4, 5, 7, 2, 3, 8, 1};  // the order on every page

int Hero_AttrInfo_GetAttrValByIndex(const HeroRecord& hero, int attribute, bool withTraining = false);
int Hero_AttrInfo_GetTrainAttrValByIndex(const HeroRecord& hero, int attribute);
int Hero_AttrInfo_GetTrainTmpAttrValByIndex(const HeroRecord& hero, int attribute);  // of a training not yet saved
int Hero_AttrInfo_GetAttrValByStrParam(std::string_view attributes, int attribute);  // in "4#120;6#300"
bool Hero_AttrInfo_IsRecommandAttr(int heroID, int attribute);                       // worth training

std::string Hero_AttrInfo_GetAttrNameByType(int attribute);
std::string_view Hero_AttrInfo_GetAttrIconByType(int attribute);

// A touch of the widget tells what that much of an attribute does for a hero of this troop kind.
void UI_ExplainAttributeOnTouch(const Node& widget, int troopKind, int attribute, int value);

void Hero_AttrInfo_Open(int heroID);
