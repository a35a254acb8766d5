#include "UISystem/ResourceLooks.h"

#include "Enum/Item.h"

std::string_view CommUIFunc_GetSmallIconByResType(int resourceType) {
  switch (resourceType) {
    case RES_WOOD: return "ui_icon_Wood.png";
    case RES_IRON: return "ui_icon_Iron.png";
    case RES_COIN: return "ui_icon_Coin.png";
    case RES_DIAMOND: return "ui_icon_diamond.png";
    case RES_DOMINO: return "ui_sign_HonorCoin.png";
    case RES_EXP: return "ui_icon_exp.png";
    case RES_POWER: return "ui_icon_Fight.png";
    case RES_ACTION: return "ui_icon_Strength.png";
    case RES_HERO_SKILL_POINT: return "ui_icon_Skillpoints.png";
    case RES_REBEL_POINT: return "icon_WarSpear.png";
    case RES_GOD_BLOOD: return "ui_icon_Blood.png";
    default: return "ui_icon_food.png";
  }
}
