/*
 * Takes in the player's data and spreads them to the places that read them: the account
 * parameters, the cache of players and alliances, the home position, the menu bar and the IDs of
 * the battle servers. SetUsetInfo is the entry for a whole record, and ChangeMyInfo for single
 * values. Only a login also sets the city's server and the server in view. The order in
 * SetUsetInfo matters, because old values are compared with new ones before they are overwritten.
 * The size of the world map is kept here too, and Login_InitMapConfig passes the matching settings
 * to the host.
 */
#include "login/UserInfo.h"

#include "Enum/AccountKey.h"
#include "Enum/City.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/UI.h"
#include "actor/ProgressBars.h"
#include "core/AccountData.h"
#include "core/ChatIcons.h"
#include "core/City.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/PlatformCommand.h"
#include "core/Session.h"
#include "gamestate/PlayerSwitches.h"
#include "gamestate/Reconnect.h"
#include "gamestate/ViewServer.h"
#include "host/AccountData.h"
#include "host/Cjson.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "outside/Chat.h"
#include "outside/Harvest.h"
#include "outside/MainMenuBar.h"
#include "outside/Tower.h"
#include "protobuf/common.pb.h"
#include "protobuf/login.pb.h"

namespace {
constexpr int kSmallMap = 512, kBigMap = 1024;
constexpr int kDragonBattleServer = 1000;

// The last full record, with later changes by ChangeMyInfo. It is empty until SetUsetInfo runs.
Held<protocol::UserInfo> myInfo;

// Stores the player's picture: "facebook|address|time stamp", or "0" for none. Pictures of other platforms aren't shown.
void SetAvatar(const std::string& avatar) {
  const std::vector<std::string> pieces = Split(avatar, '|');
  const bool none = !pieces.empty() && pieces[0] == "0";
  // Incomplete text such as "facebook|address" changes nothing, so the former picture stays.
  if (!none && pieces.size() < 3) return;
  std::string picture;
  // "facebook|a|12" is stored as "a|12". For "0" or another platform, the parameter becomes empty,
  // but the two global addresses keep their values.
  if (!none && pieces[0] == "facebook") {
    picture = pieces[1] + "|" + pieces[2];
    g_FBiconurl = pieces[1];
    g_FBiconurlWithTS = picture;
  }
  GetAccountData().SetStringParam(Account::Avatar, picture);
}

// Copies the plain values one by one. A new field of the message reaches the pages that read
// account parameters only if it is added here.
void SetParameters(const protocol::UserInfo& user) {
  zgame::CAccountData& account = GetAccountData();
  const protocol::SimpleAlliance& alliance = user.alliance();
  account.SetInt64Param(Account::ID, user.id());
  account.SetStringParam(Account::Name, user.name());
  account.SetStringParam(Account::NickName, user.nickname());
  account.SetIntParam(Account::Level, user.level());
  // Icon 0 means that none was chosen, so the first one is used.
  account.SetIntParam(Account::Icon, user.icon() ? user.icon() : 1);
  SetAvatar(user.avatar());
  account.SetInt64Param(Account::Power, user.power());
  account.SetInt64Param(Account::KillCount, user.killcount());
  account.SetStringParam(Account::AllianceName, alliance.name());
  account.SetStringParam(Account::AllianceAbbr, alliance.abbr());
  account.SetIntParam(Account::AllianceRank, alliance.rank());
  account.SetIntParam(Account::AllianceColor, alliance.color());
  account.SetIntParam(Account::AllianceTitle, alliance.title());
  account.SetIntParam(Account::PowerRank, user.powerrank());
  account.SetStringParam(Account::JID, user.jid());
  account.SetIntParam(Account::LikeNum, user.likenum());
  account.SetBooleanParam(Account::IsLike, user.islike());
  account.SetStringParam(Account::Sign, user.sign());
  account.SetIntParam(Account::Lang, user.lang());
  account.SetIntParam(Account::NationFlag, user.nationflag());
  account.SetIntParam(Account::BitFlag, user.bitflag());
  account.SetBooleanParam(Account::NewRole, user.newrole());
  account.SetBooleanParam(Account::ShieldOpen, false);
  account.SetInt64Param(Account::RegisterTime, user.registertime());
  account.SetInt64Param(Account::RegsterMidNight, user.regstermidnight());
  account.SetInt64Param(Account::ProtectTime, user.protecttime());
  account.SetBooleanParam(Account::IsShowDelete, user.isshowdeleterole());
  account.SetIntParam(Account::CityEndure, user.cityendure());
  account.SetIntParam(Account::OwnTiles, user.owntiles());
  account.SetInt64Param(Account::MISC_BITS, user.miscbitdata());
}

// Stores where the player's city is. After a quick reconnect, the same map stays in view. But if that was the map with the
// city and the city has moved to another kingdom, the view follows the city. It also does when the city has entered or left
// the sea battle, whose menu bar and pages close only with the scene.
void SetServers(const protocol::UserInfo& user) {
  zgame::CAccountData& account = GetAccountData();
  // These three values describe the state before the update. They must be computed before
  // SetLocationServerID, or the city would never seem to have moved.
  const bool sawHisCity = account.GetCurrentViewServerID() == account.GetLocationServerID();
  const bool moved = account.GetLocationServerID() != user.locationserverid(), wasAtSea = Util_IsOnSeaBattleServer();
  account.SetLocationServerID(user.locationserverid());
  account.SetHomeServerID(user.homeserverid());
  // In a normal login the view starts at the city, whatever was shown before.
  if (!Gamelogic_GetIsQuickReconnect()) return account.SetCurrentViewServerID(user.locationserverid());
  // Suppose the city moves from kingdom 5 to 6, neither of them at sea. A player who was looking
  // at 5 is taken to 6, while one who was looking at 7 stays there.
  if (!moved || (!sawHisCity && wasAtSea == Util_IsOnSeaBattleServer())) return;
  ViewServer_FollowCity();
  // The city is loaded only if the world map is the current state.
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_WildMap) ViewServer_LoadCity();
}

