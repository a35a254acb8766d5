/*
 * Receives the player's bonuses from the server and stores them as account parameters. Two tables
 * connect the key of a bonus with its getter in the message and its parameter, and a few bonuses
 * with setters of their own are handled separately. The message either names the keys it updates
 * or names none, and this decides which values may be trusted to be present. After storing, the
 * page for sending troops is refreshed if its limit changed, and then the listeners of
 * Bonuses_Changed are told.
 */
#include "Enum/Cmd.h"
#include "UISystem/Changed.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/AccountData.h"
#include "login/Connection.h"
#include "outside/SendPage.h"
#include "outside/Soldier.h"
#include "protobuf/account.pb.h"

using protocol::UserBonus;

namespace {
// A message with keys updates only these bonuses. A message without keys updates all bonuses with kInEveryList.
enum : bool { kOnlyByKey, kInEveryList };

// One row of the tables below. The type T links the getter with the parameter, so a row that mixes
// a rate with an amount doesn't compile.
template <class T>
struct Bonus {
  // The number by which the message names this bonus. It must agree with the server, and a key
  // that no row or special case uses is ignored.
  int key;
  T (UserBonus::*value)() const;
  AccountKey<T> parameter;
  // False for a bonus that a message without keys doesn't update. Its getter would then return
  // only the field's default, and storing that would wipe the real value.
  bool inEveryList;
};

// The bonuses with fractions. To add one, give it an unused key and choose the last column with
// care: kInEveryList is right only if messages without keys carry the value.
const Bonus<double> kRates[] = {
    {3, &UserBonus::buidlingtimepercent, Account::BuidlingTimePercent, kInEveryList},
    {4, &UserBonus::researchtimepercent, Account::ResearchTimePercent, kInEveryList},
    {5, &UserBonus::traintimepercent, Account::TrainTimePercent, kInEveryList},
    {8, &UserBonus::maxarmycountpercent, Account::MaxArmyCountPercent, kInEveryList},
    {9, &UserBonus::hospitalmaxpercent, Account::HospitalMaxPercent, kInEveryList},
    {10, &UserBonus::hospitalcosttimepercent, Account::HospitalCostTimePercent, kInEveryList},
    {11, &UserBonus::munitionsfactorycapacity, Account::MunitionsFactoryCapacity, kInEveryList},
    {15, &UserBonus::armyaddbasepayload, Account::ArmyAddBasePayload, kInEveryList},
    {16, &UserBonus::usertrooppayloadbonus, Account::UserTroopPayloadBonus, kInEveryList},
    {17, &UserBonus::hospitalmaxplus, Account::HospitalMaxPlus, kInEveryList},
    {18, &UserBonus::reinfocetroopmaxplus, Account::ReinfoceTroopMaxPlus, kInEveryList},
    {19, &UserBonus::rebelpointmaxplus, Account::RebelPointMaxPlus, kInEveryList},
    {20, &UserBonus::rebelcostdecrease, Account::RebelCostDecrease, kInEveryList},
    {21, &UserBonus::gathermarchspeedpercent, Account::GatherMarchSpeedPercent, kInEveryList},
    {22, &UserBonus::rallyorreinforcemarchspeedpercent, Account::RallyOrReinforceMarchSpeedPercent, kInEveryList},
    {23, &UserBonus::turnrpgrebelmarchspeedpercent, Account::TurnRPGRebelMarchSpeedPercent, kInEveryList},
    {24, &UserBonus::trunrpgskillprecolddownpercent, Account::TrunRPGSkillPreColddownPercent, kInEveryList},
    {25, &UserBonus::equipbonus, Account::EquipBonus, kInEveryList},
    {26, &UserBonus::occupybonus, Account::OccupyBonus, kInEveryList},
    {27, &UserBonus::tranresspeedincrease, Account::TranResSpeedIncrease, kInEveryList},
    {28, &UserBonus::tranrestaxdecrease, Account::TranResTaxDecrease, kInEveryList},
    {31, &UserBonus::godexpbonus, Account::GodExpBonus, kInEveryList},
    {32, &UserBonus::rebelmarchbonus, Account::RebelMarchBonus, kInEveryList},
    {33, &UserBonus::rebelrainforceandrallybonus, Account::RebelRainforceAndRallyBonus, kInEveryList},
    {34, &UserBonus::repairresbonus, Account::RepairResBonus, kOnlyByKey},
    {36, &UserBonus::asarenamaxarmycountpercent, Account::AsArenaMaxArmyCountPercent, kOnlyByKey},
    {37, &UserBonus::traintimedecrease, Account::TrainTimeDecrease, kOnlyByKey},
    {42, &UserBonus::furyatk, Account::BattleFeverAttack, kInEveryList},
    {43, &UserBonus::furydef, Account::BattleFeverDef, kInEveryList},
    {44, &UserBonus::furyheath, Account::BattleFeverHP, kInEveryList},
    {46, &UserBonus::rebelpointrecvbonus, Account::RebelPointRecvBonus, kOnlyByKey},
    {48, &UserBonus::gathernumnerbonus, Account::GatherBonus, kInEveryList},
    {49, &UserBonus::specialmarchbonus, Account::SpecialMarchBonus, kOnlyByKey},
    {50, &UserBonus::resruinmarchbonus, Account::ResRuinMarchBonus, kOnlyByKey},
    {51, &UserBonus::huntruinmarchbonus, Account::HuntRuinMarchBonus, kOnlyByKey},
    {52, &UserBonus::titanrepairbonus, Account::TitanRepairBonus, kOnlyByKey},
    {53, &UserBonus::titantrooppayload, Account::TitanTroopPayload, kOnlyByKey},
    {54, &UserBonus::titanmarchbonus, Account::TitanMarchBonus, kOnlyByKey},
    {55, &UserBonus::titanrepairresdecrease, Account::TitanRepairResDecrease, kOnlyByKey},
    {56, &UserBonus::userrallymarchpercent, Account::UserRallyMarchPercent, kOnlyByKey},
    {57, &UserBonus::bloodequipspeed, Account::BloodEquipSpeed, kOnlyByKey},
};

// Whole numbers in a table of their own, because they need 64-bit parameters and another type of
// getter.
const Bonus<int64_t> kAmounts[] = {
    {12, &UserBonus::rallytime, Account::RallyTime, kInEveryList},
    {29, &UserBonus::tranrescapacity, Account::TranResCapacity, kInEveryList},
    {30, &UserBonus::granarymaxplus, Account::GranaryMaxPlus, kInEveryList},
    {38, &UserBonus::traincapacity, Account::TrainCapacity, kOnlyByKey},
    {39, &UserBonus::hidecapacity, Account::HideCapacity, kOnlyByKey},
    {40, &UserBonus::backlimit, Account::BackLimit, kOnlyByKey},
    {41, &UserBonus::babariancapacity, Account::BabarianCapacity, kOnlyByKey},
    {45, &UserBonus::furytimedecrease, Account::BattleFeverTime, kInEveryList},
    {47, &UserBonus::actionpointbonus, Account::ActionPointBonus, kOnlyByKey},
};

void Store(const UserBonus& bonuses) {
  // Tells whether the message updates a bonus. With the keys 3 and 34, exactly these two are
  // stored. Without keys, 3 is stored, but 34 is not, as its row says kOnlyByKey.
  const auto carries = [&](int key, bool inEveryList = kInEveryList) {
    return bonuses.key().empty() ? inEveryList : std::ranges::find(bonuses.key(), key) != bonuses.key().end();
  };
  zgame::CAccountData& account = GetAccountData();
  zgame::ZGProperty quests = account.GetDailyQuestListInfo().GetSubParam();
  // These five have no row in the tables, since their values go to other setters. They use the
  // default of carries, so a message without keys updates them too.
  if (carries(1)) account.SetMarchSpeed(bonuses.marchspeedpercent());
  if (carries(2)) account.SetRebelMarchSpeed(bonuses.rebelspeedpercent());
  // Replaces the whole list of reductions, also with an empty one.
  if (carries(7)) AccountData_SetResReducePercent({bonuses.costbonuslist().begin(), bonuses.costbonuslist().end()});
  if (carries(13)) quests.SetFloat("UserQuestBonus", bonuses.userquestbonus());
  if (carries(14)) quests.SetFloat("AllianceQuestBonus", bonuses.alliancequestbonus());
  for (const Bonus<double>& bonus : kRates) {
    // The parentheses around the member access are required, because a call binds more tightly
    // than the operator for member pointers.
    if (carries(bonus.key, bonus.inEveryList)) account.SetFloatParam(bonus.parameter, (bonuses.*bonus.value)());
  }
  for (const Bonus<int64_t>& bonus : kAmounts) {
    if (carries(bonus.key, bonus.inEveryList)) account.SetInt64Param(bonus.parameter, (bonuses.*bonus.value)());
  }
}
}  // namespace

void CommMsg_OnSyncUserBonus(const UserBonus& bonuses) {
  Util_DebugShowCurProtocolName(__func__);
  // The limit must be read before the bonuses are stored, since they can change it. Otherwise both
  // readings would be equal and the page would keep the old limit.
  const int64_t most = Soldier_SendNew_GetMaxSendNum();
  Store(bonuses);
  if (Soldier_SendNew_GetMaxSendNum() != most) Soldier_SendNew_RefreshBottom();
  // Comes last, so that listeners read the new values. They are told even if no value has changed.
  Bonuses_Changed();
}

// Only registers the handler. The values live in the account data, so there is nothing to reset
// here.
MODULE(Messages, CommMsg_Bonuses) { HANDLE(SYNC_USER_BONUS, CommMsg_OnSyncUserBonus); }
