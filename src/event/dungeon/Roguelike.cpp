// Stores the data of the current dungeon run, and sends requests that start, continue or refresh it.
#include "event/dungeon/Roguelike.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MailKind.h"
#include "Enum/Roguelike.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "event/dungeon/Run.h"
#include "event/dungeon/RunEntry.h"
#include "event/dungeon/RunPage.h"
#include "host/AccountData.h"
#include "outside/Mail.h"

using protocol::BaseHero;
using protocol::ProArmyInfo;
using protocol::RougeBattleInfo;
using protocol::RougeEquips;

// The record in it is replaced as a whole by StoreRecord whenever the server sends a new one.
// Between those messages other handlers edit single parts of it, such as the equipment list, so
// don't keep references into it across messages.
Run g_run;

namespace {
// Kept outside g_run so that Event_RoguelikeMain_Reset leaves it alone. Each stored record
// overwrites it.
int64_t talentPoints = 0;  // unspent; they aren't lost when a run ends

// Searches linearly and returns the hero together with the Held that its list came from, or an
// empty result if no ID matches.
Held<BaseHero> Find(const Held<protocol::HeroList>& heroes, int id) {
  for (BaseHero& hero : *heroes.share()->mutable_list())
    if (hero.id() == id) return {heroes, hero};
  return {};
}

// Checks one direction only: each of `entries` needs a partner in `among` with the same key, and
// empty `entries` give true. The callers therefore compare the sizes first. With unique keys,
// equal sizes and this check mean equal sets, in whatever order: for old IDs 3, 5 and new IDs 5,
// 7, the 7 has no partner, so the result is false.
template <class List, class Key>
bool HasAll(const List& among, const List& entries, Key key) {
  return std::ranges::all_of(
      entries, [&](const auto& entry) { return std::ranges::find(among, std::invoke(key, entry), key) != std::end(among); });
}
}  // namespace

// ---- Data of the current run

const RogueHeroes& Event_RoguelikeMain_GetHeroList() { return g_run.record->herose().list(); }
const RogueTroops& Event_RoguelikeMain_GetArmyList() { return g_run.record->armylist(); }
int64_t Event_RoguelikeMain_GetArmyMaxNum() { return g_run.record->armymax(); }

// Tests the record first because the search goes through its mutable hero list.
Held<BaseHero> Event_RoguelikeMain_GetHeroByID(int id) {
  if (!g_run.record) return {};
  return Find({g_run.record, *g_run.record.share()->mutable_herose()}, id);
}
Held<BaseHero> Event_RoguelikeMain_GetStartHeroByID(int id) {
  if (!g_run.startOptions) return {};
  return Find({g_run.startOptions, *g_run.startOptions.share()->mutable_herose()}, id);
}
// The IDs come out in ascending order, because StoreRecord has sorted the heroes.
std::vector<int> Event_RoguelikeMain_GetHeroIDsByStatusType(int status) {
  std::vector<int> ids;
  for (const BaseHero& hero : Event_RoguelikeMain_GetHeroList())
    if (hero.status() == status) ids.push_back(hero.id());
  return ids;
}
int Event_RoguelikeMain_GetCountByStatusType(int status) {
  return static_cast<int>(Event_RoguelikeMain_GetHeroIDsByStatusType(status).size());
}
int Event_RoguelikeMain_GetQualityByIndex(int place) { return At(Event_RoguelikeMain_GetHeroList(), place).quality(); }
int Event_RoguelikeMain_GetArmyLevelByType(int armyType) {
  return GetGameData(DataFileWarriorData, armyType).GetInt("INT_Level");
}
// An unknown ID gives the default message, whose equipid is 0. Callers use that to detect a
// missing piece. The result refers into the record, so look the piece up again after a message
// from the server.
const RougeEquips& Event_RoguelikeMain_GetEquipInfoByID(int id) {
  const RogueEquips& all = g_run.record->equips();
  const auto equip = std::ranges::find(all, id, &RougeEquips::equipid);
  return equip == all.end() ? RougeEquips::default_instance() : *equip;
}
bool Event_RoguelikeMain_SortByID(const BaseHero& one, const BaseHero& other) { return one.id() < other.id(); }
// Puts the highest quality first. Heroes of equal quality count as equivalent, so an unstable sort
// may place them in either order.
bool Event_RoguelikeMain_SortByQuality(const BaseHero& one, const BaseHero& other) {
  return one.quality() > other.quality();
}

// Translates the round counted over the whole run into a layer and a round within it, by looking
// for the entry with the same number. If the run is in round 12 and the entry for 12 has layer 2
// and layerround 2, the result is {2, 2}. Without such an entry both stay 0.
RogueRound Event_RoguelikeMain_GetCurLayerAndLayerRound() {
  for (const protocol::RoundInfo& round : g_run.record->layerinfo())
    if (round.round() == g_run.record->round()) return {round.layer(), round.layerround()};
  return {};
}
RogueFails Event_RoguelikeMain_GetFailTimes() { return {g_run.record->losepoint(), g_run.record->maxlosepoint()}; }
int Event_RoguelikeMain_GetCurRound() { return g_run.record->round(); }
// Reaching the limit is enough: with a limit of 3, the third loss ends the run.
bool Event_RoguelikeMain_IsFailure() { return g_run.record->losepoint() >= g_run.record->maxlosepoint(); }
// The counter must pass the last round. With maxround 30, round 30 is still to be played and 31
// means success.
bool Event_RoguelikeMain_IsSuccess() { return g_run.record->round() > g_run.record->maxround(); }
int64_t Event_RoguelikeMain_GetTalentPoint() { return talentPoints; }
void Event_RoguelikeMain_SetTalentPoint(int64_t points) { talentPoints = points; }

