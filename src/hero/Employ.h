#pragma once

// Recruitment.
void Hero_Employ_RefreshOtherInfo();  // what the player has to pay with
void Hero_Employ_Show_OpenHero(int heroID, int quality);  // presents a hero that he has gained
