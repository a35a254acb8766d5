#include "event/gifts/OnLinePacket.h"

#include "Enum/AccountKey.h"
#include "Enum/MainCity.h"
#include "ProgManager/Queues.h"
#include "core/Host.h"
#include "core/Time.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "outside/MainMenuBar.h"

zgame::Point g_OnLineNpcPos;

void OnLinePacket_Init() {
  const int64_t start = GetAccountData().GetInt64Param(Account::NextOnlineChestStart);
  const int64_t end = GetAccountData().GetInt64Param(Account::NextOnlineChestTime);
  if (end > GetCurrServerTime()) {
    AddProgByType(start, end, enProgType_OnLine);
  } else {
    RemoveProgByType(enProgType_OnLine);
    OnLinePacket_CanGet();
  }
  MainMenu_RefreshBuildProgressBar(MainCity_Type_Hole);
}
bool OnLinePacket_NeedShow() {
  const int64_t due = GetAccountData().GetInt64Param(Account::NextOnlineChestTime);  // 0: the server gives none
  return due > 0 && due <= GetCurrServerTime();
}
void OnLinePacket_CanGet() { zgame::Note("OnLinePacket_CanGet"); }
