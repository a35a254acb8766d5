#pragma once
#include "event/EventPage.h"

// The battle pass: quests earn points, and they climb a track of awards in two columns. The second one is sold in the shop.
void Event_CastleSkinCommon_SetMsg(Held<protocol::TurntableQuestList> record);
Held<protocol::TurntableQuestList> Event_CastleSkinCommon_GetMsg();  // empty until the server has told

void Event_CastleSkinCommon_OpenPage();
void Event_CastleSkinCommon_OpenAward();
