/*
 * Shows how the commission ended for the alliance, with its rank, its level and the way to the
 * chests, and opens the rankings of alliances and members. The results page is painted from the
 * shared mission data. A ranking is requested by kind; its answer is stored in `state`, and then
 * the ranking page is built from it. Both rankings use the same page and row layout, so
 * ShowAlliance and ShowMember have to fill or hide the same controls.
 */
#include "Enum/Cmd.h"
#include "Enum/Task.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/MessageBox.h"
#include "UISystem/NodeActions.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "event/Ranks.h"
#include "event/quests/CommissionRecord.h"
#include "host/AccountData.h"
#include "outside/Union.h"
#include "outside/UserOption.h"
#include "protobuf/event.pb.h"

using protocol::ProRankInfo;

namespace {
constexpr char kPage[] = "UI/Event_union_taskreward", kRankPage[] = "UI/unionwar_rank";
constexpr char kNoPart[] = "LC_EVENT_Alliance_competition_Competition_1";

struct State {
  // Holds one ranking at a time, whichever kind arrived last. Its type() tells the page which
  // columns to use.
  Held<protocol::AMRankList> m_ranks;
} state;

// Both outcomes that keep the level share one text, and a value without a case of its own gets the
// default text.
std::string_view OutcomeKey(int outcome) {
  switch (outcome) {
    case PROMOTE_LV: return "LC_EVENT_Alliance_commission_Reward_Interface_2";
    case DEMOTE_LV: return "LC_EVENT_Alliance_commission_Reward_Interface_3";
    case KEEP_LV_NUM:
    case KEEP_LV_PROMOTE_NUM_LIMIT: return "LC_EVENT_Alliance_commission_Reward_Interface_7";
    default: return "LC_EVENT_Alliance_commission_Reward_Interface_4";
  }
}

void Paint(const EventPage& page) {
  const protocol::AllianceMissionInfo& info = Commission_Info();
  Commission_ShowHelp(page);
  Say(page, "Rank", "LC_EVENT_Alliance_commission_Reward_Interface_1", {info.rank()});
  Say(page, "Hint", "LC_EVENT_Alliance_commission_Reward_Interface_5");
  Say(page, "Outcome", OutcomeKey(info.promoterank()), {Commission_LevelName(info.promotelevel())});
  Commission_ShowLevel(UI_GetNode(page, "Badge"), info.promotelevel());
  Commission_ShowRankButtons(page);
  // The player is left out here although the alliance takes part. The result of the alliance stays
  // visible, but a note replaces the chests.
  const bool mayNot = info.reason() == AM_LIMIT_PERSON;
  Write(page, "Note", mayNot ? GetGameTextChar(kNoPart) : "");
  const Node chests = UI_GetNode(page, "ChestPanel");
  chests.setVisible(!mayNot);
  Say(chests, "Title", "LC_EVENT_Alliance_commission_Reward_Interface_6");
  Write(chests, "Count", std::to_string(info.chestlv()));
  OnTouch(chests, "Open", EventUnion_RequestRewardPage);
  // The button opens the chest page in both cases; only its label and the highlight depend on the
  // claim. The chest code updates this status when a claim is confirmed.
  const bool claimed = info.cheststatus() == AWARD_RECEIVED;
  Say(chests, "Open", claimed ? "LC_ALLIANCE_Create_button_view" : "LC_EVENT_ComeBack_Signin_Btn_2");
  const Node focus = UI_GetNode(chests, "Focus");
  focus.setVisible(!claimed);
  if (!claimed) UI_LastingEffect(focus, "UI_Dungeon_Focus.bin");
}

// ---- Rankings

// From this level on, alliances that keep their level get no tip.
constexpr int kFirstTopLevel = 8;
// An empty result makes ShowAlliance hide the tip. For example, an alliance that keeps level 7
// gets a tip, while one that keeps level 8 gets none.
std::string_view TipFor(const ProRankInfo& alliance) {
  const bool rises = alliance.promote() == PROMOTE_LV, falls = alliance.promote() == DEMOTE_LV;
  if (alliance.amlevel() >= kFirstTopLevel)
    return rises   ? "LC_EVENT_Alliance_Commission_Reward_prompt_4"
           : falls ? "LC_EVENT_Alliance_Commission_Reward_prompt_5"
                   : "";
  return rises   ? "LC_EVENT_Alliance_Commission_Reward_prompt_6"
         : falls ? "LC_EVENT_Alliance_Commission_Reward_prompt_7"
                 : "LC_EVENT_Alliance_Commission_Reward_prompt_3";
}

void ShowArrow(const ImageView& arrow, int promote) {
  arrow.setVisible(promote == PROMOTE_LV || promote == DEMOTE_LV);
  // Returns before the repeating movement is started, so an alliance that keeps its level has no
  // animation on its hidden arrow.
  if (!arrow.isVisible()) return;
  arrow.loadTexture(promote == PROMOTE_LV ? "icon_up2.png" : "icon_down.png");
  // The sign of the offset has to match the picture: 10 for a rise, -10 for a fall.
  CommonUIAction_FadeInMoveRepeatSimple(0.5, 1, 0, promote == PROMOTE_LV ? 10 : -10, arrow);
}

// Opens an alliance. If it is the player's own one and its page is open behind the ranking, only closes the ranking.
void VisitAlliance(int id) {
  if (!Union_IsSameAlliance(id) || !UI_HasPageLayer("UI/union_build")) return Union_OtherMemberReq(id);
  for (const char* page : {"UI/unionwar_reward", kRankPage}) UI_ClosePageLayerByName(page);
}

void ShowAlliance(const Node& row, const ProRankInfo& rank) {
  Write(row, "Name", "(" + rank.alliance() + ")" + rank.name());
  Write(row, "Value1", std::to_string(rank.amlevel()));
  Write(row, "Value2", Whole(rank.power()));
  Show(row, "Own", Union_IsSameAlliance(rank.allianceid()));
  OnTouch(row, "Info", [id = rank.allianceid()] { VisitAlliance(id); });
  ShowArrow(UI_GetImageView(row, "Arrow"), rank.promote());
  const std::string_view tip = TipFor(rank);
  Show(row, "Tips", !tip.empty());
  // Tighter than the condition for the tip: from kFirstTopLevel on, a tip appears without its
  // plate.
  Show(row, "TipsPlate", !tip.empty() && rank.amlevel() < kFirstTopLevel);
  UI_HelpOnTouch(row, "Tips", "LC_EVENT_LuckyCard_Info_Title", tip);
}

void ShowMember(const Node& row, const ProRankInfo& rank) {
  Write(row, "Name", rank.name());
  Write(row, "Value1", Whole(rank.power()));
  // Finished missions out of accepted ones: 3 finished of 5 accepted reads 3/5.
  Write(row, "Value2", std::to_string(rank.finishedmission()) + "/" + std::to_string(rank.recvmission()));
  Show(row, "Own", rank.userid() == GetAccountData().GetPlayerUserID());
  OnTouch(row, "Info", [id = rank.userid()] { UserOption_PlayerInfo_Request(id); });
  // These controls only make sense for alliances, but the shared row contains them, so they have
  // to be hidden for members.
  for (const char* control : {"Arrow", "Tips", "TipsPlate"}) Show(row, control, false);
}
}  // namespace

