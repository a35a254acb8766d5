/*
 * Requests the players to whom gifts can go and shows them as rows with a button for sending. The
 * response is stored as EventData::players for its event type, and GiftList_Add reads it from
 * there when a page is painted. The gift event and the Gurban festival share this path.
 */
#include "event/festival/GiftList.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Portrait.h"
#include "host/AccountData.h"
#include "outside/UserOption.h"
#include "protobuf/common.pb.h"
#include "protobuf/event3.pb.h"
#include "shopbag/ShopBag.h"

using protocol::SimpleUserInfo;

namespace {
// Sent to the server as optype, so the values 0 and 1 and their order must stay.
enum { kCurrentPlayers, kOtherPlayers };

void RequestPlayers(int type, int which) {
  protocol::SendListReq request;
  request.set_optype(which);
  // The gift event leaves the type unset, and the handler of the response maps a missing type back
  // to it.
  if (type != SOLO_EVENT_SEND) request.set_eventtype(type);
  Packet_Full(SEND_LIST_REQ, request);
}

void ShowPlayer(const Node& row, const SimpleUserInfo& player, const GiftLook& look, const std::string& button) {
  const ImageView portrait = UI_GetImageView(row, "Portrait");
  if (look.framed)
    CommUIFunc_SetPlayerAvatarAndFrame(portrait, player.icon(), player.avatar(), player.userid(), player.usericonframe());
  else portrait.loadTexture(Util_GetIconImageFile(player.icon()));
  Write(row, "Name", FullName(player.name(), player.abbr(), player.homeserverid(), NameIn::List));
  row.setInt64UserData(player.userid());
  row.setTouchEnabled(true);
  row.addTouchEventListener([id = player.userid()] { UserOption_PlayerInfo_Request(id); });

  Say(row, "Send", "LC_COMMON_sent_gift_button");
  if (!button.empty()) UI_GetButton(row, "Send").loadTextureNormal(button);
  // Players cannot send gifts to themselves, so their own row has no button.
  Show(row, "Send", player.userid() != GetAccountData().GetPlayerUserID());
  // Copies what the handler needs, since the message behind `player` may be replaced before the
  // button is touched.
  const Recipient to{player.userid(), player.name(), player.allianceid(), false, look.giftsOf};
  OnTouch(row, "Send", [to, side = look.side] { ShopBag_Open(to, side); });
}
}  // namespace

const EventAsk AskPlayers{SEND_LIST_REQ, SEND_LIST_ACK, [](int type) { RequestPlayers(type, kCurrentPlayers); }};

// Appends without clearing, so a caller that repaints must empty the list first. The players must
// have arrived by then.
void GiftList_Add(const EventPage& page, const Node& panel, const GiftLook& look) {
  const ListView list = UI_GetListView(panel, "List");
  const Layout head = UI_AddRow(list, UI_GetNode(panel, "Players"));
  Say(head, "Text", "LC_COMMON_Name1");
  Say(head, "Other", "LC_EVENT_Replacement_List");
  OnTouch(head, "Other", [type = page.type] { RequestPlayers(type, kOtherPlayers); });
  const std::string button = page.row().GetChar("Icon");
  for (const SimpleUserInfo& player : page.data().players->list())
    ShowPlayer(UI_AddRow(list, UI_GetNode(panel, "Player")), player, look, button);
}

// If the response has no event type, it is for the gift event.
void EventSend_SEND_LIST_ACK(Held<protocol::SimpleUserList> players) {
  // Any type other than the Gurban festival's also ends up with the gift event.
  const int type = players->eventtype() == SOLO_EVENT_GUERBANG_2020 ? SOLO_EVENT_GUERBANG_2020 : SOLO_EVENT_SEND;
  Event_Keep(type, SEND_LIST_ACK, &EventData::players, players);
}

MODULE(Events, GiftList) { HANDLE(SEND_LIST_ACK, EventSend_SEND_LIST_ACK); }
