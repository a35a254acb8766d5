#pragma once

// Damaged titans are repaired in their building, or at once by soldiers.
void TitanDetail_OpenStaminaPage();  // for the titan on the open page
void TitanDetail_OpenImmIRepairPage(int titanId);
void TitanDetail_RefreshImmIRepairPage(int titanId);
