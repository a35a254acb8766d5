/*
 * Shows the battle pass on two pages, one with the quests and one with the reward track, and leads
 * to the diamond shop for the second column. Both pages paint from the quest list kept in the
 * event's data, which also holds the points and the `senior` flag. Both open only if the event
 * exists and that list has arrived, because their painters dereference it without a check. A
 * purchase of the matching pack doesn't change the flag here. It requests the list again, and the
 * new list brings the new state.
 */
#include "event/festival/BattlePass.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RichTexts.h"
#include "core/Module.h"
#include "event/AwardTrack.h"
#include "event/Quests.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/Purchase.h"

namespace {
constexpr char kPage[] = "UI/Event_CastleSkinCommon", kAwards[] = "UI/Event_2ColAwardCommon",
               kShopPage[] = "UI/CastleSkinCommonGoShop";
constexpr int kType = SOLO_BATTLE_PASS, kSeniorPack = 30106;  // the kind of pack that unlocks the second column
constexpr char kNotSold[] = "LC_OTHER_Bacchus_Festival_WP";

void EventBuyPacketConfirm() { DiamondShop_GoTo(kSeniorPack, kNotSold); }

// Opens the page that leads to the diamond shop, which sells the second column.
void EventOpenJumpToShopPage() {
  // A second touch while the page is open must not put another one on top.
  if (UI_HasPageLayer(kShopPage)) return;
  const Page page = UI_OpenPage(kShopPage, "LC_EVENT_Bacchus_Festival_KO");
  Say(page, "Text", kNotSold);
  Say(page, "Go", "LC_EVENT_Bacchus_Festival_UU");
  OnTouch(page, "Go", EventBuyPacketConfirm);
}

// Shows the last rewards of the second column, with a button that leads to its purchase.
void AddBestAwards(const EventPage& page, bool senior) {
  constexpr ItemCount kBest[] = {{4049, 1}, {4002, 5}};
  // Appends to the same list that Paint has just cleared, so the place of this row depends on when
  // the function is called.
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Best"));
  UI_ShowRichText(UI_GetNode(row, "Headline"),
                  GetGameTextChar(senior ? "LC_EVENT_Bacchus_Festival_J" : "LC_EVENT_Bacchus_Festival_SO"), {});
  Say(row, "Some", "LC_EVENT_Bacchus_Festival_SX");
  Say(row, "Items", "LC_EVENT_Bacchus_Festival_CX");
  Say(row, "Unlocked", "LC_COMMON_Unlocked");
  Say(row, "Unlock", "LC_COMMON_Unlock");
  Show(row, "Unlocked", senior);
  // The lock and the button are the opposite of "Unlocked": a player sees either the button or the
  // note that the column is open.
  for (const char* control : {"Lock", "Unlock"}) Show(row, control, !senior);
  OnTouch(row, "Unlock", EventOpenJumpToShopPage);
  // The counter starts at 1 because the nodes are named "Item1" and "Item2". A third entry in
  // kBest would need a node "Item3".
  for (int place = 1; const ItemCount& item : kBest)
    UI_ShowItem(UI_GetNode(row, "Item" + std::to_string(place++)), item, {.icon = "Icon", .name = "Name", .count = "Count"});
}

void Paint(const EventPage& page) {
  const protocol::TurntableQuestList& pass = *page.data().quests;
  Say(page, "Title", "LC_EVENT_Bacchus_Festival_F");
  Say(page, "Tip", "LC_EVENT_Bacchus_Festival_CA");
  UI_GetLoadingBar(page, "Bar").setPercent(Percent(pass.curpoint(), pass.maxpoint()));
  // The text shows the raw numbers: 30 of 120 points appear as "30/120".
  Write(page, "Score", std::to_string(pass.curpoint()) + "/" + std::to_string(pass.maxpoint()));
  OnTouch(page, "Awards", Event_CastleSkinCommon_OpenAward);
  UI_ShowChestGlow(UI_GetNode(page, "Glow"), Chest_CanClaim(page.type));

  const ListView list = UI_GetListView(page, "List");
  // Rows are only appended after this, so the order of the calls is the order on the page: best
  // rewards, section title, missions. Without the clearing, each repaint would add them all again.
  list.removeAllItems();
  AddBestAwards(page, pass.senior() == 1);
  Say(UI_AddRow(list, UI_GetNode(page, "Section")), "Text", "LC_EVENT_Bacchus_Festival_XXS");
  Quest_AddMissions(page, page.type, {.go = "LC_COMMON_Position", .open = "LC_EVENT_Bacchus_Festival_SOS", .closes = true});
}

void PaintAwards(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_Bacchus_Festival_F");
  Write(page, "Points", std::to_string(page.data().quests->curpoint()));
  AwardTrack_Show(page,
                  {.unlockCaption = GetGameTextChar("LC_COMMON_Unlock"), .unlock = EventOpenJumpToShopPage, .plain = true});
}
}  // namespace

void Event_CastleSkinCommon_SetMsg(Held<protocol::TurntableQuestList> record) {
  Event_Keep(kType, TURNTABLE_QUEST_LIST_NTF, &EventData::quests, std::move(record));
}
// Returns what SetMsg has stored in the event's data. This file keeps no copy of its own.
Held<protocol::TurntableQuestList> Event_CastleSkinCommon_GetMsg() { return Event_Data(kType).quests; }

void Event_CastleSkinCommon_OpenPage() {
  if (Event_HasEventByType(kType) && Event_CastleSkinCommon_GetMsg()) EventPage_Open(kType);
}
void Event_CastleSkinCommon_OpenAward() {
  // The awards are a second page for the same event type, so they need their own name and painter,
  // and a check that they aren't open yet.
  if (Event_HasEventByType(kType) && Event_CastleSkinCommon_GetMsg() && !UI_HasPageLayer(kAwards))
    EventPage_Open(kAwards, kType, PaintAwards);
}

MODULE(Events, BattlePass) {
  Event_Is({kType}, {.asks = {AskQuests, AskDetail}, .page = kPage, .paint = Paint, .hasReward = Quest_CanClaim});
  Purchase_On("BattlePass", [](const protocol::IAPPackageInfo& bought) {
    // Packs of other kinds are ignored, since only this one changes the `senior` flag in the quest
    // list.
    if (bought.kind() == kSeniorPack) AskQuests.send(kType);
  });
}
