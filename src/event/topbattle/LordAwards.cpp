/*
 * Shows the awards of the temple that is currently chosen, drawing three pages from one stored
 * server answer: the award list, the rewards by level and the names of those who received an
 * award. TopTemple_AskAwards sends the request, the handler stores the answer, and the main page
 * opens only if that answer was being waited for. The pages take their texts from TopTemple_Kind
 * and the overlord flag from TopTemple_Detail, so a temple must be chosen and its detail received
 * before the pages are painted.
 */
#include "event/topbattle/LordAwards.h"

#include "Enum/DataFile.h"
#include "Enum/Page.h"
#include "UISystem/Description.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "event/Rewards.h"
#include "event/topbattle/SignUp.h"
#include "event/topbattle/TempleKind.h"

using protocol::TopBattleAwardInfo;
using protocol::TopBattleOverloardAwardAck;

namespace {
constexpr char kPage[] = "UI/TopBattle_sendaward", kNames[] = "UI/TopBattle_sendaward_NameList";

struct State {
  Held<TopBattleOverloardAwardAck> m_awards;
  Wanted m_wanted;
} state;

// Both lines come from one text with a ';' between them, so "A;B" fills "Lost" with A and "Least"
// with B. If the text splits into any other number of parts, both controls stay as they are.
void ShowLosses(const Page& page) {
  const std::vector<std::string> lines = Split(
      GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_TopBattle_Min_lossess"),
                               {EventGetTopBattleLostPower(), EventGetTopBattleLostLimitPower(TopTemple_Kind().event)}),
      ';');
  if (lines.size() != 2) return;
  Write(page, "Lost", lines[0]);
  Write(page, "Least", lines[1]);
}

void ShowLevel(const Page& page, const TopBattleOverloardAwardAck& awards) {
  UI_GetLoadingBar(page, "Progress").setPercent(awards.percent());
  // The bar keeps the number in either case; for an overlord temple only the label changes from,
  // say, "40%" to a fixed text.
  Write(page, "Percent",
        TopTemple_Detail().isoverloard() ? GetGameTextChar("LC_TopBattlefield_temple_button5_text1")
                                         : std::to_string(awards.percent()) + "%");
  Write(page, "Level", std::to_string(awards.level()));
  const int64_t now = GetCurrServerTime();
  // The start belongs to the period and the end does not: with 1000 to 2000, the time shows at
  // 1000 and is hidden at 2000.
  const bool open = awards.begintimems() <= now && now < awards.endtimems();
  const Node time = UI_GetNode(page, "Time");
  time.setVisible(open);
  if (open)
    UI_ShowPeriod(time, 0, awards.endtimems(), "LC_EVENT_Seven_day_description_11", [time] { time.setVisible(false); });
}

void AddAward(const Page& page, const TopBattleAwardInfo& award, int place) {
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row"));
  // Without a data row for the item, the icon, text and count are not filled in, but the row stays
  // in the list and its name button is still set up.
  if (const zgame::DataRow item = GetGameData(DataFileItem, award.awarditemid())) {
    UI_ShowItem(row, {award.awarditemid(), 0}, {.icon = "Icon", .name = "Name"});
    Say(row, "Text", item.GetChar("STR_LC_D"));
    Write(row, "Count", GetGameTextChar("LC_ALLIANCE_guild_Alliance_shop_4") + std::to_string(award.curnum()));
  }
  Show(row, "Names", TopTemple_Detail().isoverloard());
  Say(row, "Names", "LC_TopBattlefield_temple_button5_text2");
  // `place` is copied into the handler because the name list finds the award again by its position
  // in the stored answer, not through this row.
  OnTouch(row, "Names", [place] { TopBattle_PopMenuDetail_OpenLordAwardNameList(place); });
}
}  // namespace

void TopTemple_AskAwards() {
  TopTemple_Ask<protocol::TopBattleOverloardAwardReq>(TopTemple_Kind().askAwards, state.m_wanted);
}

void TopBattle_PopMenuDetail_OnLordAwardsAck(Held<TopBattleOverloardAwardAck> awards) {
  // The answer is stored before the check, so one that nobody waits for still updates the data but
  // does not put a page in front of the player.
  state.m_awards = awards;
  if (Answered(state.m_wanted)) TopBattle_PopMenuDetail_OpenFunc5();
}

void TopBattle_PopMenuDetail_OpenFunc5() {
  if (!state.m_awards) return;
  const TempleKind& kind = TopTemple_Kind();
  const Page page = UI_OpenFullPage(kPage, kind.awards);
  Say(page, "Levels", kind.awards);
  OnTouch(page, "Levels", TopBattle_PopMenuDetail_OpenLordAwardRank);
  // The reference refers to one of two constants that last as long as the program, so the help
  // keeps describing the temple for which the page was opened, even after another one is chosen.
  OnTouch(page, "Help", [&kind] {
    Util_ShowDescription(
        GetGameTextChar(kind.awards),
        GameTextStringReplaceTab(GetGameTextChar(kind.awardsHelp), {EventGetTopBattleLostLimitPower(kind.event)}));
  });
  ShowLosses(page);
  ShowLevel(page, *state.m_awards);
  // The rows are only ever appended, so the list has to be emptied first.
  UI_GetListView(page, "List").removeAllItems();
  for (int i = 0; i < state.m_awards->awardlist_size(); ++i) AddAward(page, state.m_awards->awardlist(i), i + 1);
}

// Shows the highest level first.
void TopBattle_PopMenuDetail_OpenLordAwardRank() {
  if (!state.m_awards) return;
  std::vector<RewardRow> levels;
  // Level n is stored at index n - 1: with three levels the loop runs 3, 2, 1 and reads the
  // indexes 2, 1, 0.
  for (int level = state.m_awards->levelawardinfo_size(); level > 0; --level) {
    std::string caption = GameTextStringReplaceTab(GetGameTextChar("LC_TopBattlefield_temple_button5_text4"), {level});
    if (level == state.m_awards->level()) caption += "(" + GetGameTextChar("LC_COMMON_ThisLv") + ")";
    levels.push_back({"", caption, state.m_awards->levelawardinfo(level - 1).items()});
  }
  RewardList_Open("LC_TopBattlefield_temple_button5_text3", levels);
}

void TopBattle_PopMenuDetail_OpenLordAwardNameList(int place) {
  const TopBattleAwardInfo& award = At(state.m_awards->awardlist(), place);
  // The title is read from the item's data, so an award without an item ID opens no page.
  if (!award.has_awarditemid()) return;
  const Page page = UI_OpenPage(kNames);
  Say(page, "Heading", "LC_TopBattlefield_temple_button5_text2");
  Say(page, "Title", GetGameData(DataFileItem, award.awarditemid()).GetChar("STR_LC_T"));
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const std::string& name : award.username()) Write(UI_AddRow(list, UI_GetNode(page, "Row")), "Name", name);
}

MODULE(Events, TopBattleAwards) {
  state = {};
  // Both kinds of temple answer with the same message type, so one handler is enough; the request
  // ID from TopTemple_Kind has already decided which answer comes.
  HANDLE(TOP_BATTLE_GET_OVERLOARD_AWARD_ACK, TopBattle_PopMenuDetail_OnLordAwardsAck);
  HANDLE(TOP_BATTLE_FINAL_GET_OVERLOARD_AWARD_ACK, TopBattle_PopMenuDetail_OnLordAwardsAck);
}
