#pragma once
#include <string_view>

#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/Widget.h"
#include "protobuf/topbattle3.pb.h"

// Data and functions that the pages of a temple in the top battle share. They are about the temple that the player has
// opened. The final temple is in the middle of the map, and its lord is the god lord. Its pages have their own pictures,
// texts and requests.
struct TempleKind {
  int title, event;  // the title of the temple's lord, and the event in which kingdoms fight for the temple
  int askDetail, askTitles, askHistory, askServers, askAwards;
  std::string_view honour, honourText, titles, history, lord, servers, awards, awardsHelp;  // text keys
  std::string_view honourPicture, badge, awardsPicture, background, frame;
  zgame::Color upperBand, lowerBand;
};
const TempleKind& TopTemple_Kind();
const protocol::TopBattleTempleDetailAck& TopTemple_Detail();  // the last received details, such as who holds the temple
protocol::TilePos TopTemple_Place();

void TopTemple_AskTitles();
void TopTemple_AskHistory();
void TopTemple_AskAwards();

// Sends a request about the opened temple. With an empty `place`, the server chooses the temple, for example the one that
// the player rules.
template <class Message>
void TopTemple_Ask(int command, Wanted& wanted, const protocol::TilePos& place = TopTemple_Place()) {
  Message request;
  *request.mutable_pos() = place;
  Await(command, wanted);
  Packet_Send(command, request);
}
