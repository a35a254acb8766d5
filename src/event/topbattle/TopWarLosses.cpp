/*
 * Shows the ranking of lost soldiers and the player's own rewards as two tabs of one page. A touch
 * on the menu bar or the event's `open` handler requests the ranks, and `showRanks` later passes
 * the answer to Event_TheTopWar_UserRankOpen. It stores the ranking in `state` before it opens the
 * page, because the paint functions of the tabs read it from there. Both tabs check whether the
 * player's city is in a kingdom of the war, and replace most of their content with a message if it
 * isn't.
 */
#include "event/topbattle/TopWarLosses.h"

#include <algorithm>

#include "Enum/EventType.h"
#include "Enum/MenuBar.h"
#include "UISystem/Description.h"
#include "UISystem/ItemRow.h"
#include "UISystem/KeptRows.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/EventTabs.h"
#include "event/Ranks.h"
#include "event/topbattle/TopWar.h"
#include "host/AccountData.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"

using protocol::ProEventRankListInfo;

namespace {
constexpr char kPage[] = "UI/Event_Peakwar_Rank_Award";
constexpr int kType = SOLO_EVENT_DEAD_TROOPS, kPodium = 3;
KeptRows rows(kPage, "Row");

struct State {
  TopWarRanking m_losses;  // the ranking on the page
} state;

// Both limits of a tier are inclusive, and `rankd` is the smaller number: with tiers 1 to 1 and 2
// to 5, rank 5 gets the second one. If tiers overlap, the first in the list wins. A rank outside
// the tiers gives an empty list, which the rewards tab turns into a message.
ItemList RewardFor(const ProEventRankListInfo& losses) {
  const auto isHis = [rank = losses.rank()](const auto& tier) { return tier.rankd() <= rank && rank <= tier.ranku(); };
  const auto tier = std::ranges::find_if(losses.rankrewards(), isHis);
  return tier == losses.rankrewards().end() ? ItemList() : ItemList(tier->items());
}

// Shows the items for the souls of lost soldiers, evenly spaced in the panel. Shows none if there are more than four, or if
// the player hasn't joined the war.
void ShowSouls(const Node& panel, const ProEventRankListInfo& losses, bool joined) {
  constexpr int kMost = 4;
  const int count = joined && losses.deadsoul_size() <= kMost ? losses.deadsoul_size() : 0;
  // Runs over all four controls, not just the used ones, so that items of an earlier painting are
  // hidden again.
  for (int i = 0; i < kMost; ++i) {
    const Node soul = UI_GetNode(panel, "Soul" + std::to_string(i + 1));
    soul.setVisible(i < count);
    if (i >= count) continue;
    // Divides the panel into `count` equal slots and centers the item in its slot. With a width of
    // 400, two items and an item width of 80, the left edges are 60 and 260, so the centers are at
    // 100 and 300. `count` can't be 0 here, as the line above skips the rest.
    soul.setPositionX((panel.getContentSize().width * (2 * i + 1) / count - soul.getContentSize().width) / 2);
    UI_ShowItem(soul, {losses.deadsoul(i).itemid(), 0}, {.icon = "Icon"});
    Write(soul, "Count", std::to_string(losses.deadsoul(i).cnt()));
  }
}

// Shows the name of a player. With `tellsKingdom`, players from other kingdoms also get the number of their kingdom.
void ShowName(const Node& row, const protocol::ProRankInfo& lord, bool tellsKingdom = false) {
  const bool isForeign = lord.serverid() != GetAccountData().GetHomeServerID();
  Write(row, "Name", FullName(lord.name(), lord.alliance(), tellsKingdom && isForeign ? lord.serverid() : 0, NameIn::List));
}

void PaintRewards(const EventPage& page) { Event_TheTopWar_UserRankRefreshTab1(page, state.m_losses); }
void PaintRanking(const EventPage& page) { Event_TheTopWar_UserRankRefreshTab2(page, state.m_losses); }
void Paint(const EventPage& page) {
  Write(page, "Title", TopWar_Name(TopWar_OwnTemple().id));
  UI_HelpOnTouch(page, "Help", "LC_EVENT_EVENT_title_tips", "LC_TopBattlefield_rank_troopdieinfo");
  EventTabs_Show(page, {{"LC_EVENT_EVENT_Monster_siege_8", "Rewards", PaintRewards},
                        {"LC_ALLIANCE_rank_person_1", "Ranking", PaintRanking}});
}
}  // namespace

void Event_TheTopWar_UserRankReq() {
  if (!TopWar_IsKnown()) return Tip("LC_ALERT_bad_event_id");
  // The first kingdom of the temple identifies the ranking, so the player's own kingdom may be a
  // different one.
  Event_RankOpen(kType, 0, TopWar_OwnTemple().server);
}

void Event_TheTopWar_UserRankOpen(const TopWarRanking& losses) {
  // Checked again, because the war can be gone by the time the answer arrives. The page then just
  // doesn't open.
  if (!TopWar_IsKnown()) return;
  // Must come before the page opens, since painting reads this ranking.
  state.m_losses = losses;
  EventPage_Open(kPage, kType, Paint);
}

