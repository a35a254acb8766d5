/*
 * Joins the four pages of one event: it draws their common tabs, switches between them and decides
 * whether the player has something to claim. Quests are read from the shared event data, and the
 * stores are computed anew from the priority message at each call, so no state is kept here. The
 * module registers the rewards page as the event's own page and ties the event to the main menu
 * bar and to the ways of getting an item.
 */
#include "event/newcomer/GoldenAge.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/MenuBar.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemSource.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "event/Quests.h"
#include "event/newcomer/GoldenAgePages.h"
#include "event/newcomer/GoldenAgePriority.h"
#include "outside/MainMenuBar.h"
#include "protobuf/draw3.pb.h"

using protocol::TurntableQuestList;

namespace {
constexpr Color kSenior{0xf3, 0xcd, 0x5b}, kJunior{0x76, 0xb1, 0xdf};

// `otherPage` is for a tab whose page comes in two forms; the priority tab has an unlocked and a
// locked one.
struct Tab {
  GoldenAgeTab tab;
  std::string_view caption, page, otherPage{};
};
// The order must follow GoldenAgeTab, because OpenPage takes kTabs[tab - 1]: kGoldenPriority is 3
// and finds the third entry.
constexpr Tab kTabs[] = {{kGoldenQuests, "LC_QUEST_Quest", kGoldenQuestPage},
                         {kGoldenAwards, "LC_COMMON_Bonus", kGoldenAwardPage},
                         {kGoldenPriority, "LC_EVENT_Golden_age_3", kGoldenUnlockedPage, kGoldenLockedPage},
                         {kGoldenShop, "LC_EVENT_Exchange_Item", kGoldenShopPage}};

Page OpenPage(GoldenAgeTab tab) {
  const Tab& its = kTabs[tab - 1];
  const Page page = UI_GetPageLayerByName(its.page);
  return page ? page : UI_GetPageLayerByName(its.otherPage);
}

void OpenTab(GoldenAgeTab tab) {
  switch (tab) {
    case kGoldenQuests:
      if (!OpenPage(tab)) Event_GoldenAge_OpenPage();
      // Going to the quests spares the rewards page, whereas going to the rewards closes the
      // quests page too.
      return GoldenAge_CloseTabsBut(kGoldenQuests, kGoldenAwards);
    case kGoldenAwards:
      if (!OpenPage(tab) && Event_HasEventByType(SOLO_GOLDEN_AGE))
        Event_AskDetail(SOLO_GOLDEN_AGE, Event_GoldenAge_OpenAward);
      return GoldenAge_CloseTabsBut(kGoldenAwards, kGoldenAwards);
    case kGoldenPriority: return Event_GoldenAge_OpenSpecialPriority();
    case kGoldenShop: return Event_GoldenAge_ExchangeShopReq();
  }
}

// Shows red dots or a glow on the tabs of the other pages, but not on the page's own tab.
void ShowRedDots(const Page& page, GoldenAgeTab own) {
  if (!page) return;
  const auto markOf = [&](GoldenAgeTab tab, Control control) {
    return UI_GetNode(UI_GetNode(UI_GetNode(page, "Tabs"), "Tab" + std::to_string(tab)), control);
  };
  markOf(kGoldenQuests, "Red").setVisible(own != kGoldenQuests && Quest_CanClaim(SOLO_GOLDEN_AGE));
  UI_ShowChestGlow(markOf(kGoldenAwards, "Glow"),
                   own != kGoldenAwards && Event_HasEventByType(SOLO_GOLDEN_AGE) && Chest_CanClaim(SOLO_GOLDEN_AGE), 0.8);
  markOf(kGoldenPriority, "Red").setVisible(own != kGoldenPriority && Event_GoldenAge_ProrityhasFullRes());
}

void ShowOnMenuBar(int) {
  MainMenuBar_RefreshGoldenAgeBtn();
  MainMenuBar_RefreshGoldenAgeBtnAndRedPoint();
}
}  // namespace

// ---- Quests and rewards

Held<TurntableQuestList> Event_GoldenAge_GetMsg() { return Event_Data(SOLO_GOLDEN_AGE).quests; }

bool Event_GoldenAge_IsGuideReaded() {
  const Held<TurntableQuestList> record = Event_GoldenAge_GetMsg();
  return !record || record->read();
}
void Event_GoldenAge_SetGuideReaded() {
  Held<TurntableQuestList>& record = Event_EditData(SOLO_GOLDEN_AGE).quests;
  if (!record) return;
  // The flag is set in the shared data at once, so Event_GoldenAge_IsGuideReaded returns true
  // without waiting for the server.
  record.edit().set_read(true);
  Packet_Number(TURNTABLE_READ_REQ, SOLO_GOLDEN_AGE);
}

