/*
 * Opens the ranking page and fills the rows that show a place, a name and a score. Event ranks go
 * from Event_RankOpen, which asks for them, to the event's kind, which shows them;
 * Event_RankOpenInner passes the stored ranks to Ranks_Open. Kingdom scores take a path of their
 * own, from Ranks_AskKingdoms through the response handler to Event_KVKScoreRankOpen. Both fill
 * the page through Open and AddRow. The flag `alliances` must match the data: with it, userid
 * holds the ID of an alliance, which changes the picture, the mark for the own row and what a tap
 * opens.
 */
#include "event/Ranks.h"

#include <algorithm>

#include "Enum/AccountKey.h"
#include "Enum/EventType.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "host/AccountData.h"
#include "outside/Union.h"
#include "outside/UserOption.h"
#include "protobuf/event.pb.h"
#include "protobuf/task3.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_rank";

// Marks that the player asked for the kingdom scores. Without it, a response doesn't open the
// page.
Wanted kingdomRequest;

// Opens the page with its header and an empty list.
Page Open(const std::string& title, std::string_view nameKey, std::string_view scoreKey) {
  const Page page = UI_OpenPage(kPage);
  Write(page, "Title", title);
  // Hidden by default; ShowPlayer makes it visible for a ranking that has a player to show.
  Show(page, "Portrait", false);
  Say(page, "RankTitle", "LC_EVENT_rank");
  Say(page, "NameTitle", nameKey);
  Say(page, "ScoreTitle", scoreKey);
  UI_GetListView(page, "List").removeAllItems();
  return page;
}

Layout AddRow(const Page& page, Control row) { return UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, row)); }
}  // namespace

// Places count from 1. ShowBadge relies on an empty name for a place without a picture.
std::string_view PlaceBadge(int place) {
  return Numbered<std::string_view, 3>{{"ui_sign_rank1.png", "ui_sign_rank2.png", "ui_sign_rank3.png"}}[place];
}

namespace {
void ShowBadge(const Node& row, int place) {
  const ImageView badge = UI_Find<ImageView>(row, "Badge");
  const std::string_view picture = PlaceBadge(place);
  badge.loadTexture(picture);
  badge.setVisible(!picture.empty());
  // The number stands in for the badge. Place 2 shows its picture and hides the number, place 4
  // shows the number, and so does any place in a row without a Badge control.
  Show(row, "Rank", !badge || picture.empty());
}
}  // namespace

void RankRow_Show(const Node& row, const protocol::ProRankInfo& rank, bool alliances) {
  const int64_t own = alliances ? Union_GetIDAbbrName().id : GetAccountData().GetPlayerUserID();
  Write(row, "Rank", std::to_string(rank.rank()));
  ShowBadge(row, rank.rank());
  UI_Find(row, "Frame").setColor(UserOption_rank_GetColor(rank.godid()));
  if (const ImageView portrait = UI_Find<ImageView>(row, "Portrait"))
    alliances ? portrait.loadTexture(AllianceFlag(rank.icon()))
              : CommUIFunc_SetPlayerAvatar(rank.userid(), rank.icon(), rank.avatar(), portrait);
  Write(row, "Name", FullName(rank.name(), rank.alliance(), rank.serverid(), NameIn::List));
  Write(row, "Score", Whole(rank.power()));
  // A player without an alliance can have the ID 0 here. The first test keeps such a player from
  // matching a row whose ID is 0, too.
  Show(row, "Own", own && rank.userid() == own);
  row.setInt64UserData(rank.userid());
  row.setTouchEnabled(true);
  // The handler for a player carries the ID itself. The one for alliances is a plain function
  // without captures, so it needs the ID on the row.
  if (!alliances) return row.addTouchEventListener([id = rank.userid()] { UserOption_PlayerInfo_Request(id); });
  row.setIntUserData(static_cast<int>(rank.userid()));  // for UserOption_Click_AllianceInfo
  row.addTouchEventListener(UserOption_Click_AllianceInfo);
}

protocol::ProRankInfo Ranks_Mine(const protocol::ProEventRankListInfo& ranks, bool alliances) {
  const zgame::CAccountData& account = GetAccountData();
  const AllianceName alliance = Union_GetIDAbbrName();
  const int64_t id = alliances ? alliance.id : account.GetPlayerUserID();
  const auto own = std::ranges::find(ranks.infos(), id, &protocol::ProRankInfo::userid);
  // An entry in the list is preferred, because it is complete. The ID 0 is never looked up, so
  // that a player without an alliance isn't given someone else's entry.
  if (id && own != ranks.infos().end()) return *own;
  // Reached if the player isn't among the listed ranks, for example at place 250 when the list
  // ends at 100. The rank and points then come from the message and the rest from the account;
  // avatar and godid keep their defaults.
  protocol::ProRankInfo mine;
  mine.set_rank(ranks.rank());
  mine.set_power(ranks.points());
  mine.set_userid(id);
  mine.set_name(alliances ? alliance.name : account.GetStringParam(Account::Name));
  mine.set_alliance(alliance.abbr);
  mine.set_serverid(account.GetHomeServerID());
  mine.set_icon(alliances ? Union_GetAllianceLogo() : account.GetIntParam(Account::Icon));
  return mine;
}

