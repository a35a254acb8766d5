/*
 * Answers whether a hero or a skill can be improved, and computes costs and power from the hero's
 * record and the game tables. The checks test one condition after another and return the first
 * that fails as a Growth, so their order decides which reason the player reads. Nothing here
 * changes a hero.
 */
#include "hero/Rules.h"

#include "Enum/Actor.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Numbered.h"
#include "core/Text.h"
#include "hero/AttrInfo.h"
#include "hero/HeroLooks.h"
#include "hero/Skills.h"
#include "host/DataManager.h"
#include "protobuf/hero.pb.h"

using protocol::EquipData;
using protocol::SimpleSkill;
using zgame::DataRow;

namespace {
constexpr Growth kCan{.can = true};

// The entries are in the order of the troop kinds, up to TROOP_CATAPULT. Kind 0 has no entry,
// which is why Hero_PowerAt returns before it looks one up.
constexpr Numbered<Arms, TROOP_CATAPULT> kArms{
    {{HERO_ATTACK, HERO_DEFENCE}, {HERO_SPEED, HERO_DEFENCE}, {HERO_REPUTATION, HERO_LUCKY}, {HERO_LEADERSHIP, HERO_LUCKY}}};
}  // namespace

std::string Growth::why() const {
  // Some refusals have only a code, or nothing at all.
  if (textKey.empty()) return "";
  const std::string text = GetGameTextChar(textKey);
  // This text has no placeholder for the number.
  if (textKey == "LC_HERO_Skill_level_require") return text + " +" + std::to_string(value);
  return GameTextStringReplace(text, value, 1);
}

// A hero can level up if all equipment has a higher level. Equipment can level up until its level is above the hero's.
Growth Hero_Hall_CheckHeroCanLvup(const HeroRecord& hero) {
  const int group = GetGameData(DataFileHeroBase, hero->id()).GetInt("EnhanceGrpID");
  // Group 3 at quality 2 reads row 302. Qualities above kHighestQuality share the row of the
  // highest one.
  const DataRow quality = GetGameData(DataFileHeroEnhance, group * 100 + std::min(hero->quality(), kHighestQuality));
  if (!quality) return {};
  // Tested before the equipment, so a hero at the maximum isn't told to improve equipment in vain.
  if (hero->level() >= quality.GetInt("MaxLvl")) return {.textKey = "LC_HERO_Upgrade_Maxlevel_Des"};
  const auto holdsBack = [&](const EquipData& equip) { return hero->level() >= equip.level(); };
  // A hero of level 10 with equipment of level 10 is refused, and the text asks for level 11. A
  // hero without equipment passes.
  if (std::ranges::any_of(hero->equips(), holdsBack))
    return {.textKey = "LC_HERO_Upgrade_Equiplv", .value = hero->level() + 1};
  return kCan;
}

Growth Hero_Hall_CheckHeroSkillCanLvup(const HeroRecord& hero, const SimpleSkill& skill) {
  const DataRow row = GetGameData(DataFileSkill, skill.skillid());
  // Army skills and unknown skills are refused without a reason.
  if (!row || Skill_IsArmy(row)) return {};
  if (skill.openflag() <= 0)
    return {.code = Refusal_SlotClosed,
            .textKey = "LC_HERO_Skill_level_unlock",
            .value = Hero_Detail_GetSkillOpenLvByPos(skill.skillpos())};
  if (skill.level() >= hero->level())
    return {.code = Refusal_SkillAtHeroLevel, .textKey = "LC_HERO_Skill_level_require", .value = skill.level() + 1};
  // Tested last, so this code means that only the points are missing. The skill page relies on
  // that when it offers to take diamonds.
  if (hero->skillpoint() < Hero_Hall_GetSkillLvupCostPoint()) return {.code = Refusal_SkillPoints};
  return kCan;
}
Growth Hero_Hall_CheckHeroSkillCanLvup(const HeroRecord& hero, int skillID) {
  return Hero_Hall_CheckHeroSkillCanLvup(hero, Hero_GetHeroSkillByID(hero, skillID));
}

// EnhanceCost lists groups of quality, piece and count. With the group 3, 501, 20, quality 3 needs
// 20 pieces. The first group for the quality counts.
int Hero_Hall_GetNeedPiecesNum(int heroID, int quality) {
  for (const auto& [wanted, piece, count] : GetNumbers(GetGameData(DataFileHeroBase, heroID).GetChar("EnhanceCost")))
    if (wanted == quality) return static_cast<int>(count);
  return 0;
}

int Hero_Hall_GetMaxHeroQuality() { return GetConstInt("HERO_MAX_QUALITY"); }
int Hero_Hall_GetMaxSLGLevel() { return GetConstInt("MAX_HERO_RANK_LEVEL"); }
int Hero_Hall_GetMaxAwakenLevel() { return GetConstInt("MAX_HERO_AWAKEN_LEVEL"); }
int Hero_Hall_GetSkillLvupCostPoint() { return GetConstInt("Skill_Point"); }

Arms Hero_ArmsOf(int troopKind) { return kArms[troopKind]; }
// Only the attributes for attack and defense are scaled by the rates, not HERO_HP. With attack 200
// at 150 percent, defense 100 at 50 percent and HERO_HP 10, the sum is 300 + 50 + 10 = 360, and
// the power is 360 * 20 = 7200.
int64_t Hero_PowerAt(const HeroRecord& hero, double attackRate, double defenceRate) {
  const int troopKind = GetGameData(DataFileHeroBase, hero->id()).GetInt("Type");
  if (!troopKind) return 0;
  const Arms arms = Hero_ArmsOf(troopKind);
  const auto value = [&](int attribute) { return Hero_AttrInfo_GetAttrValByIndex(hero, attribute, true); };
  const double attack = value(arms.attack) * attackRate / 100.0;
  const double defence = value(arms.defence) * defenceRate / 100.0;
  return GetIntPartOfNumber((attack + defence + value(HERO_HP)) * 20);
}