void EventUnion_RewardOpen() {
  // An alliance that was left out has no result to show, so a message takes the place of the page.
  if (Commission_Info().reason() == AM_LIMIT_ALLIANCE)
    return MessageBox_CreateOne(GetGameTextChar(kNoPart), GetGameTextChar("LC_POPBOX_Titile_Notice"),
                                GetGameTextChar("LC_COMMON_Ok"));
  EventPage_Open(kPage, kCommission, Paint);
}

void EventUnion_OpenRankPage(const protocol::AMRankList& ranks) {
  constexpr int kMost = 500;
  const bool members = ranks.type() == PERSON_RANK;
  const Page page =
      UI_OpenAnew(kRankPage, members ? "LC_EVENT_Alliance_commission_ranking" : "LC_EVENT_Alliance_commission_4");
  Say(page, "RankTitle", "LC_EVENT_rank");
  Say(page, "NameTitle", members ? "LC_COMMON_Name1" : "LC_EVENT_Event_History_Ranking_5");
  // The titles must follow the order in the row functions: `power` is the second column for
  // members but the third for alliances, so its title changes columns with the kind.
  Say(page, "SecondTitle", members ? "LC_EVENT_get_more_point_2" : "LC_EVENT_Alliance_commission_ranking_1");
  Say(page, "ThirdTitle", members ? "LC_EVENT_Alliance_commission_ranking_2" : "LC_EVENT_get_more_point_2");
  const ListView list = UI_GetListView(page, "List");
  for (const ProRankInfo& rank : ranks.ranklist()) {
    // Limits the number of rows to build; entries after the first 500 are left out.
    if (list.getItemsCount() == kMost) break;
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    const std::string_view badge = PlaceBadge(rank.rank());
    // A place appears either as a badge or as a number. If PlaceBadge returns an empty name, the
    // number is written and the badge is hidden.
    Write(row, "Rank", badge.empty() ? std::to_string(rank.rank()) : "");
    Show(row, "Badge", !badge.empty());
    UI_GetImageView(row, "Badge").loadTexture(badge);
    members ? ShowMember(row, rank) : ShowAlliance(row, rank);
  }
}

void EventUnion_ReqRank(int kind) {
  // The request carries the kind of ranking, so it needs a function of its own. `kind` is captured
  // by value because the function may run after EventUnion_ReqRank has returned.
  const auto ask = [kind](int) {
    protocol::AMRankReq request;
    request.set_type(kind);
    Packet_Full(GET_ALLIANCE_MISSION_RANK_REQ, request);
  };
  Event_Ask(kCommission, {{GET_ALLIANCE_MISSION_RANK_REQ, GET_ALLIANCE_MISSION_RANK_ACK, ask}},
            [] { EventUnion_OpenRankPage(*state.m_ranks); });
}
// The list has to be stored before Event_Came, because the callback in EventUnion_ReqRank
// dereferences m_ranks.
void EventUnion_GET_ALLIANCE_MISSION_RANK_ACK(Held<protocol::AMRankList> ranks) {
  state.m_ranks = ranks;
  Event_Came(kCommission, GET_ALLIANCE_MISSION_RANK_ACK);
}

MODULE(Events, CommissionResults) {
  state = {};
  HANDLE(GET_ALLIANCE_MISSION_RANK_ACK, EventUnion_GET_ALLIANCE_MISSION_RANK_ACK);
}