// Updates the player in the cache of all players that pages show.
void CachePlayer(const protocol::UserInfo& user) {
  GetAccountData().SetSimpleUserInfoCach(user.id(), user.name(), user.alliance().abbr(), user.power(), user.icon(),
                                         user.avatar(), user.homeserverid(), user.usericonframe());
}
void CachePlayerAndAlliance(const protocol::UserInfo& user) {
  zgame::CAccountData& account = GetAccountData();
  const protocol::SimpleAlliance& alliance = user.alliance();
  // Titles are only added below, so without this a title that the player has lost would remain.
  account.ClearMapTitle();
  for (const protocol::MapTitle& title : user.title())
    account.AddMapTitle(title.serverid(), title.titleid(), title.titlerank());
  account.SetPlayerAllianceID(alliance.allianceid());
  account.SetMyAllianceServerID(user.allianceserverid());
  CachePlayer(user);
  account.SetSimpleAllianceInfoCach(alliance.allianceid(), alliance.name(), alliance.abbr(), alliance.color(),
                                    alliance.logo(), alliance.glory(), alliance.rank(), alliance.title());
}

// Several IDs go both to the helper functions and to the account, and the two copies must stay
// equal. The dragon battle's ID is a constant here and doesn't come from the message.
void SetBattleServers(const protocol::UserInfo& user) {
  zgame::CAccountData& account = GetAccountData();
  Util_SetTopBattleServerID(user.topbattleserverid());
  account.SetTopBattleServerID(user.topbattleserverid());
  Util_SetSeaBattleServerID(user.seapvpserverid());
  Util_SetDragonBattleServerID(kDragonBattleServer);
  account.SetDragonBattleServerID(kDragonBattleServer);
  Util_SetTopBattleTempleID(user.topbattletempleid());
  account.SetTopBattleTempleID(user.topbattletempleid());
  Util_SetTopBattleFightTempleID(user.topbattlefighttempleid());
}

// Handles the address of the player's picture on a social platform, as sent by the device platform.
void UpdatePicture(const zgame::Cjson& command) {
  const std::string address = command.GetValueStr("url");
  if (address.empty()) return;
  // The same address means that there is no new picture to fetch, so the waiting ends and its sign
  // is hidden if the page is open.
  if (address == g_FBiconurl) {
    g_UrlOntheWay = false;
    if (const Page page = UI_GetPageLayerByName("UI/UI_ChgHeadIcon"))
      Show(UI_GetLayout(page, "OwnPicture"), "PictureComes", false);
    return;
  }
  g_FBiconurl = address;
  // Has the same form as the text built in SetAvatar, with the server's time as the stamp.
  g_FBiconurlWithTS = address + "|" + std::to_string(GetCurrServerTime());
  Chat_Helper_GetIcon(GetAccountData().GetPlayerUserID(), g_FBiconurlWithTS);
}
}  // namespace

Held<protocol::SimpleAlliance> g_SimpleAllianceInfo;
std::string g_FBiconurl, g_FBiconurlWithTS;
bool g_UrlOntheWay = false;
int g_WildMapWidth = kSmallMap, g_WildMapHeight = kSmallMap;

