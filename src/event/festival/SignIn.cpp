/*
 * Runs a festival event with two pages, the rewards and the store, joined by a bar of two tabs.
 * The setters put server messages into the shared event data of kType, and the painters read them
 * from there. The module block ties the requests, the rewards page and its painter to that type.
 * It also has the daily quest checked when news of the event comes. The store page opens through a
 * request whose callback shows it, so its rows are there when it is painted.
 */
#include "event/festival/SignIn.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "core/Module.h"
#include "event/AwardTrack.h"
#include "event/PackRows.h"
#include "event/Quests.h"
#include "event/Stores.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/EventPacks.h"
#include "store/Packs.h"
#include "store/Price.h"
#include "store/Purchase.h"

using protocol::IAPPackageInfo;
using protocol::TurntableQuest;

namespace {
constexpr char kAwards[] = "UI/Event_SignInAward", kStore[] = "UI/Event_Signin_Exchange",
               kSource[] = "UI/event_SigninSource";
constexpr int kType = SOLO_EVENT_FESTIVAL_1, kPacks = SOLO_EVENT_USER_GROUP_ARENA;
constexpr int kSeniorPack = 3087, kSignIn = 4444;

int64_t claimedOn = 0;  // the day of the last claimed sign-in reward, in days since 1970

// Both pages draw this same bar, and `own` is the number of the tab that they stand for: 1 for the
// rewards, 2 for the store. The first tab only closes the store page, while the second requests
// the store and opens its page afterwards.
void ShowTabs(const Page& page, int own) {
  const Node bar = UI_GetNode(page, "Tabs");
  Say(page, "Title", "LC_EVENT_sign_in_gift_name");
  Say(bar, "Tab1", "LC_EVENT_sign_in_gift_text1");
  Say(bar, "Tab2", "LC_EVENT_sign_in_gift_text2");
  for (int tab = 1; tab <= 2; ++tab) Show(UI_GetNode(bar, "Tab" + std::to_string(tab)), "Chosen", tab == own);
  OnTouch(bar, "Tab1", [] { UI_ClosePageLayerByName(kStore); });
  OnTouch(bar, "Tab2", Event_Signin_ExchangeShopReq);
}

// Returns the pack that unlocks the second column. It can be in the list that this page requests or in that of the event.
Pack SeniorPack() {
  // The order matters if both lists hold the pack: the one from kPacks wins.
  for (const int list : {kPacks, kType})
    for (const Pack& pack : Pack_All(list))
      if (pack->id() == kSeniorPack) return pack;
  // An empty pack means that neither list holds it yet. The painter then leaves the price blank,
  // and the purchase does nothing.
  return {};
}

// A card counts only while its end lies after the server time. One that ends at this very moment
// has expired. A single valid card of the three kinds is enough.
bool HasCard() {
  return std::ranges::any_of(g_IAPListInfo->list(), [](const IAPPackageInfo& pack) {
    return TableFind(std::array{IAP_WEEKLY_CARD, IAP_GROUP_WEEKLY_CARD, IAP_MONTHLY_CARD}, pack.type()) &&
           pack.subscribeendtime() > GetCurrServerTime();
  });
}

// Repaints run this again, so the request is tied to the opening. The price caption stays empty
// until a list contains the pack.
void PaintAwards(const EventPage& page) {
  if (page.cause == kPageOpened) Util_GetIAPListByType(kPacks);  // requests the price, but the page doesn't wait for it
  ShowTabs(page, 1);
  Say(page, "Heading", "LC_EVENT_sign_in_gift_D");
  const Pack pack = SeniorPack();
  AwardTrack_Show(page, {.unlockCaption = pack ? Util_GetPriceStr(*pack).price : "",
                         .unlock = Event_Signin_OpenSpecialPriority,
                         .day = "Day"});
}

// The type is the kType given to EventPage_Open, so the rows come from the store kept by
// Event_Signin_SetExchangeInfo.
void PaintStore(const EventPage& page) {
  ShowTabs(page, 2);
  Exchange_ShowRows(page, page.type);
}

void GoToPacks() {
  UI_ClosePageLayerByName(kSource);
  g_IAPJumpIndex = -1;
  GameLogic_IapListReq();
}
}  // namespace

