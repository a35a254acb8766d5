/*
 * Runs the raffle for treasures. RequestChest asks the server for a chest, and
 * Halidom_RAFFLE_INFO_ACK stores the answer in m_lotteryData and then either opens the page or
 * repaints it, depending on which mark in the state the request was made with. Draw sends a draw,
 * and ShowDrawn shows what was won and requests the chest again, so that its counters are current.
 * Everything painted comes from m_lotteryData and m_shownChest, which change together when an
 * answer arrives.
 */
#include "Halidom/Lottery.h"

#include "Cinematic/Guide.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Guide.h"
#include "Enum/Halidom.h"
#include "Halidom/MainPage.h"
#include "Halidom/Treasures.h"
#include "UISystem/AwardBox.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/Period.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/Draws.h"
#include "event/EventPage.h"
#include "event/Rewards.h"
#include "event/festival/PackStore.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/titan3.pb.h"
#include "store/DiamondShop.h"

namespace {
constexpr char kPage[] = "UI/Ui_Halidom_Lottery", kPrizes[] = "UI/Event_rankaward";
constexpr int kGreenChest = SOLO_EVENT_HALIDOM_CHEST, kChestPacks = 30002;

// The text key, the pictures and the effects of a chest. The entries of kChests follow the order
// of the event types, starting with the green chest.
struct Chest {
  const char *title, *picture, *key, *idle, *opens;
};
constexpr Chest kChests[] = {
    {"LC_TREASURE_T_Treasure_chest1", "Icon_Halidom_Box_1.png", "Icon_Halidom_Coin.png", "Fx_Box_Idle.bin",
     "Fx_Box_Open.bin"},
    {"LC_TREASURE_T_Treasure_chest2", "Icon_Halidom_Box_2.png", "Icon_Halidom_Coin_1.png", "Fx_Box_Silver_Idle.bin",
     "Fx_Box_Silver_Open.bin"},
    {"LC_TREASURE_T_Treasure_chest3", "Icon_Halidom_Box_3.png", "Icon_Halidom_Coin_2.png", "Fx_Box_Orange_Idle.bin",
     "Fx_Box_Orange_Open.bin"},
    {"LC_TREASURE_T_Treasure_chest4", "Icon_Halidom_Box_4.png", "Icon_Halidom_Coin_3.png", "Fx_Box_Red_Idle.bin",
     "Fx_Box_Red_Open.bin"},
};

// The requested chest is kept apart from the shown one until the response arrives. Otherwise the
// page would show the title and key of one chest with the counters and prices of another.
struct State {
  int m_shownChest = kGreenChest;  // the chest to which m_lotteryData belongs
  int m_requestedChest = kGreenChest;
  Wanted m_openRequest, m_refreshRequest;
  int64_t m_timeLastRun = 0;
} state;

// Needs the event types of the four chests to be consecutive, with the green one as the lowest.
// The tabs, the table rows and IsBox rely on this too.
const Chest& Shown() { return kChests[state.m_shownChest - kGreenChest]; }
Page Opened() { return UI_GetPageLayerByName(kPage); }

// An event stays in the list as long as its rewards can be claimed.
bool IsOpen(int chest) {
  const EventRecord event = Event_GetSimpleEventInfo(chest);
  return event && Event_Times(*event).ends > GetCurrServerTime();
}

// Remembers the chest that is really asked for, which is the green one if the given chest has
// ended. The response handler takes the chest from here.
void RequestChest(int chest, Wanted& wanted = state.m_refreshRequest) {
  state.m_requestedChest = Halidom_EventLotteryEnd(chest);
  Request(HALIDOM_RAFFLE_INFO_REQ, state.m_requestedChest, wanted);
}

std::vector<int> ItemsOf(const std::string& column) {
  std::vector<int> items;
  // The rows of the table count from 1, so the green chest reads row 1 and the last chest row 4.
  const std::string& text = GetGameData(DataFileTreasureLottery, state.m_shownChest - kGreenChest + 1).GetChar(column);
  // The IDs are separated by '#', and zeros are dropped: "101#0#205" gives 101 and 205.
  for (const std::string& item : Split(text, '#'))
    if (const int id = ToInt(item)) items.push_back(id);
  return items;
}

void Draw(bool ten) {
  constexpr int64_t kMinInterval = 1000;
  // Ignores taps until more than 1000 ms have passed since the last draw, so a quick double tap
  // sends one draw only.
  if (GetCurrServerTime() - state.m_timeLastRun <= kMinInterval) return;
  state.m_timeLastRun = GetCurrServerTime();
  // ShowDrawn matches these lists with the boxes from the first one on, so lists left from an
  // earlier draw would be shown for the wrong boxes.
  m_HalidomLotteryRewardList.clear();
  AskDraw(state.m_shownChest, ten);
}

void GoToPacks() {
  if (state.m_shownChest == kGreenChest) return Event_GotoByType(kGreenChest);
  DiamondShop_GoTo(kChestPacks, "LC_OTHER_Equipment_IAP_NOT_TODAY");
}

void ChooseTab(int chest) {
  // Checked here because RequestChest would replace an ended chest with the green one without
  // telling the player.
  if (IsOpen(chest)) return RequestChest(chest);
  if (chest != kGreenChest) Tip("LC_EVENT_EventCalendar_Alert");
}

// ---- The page

void ShowDraw(const Node& panel, const protocol::ProItemInfo& price, const char* caption, bool ten) {
  constexpr Color kEnough{255, 255, 255}, kShort{255, 0, 0};
  const bool enough = ShowTickets(panel, price);
  UI_GetText(panel, "Price").setTextColor(enough ? kEnough : kShort);
  Say(panel, "Draw", caption);
  // The price alone doesn't decide: when all draws are used up, such as 50 of 50, the button is
  // off even with enough keys.
  UI_GetButton(panel, "Draw").setEnabled(enough && m_lotteryData->costcnt() < m_lotteryData->totalcnt());
  OnTouch(panel, "Draw", [=] { Draw(ten); });
}

// Redraws the page from the stored answer. It is also called by timers and item changes, so it
// must do nothing while the page is closed or no answer has arrived.
void Paint() {
  const Page page = Opened();
  if (!page || !m_lotteryData) return;
  const protocol::HalidomRaffleInfo& raffle = *m_lotteryData;
  for (int tab = ENUM_HALIDOM_TAB_GREEN; tab <= ENUM_HALIDOM_TAB_GOLDEN; ++tab) {
    // Tab 1 is the green chest, tab 2 the event type after it, and so on.
    const int chest = kGreenChest + tab - 1;
    Show(page, "TabMark" + std::to_string(tab), chest == state.m_shownChest);
    Show(page, "Lock" + std::to_string(tab), !IsOpen(chest));
  }
  Say(page, "Title", Shown().title);
  const EventRecord event = Event_GetSimpleEventInfo(state.m_shownChest);
  // The green chest gets no countdown. For the others, the callback requests the green chest. If
  // the event is gone from the list, ends is false, and the && below keeps the empty record from
  // being read.
  const bool ends = event && state.m_shownChest != kGreenChest;
  Show(page, "Time",
       ends && UI_ShowPeriod(UI_GetNode(page, "Time"), Event_Times(*event).opens, Event_Times(*event).ends,
                             "LC_EVENT_Time_Activity_End", [] { RequestChest(kGreenChest); }));
  Write(page, "Draws", std::to_string(raffle.costcnt()) + "/" + std::to_string(raffle.totalcnt()));
  UI_ShowRichText(UI_GetNode(page, "Certain"),
                  GameTextStringReplace(GetGameTextChar("LC_TREASURE_T_Treasure_roulette_bonus"), raffle.mustcnt(), 1), {});

  const Node buy = UI_GetNode(page, "Buy");
  UI_GetImageView(buy, "Key").loadTexture(Shown().key);
  Write(buy, "Keys", Whole(Util_GetItemCount(raffle.costone().id())));
  // Takes the key from the single draw and only the amount from costten, so both buttons show the
  // same kind of key.
  protocol::ProItemInfo ten = raffle.costone();
  ten.set_amount(raffle.costten().amount());
  ShowDraw(UI_GetNode(buy, "One"), raffle.costone(), "LC_TREASURE_T_Treasure_roulette_1time", false);
  ShowDraw(UI_GetNode(buy, "Ten"), ten, "LC_TREASURE_T_Treasure_roulette_10times", true);
  // A free draw takes the place of the single paid one. Both send the same request, Draw(false).
  Show(buy, "One", !Halidom_LotteryFree());
  Show(buy, "Free", Halidom_LotteryFree());
  // Paint is passed as the callback, so that One and Free can change places without a new request.
  Show(buy, "NextFree",
       UI_ShowPeriod(UI_GetNode(buy, "NextFree"), 0, raffle.refreshfreetime(), "LC_OTHER_Simulator_free4", Paint));
}

void Halidom_RAFFLE_INFO_ACK(Held<protocol::HalidomRaffleInfo> raffle) {
  m_lotteryData = raffle;
  // std::exchange makes the requested chest the shown one and returns the one shown before. The
  // result is true if the two differ, for example when the player goes from the first tab to the
  // second, and false after a mere refresh.
  const bool chestChanged = std::exchange(state.m_shownChest, state.m_requestedChest) != state.m_requestedChest;
  if (chestChanged) Halidom_LotteryClearData();
  // The prizes depend only on the chest, so they are read once and kept until it changes. ItemsOf
  // looks at m_shownChest, so this has to come after the exchange above.
  if (m_TableHalidomItems.empty()) {
    m_TableHalidomItems = ItemsOf("Item1");
    m_TableHalidomPriceItems = ItemsOf("Item2");
    m_TableHalidomRestItems = ItemsOf("Item3");
  }
  // Updates the mark on the page of all treasures, even if the lottery itself isn't opened.
  Halidom_LotteryIsthereFree(raffle->refreshfreetime());
  Answered(state.m_refreshRequest);
  if (Answered(state.m_openRequest)) {
    // If the lottery is already open, the player comes back from the page of a prize, and the list of prizes still covers
    // the lottery.
    if (Opened()) UI_ClosePageLayerByName(kPrizes);
    return Halidom_LotteryPage();
  }
  Paint();
  // Only for another chest: ShowDrawn starts the opening effect and then requests the same chest,
  // and restarting the idle effect at that answer would cut the opening short.
  if (chestChanged) Halidom_LotteryBoxState(Halidom_BoxIdle);
}

// ---- Prizes

bool IsBox(const zgame::DataRow& item) {
  const int chest = item.GetInt("Treasure_Rewards");
  return chest >= kGreenChest && chest <= SOLO_EVENT_HALIDOM_CHEST_3;
}

// Shows the prizes of a draw. Special boxes are opened at once, so the player sees the first item of each box instead. The
// server has already sent the contents, in the order of the boxes.
void ShowDrawn(const protocol::TurntableAck& won) {
  // Set before the list is requested, because it applies to what the next list adds.
  m_lotterygain = true;
  Treasure_AskList();
  ItemList items = won.awarditems();
  auto box = m_HalidomLotteryRewardList.begin();
  // Example: the prizes box, coin, box with the contents {{7}, {9}} become 7, coin, 9. An empty
  // list leaves its box in place but is still used up, so that the boxes after it keep their own
  // contents.
  for (ItemCount& item : items) {
    if (!IsBox(GetGameData(DataFileItem, item.id)) || box == m_HalidomLotteryRewardList.end()) continue;
    if (!box->empty()) item = box->front();
    ++box;
  }
  // The items have been copied out. From here on HalidomLotteryData returns false until new
  // contents arrive.
  m_HalidomLotteryRewardList.clear();
  Halidom_LotteryBoxState(Halidom_BoxOpens);
  RequestChest(state.m_shownChest);
  // The lambda keeps its own copy of the prizes, since the local list is gone when this function
  // has returned.
  ShowWon(items, [items] { Halidom_LotteryBoxState(Halidom_BoxIdle, items); });
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_HalidomLotteryEnd);
}
}  // namespace

