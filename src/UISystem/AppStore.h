#pragma once

// Open the game's page in the app store, its forum, or a dialog that offers an update.
void Util_OpenStoreUrl();
void Util_OpenFBForumUrl();
void Util_NewVersionCommonOn();
// Offers an update because the server has sent an unknown item, at most once in 5 minutes.
void Util_ItemIDNotFoundAndGoToStore();
