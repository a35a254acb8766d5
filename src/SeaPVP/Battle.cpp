#include "SeaPVP/Battle.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/MailKind.h"
#include "Enum/March.h"
#include "Enum/SeaPVP.h"
#include "ProgManager/MarchRequest.h"
#include "SeaPVP/Mainmenubar.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/AccountData.h"
#include "outside/Mail.h"
#include "protobuf/march3.pb.h"

using protocol::SeaDelayMessage;

SeaBattle g_seaBattle;
Changed SeaBattle_Changed;

namespace {
enum { kUnknown, kAtHome, kAtSea } ship = kUnknown;

// Deletes the battle reports. The sea battle and the dungeon use the same list.
void DeleteReports() {
  UI_ClosePageLayerByName("UI/Mail_Combat_ShareCacheList");
  GetAccountData().GetMailInfo().ReleaseMailListByType(EVENT_REPORT);
  Mail_Main_List_ClearCacheMailListData();
}
}  // namespace

void SeaBattle_Begin() {
  if (std::exchange(ship, kAtSea) == kAtHome) DeleteReports();
}

void SeaBattle_End() {
  if (std::exchange(ship, kAtHome) != kAtSea) return;
  g_seaBattle = {};
  Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine();
  DeleteReports();
}

const SeaDelayMessage& SeaBattle_Phase() {
  const int64_t now = GetCurrServerTime();
  for (const SeaDelayMessage& phase : g_seaBattle.phases->list())
    if (phase.starttime() <= now && now < phase.endtime()) return phase;
  return SeaDelayMessage::default_instance();
}

bool SeaBattle_IsEndKnown() {
  const protocol::SeaMapCircle& circle = *g_seaBattle.circle;
  return circle.has_endpos() && circle.endpos().xpos() >= 0 && circle.endpos().ypos() >= 0;
}
bool SeaBattle_IsSafe(zgame::Tile tile) {
  const protocol::SeaMapCircle& circle = *g_seaBattle.circle;
  return !circle.has_curpos() ||
         std::hypot(tile.x - circle.curpos().xpos(), tile.y - circle.curpos().ypos()) <= circle.curlen();
}

bool Event_SeaPVP_Mainmenubar_IsFightBegin() {
  const int64_t now = GetCurrServerTime();
  return std::ranges::any_of(g_seaBattle.phases->list(), [now](const SeaDelayMessage& phase) {
    return phase.type() == SEA_WAR_START && phase.endtime() < now;
  });
}

bool Event_SeaPVP_Mainmenubar_CanQuicklyExit() { return SeaBattle_Phase().type() == SEA_WAIT_USER_JOIN; }

const protocol::SeaTroopNtf& Event_SeaPVP_Mainmenubar_GetArmyInfo() { return *g_seaBattle.troops; }

void Event_SeaPVP_Mainmenubar_SendSearchArmy(int x, int y) {
  if (!g_seaBattle.troops) return;
  if (g_seaBattle.troops->cityarmy().empty()) return Tip("LC_ALERT_march_army_not_enough");
  protocol::MarchReqInfo request = MarchRequest_To(x, y, SEA_PVP_BOX_SEARCH);
  protocol::ProArmyInfo& sailor = *request.add_troops();
  sailor.set_armytype(g_seaBattle.troops->cityarmy(0).armytype());
  sailor.set_armycount(1);
  Packet_Full(MARCH_REQ, request);
}

// The offer to return ends when the ship has new soldiers. It has them if their number grows. It also has them if the player
// was choosing soldiers and there are enough for a return: the server may not have reported the old ones as lost. A sinking
// ship still reports its last soldiers, which must not end the offer.
void Event_SeaPVP_Mainmenubar_OnSEA_TROOP_NTF(Held<protocol::SeaTroopNtf> troops) {
  std::ranges::sort(*troops.edit().mutable_cityarmy(), std::greater(), &protocol::ProArmyInfo::armytype);
  const auto count = [](const Held<protocol::SeaTroopNtf>& told) {
    return Event_SeaPVP_Mainmenubar_GetArmyNum(told->totaltroops());
  };
  const bool isMore = g_seaBattle.troops && count(troops) > count(g_seaBattle.troops);
  const bool isCrew = g_seaBattle.returns && count(troops) >= std::max<int64_t>(g_seaBattle.revival->mintroops(), 1);
  if (g_seaBattle.revival && (isMore || isCrew)) g_seaBattle.returned = std::exchange(g_seaBattle.revival, {})->revivetime();
  if (!count(troops)) g_seaBattle.returned = -1;  // the ship is lost, and the next offer may have the same end
  SeaBattle_Keep(&SeaBattle::troops, std::move(troops));
}
void Event_SeaPVP_Mainmenubar_OnSEA_DELAY_MESSAGE_NTF(Held<protocol::SeaDelayMessageList> phases) {
  SeaBattle_Keep(&SeaBattle::phases, std::move(phases));
}
void Event_SeaPVP_Mainmenubar_OnSEA_STAT_NTF(const protocol::SeaNewsList& news) {
  const std::vector<protocol::SeaNews> entries(news.list().begin(), news.list().end());
  if (entries.empty()) return;
  if (UI_HasPageLayer(kSeaBar)) return Event_SeaPVP_Mainmenubar_PushNotify(entries);
  g_seaBattle.news.insert(g_seaBattle.news.end(), entries.begin(), entries.end());
}
void Event_SeaPVP_Mainmenubar_SetMiscInfo(const protocol::SeaMiscInfo& figures) {
  SeaBattle_Keep(&SeaBattle::figures, Held(figures));
}

MODULE(Events, SeaPVP_Battle) {
  g_seaBattle = {};
  ship = kUnknown;
  HANDLE(SEA_TROOP_NTF, Event_SeaPVP_Mainmenubar_OnSEA_TROOP_NTF);
  HANDLE(SEA_STAT_NTF, Event_SeaPVP_Mainmenubar_OnSEA_STAT_NTF);
  HANDLE(SEA_DELAY_MESSAGE_NTF, Event_SeaPVP_Mainmenubar_OnSEA_DELAY_MESSAGE_NTF);
}
