/*
 * Keeps the latest answer about the store move and paints one event page from it. An incoming
 * answer is stored first and announced through Event_Came after that, so whatever reacts to the
 * announcement finds the new data. The opening function does not open the page until an answer is
 * there.
 */
#include "event/gifts/StoreMove.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Period.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "event/EventPage.h"
#include "login/StoreMove.h"
#include "protobuf/server3.pb.h"

namespace {
constexpr int kType = SPECIAL_AWS_TRANSFER;

struct State {
  Held<protocol::AWSTransferEventInfo> m_AmazonToGoogleTipsInfo;
} state;

// An end time in the future shows the Service part with its period; otherwise ServiceText takes
// its place. An end of 0 picks Description_8 for that text, and a time already past picks
// Description_5. The refresh passed to UI_ShowPeriod makes this choice again.
void ShowEnd(const EventPage& page) {
  const int64_t end = state.m_AmazonToGoogleTipsInfo->endtime();
  const bool isOpen = end > GetCurrServerTime();
  Show(page, "Service", isOpen);
  Show(page, "ServiceText", !isOpen);
  Say(page, "ServiceText", end > 0 ? "LC_EVENT_Version_Off_Description_5" : "LC_EVENT_Version_Off_Description_8");
  UI_ShowPeriod(UI_GetNode(page, "Service"), 0, end, "LC_EVENT_Version_Off_Description_4", [] { EventPage_Refresh(kType); });
}

// Centres the row for at most kPlaces items: 2 items are centred as 2, but 7 are centred as 4.
void ShowAwards(const EventPage& page) {
  constexpr int kPlaces = 4;
  constexpr double kStep = 156;
  const ItemList items = state.m_AmazonToGoogleTipsInfo->itemlist();
  const Node panel = UI_GetNode(page, "Awards");
  UI_ShowFirstItems(panel, items, "");
  UI_CentreItems(panel, std::min<int>(items.size(), kPlaces), kStep);
}

void Paint(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_Version_Off_Name");
  Say(page, "Short", "LC_EVENT_Version_Off_Description_3");
  Say(page, "TipsTitle", "LC_EVENT_EVENT_title_tips");
  Say(page, "Tips", "LC_EVENT_Version_Off_Description");
  Say(page, "Text", "LC_EVENT_Version_Off_intro");
  Say(page, "MoveTip", "LC_EVENT_Version_Off_Description_12");
  Say(page, "Move", "LC_EVENT_Version_Off_Button_3");
  OnTouch(page, "Move", Amazon_GetOut_OpenTransformPage);
  ShowEnd(page);
  ShowAwards(page);
}
}  // namespace

void Event_AmazonGetOut_OpenTransformPage() {
  if (Event_HasEventByType(kType) && state.m_AmazonToGoogleTipsInfo) EventPage_Open(kType);
}
void Event_AmazonGetOut_OnTransformEventInfoAck(Held<protocol::AWSTransferEventInfo> info) {
  state.m_AmazonToGoogleTipsInfo = info;
  Event_Came(kType, AWS_TRANSFER_EVENT_ACK);
}

MODULE(Events, StoreMoveNotice) {
  state = {};
  Event_Is(
      {kType},
      {.asks = {AskFor(AWS_TRANSFER_EVENT_REQ, AWS_TRANSFER_EVENT_ACK)}, .page = "UI/Event_AmazonGetOut", .paint = Paint});
  HANDLE(AWS_TRANSFER_EVENT_ACK, Event_AmazonGetOut_OnTransformEventInfoAck);
}
