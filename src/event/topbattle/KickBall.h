#pragma once
#include <cstdint>

// The football of the top battle. The player chooses a direction and who kicks, sees where the ball will land, and sends
// them; the server moves the ball.
void TopBattle_Event_KickBall_OpenPage(int x, int y);  // for the ball on that tile

// Parts of the open page.
void TopBattle_Event_KickBall_RelocationFootBall();                 // the map moves until the ball lies in its spot
void TopBattle_Event_KickBall_PlayArrowAction(int direction = -1);  // from 1; -1: all of them beckon
void TopBattle_Event_KickBall_RefreshBottom();
void TopBattle_Event_KickBall_RefreshTips();
void TopBattle_Event_KickBall_ShowTouchLayout(bool show = true);  // without it the map below can be moved
void TopBattle_Event_KickBall_ShowIndicatorLine(bool show = true);
void TopBattle_Event_KickBall_Update(double seconds);  // every frame
void TopBattle_Event_KickBall_PerClear();

// The menu bar's button finds a ball, and then rests for a while.
int64_t TopBattle_Event_KickBall_GetSearchFootballCD();  // server time in ms
void TopBattle_Event_KickBall_SetSearchFootballCD(int64_t end);
void TopBattle_Event_KickBall_RefreshMainmenubarSearchBtn();
