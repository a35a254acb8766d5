#pragma once

// The first state, and the one that every logout returns to: the splash page, the emergency announcement, and the way on
// once the player is ready and the announcement settled.

extern bool g_isNewDevice;      // this start made a guest account because none was stored
extern bool g_isAnnouceClosed;  // the announcement is settled
extern bool g_isAutoLogin;      // the stored account is being signed in without a tap
extern bool g_isOpenAgreement;  // iOS players are asked to accept the privacy agreement

void gamestate_Update_GameLogo();          // every frame
void gamestate_LogoShowBtn();              // a platform sign-in failed: the player may choose again
void gamestate_logo_OnEnter();             // the player is signed in
void gamestate_logo_SettleAnnouncement();  // he has read the emergency announcement, or there is none