Held<protocol::HalidomRaffleInfo> m_lotteryData;
std::vector<ItemList> m_HalidomLotteryRewardList;
std::vector<int> m_TableHalidomItems, m_TableHalidomPriceItems, m_TableHalidomRestItems;

void Halidom_LotteryReq(bool onlyMark, int chest) {
  // With onlyMark the refresh mark is used, so the handler updates the free mark but doesn't open
  // the lottery.
  RequestChest(chest ? chest : state.m_shownChest, onlyMark ? state.m_refreshRequest : state.m_openRequest);
}
int Halidom_EventLotteryEnd(int chest) { return IsOpen(chest) ? chest : kGreenChest; }
// Returns false until the first answer has arrived.
bool Halidom_LotteryFree() { return m_lotteryData && m_lotteryData->refreshfreetime() <= GetCurrServerTime(); }

void Halidom_LotteryPage() {
  const Page page = UI_OpenPage(kPage);
  Outdated.on(page, [] { RequestChest(state.m_shownChest); });
  for (int tab = ENUM_HALIDOM_TAB_GREEN; tab <= ENUM_HALIDOM_TAB_GOLDEN; ++tab) {
    const Button button = UI_GetButton(page, "Tab" + std::to_string(tab));
    button.loadTextureNormal(kChests[tab - 1].picture);
    button.addTouchEventListener([=] { ChooseTab(kGreenChest + tab - 1); });
  }
  UI_HelpOnTouch(page, "Help", "LC_TREASURE_T_Treasure_chest1", "LC_TREASURE_T_Treasure_chest_D");
  Say(page, "Prizes", "LC_EVENT_EVENT_Monster_siege_8");
  OnTouch(page, "Prizes", Halidom_LotteryShowReward);
  Say(page, "DrawsTitle", "LC_TREASURE_T_Treasure_roulette_max");
  Say(page, "Free", "LC_OTHER_Simulator_free4");
  OnTouch(page, "Free", [] { Draw(false); });
  for (const char* packs : {"Packs", "MoreKeys"}) OnTouch(page, packs, GoToPacks);
  Paint();
  Items_Changed.on(page, Paint);
  // The response handler returns right after opening the page, so the idle effect has to be
  // started here.
  Halidom_LotteryBoxState(Halidom_BoxIdle);
}
void Halidom_LotteryRefreshMainPage(int chest) {
  if (!Opened()) return;
  // The stored data fits only the shown chest. For another one the page is painted when its answer
  // arrives.
  chest == state.m_shownChest ? Paint() : RequestChest(chest);
}

