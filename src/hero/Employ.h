#pragma once

// The page on which the player recruits heroes, in three ways (ENLIST_TYPE_...): free of charge, for items or for diamonds.
void Hero_Employ_Open();
void Hero_Employ_RefreshList();
void Hero_Employ_RefreshOtherInfo();      // the player's diamonds
void Hero_Employ_SetCanEmploy(bool can);  // false while a page shows the received item
