/*
 * Answers the requests that add heroes to a player's role and improve them, and keeps the
 * formations in which they are used. A typical request finds the hero, checks the rules, pays,
 * changes the hero in place and sends him back; nothing may change before the payment has
 * succeeded. Level, quality and equipment feed the attributes, so GrowAttributes has to run after
 * a change to one of them. Training has two steps: Train leaves its changes pending on the hero,
 * and ConfirmTraining applies or drops them. Formations live in the role's records by function and
 * are sent as a whole.
 */
#include "practice/Heroes.h"

#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Hero.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "core/Text.h"
#include "hero/AttrInfo.h"
#include "hero/Rules.h"
#include "hero/Skills.h"
#include "host/DataManager.h"
#include "practice/Bag.h"
#include "practice/Bonuses.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "protobuf/hero2.pb.h"

namespace practice {

std::map<int, protocol::MiscFuncHeroList>& FormationsOf(Role& role) {
  return role.records.Of<std::map<int, protocol::MiscFuncHeroList>>("heroFunctions");
}

// Puts the hero on the lowest free place of the campaign formation, or returns false if all five
// are taken. With places 0, 1 and 3 in use, he gets place 2. It doesn't check whether he is
// already in the formation, so call it only for a hero who has just joined.
bool JoinCampaign(Role& role, int hero) {
  constexpr int kPlaces = 5;
  // The first access creates an empty formation, which is why its function has to be set here.
  protocol::MiscFuncHeroList& formation = FormationsOf(role)[HERO_PVE_FORMATION];
  formation.set_func(HERO_PVE_FORMATION);
  for (int place = 0; place < kPlaces; ++place) {
    if (std::ranges::count(formation.posherolist(), place, &protocol::PosHero::pos)) continue;
    protocol::PosHero& entry = *formation.add_posherolist();
    entry.set_heroid(hero);
    entry.set_pos(place);
    return true;
  }
  return false;
}

void SendFormations(Session& session) {
  protocol::SyncHeroMiscFunc functions;
  for (const auto& [id, function] : FormationsOf(*session.role)) *functions.add_list() = function;
  session.Send(SYNC_HERO_MISCFUNC, functions);
}

namespace {
using protocol::BaseHero;

constexpr int kSkillPoint = 1;  // per level

// A resource or item that a request costs.
struct Cost {
  // An ID of 0 means that no cost has been chosen; Train relies on this to detect an unknown type.
  int kind = USE_ITEM, id = 0;
  int64_t count = 0;
};
// Checks all costs before it takes the first one, so a refused request costs nothing. On failure
// it has already answered the request, and the caller only has to return.
bool Pay(Session& session, int request, const std::vector<Cost>& costs) {
  Role& role = *session.role;
  for (const Cost& cost : costs) {
    const int64_t owned = cost.kind == USE_RES ? role.Amount(cost.id) : role.ItemAmount(cost.id);
    if (owned >= cost.count) continue;
    const bool diamonds = cost.kind == USE_RES && cost.id == RES_DIAMOND;
    // Missing diamonds have an error code of their own and are reported without a text.
    session.Acknowledge(request, diamonds ? ErrorCode::DIAMOND_LIMIT : ErrorCode::ITEM_CNT_ERR,
                        diamonds ? "" : "You don't have everything that this needs.");
    return false;
  }
  for (const Cost& cost : costs) {
    // Payment is a gift of a negative amount.
    cost.kind == USE_RES ? GiveResource(session, cost.id, -cost.count) : GiveItem(session, cost.id, -cost.count);
  }
  return true;
}

zgame::DataRow EquipmentOf(const protocol::EquipData& equip) {
  // The row number joins piece and level: piece 3 at level 12 is row 3012. Levels have to stay
  // below 1000, or they would run into the rows of the next piece.
  return GetGameData(DataFileEquip, equip.id() * 1000 + equip.level());
}

int FragmentsOf(int hero) { return GetGameData(DataFileHeroBase, hero).GetInt("PiecesID"); }

// Returns the player's hero. If he doesn't have this hero, refuses the request and returns null.
BaseHero* FindHero(Session& session, int request, int id) {
  BaseHero* hero = session.role->Hero(id);
  if (!hero) session.Refuse(request, "This hero is not yours.");
  return hero;
}
// Returns true if the request has been refused and answered, so that the caller must stop. The
// reason is only built in that case.
bool Refused(Session& session, int request, const Growth& growth) {
  if (!growth.can) session.Refuse(request, growth.why());
  return !growth.can;
}

// Opens the skills for the hero's level. Returns the ID of the last one that it has opened, or 0.
int OpenSkills(BaseHero& hero) {
  int opened = 0;
  for (protocol::SimpleSkill& skill : *hero.mutable_skills()) {
    // Skills that are already open are skipped, so the returned ID names only a newly opened one,
    // and calling this again does no harm.
    if (skill.openflag() || hero.level() < Hero_Detail_GetSkillOpenLvByPos(skill.skillpos())) continue;
    skill.set_openflag(1);
    opened = skill.skillid();
  }
  return opened;
}
// Calculates the attributes from the hero's level, quality and equipment.
void GrowAttributes(BaseHero& hero) {
  // Starts from scratch each time, so repeated calls don't add up. At level 10 and quality 2, the
  // first attribute gets 15 + 0 + 10 + 10 = 35 and the third 37. Training points aren't part of
  // this sum.
  for (int i = 0; i < hero.properties_size(); ++i)
    hero.mutable_properties(i)->set_value(15 + i + hero.level() + 5 * hero.quality());
  // Equipment comes second because the loop above overwrites the values.
  for (const protocol::EquipData& equip : hero.equips())
    for (const ItemCount& gain : GetItemList(EquipmentOf(equip).GetChar("Attribute")))
      for (protocol::BaseHeroProperty& attribute : *hero.mutable_properties())
        if (attribute.property() == gain.id) attribute.set_value(attribute.value() + static_cast<int>(gain.count));
}

// Returns the bonus that the hero's page shows. Each point of an attribute adds 0.01 %, for one kind of soldiers or for all.
double HeroBonus(const Role& role, int id, int attribute) {
  constexpr double kWhole = 10'000;
  // Role::Hero can't be called on a const role, hence the separate search. A hero whom the player
  // doesn't have gives no bonus.
  const auto hero = std::ranges::find(role.heroes.list(), id, &BaseHero::id);
  if (hero == role.heroes.list().end()) return 0;
  const auto valueOf = [&](int property) { return Hero_AttrInfo_GetAttrValByIndex(*hero, property, true) / kWhole; };
  if (attribute == kTroopHealth) return valueOf(HERO_HP);
  // Relies on the attack attributes having the same order as the kinds of soldiers, starting with
  // the infantry. Attributes outside that range give 0.
  const int troopKind = attribute - kInfantryAttack + TROOP_INFANTRY;
  if (troopKind < TROOP_INFANTRY || troopKind > TROOP_CATAPULT) return 0;
  const Arms arms = Hero_ArmsOf(troopKind);
  return valueOf(arms.attack) + valueOf(arms.defence);
}

void RaiseLevel(Session& session, const protocol::SingleInt32& request) {
  BaseHero* hero = FindHero(session, UPGRADE_HERO_LEVEL_REQ, request.id());
  // The null check has to come first, because the second condition dereferences the hero.
  if (!hero || Refused(session, UPGRADE_HERO_LEVEL_REQ, Hero_Hall_CheckHeroCanLvup(*hero))) return;
  hero->set_level(hero->level() + 1);
  hero->set_skillpoint(hero->skillpoint() + kSkillPoint);
  // Attributes and skills both depend on the level, so it is raised before either is updated.
  GrowAttributes(*hero);
  protocol::UpgradHeroLevelAck answer;
  answer.set_newskillid(OpenSkills(*hero));
  *answer.mutable_hero() = *hero;
  session.Send(UPGRADE_HERO_LEVEL_ACK, answer);
}

void RaiseEquipment(Session& session, const protocol::UpgradeEquipLevelReq& request) {
  BaseHero* hero = FindHero(session, UPGRADE_EQUIP_LEVEL_REQ, request.heroid());
  if (!hero) return;
  for (protocol::EquipData& equip : *hero->mutable_equips()) {
    if (equip.pos() != request.equippos()) continue;
    // A piece can get one level ahead of its hero, but no further: with a hero at level 10, a
    // piece at level 10 may rise to 11, and then has to wait. The break leads to the refusal below
    // the loop.
    if (equip.level() > hero->level()) break;
    std::vector<Cost> costs;
    // Each cost is a group of three numbers: kind, ID and count. They come from the row of the
    // current level, so they must be read before the level rises.
    for (const auto& [kind, id, count] : GetNumbers(EquipmentOf(equip).GetChar("LevelupCost")))
      costs.push_back({static_cast<int>(kind), static_cast<int>(id), count});
    if (!Pay(session, UPGRADE_EQUIP_LEVEL_REQ, costs)) return;
    equip.set_level(equip.level() + 1);
    GrowAttributes(*hero);
    // The answer below contains only the piece, so the hero is sent separately for his new
    // attributes.
    session.Send(SYNC_HERO_INFO, *hero);
    protocol::EquipDataNtf answer;
    answer.set_heroid(hero->id());
    *answer.mutable_equip() = equip;
    return session.Send(UPGRADE_EQUIP_LEVEL_ACK, answer);
  }
  session.Refuse(UPGRADE_EQUIP_LEVEL_REQ, "Level up the hero first.");
}

// Uses scrolls of valour. Each gives a skill point to the hero who has the fewest.
void GiveSkillPoints(Session& session, const zgame::DataRow&, int count) {
  auto& heroes = *session.role->heroes.mutable_list();
  // The minimum is searched again for each scroll, which spreads the points. Three scrolls turn 3,
  // 3, 5 into 5, 4, 5, since the first hero wins a tie. Without heroes there is no minimum to
  // dereference, so the loop must not start.
  for (; count > 0 && !heroes.empty(); --count) {
    BaseHero& hero = *std::ranges::min_element(heroes, {}, &BaseHero::skillpoint);
    hero.set_skillpoint(hero.skillpoint() + 1);
    session.Send(SYNC_HERO_INFO, hero);
  }
}

void RaiseSkill(Session& session, const protocol::UpgradeSkillLevelReq& request) {
  BaseHero* hero = FindHero(session, UPGRADE_SKILL_LEVEL_REQ, request.heroid());
  if (!hero) return;
  const Growth growth = Hero_Hall_CheckHeroSkillCanLvup(*hero, request.skillid());
  // If only skill points are missing, diamonds pay for the level instead and the hero's points
  // stay as they are. Any other obstacle refuses the request.
  if (growth.code == Refusal_SkillPoints) {
    if (!Pay(session, UPGRADE_SKILL_LEVEL_REQ, {{USE_RES, RES_DIAMOND, GetConstInt("Skill_Update_Const")}})) return;
  } else {
    if (Refused(session, UPGRADE_SKILL_LEVEL_REQ, growth)) return;
    hero->set_skillpoint(hero->skillpoint() - Hero_Hall_GetSkillLvupCostPoint());
  }
  protocol::SkillDataNtf answer;
  answer.set_heroid(hero->id());
  for (protocol::SimpleSkill& skill : *hero->mutable_skills()) {
    if (skill.skillid() != request.skillid()) continue;
    skill.set_level(skill.level() + 1);
    *answer.mutable_skilldata() = skill;
  }
  session.Send(SYNC_HERO_INFO, *hero);  // also sends the remaining skill points
  session.Send(UPGRADE_SKILL_LEVEL_ACK, answer);
}

// Raises the quality by one. Beyond the highest quality, this awakens the hero.
void RaiseQuality(Session& session, const protocol::SingleInt32& request) {
  BaseHero* hero = FindHero(session, UPGRADE_HERO_QUALITY_REQ, request.id());
  if (!hero) return;
  const int quality = hero->quality() + 1;
  // Quality and awakening share one scale, so the limit is the sum of both maximums.
  if (quality > Hero_Hall_GetMaxHeroQuality() + Hero_Hall_GetMaxAwakenLevel())
    return session.Refuse(UPGRADE_HERO_QUALITY_REQ, "This hero can rise no further.");
  // The price is that of the quality to be reached, paid in fragments of this same hero.
  if (!Pay(session, UPGRADE_HERO_QUALITY_REQ,
           {{USE_ITEM, FragmentsOf(hero->id()), Hero_Hall_GetNeedPiecesNum(hero->id(), quality)}}))
    return;
  hero->set_quality(quality);
  GrowAttributes(*hero);
  protocol::UpgradHeroQulityAck answer;
  *answer.mutable_hero() = *hero;
  session.Send(UPGRADE_HERO_QUALITY_ACK, answer);
}

void RaiseRank(Session& session, const protocol::SingleInt32& request) {
  BaseHero* hero = FindHero(session, UPGRADE_HERO_RANK_LEVEL_REQ, request.id());
  if (!hero) return;
  std::vector<Cost> costs;
  for (const ItemCount& cost : GetItemList(GetGameData(DataFileHeroRank, hero->advlevel()).GetChar("Cost")))
    costs.push_back({USE_ITEM, cost.id, cost.count});
  // A rank without a cost in the table counts as the end of the ladder. Without this check, Pay
  // would accept the empty list and the rise would be free.
  if (costs.empty() || hero->advlevel() >= Hero_Hall_GetMaxSLGLevel())
    return session.Refuse(UPGRADE_HERO_RANK_LEVEL_REQ, "This is the highest rank.");
  if (!Pay(session, UPGRADE_HERO_RANK_LEVEL_REQ, costs)) return;
  // GrowAttributes isn't needed here, because it doesn't use the rank.
  hero->set_advlevel(hero->advlevel() + 1);
  session.Send(UPGRADE_HERO_RANK_LEVEL_ACK, *hero);
}

void Compose(Session& session, const protocol::CompHeroReq& request) {
  const int piece = FragmentsOf(request.heroid());
  // A hero for whom the table names no fragments can't be composed either, and gets the same
  // refusal.
  if (!piece || session.role->Hero(request.heroid())) return session.Refuse(COMP_HERO_REQ, "This hero is already yours.");
  if (!Pay(session, COMP_HERO_REQ, {{USE_ITEM, piece, GetConstInt("Hero_Comp_Cost")}})) return;
  session.Send(COMP_HERO_ACK, session.role->AddHero(request.heroid(), 1, 1));
  // The formations follow the hero, so that they don't mention him before he has been sent. If all
  // places are taken, nothing has changed and they aren't sent.
  if (JoinCampaign(*session.role, request.heroid())) SendFormations(session);
}

// Each training raises one attribute and may lower another one. The changes count only when the player confirms them.
void Train(Session& session, const protocol::HeroTrainReq& request) {
  BaseHero* hero = FindHero(session, HERO_TRAIN_REQ, request.heroid());
  if (!hero) return;
  const zgame::DataRow row = GetGameData(DataFileHeroBase, hero->id());
  Cost cost;
  switch (request.type()) {
    case NORMAL_HERO_TRAIN_1:
      // Only this type uses an item that depends on the hero; the others take theirs from the
      // constants or cost diamonds.
      cost = {USE_ITEM, row.GetInt("Hero_TrainingItem"), GetConstInt("Hero_Training_FirstUse")};
      break;
    case NORMAL_HERO_TRAIN_2:
      cost = {USE_ITEM, GetConstInt("Hero_Training_Item"), GetConstInt("Hero_Training_ItemNum")};
      break;
    case SPECIAL_HERO_TRAIN_1:
      cost = {USE_ITEM, GetConstInt("Hero_AdvTraining_Item"), GetConstInt("Hero_AdvTraining_ItemNum")};
      break;
    case SPECIAL_HERO_TRAIN_2: cost = {USE_RES, RES_DIAMOND, GetConstInt("Hero_AdvTraining_Diamond")}; break;
  }
  // Refuses unknown types, whose cost ID is still 0, and a new training while the last one is
  // pending. The count must be from 1 to 10, because zero or a negative number would make the
  // training free or even pay the player.
  if (!cost.id || request.cnt() < 1 || request.cnt() > 10 || hero->tmptrainproperties_size())
    return session.Refuse(HERO_TRAIN_REQ, "Save or cancel the last training first.");
  cost.count *= request.cnt();
  if (!Pay(session, HERO_TRAIN_REQ, {cost})) return;

  // Relies on the special types having higher numbers than the normal ones.
  const bool special = request.type() >= SPECIAL_HERO_TRAIN_1;
  // The counter is shared by all heroes of the player, so the attribute changes from one training
  // to the next. Hero 10 in training 5 gets 1 + 15 % 8 = 8 raised, and the lowered one wraps
  // around to 1. The two are always different.
  const int up = 1 + (hero->id() + ++session.role->records.Of<int>("trainings")) % 8, down = 1 + up % 8;
  hero->set_lasttraintype(request.type());
  // This refers to the hero's own pending list, so each change below is stored at once and waits
  // there for the confirmation.
  auto& changes = *hero->mutable_tmptrainproperties();
  const auto change = [&](int attribute, int value) {
    protocol::BaseHeroProperty& entry = *changes.Add();
    entry.set_property(attribute);
    entry.set_value(value);
  };
  // A request for several trainings raises one attribute by the whole amount: three normal ones
  // add 18, three special ones 27.
  change(up, (special ? 9 : 6) * request.cnt());
  // The loss is at most 2 per training and never more than the attribute has gained by training.
  // With 5 trained points, two trainings take 4 and three take 5. An attribute without trained
  // points isn't lowered.
  for (const auto& trained : hero->trainproperties())
    if (trained.property() == down && trained.value() > 0) change(down, -std::min(trained.value(), 2 * request.cnt()));
  protocol::HeroTrainAck answer;
  answer.set_heroid(hero->id());
  *answer.mutable_list() = changes;
  answer.set_lasttraintype(request.type());
  session.Send(HERO_TRAIN_ACK, answer);
}

void ConfirmTraining(Session& session, const protocol::HeroTrainConfirm& request) {
  BaseHero* hero = FindHero(session, HERO_TRAIN_CONFIRM_REQ, request.heroid());
  if (!hero) return;
  const int most = GetConstInt("Max_Hero_Training_Point");
  for (const auto& change : hero->tmptrainproperties()) {
    // Only type 1 applies the changes; any other type discards them.
    if (request.optype() != 1) break;
    for (protocol::BaseHeroProperty& trained : *hero->mutable_trainproperties())
      if (trained.property() == change.property()) trained.set_value(std::clamp(trained.value() + change.value(), 0, most));
  }
  // Has to happen in both cases, because Train refuses as long as changes are pending. It also
  // comes before the copy into the answer, so that the hero is sent without them.
  hero->clear_tmptrainproperties();
  protocol::HeroTrainConfirmAck answer;
  *answer.mutable_hero() = *hero;
  answer.set_optype(request.optype());
  session.Send(HERO_TRAIN_CONFIRM_ACK, answer);
}

void SendHeroes(Session& session) {
  // Recalculates the saved attributes at login, so that they match the current formula and
  // equipment table.
  for (BaseHero& hero : *session.role->heroes.mutable_list()) GrowAttributes(hero);
  session.Send(SYNC_HERO_LIST, session.role->heroes);
  SendFormations(session);
}

// A formation arrives as a list of heroes in their order, or as heroes with their positions.
void SetFormation(Session& session, const protocol::MiscFuncHeroList& request) {
  protocol::MiscFuncHeroList function = request;
  if (function.posherolist().empty()) {
    for (const int hero : request.herolist()) {
      protocol::PosHero& entry = *function.add_posherolist();
      // The entry has already been added, so the size minus one is its index: the first hero gets
      // position 0.
      entry.set_pos(function.posherolist_size() - 1);
      entry.set_heroid(hero);
    }
  }
  // Only the form with positions is stored, since JoinCampaign looks for free places in it.
  function.clear_herolist();
  // All heroes are checked before anything is stored, so one hero whom the player doesn't have
  // leaves the old formation untouched.
  for (const protocol::PosHero& entry : function.posherolist())
    if (!FindHero(session, SET_HERO_MISCFUNC_REQ, entry.heroid())) return;
  FormationsOf(*session.role)[request.func()] = function;
  SendFormations(session);
  protocol::MiscFuncAck answer;
  answer.set_func(request.func());
  session.Send(SET_HERO_MISCFUNC_ACK, answer);
}
}  // namespace

// The pointer leads into the role's own list, so changes made through it are changes to the role.
BaseHero* Role::Hero(int id) {
  for (BaseHero& hero : *heroes.mutable_list())
    if (hero.id() == id) return &hero;
  return nullptr;
}

// Doesn't look for an existing hero with this ID, so the caller has to, as Compose does. With a
// duplicate, Role::Hero would only find the first.
const BaseHero& Role::AddHero(int id, int level, int quality) {
  // The last four are for army battles.
  constexpr int kSkills[] = {201, 202, 203, 204, 205, 206, 207, 208, 101, 102, 103, 104};
  BaseHero& hero = *heroes.add_list();
  hero.set_id(id);
  hero.set_status(HERO_IN_CITY);
  hero.set_level(level);
  hero.set_quality(quality);
  hero.set_skillpoint(3);
  // The equipment starts at the hero's level, and the ID of each piece equals its position.
  for (int place = 1; place <= 6; ++place) {
    protocol::EquipData& equip = *hero.add_equips();
    equip.set_id(place);
    equip.set_pos(place);
    equip.set_level(level);
  }
  for (const int skill : kSkills) {
    protocol::SimpleSkill& entry = *hero.add_skills();
    entry.set_skillid(skill);
    // Positions count from 1, as the new entry is already included: skill 201 gets 1 and skill 104
    // gets 12. OpenSkills derives the required level from them.
    entry.set_skillpos(hero.skills_size());
    entry.set_level(1);
  }
  // Both lists need an entry for each attribute from the start, because equipment and training
  // only change entries that exist and add none.
  for (int attribute = HERO_LEADERSHIP; attribute <= HERO_REPUTATION; ++attribute) {
    hero.add_properties()->set_property(attribute);
    hero.add_trainproperties()->set_property(attribute);
  }
  // These two come last, since they work on the level, skills, equipment and attribute entries set
  // above.
  OpenSkills(hero);
  GrowAttributes(hero);
  return hero;
}

ANSWERS(Heroes) {
  constexpr int kValour = 40;
  Item_On(kValour, &GiveSkillPoints);
  HeroBonus_On(&HeroBonus);
  answers.atLogin.push_back(&SendHeroes);
  answers.Add(UPGRADE_HERO_LEVEL_REQ, &RaiseLevel);
  answers.Add(UPGRADE_EQUIP_LEVEL_REQ, &RaiseEquipment);
  answers.Add(UPGRADE_SKILL_LEVEL_REQ, &RaiseSkill);
  answers.Add(UPGRADE_HERO_QUALITY_REQ, &RaiseQuality);
  answers.Add(UPGRADE_HERO_RANK_LEVEL_REQ, &RaiseRank);
  answers.Add(COMP_HERO_REQ, &Compose);
  answers.Add(HERO_TRAIN_REQ, &Train);
  answers.Add(HERO_TRAIN_CONFIRM_REQ, &ConfirmTraining);
  answers.Add(SET_HERO_MISCFUNC_REQ, &SetFormation);
}

}  // namespace practice