void Event_Signin_SetMsg(Held<protocol::TurntableQuestList> record) {
  Event_Keep(kType, TURNTABLE_QUEST_LIST_NTF, &EventData::quests, std::move(record));
}
Held<protocol::TurntableQuestList> Event_Signin_GetMsg() { return Event_Data(kType).quests; }
// Returns null if the list has no such quest. The pointer leads into the stored list, so use it at
// once and don't keep it until another list arrives.
const TurntableQuest* Event_Signin_FindQuest(int id) {
  const auto& quests = Event_Data(kType).quests->quests();
  const auto quest = std::ranges::find(quests, id, &TurntableQuest::id);
  return quest == quests.end() ? nullptr : &*quest;
}

// Claims the daily sign-in quest in the background as soon as it is done. No page shows this quest.
void Event_Signin_QuestDetail() {
  // A day has 86,400,000 ms. The division below drops the rest, so a time of 86,399,999 gives day
  // 0 and 86,400,000 gives day 1.
  constexpr int64_t kDay = 24 * 3'600'000;
  const TurntableQuest* quest = Event_Signin_FindQuest(kSignIn);
  const int64_t today = GetCurrServerTime() / kDay;
  if (!quest) return;
  // Remembering the day stops a second claim if the quest is reported as finished again before the
  // next day begins.
  if (quest->status() == QSTATUS_REWARD) claimedOn = today;
  const bool isDue = quest->status() == QSTATUS_FINISH && claimedOn != today;
  if (isDue && !Quest_IsClaimedQuietly()) Quest_Claim(kType, kSignIn, true);
}

// ---- The rewards

void Event_Signin_OpenAward() {
  // Without the quests the page would have nothing to paint, and a page that is already open isn't
  // opened twice.
  if (Event_HasEventByType(kType) && Event_Signin_GetMsg() && !UI_HasPageLayer(kAwards)) EventPage_Open(kType);
}

// Players without a valid card get the dialog about its source instead of the purchase. With a
// card, the tap has no effect until the pack is known.
void Event_Signin_OpenSpecialPriority() {
  if (!HasCard()) return Event_Signin_OpenItemSourcePage();
  const Pack pack = SeniorPack();
  if (pack) Util_BuyPacket(*pack);
}

void Event_Signin_OpenItemSourcePage() {
  const Page page = UI_OpenPage(kSource, "LC_ALERT_CommonNoticeTitle");
  UI_CloseOnTouch(page, "Done");
  Say(page, "Text", "LC_EVENT_sign_in_gift_tips");
  Say(page, "Done", "LC_CHAT_Button_done");
  const Node way = UI_GetNode(page, "Way");
  UI_GetImageView(way, "Picture").loadTexture("ui_button_giftpacks.png");
  Say(way, "Name", "LC_COMMON_Titan_GetPath_1");
  OnTouch(way, "Go", GoToPacks);
}

// ---- The store

void Event_Signin_ExchangeShopReq() { Event_Ask(kType, {AskStore}, Event_Signin_ExchangeShopOpen); }
// The event is checked again here because it can end between the request and the answer.
void Event_Signin_ExchangeShopOpen() {
  if (Event_HasEventByType(kType)) EventPage_Open(kStore, kType, PaintStore);
}
void Event_Signin_SetExchangeInfo(Held<protocol::ProExchangeStoreList> store) {
  Event_Keep(kType, EXCHANGE_STORE_LIST_ACK, &EventData::store, std::move(store));
}

MODULE(Events, SignIn) {
  claimedOn = 0;
  // This is a copy, so the condition below applies to this event and leaves the shared AskQuests
  // as it is.
  EventAsk record = AskQuests;  // only requested if it hasn't been received yet
  record.isHere = [] { return bool(Event_Signin_GetMsg()); };
  // News of the event leads to the quest check, which is how the daily quest gets claimed without
  // a tap.
  Event_Is({kType}, {.asks = {record, AskDetail}, .page = kAwards, .paint = PaintAwards, .came = [](int) {
                       Event_Signin_QuestDetail();
                     }});
  Purchase_On("SignIn", [](const IAPPackageInfo& bought) {
    // Sends the request directly, past the check for a stored list. That list dates from before
    // the purchase and would otherwise be kept.
    if (bought.id() == kSeniorPack) AskQuests.send(kType);
  });
}