bool Event_TheTopWar_UserJoined() { return TopWar_IsAt(GetAccountData().GetLocationServerID()); }

void Event_TheTopWar_UserRankRefreshTab(const Page& page, int tab) { EventTabs_Choose(page, kType, tab); }

void Event_TheTopWar_UserRankRefreshTab1(const Page& page, const TopWarRanking& losses) {
  const Node panel = UI_GetNode(page, "Rewards");
  const bool joined = Event_TheTopWar_UserJoined();
  const ItemList items = joined ? RewardFor(*losses) : ItemList();
  Say(panel, "Heading", "LC_TopBattlefield_rank_myinfo");
  Say(panel, "PointsTitle", "LC_EVENT_EVENT_my_glory_point");
  Say(panel, "PlaceTitle", "LC_EVENT_ENENT_my_rank");
  Write(panel, "Points", std::to_string(losses->points()));
  Write(panel, "Place", std::to_string(losses->rank()));
  for (const char* control : {"PointsTitle", "Points", "PlaceTitle", "Place"}) Show(panel, control, joined);
  Say(panel, "Absent", "LC_TopBattlefield_rank_Invisible2");
  Show(panel, "Absent", !joined);

  Say(panel, "RewardTitle", "LC_EVENT_EVENT_Monster_siege_8");
  UI_ShowFirstItems(panel, items, "");
  // `items` is also empty for a player who hasn't joined, so this text has to tell the two cases
  // apart: no reward for his rank, or no part in the war.
  Say(panel, "NoReward", joined ? "LC_ALERT_ERROR_USER_CANNOT_GET_RANK_REWARD" : "LC_TopBattlefield_rank_Invisible2");
  Show(panel, "NoReward", items.empty());
  Say(panel, "Encouragement", "LC_TopBattlefield_rank_encourage");
  Show(panel, "Encouragement", joined && items.empty());

  Say(panel, "SoulsTitle", "LC_TopBattlefield_rank_specialreward");
  ShowSouls(UI_GetNode(panel, "Souls"), *losses, joined);
}

void Event_TheTopWar_UserRankRefreshTab2(const Page& page, const TopWarRanking& losses) {
  constexpr int kMost = 50;
  constexpr Color kForeign{142, 45, 163};  // for players from other kingdoms
  const Node panel = UI_GetNode(page, "Ranking");
  const bool joined = Event_TheTopWar_UserJoined();
  Say(panel, "RankTitle", "LC_ALLIANCE_rank_ranking");
  Say(panel, "NameTitle", "LC_COMMON_Name1");
  Say(panel, "ScoreTitle", "LC_EVENT_get_more_point_2");
  // A player who hasn't joined gets an empty ranking here, which makes the "Empty" text appear
  // instead of names.
  Event_TheTopWar_UserRankTop(panel, joined ? losses : TopWarRanking());
  const ListView list = UI_GetListView(panel, "List");
  list.removeAllItems();
  // The podium shows the first three places, so the list starts with the fourth. The limit counts
  // the podium too: of 60 entries, the list shows places 4 to 50, which are 47 rows. Without
  // `joined` it stays empty.
  for (int i = kPodium; joined && i < std::min(losses->infos_size(), kMost); ++i) {
    const Layout row = rows.Same(i + 1);
    RankRow_Show(row, losses->infos(i));
    ShowName(row, losses->infos(i));
    if (losses->infos(i).serverid() != GetAccountData().GetHomeServerID()) UI_GetNode(row, "Frame").setColor(kForeign);
    list.pushBackCustomItem(row);
  }
  // The player's own row doesn't depend on `joined`, unlike the podium and the list.
  const protocol::ProRankInfo mine = Ranks_Mine(*losses);
  RankRow_ShowOwn(UI_GetNode(panel, "Mine"), mine);
  ShowName(UI_GetNode(panel, "Mine"), mine);
}

void Event_TheTopWar_UserRankTop(const Node& panel, const TopWarRanking& losses) {
  Say(panel, "Empty", Event_TheTopWar_UserJoined() ? "LC_COMMON_Rank_Nobady" : "LC_TopBattlefield_rank_Invisible");
  Show(panel, "Empty", losses->infos().empty());
  Podium_Show(panel, losses->infos());
  // Stops at the end of a short ranking: with two entries, only "Place1" and "Place2" get a name.
  // It runs after Podium_Show so that the names with the kingdom are the ones that stay.
  for (int i = 0; i < std::min(losses->infos_size(), kPodium); ++i)
    ShowName(UI_GetNode(UI_GetNode(panel, "Place" + std::to_string(i + 1)), "Lord"), losses->infos(i), true);
}

MODULE(Events, TopWarLosses) {
  state = {};
  rows.Clear();
  // The page needs no event ID, so both handlers ignore their argument.
  Event_Is({kType}, {.asks = {},
                     .open = [](int) { Event_TheTopWar_UserRankReq(); },
                     .showRanks = [](int) { Event_TheTopWar_UserRankOpen(Event_Data(kType).ranks); }});
  MainMenuBar_OnTouch(MenuBar::kTopWar, Event_TheTopWar_UserRankReq);
}
