#pragma once
#include <concepts>
#include <cstdint>

#include "core/Packet.h"
#include "host/Action.h"

struct Waiting {
  bool hidden = false;  // without the spinner; touches are swallowed all the same
  Action onTimeOut{};   // runs when no answer came, instead of the offer to reconnect
  int lock = 0;         // keeps the indicator up until this lock is released too
};

// The spinner that covers the screen while the player waits. Who waits for an answer of the game server uses Request, below;
// these are for everything else, and for callers outside:
//   WaitingConnnect_Start(15, {.onTimeOut = Login_LinkFailed});
void WaitingConnnect_Start(double seconds = 30, Waiting options = {});
void WaitingConnnect_End(int lock = 0);
void WaitingConnnect_Clear();    // releases every lock; the indicator stays
void WaitingConnnect_TimeOut();  // no answer came: it closes, and the player may reconnect

// An answer that somebody waits for: once, within 30 s, and no longer when the request is refused or the connection lost.
// Who needs the answers of several requests asks for each; then any refusal ends it.
class Wanted {
 public:
  void Ask(int command = 0);  // for what is no request; otherwise see Request
  bool IsAsked() const;       // the answer is still to come
  bool Take();

 private:
  int64_t m_until = 0;
};

// Asks the game server and covers the screen until the answer comes:
//   Request(TAVERN_LIST_REQ, state.m_wanted);               in the button
//   if (!Answered(state.m_wanted)) return;                  in the answer's handler, once it has stored what came
//   Tavern_Open();
// Answers come late, twice and unasked: what opens, plays, moves or pays because the player asked comes after that line.
inline constexpr bool kQuietly = false;  // in place of covers: the player goes on meanwhile
void Request(int command, Wanted& wanted, bool covers = true);
void Request(int command, int64_t number, Wanted& wanted, bool covers = true);  // see Packet_Number
template <std::derived_from<google::protobuf::MessageLite> Message>
void Request(CommandOf<Message> command, const Message& message, Wanted& wanted, bool covers = true);
void Await(int command, Wanted& wanted, bool covers = true);  // the same for a request that the caller sends himself
bool Answered(Wanted& wanted);                                // ends that wait; false: nobody waits for it any more
bool Answered();  // closes the spinner of an external page, for which any message may be the response; true: there was one

// Pages outside cover the screen and send some requests themselves, by Packet_Full. Their answers are wanted as well:
//   Await_Outside(BUY_ITEM_REQ, g_itemBought);              in the module
void Await_Outside(int command, Wanted& wanted);

void Requests_Sent(int command);     // whoever sends it
void Requests_Refused(int command);  // as its common answer tells
void Requests_Lost();                // with the connection

template <std::derived_from<google::protobuf::MessageLite> Message>
void Request(CommandOf<Message> command, const Message& message, Wanted& wanted, bool covers) {
  Await(command.number, wanted, covers);
  Packet_Full(command, message);
}
