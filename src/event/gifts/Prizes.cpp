/*
 * Lists unclaimed rewards on a page and claims them one by one. The page, its count and the menu
 * button all read m_prizeList, which is kept whether the page is open or not. Server messages
 * change the list first and then redraw what depends on it. A touch on Claim only sends a request;
 * the reward leaves the list when Prize_Ack receives the answer. Rows carry the ID of their
 * reward, by which Prize_Remove finds them.
 */
#include "event/gifts/Prizes.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/MailKind.h"
#include "Enum/MenuBar.h"
#include "Enum/Page.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/RewardShow.h"
#include "UISystem/UI.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "outside/MainMenuBar.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"

using protocol::PrizeInfo;

namespace {
constexpr char kPage[] = "UI/Award_Center";
constexpr int kCardOfMonth = 10041001, kCardOfKing = 10181001;  // the channels of prizes that can look like a card

struct State {
  std::vector<PrizeInfo> m_prizeList;  // in the order of the page
  Wanted m_claimRequest;
} state;

std::string TextOf(const PrizeInfo& prize) {
  // The numbered texts start after 400: type 403 reads LC_OTHER_PrizeCenter_Type3. A custom prize
  // brings its own text key, and its parameters are text keys too, so each is looked up before it
  // is inserted.
  constexpr int kFirstKind = 400;
  if (prize.type() != PRIZE_CENTER_CUSTOM_PRIZE)
    return GetGameTextChar("LC_OTHER_PrizeCenter_Type" + std::to_string(prize.type() - kFirstKind));
  std::vector<TextValue> values;
  for (const std::string& value : prize.info().newparam()) values.push_back(GetGameTextChar(value));
  return GameTextStringReplaceTab(GetGameTextChar(prize.info().content()), values);
}

void ShowDaysLeft(const Text& text, int64_t since) {
  constexpr int64_t kDay = 24 * 3600 * 1000LL, kDaysKept = 30;
  constexpr Color kGreen{0x2B, 0x9D, 0x43}, kRed{255, 0, 0};
  // Rounds the elapsed days up: 1 ms or one full day leaves 29, and 36 hours leave 28. After more
  // than 29 days `left` is 0 or less, and the other text appears in red with the number 1, because
  // of the std::max below.
  const int64_t left = kDaysKept - (GetCurrServerTime() - since + kDay - 1) / kDay;
  const std::string_view key = left > 0 ? "LC_COMMON_Reward_Deadline_1" : "LC_COMMON_Reward_Deadline_2";
  text.setString(GameTextStringReplaceTab(GetGameTextChar(key), {std::max<int64_t>(left, 1)}));
  text.setTextColor(left > 0 ? kGreen : kRed);
}

// Shows the items first, then the resources, until all cells are used.
void ShowContents(const Node& row, const protocol::SimplePrize& contents) {
  const int items = contents.item_size();
  // The first missing cell name ends the loop, so the row's layout decides how many cells there
  // are. With 3 items and 2 resources in 8 cells, i = 3 and 4 read the resources 0 and 1, and the
  // last three cells are hidden.
  for (int i = 0;; ++i) {
    const std::string name = "Item" + std::to_string(i + 1);
    const Node cell = UI_Find(row, name);
    if (!cell) return;
    cell.setVisible(i < items + contents.reslist_size());
    if (i < items) {
      UI_ShowItem(row, {contents.item(i).id(), contents.item(i).amount()}, {.icon = name});
    } else if (cell.isVisible()) {
      // A visible cell after the items has a resource, so this index stays below reslist_size().
      const protocol::SimpleRes& resource = contents.reslist(i - items);
      Util_SetIconInWidget(cell, CommUIFunc_GetBigIconByResType(resource.type(), resource.amount()),
                           CommUIFunc_GetResGradeByAmount(resource.type(), resource.amount()), resource.amount());
    }
  }
}

// Adds a row with 4, 8 or 12 cells for the items. For some channels, the row with 8 cells looks like a card.
void AddRow(const Page& page, const PrizeInfo& prize) {
  // Rounds up to lines of 4 cells: 5 items need 2 lines. No items still get 1 line, and more than
  // 12 get 3. Resources don't count.
  const int lines = std::clamp((prize.info().item_size() + 3) / 4, 1, 3), channel = prize.info().channel();
  const bool isCard = lines == 2 && (channel == kCardOfMonth || channel == kCardOfKing);
  const Layout row =
      UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, isCard ? "Card" : "Row" + std::to_string(lines)));
  row.setInt64UserData(prize.id());
  if (isCard)
    UI_GetImageView(row, "Picture").loadTexture(channel == kCardOfMonth ? "pay_picture_7.png" : "pay_picture_28.png");
  else if (lines == 3) Show(row, "Picture", channel == kCardOfMonth);
  Write(row, "Text", TextOf(prize));
  Say(row, "Claim", "LC_EVENT_ComeBack_Signin_Btn_2");
  UI_GetButton(row, "Claim").setInt64UserData(prize.id());
  // Captures the ID by value, because `prize` refers to an element of m_prizeList, which can
  // change before the touch.
  OnTouch(row, "Claim", [id = prize.id()] { Request(GET_PRIZE_REQ, id, state.m_claimRequest); });
  ShowContents(row, prize.info());
  ShowDaysLeft(UI_GetText(row, "Left"), prize.createtime());
}

