#pragma once
#include <string>
#include <string_view>

#include "host/Kept.h"

// Logins with the account of a social platform. The device signs the player in; its answer either logs in with that
// account or binds it to the guest who is playing.

extern Kept<bool> g_isLinkAcc;   // the sign-in under way binds
extern Kept<bool> g_isGuestAcc;  // the account is bound to no platform
extern Kept<std::string> g_fbUserID, g_twitterUserID, g_vkidUserID, g_vkidPicUrl;

void Login_FBLogin(bool link);
void Login_GoogleLogin(bool link);
void Login_VKIDLogin(bool link);
void Login_TwitterLogin(bool link);
void Login_AppleLogin(bool link, std::string_view userIdentifier = {}, std::string_view idToken = {},
                      std::string_view authCode = {});

// What the device answered
void Login_CallBack();
void Login_LinkAcc();

std::string Login_GetThirdName();  // of the platform's account; "" for none
void Util_RefreshThirdUserName();  // asks the platform for it again