void Halidom_LotteryBoxState(int box, const ItemList& won) {
  const Page page = Opened();
  if (!page) return;
  const Node effect = UI_GetNode(page, "Effect");
  // The idle effect lasts until it is removed, and would otherwise go on underneath the next one.
  effect.removeAllChildren();
  box == Halidom_BoxIdle ? UI_LastingEffect(effect, Shown().idle) : UI_PlayEffect(effect, Shown().opens);
  if (!won.empty()) Halidom_Lottery_OpenBoxShowItem(won);
}
void Halidom_Lottery_OpenBoxShowItem(const ItemList& items, std::string_view titleKey) {
  Util_ShowOpenedBox(items, titleKey);
}

// Goes through the whole item table at each call and returns the IDs in table order.
std::vector<int> HalidomLotteryItemBoxId() {
  std::vector<int> boxes;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileItem); ++i)
    if (const zgame::DataRow item = GetDataManager().GetGameDataByIndex(DataFileItem, i); IsBox(item))
      boxes.push_back(item.GetInt("ID"));
  return boxes;
}

bool HalidomLotteryData() {
  if (m_TableHalidomItems.empty() || m_TableHalidomPriceItems.empty()) return false;
  // Looks only at the first item of each box, the same one that ShowDrawn puts in the place of the
  // box. Prizes from m_TableHalidomRestItems don't count.
  return std::any_of(m_HalidomLotteryRewardList.begin(), m_HalidomLotteryRewardList.end(), [](const ItemList& won) {
    return !won.empty() && (TableFind(m_TableHalidomItems, won[0].id) || TableFind(m_TableHalidomPriceItems, won[0].id));
  });
}

