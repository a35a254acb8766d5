#pragma once

// Opens the game's page in the app store of this edition, and the dialogs that offer an update.
void Util_OpenStoreUrl();
void Util_OpenFBForumUrl();
void Util_NewVersionCommonOn();
// Offers an update because the server has sent an unknown item, at most once in 5 minutes.
void Util_ItemIDNotFoundAndGoToStore();