void RankRow_ShowOwn(const Node& row, const protocol::ProRankInfo& rank, bool alliances) {
  constexpr int kLastCounted = 30000;
  RankRow_Show(row, rank, alliances);
  // Must follow RankRow_Show, which writes the plain number. Rank 30000 stays as it is, while
  // 30001 gets a second line of text.
  if (rank.rank() > kLastCounted)
    Write(row, "Rank", Whole(rank.rank()) + "\n" + GetGameTextChar("LC_ALLIANCE_rank_outside"));
}

void Podium_Show(const Node& panel, const RankInfos& ranks, bool alliances) {
  constexpr int kPlaces = 3;
  for (int i = 0; i < kPlaces; ++i) {
    const Node place = UI_GetNode(panel, "Place" + std::to_string(i + 1)), lord = UI_GetNode(place, "Lord");
    const Text nobody = UI_Find<Text>(place, "Nobody");
    // Fills the places by position in `ranks`, not by the rank in the entry, so the entries must
    // come in order. With two entries, the third place shows Nobody and hides Lord.
    lord.setVisible(i < ranks.size());
    nobody.setVisible(i >= ranks.size());
    nobody.setString(GetGameTextChar("LC_COMMON_Rank_Nobady"));
    if (i < ranks.size()) RankRow_Show(lord, ranks[i], alliances);
  }
}

namespace {
void ShowPlayer(const ImageView& portrait, const protocol::ProRankInfo& player) {
  portrait.setVisible(true);
  CommUIFunc_SetPlayerAvatar(player.userid(), player.icon(), player.avatar(), portrait);
  portrait.setTouchEnabled(true);
  portrait.addTouchEventListener([id = player.userid()] { UserOption_PlayerInfo_Request(id); });
}
}  // namespace

void Ranks_Open(const RankPage& ranks) {
  const Page page = Open(ranks.title, "LC_COMMON_Name1", ranks.scoreKey);
  if (ranks.of) ShowPlayer(UI_GetImageView(page, "Portrait"), *ranks.of);
  if (ranks.ranks.empty()) Say(AddRow(page, "Empty"), "Text", "LC_EVENT_EVENT_No_ranking");
  for (const protocol::ProRankInfo& rank : ranks.ranks) RankRow_Show(AddRow(page, "Row"), rank, ranks.alliances);
}

void Event_RankOpen(int type, int id, int server) {
  // Each kind of event can show its ranks in its own way, so the page is chosen by the kind
  // instead of being opened here.
  Event_AskRanks(type, id, server, [type] { Event_KindOf(type).showRanks(type); });
}
void Event_RankOpenInner(int type) {
  // An event that is no longer listed has no simple info, so its type is read from the stored
  // detail. The ranks must have been stored before this is called, and so must the detail in that
  // case.
  const int bigType =
      Event_HasEventByType(type) ? Event_GetSimpleEventInfo(type)->bigtype() : Event_Data(type).detail->info().bigtype();
  Ranks_Open({Event_GetNameByType(type), Event_Data(type).ranks->infos(), bigType == ALLIANCE_EVENT});
}

void Ranks_AskKingdoms(int eventType, int id) {
  protocol::KvkTrainServerScoreReq request;
  request.set_type(eventType);
  request.set_id(id);
  Request(KVK_TRANING_SERVER_SCORE_REQ, request, kingdomRequest);
}
void Event_KVKScoreRankOpen(const protocol::KvkTrainServerList& scores) {
  constexpr size_t kMost = 4;  // shows only the first four in the response
  std::vector<protocol::KvkTrainServerScore> ranked(scores.serverscore().begin(), scores.serverscore().end());
  // Cutting comes before sorting, so the server's order decides who is shown. Of the scores 10,
  // 40, 20, 30, 50, the last is dropped and the page shows 40, 30, 20, 10.
  ranked.resize(std::min(ranked.size(), kMost));
  // Sorts in descending order, and equal scores by the higher server ID: with 100 points each,
  // server 7 comes before server 3.
  std::ranges::sort(ranked, std::greater(),
                    [](const auto& score) { return std::pair(score.totalscore(), score.serverid()); });
  const Page page = Open(GetGameTextChar("LC_EVENT_War_Recovery_2"), "LC_CHAT_Button_nations", "LC_EVENT_get_more_point_2");
  for (const protocol::KvkTrainServerScore& score : ranked) {
    const Layout row = AddRow(page, "Row");
    // The new row is already in the list, so the count is its place: 1 for the first. This works
    // because Open has emptied the list. Kingdoms with equal scores still get different numbers.
    Write(row, "Rank", std::to_string(UI_GetListView(page, "List").getItemsCount()));
    Write(row, "Name", std::to_string(score.serverid()));
    Write(row, "Score", Whole(score.totalscore()));
    Show(row, "Own", score.serverid() == GetAccountData().GetHomeServerID());
  }
}

void Event_KVK_TRANING_SERVER_SCORE_ACK(const protocol::KvkTrainServerList& scores) {
  if (Answered(kingdomRequest)) Event_KVKScoreRankOpen(scores);
}

MODULE(Events, EventRanks) {
  // Drops a pending request, so that a late response to it doesn't open the page.
  kingdomRequest = {};
  HANDLE(KVK_TRANING_SERVER_SCORE_ACK, Event_KVK_TRANING_SERVER_SCORE_ACK);
}
