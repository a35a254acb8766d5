#pragma once

// Where this edition of the game is offered, and the dialogs that send the player there for a newer version.
void Util_OpenStoreUrl();
void Util_OpenFBForumUrl();
void Util_NewVersionCommonOn();
void Util_ItemIDNotFoundAndGoToStore();  // the server named an item that this version lacks; asks once in 5 minutes
