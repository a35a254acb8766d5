#pragma once
#include <cstdint>
#include <vector>

// A box whose contents come day by day.
struct SignBoxReward {
  int Id = 0, ItemId = 0;
  int64_t ItemCnt = 0;
  bool Status = false;
};
void SigninBox_OpenPreviewPage(const std::vector<SignBoxReward>& rewards, int itemID);
void SigninBox_SetBoxItemID(int itemID);