// Heroes are compared by ID alone, but troops by type and count together, so 500 soldiers of a
// type that become 400 count as a change.
bool Event_RoguelikeMain_IsHeroAndArmyChange(const RogueHeroes& oldHeroes, const RogueTroops& oldTroops,
                                             const RogueHeroes& newHeroes, const RogueTroops& newTroops) {
  const auto troop = [](const ProArmyInfo& troops) { return std::pair(troops.armytype(), troops.armycount()); };
  return oldHeroes.size() != newHeroes.size() || oldTroops.size() != newTroops.size() ||
         !HasAll(oldHeroes, newHeroes, &BaseHero::id) || !HasAll(oldTroops, newTroops, troop);
}
bool Event_RoguelikeMain_IsEquipChange(const RogueEquips& before, const RogueEquips& now) {
  return before.size() != now.size() || !HasAll(before, now, &RougeEquips::equipid);
}

void ShowTroop(const Node& cell, const ProArmyInfo& troop) {
  const zgame::DataRow soldier = GetGameData(DataFileWarriorData, troop.armytype());
  UI_GetImageView(cell, "Icon").loadTexture(soldier.GetChar("Icon"));
  UI_GetImageView(cell, "Star").loadTexture(CommUIFunc_GetNormalStartIconByStarLv(soldier.GetInt("INT_Level")));
  Write(cell, "Count", Whole(troop.armycount()));
}

// ---- Requests

namespace {
// Close first, then request. Closing the page deletes the data of the run, and a reset of g_run
// after the request would also clear openRequest, so the answer would no longer open the page.
void RequestRun(int request) {
  Event_RoguelikeMain_Close();
  Request(request, g_run.openRequest);
}
}  // namespace

void Event_RoguelikeMain_NewFightReq() { RequestRun(ROUGE_NEW_FIGHT_REQ); }
void Event_RoguelikeMain_ContinueFightReq() { RequestRun(ROUGE_CONTINUE_FIGHT_REQ); }
void Event_RoguelikeMain_NewFightChooseListReq() { Request(ROUGE_GET_NEWFIGHT_CHOOSE_LIST_REQ, g_run.startOptionsRequest); }
void Event_RoguelikeMain_ReqRogueFightNtf() { Packet_Cmd(ROUGE_DUNGEON_REFRESH_REQ); }
void Event_RoguelikeMain_ReqTempBuff() { Packet_Number(ROUGE_DUNGEON_BUY_TEMP_BUFF_REQ, 1); }

// ---- Messages from the server

namespace {
// Puts the lists in the order that the getters promise before the record becomes visible to them.
void StoreRecord(Held<RougeBattleInfo> record) {
  const auto heroes = record.edit().mutable_herose()->mutable_list();
  std::sort(heroes->begin(), heroes->end(), Event_RoguelikeMain_SortByID);
  std::ranges::sort(*record.edit().mutable_armylist(), std::greater(), &ProArmyInfo::armytype);
  talentPoints = record->talentpoint();
  // A new record settles the accepted offer, so a later refusal must not bring it back.
  g_run.acceptedEntry = {};
  g_run.record = std::move(record);
}

void DeleteReports() {
  GetAccountData().GetMailInfo().ReleaseMailListByType(EVENT_REPORT);
  Mail_Main_List_ClearCacheMailListData();
}
}  // namespace

// Only an answer to RequestRun opens the page. A record that nobody is waiting for just refreshes
// it.
void Event_RoguelikeMain_OnRogueFightACK(Held<RougeBattleInfo> record) {
  const bool wanted = Answered(g_run.openRequest);
  if (record->status() == RSTATUE_CHOSE_HEROS) DeleteReports();  // the list must not show battle reports of the previous run
  StoreRecord(std::move(record));
  if (wanted) Event_RoguelikeMain_Open();
  else Event_RoguelikeMain_Refresh();
}

// Handles a change of the run, for example after the choice of a hero, round or reward. It
// compares the old and new data for the red marks, stores the new record, and then updates what
// depends on it.
void Event_RoguelikeMain_OnRogueFightNtf(Held<RougeBattleInfo> record) {
  Answered(g_run.actionRequest);
  // This refers to the stored record, so both comparisons must come before StoreRecord, which
  // replaces that record and takes over the new one.
  const RougeBattleInfo& old = *g_run.record;
  Event_RoguelikeMain_RefreshEquipRedNode({}, old.equips(), record->equips());
  Event_RoguelikeMain_RefreshHeroRedNode({}, old.herose().list(), old.armylist(), record->herose().list(),
                                         record->armylist());
  StoreRecord(std::move(record));
  // The event page keeps its own copy of the progress, so it has to be requested separately.
  Event_RoguelikeRefreshRound();
  Event_RoguelikeMain_Refresh();
  Event_RoguelikeMain_Success();
}

// Also forgets all pending requests in g_run: an answer that arrives later counts as unwanted.
void Event_RoguelikeMain_Reset() { g_run = {}; }

MODULE(Events, Roguelike) {
  Event_RoguelikeMain_Reset();
  // Needed in addition to the reset above, which doesn't touch the points.
  talentPoints = 0;
  HANDLE(ROUGE_FIGHT_ACK, Event_RoguelikeMain_OnRogueFightACK);
  HANDLE(ROUGE_FIGHT_NTF, Event_RoguelikeMain_OnRogueFightNtf);
}
