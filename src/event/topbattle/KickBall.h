#pragma once
#include <cstdint>

// The football event of the top battle. The player chooses a direction and the soldiers that kick, sees where the ball will
// land, and sends the soldiers. The server moves the ball.
void TopBattle_Event_KickBall_OpenPage(int x, int y);  // opens the page for the ball on this tile

// Functions for the open page.
void TopBattle_Event_KickBall_RelocationFootBall();  // moves the map so that the ball is at the page's spot for it
void TopBattle_Event_KickBall_PlayArrowAction(int direction = -1);  // `direction` starts at 1; -1 animates all arrows
void TopBattle_Event_KickBall_RefreshBottom();
void TopBattle_Event_KickBall_RefreshTips();
void TopBattle_Event_KickBall_ShowTouchLayout(bool show = true);  // false lets the player move the map below the page
void TopBattle_Event_KickBall_ShowIndicatorLine(bool show = true);
void TopBattle_Event_KickBall_Update(double seconds);  // called in every frame
void TopBattle_Event_KickBall_PerClear();

// The button in the main menu bar searches for a ball, and then has a cooldown.
int64_t TopBattle_Event_KickBall_GetSearchFootballCD();  // server time in ms when the cooldown ends
void TopBattle_Event_KickBall_SetSearchFootballCD(int64_t end);
void TopBattle_Event_KickBall_RefreshMainmenubarSearchBtn();
