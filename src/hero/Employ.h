#pragma once

// The page on which the player recruits heroes. There are three kinds of recruitment (ENLIST_TYPE_...) with different
// prices; two of them are free from time to time.
void Hero_Employ_Open();
void Hero_Employ_RefreshList();
void Hero_Employ_RefreshOtherInfo();      // the player's diamonds
void Hero_Employ_SetCanEmploy(bool can);  // false while a page shows the received item
