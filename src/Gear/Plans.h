#pragma once

// Ten plans of what the god hero wears, on his page: a tab each, and a panel with the one that is open.
void GearHero_SetFirstQuickEquipPlan();  // the first opens with the VIP level
void GearHero_RefreshQuickTabBtn();
void GearHero_RefreshEuipTab();
void GearHero_BuyEquipTab(int plan);
void GearHero_ChangeEquipTabName();
void GearHero_ClosePlan();
