/*
 * Lists rewards of sea battles and of the arena by turning the entries from the server into rows
 * for the common reward page. Rewards of a round or a season are kept after the first response, so
 * that opening them again needs no request. The response stores them and opens the list if the
 * player still waits for it. The functions that open these lists read the stored rewards and do
 * nothing if there are none. The prizes of the arena come from m_NewPrizeInfo instead.
 */
#include "SeaPVP/Awards.h"

#include <map>

#include "Enum/Cmd.h"
#include "Enum/SeaPVP.h"
#include "SeaPVP/RankLevel.h"
#include "SeaPVP/Season.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/Ranks.h"
#include "event/Rewards.h"
#include "outside/Arena.h"
#include "protobuf/common.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/grouparena3.pb.h"

using protocol::EventRankRewardInfo;

namespace {
constexpr char kPage[] = "UI/Event_SeaPVP_AwardPop";

struct State {
  std::map<int, RankRewards> m_seasons;                 // by season number: each season has other rewards
  std::map<std::pair<int, int>, RankRewards> m_rounds;  // by season number and by the rank for which the rounds are held
  int m_requestedRank = 0;                              // the rank in the pending request
  Wanted m_awardRequest;
} state;

void RequestAwards(int kind, int rank) {
  // The response handler builds its key from this rank, so it must be set with every request.
  // Season rewards pass 0, as they don't depend on a rank.
  state.m_requestedRank = rank;
  protocol::PairValueInt64 request;
  request.set_key(kind);
  request.set_value(rank);
  Request(GET_SEA_PVP_BATTLE_EVENT_AWARD_REQ, request, state.m_awardRequest);
}

int SeasonNumber() { return Event_SeaPVP_GetMsg()->seasonnum(); }

std::string OwnSuffix(bool own) { return own ? "(" + GetGameTextChar("LC_COMMON_ThisLv") + ")" : ""; }

// Places 1 to 3 have a badge. Lower places can be given in percent, such as "The best 50%".
RewardRow ForPlace(const EventRankRewardInfo& reward, int ownPlace = 0) {
  const int from = reward.rankd(), to = reward.ranku();
  // An own place of 0 means unknown or none and marks no row.
  const bool own = ownPlace && from <= ownPlace && ownPlace <= to;
  const std::string word = " " + GetGameTextChar("LC_EVENT_rank"), last = std::to_string(to);
  if (to <= 3) return {PlaceBadge(to), word + OwnSuffix(own), reward.items()};
  // A lower bound of 0 or less means that the upper one is a percentage, and a negative bound
  // marks the player's own row. With 0 and 50, the row is about the best 50% and has no mark.
  if (from <= 0) {
    const std::string part = GameTextStringReplace(GetGameTextChar("LC_EVENT_Team_Tournament_rank_1"), last + "%%", 1);
    return {"", part + OwnSuffix(from < 0), reward.items()};
  }
  // The bounds 4 and 10 give "4-10"; 5 and 5 give just "5".
  return {"", (from == to ? last : std::to_string(from) + "-" + last) + word + OwnSuffix(own), reward.items()};
}

// Each class of the arena has three levels.
RewardRow ForArenaLevel(const EventRankRewardInfo& reward) {
  // Ranks 1 to 3 belong to the first class, 4 to 6 to the second. Rank 5 gives place 4 / 3 = 1 and
  // level (5 + 2) % 3 + 1 = 2. The maximum keeps a rank of 0 or less in the first class.
  const size_t place = std::max(reward.ranku() - 1, 0) / 3;
  const auto entry = [=](const std::vector<std::string>& table) -> std::string_view {
    // Ranks beyond the table use its last entry.
    return table.empty() ? "" : std::string_view(table[std::min(place, table.size() - 1)]);
  };
  return {entry(g_PersonArena_Hall_tableLvIcon),
          GameTextStringReplace(GetGameTextChar(entry(g_PersonArena_Hall_tableLvName)), (reward.ranku() + 2) % 3 + 1, 1) +
              OwnSuffix(reward.ranku() == PersonArena_Hall_GetMyRankLv()),
          reward.items()};
}
}  // namespace

void SeaAwards_ShowRound() {
  const int rank = Event_SeaPVP_GetMatchRank();
  if (state.m_rounds.contains({SeasonNumber(), rank})) return Event_SeaPVP_OpenCurrRankAward();
  RequestAwards(SEA_PVP_EVENT_SCENE_REWARD, rank);
}

