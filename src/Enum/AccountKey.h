/*
 * Gives each value of the account data a constant that joins its name to its C++ type. Code that
 * takes an AccountKey<T> can deduce T from the constant, so a caller needn't repeat the type, and
 * a misspelled constant fails to compile where a misspelled string would not. The constants are
 * inline and constexpr, so many source files can include them without duplicate definitions and
 * without any work at startup. They hold no account data themselves.
 */
#pragma once
#include <cstdint>
#include <string>

// A value of the account data: its name and its type.
template <class T>
struct AccountKey {
  // Not explicit, so a string literal also converts to a key wherever the type T is already fixed.
  constexpr AccountKey(const char* name) : name(name) {}
  // Only the pointer is kept. The text must outlive the key, as string literals do.
  const char* name;
};

namespace Account {

// The player
inline constexpr AccountKey<int64_t> ID{"ID"};
// 64 bits wide, because an int ends at 2147483647. Reading such a value through an int could cut
// it off.
inline constexpr AccountKey<int64_t> Power{"Power"};
inline constexpr AccountKey<int64_t> KillCount{"KillCount"};
inline constexpr AccountKey<int64_t> RegisterTime{"RegisterTime"};
// The spelling is part of the key. Correcting the string alone would name a different value, so it
// has to match the name used in the account data.
inline constexpr AccountKey<int64_t> RegsterMidNight{"RegsterMidNight"};
inline constexpr AccountKey<int64_t> ProtectTime{"ProtectTime"};
// Not the same as Misc further down, which is an int under its own name.
inline constexpr AccountKey<int64_t> UserMisc{"UserMisc"};
// Separate from BitFlag, which is an int. A mask for this one needs 64-bit constants, since
// shifting a plain 1 by 32 or more is undefined where int has 32 bits.
inline constexpr AccountKey<int64_t> MISC_BITS{"MISC_BITS"};
// For text keys T is std::string, although the name of the key itself is a plain pointer.
inline constexpr AccountKey<std::string> Name{"Name"};
inline constexpr AccountKey<std::string> NickName{"NickName"};
inline constexpr AccountKey<std::string> Avatar{"Avatar"};
inline constexpr AccountKey<std::string> Sign{"Sign"};
inline constexpr AccountKey<std::string> JID{"JID"};
inline constexpr AccountKey<std::string> AllianceName{"AllianceName"};
inline constexpr AccountKey<std::string> AllianceAbbr{"AllianceAbbr"};
inline constexpr AccountKey<int> Level{"Level"};
// A number, unlike Avatar, which is text.
inline constexpr AccountKey<int> Icon{"Icon"};
inline constexpr AccountKey<int> IconFrame{"IconFrame"};
inline constexpr AccountKey<int> BubbleFrame{"BubbleFrame"};
inline constexpr AccountKey<int> PowerRank{"PowerRank"};
inline constexpr AccountKey<int> LikeNum{"LikeNum"};
inline constexpr AccountKey<int> Lang{"Lang"};
inline constexpr AccountKey<int> NationFlag{"NationFlag"};
inline constexpr AccountKey<int> BitFlag{"BitFlag"};
inline constexpr AccountKey<int> OwnTiles{"OwnTiles"};
// The position is held in two keys, so code that needs a point has to read both.
inline constexpr AccountKey<int> XPos{"XPos"};
inline constexpr AccountKey<int> YPos{"YPos"};
// Separate from HomeServerID, so the two can differ. Choose by meaning and don't use one in place
// of the other.
inline constexpr AccountKey<int> LocationServerID{"LocationServerID"};
inline constexpr AccountKey<int> HomeServerID{"HomeServerID"};
inline constexpr AccountKey<int> AllianceRank{"AllianceRank"};
inline constexpr AccountKey<int> AllianceColor{"AllianceColor"};
inline constexpr AccountKey<int> AllianceTitle{"AllianceTitle"};
inline constexpr AccountKey<int> FaithTitleID{"FaithTitleID"};
// The bool keys are for plain yes or no values. LikeNum, the number that goes with this name, is
// an int.
inline constexpr AccountKey<bool> IsLike{"IsLike"};
inline constexpr AccountKey<bool> NewRole{"NewRole"};
inline constexpr AccountKey<bool> ShieldOpen{"ShieldOpen"};
inline constexpr AccountKey<bool> IsShowDelete{"IsShowDelete"};

// Gods and talents
inline constexpr AccountKey<int> GodID{"GodID"};
inline constexpr AccountKey<int> TalentPoint{"TalentPoint"};
inline constexpr AccountKey<int> TalentPageID{"TalentPageID"};
inline constexpr AccountKey<int> RecommendID{"RecommendID"};

// The city, and the player's limits and end times
inline constexpr AccountKey<int> CityStatus{"CityStatus"};
// The current value and its maximum are separate keys. A ratio of the two needs a check for a
// maximum of 0 and a conversion, as dividing two ints drops the fraction: 50 / 100 gives 0.
inline constexpr AccountKey<int> CityEndure{"CityEndure"};
inline constexpr AccountKey<int> CityEndureMax{"CityEndureMax"};
inline constexpr AccountKey<int> Misc{"Misc"};
inline constexpr AccountKey<int> MaxMapTroopCount{"MaxMapTroopCount"};
inline constexpr AccountKey<int> HunterLevel{"HunterLevel"};
inline constexpr AccountKey<bool> ScoutFlag{"ScoutFlag"};
// Start and end are separate 64-bit keys, so a duration is their difference.
inline constexpr AccountKey<int64_t> ShieldStart{"ShieldStart"};
inline constexpr AccountKey<int64_t> ShieldEnd{"ShieldEnd"};
// Milliseconds, by its name. A present-day time in milliseconds since 1970 has 13 digits and needs
// the 64 bits. The names of most other times here give no unit, so check it before comparing them
// with this one.
inline constexpr AccountKey<int64_t> MuteExpiredMs{"MuteExpiredMs"};
inline constexpr AccountKey<int64_t> SilenceExpiredMs{"SilenceExpiredMs"};
// The end and the start of this period are two keys, and the one for the start has its own suffix.
inline constexpr AccountKey<int64_t> NextOnlineChestTime{"NextOnlineChestTime"};
inline constexpr AccountKey<int64_t> NextOnlineChestStart{"NextOnlineChestStart"};
inline constexpr AccountKey<int64_t> FlowerRelocateTime{"FlowerRelocateTime"};
inline constexpr AccountKey<int64_t> InstantRecallCD{"InstantRecallCD"};
inline constexpr AccountKey<int64_t> MaxFreeTime{"MaxFreeTime"};

// Social logins and sharing
inline constexpr AccountKey<int> GoogleIconStatu{"GoogleIconStatu"};
// An int although the name reads like a switch, so it must be read as a number. The same holds for
// the neighboring keys for showing things.
inline constexpr AccountKey<int> AutoStoryOpen{"AutoStoryOpen"};
inline constexpr AccountKey<int> ShowFbBindDiamondine{"ShowFbBindDiamondine"};
inline constexpr AccountKey<int> FbBindTryBindAccount{"FbBindTryBindAccount"};
inline constexpr AccountKey<int> MoreFbButton{"MoreFbButton"};
inline constexpr AccountKey<int> AutoShowFbLogin{"AutoShowFbLogin"};
inline constexpr AccountKey<int> FbTrackingLoginReward{"FbTrackingLoginReward"};
// The only 64-bit key in this group.
inline constexpr AccountKey<int64_t> BindDiamondMineRewardTime{"BindDiamondMineRewardTime"};

// Bonuses, as the server sends them
inline constexpr AccountKey<double> BuidlingTimePercent{"BuidlingTimePercent"};
// Bonuses of type double keep their fractions. The type doesn't tell the scale, so whether 0.25 or
// 25 stands for a quarter has to be known from the data.
inline constexpr AccountKey<double> ResearchTimePercent{"ResearchTimePercent"};
inline constexpr AccountKey<double> TrainTimePercent{"TrainTimePercent"};
inline constexpr AccountKey<double> MaxArmyCountPercent{"MaxArmyCountPercent"};
inline constexpr AccountKey<double> HospitalMaxPercent{"HospitalMaxPercent"};
inline constexpr AccountKey<double> HospitalCostTimePercent{"HospitalCostTimePercent"};
// A double despite its name, while TrainCapacity and HideCapacity below are 64-bit integers.
inline constexpr AccountKey<double> MunitionsFactoryCapacity{"MunitionsFactoryCapacity"};
inline constexpr AccountKey<double> ArmyAddBasePayload{"ArmyAddBasePayload"};
inline constexpr AccountKey<double> UserTroopPayloadBonus{"UserTroopPayloadBonus"};
// Names with Plus and names with Percent are separate keys, as here and in HospitalMaxPercent.
// Don't swap them, since both are doubles and the compiler wouldn't notice.
inline constexpr AccountKey<double> HospitalMaxPlus{"HospitalMaxPlus"};
inline constexpr AccountKey<double> ReinfoceTroopMaxPlus{"ReinfoceTroopMaxPlus"};
inline constexpr AccountKey<double> RebelPointMaxPlus{"RebelPointMaxPlus"};
inline constexpr AccountKey<double> RebelCostDecrease{"RebelCostDecrease"};
inline constexpr AccountKey<double> GatherMarchSpeedPercent{"GatherMarchSpeedPercent"};
inline constexpr AccountKey<double> RallyOrReinforceMarchSpeedPercent{"RallyOrReinforceMarchSpeedPercent"};
inline constexpr AccountKey<double> TurnRPGRebelMarchSpeedPercent{"TurnRPGRebelMarchSpeedPercent"};
// Spelled differently from TurnRPGRebelMarchSpeedPercent above. Both spellings are the real keys,
// so a search for one misses the other.
inline constexpr AccountKey<double> TrunRPGSkillPreColddownPercent{"TrunRPGSkillPreColddownPercent"};
inline constexpr AccountKey<double> EquipBonus{"EquipBonus"};
inline constexpr AccountKey<double> OccupyBonus{"OccupyBonus"};
inline constexpr AccountKey<double> TranResSpeedIncrease{"TranResSpeedIncrease"};
inline constexpr AccountKey<double> TranResTaxDecrease{"TranResTaxDecrease"};
inline constexpr AccountKey<double> GodExpBonus{"GodExpBonus"};
inline constexpr AccountKey<double> RebelMarchBonus{"RebelMarchBonus"};
inline constexpr AccountKey<double> RebelRainforceAndRallyBonus{"RebelRainforceAndRallyBonus"};
inline constexpr AccountKey<double> RepairResBonus{"RepairResBonus"};
inline constexpr AccountKey<double> AsArenaMaxArmyCountPercent{"AsArenaMaxArmyCountPercent"};
// Separate from TrainTimePercent, and also a double, so a mix-up compiles without a warning.
inline constexpr AccountKey<double> TrainTimeDecrease{"TrainTimeDecrease"};
inline constexpr AccountKey<double> BattleFeverAttack{"BattleFeverAttack"};
inline constexpr AccountKey<double> BattleFeverDef{"BattleFeverDef"};
inline constexpr AccountKey<double> BattleFeverHP{"BattleFeverHP"};
inline constexpr AccountKey<double> RebelPointRecvBonus{"RebelPointRecvBonus"};
inline constexpr AccountKey<double> GatherBonus{"GatherBonus"};
inline constexpr AccountKey<double> SpecialMarchBonus{"SpecialMarchBonus"};
inline constexpr AccountKey<double> ResRuinMarchBonus{"ResRuinMarchBonus"};
inline constexpr AccountKey<double> HuntRuinMarchBonus{"HuntRuinMarchBonus"};
inline constexpr AccountKey<double> TitanRepairBonus{"TitanRepairBonus"};
inline constexpr AccountKey<double> TitanTroopPayload{"TitanTroopPayload"};
inline constexpr AccountKey<double> TitanMarchBonus{"TitanMarchBonus"};
inline constexpr AccountKey<double> TitanRepairResDecrease{"TitanRepairResDecrease"};
inline constexpr AccountKey<double> UserRallyMarchPercent{"UserRallyMarchPercent"};
inline constexpr AccountKey<double> BloodEquipSpeed{"BloodEquipSpeed"};
// From here on the group has whole numbers. They are 64 bits wide, so large amounts fit and no
// rounding occurs as with a double above 2^53.
inline constexpr AccountKey<int64_t> RallyTime{"RallyTime"};
inline constexpr AccountKey<int64_t> TranResCapacity{"TranResCapacity"};
// An integer, although HospitalMaxPlus and the other Plus keys above are doubles. The suffix
// doesn't determine the type.
inline constexpr AccountKey<int64_t> GranaryMaxPlus{"GranaryMaxPlus"};
inline constexpr AccountKey<int64_t> TrainCapacity{"TrainCapacity"};
inline constexpr AccountKey<int64_t> HideCapacity{"HideCapacity"};
inline constexpr AccountKey<int64_t> BackLimit{"BackLimit"};
inline constexpr AccountKey<int64_t> BabarianCapacity{"BabarianCapacity"};
// An integer, unlike the other three BattleFever keys, which are doubles.
inline constexpr AccountKey<int64_t> BattleFeverTime{"BattleFeverTime"};
inline constexpr AccountKey<int64_t> ActionPointBonus{"ActionPointBonus"};

}  // namespace Account
