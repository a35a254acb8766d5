#pragma once
#include "host/Held.h"

namespace protocol {
class AWSQuit;
}

// One store no longer offers the game: its players are asked to move their accounts to another edition, and rewarded.

void Amazon_GetOut_SetAmazonToGoogleTipsInfo(Held<protocol::AWSQuit> record);
Held<protocol::AWSQuit> Amazon_GetOut_GetAmazonToGoogleTipsInfo();

void Amazon_GetOut_Show();  // offers what is due, when the player enters the city
void Amazon_GetOut_OpenTransformPage();
void Amazon_GetOut_OpenTransformSuccAwardPage();
void Amazon_GetOut_OpenMailPathProcessPage();
void Amazon_GetOut_RefreshMailPathProcessPage(bool codeSent = false);
void Amazon_GetOut_RefreshThirdUserName();
void Amazon_GetOut_RequestTransformCode();