void Event_SeaPVP_OpenCurrRankAward() {
  const auto rewards = state.m_rounds.find({SeasonNumber(), Event_SeaPVP_GetMatchRank()});
  // Round rewards are stored under the rank that was requested. If the match rank is another one
  // by now and has no rewards stored, nothing opens.
  if (rewards == state.m_rounds.end()) return;
  std::vector<RewardRow> rows;
  for (const EventRankRewardInfo& reward : rewards->second) rows.push_back(ForPlace(reward));
  RewardList_Open("LC_EVENT_Round_Reward", rows);
}

void Event_SeaPVP_OpenAwardPop() {
  const Held<protocol::SeaPvPBattleEventInfo> season = Event_SeaPVP_GetMsg();
  if (!season) return;
  const Page page = UI_OpenPage(kPage, "LC_COMMON_Bonus");
  const std::string end = GetFormatTimeYMDHMString(season->eventawardtime() / 1000, "Y-m-d-H:M:S");
  Say(page, "About", "LC_EVENT_Sea_Season_Rewards", {season->seasonnum(), end});
  Write(page, "Best",
        GetGameTextChar("LC_EVENT_Sea_Season_Rank") + ": " +
            GetGameTextChar(Event_SeaPVP_GetRankRoundName(season->usermaxrank())));
  Say(page, "Season", "LC_EVENT_Season");
  OnTouch(page, "Season", [] {
    // The page stays open during the request. The response handler then closes it and opens the
    // list, as the next two lines do for known rewards.
    if (!state.m_seasons.contains(SeasonNumber())) return RequestAwards(SEA_PVP_EVENT_TOTAL_REWARD, 0);
    UI_ClosePageLayerByName(kPage);
    Event_SeaPVP_OpenSeasonAward();
  });
}

void Event_SeaPVP_OpenSeasonAward() {
  const auto rewards = state.m_seasons.find(SeasonNumber());
  if (rewards == state.m_seasons.end()) return;
  std::vector<RewardRow> rows;
  for (const EventRankRewardInfo& reward : rewards->second) {
    const int rank = reward.ranku();
    rows.push_back({Event_SeaPVP_GetRankIcon(rank),
                    GetGameTextChar(Event_SeaPVP_GetRankRoundName(rank)) + OwnSuffix(rank == Event_SeaPVP_GetMsg()->rank()),
                    reward.items()});
  }
  RewardList_Open("LC_EVENT_Season_reward", rows);
}

void Event_SeaPVP__OpenPrizeDetail(int kind) {
  enum { kDaily = 1, kLevel, kSeason };
  // Held until the end of the function, because the list chosen below points into it.
  const Held<protocol::GroupArenaAwardInfo> prizes = m_NewPrizeInfo;
  // Victories are the default for other numbers. At most one of the next three lines replaces it.
  std::pair list("LC_EVENT_Team_Tournament_times_reward_6", &prizes->winawardlist());
  if (kind == kDaily) list = {"LC_EVENT_Daily_reward", &prizes->dailyawardlist()};
  if (kind == kLevel) list = {"LC_OTHER_gve_stage_rewards", &prizes->levelawardlist()};
  if (kind == kSeason) list = {"LC_EVENT_Season_reward", &prizes->seasonawardlist()};
  const auto& [title, rewards] = list;
  if (rewards->empty()) return;
  // Season prizes go by the player's place among others, the remaining kinds by the level in the
  // arena.
  std::vector<RewardRow> rows;
  for (const EventRankRewardInfo& reward : *rewards)
    rows.push_back(kind == kSeason ? ForPlace(reward, prizes->mineinfo().rank()) : ForArenaLevel(reward));
  RewardList_Open(title, rows);
}

void Event_SeaPVP_OnRankSeasonAwardAck(const protocol::SeaPvPEventAward& award) {
  // Decides only about opening the list. The rewards are stored even if the player no longer
  // waits.
  const bool wanted = Answered(state.m_awardRequest);
  if (award.optype() == SEA_PVP_EVENT_SCENE_REWARD) {
    state.m_rounds[{SeasonNumber(), state.m_requestedRank}] = award.seapvpawarddetail();
    if (wanted) Event_SeaPVP_OpenCurrRankAward();
  }
  if (award.optype() == SEA_PVP_EVENT_TOTAL_REWARD) {
    state.m_seasons[SeasonNumber()] = award.seapvpawarddetail();
    if (!wanted) return;
    UI_ClosePageLayerByName(kPage);
    Event_SeaPVP_OpenSeasonAward();
  }
}

MODULE(Events, SeaPVP_Awards) {
  state = {};
  HANDLE(GET_SEA_PVP_BATTLE_EVENT_AWARD_ACK, Event_SeaPVP_OnRankSeasonAwardAck);
}
