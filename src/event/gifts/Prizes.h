#pragma once
#include <cstdint>

#include "core/Host.h"
#include "host/GameLogic.h"

// The reward center. It keeps each reward until the player claims it, for thirty days at most.
void Prize_Open();
void Prize_Refresh();
void Prize_RefreshCurCount();
void Prize_Remove(int64_t prize);  // removes the reward's row from the open page
bool Prize_HasPrize(int gameState = GetGameLogicManager().GetCurrentStateType());  // always returns false outside the city
void Prize_CachePanelClear();
