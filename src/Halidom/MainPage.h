#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"

// The page of all treasures. It opens by Halidom_ListReq.
inline constexpr char kHalidomMain[] = "UI/Ui_Halidom_Main";
void Halidom_OpenHalidomMainPage();
void Halidom_RefreshMainPage();
void Halidom_LotteryIsthereFree(int64_t freeTime);  // a chest of the raffle costs nothing from then on
void Halidom_OpenDetailPageByID(int id);
void Halidom_OpenAdvFilterPage(int lists);  // kFilterOwn or kFilterOthers
