#pragma once
#include "host/Held.h"

namespace protocol {
class AWSQuit;
}

// An app store stops offering the game. Its players are asked to move their accounts to another edition, for a reward.

void Amazon_GetOut_SetAmazonToGoogleTipsInfo(Held<protocol::AWSQuit> record);
Held<protocol::AWSQuit> Amazon_GetOut_GetAmazonToGoogleTipsInfo();

void Amazon_GetOut_Show();  // after the login, offers the move or its reward
void Amazon_GetOut_OpenTransformPage();
void Amazon_GetOut_OpenTransformSuccAwardPage();
void Amazon_GetOut_OpenMailPathProcessPage();
void Amazon_GetOut_RefreshMailPathProcessPage(bool codeSent = false);
void Amazon_GetOut_RefreshThirdUserName();
void Amazon_GetOut_RequestTransformCode();
