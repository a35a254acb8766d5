/*
 * Paints one shared layout for several kinds of events: a text, optional items and a button. The
 * module block at the end ties each event type to a painter and to the data it asks for, and
 * Event_SimpleDesc opens the page with that painter. Most painters start with PaintDescription,
 * which resets the list and the button, and then add their own items and touch action.
 */
#include "event/SimpleDesc.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Login.h"
#include "Enum/Task.h"
#include "Gear/GearHero.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/Links.h"
#include "event/Quests.h"
#include "outside/BindMail.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event3.pb.h"
#include "store/DiamondShop.h"

namespace {
constexpr char kPage[] = "UI/Event_simpleDesc";
constexpr int kSkinPack = 25668;

// Appends to the list, so the caller must have cleared it before. Without items it adds nothing,
// not even the heading. An empty `titleKey` leaves out only the heading.
void ShowItems(const EventPage& page, std::string_view titleKey, const ItemList& items) {
  if (items.empty()) return;
  const ListView list = UI_GetListView(page, "List");
  if (!titleKey.empty()) Say(UI_AddRow(list, UI_GetNode(page, "Section")), "Text", titleKey);
  for (size_t i = 0; i < items.size(); ++i) {
    const Node icon = UI_GetNode(UI_AddCell(list, UI_GetNode(page, "Items"), i), "Icon");
    Util_SetIconByItemID(icon, items[i].id, items[i].count);
    UI_ShowItemInfoOnTouch(icon, items[i].id);
  }
}

void PaintDescription(const EventPage& page) {
  Say(page, "Caption", "LC_EVENT_GVE_Title1");
  // Without this, painting the page again would add the text and the items a second time.
  UI_GetListView(page, "List").removeAllItems();
  AddText(page, "List", "Body", GetGameTextChar(page.row().GetChar("Desc")));
  const Button go = UI_GetButton(page, "Go");
  // Hidden until something needs it: painters with their own action, such as PaintRunes, show it
  // again afterwards.
  go.setVisible(false);
  const bool green = page.type == SOLO_EVENT_DRAGON_EXPLAIN || page.type == SOLO_EVENT_RUNE_DROP;
  go.loadTextureNormal(green ? "ui_button_2.png" : "ui_button_3.png");
  const std::vector<std::string> links = Event_Links(page.row());
  // Only the first link gets the button.
  if (!links.empty()) Event_ShowLink(go, links[0]);
}

// Shows the rewards of the top battle. The button opens the event about the normal temples or, if that isn't in the list,
// the one about the final temple.
void PaintTopWar(const EventPage& page) {
  // This painter doesn't use PaintDescription, so it has to clear the list itself.
  UI_GetListView(page, "List").removeAllItems();
  AddText(page, "List", "Body", GetGameTextChar("LC_TopBattlefield_rank_troopdieinfo"));
  ShowItems(page, "", {{17776, 0}, {17777, 0}, {17778, 0}, {154, 0}});
  Show(page, "Go");
  Say(page, "Go", "LC_EVENT_FreeGoTo");
  OnTouch(page, "Go", [] {
    // Chosen at the touch, not while painting, so it follows the event list of that moment.
    Event_GotoByType(Event_HasEventByType(SERVER_EVENT_TOP_BATTLE_TEMPLE) ? SERVER_EVENT_TOP_BATTLE_TEMPLE
                                                                          : SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE);
  });
}

// The button runs the event's jump command, but not before the event opens.
void PaintBoss(const EventPage& page) {
  PaintDescription(page);
  // Keeps only the type and the link, not the page. The first check handles an event that is no
  // longer in the list, the second one an event that is listed but hasn't opened.
  OnTouch(page, "Go", [type = page.type, link = page.row().GetChar("Hyperlink")] {
    if (!Event_HasEventByType(type)) return Tip("LC_ALERT_SIGNIN_IS_OVER");
    if (!Event_IsEventOpened(type)) return Tip("LC_ALERT_EVENT_NOT_READY");
    Util_JumpCmdStr(link);
  });
}

void PaintRunes(const EventPage& page) {
  PaintDescription(page);
  Show(page, "Go");
  Say(page, "Go", "LC_EVENT_EVENT_World_BOSS_7");
  OnTouch(page, "Go", [] {
    // Set before the page opens, so that the page can already find it.
    m_runeguide = true;
    GearHero_OpenPage();
  });
}

void PaintRebels(const EventPage& page) {
  PaintDescription(page);
  ShowItems(page, "LC_EVENT_chirsmas_15", page.data().items->items());
}

// The button leads to the shop, if the shop sells the skin.
void PaintSkin(const EventPage& page) {
  PaintDescription(page);
  ShowItems(page, "LC_EVENT_chunjie_11", page.data().items->items());
  // An unsold skin disables the button and changes its caption. Whether the button is visible at
  // all was decided in PaintDescription, as nothing here shows it.
  const bool sold = DiamondShop_Sells(kSkinPack);
  UI_GetButton(page, "Go").setEnabled(sold);
  if (!sold) Say(page, "Go", "LC_HERO_Hero_Information_1");
  OnTouch(page, "Go", [link = page.row().GetChar("Hyperlink")] {
    // The pack is selected before the jump, and this page closes last.
    GearForge_FindPackForMonSuit(kSkinPack);
    Util_JumpCmdStr(link);
    UI_ClosePageLayerByName(kPage);
  });
}

// The player gets a reward for linking an email address to the account.
void PaintMailBinding(const EventPage& page) {
  PaintDescription(page);
  // Without a quest the page stays a plain description.
  if (page.data().quests->quests().empty()) return;
  const protocol::TurntableQuest quest = page.data().quests->quests(0);
  ShowItems(page, "LC_EVENT_MailBinding_1", quest.items());
  // There are three cases. With QSTATUS_REWARD the reward is claimed and the button is disabled.
  // With QSTATUS_NORMAL the button opens the page for linking the address. With any other status
  // it claims the quest.
  const bool claimed = quest.status() == QSTATUS_REWARD, open = quest.status() == QSTATUS_NORMAL;
  Show(page, "Go");
  UI_GetButton(page, "Go").setEnabled(!claimed);
  Say(page, "Go",
      claimed ? "LC_QUEST_ChapterName_Complete"
      : open  ? "LC_EVENT_EVENT_World_BOSS_7"
              : "LC_QUEST_Quest_button5");
  // The quest is copied into the action, which therefore doesn't depend on the stored list staying
  // unchanged.
  OnTouch(page, "Go", [=, type = page.type] { open ? BindMail_OpenPage(BIND_MAILBOX) : Quest_Claim(type, quest.id()); });
}
}  // namespace

