#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"

// The page of all treasures. Halidom_ListReq requests them and opens it.
inline constexpr char kHalidomMain[] = "UI/Ui_Halidom_Main";
void Halidom_OpenHalidomMainPage();
void Halidom_RefreshMainPage();
void Halidom_LotteryIsthereFree(int64_t freeTime);  // freeTime: server time in ms of the next free draw
void Halidom_OpenDetailPageByID(int id);
void Halidom_OpenAdvFilterPage(int lists);  // kFilterOwn or kFilterOthers
