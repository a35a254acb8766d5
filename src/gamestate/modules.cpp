/*
 * Brings the game's modules to their starting state by calling their load functions one after
 * another, from a single table. Both public functions walk this table from top to bottom, so the
 * order of its rows is the order of loading in either case. reload_script_files logs its progress
 * and leaves the kept values alone, while FreshGame resets those values first and logs nothing
 * itself. The work is done when the call returns, and no load function reports a result. A new
 * module needs its header here and a row below the modules whose tables it fills.
 */
#include "gamestate/modules.h"

#include "Cinematic/Focus.h"
#include "Cinematic/GodSelection.h"
#include "Cinematic/Guide.h"
#include "Fight/FightFunction.h"
#include "Halidom/Halidom.h"
#include "Halidom/Lottery.h"
#include "ProgManager/Marches.h"
#include "SceneMap/AllianceHelp.h"
#include "SceneMap/GameLevel.h"
#include "SceneMap/MainCity.h"
#include "SceneMap/NameCache.h"
#include "SceneMap/SenateLevelUp.h"
#include "SeaPVP/Mainmenubar.h"
#include "Skin/CitySkin.h"
#include "Titan/Roster.h"
#include "UISystem/HeroCard.h"
#include "UISystem/ItemExchange.h"
#include "UISystem/Marquee.h"
#include "UISystem/MessageBox.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/TaskJump.h"
#include "actor/Bubbles.h"
#include "actor/ProgressBars.h"
#include "chat/ShareLimit.h"
#include "core/AccountData.h"
#include "core/SupportDesk.h"
#include "core/UserRecords.h"
#include "core/Waiting.h"
#include "event/Barbarian.h"
#include "event/Event.h"
#include "event/Flower.h"
#include "event/GoldenAge.h"
#include "event/KickBall.h"
#include "event/Knife.h"
#include "event/LuckyCat.h"
#include "event/Packages.h"
#include "event/Reinforce.h"
#include "gamestate/Download.h"
#include "gamestate/Gamelogic.h"
#include "gamestate/Load.h"
#include "gamestate/Logo.h"
#include "gamestate/MainCityState.h"
#include "gamestate/ProtectNotice.h"
#include "gamestate/Purchase.h"
#include "gamestate/Reconnect.h"
#include "gamestate/SceneResources.h"
#include "gamestate/ViewServer.h"
#include "gamestate/WorldMapState.h"
#include "gamesystem/BulletText.h"
#include "gamesystem/ObjCache.h"
#include "hero/HeroHall.h"
#include "hero/HeroList.h"
#include "hero/HeroSkillViews.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "login/AccountCentre.h"
#include "login/CommonAck.h"
#include "login/Connection.h"
#include "login/FirstWave.h"
#include "login/Notices.h"
#include "login/PlatformLogin.h"
#include "login/Portal.h"
#include "login/RoleDeletion.h"
#include "login/RoleList.h"
#include "login/StoreMove.h"
#include "login/UserInfo.h"
#include "message/CommMsg.h"
#include "ui/Arena.h"
#include "ui/BuildingFunc.h"
#include "ui/Chat.h"
#include "ui/CityPages.h"
#include "ui/DiamondShop.h"
#include "ui/Frames.h"
#include "ui/Library.h"
#include "ui/Loading.h"
#include "ui/Mail.h"
#include "ui/MainMenuBar.h"
#include "ui/Material.h"
#include "ui/SendPage.h"
#include "ui/Soldier.h"
#include "ui/SpeedUp.h"
#include "ui/Task.h"
#include "ui/Temple.h"
#include "ui/Tower.h"
#include "ui/Union.h"
#include "ui/UserOption.h"
#include "ui/Vip.h"

