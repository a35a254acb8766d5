#pragma once
#include "host/Geometry.h"

// The online chest. The player can claim it at the cave each time its countdown ends. A figure next to the cave shows
// whether it is ready.
void OnLinePacket_Init();  // starts the countdown to the next chest, or shows that it is ready
void OnLinePacket_InitNpc();
bool OnLinePacket_NeedShow();  // returns whether the chest can be claimed
void OnLinePacket_CanGet();
void OnLinePacket_SendMsg();  // claims the chest

// These functions run one after another after the response.
void OnLinePacket_PlayAnim();
void OnLine_ShowReward();
void OnLine_EndShowReward();

extern zgame::Point g_OnLineNpcPos;  // the position of the figure in the city
