#pragma once
#include <string>
#include <string_view>

#include "host/Kept.h"

// Logins with the account of a social platform. When the device platform has signed the player in, the game either logs in
// with that account or links it to the guest's city.

extern Kept<bool> g_isLinkAcc;   // the current sign-in links the account, instead of logging in
extern Kept<bool> g_isGuestAcc;  // the account isn't linked to a social platform
extern Kept<std::string> g_fbUserID, g_twitterUserID, g_vkidUserID, g_vkidPicUrl;

void Login_FBLogin(bool link);
void Login_GoogleLogin(bool link);
void Login_VKIDLogin(bool link);
void Login_TwitterLogin(bool link);
void Login_AppleLogin(bool link, std::string_view userIdentifier = {}, std::string_view idToken = {},
                      std::string_view authCode = {});

// Called after a successful sign-in: the first one logs in, the second one links the account.
void Login_CallBack();
void Login_LinkAcc();

std::string Login_GetThirdName();  // returns the player's name on the social platform; "" for none
void Util_RefreshThirdUserName();  // requests the player's name on the social platform again
