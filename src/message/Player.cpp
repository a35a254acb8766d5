/*
 * Stores the player's own data from the server, such as name, power, shield, god and titles, and
 * refreshes the displays that depend on it. Most values go into the host's account data. Where a
 * display should react only to a real difference, Change stores the value and tells whether it was
 * new. Name and power are also kept in the player's UserInfo, so their handlers update both
 * places.
 */
#include "Cinematic/Naming.h"
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/Login.h"
#include "Skin/CitySkin.h"
#include "UISystem/Changed.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/UIManager.h"
#include "actor/ProgressBars.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "event/festival/Flower.h"
#include "event/topbattle/KickBall.h"
#include "host/AccountData.h"
#include "login/AccountCentre.h"
#include "login/Connection.h"
#include "login/UserInfo.h"
#include "outside/CityPages.h"
#include "outside/Harvest.h"
#include "outside/MainMenuBar.h"
#include "outside/Rename.h"
#include "outside/UserOption.h"
#include "protobuf/account.pb.h"
#include "protobuf/account2.pb.h"
#include "protobuf/building.pb.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/hero.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/temple3.pb.h"
#include "protobuf/topbattle3.pb.h"

namespace {
// Stores a value, and returns whether it has changed.
template <class T>
bool Change(AccountKey<T> key, T value) {
  zgame::CAccountData& account = GetAccountData();
  // The account has separate functions for int and 64-bit values, and only the matching branch is
  // compiled. T is deduced from the key and the value, so the two types must agree exactly.
  if constexpr (std::is_same_v<T, int>) {
    // With 90 stored, a value of 90 returns false and writes nothing, while 80 is stored and
    // returns true.
    if (account.GetIntParam(key) == value) return false;
    account.SetIntParam(key, value);
  } else {
    if (account.GetInt64Param(key) == value) return false;
    account.SetInt64Param(key, value);
  }
  return true;
}
}  // namespace

void CommMsg_OnUserInfoNtf(Held<protocol::UserInfo> info) { SetUsetInfo(info); }

void CommMsg_OnSyncMiscInfo(const protocol::SyncMisc& misc) {
  Util_DebugShowCurProtocolName(__func__);
  zgame::CAccountData& account = GetAccountData();
  account.SetIntParam(Account::MaxMapTroopCount, misc.maxmaptroopcount());
  account.SetIntParam(Account::CityStatus, misc.citystatus());
  account.SetInt64Param(Account::MuteExpiredMs, misc.muteexpiredms());
  account.SetInt64Param(Account::SilenceExpiredMs, misc.silenceexpiredms());
  account.SetInt64Param(Account::NextOnlineChestTime, misc.nextonlinechesttime());
  account.SetInt64Param(Account::NextOnlineChestStart, misc.nextonlinecheststart());
  account.SetIntParam(Account::CityEndureMax, misc.cityenduremax());
  account.SetIntParam(Account::FaithTitleID, misc.faithtitleid());
  account.SetInt64Param(Account::FlowerRelocateTime, misc.flowerrelocatetime());
  account.SetInt64Param(Account::InstantRecallCD, misc.instantrecallcd());
  account.SetIntParam(Account::IconFrame, misc.curiconframe());
  account.SetIntParam(Account::BubbleFrame, misc.curbubbleframe());
  g_flowerTitleTab = {misc.flowertitle().begin(), misc.flowertitle().end()};

  // Both results are taken before they are combined. With the calls joined directly by ||, a
  // change of the first value would skip the second call, and the new misc value wouldn't be
  // stored.
  const bool endureChanged = Change(Account::CityEndure, misc.cityendure());
  const bool miscChanged = Change(Account::Misc, misc.misc());
  if (endureChanged || miscChanged) CityWall_Repair_RefreshPage();
  // The skin is optional in this message. If it is missing, the current selection stays.
  if (misc.has_skin()) g_curSelSkinID = misc.skin();
  AccountData_SetShowGamePopTip(misc.talentreset());
  TopBattle_Event_KickBall_SetSearchFootballCD(misc.searchcd());
}

void CommMsg_OnChgUserMiscNtf(const protocol::UserMisc& misc) {
  Util_DebugShowCurProtocolName(__func__);
  // The cost of renaming is refreshed only if this value is different, while the menu bar is
  // updated after every message.
  if (Change(Account::UserMisc, misc.misc())) Rename_Refresh_CostInfo();
  MainMenuBar_UpdateActionPointWarSpearStatus();
}

void CommMsg_OnSyncResearchSwitch(const protocol::ResearchSwith& opened) {
  Util_DebugShowCurProtocolName(__func__);
  GetAccountData().SetBooleanParam(Account::ScoutFlag, opened.scoutflag());
  GetAccountData().SetIntParam(Account::HunterLevel, opened.maxmonsterlvl());
}

void CommMsg_OnUserShieldNtf(const protocol::UserShieldInfo& shield) {
  Util_DebugShowCurProtocolName(__func__);
  GetAccountData().SetInt64Param(Account::ShieldStart, shield.shieldstart());
  GetAccountData().SetInt64Param(Account::ShieldEnd, shield.shieldend());
}

