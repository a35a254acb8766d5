#pragma once

// The kinds of timed queue of which the host keeps progress records.
enum : int {
  enProgType_Build = 1,
  enProgType_Troops,
  enProgType_Research,
  enProgType_Treat,
  enProgType_Wall,
  enProgType_DailyQuest,
  enProgType_Shelter,
  enProgType_DiamondCave,
  enProgType_GodBloodEquip,
  enProgType_Chest,
  enProgType_OnLine,
  enProgType_Equip,
  enProgType_Constellation,
  enProgType_TitanRepair,
  enProgType_March,
  enProgType_ScoutMarch,
  enProgType_SpecialMarch,
};

// What allies can help with. The upper half of a help ID, which is read as the kind of the queue as well.
enum : int {
  PROG_BUILDING = enProgType_Build,
  PROG_RESEARCH = enProgType_Research,
  PROG_REPAIR = enProgType_Treat,
};
