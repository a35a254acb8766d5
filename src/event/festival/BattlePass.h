#pragma once
#include "event/EventPage.h"

// The battle pass: quests earn points for a reward track with two columns. The diamond shop sells the second column.
void Event_CastleSkinCommon_SetMsg(Held<protocol::TurntableQuestList> record);
Held<protocol::TurntableQuestList> Event_CastleSkinCommon_GetMsg();  // empty until received

void Event_CastleSkinCommon_OpenPage();
void Event_CastleSkinCommon_OpenAward();
