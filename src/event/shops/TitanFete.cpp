/*
 * Runs an event page with two tabs, one for draws that cost tickets and one for a store that
 * exchanges items. A touch on a draw button checks the tickets and the previous draw before it
 * asks the server, and the answer comes back through the handler registered at the end, which
 * shows the won items. Both tab painters record their own number in the shared state, so that the
 * page reopens on the tab that was used last.
 */
#include "event/shops/TitanFete.h"

#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "core/City.h"
#include "core/Module.h"
#include "event/Draws.h"
#include "event/EventPage.h"
#include "event/EventTabs.h"
#include "event/Stores.h"
#include "protobuf/draw3.pb.h"

namespace {
constexpr int kType = SOLO_EVENT_NEW_TITAN, kTitan = 9;
// Item IDs, and the price of a draw in tickets; each draw also brings the bonus item.
constexpr int kTicket = 17769, kPrice = 10, kBonus = 17770;

struct State {
  // Counts from 1 in the order of the list given to EventTabs_Show; PaintDraws and PaintStore must
  // use the same numbers.
  int m_tab = 1;  // the tab that was open last
} state;

// Ten draws need 100 tickets and one needs 10. A second draw is refused while the previous one is
// still running.
void Draw(bool ten) {
  if (Util_GetItemCount(kTicket) < kPrice * (ten ? 10 : 1)) return Tip("LC_ALERT_combine_material_limit");
  if (!Draw_IsOver()) return Tip("LC_COMMON_Waiting");
  AskDraw(kType, ten, false);
}

// The amount is the price of one draw; the number of draws is passed on separately.
void ShowPrice(const Node& panel, int draws = 1) {
  protocol::ProItemInfo price;
  price.set_id(kTicket);
  price.set_amount(kPrice);
  ShowTickets(panel, price, draws);
}

void ShowDraw(const Node& page, std::string_view button, std::string_view caption, bool ten) {
  ShowPrice(UI_GetNode(page, button), ten ? 10 : 1);
  Say(page, button, caption);
  OnTouch(page, button, [ten] { Draw(ten); });
}

// Without a data row, the picture and the effects from the page layout stay as they are.
void ShowTitan(const Node& page) {
  const zgame::DataRow titan = GetGameData(DataFileTitanBase, kTitan);
  if (!titan) return;
  UI_GetImageView(page, "Titan").loadTexture(titan.GetChar("Icon"));
  const std::vector<std::string> effects = Split(titan.GetChar("Titan_BG_Effect"), '#');
  // The column holds two effects separated by '#': "a#b" puts a in front of the titan and b behind
  // it. With fewer than two, neither is shown.
  if (effects.size() < 2) return;
  UI_LastingEffect(UI_GetNode(page, "Front"), effects[0]);
  UI_LastingEffect(UI_GetNode(page, "Back"), effects[1]);
}

void PaintDraws(const EventPage& page) {
  state.m_tab = 1;
  UI_HelpOnTouch(page, "Tips", "LC_EVENT_EVENT_title_tips", "LC_EVENT_ColossusEvent_2");
  OnTouch(page, "Add", [] { Event_GotoByType(SOLO_EVENT_PKG_SHOW); });
  const Node preview = UI_GetNode(page, "Preview");
  Say(preview, "Caption", "LC_EVENT_ColossusEvent_1");
  ItemList prizes;
  // The first field of an entry is the item ID. The preview shows an amount of 1 whatever the
  // other fields hold.
  for (const std::vector<std::string>& entry : GetEntries(page.row().GetChar("Item")))
    prizes.push_back({ToInt(entry[0]), 1});
  UI_ShowFirstItems(preview, prizes, "");
  Say(page, "BonusCaption", "LC_STORE_Thanksgiving_bonus_2021");
  Util_SetIconByItemID(UI_GetNode(page, "Bonus"), kBonus, 1);
  ShowPrice(UI_GetNode(page, "Tickets"));
  ShowDraw(page, "One", "LC_EVENT_ColossusEvent_3", false);
  ShowDraw(page, "Ten", "LC_EVENT_ColossusEvent_4", true);
}
void PaintStore(const EventPage& page) {
  state.m_tab = 2;
  Exchange_ShowRows(UI_GetNode(page, "Store"), page.type);
}

void Paint(const EventPage& page) {
  if (page.cause == kPageOpened) {
    ShowTitan(page);
    // Returns before EventTabs_Show, so that the first tab isn't painted: PaintDraws would set
    // m_tab back to 1 and lose the remembered tab.
    if (state.m_tab > 1) return EventTabs_Choose(page, page.type, state.m_tab);
  }
  EventTabs_Show(
      page, {{"LC_EVENT_ColossusEvent_3", "Draws", PaintDraws}, {"LC_OTHER_exchange_code_button", "Store", PaintStore}});
}
}  // namespace

void Event_TitanFete_OpenPageSure() {
  // Both tabs depend on received data, so the wheel and the store must be there before the page
  // opens.
  if (Event_HasEventByType(kType) && Event_Data(kType).wheel && Event_Data(kType).store) EventPage_Open(kType);
}

MODULE(Events, TitanFete) {
  state = {};
  Event_Is({kType}, {.asks = {AskWheel, AskStore},
                     .page = "UI/Event_TitanFete",
                     .paint = Paint,
                     .drawn = [](const protocol::TurntableAck& won) { ShowWon(won.awarditems()); }});
}
