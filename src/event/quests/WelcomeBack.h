#pragma once
#include "host/Held.h"

namespace protocol {
class TurntableList;
class TurntableQuest;
class TurntableQuestList;
}  // namespace protocol

// What awaits a player who returns after a long time: quests whose points open chests, and packs.
void Event_WelcomeBackMainOpenReq();  // also before the event is listed
void Event_WelcomeBackMainOpenSure();
void Event_WelcomeBackMainRefresh();
bool Event_WelcomeBackMainHasReward();
// What the server tells of it
void Event_WelcomeBackSetData(Held<protocol::TurntableQuestList> quests);
void Event_WelcomeBackRefreshData(const protocol::TurntableQuest& quest);
void Event_WelcomeBackIAPData();
void Event_WelcomeBackMainSetTurntableChestsMsg(Held<protocol::TurntableList> chests);
