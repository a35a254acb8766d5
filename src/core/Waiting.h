#pragma once
#include <concepts>
#include <cstdint>

#include "core/Packet.h"
#include "host/Action.h"

// Waits for responses of the game server, mostly with the spinner.

struct Waiting {
  bool hidden = false;  // shows no spinner, but still blocks touches
  // Runs at the timeout. Without it, a visible wait of 30 s or more lets the player reconnect.
  Action onTimeOut{};
  int lock = 0;  // the spinner stays until this number is passed to WaitingConnnect_End, or until the timeout; 0 for none
};

// Shows the spinner, which covers the screen and blocks touches. To wait for a response of the game server, use Request
// (below). These functions are for all other waits and for external pages:
//   WaitingConnnect_Start(15, {.onTimeOut = [] { ... }});
void WaitingConnnect_Start(double seconds = 30, Waiting options = {});
void WaitingConnnect_End(int lock = 0);
void WaitingConnnect_Clear();    // releases all locks, but doesn't close the spinner
void WaitingConnnect_TimeOut();  // releases all locks, closes the spinner and runs `onTimeOut` (see Waiting)

// A pending response. It is pending until it arrives, the request is refused, the connection is lost or 30 s have passed.
// After several requests with the same Wanted, a refusal of any of them ends the wait.
class Wanted {
 public:
  void Ask(int command = 0);  // starts the wait; Request calls it for you
  bool IsAsked() const;       // returns whether the response is still pending
  bool Take();

 private:
  int64_t m_until = 0;
};

// Sends a request to the game server and shows the spinner until the response arrives:
//   Request(EVENT_CALENDAR_LIST_REQ, state.m_wanted);    in the handler of the button
//   if (Answered(state.m_wanted)) Event_CalendarOpen();  in the handler of the response, after it has stored the data
// A response can arrive late, twice or without a request. So open pages, play animations, move things and start payments
// only after this check.
inline constexpr bool kQuietly = false;  // the value of `covers` for requests in the background: without the spinner
void Request(int command, Wanted& wanted, bool covers = true);
void Request(int command, int64_t number, Wanted& wanted, bool covers = true);  // see Packet_Number
template <std::derived_from<google::protobuf::MessageLite> Message>
void Request(CommandOf<Message> command, const Message& message, Wanted& wanted, bool covers = true);
void Await(int command, Wanted& wanted, bool covers = true);  // starts the wait for a request that the caller sends itself
bool Answered(Wanted& wanted);  // ends the wait and its spinner; returns false if the response wasn't pending
// Closes the spinner, unless a lock or a pending response still needs it. Returns whether it closed one: an external page
// may have opened it to wait for this message.
bool Answered();

// External pages show the spinner and send some requests themselves, with Packet_Full. This function makes their responses
// pending, too. Call it in the MODULE:
//   Await_Outside(BUY_ITEM_REQ, g_itemBought);
void Await_Outside(int command, Wanted& wanted);

void Requests_Sent(int command);     // called for every request that is sent
void Requests_Refused(int command);  // called when a common response refuses the request
void Requests_Lost();                // called when the connection is lost

template <std::derived_from<google::protobuf::MessageLite> Message>
void Request(CommandOf<Message> command, const Message& message, Wanted& wanted, bool covers) {
  Await(command.number, wanted, covers);
  Packet_Full(command, message);
}
