#pragma once

// The timed queues of a player.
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

// The queues that allies can help with. The ID of a help contains this number from bit 16 on.
enum : int {
  PROG_BUILDING = enProgType_Build,
  PROG_RESEARCH = enProgType_Research,
  PROG_REPAIR = enProgType_Treat,
};
