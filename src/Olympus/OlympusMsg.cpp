/*
 * Holds the one record of the royal city and takes in the packets that change it. A full reply
 * replaces the record and a tile notice edits the alliance in it; both then fire
 * RoyalCity_Changed, upon which open pages read the record again. The getter hides a record that
 * belongs to a kingdom not in view, and the checks for casting skills build on it. Lists of skills
 * do not touch the record but go to the separate store of skills.
 */
#include "Olympus/OlympusMsg.h"

#include "Enum/Cmd.h"
#include "Enum/Royal.h"
#include "Olympus/Donation.h"
#include "Olympus/PopMenu.h"
#include "Olympus/PresidentSkills.h"
#include "UISystem/MapLookups.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "login/Connection.h"
#include "outside/MainMenuBar.h"
#include "protobuf/map.pb.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/temple3.pb.h"

// Carries no data. Whoever fires it must have stored the new record before.
Changed RoyalCity_Changed;

namespace {
struct State {
  Held<protocol::MonumentDetailInfo> m_detail;
} state;
}  // namespace

// Returns nothing if the stored data belongs to another kingdom than the one in view.
Held<protocol::MonumentDetailInfo> Olympus_Msg_GetOlympusDetail() {
  // A hidden record is kept, not dropped: with data of kingdom 12 stored, a look at 15 gives
  // nothing, and a return to 12 gives the same data again.
  const bool inView = state.m_detail->serverid() == GetAccountData().GetCurrentViewServerID();
  return inView ? state.m_detail : Held<protocol::MonumentDetailInfo>();
}
// Does not fire RoyalCity_Changed; the caller does so when everything else is up to date as well.
void Olympus_Msg_SetOlympusDetail(Held<protocol::MonumentDetailInfo> city) { state.m_detail = city; }

bool Olympus_Msg_CheckIsPresident(int64_t userID) {
  // The test for a positive ID keeps user 0 from matching a city without a king, whose president
  // ID is 0.
  return userID > 0 && Olympus_Msg_GetOlympusDetail()->simple().presidentid() == userID;
}

// The king can cast skills only during peace. A conqueror from another kingdom has none.
bool Olympus_Msg_CheckCanUsePresidentSkill(int64_t userID) {
  const auto city = Olympus_Msg_GetOlympusDetail();
  // Peace is the closed status, so a locked war rules out casting too. A record of kingdom 12
  // whose holding alliance is from 15 fails the last condition.
  return CommUIFunc_IsCurrentViewServerEqualLocation() && Olympus_Msg_CheckIsPresident(userID) &&
         city->status().status() == MONUMENT_STAT_CLOSE && city->simple().allianceserverid() == city->serverid();
}
// Unlike the king, the god lord is bound neither to peace nor to the kingdom of the holding
// alliance.
bool Olympus_Msg_CheckCanUseGodLordSkill(int64_t userID) {
  return CommUIFunc_IsCurrentViewServerEqualLocation() && userID > 0 &&
         Olympus_Msg_GetOlympusDetail()->simple().godid() == userID;
}

// Splits one status into two flags, of which at most one is set: locked gives true and false, open
// gives false and true, and peace clears both. The map label and the menu read the second flag
// instead of the status in the record.
void Olympus_Msg_SetOlympusWarStatus(int status) {
  GetMapManager().SetOlympusRoyalWarLocked(status == MONUMENT_STAT_LOCK);
  GetMapManager().SetOlympusRoyalWarEnable(status == MONUMENT_STAT_OPEN);
}

void Olympus_Msg_SetOlympusOverallMap() {
  const auto city = Olympus_Msg_GetOlympusDetail();
  if (!city) return;
  const protocol::SimpleMonument& holder = city->simple();
  zgame::Note("SetOverallViewMapOlympusDisplay " + std::to_string(holder.pos().serverid()) + " " +
              std::to_string(city->god()) + " " + std::to_string(holder.alliance().allianceid()) + " " +
              std::to_string(holder.ownerhomeserverid()));
}

void Olympus_Msg_ReqForMOUNUMENT_Detail(int serverID) {
  protocol::MonumentReqInfo request;
  request.set_serverid(serverID);
  Packet_Full(MONUMENT_REQ, request);
}

void Olympus_Msg_OnMONUMENT_ACK(Held<protocol::MonumentDetailInfo> city) {
  Util_DebugShowCurProtocolName(__func__);
  // The view may have moved on while the reply was under way. A late reply must not replace the
  // record of the kingdom now shown.
  if (city->serverid() != GetAccountData().GetCurrentViewServerID()) return;
  Olympus_SkillDonate_SetMyDonateTimes(city->mydonatetimes());
  Olympus_SkillDonate_SetDonatePoint(city->donatepoint());
  Olympus_SkillDonate_SetDonateLeftTimesInfo({city->mydonatetimesbymode().begin(), city->mydonatetimesbymode().end()});
  zgame::Note("SetKingUID " + std::to_string(city->simple().presidentid()));
  // From here on the order matters: the label and the overall map below read the stored record,
  // and the label also takes its color from the war flags set in the next line.
  Olympus_Msg_SetOlympusDetail(city);
  Olympus_Msg_SetOlympusWarStatus(city->status().status());
  MainMenu_RefreshOlympusWarButton();
  Olympus_RefreshOlympusTitleUI();
  Olympus_Msg_SetOlympusOverallMap();
  GetActorManager().GetWildRoyalBuilding().SetWildBuildingDisplay();
  // Comes last, so that listeners find the record and the war flags both renewed.
  RoyalCity_Changed();
}

void Olympus_Msg_OnMONUMENT_TILE_NTF(const protocol::MonumentTileInfo& holder) {
  // Compares with the stored record, not with the view, so a record that is hidden at the moment
  // is kept current too.
  if (!state.m_detail || state.m_detail->serverid() != holder.serverid()) return;
  protocol::SimpleAlliance& alliance = *state.m_detail.edit().mutable_simple()->mutable_alliance();
  // Only these four fields are taken over. The king and the war status stay as they were.
  alliance.set_allianceid(holder.alliance().allianceid());
  alliance.set_name(holder.alliance().name());
  alliance.set_abbr(holder.alliance().abbr());
  alliance.set_logo(holder.alliance().logo());
  RoyalCity_Changed();
}

void Olympus_Msg_OnMONUMENT_SKILL_LIST_ACK(const protocol::MonumentSkillList& skills) {
  Util_DebugShowCurProtocolName(__func__);
  // Merges by skill ID: known skills are overwritten, new ones added, and those absent from the
  // list remain.
  for (const protocol::PresidentSkill& skill : skills.list()) Olympus_SkillSetPresidentSkillInfo(skill);
  // Refreshes the map: after a lost connection, it still shows the state from before.
  Olympus_SkillExcuteAllSkill();
  MainMenuBar_RefreshGodPenaltySkill();
}

MODULE(Features, OlympusMsg) {
  state = {};
  HANDLE(MONUMENT_ACK, Olympus_Msg_OnMONUMENT_ACK);
  HANDLE(MONUMENT_TILE_NTF, Olympus_Msg_OnMONUMENT_TILE_NTF);
  HANDLE(MONUMENT_SKILL_LIST_ACK, Olympus_Msg_OnMONUMENT_SKILL_LIST_ACK);
}
