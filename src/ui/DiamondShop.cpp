#include "ui/DiamondShop.h"

Held<protocol::IAPListInfo> g_IAPListInfo;
Held<protocol::IAPPackageInfo> g_onlyOneIapInfo;
Held<protocol::IAPPackageInfo> g_pushLevelIapInfo;
bool g_pushLevelShow = false;
std::map<std::string, std::string> g_IAPListPrice;
std::vector<int> g_FirstPayRewardItems;

int g_IAPJumpIndex = -1;
int g_IAPJumpKind = 0;
int g_IAPJumpEventType = 0;
bool g_needQuery = false;

void DiamondShop_Load() {
  g_IAPListInfo = {};
  g_onlyOneIapInfo = {};
  g_pushLevelIapInfo = {};
  g_pushLevelShow = false;
  g_IAPListPrice.clear();
  g_FirstPayRewardItems.clear();
  g_IAPJumpIndex = -1;
  g_IAPJumpKind = 0;
  g_IAPJumpEventType = 0;
  g_needQuery = false;
}
