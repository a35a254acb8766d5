/*
 * Stores what the server sends about the account at the login and decides how the game begins.
 * Login_OnClientConfigInfo is the turning point: it stores the configuration, then either ends a
 * quick reconnect in the current scene or finishes a full login and loads the first scene. That
 * choice relies on m_isNewBie and *g_bGetBuildInfoMsg, so the temple message and the buildings
 * have to arrive before the configuration to count.
 */
#include "login/FirstWave.h"

#include "Cinematic/GodSelection.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/Trailer.h"
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Royal.h"
#include "Olympus/Government.h"
#include "Olympus/OlympusMsg.h"
#include "SceneMap/city/MainCity.h"
#include "UISystem/Changed.h"
#include "core/AccountData.h"
#include "core/Analytics.h"
#include "core/ChatIcons.h"
#include "core/Edition.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "gamestate/Load.h"
#include "gamestate/Logo.h"
#include "gamestate/Reconnect.h"
#include "generalbattle/BattleState.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/ZGUtils.h"
#include "login/Connection.h"
#include "login/Portal.h"
#include "login/Reports.h"
#include "message/CommMsg.h"
#include "outside/Mail.h"
#include "outside/MainMenuBar.h"
#include "outside/Temple.h"
#include "outside/UserOption.h"
#include "protobuf/account2.pb.h"
#include "protobuf/hero.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/server.pb.h"
#include "store/DiamondShop.h"
#include "store/Purchase.h"

namespace {
// Clears the old list first, so keys that the server no longer sends don't remain. The two test
// switches turn on for the value 1 and off for another value; if their key is missing, they keep
// their state.
void StoreConfiguration(const protocol::ClientConfigInfo& config) {
  zgame::CAccountData& account = GetAccountData();
  account.ClearClientConfigDetail();
  for (const protocol::ClientConfigDetail& pair : config.list()) {
    account.AddClientConfigDetailData(pair.key(), pair.value());
    if (pair.key() == "ABTest_PersiaAttack") AccountData_SetCanRunABTestGuide(pair.value() == 1);
    if (pair.key() == "ABTest_TitanWarning") AccountData_SetCanRunABTestTitanWarning(pair.value() == 1);
  }
}

// Shows which buildings have changed while the game was offline, for example on another device.
void RefreshCity() {
  for (int i = 0; i < GetAccountData().GetBuildingInfoLen(); ++i) {
    const zgame::ZGProperty building = GetAccountData().GetBuildingInfoByIndex(i).GetSubParam();
    maincity_refreshCityDisplay(building.GetInt("ID"), building.GetInt("Pos"), true);
  }
  Buildings_Changed();
}

// No scene is loaded here, so the running one has to catch up on what it missed: it refreshes the
// data it shows, while the government, the mail and the city entry are requested in every scene.
void FinishQuickReconnect() {
  const int scene = GetGameLogicManager().GetCurrentStateType();
  if (scene == enGameState_WildMap) zgame::CZGUtils::CallSendWildMapViewRequest(1);  // the map may have changed
  if (scene == enGameState_GeneralBattle) {
    gamestate_generalbattlestate_AskFightDetail();
    gamestate_generalbattlestate_SyncTeamStateToServer();
    gamestate_generalbattleState_resume(false);
  }
  for (const int guide : Cinematic_Guide_GetUnFinishGuides()) Cinematic_FinishGuide(guide);
  if (scene == enGameState_MainCity) RefreshCity();
  Olympus_Msg_ReqForGOVERNMENTInfo(g_Olympus_Job_Normal);
  Mail_Main_List_ReconnectReqNewMail();
  Packet_Cmd(ENTER_CITY_PRE_REQ);
  Gamelogic_SetMsgReceiveComplete(false);
  if (g_needQuery && !Util_IsBanShuVersion()) GameLogic_IapListReq(false);
  // Cleared near the end, so that the calls above still run as part of the quick reconnect. The
  // next ordinary login depends on it, because Login_OnClientConfigInfo tests this flag.
  Gamelogic_SetIsQuickReconnect(false);
  Outdated();
}

// A new player gets the trailer or the opening map even without building data. For others without
// it, no load starts here; Login_OnClientConfigInfo has left the timeout running for that case.
void LoadFirstScene() {
  if (m_isNewBie) return Trailer_IsInUse() ? gamestate_Start_load_MapTrailer() : gamestate_Start_load_beginMap();
  if (*g_bGetBuildInfoMsg) gamestate_Start_load_MainCity(enLoadMainCity_FromLogin);
}

void FinishLogin() {
  // Stops the progress reports that Util_DebugShowCurProtocolName sends for a new device.
  g_isNewDevice = false;
  if (GetIsNewPlayer()) {
    Util_TrackEventAndParam("NewPlayerEnterGameEnd", "UserUID", m_userId);
    SaveNewPlayer(0);
  }
  SaveGameRecord();
  Login_SendLanguageToServer();
  Util_SendUserInfo();
  LoadFirstScene();
  Olympus_Msg_ReqForGOVERNMENTInfo(g_Olympus_Job_Normal);
  Chat_Helper_CreateIconFileNameMap();
  Olympus_Msg_SetOlympusOverallMap();
  Util_HideWaitingNetInLoadingPage();
}

// The entries can be in any order, but the names are added by rising page number: page 1 "B"
// followed by page 0 "A" is stored as "A", "B". If a page occurs twice, its first entry counts.
void StoreTalentPageNames(const protocol::TempleInfo& temple) {
  zgame::CTalentInfo& talents = GetAccountData().GetTalentInfo();
  talents.ClearTalentPageNames();
  for (int page = 0; page < temple.names_size(); ++page) {
    const auto& names = temple.names();
    const auto found = std::find_if(names.begin(), names.end(), [&](const auto& entry) { return entry.page() == page; });
    if (found != names.end()) talents.AddTalentPageName(found->names());
  }
}
}  // namespace

