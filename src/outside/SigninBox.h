#pragma once
#include <cstdint>
#include <vector>

// A box that gives a reward on each of several days.
struct SignBoxReward {
  int Id = 0, ItemId = 0;
  int64_t ItemCnt = 0;
  bool Status = false;
};
void SigninBox_OpenPreviewPage(const std::vector<SignBoxReward>& rewards, int itemID);
void SigninBox_SetBoxItemID(int itemID);
