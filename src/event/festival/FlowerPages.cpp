/*
 * Builds the pages of the flower event: the tabs with players and quests, the results after the
 * event, and the ranking of those who sent flowers to one player. ShowPlayers serves both the
 * event and the results, so the panel of the one and the page of the other need nodes with the
 * same names. A touch on a player's row requests the givers, and their response leads to
 * EventFlower_Rank. The painters only read the stored data and can run again at each update.
 */
#include "event/festival/FlowerPages.h"

#include "Enum/DataFile.h"
#include "UISystem/Description.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "core/Host.h"
#include "event/ChestBar.h"
#include "event/EventTabs.h"
#include "event/Quests.h"
#include "event/Rewards.h"
#include "event/festival/Flower.h"
#include "host/AccountData.h"
#include "outside/UserOption.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "shopbag/Gifts.h"

using protocol::ProRankInfo;

namespace {
void ShowRules(const Page& page) {
  UI_HelpOnTouch(page, "Help", "LC_EVENT_Flower_Vote_Name", "LC_EVENT_Flower_Vote_Page_intro");
}

// Suggested players come after the ranked ones and continue their numbers.
void ShowPlayer(const Node& row, ProRankInfo player, int place, bool canGive) {
  // `player` is a copy, so the new number doesn't reach the stored list. With three ranked and two
  // suggested players, the rows get the numbers 1 to 5.
  player.set_rank(place);
  RankRow_Show(row, player);
  Write(row, "Name", player.name());
  // The listeners run after this function has returned, so they hold copies of the ID and the
  // recipient, not references to `player`.
  row.addTouchEventListener([id = player.userid()] { EventFlower_ReqList(kFlowerGivers, id); });
  Say(row, "Send", "LC_COMMON_sent_gift_button");
  // Players can't send flowers to themselves, and the results page passes false for `canGive` to
  // hide the button in all rows.
  Show(row, "Send", canGive && player.userid() != GetAccountData().GetPlayerUserID());
  OnTouch(row, "Send", [to = Recipient{player.userid(), player.name(), player.allianceid()}] { ShopBag_FlowerBagOpen(to); });
}

void ShowPlayers(const Node& panel, bool canGive) {
  Say(panel, "Caption", "LC_EVENT_Flower_Rank_title_3");
  Say(panel, "RankTitle", "LC_EVENT_rank");
  Say(panel, "NameTitle", "LC_COMMON_Name1");
  Say(panel, "ScoreTitle", "LC_EVENT_Flower_Rank_title_6");
  const ListView list = UI_GetListView(panel, "List");
  list.removeAllItems();
  // These texts remain if the player isn't in the list. Otherwise the loop replaces them with his
  // numbers.
  std::string score = GetGameTextChar("LC_EVENT_Flower_Rank_title_10"), rank = GetGameTextChar("LC_COMMON_Unoccupied");
  for (int place = 1; const ProRankInfo& player : Flower_Players()) {
    ShowPlayer(UI_AddRow(list, UI_GetNode(panel, "Player")), player, place++, canGive);
    if (player.userid() != GetAccountData().GetPlayerUserID()) continue;
    score = std::to_string(player.power());
    // This is the rank from the stored entry, because ShowPlayer sets the row's number only in its
    // own copy.
    rank = std::to_string(player.rank());
  }
  Write(panel, "OwnScore", GetGameTextChar("LC_EVENT_Flower_Rank_title_5") + score);
  Write(panel, "OwnRank", GetGameTextChar("LC_EVENT_Flower_Rank_title_2") + rank);
}

void PaintPlayers(const EventPage& page) {
  const Node panel = UI_GetNode(page, "Flowers");
  // The listeners below capture this handle by value, so they don't depend on the local variable
  // or on `page`.
  const Held<protocol::ProEventDetailInfo> detail = page.data().detail;
  Say(panel, "Hint", "LC_EVENT_EVENT_func_64");
  Write(panel, "Points", GetGameTextChar("LC_EVENT_EVENT_title_point") + std::to_string(detail->points()));
  Write(panel, "Rank", GetGameTextChar("LC_EVENT_ENENT_my_rank") + std::to_string(detail->rank()));
  Say(panel, "Awards", "LC_EVENT_Monopoly_Prize");
  OnTouch(panel, "Awards",
          [detail] { Event_AwardOpen(detail->info().rankrewards(), detail->info().pointlimit(), "", true); });
  Say(panel, "Ranks", "LC_EVENT_Flower_Rank_title_4");
  OnTouch(panel, "Ranks", [detail] { Event_RankOpen(detail->info().type(), detail->info().id()); });
  ShowPlayers(panel, true);
  ChestBar_ShowFitting(panel, PointChests_Of(detail->info()), detail->points());
}

void PaintQuests(const EventPage& page) {
  const Node panel = UI_GetNode(page, "Quests");
  // The callback asks for the quests again. It copies the type because `page` is only a reference
  // parameter.
  UI_ShowPeriod(UI_GetNode(panel, "Reset"), 0, page.data().quests->resettime(), "LC_BUILD_Blackmarket_Reset",
                [type = page.type] { AskQuests.send(type); });
  // Quest_AddRows adds to the list, so the old rows must go first.
  UI_GetListView(panel, "List").removeAllItems();
  Quest_AddRows(panel, page.type, {.closes = true});
}

void ShowChampion(const Node& panel, const ProRankInfo& champion, std::string_view titleKey) {
  Say(panel, "Title", titleKey);
  // Without a champion the name is empty, and a placeholder text takes its place.
  Write(panel, "Name", champion.name().empty() ? GetGameTextChar("LC_EVENT_Flower_Rank_title_14") : champion.name());
  const ImageView portrait = UI_GetImageView(panel, "Portrait");
  CommUIFunc_SetPlayerAvatar(champion.userid(), champion.icon(), champion.avatar(), portrait);
  // With the ID 0 there is no player to look up, so the portrait doesn't react to touches.
  portrait.setTouchEnabled(champion.userid() != 0);
  portrait.addTouchEventListener([id = champion.userid()] { UserOption_PlayerInfo_Request(id); });
}
}  // namespace

