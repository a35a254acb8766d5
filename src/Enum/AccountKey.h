#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// A parameter of the account store: its name, and the type under which everybody writes and reads it.
template <class T>
struct AccountKey {
  const char* name;
  constexpr operator std::string_view() const { return name; }
  operator std::string() const { return name; }
};

namespace Account {

// Who the player is
inline constexpr AccountKey<int64_t> ID{"ID"};
inline constexpr AccountKey<int64_t> Power{"Power"};
inline constexpr AccountKey<int64_t> KillCount{"KillCount"};
inline constexpr AccountKey<int64_t> RegisterTime{"RegisterTime"};
inline constexpr AccountKey<int64_t> RegsterMidNight{"RegsterMidNight"};
inline constexpr AccountKey<int64_t> ProtectTime{"ProtectTime"};
inline constexpr AccountKey<int64_t> UserMisc{"UserMisc"};
inline constexpr AccountKey<int64_t> MISC_BITS{"MISC_BITS"};
inline constexpr AccountKey<std::string> Name{"Name"};
inline constexpr AccountKey<std::string> NickName{"NickName"};
inline constexpr AccountKey<std::string> Avatar{"Avatar"};
inline constexpr AccountKey<std::string> Sign{"Sign"};
inline constexpr AccountKey<std::string> JID{"JID"};
inline constexpr AccountKey<std::string> AllianceName{"AllianceName"};
inline constexpr AccountKey<std::string> AllianceAbbr{"AllianceAbbr"};
inline constexpr AccountKey<int> Level{"Level"};
inline constexpr AccountKey<int> Icon{"Icon"};
inline constexpr AccountKey<int> IconFrame{"IconFrame"};
inline constexpr AccountKey<int> BubbleFrame{"BubbleFrame"};
inline constexpr AccountKey<int> PowerRank{"PowerRank"};
inline constexpr AccountKey<int> LikeNum{"LikeNum"};
inline constexpr AccountKey<int> Lang{"Lang"};
inline constexpr AccountKey<int> NationFlag{"NationFlag"};
inline constexpr AccountKey<int> BitFlag{"BitFlag"};
inline constexpr AccountKey<int> OwnTiles{"OwnTiles"};
inline constexpr AccountKey<int> XPos{"XPos"};
inline constexpr AccountKey<int> YPos{"YPos"};
inline constexpr AccountKey<int> LocationServerID{"LocationServerID"};
inline constexpr AccountKey<int> HomeServerID{"HomeServerID"};
inline constexpr AccountKey<int> AllianceRank{"AllianceRank"};
inline constexpr AccountKey<int> AllianceColor{"AllianceColor"};
inline constexpr AccountKey<int> AllianceTitle{"AllianceTitle"};
inline constexpr AccountKey<int> FaithTitleID{"FaithTitleID"};
inline constexpr AccountKey<bool> IsLike{"IsLike"};
inline constexpr AccountKey<bool> NewRole{"NewRole"};
inline constexpr AccountKey<bool> ShieldOpen{"ShieldOpen"};
inline constexpr AccountKey<bool> IsShowDelete{"IsShowDelete"};

// Gods and talents
inline constexpr AccountKey<int> GodID{"GodID"};
inline constexpr AccountKey<int> TalentPoint{"TalentPoint"};
inline constexpr AccountKey<int> TalentPageID{"TalentPageID"};
inline constexpr AccountKey<int> RecommendID{"RecommendID"};

// The city, and what the player may do now
inline constexpr AccountKey<int> CityStatus{"CityStatus"};
inline constexpr AccountKey<int> CityEndure{"CityEndure"};
inline constexpr AccountKey<int> CityEndureMax{"CityEndureMax"};
inline constexpr AccountKey<int> Misc{"Misc"};
inline constexpr AccountKey<int> MaxMapTroopCount{"MaxMapTroopCount"};
inline constexpr AccountKey<int> HunterLevel{"HunterLevel"};
inline constexpr AccountKey<bool> ScoutFlag{"ScoutFlag"};
inline constexpr AccountKey<int64_t> ShieldStart{"ShieldStart"};
inline constexpr AccountKey<int64_t> ShieldEnd{"ShieldEnd"};
inline constexpr AccountKey<int64_t> MuteExpiredMs{"MuteExpiredMs"};
inline constexpr AccountKey<int64_t> SilenceExpiredMs{"SilenceExpiredMs"};
inline constexpr AccountKey<int64_t> NextOnlineChestTime{"NextOnlineChestTime"};
inline constexpr AccountKey<int64_t> NextOnlineChestStart{"NextOnlineChestStart"};
inline constexpr AccountKey<int64_t> FlowerRelocateTime{"FlowerRelocateTime"};
inline constexpr AccountKey<int64_t> InstantRecallCD{"InstantRecallCD"};
inline constexpr AccountKey<int64_t> MaxFreeTime{"MaxFreeTime"};

// Social logins and sharing
inline constexpr AccountKey<int> GoogleIconStatu{"GoogleIconStatu"};
inline constexpr AccountKey<int> AutoStoryOpen{"AutoStoryOpen"};
inline constexpr AccountKey<int> ShowFbBindDiamondine{"ShowFbBindDiamondine"};
inline constexpr AccountKey<int> FbBindTryBindAccount{"FbBindTryBindAccount"};
inline constexpr AccountKey<int> MoreFbButton{"MoreFbButton"};
inline constexpr AccountKey<int> AutoShowFbLogin{"AutoShowFbLogin"};
inline constexpr AccountKey<int> FbTrackingLoginReward{"FbTrackingLoginReward"};
inline constexpr AccountKey<int64_t> BindDiamondMineRewardTime{"BindDiamondMineRewardTime"};

// Bonuses, as the server sends them
inline constexpr AccountKey<float> BuidlingTimePercent{"BuidlingTimePercent"};
inline constexpr AccountKey<float> ResearchTimePercent{"ResearchTimePercent"};
inline constexpr AccountKey<float> TrainTimePercent{"TrainTimePercent"};
inline constexpr AccountKey<float> MaxArmyCountPercent{"MaxArmyCountPercent"};
inline constexpr AccountKey<float> HospitalMaxPercent{"HospitalMaxPercent"};
inline constexpr AccountKey<float> HospitalCostTimePercent{"HospitalCostTimePercent"};
inline constexpr AccountKey<float> MunitionsFactoryCapacity{"MunitionsFactoryCapacity"};
inline constexpr AccountKey<float> ArmyAddBasePayload{"ArmyAddBasePayload"};
inline constexpr AccountKey<float> UserTroopPayloadBonus{"UserTroopPayloadBonus"};
inline constexpr AccountKey<float> HospitalMaxPlus{"HospitalMaxPlus"};
inline constexpr AccountKey<float> ReinfoceTroopMaxPlus{"ReinfoceTroopMaxPlus"};
inline constexpr AccountKey<float> RebelPointMaxPlus{"RebelPointMaxPlus"};
inline constexpr AccountKey<float> RebelCostDecrease{"RebelCostDecrease"};
inline constexpr AccountKey<float> GatherMarchSpeedPercent{"GatherMarchSpeedPercent"};
inline constexpr AccountKey<float> RallyOrReinforceMarchSpeedPercent{"RallyOrReinforceMarchSpeedPercent"};
inline constexpr AccountKey<float> TurnRPGRebelMarchSpeedPercent{"TurnRPGRebelMarchSpeedPercent"};
inline constexpr AccountKey<float> TrunRPGSkillPreColddownPercent{"TrunRPGSkillPreColddownPercent"};
inline constexpr AccountKey<float> EquipBonus{"EquipBonus"};
inline constexpr AccountKey<float> OccupyBonus{"OccupyBonus"};
inline constexpr AccountKey<float> TranResSpeedIncrease{"TranResSpeedIncrease"};
inline constexpr AccountKey<float> TranResTaxDecrease{"TranResTaxDecrease"};
inline constexpr AccountKey<float> GodExpBonus{"GodExpBonus"};
inline constexpr AccountKey<float> RebelMarchBonus{"RebelMarchBonus"};
inline constexpr AccountKey<float> RebelRainforceAndRallyBonus{"RebelRainforceAndRallyBonus"};
inline constexpr AccountKey<float> RepairResBonus{"RepairResBonus"};
inline constexpr AccountKey<float> AsArenaMaxArmyCountPercent{"AsArenaMaxArmyCountPercent"};
inline constexpr AccountKey<float> TrainTimeDecrease{"TrainTimeDecrease"};
inline constexpr AccountKey<float> BattleFeverAttack{"BattleFeverAttack"};
inline constexpr AccountKey<float> BattleFeverDef{"BattleFeverDef"};
inline constexpr AccountKey<float> BattleFeverHP{"BattleFeverHP"};
inline constexpr AccountKey<float> RebelPointRecvBonus{"RebelPointRecvBonus"};
inline constexpr AccountKey<float> GatherBonus{"GatherBonus"};
inline constexpr AccountKey<float> SpecialMarchBonus{"SpecialMarchBonus"};
inline constexpr AccountKey<float> ResRuinMarchBonus{"ResRuinMarchBonus"};
inline constexpr AccountKey<float> HuntRuinMarchBonus{"HuntRuinMarchBonus"};
inline constexpr AccountKey<float> TitanRepairBonus{"TitanRepairBonus"};
inline constexpr AccountKey<float> TitanTroopPayload{"TitanTroopPayload"};
inline constexpr AccountKey<float> TitanMarchBonus{"TitanMarchBonus"};
inline constexpr AccountKey<float> TitanRepairResDecrease{"TitanRepairResDecrease"};
inline constexpr AccountKey<float> UserRallyMarchPercent{"UserRallyMarchPercent"};
inline constexpr AccountKey<float> BloodEquipSpeed{"BloodEquipSpeed"};
inline constexpr AccountKey<int64_t> RallyTime{"RallyTime"};
inline constexpr AccountKey<int64_t> TranResCapacity{"TranResCapacity"};
inline constexpr AccountKey<int64_t> GranaryMaxPlus{"GranaryMaxPlus"};
inline constexpr AccountKey<int64_t> TrainCapacity{"TrainCapacity"};
inline constexpr AccountKey<int64_t> HideCapacity{"HideCapacity"};
inline constexpr AccountKey<int64_t> BackLimit{"BackLimit"};
inline constexpr AccountKey<int64_t> BabarianCapacity{"BabarianCapacity"};
inline constexpr AccountKey<int64_t> BattleFeverTime{"BattleFeverTime"};
inline constexpr AccountKey<int64_t> ActionPointBonus{"ActionPointBonus"};

}  // namespace Account
