#pragma once

// Recruitment: three kinds of it (ENLIST_TYPE_), each with what it costs and when it is free again.
void Hero_Employ_Open();
void Hero_Employ_RefreshList();
void Hero_Employ_RefreshOtherInfo();      // what the player has to pay with
void Hero_Employ_SetCanEmploy(bool can);  // not while a page shows what the last recruit brought
