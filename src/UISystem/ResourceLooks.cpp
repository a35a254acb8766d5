#include "UISystem/ResourceLooks.h"

#include <algorithm>

#include "Enum/Item.h"

namespace {
struct Pile {
  int type;
  int64_t most[5];  // of the grades 1 to 5
  std::string_view icons[3];  // of two grades each
};
constexpr Pile kPiles[] = {
    {RES_FOOD, {149999, 1499999, 14999999, 29999999, 59999999}, {"icon_Food.png", "icon_Food_1.png", "icon_Food_2.png"}},
    {RES_WOOD, {79999, 799999, 7999999, 15999999, 31999999}, {"icon_Wood.png", "icon_Wood_1.png", "icon_Wood_2.png"}},
    {RES_IRON, {59999, 599999, 5999999, 11999999, 23999999}, {"icon_Iron.png", "icon_Iron_1.png", "icon_Iron_2.png"}},
    {RES_COIN, {49999, 499999, 4999999, 9999999, 19999999}, {"icon_Coin.png", "icon_Coin_1.png", "icon_Coin_2.png"}},
    {RES_DIAMOND,
     {50, 99, 999, 9999, 99999},
     {"icon_Dimond_mine.png", "icon_Dimond_mine_1.png", "icon_Dimond_mine_2.png"}},
    {RES_DOMINO,
     {5000, 9999, 99999, 999999, 999999},
     {"ui_icon_HonorCoin.png", "ui_icon_HonorCoin.png", "ui_icon_HonorCoin.png"}},
    {RES_EXP,
     {49999, 499999, 4999999, 9999999, 19999999},
     {"icon_Research.png", "icon_Research.png", "icon_Research.png"}},
    {RES_ACTION, {5, 11, 23, 49, 99}, {"icon_ActionPoint.png", "icon_ActionPoint.png", "icon_ActionPoint.png"}},
    {RES_HERO_SKILL_POINT,
     {1, 5, 10, 15, 20},
     {"ui_icon_big_Skillpoints.png", "ui_icon_big_Skillpoints.png", "ui_icon_big_Skillpoints.png"}},
};
const Pile* FindPile(int type) {
  const auto found = std::find_if(std::begin(kPiles), std::end(kPiles), [&](const Pile& pile) { return pile.type == type; });
  return found == std::end(kPiles) ? nullptr : found;
}
}  // namespace

int CommUIFunc_GetResGradeByAmount(int resourceType, int64_t amount) {
  const Pile* pile = FindPile(resourceType);
  if (!pile) return 1;
  return static_cast<int>(std::lower_bound(std::begin(pile->most), std::end(pile->most), amount) - pile->most) + 1;
}

std::string_view CommUIFunc_GetBigIconByResType(int resourceType, int64_t amount) {
  const Pile* pile = FindPile(resourceType);
  return pile ? pile->icons[(CommUIFunc_GetResGradeByAmount(resourceType, amount) - 1) / 2] : "icon_Food.png";
}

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
