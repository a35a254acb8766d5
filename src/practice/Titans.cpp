/*
 * Keeps each player's titans in the role's records and handles their growth, bonds and repair. A
 * request handler looks a titan up with Find, changes it in place and sends it back. Handlers that
 * raise a titan also refresh its stored power, because TitanAtArms compares that number to choose
 * the titan that fights. TitanBonus turns stars, bonds and the chosen titan's level into bonuses.
 * A repair is a start and end time within the titan: StartRepair sets it, ShortenRepair moves the
 * end, and EndRepair looks at it in each frame.
 */
#include "practice/Titans.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Hero.h"
#include "Enum/Progress.h"
#include "Enum/Titan.h"
#include "Titan/Growth.h"
#include "Titan/Roster.h"
#include "UISystem/ResourceLooks.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "practice/Bonuses.h"
#include "practice/Purse.h"
#include "practice/Queues.h"
#include "practice/Session.h"
#include "protobuf/titan3.pb.h"

// The titans of a player: how they level up, gain stars and are repaired.
namespace practice {
namespace {
using protocol::BaseTitanInfo;
using zgame::DataRow;

constexpr int kRepaired = 1;  // type of update: the titan's repair has changed

// The role may be const or not, and the returned list follows it, so the same function serves
// readers such as TitanBonus and functions that change titans.
auto& TitansOf(auto& role) { return role.records.template Of<protocol::ProTitanList>("titans"); }

DataRow RowOf(int titan) { return GetGameData(DataFileTitanBase, titan); }
// The key is the level together with the titan's Type, so titans of the same Type share one table
// of levels.
DataRow LevelRow(const BaseTitanInfo& titan, int level) {
  return GetGameData(DataFileTitanLevelEXP, level, RowOf(titan.id()).GetInt("Type"));
}
int MostStamina(const BaseTitanInfo& titan) { return LevelRow(titan, titan.level()).GetInt("Maxstamina"); }
Titan AsTitan(const BaseTitanInfo& titan) { return {Held(titan), RowOf(titan.id()), true}; }

// Each titan has two bonds, each with two other titans. A bond's level is the lowest number of stars among the three.
constexpr int kBonds = 2, kBondMembers = 3, kBondLevels = 6;
// Place 0 is the titan itself. The IDs run in a circle from 1 to 10, and the bond's number is the
// step: for titan 9, bond 1 has 9, 10 and 1, and bond 2 has 9, 1 and 3.
int BondMember(int titan, int bond, int place) { return (titan - 1 + place * bond) % 10 + 1; }
int BondPercent(int bond, int level) { return level * bond; }  // bonus for the attack of infantry
// Starts from the highest level, which caps the result, and lowers it to the stars of the weakest
// member. A member that the player doesn't have counts as 0 stars, so an incomplete bond has level
// 0 and gives no bonus.
int BondLevel(const Role& role, int titan, int bond) {
  int stars = kBondLevels;
  for (int place = 0; place < kBondMembers; ++place) {
    const auto& titans = TitansOf(role).list();
    const auto member = std::ranges::find(titans, BondMember(titan, bond, place), &BaseTitanInfo::id);
    stars = std::min(stars, member == titans.end() ? 0 : member->starlv());
  }
  return stars;
}

// The stars and bonds of all titans give bonuses. The titan that fights adds its own attributes.
double TitanBonus(const Role& role, int attribute) {
  double bonus = 0;
  for (const BaseTitanInfo& titan : TitansOf(role).list()) {
    // The row depends on the number of stars, so a new star replaces the earlier bonus instead of
    // adding to it.
    bonus += BonusIn(GetGameData(DataFileTitanStarBuff, titan.id(), titan.starlv()).GetChar("Star_Buff"), attribute);
    // Bonds only raise the attack of infantry, so other attributes skip the search for members.
    // With titans 1, 2 and 3 at 4, 5 and 2 stars, bond 1 of titan 1 has level 2 and adds 2 / 100 =
    // 0.02.
    for (int bond = 1; attribute == kInfantryAttack && bond <= kBonds; ++bond)
      bonus += BondPercent(bond, BondLevel(role, titan.id(), bond)) / 100.0;
    // From here on only the titan that fights counts. If none can fight, TitanAtArms returns 0 and
    // the bonus consists of stars and bonds alone.
    if (titan.id() != TitanAtArms(role)) continue;
    const DataRow level = LevelRow(titan, titan.level());
    if (attribute == kTitanAttack) bonus += level.GetInt("Attack");
    if (attribute == kTitanDefence) bonus += level.GetInt("Defense");
    if (attribute == kTitanHealth) bonus += level.GetInt("Hp");
  }
  return bonus;
}

// The pointer leads into the player's records, so a change made through it is kept. It is null if
// the player doesn't have the titan.
BaseTitanInfo* Find(Session& session, int titan) {
  auto& titans = *TitansOf(*session.role).mutable_list();
  const auto found = std::ranges::find(titans, titan, &BaseTitanInfo::id);
  return found == titans.end() ? nullptr : &*found;
}

// The new power is stored in the records, but the type of update is set on a copy, so it goes out
// with this message alone and doesn't show up in later lists.
void SendTitan(Session& session, BaseTitanInfo& titan, int update = 0) {
  titan.set_power(Titan_CalculatePower(titan));
  BaseTitanInfo told = titan;
  told.set_updatetype(update);
  session.Send(TITAN_INFO_NTF, told);
}
void SendTitans(Session& session) {
  protocol::ProTitanList& titans = TitansOf(*session.role);
  for (BaseTitanInfo& titan : *titans.mutable_list()) titan.set_power(Titan_CalculatePower(titan));
  session.Send(TITAN_LIST_NTF, titans);
}

// Appends without looking for a titan with the same ID. WakeTitan and AddStar call it only after
// Find has returned null.
BaseTitanInfo& Add(Role& role, int id, int level, int stars) {
  BaseTitanInfo& titan = *TitansOf(role).add_list();
  titan.set_id(id);
  titan.set_level(level);
  titan.set_starlv(stars);
  titan.set_status(HERO_IN_CITY);
  // Needs the ID and the level set above, because the row with the highest stamina is found by
  // them. A new titan starts undamaged.
  titan.set_curstamina(MostStamina(titan));
  // The column holds skill IDs separated by '#': "11#12" would give skills 11 and 12, both at
  // level 1.
  for (const std::string& skill : Split(RowOf(id).GetChar("Titan_Skill"), '#')) {
    protocol::TitanSkillInfo& entry = *titan.add_skill();
    entry.set_skillid(ToInt(skill));
    entry.set_skilllv(1);
  }
  constexpr int kFirstExchange = 101;
  titan.set_canexchangepiece(true);
  // Titan 1 gets 101, titan 5 gets 105.
  titan.set_piecesexchangeid(kFirstExchange - 1 + id);
  titan.set_power(Titan_CalculatePower(titan));
  return titan;
}

// Gives a titan in each state: one that needs levels, one with all its stars, a damaged one, a broken one, and one in
// repair.
void GiveGrownTitans(Session& session) {
  Role& role = *session.role;
  Add(role, 2, 25, 4);
  Add(role, 5, 40, 5);
  BaseTitanInfo& damaged = Add(role, 3, 18, 2);
  damaged.set_curstamina(damaged.curstamina() / 2);
  BaseTitanInfo& broken = Add(role, 4, 12, 2);
  broken.set_curstamina(0);
  broken.set_brokenstatus(1);
  // This repair begins without a payment, so PaidForRepair has no entry for it. StopRepair works
  // out the refund itself in that case.
  BaseTitanInfo& repaired = Add(role, 7, 10, 1);
  repaired.set_curstamina(30);
  repaired.mutable_prog()->set_progstart(zgame::DeviceTime());
  // The times are in milliseconds, so this repair takes 30 minutes.
  repaired.mutable_prog()->set_progend(zgame::DeviceTime() + 1'800'000);
  for (const auto& [item, count] : {std::pair{5106, 25},
                                    {5102, 150},
                                    {5105, 40},
                                    {5108, 7},
                                    {4511, 300},
                                    {4512, 120},
                                    {4500, 40},
                                    {4501, 12},
                                    {4502, 3}})
    GiveItem(session, item, count);
}

void SendAtLogin(Session& session) {
  // Sets the mark and reads its old value in one step. The mark is set at the first login whatever
  // the world's beginning is, so the grown titans can't be given at a later login.
  const bool hasThem = std::exchange(session.role->records.Of<bool>("titansGreeted"), true);
  if (!hasThem && session.practice.world.beginning == Beginning::Grown) GiveGrownTitans(session);
  SendTitans(session);
}

// ---- Levels and stars

void AddExperience(BaseTitanInfo& titan, int64_t experience) {
  titan.set_exp(titan.exp() + experience);
  while (titan.level() < Titan_MostLevel(AsTitan(titan))) {
    const DataRow next = LevelRow(titan, titan.level() + 1);
    if (!next || titan.exp() < next.GetInt64("NeedExp")) return;
    // Measured before the level changes, because MostStamina depends on the level. The damage
    // stays the same in points: 40 of 100 becomes 60 of 120, so levelling up is no full repair.
    const int missing = MostStamina(titan) - titan.curstamina();
    titan.set_exp(titan.exp() - next.GetInt64("NeedExp"));
    titan.set_level(titan.level() + 1);
    titan.set_curstamina(MostStamina(titan) - missing);
  }
  // Reached only at the highest level, where surplus experience is dropped.
  titan.set_exp(0);
}

// Uses either one kind of item in the requested number or, with auto, the items of m_ExpItemList
// in their order until the next level is reached.
void LevelUp(Session& session, const protocol::TitanLevelReq& request) {
  BaseTitanInfo* titan = Find(session, request.id());
  if (!titan || titan->level() >= Titan_MostLevel(AsTitan(*titan)))
    return session.Refuse(TITAN_LEVEL_REQ, "This titan can't level up now.");
  // This is what is missing to the next level only. A requested number of items may bring more,
  // and AddExperience then raises several levels.
  int64_t need = LevelRow(*titan, titan->level() + 1).GetInt64("NeedExp") - titan->exp(), gained = 0;
  const std::vector<int> one{request.itemid()}, all(std::begin(m_ExpItemList), std::end(m_ExpItemList));
  for (const int item : request.auto_() ? all : one) {
    const int brings = GetGameData(DataFileItem, item).GetInt("INT_OpValue");
    const int held = session.role->ItemAmount(item);
    // Skips items that bring no experience, which also keeps the division below from dividing by
    // zero, items that the player lacks, and the rest of the list once there is enough.
    if (brings <= 0 || held <= 0 || need <= gained) continue;
    // Rounds up, so that the last item completes the level: with 250 missing and 100 per item,
    // (250 + 99) / 100 = 3 are used. A requested number is raised to at least 1 and limited to
    // what is held.
    const int used = request.auto_() ? static_cast<int>(std::min<int64_t>(held, (need - gained + brings - 1) / brings))
                                     : std::min(held, std::max(request.cnt(), 1));
    GiveItem(session, item, -used);
    gained += int64_t{brings} * used;
  }
  if (!gained)
    return session.Acknowledge(TITAN_LEVEL_REQ, ErrorCode::ITEM_CNT_ERR, "You have nothing that gives a titan experience.");
  AddExperience(*titan, gained);
  titan->set_power(Titan_CalculatePower(*titan));
  session.Send(TITAN_LEVEL_ACK, *titan);
}

// Adds a star, or composes the titan with its first star.
void AddStar(Session& session, const protocol::SingleInt32& request) {
  BaseTitanInfo* titan = Find(session, request.id());
  const DataRow row = RowOf(request.id());
  // For a titan that the player doesn't have yet, the table row alone is enough to ask for the
  // price of the first star.
  const Titan now = titan ? AsTitan(*titan) : Titan{.row = row};
  // An ID without a table row is refused here too, before anything is paid or added.
  if (!row || (titan && titan->starlv() >= Titan_MostStars(now)))
    return session.Refuse(TITAN_STAR_LEVEL_REQ, "This titan has all its stars.");
  const auto [pieces, extra] = Titan_CostOfStar(now, titan ? titan->starlv() + 1 : 1);
  // The titan changes only after the payment has succeeded.
  if (!PayItems(session, TITAN_STAR_LEVEL_REQ, {pieces, extra})) return;
  if (titan) titan->set_starlv(titan->starlv() + 1);
  BaseTitanInfo& raised = titan ? *titan : Add(*session.role, request.id(), 1, 1);
  raised.set_power(Titan_CalculatePower(raised));
  session.Send(TITAN_STAR_LEVEL_ACK, raised);
}

void RaiseSkill(Session& session, const protocol::TitanSkillLevelReq& request) {
  BaseTitanInfo* titan = Find(session, request.id());
  if (!titan) return session.Refuse(TITAN_SKILL_LV_REQ, "This titan isn't yours.");
  auto& skills = *titan->mutable_skill();
  const auto skill = std::ranges::find(skills, request.skillid(), &protocol::TitanSkillInfo::skillid);
  if (skill == skills.end()) return session.Refuse(TITAN_SKILL_LV_REQ, "This titan doesn't have that skill.");
  // The row of the next skill level holds both the titan level it requires and its price. No such
  // row means that the skill can't rise further, which gets the same refusal.
  const DataRow next = GetGameData(DataFileTitanskillAdvance, skill->skillid(), skill->skilllv() + 1);
  if (!next || titan->level() < next.GetInt("PreTitanLv"))
    return session.Refuse(TITAN_SKILL_LV_REQ, "The titan needs a higher level for that.");
  if (!PayItems(session, TITAN_SKILL_LV_REQ, {{next.GetInt("UpgradeItem"), next.GetInt("UpgradeCost")}})) return;
  skill->set_skilllv(skill->skilllv() + 1);
  titan->set_power(Titan_CalculatePower(*titan));
  session.Send(TITAN_SKILL_LV_ACK, *titan);
}

// ---- Attributes and bonds

void SendProperties(Session& session, const protocol::SingleInt32& request) {
  const BaseTitanInfo* titan = Find(session, request.id());
  if (!titan) return session.Refuse(TITAN_PROP_REQ, "This titan isn't yours.");
  // The values come from the titan's level alone. They are the same columns that TitanBonus adds
  // for the titan that fights.
  const DataRow level = LevelRow(*titan, titan->level());
  protocol::TitanProp properties;
  properties.set_titanatk(level.GetInt("Attack"));
  properties.set_titandef(level.GetInt("Defense"));
  properties.set_titanhp(level.GetInt("Hp"));
  session.Send(TITAN_PROP_ACK, properties);
}

// The player needn't have the titan: each member is marked as owned or not, and the bond has level
// 0 while one is missing.
void SendBonds(Session& session, const protocol::HeroIdInfo& request) {
  protocol::HeroBondInfo answer;
  for (int bond = 1; bond <= kBonds; ++bond) {
    protocol::Bond& told = *answer.add_bondlist();
    told.set_bondid(bond);
    for (int place = 0; place < kBondMembers; ++place) {
      const int id = BondMember(request.heroid(), bond, place);
      protocol::BondHero& member = *told.add_herolist();
      member.set_heroid(id);
      member.set_own(HasTitan(session, id));
      member.set_quality(RowOf(id).GetInt("Type"));
    }
    told.set_level(BondLevel(*session.role, request.heroid(), bond));
    told.set_isactivation(true);
    // Lists the bonus of each level, not only of the current one. For bond 2 the values go from 2
    // to 12. They come from BondPercent, as in TitanBonus, so what is shown agrees with what is
    // applied.
    for (int level = 1; level <= kBondLevels; ++level) {
      protocol::LevelBuff& buffs = *told.add_levelbufflist();
      buffs.set_levelid(level);
      buffs.add_bufflist()->set_key(kInfantryAttack);
      buffs.mutable_bufflist(0)->set_value(BondPercent(bond, level));
    }
  }
  session.Send(TITAN_BOND_INFO_ACK, answer);
}

// ---- Repair

void SendRepairResult(Session& session, int titan, int kind) {
  protocol::TitanRepair answer;
  answer.set_id(titan);
  answer.set_type(kind);
  session.Send(TITAN_REPAIR_ACK, answer);
}

// The common end of repairs by time, by diamonds and by soldiers. Clearing the progress sets its
// start to 0, which is how FindInRepair and TitanAtArms know that the titan is free again.
void FinishRepair(Session& session, BaseTitanInfo& titan, int kind) {
  titan.set_curstamina(MostStamina(titan));
  titan.clear_brokenstatus();
  titan.clear_prog();
  SendTitan(session, titan, kRepaired);
  SendRepairResult(session, titan.id(), kind);
}

// A start time above 0 marks a repair. StartRepair refuses a second timed repair, so the first
// match is the only one.
BaseTitanInfo* FindInRepair(Session& session) {
  auto& titans = *TitansOf(*session.role).mutable_list();
  const auto found = std::ranges::find_if(titans, [](const BaseTitanInfo& titan) { return titan.prog().progstart() > 0; });
  return found == titans.end() ? nullptr : &*found;
}

// Returns the entry for the titan's number of stars from a column of its table row. Empty if there is none.
std::vector<std::string> EntryOf(const BaseTitanInfo& titan, std::string_view column) {
  for (const auto& entry : GetEntries(RowOf(titan.id()).GetChar(column)))
    if (ToInt(entry[0]) == titan.starlv()) return entry;
  return {};
}

// The resources and the time that a repair costs. Without resources, the titan can't be repaired this way.
struct RepairCost {
  std::map<int, int64_t> resources;
  int64_t seconds = 0;
};
// The entry has the stars in field 0, four pairs of a resource and its amount in fields 1 to 8,
// and the seconds in field 9. Amounts and seconds are per missing point of stamina: with 50 points
// missing, 20 of a resource and 3 seconds become 1000 and 150.
RepairCost RepairCostOf(const BaseTitanInfo& titan) {
  constexpr size_t kFields = 10;
  const auto entry = EntryOf(titan, "TitanFixProg");
  if (entry.size() < kFields) return {};
  const int64_t missing = MostStamina(titan) - titan.curstamina();
  RepairCost cost{.seconds = ToInt(entry[9]) * missing};
  // Adds instead of assigning, so a resource that is named in two pairs is charged for both.
  for (size_t i = 1; i < kFields - 1; i += 2) cost.resources[ToInt(entry[i])] += ToInt(entry[i + 1]) * missing;
  return cost;
}

// Returns the resources that the player has paid for the current repair.
std::map<int, int64_t>& PaidForRepair(Session& session) {
  return session.role->records.Of<std::map<int, int64_t>>("titanRepair");
}

// A timed repair needs all resources and a free hospital. With atOnce, diamonds replace the time
// and any missing resources, and the hospital may be occupied, because the titan never enters it.
void StartRepair(Session& session, BaseTitanInfo& titan, bool atOnce) {
  const auto [resources, seconds] = RepairCostOf(titan);
  if (resources.empty() || (FindInRepair(session) && !atOnce))
    return session.Refuse(TITAN_REPAIR_REQ, "Another titan is in the hospital.");
  int64_t diamonds = atOnce ? TimeConvertToDiamond(seconds, true) : 0;
  // Checks everything before anything is taken, so a refusal leaves the player's resources as they
  // were.
  for (const auto& [resource, needed] : resources) {
    const int64_t held = session.role->Amount(resource);
    if (held >= needed) continue;
    if (!atOnce) return session.Refuse(TITAN_REPAIR_REQ, "You have too few resources.");
    // Only the shortage is converted: with 1000 needed and 600 held, diamonds pay for 400.
    diamonds += ResConvertToDiamond(g_resCostNameTable[resource], static_cast<double>(needed - held));
  }
  if (atOnce && !PayDiamonds(session, TITAN_REPAIR_REQ, diamonds)) return;
  // Takes no more than the player holds, because diamonds have already paid for the rest.
  for (const auto& [resource, needed] : resources)
    GiveResource(session, resource, -std::min(needed, session.role->Amount(resource)));
  if (atOnce) return FinishRepair(session, titan, TITAN_REPAIR_PROG_INSTANT);
  // Kept for the refund in StopRepair. It stays after the repair has finished, until the next
  // timed repair replaces it.
  PaidForRepair(session) = resources;
  titan.mutable_prog()->set_progstart(zgame::DeviceTime());
  titan.mutable_prog()->set_progend(zgame::DeviceTime() + seconds * 1000);
  SendTitan(session, titan, kRepaired);
  SendRepairResult(session, titan.id(), TITAN_REPAIR_PROG);
}

// Gives back the whole price, however long the repair has run. The stamina stays as it was,
// because it only rises in FinishRepair.
void StopRepair(Session& session, BaseTitanInfo& titan) {
  if (!titan.prog().progstart()) return session.Refuse(TITAN_REPAIR_REQ, "This titan isn't being repaired.");
  // Empties the record while reading it, so the same payment can't be returned twice.
  std::map<int, int64_t> paid = std::exchange(PaidForRepair(session), {});
  if (paid.empty()) paid = RepairCostOf(titan).resources;  // the repair with which a grown player starts
  for (const auto& [resource, amount] : paid) GiveResource(session, resource, amount);
  titan.clear_prog();
  SendTitan(session, titan, kRepaired);
  SendRepairResult(session, titan.id(), TITAN_REPAIR_PROG_CACEL);
}

void RepairBySoldiers(Session& session, BaseTitanInfo& titan) {
  const auto entry = EntryOf(titan, "TitanFix");
  if (entry.size() < 3) return session.Refuse(TITAN_REPAIR_REQ, "A titan can't be repaired that way.");
  const int soldier = ToInt(entry[1]);
  // Field 2 is the number of soldiers per missing point and may be a fraction. The total is
  // rounded up: 0.3 for 55 points is 16.5, so 17 soldiers are used.
  const auto needed = static_cast<int64_t>(std::ceil(ToNumber(entry[2]) * (MostStamina(titan) - titan.curstamina())));
  if (TroopsOf(*session.role->troops.mutable_citytroops(), soldier).armycount() < needed)
    return session.Refuse(TITAN_REPAIR_REQ, "You have too few of these soldiers.");
  session.role->AddTroops(soldier, -needed);
  session.Send(TROOP_NTF, session.role->troops);
  FinishRepair(session, titan, 0);
}

void Repair(Session& session, const protocol::TitanRepair& request) {
  BaseTitanInfo* titan = Find(session, request.id());
  if (!titan) return session.Refuse(TITAN_REPAIR_REQ, "This titan isn't yours.");
  switch (request.type()) {
    case TITAN_REPAIR_PROG: return StartRepair(session, *titan, false);
    case TITAN_REPAIR_PROG_INSTANT: return StartRepair(session, *titan, true);
    case TITAN_REPAIR_PROG_CACEL: return StopRepair(session, *titan);
    // Any type other than the three above means a repair with soldiers.
    default: return RepairBySoldiers(session, *titan);
  }
}

// Runs in each frame and does nothing until the stored end time has passed.
void EndRepair(Session& session) {
  BaseTitanInfo* titan = FindInRepair(session);
  if (titan && titan->prog().progend() <= zgame::DeviceTime()) FinishRepair(session, *titan, TITAN_REPAIR_PROG_COMPLETE);
}

// The end may move into the past; EndRepair then completes the repair. Returns false if no titan
// is in repair, so nothing was shortened.
bool ShortenRepair(Session& session, int, int64_t milliseconds) {
  BaseTitanInfo* titan = FindInRepair(session);
  if (!titan) return false;
  titan->mutable_prog()->set_progend(titan->prog().progend() - milliseconds);
  SendTitan(session, *titan, kRepaired);
  return true;
}
}  // namespace

int TitanAtArms(const Role& role) {
  int strongest = 0;
  int64_t power = 0;
  for (const BaseTitanInfo& titan : TitansOf(role).list()) {
    // Compares the stored power, so code that changes a titan must refresh it. If two are equally
    // strong, the earlier one in the list stays.
    if (titan.curstamina() <= 0 || titan.prog().progstart() || titan.power() <= power) continue;
    strongest = titan.id();
    power = titan.power();
  }
  return strongest;
}

void WakeTitan(Session& session, int titan) {
  if (!Find(session, titan)) SendTitan(session, Add(*session.role, titan, 1, 1));
}
bool HasTitan(Session& session, int titan) { return Find(session, titan) != nullptr; }
int LevelOfTitan(Session& session, int titan) { return HasTitan(session, titan) ? Find(session, titan)->level() : 0; }

// Connects the functions above to the bonuses, the repair queue, the login, the frame loop and the
// requests.
ANSWERS(Titans) {
  Bonus_On(&TitanBonus);
  Queue_On(enProgType_TitanRepair, &ShortenRepair);
  answers.atLogin.push_back(&SendAtLogin);
  answers.everyFrame.push_back(&EndRepair);
  answers.Add(TITAN_LIST_REQ, &SendTitans);
  answers.Add(TITAN_LEVEL_REQ, &LevelUp);
  answers.Add(TITAN_STAR_LEVEL_REQ, &AddStar);
  answers.Add(TITAN_SKILL_LV_REQ, &RaiseSkill);
  answers.Add(TITAN_PROP_REQ, &SendProperties);
  answers.Add(TITAN_BOND_INFO_REQ, &SendBonds);
  answers.Add(TITAN_REPAIR_REQ, &Repair);
}

}  // namespace practice
