/*
 * Shows the season of sea battles as an event page with the player's standing, the time to the
 * next round and a grid of rounds. The registration at the end names the requests, the page and
 * Paint, which fills the whole page from the season's data at the opening and at each refresh.
 * Only at the opening does Paint also subscribe to changes, arrange the end of the subscription
 * for the closing, and bring a queued player back to the running round. A touch on a round goes
 * through OpenRound, which checks the way into it before it opens the round's page.
 */
#include "SeaPVP/Schedule.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/SeaPVP.h"
#include "SeaPVP/Awards.h"
#include "SeaPVP/MatchRecord.h"
#include "SeaPVP/RankLevel.h"
#include "SeaPVP/RankPage.h"
#include "SeaPVP/RoundPage.h"
#include "SeaPVP/Season.h"
#include "UISystem/Attention.h"
#include "UISystem/Changed.h"
#include "UISystem/Effect.h"
#include "UISystem/Period.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "event/EventPage.h"
#include "protobuf/common.pb.h"

using protocol::SeaPvPBattleEventInfo;
using protocol::SeaPvPSceneList;

namespace {
constexpr int kType = SERVER_EVENT_SEA_PVP, kPlacementRounds = 3;
constexpr zgame::Color kFull{254, 47, 47}, kFree{255, 255, 255};

const EventAsk AskSeason{SEA_PVP_BATTLE_EVENT_REQ, SEA_PVP_BATTLE_EVENT_ACK,
                         [](int) { Packet_Number(SEA_PVP_BATTLE_EVENT_REQ, Util_GetAccountID()); }};

// Tells the server whether the page is open. While it is, the server sends every change of the rounds.
void SetSubscribed(bool opened) {
  protocol::PairValue request;
  request.set_key(PAGE_MANAGEMENT_OF_SEA_PVP_EVENT);
  request.set_value(opened ? 1 : 2);
  Packet_Full(SET_PAGE_MANAGEMENT_REQ, request);
}

void ShowStanding(const Page& page, const SeaPvPBattleEventInfo& season) {
  const bool placed = season.rank() != SEA_PVP_BATTLE_RANK_NO_GRADE, king = season.rank() == SEA_PVP_BATTLE_RANK_KING;
  UI_GetImageView(page, "RankIcon").loadTexture(Event_SeaPVP_GetRankIcon(season.rank()));
  UI_ShowPeriod(UI_GetNode(page, "SeasonEnd"), 0, season.eventawardtime(), "LC_EVENT_Season_end_in");
  // There is no progress to show during the placement battles or for a king.
  Show(page, "Progress", placed && !king);
  UI_GetLoadingBar(page, "Bar").setPercent(Percent(season.rankscore(), season.totalrankscore()));
  Write(page, "Score", Whole(season.rankscore()) + "/" + Whole(season.totalrankscore()));
  Show(page, "Placements", !placed);
  // With 2 placement battles played, the first two stars show and the third is hidden.
  for (int i = 1; i <= kPlacementRounds; ++i) Show(page, "Star" + std::to_string(i), i <= season.nogradetimes());

  const Node points = UI_GetNode(page, "Points");
  if (placed) {
    UI_ShowRichText(points,
                    "//[{200,224,245}]" + GetGameTextChar("LC_EVENT_EVENT_my_glory_point") + "///[{92,211,255}]" +
                        Whole(season.rankscore()) + "/",
                    {});
  } else {
    UI_ShowRichText(points, GameTextStringReplace(GetGameTextChar("LC_EVENT_Location_match_text"), kPlacementRounds, 1), {});
  }

  // The title of the rounds follows this rank, not season.rank(), which the standing above uses.
  const int rank = Event_SeaPVP_GetMatchRank();
  const std::string name = GetGameTextChar(Event_SeaPVP_GetRankRoundName(rank));
  const std::string played = "(" + std::to_string(season.nogradetimes()) + "/" + std::to_string(kPlacementRounds) + ")";
  // During the placement battles the title ends in a count such as "(2/3)"; the tip below gets the
  // name without it.
  Write(page, "RoundsTitle", rank == SEA_PVP_BATTLE_RANK_NO_GRADE ? name + played : name);
  Say(page, "RoundsTip", "LC_EVENT_Sea_tips_6", {name});
}

void OpenRound(int id) {
  const SeaPvPSceneList& round = Event_SeaPVP_GetRound(id);
  // The way is found at the touch, because the round may have moved on since the cell was painted.
  switch (WayInto(round).way) {
    case RoundWay::Over: return;
    case RoundWay::TooLate: return Tip("LC_EVENT_SeaPVP_begin");
    case RoundWay::SignUp:
      // A player who has signed up for one round can't sign up for another. The other ways skip
      // this check, so the page of the round already signed up for still opens.
      if (Event_SeaPVP_IsSignedOneRound()) return Tip("LC_EVENT_Sign_up_failed");
      [[fallthrough]];
    default: return Event_SeaPVP_OpenEnterFightFieldPage(id);
  }
}

std::string HourOf(int64_t time) { return GetFormatTimeYMDHMString(time / 1000, "H:M", false); }

void ShowRound(const Node& cell, const SeaPvPSceneList& round, int place) {
  // An ID of 0 marks a place without a round, which shows as not open yet.
  const bool held = round.sceneid() != 0, over = held && round.opentag() == SEA_PVP_BATTLE_STATUS_END;
  const bool runs = round.opentag() == SEA_PVP_BATTLE_STATUS_FIGHTING, open = held && !over;
  const bool full = round.usernums() >= round.totalusernums();
  Show(cell, "NotOpen", !held);
  Say(cell, "NotOpen", "LC_EVENT_Not_Open_Now");
  for (const char* control : {"Title", "Hours"}) Show(cell, control, held);
  Say(cell, "Title", over ? "LC_COMMON_End" : runs ? "LC_QUEST_Quest_button3" : "LC_EVENT_Time_Activity_Start");
  Write(cell, "Hours", HourOf(round.starttime()) + "~" + HourOf(round.endtime()));
  UI_SetGray(cell, over);
  Show(cell, "Ended", over);
  Write(cell, "Number", std::to_string(place));
  Write(cell, "Champion", PlainText(round.championinfo()));
  Show(cell, "Current", open);
  Say(cell, "CountTitle", runs ? "LC_EVENT_Num_Round" : "LC_ALLIANCE_Alliance_Tournament_Registration_2");
  Write(cell, "Count", std::to_string(round.usernums()) + "/" + std::to_string(round.totalusernums()));
  UI_GetText(cell, "Count").setTextColor(full ? kFull : kFree);
  Show(cell, "Fights", runs && round.isfighting());
  // A running round counts as open until its fight starts, even if it is full. A round that is
  // still to come counts as open only while it has free places.
  Show(cell, "Open", runs ? !round.isfighting() : open && !full);
  const ImageView joined = UI_GetImageView(cell, "Joined");
  // For a round that is over, the sign tells whether the player took part; before that, whether
  // the player has signed up.
  joined.setVisible(over ? round.isjoin() : round.issignup());
  joined.loadTexture(over ? "ui_sign_signup.png" : "ui_sign_templecoords.png");
  // The light is switched only when its state has to change, so repainting leaves a blinking light
  // alone.
  if (const Node light = UI_GetNode(cell, "Light"); light.isVisible() != runs) UI_BlinkMark(light, runs);
  Show(cell, "Go", open);
  // The handler keeps the ID and not the reference, because a newer season can replace the data
  // before the touch.
  OnTouch(cell, "Go", [id = round.sceneid()] { OpenRound(id); });
}

void ShowRounds(const Page& page, const SeaPvPBattleEventInfo& season) {
  constexpr int kInRow = 3;
  const ListView list = UI_GetListView(page, "Rounds");
  // One more place follows the rounds unless canceladdscenetag is positive. 7 rounds then make 8
  // places, and (8 + 2) / 3 gives 3 rows.
  const int places = season.scenelist_size() + (season.canceladdscenetag() <= 0);
  const int rows = (places + kInRow - 1) / kInRow;
  while (list.getItemsCount() > rows) list.removeItem(rows);
  while (list.getItemsCount() < rows) UI_AddRow(list, UI_GetNode(page, "RoundRow"));
  // Goes on to the end of the last row to hide the cells that are not used: with 8 places in 3
  // rows, the ninth.
  for (int place = 1; place <= rows * kInRow; ++place) {
    // Rows count from 0, cells from 1: place 5 is "Round2" in row 1.
    const Node cell = UI_GetNode(list.getItem((place - 1) / kInRow), "Round" + std::to_string((place - 1) % kInRow + 1));
    cell.setVisible(place <= places);
    ShowRound(cell, At(season.scenelist(), place), place);
  }
}

// Opens the page of the running round again if the player has queued for it.
void ReturnToQueue(const SeaPvPBattleEventInfo& season) {
  const auto runs = [](const SeaPvPSceneList& round) { return round.opentag() == SEA_PVP_BATTLE_STATUS_FIGHTING; };
  const auto round = std::ranges::find_if(season.scenelist(), runs);
  // There is nothing to return to without a running round, for a player who has signed up, or if
  // optype is not positive, which means that the player has not queued.
  if (round == season.scenelist().end() || round->issignup() || round->optype() <= 0) return;
  const int64_t now = GetCurrServerTime();
  // The start belongs to the time for queuing, the end does not: with a start at 1,000,000 and a
  // queue time of 600,000, the last moment is 1,599,999.
  if (round->starttime() <= now && now < round->starttime() + Event_SeaPVP_GetQueueTime())
    Event_SeaPVP_OpenEnterFightFieldPage(round->sceneid());
}

void Paint(const EventPage& page) {
  // The season must be there, which Event_SeaPVP_OpenSeaPVP checks before it opens the page.
  const Held<SeaPvPBattleEventInfo> season = Event_SeaPVP_GetMsg();
  Say(page, "Title", "LC_EVENT_seaPVPname");
  for (const auto& [button, caption, touched] : std::initializer_list<std::tuple<const char*, const char*, void (*)()>>{
           {"Ranks", "LC_ALLIANCE_rank_title", SeaRanks_Ask},
           {"RoundRewards", "LC_EVENT_Round_Reward", SeaAwards_ShowRound},
           {"Matches", "LC_EVENT_Game_record", SeaMatches_Ask},
           {"SeasonRewards", "LC_EVENT_Season_reward", Event_SeaPVP_OpenAwardPop}}) {
    Say(page, button, caption);
    OnTouch(page, button, touched);
  }
  ShowStanding(page, *season);
  const auto waits = [](const SeaPvPSceneList& round) { return round.opentag() == SEA_PVP_BATTLE_STATUS_WAITING; };
  // Takes the first waiting round in the order of the list, so the countdown leads to the nearest
  // one if the list is sorted by start time.
  const auto next = std::ranges::find_if(season->scenelist(), waits);
  Show(page, "Next", next != season->scenelist().end());
  if (next != season->scenelist().end())
    UI_ShowPeriod(UI_GetNode(page, "Next"), 0, next->starttime(), "LC_EVENT_Golden_age_5");
  ShowRounds(page, *season);
  // A refresh ends here. Otherwise each one would subscribe again and could open the round's page
  // anew after the player has closed it.
  if (page.cause != kPageOpened) return;
  SetSubscribed(true);
  // Subscribes again when the page's data is outdated, since the page is still open then.
  Outdated.on(page, [] { SetSubscribed(true); });
  UI_SetCloseListener(page, [] { SetSubscribed(false); });
  ReturnToQueue(*season);
}
}  // namespace

void Event_SeaPVP_OpenSeaPVP() {
  // Does nothing if the event is not on or its season has not arrived.
  if (Event_HasEventByType(kType) && Event_SeaPVP_GetMsg()) EventPage_Open(kType);
}
void Event_SeaPVP_Refresh() { EventPage_Refresh(kType); }

MODULE(Events, SeaPVP_Schedule) {
  // The event opens through Event_SeaPVP_OpenSeaPVP and not directly, so that its checks apply on
  // this path, too.
  Event_Is({kType},
           {.asks = {AskSeason, Later(AskDetail)}, .page = "UI/Event_SeaPVP_Schedule", .paint = Paint, .open = [](int) {
              Event_SeaPVP_OpenSeaPVP();
            }});
}
