#pragma once

// Registers a function that clears data at a logout, in the order of LogoutPlace. Most modules don't need it, because their
// MODULE block resets them a little later. Use it only for data that must be cleared before that:
//   Logout_OnCleanUp(LogoutPlace::ShopBag, ShopBag_Clear);
enum class LogoutPlace {
  Hospital_Repair,
  MainMenuBar,
  Soldier_Send,
  SpeedUp,
  Task_Detail,
  Task_List,
  Temple_Believe,
  Temple_ChooseGod,
  Tower_Enemy,
  Material_List,
  Vip,
  UserOption_rank,
  Event_TreasureRank,
  Event,
  Event_RankAll,
  Olympus_SkillDonateRank,
  ShopBag,
  Knife,
  Prize,
  Hero_Hall,
  Task_SevenDaysMissions,
  Trade_New_Hall,
  Soldier_Defence,
  Mail_Main_List,
  Temple_Believe_Data,
  Library_Research,
  CommUIFunc_CommonTemplate,
  Cinematic_Guide_FocusPage,
  Tower_Enemy_Data,
  Gear_ForgePanel,
  Gear_TextPanel,
  Unionwar_fight,
  Map_CoordCollect,
  DiamondHole,
  EventUnion,
  PersonArena_Hall,
  PersonArena_RankPrize,
  MainCityBuilding,
  WaitingConnnect,
  Chat_Main,
  Event_SeaPVP_Mainmenubar,
  TopBattle_Event_KickBall,
  FrameCollector,
  AccountData,
  Valhalla,
  Announcement,
};
void Logout_OnCleanUp(LogoutPlace place, void (*clear)());

// Calls all these functions, then saves the most frequent commands (GameCmdRecord_SaveData).
void gamestate_Load_UIPerClear();
