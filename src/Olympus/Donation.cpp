/*
 * Shows the page where a player donates to the royal city and exchanges its state with the server.
 * One command serves both purposes: kind 0 asks for the state, the other kinds donate, and each
 * answer brings all the values stored here. The handler stores them, repaints, and opens the page
 * if it is closed and the answer was awaited. Points, prices and items of the ways to donate come
 * from the game data, while the donations left per kind come from the server.
 */
#include "Olympus/Donation.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Page.h"
#include "Enum/Royal.h"
#include "Olympus/DonateRank.h"
#include "Olympus/SkillPage.h"
#include "UISystem/Changed.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MessageBox.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "outside/Material.h"
#include "protobuf/temple3.pb.h"

namespace {
constexpr char kPage[] = "UI/Olympus_SkillDonate";

struct State {
  int m_timesToday = 0;
  int64_t m_points = 0;
  std::vector<int> m_timesLeft;
  Wanted m_request;
} state;

constexpr int kOnlyStatus = 0;  // instead of a kind: requests the current state without a donation
void SendDonation(int kind) { Request(MONUMENT_DONATE_REQ, kind, state.m_request); }

// One of the ways to donate. Table row "MonumentDonateMode_1" (the last number is the kind) contains the points for the
// king, the price, and the items for the player.
struct Option {
  int kind = 0;
  int64_t points = 0;
  ItemCount price;  // a resource
  ItemList items;
};
zgame::DataRow RowOf(int kind) { return GetGameData(DataFileGdConst, "MonumentDonateMode_" + std::to_string(kind)); }
Option OptionOf(int kind) {
  const std::vector<ItemCount> entries = GetItemList(RowOf(kind).GetChar("StrValue"));
  Option option{kind, At(entries, 1).count, At(entries, 2), {}};
  // Entries count from 1 here, as in At: entry 1 holds the points in its count, entry 2 the price,
  // entries 3 and 4 the items. A row with three entries therefore gives one item, taken from index
  // 2, and one with two entries gives none.
  for (size_t entry = 3; entry <= 4 && entry <= entries.size(); ++entry) option.items.push_back(entries[entry - 1]);
  return option;
}

void Donate(const Option& option) {
  // The request goes out from the callback of the confirmation, which captures the kind alone
  // because option may be gone by then.
  if (option.kind == RICH_DIAMOND_MONUMENT_DONATE)
    return MessageBox_CreateDiamondConfirm(option.price.count, [kind = option.kind] { SendDonation(kind); });
  const bool isShort = CommUIFunc_GetResNumByResType(option.price.id) < option.price.count;
  // For this kind a shortage opens the material page instead of sending the request: 60 held at a
  // price of 100 opens it, exactly 100 held sends.
  if (option.kind == DIAMOND_MONUMENT_DONATE && isShort) return Material_List_OpenPage(option.price.id, option.price.count);
  SendDonation(option.kind);
}

void ShowPrice(const Node& button, const ItemCount& price) {
  Show(button, "Icon", price.count > 0);
  UI_GetImageView(button, "Icon").loadTexture(CommUIFunc_GetSmallIconByResType(price.id));
  Write(button, "Cost", price.count > 0 ? Short(price.count) : GetGameTextChar("LC_COMMON_Free"));
}

void AddOption(const Page& page, const Option& option) {
  const Layout row = UI_GetCloneLayout(UI_GetLayout(page, "Row"));
  Util_SetIconInWidget(UI_GetNode(row, "Reward1"), "icon_shenwei.png", 1, option.points);
  // Reward1 holds the points, so item 0 goes to Reward2 and item 1 to Reward3. With a single item,
  // Reward3 is hidden and skipped.
  for (size_t i = 0; i < 2; ++i) {
    const Node icon = UI_GetNode(row, "Reward" + std::to_string(i + 2));
    icon.setVisible(i < option.items.size());
    if (i >= option.items.size()) continue;
    Util_SetIconByItemID(icon, option.items[i].id, option.items[i].count);
    UI_ShowItemInfoOnTouch(icon, option.items[i].id);
  }
  const Button donate = UI_GetButton(row, "Donate");
  ShowPrice(donate, option.price);
  // Decided when the row is made; after a donation the answer rebuilds the rows with the new
  // counts.
  donate.setEnabled(Olympus_SkillDonate_GetDonateListTimeByMode(option.kind) > 0);
  // Captured by value: option refers to a temporary from OptionOf that ends with the call, while
  // the listener stays with the button.
  donate.addTouchEventListener([option] { Donate(option); });
  UI_GetListView(page, "Ways").pushBackCustomItem(row);
}
}  // namespace