bool m_isNewBie = false;

void Login_OnClientConfigInfo(const protocol::ClientConfigInfo& config) {
  Util_DebugShowCurProtocolName(__func__);
  WaitingConnnect_End();
  // Without the city's buildings, keep the timeout, or else the loading page would stay open forever.
  if (m_isNewBie || *g_bGetBuildInfoMsg || Gamelogic_GetIsQuickReconnect()) Login_StopTimeOut();
  StoreConfiguration(config);
  // The configuration is stored by now, so both ways use the new values.
  if (Gamelogic_GetIsQuickReconnect()) return FinishQuickReconnect();
  FinishLogin();
}

void Login_OnShareOpenNtf(const protocol::ShareOpenInfo& share) {
  Util_DebugShowCurProtocolName(__func__);
  zgame::CAccountData& account = GetAccountData();
  account.SetIntParam(Account::GoogleIconStatu, share.googleiconstatu());
  account.SetIntParam(Account::AutoStoryOpen, share.autostoryopen());
  account.SetIntParam(Account::ShowFbBindDiamondine, share.showfbbinddiamondine());
  account.SetInt64Param(Account::BindDiamondMineRewardTime, share.binddiamondminerewardtime());
  account.SetIntParam(Account::FbBindTryBindAccount, share.fbbindtrybindaccount());
  account.SetIntParam(Account::MoreFbButton, share.morefbbutton());
  account.SetIntParam(Account::AutoShowFbLogin, share.autoshowfblogin());
  account.SetIntParam(Account::FbTrackingLoginReward, share.fbtrackingloginreward());
}

void Login_OnTempleNtf(const protocol::TempleInfo& temple) {
  Util_DebugShowCurProtocolName(__func__);
  zgame::CAccountData& account = GetAccountData();
  account.SetIntParam(Account::GodID, temple.id());
  account.SetIntParam(Account::TalentPoint, static_cast<int>(temple.point()));
  account.SetIntParam(Account::TalentPageID, temple.currentpage());
  account.SetIntParam(Account::RecommendID, temple.recommendid());
  Temple_Believe_SetNewTable(temple.newtable());
  // Set but not cleared here: a later message without the flag doesn't turn a new player into an
  // established one. The module resets it.
  if (temple.isnewbee()) m_isNewBie = true;
  StoreTalentPageNames(temple);
  for (const protocol::SimpleGod& god : temple.list()) {
    // Looks the god up instead of indexing, which would add gods that the selection page doesn't
    // list.
    const auto known = g_godStateListInGodSelPage.find(god.godid());
    if (known != g_godStateListInGodSelPage.end()) known->second = god.status();
  }
}

void Login_SendLanguageToServer() {
  protocol::SetUserLangReq request;
  request.set_lang(UserOption_language_GetCurrSelLanguageIndex());
  Packet_Full(SET_USER_LANG_REQ, request);
}

MODULE(Account, FirstWave) {
  // The flag of one account must not lead the next one into the opening scene.
  m_isNewBie = false;
  HANDLE(CLIENT_CONFIG_NTF, Login_OnClientConfigInfo);
  HANDLE(SHARE_OPEN_NTF, Login_OnShareOpenNtf);
  HANDLE(TEMPLE_INFO_NTF, Login_OnTempleNtf);
}
