/*
 * Draws a page with a points bar, a tab of quests and a tab of packs for one event type. Paint
 * first lets StoreOrder fix the quest order, which PaintQuests then follows while it reads
 * progress and state from the current list. Score and chests come from that same list, and the
 * chests get a page of their own. A reward is reported if either a quest or a chest can be
 * claimed.
 */
#include "event/quests/WelcomeBack.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/Effect.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/ChestPage.h"
#include "event/EventTabs.h"
#include "event/PackRows.h"
#include "event/Quests.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/Packs.h"

using protocol::ProChest;
using protocol::TurntableQuest;

namespace {
constexpr int kType = SOLO_EVENT_RETURN;
constexpr char kFreePack[] = "com.quorlin.varnhold.0";

struct State {
  std::vector<int> m_order;  // the quest IDs in the order of the open page
} state;

void PaintChests(const EventPage& page) {
  ChestPage_Show(page, ChestLevels_Of(*page.data().quests),
                 {.title = "LC_EVENT_Reflux_title1", .helpTitle = "LC_EVENT_Reflux_title1", .help = "LC_EVENT_Reflux_D"});
}

void ShowPoints(const EventPage& page) {
  const protocol::TurntableQuestList& list = *page.data().quests;
  Say(page, "PointsTitle", "LC_EVENT_Star_Festival_D_1");
  Write(page, "Score", std::to_string(list.curpoint()) + "/" + std::to_string(list.maxpoint()));
  // Rounding down keeps the bar from looking full too early: 199 of 200 points is 99.5 percent and
  // is shown as 99.
  UI_GetLoadingBar(page, "Bar").setPercent(std::floor(Percent(list.curpoint(), list.maxpoint())));
  // The level is the position of the chest whose points equal the current maximum. With chests at
  // 10, 50 and 100 points and a maximum of 50, it is 2. If no chest matches, level 1 is shown.
  const auto last = std::ranges::find(list.chests(), list.maxpoint(), &ProChest::point);
  Write(page, "Level", std::to_string(last == list.chests().end() ? 1 : last - list.chests().begin() + 1));
  OnTouch(page, "Chests", [] { EventPage_Open(kChestPage, kType, PaintChests); });
  UI_ShowChestGlow(UI_GetNode(page, "Glow"), Chest_CanClaim(kType));
}

// Stores the order of the quests. They keep their positions until the next list arrives or the page is opened again, even
// after the player has claimed them.
void StoreOrder(const EventPage& page) {
  // A repaint for any other cause, such as switching data or a plain refresh, keeps the stored
  // order.
  if (page.cause != kPageOpened && page.cause != TURNTABLE_QUEST_LIST_NTF) return;
  state.m_order.clear();
  for (const TurntableQuest& quest : page.data().quests->quests()) state.m_order.push_back(quest.id());
}

void PaintQuests(const EventPage& page) {
  const ListView list = UI_GetListView(page, "Quests");
  list.removeAllItems();
  const auto& quests = page.data().quests->quests();
  for (const int id : state.m_order) {
    const auto quest = std::ranges::find(quests, id, &TurntableQuest::id);
    const zgame::DataRow data = GetGameData(DataFileTurntableQuest, id);
    // A stored ID can be missing from the current list or from the table. Its row is left out, but
    // the ID keeps its place in the order.
    if (quest == quests.end() || !data) continue;
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Quest"));
    // Only the target comes from the table; the points reached come from the quest message. 3
    // points with a target of 10 give 3/10.
    const std::string most = ToText(Quest_Progress(data, 0).most);
    Write(row, "Text", Quest_Text(data, most));
    Write(row, "Progress", ToText(quest->curpoint()) + "/" + most);
    Write(row, "Points", GetGameTextChar("LC_EVENT_EVENT_Monster_siege_9") + " " + data.GetChar("PointReward"));
    UI_GetImageView(row, "Picture").loadTexture(data.GetChar("Pic"));
    Quest_ShowState(row, *quest,
                    {.claim = "LC_EVENT_Daily_recharge_btn_2", .go = "LC_EVENT_EVENT_World_BOSS_7", .open = ""});
  }
}

void ShowFreePack(const Node& row, const Pack& pack) {
  Pack_ShowItems(row, pack);
  Say(row, "Title", "LC_EVENT_Reflux_gift1");
  Say(row, "Claim", "LC_EVENT_ComeBack_Signin_Btn_2");
  // With no claims left, the row stays in the list and only its button is disabled.
  UI_GetButton(row, "Claim").setEnabled(pack->limit() > 0);
  // Copies the ID into the handler, because the pack is a reference that may no longer be valid
  // when the player taps.
  OnTouch(row, "Claim", [id = pack->id()] { Request(IAP_GET_FREE_PKG_REQ, id, g_iapOrder); });
}

void PaintPacks(const EventPage& page) {
  const ListView list = UI_GetListView(page, "Packs");
  list.removeAllItems();
  for (const Pack& pack : Pack_All(IAP_SPECIAL_EVENT_2)) {
    // Either the type or the product ID is enough to make a pack free. This picks both the row
    // template and the function that fills it, which have to match.
    const bool free = pack->type() == IAP_FREE_EVENT || pack->productid() == kFreePack;
    const Layout row = UI_AddRow(list, UI_GetNode(page, free ? "Free" : "Pack"));
    free ? ShowFreePack(row, pack) : Pack_ShowRow(row, pack);
  }
}

void Paint(const EventPage& page) {
  StoreOrder(page);
  const int64_t ends = page.data().quests->resettime();
  // As long as the event isn't in the list, its times are unknown: shows when the quests end.
  if (!page.event()) Event_ShowTime(UI_GetNode(page, "Time"), {0, ends, ends}, [] { EventPage_Refresh(kType); });
  ShowPoints(page);
  // The quest tab reads m_order, so StoreOrder has to run before the tabs are shown.
  EventTabs_Show(page, {{"LC_EVENT_Reflux_btn1", "Quests", PaintQuests}, {"LC_EVENT_Reflux_btn2", "Packs", PaintPacks}});
}
}  // namespace

// Takes the requests from the registration in the module block, so a change there applies here
// too. The page opens through the callback, not directly.
void Event_WelcomeBackMainOpenReq() { Event_Ask(kType, Event_KindOf(kType).asks, Event_WelcomeBackMainOpenSure); }
void Event_WelcomeBackMainOpenSure() { EventPage_Open(kType); }
bool Event_WelcomeBackMainHasReward() { return Quest_CanClaim(kType) || Chest_CanClaim(kType); }

MODULE(Events, WelcomeBack) {
  state = {};
  // The handler ignores its argument, since this registration covers a single event type.
  Event_Is({kType}, {.asks = {AskQuests, Later(AskChests), AskPacks(IAP_SPECIAL_EVENT_2)},
                     .page = "UI/Ui_WelcomeBackMain",
                     .paint = Paint,
                     .hasReward = [](int) { return Event_WelcomeBackMainHasReward(); }});
}