void SetUsetInfo(Held<protocol::UserInfo> info, bool login) {
  // Reads the power on display before the new one is stored. If 1200 is shown and 1500 arrives,
  // 1200 is kept as the old amount and the icon's action runs below. Equal values cause no action,
  // and a negative one counts as 0.
  const int64_t shownPower = std::max<int64_t>(CommUIFunc_GetResNumByResType(RES_POWER), 0);
  g_Harvest_Res_PerNum[RES_POWER] = shownPower;
  myInfo = info;
  const protocol::UserInfo& user = *info;
  Login_SetMapSizeByNetData(user.bigmap());

  SetParameters(user);
  SaveServerID(user.locationserverid());
  g_SimpleAllianceInfo = Held<protocol::SimpleAlliance>(user.alliance());
  Tower_Enemy_SetTowerWaringCnt(user.warningcnt());
  GetAccountData().SetGuideFlag(user.playerguide());
  // The bit hides the VIP level, so a set bit turns the display off.
  Util_SetVipDisplayEnable(!(user.miscbitdata() >> USER_MISC_BIT_HIDE_VIP & 1));
  // A record without VIP data leaves the known data as they are.
  if (user.has_vip()) AccountData_SetVipData(Held<protocol::VIPNtfInfo>(user.vip()));
  SetHome({user.xpos(), user.ypos()});
  MainMenuBar_SetHomePosX(user.xpos(), user.ypos());
  // Later updates must not do this, since they would take the view back to the city while the
  // player looks at another kingdom.
  if (login) SetServers(user);
  CachePlayerAndAlliance(user);
  if (user.power() != shownPower) MainCityBuilding_RunMainMenuBarResIconAction(RES_POWER);
  Chat_Main_RefreshWorldChannelTitle();
  SetBattleServers(user);
  AccountData_SetGuideFlag({user.guidelist().begin(), user.guidelist().end()});
}

Held<protocol::UserInfo> GetMyInfo() { return myInfo; }
// Does nothing before the first record has arrived. It changes the record and the cache, but not
// the account parameters such as Account::Power, which the caller must set as well if pages read
// them.
void ChangeMyInfo(const std::function<void(protocol::UserInfo&)>& change) {
  if (!myInfo) return;
  change(myInfo.edit());
  CachePlayer(*myInfo);
}

void Login_SetMapSizeByNetData(bool big) {
  // The map stays loaded during a quick reconnect, so its size must not change beneath it.
  if (Gamelogic_GetIsQuickReconnect()) return;
  g_WildMapWidth = g_WildMapHeight = big ? kBigMap : kSmallMap;
  GetMapManager().SetBigMap(big);
}
bool Check_IsUsingSmallMap() { return g_WildMapWidth == kSmallMap && g_WildMapHeight == kSmallMap; }

// Call it after Login_SetMapSizeByNetData, because the choice between the two sets of numbers
// depends on the stored size.
void Login_InitMapConfig() {
  zgame::Note("InitTemplePosIdMap");
  // First the scales at which the map changes its level of detail, then the size of a tile, and the size of the map in
  // tiles. Only the host knows the other numbers.
  zgame::Note(Check_IsUsingSmallMap() ? "InitMapConstansValue 0.35 0.5 0.65 240 120 512 512 16 16 1024 1024"
                                      : "InitMapConstansValue 0.35 0.4 0.5 240 120 1024 1024 8 8 1024 1024");
  zgame::Note("LoadSingleObjMaps");
  GetMapManager().LoadMapTempleDataInfo();
  zgame::Note("LoadWildMapWaterGids 15#52#90#127 2#3#4#5#6#7#8#15#52#77#78#79#80#81#82#83#90#127");
  zgame::Note("SetBoundarySingleTileName map_tiles_130_132_129_131");
}

MODULE(Account, UserInfo) {
  myInfo = {};
  // Stands for an unknown home until SetUsetInfo brings the real position.
  SetHome({-1, -1});
  g_SimpleAllianceInfo = {};
  g_FBiconurl.clear();
  g_FBiconurlWithTS.clear();
  g_UrlOntheWay = false;
  // The commands share one handler, so an address from any of these platforms ends up in
  // g_FBiconurl.
  for (const char* platform : {"fbPicUrl", "gpPicUrl", "twitterPicUrl", "vkPicUrl"})
    OnPlatformCommand(platform, UpdatePicture);
  g_WildMapWidth = g_WildMapHeight = kSmallMap;
}
