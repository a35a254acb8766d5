#pragma once

// Ten plans of the god hero's gear. A plan stores which piece belongs to which position. The hero's page has a tab for each,
// and a panel for the open plan.
void GearHero_SetFirstQuickEquipPlan();  // checks whether the VIP level unlocks the first plan
void GearHero_RefreshQuickTabBtn();
void GearHero_RefreshEuipTab();
void GearHero_BuyEquipTab(int plan);
void GearHero_ChangeEquipTabName();
void GearHero_ClosePlan();