namespace {
// One row of the table. It is plain data, a text and a function pointer, so the table can be
// constant and can be run through as often as needed without being used up.
struct Module {
  // Appears in the log and nowhere else. No module is looked up by it, so a changed name alters a
  // log line and not the loading. The rows use string literals, which stay valid for the whole
  // run.
  const char* name;
  // Runs again at a later reload in the same run, so it has to set the module's state rather than
  // add to what an earlier call left. It returns nothing, so the loops go on to the next row
  // whatever happened inside.
  void (*load)();
};

// In the order of loading: a module stands below those whose tables it fills.
const Module kModules[] = {
    {"UserRecords", UserRecords_Load},
    {"Waiting", Waiting_Load},
    {"Gamelogic", Gamelogic_Load},
    {"Reconnect", Reconnect_Load},
    {"Purchase", Purchase_Load},
    {"ProtectNotice", ProtectNotice_Load},
    {"ShareLimit", ShareLimit_Load},
    {"AccountData", AccountData_Load},
    {"MessageBox", MessageBox_Load},
    {"Marquee", Marquee_Load},
    {"SupportDesk", SupportDesk_Load},
    {"Portal", Portal_Load},
    {"Connection", Connection_Load},
    {"UserInfo", UserInfo_Load},
    {"FirstWave", FirstWave_Load},
    {"CommonAck", CommonAck_Load},
    {"Notices", Notices_Load},
    {"RoleList", RoleList_Load},
    {"AccountCentre", AccountCentre_Load},
    {"PlatformLogin", PlatformLogin_Load},
    {"RoleDeletion", RoleDeletion_Load},
    {"StoreMove", StoreMove_Load},
    {"Logo", Logo_Load},
    {"Download", Download_Load},
    {"Loading", Loading_Load},
    {"Load", Load_Load},
    {"MainMenuBar", MainMenuBar_Load},
    {"ItemExchange", ItemExchange_Load},
    {"PlayerNames", PlayerNames_Load},
    {"NameCache", NameCache_Load},
    {"TaskJump", TaskJump_Load},
    {"DiamondShop", DiamondShop_Load},
    {"BuildingFunc", BuildingFunc_Load},
    {"Soldier", Soldier_Load},
    {"SendPage", SendPage_Load},
    {"Tower", Tower_Load},
    {"Task", Task_Load},
    {"Union", Union_Load},
    {"ChatPages", ChatPages_Load},
    {"CityPages", CityPages_Load},
    {"Vip", Vip_Load},
    {"SpeedUp", SpeedUp_Load},
    {"Temple", Temple_Load},
    {"Material", Material_Load},
    {"UserOption", UserOption_Load},
    {"Mail", Mail_Load},
    {"Library", Library_Load},
    {"Arena", Arena_Load},
    {"Frames", Frames_Load},
    {"BulletText", BulletText_Load},
    {"ObjCache", ObjCache_Load},
    {"Marches", Marches_Load},
    {"FightFunction", FightFunction_Load},
    {"GameLevel", GameLevel_Load},
    {"maincity", maincity_Load},
    {"SenateLevelUp", SenateLevelUp_Load},
    {"AllianceHelp", AllianceHelp_Load},
    {"Bubbles", Bubbles_Load},
    {"ProgressBars", ProgressBars_Load},
    {"Focus", Focus_Load},
    {"Guide", Guide_Load},
    {"GodSelection", GodSelection_Load},
    {"SeaPVP_Mainmenubar", SeaPVP_Mainmenubar_Load},
    {"Event", Event_Load},
    {"Knife", Knife_Load},
    {"EventFlower", EventFlower_Load},
    {"Reinforce", Reinforce_Load},
    {"KickBall", KickBall_Load},
    {"CitySkin", CitySkin_Load},
    {"Barbarian", Barbarian_Load},
    {"EventPackages", EventPackages_Load},
    {"GoldenAge", GoldenAge_Load},
    {"LuckyCat", LuckyCat_Load},
    {"HeroList", HeroList_Load},
    {"HeroHall", HeroHall_Load},
    {"HeroCard", HeroCard_Load},
    {"HeroSkillViews", HeroSkillViews_Load},
    {"Halidom", Halidom_Load},
    {"TitanRoster", TitanRoster_Load},
    {"HalidomLottery", HalidomLottery_Load},
    {"SceneResources", SceneResources_Load},
    {"MainCityState", MainCityState_Load},
    {"WorldMapState", WorldMapState_Load},
    {"ViewServer", ViewServer_Load},
    {"CommMsg_Connection", CommMsg_Connection_Load},
    {"CommMsg_Buildings", CommMsg_Buildings_Load},
    {"CommMsg_Resources", CommMsg_Resources_Load},
    {"CommMsg_Troops", CommMsg_Troops_Load},
    {"CommMsg_Items", CommMsg_Items_Load},
    {"CommMsg_Bonuses", CommMsg_Bonuses_Load},
    {"CommMsg_Player", CommMsg_Player_Load},
    {"CommMsg_Guides", CommMsg_Guides_Load},
    {"CommMsg_Servers", CommMsg_Servers_Load},
    {"CommMsg_Map", CommMsg_Map_Load},
};
}  // namespace

// Doesn't reset the kept values, so they outlast a logout. That is the difference in effect from
// FreshGame; the table and the order are the same.
void reload_script_files() {
  zgame::Log("[reload_script_files...]");
  for (const Module& module : kModules) {
    module.load();
    // Logged after the load has returned, so the log shows how far the loop got. If it ends with
    // "Waiting... done", the load of the next row, Gamelogic, had started but not returned. The
    // name becomes a std::string first, because two C strings can't be joined with +.
    zgame::Log(std::string(module.name) + "... done");
  }
  // Appears only after the last row has returned.
  zgame::Log("[reload_script_files...done]");
}

void FreshGame() {
  // Comes before the loop, so that a load function that reads a kept value finds it already reset.
  // In the reverse order, a module could start with a value from the earlier game.
  zgame::ResetKeptValues();
  for (const Module& module : kModules) module.load();
}
