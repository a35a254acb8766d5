#pragma once
#include "host/Geometry.h"

// The chest that the cave gives for time spent in the game. A figure beside the cave shows how it stands.
void OnLinePacket_Init();  // counts down to the next one, or shows that it is due
void OnLinePacket_InitNpc();
bool OnLinePacket_NeedShow();  // it is due
void OnLinePacket_CanGet();
void OnLinePacket_SendMsg();  // claims it

// What follows the answer, one after the other.
void OnLinePacket_PlayAnim();
void OnLine_ShowReward();
void OnLine_EndShowReward();

extern zgame::Point g_OnLineNpcPos;  // where the figure stands in the city
