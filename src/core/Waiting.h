#pragma once
#include <cstdint>

#include "host/Action.h"

struct Waiting {
  bool hidden = false;  // without the spinner; touches are swallowed all the same
  Action onTimeOut{};   // runs when no answer came, instead of the offer to reconnect
  int lock = 0;         // keeps the indicator up until this lock is released too
};

// The spinner that covers the screen while an answer is on its way. Started before a request, ended by its answer:
//   WaitingConnnect_Start();
//   WaitingConnnect_Start(15, {.onTimeOut = Login_LinkFailed});
void WaitingConnnect_Start(double seconds = 30, Waiting options = {});
void WaitingConnnect_End(int lock = 0);
void WaitingConnnect_Clear();    // releases every lock; the indicator stays
void WaitingConnnect_TimeOut();  // no answer came: it closes, and the player may reconnect

// Only an answer that the player waits for opens a page; the server sends some by itself, and after a refusal.
//   state.m_wanted.Ask(), Packet_Cmd(RANK_REQ);      in the button
//   if (state.m_wanted.Take()) Open();               in the answer
class Wanted {
 public:
  void Ask();
  bool Take();  // once, and within 30 s

 private:
  int64_t m_until = 0;
};
