#pragma once
#include <cstdint>

#include "core/Host.h"
#include "host/GameLogic.h"

// The award centre: prizes that wait for the player for thirty days, until he claims them one by one.
void Prize_Open();
void Prize_Refresh();
void Prize_RefreshCurCount();
void Prize_Remove(int64_t prize);                                                  // its row on the open page
bool Prize_HasPrize(int gameState = GetGameLogicManager().GetCurrentStateType());  // in the city alone
void Prize_CachePanelClear();