// Rewards of the locked column also count, to remind players of what the priority would bring.
bool Event_GoldenAge_HasFinish() {
  // One full store is enough, but stores that are partly filled count only when all five have
  // something to take.
  return Event_GoldenAge_GetMsg() &&
         (Quest_CanClaim(SOLO_GOLDEN_AGE) || Chest_CanClaim(SOLO_GOLDEN_AGE) || Chest_CanClaim(SOLO_GOLDEN_AGE, 1) ||
          Event_GoldenAge_HasResAndSoldierStoreMaxed() || Event_GoldenAge_ProrityhasFullRes());
}

// ---- The stores

protocol::SimpleRes Event_FindRes(const google::protobuf::RepeatedPtrField<protocol::SimpleRes>& list, int type) {
  const auto found = std::ranges::find(list, type, &protocol::SimpleRes::type);
  if (found != list.end()) return *found;
  // A type that the list lacks comes back with its type set and no amount, so callers can read 0
  // without a check.
  protocol::SimpleRes none;
  none.set_type(type);
  return none;
}

// With 500 filled, a limit of 800 and 200 taken, a store has something to take but is not full. At
// 800 filled it is full, and once 800 are taken it is closed. A missing limit reads as 0, which
// also counts as closed.
std::array<GoldenStore, 5> GoldenAge_Stores() {
  const Held<protocol::PandoraBox> box = Event_GoldenAge_GetPriorityMsg();
  const auto resource = [&](int type) {
    return GoldenStore{type, Event_FindRes(box->curres(), type).amount(), Event_FindRes(box->reslimit(), type).amount(),
                       Event_FindRes(box->getedres(), type).amount()};
  };
  // One limit covers all kinds of soldiers, so their counts are added up: 300 and 200 give 500.
  const auto soldiers = [](const auto& armies) {
    int64_t sum = 0;
    for (const protocol::ProArmyInfo& army : armies) sum += army.armycount();
    return sum;
  };
  return {resource(RES_FOOD), resource(RES_WOOD), resource(RES_IRON), resource(RES_COIN),
          GoldenStore{kGoldenTroops, soldiers(box->army()), box->trooplimit(), soldiers(box->getedarmy())}};
}
bool Event_GoldenAge_ProrityhasFullRes() { return std::ranges::any_of(GoldenAge_Stores(), &GoldenStore::isFull); }
bool Event_GoldenAge_HasResAndSoldierStoreMaxed() { return std::ranges::all_of(GoldenAge_Stores(), &GoldenStore::waits); }

// ---- The tabs

void GoldenAge_ShowTabs(const Page& page, GoldenAgeTab own) {
  Say(page, "Title", "LC_EVENT_Golden_age_2");
  for (const auto& [tab, caption, first, second] : kTabs) {
    const Button button = UI_GetButton(UI_GetNode(page, "Tabs"), "Tab" + std::to_string(tab));
    button.setTitleText(GetGameTextChar(caption));
    button.addTouchEventListener([tab = tab] { OpenTab(tab); });
    Show(button, "Chosen", tab == own);
    // Any value but 1 gives the junior color.
    UI_GetNode(button, "Chosen").setColor(Event_GoldenAge_GetMsg()->senior() == 1 ? kSenior : kJunior);
  }
  ShowRedDots(page, own);
}

// Passing the same tab twice keeps only that one. Both forms of the priority page are closed
// together.
void GoldenAge_CloseTabsBut(GoldenAgeTab one, GoldenAgeTab other) {
  for (const Tab& tab : kTabs) {
    if (tab.tab == one || tab.tab == other) continue;
    UI_ClosePageLayerByName(tab.page);
    UI_ClosePageLayerByName(tab.otherPage);
  }
}

MODULE(Events, GoldenAge) {
  Event_Is({SOLO_GOLDEN_AGE}, {.asks = {AskQuests, AskDetail},
                               .page = kGoldenAwardPage,
                               .paint = GoldenAge_PaintAwards,
                               .hasReward = [](int) { return Event_GoldenAge_HasFinish(); },
                               .listed = ShowOnMenuBar,
                               .came = ShowOnMenuBar});
  MainMenuBar_OnTouch(MenuBar::kGoldenAge, [] { Event_GotoByType(SOLO_GOLDEN_AGE); });
  MainMenuBar_ShowWhen(MenuBar::kGoldenAge, [] { return Event_HasEventByType(SOLO_GOLDEN_AGE); });
  // The empty ItemWay stands for no way to offer while the guide of the menu button is not
  // visible.
  ItemSource_On(SOURCE_TYPE_GOLDENAGE, [](int, int) -> ItemWay {
    if (!MainMenuBar_IsGoldenAgeBtnGuideVisible()) return {};
    return {"ui_event_EvtEntr_GoldenAge.png", GetGameTextChar("LC_EVENT_Golden_age_2"),
            [] { Event_GotoByType(SOLO_GOLDEN_AGE); }};
  });
}