void Flower_Paint(const EventPage& page) {
  ShowRules(page);
  EventTabs_Show(page,
                 {{.caption = "LC_ALLIANCE_rank_title", .panel = "Flowers", .paint = PaintPlayers},
                  {.caption = "LC_QUEST_Quest_title2", .panel = "Quests", .paint = PaintQuests, .waits = Quest_CanClaim}});
}

void EventFlower_AwardPage() {
  // Both titles are looked up before the page opens. If either is missing, nothing opens, rather
  // than a page with only one champion filled in.
  const zgame::DataRow receiver = GetGameData(DataFileTitle, g_flowerTitles[0]),
                       giver = GetGameData(DataFileTitle, g_flowerTitles[1]);
  if (!receiver || !giver) return;
  const Page page = UI_OpenPage("UI/Flower_rank", "LC_EVENT_Flower_Vote_Name");
  ShowRules(page);
  Say(page, "Over", "LC_EVENT_Flower_Rank_title_7");
  ShowChampion(UI_GetNode(page, "Champion1"), Flower_Champions().recvchampion(), receiver.GetChar("Name_LC"));
  ShowChampion(UI_GetNode(page, "Champion2"), Flower_Champions().sendchampion(), giver.GetChar("Name_LC"));
  // The page itself is the panel here, and nobody can send flowers from it.
  ShowPlayers(page, false);
}

void EventFlower_Rank(const ProRankInfo& receiver, const RankInfos& givers) {
  constexpr int kMost = 500;
  Ranks_Open({.title = receiver.name(),
              .ranks = {givers.begin(), givers.begin() + std::min(kMost, givers.size())},
              .of = &receiver});
}
