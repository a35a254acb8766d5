#pragma once
#include <string_view>

#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/Widget.h"
#include "protobuf/topbattle3.pb.h"

// The pages about the temple of the top battle that the player has tapped. The lord of the last one, in the middle of the
// map, is the god lord: its pages differ in pictures, texts and commands.
struct TempleKind {
  int title, event;  // of its lord; in which it is fought for
  int askDetail, askTitles, askHistory, askServers, askAwards;
  std::string_view honour, honourText, titles, history, lord, servers, awards, awardsHelp;  // text keys
  std::string_view honourPicture, badge, awardsPicture, background, frame;
  zgame::Color upperBand, lowerBand;
};
const TempleKind& TopTemple_Kind();
const protocol::TopBattleTempleDetailAck& TopTemple_Detail();  // who holds it
protocol::TilePos TopTemple_Place();

void TopTemple_AskTitles();
void TopTemple_AskHistory();
void TopTemple_AskAwards();

// A request about it, or about the one that the player rules: then its place is empty. The answer may open a page.
template <class Message>
void TopTemple_Ask(int command, Wanted& wanted, const protocol::TilePos& place = TopTemple_Place()) {
  Message request;
  *request.mutable_pos() = place;
  Await(command, wanted);
  Packet_Send(command, request);
}
