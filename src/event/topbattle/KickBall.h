#pragma once
#include <cstdint>

// The football of the cross-server battle. The main menu bar's button finds it, and then rests for a while.
int64_t TopBattle_Event_KickBall_GetSearchFootballCD();  // server time in ms
void TopBattle_Event_KickBall_SetSearchFootballCD(int64_t end);
void TopBattle_Event_KickBall_Update(double seconds);  // every frame
void TopBattle_Event_KickBall_RefreshMainmenubarSearchBtn();