void Halidom_LotteryShowReward() {
  std::vector<RewardRow> rows;
  for (const auto& [title, prizes] : {std::pair("LC_TREASURE_T_Treasure_Full", &m_TableHalidomItems),
                                      {"LC_TREASURE_T_Treasure_Frags", &m_TableHalidomPriceItems},
                                      {"LC_TREASURE_T_Treasure_Other", &m_TableHalidomRestItems}}) {
    RewardRow& row = rows.emplace_back(RewardRow{{}, GetGameTextChar(title), {}});
    // The lists hold IDs without amounts, so each prize is shown once with a count of 1.
    for (const int item : *prizes) row.items.push_back({item, 1});
  }
  RewardList_Open("LC_STORE_Thanksgiving_praystore_2021", rows);
}
// Empty lists are the sign for the response handler to read the prizes of the shown chest again.
void Halidom_LotteryClearData() {
  for (std::vector<int>* prizes : {&m_TableHalidomItems, &m_TableHalidomPriceItems, &m_TableHalidomRestItems})
    prizes->clear();
}

MODULE(Features, HalidomLottery) {
  state = {};
  m_lotteryData = {};
  m_HalidomLotteryRewardList.clear();
  Halidom_LotteryClearData();
  HANDLE(HALIDOM_RAFFLE_INFO_ACK, Halidom_RAFFLE_INFO_ACK);
  OpenedBox_Unless(HalidomLotteryData);
  // The next draw has its own boxes.
  UI_SetCloseListener("UI/ui_bag_usemoreboxs", [] { m_HalidomLotteryRewardList.clear(); });
  Event_Is({SOLO_EVENT_HALIDOM_CHEST_1, SOLO_EVENT_HALIDOM_CHEST_2, SOLO_EVENT_HALIDOM_CHEST_3}, {.drawn = ShowDrawn});
  // The event of the green chest opens the packs that contain its keys.
  Event_Is({SOLO_EVENT_HALIDOM_CHEST},
           {.open = [](int type) { Event_GotoPacks(type, IAP_HALIDOM_EVENT); }, .drawn = ShowDrawn});
}
