#include "event/topbattle/KickBall.h"

#include "core/Module.h"
#include "host/Log.h"

namespace {
int64_t searchEnd = 0;
}

int64_t TopBattle_Event_KickBall_GetSearchFootballCD() { return searchEnd; }
void TopBattle_Event_KickBall_SetSearchFootballCD(int64_t end) {
  if (std::exchange(searchEnd, end) != end) TopBattle_Event_KickBall_RefreshMainmenubarSearchBtn();
}
void TopBattle_Event_KickBall_Update(double) {}
void TopBattle_Event_KickBall_RefreshMainmenubarSearchBtn() { zgame::Note(__func__); }

MODULE(Events, KickBall) { searchEnd = 0; }
