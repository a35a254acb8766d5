/*
 * Finds the icon and the text key of a rank in one table, so that both come from the same row.
 */
#include "SeaPVP/RankLevel.h"

namespace {
struct Level {
  int rank;
  const char *icon, *name;
};
constexpr Level kLevels[] = {{1, "icon_Awar_rank_1.png", "LC_EVENT_Level_Round1"},
                             {2, "icon_Awar_rank_2.png", "LC_EVENT_Level_Round2"},
                             {3, "icon_Awar_rank_3.png", "LC_EVENT_Level_Round3"},
                             {4, "icon_Awar_rank_4.png", "LC_EVENT_Level_Round4"},
                             {99, "icon_Awar_rank_0.png", "LC_EVENT_Location_match"}};

const Level& LevelOf(int rank) {
  for (const Level& level : kLevels)
    if (level.rank == rank) return level;
  // A rank that is not in the table, such as 0 or 5, gets the row of rank 1, so neither function
  // returns null.
  return kLevels[0];
}
}  // namespace

const char* Event_SeaPVP_GetRankIcon(int rank) { return LevelOf(rank).icon; }
const char* Event_SeaPVP_GetRankRoundName(int rank) { return LevelOf(rank).name; }