void Olympus_SkillDonate_SetMyDonateTimes(int times) { state.m_timesToday = times; }
void Olympus_SkillDonate_SetDonatePoint(int64_t points) { state.m_points = points; }
void Olympus_SkillDonate_SetDonateLeftTimesInfo(std::vector<int> left) { state.m_timesLeft = std::move(left); }
int Olympus_SkillDonate_GetDonateListTimeByMode(int kind) { return At(state.m_timesLeft, kind); }
DonationPoints Olympus_SkillDonate_GetPoints() { return {state.m_points, GetConstInt("MonumentMaxDonatePoint")}; }

void Olympus_SkillDonate_OpenPage() { SendDonation(kOnlyStatus); }

void Olympus_SkillDonate_OpenPageInner() {
  const Page page = UI_OpenFullPage(kPage, "LC_COMMON_Olympus_donate");
  Say(page, "Introduction", "LC_COMMON_Donate_Introduce");
  Say(page, "PointsLabel", "LC_COMMON_Olympus_Points");
  Say(page, "TimesLabel", "LC_COMMON_Donate_Daily_Limit");
  Say(page, "RanksLabel", "LC_MAP_Donation_Rank");
  Say(page, "Notice", "LC_TUT_Olympus_donation_notice");
  Say(page, "PlayerRanks", "LC_COMMON_Alliance");
  OnTouch(page, "PlayerRanks", [] { Olympus_SkillDonateRank_OpenPage(MONUMENT_DONATE_MEMBER_DAILY); });
  Say(page, "AllianceRanks", "LC_CHAT_Button_nations");
  OnTouch(page, "AllianceRanks", [] { Olympus_SkillDonateRank_OpenPage(MONUMENT_DONATE_ALLIANCE_DAILY); });
  Olympus_SkillDonate_Refresh();
  Resources_Changed.on(page, Olympus_SkillDonate_RefreDiamond);
  // Sent without m_request, so the answer updates an open page but does not by itself open a
  // closed one.
  Outdated.on(page, [] { Packet_Number(MONUMENT_DONATE_REQ, kOnlyStatus); });
}

void Olympus_SkillDonate_Refresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const DonationPoints points = Olympus_SkillDonate_GetPoints();
  // The constant is split at semicolons and its first number is the limit shown, so 20;5 would
  // give 20.
  const int most = ToInt(Split(GetConstText("MonumentMaxDonateTimes"), ';')[0]);
  Olympus_SkillDonate_RefreDiamond();
  Write(page, "Times", std::to_string(state.m_timesToday) + "/" + std::to_string(most));
  Write(page, "Points", std::to_string(points.held) + "/" + std::to_string(points.most));
  UI_GetLoadingBar(page, "Bar").setPercent(Percent(points.held, points.most));
  UI_GetListView(page, "Ways").removeAllItems();
  // Fixes the order of the ways on the page; a kind without a table row is left out.
  for (const int kind : {RES_MONUMENT_DONATE, DIAMOND_MONUMENT_DONATE, RICH_DIAMOND_MONUMENT_DONATE})
    if (RowOf(kind)) AddOption(page, OptionOf(kind));
}

void Olympus_SkillDonate_RefreDiamond() {
  if (const Page page = UI_GetPageLayerByName(kPage))
    Write(page, "Diamonds", Short(CommUIFunc_GetResNumByResType(RES_DIAMOND)));
}

void Olympus_Msg_OnMonumentDonatAck(const protocol::MonumentDonatAck& answer) {
  // Refresh reads the stored values, so all three are set first. It does nothing without the page;
  // a page opened below paints itself.
  Olympus_SkillDonate_SetMyDonateTimes(answer.mydonatetimes());
  Olympus_SkillDonate_SetDonatePoint(answer.donatepoint());
  Olympus_SkillDonate_SetDonateLeftTimesInfo({answer.mydonatetimesbymode().begin(), answer.mydonatetimesbymode().end()});
  Olympus_SkillDonate_Refresh();
  Olympus_SkillDonate_RefreshSkill();
  if (Answered(state.m_request) && !UI_HasPageLayer(kPage)) Olympus_SkillDonate_OpenPageInner();
}

MODULE(Features, Donation) {
  state = {};
  HANDLE(MONUMENT_DONATE_ACK, Olympus_Msg_OnMonumentDonatAck);
}
