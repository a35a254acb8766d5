#pragma once

// A damaged titan is repaired in his building, or at once by soldiers.
void TitanDetail_OpenStaminaPage();  // of the titan on his page
void TitanDetail_OpenImmIRepairPage(int titanId);
void TitanDetail_RefreshImmIRepairPage(int titanId);
