#pragma once

// The first game state, to which each logout returns. It shows the splash page and the emergency announcement. The game
// continues when the player has signed in and confirmed the announcement.

extern bool g_isNewDevice;      // a guest account was just created, because no account was stored
extern bool g_isAnnouceClosed;  // the emergency announcement is confirmed, or there is none
extern bool g_isAutoLogin;      // the stored account is being signed in without a tap
extern bool g_isOpenAgreement;  // players on iOS must accept the privacy agreement

void gamestate_Update_GameLogo();          // runs in each frame of this game state
void gamestate_LogoShowBtn();              // shows the login buttons again after a failed sign-in
void gamestate_logo_OnEnter();             // called when the player has signed in
void gamestate_logo_SettleAnnouncement();  // called when the emergency announcement is confirmed, or there is none
