/*
 * Fills one page layout for two events, a boss on the world map and an invasion of it. PaintBoss
 * and PaintInvasion first call PaintCommon, which sets the shared parts and empties the list, and
 * then add their own texts, rewards and buttons. Buttons jump to the map, open a page of ranks or
 * rewards, or send a request whose answer is matched through `requests`. The state of the boss and
 * of the invasion is read from two globals, and points, ranks and rewards come from the detail of
 * the page.
 */
#include "event/ranks/Invasion.h"

#include <cmath>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Monster.h"
#include "SceneMap/map/WorldMapJump.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "event/Ranks.h"
#include "event/Rewards.h"
#include "event/ranks/MapEnemies.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"
#include "protobuf/map2.pb.h"

using protocol::EventInfo;
using protocol::ProEventDetailInfo;

namespace {
constexpr char kPage[] = "UI/Event_invade";

// Each mark belongs to one request from this page. The handlers at the end act only if Answered
// finds their mark, so a response that wasn't asked for here neither moves the map nor opens a
// page.
struct Requests {
  Wanted m_findCamp, m_damageRewards;
} requests;

std::string Line(std::string_view key, int64_t number) { return GetGameTextChar(key) + Short(number); }

// The best reward that the player has reached, shown in color. If there is none, the lowest one is shown in gray.
struct Reached {
  ItemList items;
  bool earned = false;
};
// Expects the steps from the best rank down and stops at the first that still includes the
// player's rank. With steps up to rank 1, 3 and 10, rank 2 gets the second. Rank 20 passes them
// all and ends with the last one unearned, and so does rank 0, which counts as having no rank.
Reached ByRank(const ProEventDetailInfo& detail) {
  Reached reached;
  for (const protocol::EventRankRewardInfo& step : detail.info().rankrewards()) {
    reached = {step.items(), detail.rank() > 0 && step.ranku() >= detail.rank()};
    if (reached.earned) break;
  }
  return reached;
}
Reached ByPoints(const ProEventDetailInfo& detail) {
  Reached reached;
  // Expects the scores in ascending order, so that each reached step replaces the one before. With
  // steps at 100, 500 and 1,000, a player with 600 points ends at 500. With 50 points, the first
  // step is taken because nothing has been found yet, and it stays unearned.
  for (const protocol::EventRewardParamInfo& step : detail.info().rewards())
    if (step.score() <= detail.points() || reached.items.empty()) reached = {step.items(), step.score() <= detail.points()};
  return reached;
}

void ShowReached(const EventPage& page, const Reached& reached) {
  const Node box = UI_GetNode(page, "Reached");
  UI_ShowFirstItems(box, reached.items, "");
  UI_SetGray(box, !reached.earned);
}

// Shows the items for the best rank, without their amounts.
void ShowBest(const Node& panel, const RankRewards& rewards) {
  ItemList items = rewards.empty() ? ItemList{} : ItemList(rewards[0].items());
  // The amounts are cleared in a copy, so the rewards in the detail keep theirs for the other
  // pages.
  for (ItemCount& item : items) item.count = 0;
  UI_ShowFirstItems(panel, items, "");
}

// Refreshes what the pages of the boss and of the invasion have in common.
void PaintCommon(const EventPage& page, bool isBoss) {
  // The touch handlers run long after this function has returned, so they capture this handle by
  // value.
  const Held<ProEventDetailInfo> detail = page.data().detail;
  Say(page, "Tips", "LC_EVENT_EVENT_title_tips");
  Say(page, "BoxTitle", "LC_EVENT_EVENT_Monster_siege_8");
  Say(page, "Ranks", "LC_EVENT_EVENT_view_ranking");
  Say(page, "RankRewards", "LC_EVENT_EVENT_Monster_siege_10");
  OnTouch(page, "Ranks", [detail] { Event_RankOpen(detail->info().type(), detail->info().id()); });
  ShowBest(UI_GetNode(page, "Best"), detail->info().rankrewards());
  // Both buttons lead to the same rewards. Only the kind of event decides which page shows them.
  for (const char* button : {"RankRewards", "Prizes"})
    OnTouch(page, button, [detail, isBoss] {
      const RankRewards& rewards = detail->info().rankrewards();
      isBoss ? Event_BoosAwardOpen(rewards) : Event_AwardOpen(rewards);
    });
  Show(page, "Life", isBoss);
  Show(page, "LifeText", isBoss);
  // Both painters add their text to the list after this call. Without emptying it, a refresh would
  // show the text twice.
  UI_GetListView(page, "List").removeAllItems();
}

// ---- The boss

void GoToBoss(int type) {
  const bool isListed = Event_HasEventByType(type);
  // A listed event that hasn't opened yet gets its own tip. The next check covers an event that is
  // no longer listed as well as an open one whose boss is gone, and it must come before the
  // position is read.
  if (isListed && !Event_IsEventOpened(type)) return Tip("LC_ALERT_EVENT_NOT_READY");
  if (!isListed || !g_MonsterEventInfo) return Tip("LC_ALERT_SIGNIN_IS_OVER");
  CommUIFunc_JumpToWorldMap(g_MonsterEventInfo->pos().xpos(), g_MonsterEventInfo->pos().ypos());
}

void PaintBoss(const EventPage& page) {
  if (!g_MonsterEventInfo) return;  // the boss is gone: the page keeps its contents
  PaintCommon(page, true);
  Show(page, "ReadyIn", false);
  const Held<ProEventDetailInfo> detail = page.data().detail;
  const protocol::MonsterEventInfo& boss = *g_MonsterEventInfo;
  // Rounds up to two decimals, so a boss with a little life left doesn't show 0%. A third of its
  // life gives 3333.33, then 3334, then 33.34. Subtracting 1e-9 keeps a value that is exact but
  // for a floating-point error, such as 1234.0000000000002, from being raised to 1235.
  const double life = std::ceil(Percent(boss.curhp(), boss.maxhp()) * 100 - 1e-9) / 100;
  UI_GetLoadingBar(page, "Life").setPercent(life);
  Write(page, "LifeText", GetGameTextChar("LC_EVENT_EVENT_World_BOSS_3") + ToText(life) + "%");
  Write(page, "State", Line("LC_EVENT_EVENT_World_BOSS_4", detail->points()));
  // Only the invasion has a second count, and a single boss needs no number.
  Write(page, "Count2", "");
  Write(page, "Count1", boss.bossnum() > 1 ? Line("LC_EVENT_EVENT_World_BOSS_5", boss.bossnum()) : "");
  Say(page, "BigTitle", "LC_EVENT_ENENT_my_rank");
  Write(page, "Value", std::to_string(detail->rank()));
  AddText(page, "List", "Body", GetGameTextChar("LC_EVENT_EVENT_World_BOSS_6"));
  ShowReached(page, ByRank(*detail));
  Say(page, "PointRewards", "LC_EVENT_EVENT_World_BOSS_9");
  // The rewards by damage are fetched on touch. Event_MonsterHurtRewardList opens their page when
  // the response arrives.
  OnTouch(page, "PointRewards", [] { Request(MONSTER_HURT_REWARD_LIST_REQ, requests.m_damageRewards); });
  Say(page, "Go", "LC_EVENT_EVENT_World_BOSS_7");
  OnTouch(page, "Go", [type = page.type] { GoToBoss(type); });
}

// ---- The invasion

std::string State(const protocol::PersianInvasionStatusNtf& invasion) {
  const std::string waves = std::to_string(invasion.curvalue()) + "/" + std::to_string(invasion.maxvalue());
  switch (invasion.status()) {
    case PERSIAN_INVASION_READY: return GetGameTextChar("LC_EVENT_EVENT_Monster_siege_5");
    case PERSIAN_INVASION_IN_PROGRESS: return GetGameTextChar("LC_EVENT_EVENT_Monster_siege_6") + waves;
    case PERSIAN_INVASION_FINISH: return GetGameTextChar("LC_EVENT_EVENT_Monster_siege_7") + waves;
    // PERSIAN_INVASION_UNJOIN ends up here, like any status without a case of its own.
    default: return GetGameTextChar("LC_EVENT_EVENT_Monster_siege_11");
  }
}

// Shows the invaders on the map. If the alliance doesn't take part yet, shows a camp to attack instead.
void GoToInvaders() {
  // Read at the moment of the touch and not captured while painting, so a change of status since
  // then counts. The status must have arrived by now, which is why AskInvasion is among the
  // event's requests.
  const protocol::PersianInvasionStatusNtf& invasion = *g_PersianInvasionStatusNtf;
  if (invasion.status() != PERSIAN_INVASION_UNJOIN)
    return CommUIFunc_JumpToWorldMap(invasion.pos().xpos(), invasion.pos().ypos());
  Request(SEARCH_PERSIAN_CAMP_REQ, requests.m_findCamp);
}

void PaintInvasion(const EventPage& page) {
  PaintCommon(page, false);
  const Held<ProEventDetailInfo> detail = page.data().detail;
  const protocol::PersianInvasionStatusNtf& invasion = *g_PersianInvasionStatusNtf;
  Write(page, "State", State(invasion));
  const bool ready = invasion.status() == PERSIAN_INVASION_READY;
  Show(page, "ReadyIn", ready);
  // The remaining time is used only while the invasion is getting ready. In any other status the
  // field is hidden and no timer is started.
  if (ready) UI_GetTextBMFont(page, "ReadyIn").startTimer(GetSecondsLeft(invasion.deltamsec()));
  Write(page, "Count1", Line("LC_EVENT_EVENT_title_point_alliance", detail->alliancepoint()));
  Write(page, "Count2", Line("LC_EVENT_EVENT_GuildRank", detail->rank()));
  Say(page, "BigTitle", "LC_EVENT_EVENT_my_glory_point");
  Write(page, "Value", Short(detail->points()));
  AddText(page, "List", "Body", GetGameTextChar("LC_EVENT_EVENT_Monster_siege_3"));
  // The box follows the player's points here, while for the boss it follows the rank.
  ShowReached(page, ByPoints(*detail));
  Say(page, "PointRewards", "LC_EVENT_EVENT_Monster_siege_9");
  OnTouch(page, "PointRewards", [detail] { Event_AwardPointOpen(detail->info().rewards()); });
  Say(page, "Go", "LC_EVENT_EVENT_Monster_siege_12");
  OnTouch(page, "Go", GoToInvaders);
}

// ---- Responses

void Event_SearchPersianCampAck(const protocol::SearchPersianCampAck& camp) {
  if (Answered(requests.m_findCamp)) CommUIFunc_JumpToWorldMap(camp.pos().xpos(), camp.pos().ypos());
}
void Event_MonsterHurtRewardList(const protocol::MonsterHurtList& steps) {
  if (Answered(requests.m_damageRewards)) Event_AwardBossHurtListOpen(steps.reward());
}
}  // namespace

void Event_InvadeOpen(bool isBoss) {
  // The boss's page is refused without g_MonsterEventInfo, because PaintBoss would return before
  // filling it.
  if (!isBoss || g_MonsterEventInfo) EventPage_Open(isBoss ? SOLO_EVENT_MONSTER : ALLIANCE_EVENT_PERSIA);
}

MODULE(Events, Invasion) {
  requests = {};
  HANDLE(SEARCH_PERSIAN_CAMP_ACK, Event_SearchPersianCampAck);
  HANDLE(MONSTER_HURT_REWARD_LIST_ACK, Event_MonsterHurtRewardList);
  // When the event stops, the boss is cleared before the menu bar is refreshed. From then on
  // Event_InvadeOpen refuses the boss, and a page still open keeps its last contents.
  Event_Is({SOLO_EVENT_MONSTER}, {.asks = {AskBoss, AskDetail}, .page = kPage, .paint = PaintBoss, .stopped = [](int) {
                                    g_MonsterEventInfo = {};
                                    MainMenuBar_RefreshMonterPanle();
                                  }});
  Event_Is({ALLIANCE_EVENT_PERSIA}, {.asks = {AskInvasion, AskDetail}, .page = kPage, .paint = PaintInvasion});
}
