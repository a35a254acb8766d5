#pragma once

// The buildings of a city.
enum : int {
  MainCity_Type_Agora = 1,
  MainCity_Type_ArcheryRange,
  MainCity_Type_Arena,
  MainCity_Type_Barracks,
  MainCity_Type_BathHouse,
  MainCity_Type_Dock,
  MainCity_Type_Granary,
  MainCity_Type_Hospital,
  MainCity_Type_Library,
  MainCity_Type_Market,
  MainCity_Type_Senate,  // the main building
  MainCity_Type_SiegeWorkshop,
  MainCity_Type_Stable,
  MainCity_Type_Station,
  MainCity_Type_Temple,
  MainCity_Type_Tower,
  MainCity_Type_Trade,
  MainCity_Type_Walls,
  MainCity_Type_Treater,
  MainCity_Type_Dungeon,
  MainCity_Type_Flag,
  MainCity_Type_Billboard,
  MainCity_Type_Hole,
  MainCity_Type_Shelter,
  MainCity_Type_ArtGallery,
  MainCity_Type_DiamondHole,
  MainCity_Type_Parterre,
  MainCity_Type_TitanHospital,
};
static_assert(MainCity_Type_TitanHospital == 28);

// Whether a building can be built or upgraded, and what is missing.
enum : int {
  MainCity_LvUpConditionOK = 1,
  MainCity_LvUpConditionLackBuild1,
  MainCity_LvUpConditionLackBuild2,
  MainCity_LvUpConditionLackFood,
  MainCity_LvUpConditionLackWood,
  MainCity_LvUpConditionLackStone,
  MainCity_LvUpConditionLackIron,
  MainCity_LvUpConditionLackCoin,
  MainCity_LvUpConditionLackItem1,
  MainCity_LvUpConditionLackItem2,
  MainCity_LvUpConditionOtherReason,
};

// The status of a building, as the server sends it.
enum : int {
  BSTATUS_NORMAL,
  BSTATUS_BUILD,
  BSTATUS_UPGRADE,
  BSTATUS_REMOVE,
  BSTATUS_REMOVED,
};

// What a building site shows.
enum : int {
  enMainCityBuildingNormal,
  enMainCityBuildingCanBuild,
};

// What the floating layer above a building shows.
enum : int {
  enMainCityTopFloatFunction = 1,
  enMainCityTopFloatFinish,
  enMainCityTopFloatAllianceHelp,
};

// Where the player comes from when the city loads.
enum : int {
  enLoadMainCity_FromLogin = 1,
  enLoadMainCity_FromGuide,
};

constexpr int kNationFlag = 158;  // the image on the city's map with the flag of the player's language