void CommMsg_OnPowerUpdateNtf(const protocol::PowerUpdateInfo& update) {
  // Must be read before Change overwrites the power, because both the harvest display and the
  // comparison at the end need the old number.
  const int64_t before = CommUIFunc_GetResNumByResType(RES_POWER);
  // The starting number for the display is never below 0, even if the old power is negative.
  g_Harvest_Res_PerNum[RES_POWER] = std::max<int64_t>(before, 0);
  if (!Change(Account::Power, update.power())) return;
  // Keeps the power in the player's UserInfo equal to the one in the account data.
  ChangeMyInfo([&](protocol::UserInfo& info) { info.set_power(update.power()); });
  MainCityBuilding_RunMainMenuBarResIconAction(RES_POWER);
  // A rise from 1200 to 1500 plays the particles. A fall from 1500 to 1300 only runs the action of
  // the icon.
  if (update.power() > before) MainMenuBar_PlayPowerUpPartical();
}

// Handles the answer for both the name and the nickname. The stored data is updated first, then
// the account centre, and the pages are closed and refreshed at the end.
void CommMsg_OnRenameAck(const protocol::RenameReqInfo& renamed) {
  Answered();
  if (renamed.optype() == MODIFY_NAME) {
    GetAccountData().SetStringParam(Account::Name, renamed.newname());
    Cinematic_func_Begin_SetInputNameSuc(renamed.newname());
  }
  if (renamed.optype() == MODIFY_NICKNAME) GetAccountData().SetStringParam(Account::NickName, renamed.newname());
  ChangeMyInfo([&](protocol::UserInfo& info) {
    renamed.optype() == MODIFY_NAME ? info.set_name(renamed.newname()) : info.set_nickname(renamed.newname());
  });
  RoleChange change;
  // Read from the account data instead of the message, because after a change of nickname the
  // message contains the nickname, while the account centre gets the name.
  change.name = GetAccountData().GetStringParam(Account::Name);
  Login_RefreshAccountCenterInfo(Util_GetAccountID(), change);
  // Either of the two pages may have been used for renaming, so both are closed.
  UI_ClosePageLayerByName("UI/Rename");
  UI_ClosePageLayerByName("UI/Rename_new");
  Player_Changed();
}

void CommMsg_OnMyGodInfoNtf(const protocol::SyncGodInfo& info) {
  Util_DebugShowCurProtocolName(__func__);
  // The three values are written into the stored god's property, and God_Changed follows once they
  // are all in place, so no page repaints with a mixture of old and new values.
  zgame::ZGProperty god = GetAccountData().GetMyGodInfo().GetSubParam();
  god.SetInt("ID", info.godid());
  god.SetInt("Level", info.level());
  god.SetInt64("Exp", info.exp());
  God_Changed();
}

// This handler and the similar ones below pass on the whole message instead of copying single
// fields.
void CommMsg_OnMyTitleTotalInfoNtf(Held<protocol::UserTitleInfo> titles) { AccountData_SetMyTitleTotalInfo(titles); }
void CommMsg_OnTopBattleMyTitleInfoNtf(Held<protocol::SyncTopBattleMineTitleNtf> titles) {
  AccountData_SetMyTopBattleTitleInfo(titles);
}
void CommMsg_OnFinalTopBattleMyTitleInfoNtf(Held<protocol::SyncTopBattleMineTitleNtf> titles) {
  AccountData_SetMyFinalTopBattleTitleInfo(titles);
}
void CommMsg_OnEventDungeonListNtf(Held<protocol::EventDungeonList> dungeons) { AccountData_SetEventDungeonInfo(dungeons); }
// The message has no content that is read here. Its arrival alone sets the flag.
void CommMsg_OnWAR_SUPPLY_NTF() { AccountData_SetShowBattleFailedAward(true); }

void Gamelogic_SyncUserMiscBits(const protocol::SingleInt64& bits) {
  // A missing value must not be confused with 0: a 0 that was sent clears all the bits, while a
  // missing one leaves them as they are.
  if (bits.has_id()) GetAccountData().SetInt64Param(Account::MISC_BITS, bits.id());
}

MODULE(Messages, CommMsg_Player) {
  HANDLE(SYNC_USER_MISC_BITS, Gamelogic_SyncUserMiscBits);
  HANDLE(USER_INFO_NTF, CommMsg_OnUserInfoNtf);
  HANDLE(SYNC_MISC, CommMsg_OnSyncMiscInfo);
  HANDLE(SYNC_USER_MISC, CommMsg_OnChgUserMiscNtf);
  HANDLE(SYNC_RESEARCH_SWITCH, CommMsg_OnSyncResearchSwitch);
  HANDLE(USER_SHIELD_NTF, CommMsg_OnUserShieldNtf);
  HANDLE(POWER_UPDATE_NTF, CommMsg_OnPowerUpdateNtf);
  HANDLE(RENAME_ACK, CommMsg_OnRenameAck);
  HANDLE(SYNC_GOD_INFO, CommMsg_OnMyGodInfoNtf);
  HANDLE(USER_TITLE_NTF, CommMsg_OnMyTitleTotalInfoNtf);
  HANDLE(SYNC_TOP_BATTLE_MINE_TITLE_NTF, CommMsg_OnTopBattleMyTitleInfoNtf);
  HANDLE(SYNC_TOP_BATTLE_FINAL_MINE_TITLE_NTF, CommMsg_OnFinalTopBattleMyTitleInfoNtf);
  HANDLE(EVENT_DUNGEON_LIST, CommMsg_OnEventDungeonListNtf);
  HANDLE(WAR_SUPPLY_NTF, CommMsg_OnWAR_SUPPLY_NTF);
}