// Items take precedence: resources are shown only if there are no items, and an empty reward shows
// nothing.
void ShowReward(const protocol::SimplePrize& contents) {
  if (contents.item_size()) return RewardShowManager_ShowItemReward(contents.item());
  Resources resources;
  for (const protocol::SimpleRes& resource : contents.reslist()) resources[resource.type()] = resource.amount();
  if (!resources.empty()) RewardShowManager_ShowResReward(resources);
}
}  // namespace

void Prize_Open() {
  const Page page = UI_OpenFullPage(kPage, "LC_OTHER_PrizeCenter");
  if (!page) return zgame::Log("Can't open the page of the award center");
  Say(page, "Tip", "LC_OTHER_PrizeCenter_Tips2");
  Say(page, "Empty", "LC_OTHER_PrizeCenter_Tips3");
  Prize_Refresh();
}

void Prize_Refresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  Prize_RefreshCurCount();
  UI_GetListView(page, "List").removeAllItems();
  for (const PrizeInfo& prize : state.m_prizeList) AddRow(page, prize);
}

void Prize_RefreshCurCount() {
  constexpr char kMost[] = "/200";
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  Say(page, "Count", "LC_OTHER_PrizeCenter_Tips1", {std::to_string(state.m_prizeList.size()) + kMost});
  Show(page, "Empty", state.m_prizeList.empty());
}

// Removes only the row. The entry in m_prizeList is left to the caller, as in Prize_Ack.
void Prize_Remove(int64_t prize) {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  const std::vector<Node> rows = list.getItems();
  const auto row = std::ranges::find(rows, prize, &Node::getInt64UserData);
  if (row == rows.end()) return;
  const Node effect = UI_GetNode(page, "Effect");
  const Size size = row->getContentSize();
  // The effect belongs to the page, so it outlives the row. The row's centre is converted through
  // world coordinates before removeItem, while the row still has its place in the list.
  effect.setPosition(effect.getParent().convertToNodeSpace(row->convertToWorldSpace({size.width / 2, size.height / 2})));
  UI_PlayEffect(effect, "UI_GetPrize.bin");
  list.removeItem(list.getIndex(*row));
}

bool Prize_HasPrize(int gameState) { return gameState == enGameState_MainCity && !state.m_prizeList.empty(); }

void Prize_CachePanelClear() { state = {}; }

void Prize_NewNtf(const PrizeInfo& prize) {
  const auto known = std::ranges::find(state.m_prizeList, prize.id(), &PrizeInfo::id);
  const bool isNew = known == state.m_prizeList.end();
  // New rewards go to the top. A known ID is replaced in place, which leaves the count as it was,
  // so the menu button isn't refreshed for it.
  if (isNew) state.m_prizeList.insert(state.m_prizeList.begin(), prize);
  else *known = prize;
  Prize_Refresh();
  if (isNew) MainMenuBar_RefreshAwardCenter();
}

void Prize_ListAck(const protocol::PrizeList& prizes) {
  state.m_prizeList = {prizes.list().begin(), prizes.list().end()};
  Prize_Refresh();
  MainMenuBar_RefreshAwardCenter();
}

void Prize_Ack(const protocol::SingleInt64& claimed) {
  // Comes before the early return, so that the request is settled even if the reward is no longer
  // listed. An answer that nothing waited for still removes the entry, but shows no reward.
  const bool wanted = Answered(state.m_claimRequest);
  const auto found = std::ranges::find(state.m_prizeList, claimed.id(), &PrizeInfo::id);
  if (found == state.m_prizeList.end()) return;
  // Copied, because erase invalidates `found` while the contents and the ID are still needed.
  const PrizeInfo prize = *found;
  state.m_prizeList.erase(found);
  if (wanted) ShowReward(prize.info());
  Prize_Remove(prize.id());
  Prize_RefreshCurCount();
  MainMenuBar_RefreshAwardCenter();
}

MODULE(Events, Prizes) {
  Prize_CachePanelClear();
  MainMenuBar_OnTouch(MenuBar::kAwardCentre, Prize_Open);
  // The lambda lets the default argument apply, which reads the current game state at each call.
  MainMenuBar_ShowWhen(MenuBar::kAwardCentre, [] { return Prize_HasPrize(); });
  Logout_OnCleanUp(LogoutPlace::Prize, Prize_CachePanelClear);
  HANDLE(NEW_PRIZE_NTF, Prize_NewNtf);
  HANDLE(GET_PRIZE_LIST_ACK, Prize_ListAck);
  HANDLE(GET_PRIZE_ACK, Prize_Ack);
}
