// The program of events: which ones are held for a player in each week.
#include "Enum/EventType.h"
#include "practice/events/Events.h"

namespace practice {
namespace {
// Always held: the city or the main menu bar has buttons for their pages, and the rewards for senate levels take weeks to
// reach.
constexpr int kAlways[] = {
    SOLO_EVENT_LEVEL_UP,        SOLO_GOLDEN_AGE,           SOLO_EVENT_PVP_ARENA,     SOLO_EVENT_TOWER,
    SOLO_EVENT_ROUGE_LIKE,      SERVER_EVENT_SEA_PVP,      SOLO_EVENT_HALIDOM_CHEST, SOLO_EVENT_HALIDOM_CHEST_1,
    SOLO_EVENT_HALIDOM_CHEST_2, SOLO_EVENT_HALIDOM_CHEST_3};

using Week = std::vector<int>;  // events; those that they need (EventKind::needs) are held too
// The first week is for new players. The kingdom war comes late, so that they can take part. After the last week, the
// program continues with the second one.
const Week kProgram[] = {
    {SOLO_EVENT_CHRISTMAS_SEVEN_DAY, SOLO_EVENT_START_TURN_TABLE, SOLO_EVENT_BUILDING, SOLO_EVENT_BOUNTY_PERSON,
     SOLO_EVENT_FLIP_BRAND},
    {SOLO_EVENT_WEEK_1, SOLO_EVENT_QUEST, SOLO_EVENT_LUCKYCAT, SOLO_EVENT_RESEARCH, SOLO_EVENT_PVE, SOLO_EVENT_PVE_2,
     ALLIANCE_EVENT_MISSION},
    {SOLO_EVENT_WEEK_4, SOLO_EVENT_MONSTER, SOLO_EVENT_REBEL_TO_RES, SOLO_EVENT_TROOPTRAINING, SOLO_EVENT_ITEM,
     SOLO_EVENT_NEW_TITAN, SOLO_EVENT_TITAN_TURN},
    {SPECIAL_EVENT_THANKS_GIVING, SOLO_EVENT_SEND, SOLO_EVENT_POWER, SOLO_EVENT_DIAMONDS_CONSUMPTION, ALLIANCE_EVENT_KNIFE},
    {SOLO_EVENT_MISSION, SOLO_EVENT_LIMIT_TASK, SOLO_EVENT_RUNE_DROP, SOLO_EVENT_RUNE_PKG, SOLO_EVENT_BUILD_SPEED,
     SOLO_EVENT_MAP_BUILDING},
    {SOLO_EVENT_DONATE, SOLO_EVENT_BOUNTY, SOLO_EVENT_BLACK_FRIDAY, SOLO_EVENT_RESEARCH_CARNIVAL, SOLO_EVENT_EXCHANGE,
     SOLO_EVENT_FESTIVAL_1, ALLIANCE_EVENT_PERSIA},
    {SOLO_EVENT_PVP_SOCCER, ALLIANCE_EVENT_PVP_SOCCER, SPECIAL_EVENT_GAMBLE_WORLDCUP, SPECIAL_EVENT_WORLDCUP_EXCHANGE,
     SOLO_EVENT_WORLD_CUP_PKG, SOLO_EVENT_TRAINING_FEAST},
    {SERVER_EVENT_ZVZ, SERVER_EVENT_ZVZ_SHOW, SOLO_EVENT_ZVZ_DEFENCE, SOLO_EVENT_ZVZ_INVASION, SOLO_EVENT_AFTER_WAR,
     SOLO_EVENT_PVP, SOLO_EVENT_LIVABLE_SERVER},
    {SOLO_EVENT_FLOWER, SOLO_EVENT_MAN_AND_GOD, SOLO_EVENT_WEEK_2, SOLO_EVENT_TURN_TABLE_NEW_PLAY, SOLO_EVENT_SKIN_SELL,
     SOLO_EVENT_BLISS_MONUMENT, SOLO_EVENT_TROOP_SPEED},
    {SOLO_EVENT_DRAGON, SOLO_EVENT_PAYDAYS, SOLO_EVENT_RESEARCH_SPEED, SPECIAL_EVENT_TURN_TABLE,
     SOLO_EVENT_ANNIVERSARY},  // it needs ten days, and continues in the next week
    {SERVER_EVENT_TOP_BATTLE_TEMPLE, SOLO_EVENT_TOP_BATTLE_SIGNUP, SOLO_EVENT_ANNIVERSARY, SOLO_EVENT_GUERBANG_2020,
     SOLO_EVENT_GUERBANG_PKG, SOLO_BATTLE_PASS, SPECIAL_EVENT_GIFT},
};

bool Brings(int event, int type) {
  return event == type || std::ranges::any_of(EventOf(event).needs, [=](int needed) { return Brings(needed, type); });
}
}  // namespace

bool IsInProgram(int type, int week) {
  const size_t last = std::size(kProgram) - 1;
  const Week& events = kProgram[week <= 0 ? 0 : 1 + (week - 1) % last];
  const auto brings = [=](int event) { return Brings(event, type); };
  return std::ranges::any_of(kAlways, brings) || std::ranges::any_of(events, brings);
}

}  // namespace practice
