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
#include "SeaPVP/Mainmenubar.h"
#include "Skin/CitySkin.h"
#include "Titan/Roster.h"
#include "UISystem/HeroCard.h"
#include "UISystem/ItemExchange.h"
#include "UISystem/Marquee.h"
#include "UISystem/MessageBox.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/TaskJump.h"
#include "actor/MainCityBuilding.h"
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
#include "ui/Soldier.h"
#include "ui/SoldierCamp.h"
#include "ui/SpeedUp.h"
#include "ui/Task.h"
#include "ui/Temple.h"
#include "ui/Tower.h"
#include "ui/Union.h"
#include "ui/UserOption.h"

namespace {
enum AtLogout { Stays, Again };

struct Module {
  const char* name;
  void (*load)();
  AtLogout atLogout;
};

// In the order of loading: a module stands below those whose tables it fills.
const Module kModules[] = {
    {"UserRecords", UserRecords_Load, Again},
    {"Waiting", Waiting_Load, Again},
    {"Gamelogic", Gamelogic_Load, Again},
    {"Reconnect", Reconnect_Load, Again},
    {"Purchase", Purchase_Load, Again},
    {"ProtectNotice", ProtectNotice_Load, Again},
    {"ShareLimit", ShareLimit_Load, Again},
    {"AccountData", AccountData_Load, Again},
    {"MessageBox", MessageBox_Load, Again},
    {"Marquee", Marquee_Load, Again},
    {"SupportDesk", SupportDesk_Load, Again},
    {"Portal", Portal_Load, Again},
    {"Connection", Connection_Load, Again},
    {"UserInfo", UserInfo_Load, Again},
    {"FirstWave", FirstWave_Load, Again},
    {"CommonAck", CommonAck_Load, Again},
    {"Notices", Notices_Load, Again},
    {"RoleList", RoleList_Load, Again},
    {"AccountCentre", AccountCentre_Load, Again},
    {"PlatformLogin", PlatformLogin_Load, Again},
    {"RoleDeletion", RoleDeletion_Load, Again},
    {"StoreMove", StoreMove_Load, Again},
    {"Logo", Logo_Load, Again},
    {"Download", Download_Load, Again},
    {"Loading", Loading_Load, Again},
    {"Load", Load_Load, Again},
    {"MainMenuBar", MainMenuBar_Load, Again},
    {"ItemExchange", ItemExchange_Load, Again},
    {"PlayerNames", PlayerNames_Load, Again},
    {"NameCache", NameCache_Load, Again},
    {"TaskJump", TaskJump_Load, Again},
    {"DiamondShop", DiamondShop_Load, Again},
    {"BuildingFunc", BuildingFunc_Load, Again},
    {"SoldierCamp", SoldierCamp_Load, Again},
    {"Soldier", Soldier_Load, Again},
    {"Tower", Tower_Load, Again},
    {"Task", Task_Load, Again},
    {"Union", Union_Load, Again},
    {"ChatPages", ChatPages_Load, Again},
    {"CityPages", CityPages_Load, Again},
    {"SpeedUp", SpeedUp_Load, Again},
    {"Temple", Temple_Load, Again},
    {"Material", Material_Load, Again},
    {"UserOption", UserOption_Load, Again},
    {"Mail", Mail_Load, Again},
    {"Library", Library_Load, Again},
    {"Arena", Arena_Load, Again},
    {"Frames", Frames_Load, Again},
    {"BulletText", BulletText_Load, Again},
    {"ObjCache", ObjCache_Load, Again},
    {"Marches", Marches_Load, Again},
    {"FightFunction", FightFunction_Load, Again},
    {"GameLevel", GameLevel_Load, Again},
    {"maincity", maincity_Load, Again},
    {"SenateLevelUp", SenateLevelUp_Load, Again},
    {"AllianceHelp", AllianceHelp_Load, Again},
    {"MainCityBuilding", MainCityBuilding_Load, Again},
    {"Focus", Focus_Load, Again},
    {"Guide", Guide_Load, Again},
    {"GodSelection", GodSelection_Load, Again},
    {"SeaPVP_Mainmenubar", SeaPVP_Mainmenubar_Load, Again},
    {"Event", Event_Load, Again},
    {"Knife", Knife_Load, Again},
    {"EventFlower", EventFlower_Load, Again},
    {"Reinforce", Reinforce_Load, Again},
    {"KickBall", KickBall_Load, Again},
    {"CitySkin", CitySkin_Load, Again},
    {"Barbarian", Barbarian_Load, Again},
    {"EventPackages", EventPackages_Load, Again},
    {"GoldenAge", GoldenAge_Load, Again},
    {"LuckyCat", LuckyCat_Load, Again},
    {"HeroList", HeroList_Load, Again},
    {"HeroHall", HeroHall_Load, Again},
    {"HeroCard", HeroCard_Load, Again},
    {"HeroSkillViews", HeroSkillViews_Load, Again},
    {"Halidom", Halidom_Load, Again},
    {"TitanRoster", TitanRoster_Load, Again},
    {"HalidomLottery", HalidomLottery_Load, Again},
    {"SceneResources", SceneResources_Load, Again},
    {"MainCityState", MainCityState_Load, Again},
    {"WorldMapState", WorldMapState_Load, Again},
    {"ViewServer", ViewServer_Load, Again},
    {"CommMsg_Connection", CommMsg_Connection_Load, Again},
    {"CommMsg_Buildings", CommMsg_Buildings_Load, Again},
    {"CommMsg_Resources", CommMsg_Resources_Load, Again},
    {"CommMsg_Troops", CommMsg_Troops_Load, Again},
    {"CommMsg_Items", CommMsg_Items_Load, Again},
    {"CommMsg_Bonuses", CommMsg_Bonuses_Load, Again},
    {"CommMsg_Player", CommMsg_Player_Load, Again},
    {"CommMsg_Guides", CommMsg_Guides_Load, Again},
    {"CommMsg_Servers", CommMsg_Servers_Load, Again},
    {"CommMsg_Map", CommMsg_Map_Load, Again},
};
}  // namespace

void Modules_LoadAll() {
  for (const Module& module : kModules) module.load();
}

void reload_script_files() {
  zgame::Log("[reload_script_files...]");
  for (const Module& module : kModules) {
    if (module.atLogout != Again) continue;
    module.load();
    zgame::Log(std::string(module.name) + "... done");
  }
  zgame::Log("[reload_script_files...done]");
}

void FreshGame() {
  zgame::ResetKeptValues();
  Modules_LoadAll();
}