void Event_SimpleDesc(int type) {
  const EventKind& kind = Event_KindOf(type);
  // A kind that is registered for another page has a painter for the controls of that page. Such a
  // type gets the plain description here.
  EventPage_Open(kPage, type, kind.page == kPage ? kind.paint : PaintDescription);
}

void Event_TheTopWar_Preview() { EventPage_Open(SOLO_EVENT_TOP_BATTLE_TEMPLE_NEW_PLAY_EXPLAIN); }

void Event_SetSkillDetailEventInfo(const Held<protocol::RepeatedItemInfo>& items) {
  Event_Keep(SOLO_EVENT_SKIN_SELL_2, REBEL_TO_RES_ACK, &EventData::items, items);
}
void Event_SetMailBindEventInfo(const Held<protocol::TurntableQuestList>& quests) {
  Event_Keep(SOLO_EVENT_BIND_MAIL, TURNTABLE_QUEST_LIST_NTF, &EventData::quests, quests);
}

MODULE(Events, EventSimpleDesc) {
  // These types ask for no data: the painter needs only the row of the event.
  Event_Is({SPECIAL_EVENT_COST_RETURN, SPECIAL_EVENT_DESCRIBLE, SPECIAL_EVENT_DESCRIBLE_1, SOLO_EVENT_TRIBLE_ALLIANCE_GIFT,
            ALLIANCE_EVENT_KNIFE_DESCRIBLE, SOLO_EVENT_DRAGON_EXPLAIN},
           {.asks = {}, .page = kPage, .paint = PaintDescription});
  Event_Is({SOLO_EVENT_TOP_BATTLE_TEMPLE_NEW_PLAY_EXPLAIN}, {.asks = {}, .page = kPage, .paint = PaintTopWar});
  Event_Is({SOLO_EVENT_PVE_2}, {.asks = {}, .page = kPage, .paint = PaintBoss});
  Event_Is({SOLO_EVENT_RUNE_DROP}, {.asks = {}, .page = kPage, .paint = PaintRunes});
  // One request serves both types below. Their painters read the answer from `items`.
  const EventAsk items = AskFor(REBEL_TO_RES_REQ, REBEL_TO_RES_ACK);
  Event_Is({SOLO_EVENT_REBEL_TO_RES}, {.asks = {items}, .page = kPage, .paint = PaintRebels});
  Event_Is({SOLO_EVENT_SKIN_SELL_2}, {.asks = {items}, .page = kPage, .paint = PaintSkin});
  Event_Is({SOLO_EVENT_BIND_MAIL}, {.asks = {AskQuests, Later(AskWheel)}, .page = kPage, .paint = PaintMailBinding});
}
