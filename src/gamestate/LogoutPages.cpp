/*
 * Registers a cleanup function for each listed page with Logout_OnCleanUp, so that data of one
 * player does not stay behind for the next. A table pairs a LogoutPlace with a function pointer,
 * and a loop hands over the pairs when the module body runs. The page functions are only passed on
 * here, not called.
 */
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "outside/Arena.h"
#include "outside/Chat.h"
#include "outside/CityPages.h"
#include "outside/Frames.h"
#include "outside/Hospital.h"
#include "outside/Library.h"
#include "outside/Mail.h"
#include "outside/MainMenuBar.h"
#include "outside/Material.h"
#include "outside/SendPage.h"
#include "outside/Soldier.h"
#include "outside/SpeedUp.h"
#include "outside/Task.h"
#include "outside/Temple.h"
#include "outside/Tower.h"
#include "outside/Trade.h"
#include "outside/Union.h"
#include "outside/UserOption.h"
#include "outside/Vip.h"

// External pages keep rows and data of the player. These functions clear them at a logout.
MODULE(States, LogoutPages) {
  // The element type accepts only functions without parameters and without a result.
  // Temple_Believe and Tower_Enemy have two rows each, one for the page and one for its data, and
  // each row has a place of its own.
  constexpr std::pair<LogoutPlace, void (*)()> kPages[] = {
      {LogoutPlace::Hospital_Repair, Hospital_Repair_PerClear},
      {LogoutPlace::MainMenuBar, MainMenuBar_PerClear},
      {LogoutPlace::Soldier_Send, Soldier_Send_PerClear},
      {LogoutPlace::SpeedUp, SpeedUp_PerClear},
      {LogoutPlace::Task_Detail, Task_Detail_PerClear},
      {LogoutPlace::Task_List, Task_List_PerClear},
      {LogoutPlace::Temple_Believe, Temple_Believe_PerClear},
      {LogoutPlace::Temple_ChooseGod, Temple_ChooseGod_PerClear},
      {LogoutPlace::Tower_Enemy, Tower_Enemy_PerClear},
      {LogoutPlace::Material_List, Material_List_PerClear},
      {LogoutPlace::Vip, Vip_PerClear},
      {LogoutPlace::UserOption_rank, UserOption_rank_PerClear},
      {LogoutPlace::Task_SevenDaysMissions, Task_SevenDaysMissions_PerClear},
      {LogoutPlace::Trade_New_Hall, Trade_New_Hall_PerClear},
      {LogoutPlace::Soldier_Defence, Soldier_Defence_PerClear},
      {LogoutPlace::Mail_Main_List, Mail_Main_List_ClearDataForVMBug},
      {LogoutPlace::Temple_Believe_Data, Temple_Believe_ClearDataForVMBug},
      {LogoutPlace::Library_Research, Library_Research_ClearDataForVMBug},
      {LogoutPlace::Tower_Enemy_Data, Tower_Enemy_ClearData},
      {LogoutPlace::Unionwar_fight, Unionwar_fight_PerClear},
      {LogoutPlace::DiamondHole, DiamondHole_PerClear},
      {LogoutPlace::PersonArena_Hall, PersonArena_Hall_PerClear},
      {LogoutPlace::PersonArena_RankPrize, PersonArena_RankPrize_PerClear},
      {LogoutPlace::Chat_Main, Chat_Main_PerClear_CustomListCache},
      {LogoutPlace::FrameCollector, FrameCollector_PerClear},
  };
  // The array is local and ends with this body, but the functions that its pointers name exist as
  // long as the program runs.
  for (const auto& [place, clear] : kPages) Logout_OnCleanUp(place, clear);
}
