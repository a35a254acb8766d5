/*
 * Answers questions about the look of a resource from one table, kLooks. LookOf finds the row of a
 * type or falls back to the defaults of Look, and the public functions read their answer from that
 * row. The big icon also depends on the amount, which is first turned into a grade from 1 to 6 and
 * then into one of three piles.
 */
#include "UISystem/ResourceLooks.h"

#include <algorithm>
#include <array>

#include "Enum/Item.h"

namespace {
using Piles = std::array<std::string_view, 3>;  // one for every two grades

// The default pictures are those of food, and all amounts have grade 1.
struct Look {
  int type = 0;
  std::string_view name{};
  std::string_view smallIcon = "ui_icon_food.png";
  std::string_view mineIcon = "icon_mine_food.png";
  Piles piles{"icon_Food.png", "icon_Food.png", "icon_Food.png"};
  // The default sets only the first limit and leaves the others 0. The search for a grade stops at
  // the first limit, as no amount exceeds it, so the zeros are never compared.
  std::array<int64_t, 5> gradeLimits{INT64_MAX};  // the largest amounts of the grades 1 to 5
};

constexpr Piles SamePicture(std::string_view icon) { return {icon, icon, icon}; }

// A row states only what differs from the defaults: one without piles shows the food picture, and
// one without limits stays at grade 1. Limits must not decrease within a row, since the first one
// that is large enough decides.
constexpr Look kLooks[] = {
    {.type = RES_FOOD,
     .name = "LC_COMMON_Food",
     .piles = {"icon_Food.png", "icon_Food_1.png", "icon_Food_2.png"},
     .gradeLimits = {149999, 1499999, 14999999, 29999999, 59999999}},
    {.type = RES_WOOD,
     .name = "LC_COMMON_Wood",
     .smallIcon = "ui_icon_Wood.png",
     .mineIcon = "icon_mine_wood.png",
     .piles = {"icon_Wood.png", "icon_Wood_1.png", "icon_Wood_2.png"},
     .gradeLimits = {79999, 799999, 7999999, 15999999, 31999999}},
    {.type = RES_IRON,
     .name = "LC_COMMON_Iron",
     .smallIcon = "ui_icon_Iron.png",
     .mineIcon = "icon_mine_iron.png",
     .piles = {"icon_Iron.png", "icon_Iron_1.png", "icon_Iron_2.png"},
     .gradeLimits = {59999, 599999, 5999999, 11999999, 23999999}},
    {.type = RES_COIN,
     .name = "LC_COMMON_Coin",
     .smallIcon = "ui_icon_Coin.png",
     .mineIcon = "icon_mine_gold.png",
     .piles = {"icon_Coin.png", "icon_Coin_1.png", "icon_Coin_2.png"},
     .gradeLimits = {49999, 499999, 4999999, 9999999, 19999999}},
    {.type = RES_DIAMOND,
     .name = "LC_COMMON_Diamond",
     .smallIcon = "ui_icon_diamond.png",
     .piles = {"icon_Dimond_mine.png", "icon_Dimond_mine_1.png", "icon_Dimond_mine_2.png"},
     .gradeLimits = {50, 99, 999, 9999, 99999}},
    {.type = RES_DOMINO,
     .name = "LC_STORE_ITM_Honor",
     .smallIcon = "ui_sign_HonorCoin.png",
     .piles = SamePicture("ui_icon_HonorCoin.png"),
     .gradeLimits = {5000, 9999, 99999, 999999, 999999}},
    {.type = RES_ITEM, .name = "LC_STORE_ITM_Blank"},
    {.type = RES_CREDIT, .name = "LC_STORE_ITM_Blank"},
    {.type = RES_EXP,
     .name = "LC_STORE_ITM_Satisfaction",
     .smallIcon = "ui_icon_exp.png",
     .piles = SamePicture("icon_Research.png"),
     .gradeLimits = {49999, 499999, 4999999, 9999999, 19999999}},
    {.type = RES_POWER, .name = "LC_STORE_ITM_Blank", .smallIcon = "ui_icon_Fight.png"},
    {.type = RES_ACTION,
     .name = "LC_COMMON_Action_Points",
     .smallIcon = "ui_icon_Strength.png",
     .piles = SamePicture("icon_ActionPoint.png"),
     .gradeLimits = {5, 11, 23, 49, 99}},
    {.type = RES_REBEL_POINT, .name = "LC_STORE_ITM_RSS_REBEL_POINT", .smallIcon = "icon_WarSpear.png"},
    {.type = RES_HERO_SKILL_POINT,
     .smallIcon = "ui_icon_Skillpoints.png",
     .piles = SamePicture("ui_icon_big_Skillpoints.png"),
     .gradeLimits = {1, 5, 10, 15, 20}},
    {.type = RES_GOD_BLOOD, .smallIcon = "ui_icon_Blood.png"},
};

const Look& LookOf(int resourceType) {
  // Static, because the function returns a reference to it.
  static constexpr Look kOther;
  const auto found = std::ranges::find(kLooks, resourceType, &Look::type);
  return found == std::end(kLooks) ? kOther : *found;
}
}  // namespace

std::string_view CommUIFunc_GetNameByResType(int resourceType) { return LookOf(resourceType).name; }
std::string_view CommUIFunc_GetSmallIconByResType(int resourceType) { return LookOf(resourceType).smallIcon; }
std::string_view CommUIFunc_GetMineIconByResType(int resourceType) { return LookOf(resourceType).mineIcon; }

std::string_view CommUIFunc_GetBigIconByResType(int resourceType, int64_t amount) {
  // Grades 1 and 2 give pile 0, 3 and 4 pile 1, 5 and 6 pile 2, so the index stays within the
  // array. For example, 2000000 food has grade 3, and (3 - 1) / 2 = 1 selects "icon_Food_1.png".
  return LookOf(resourceType).piles[(CommUIFunc_GetResGradeByAmount(resourceType, amount) - 1) / 2];
}

// The grade is the position of the first limit that the amount doesn't exceed, counted from 1. For
// food, 149999 has grade 1 and 150000 grade 2. Above the last limit the search returns the end, at
// position 5, which gives grade 6: 60000000 food, for example.
int CommUIFunc_GetResGradeByAmount(int resourceType, int64_t amount) {
  const auto& gradeLimits = LookOf(resourceType).gradeLimits;
  const auto enough = std::ranges::find_if(gradeLimits, [=](int64_t bound) { return amount <= bound; });
  return static_cast<int>(enough - gradeLimits.begin()) + 1;
}
