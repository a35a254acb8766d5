#pragma once
#include <cstdint>
#include <vector>

#include "host/Held.h"
#include "host/Widget.h"

namespace protocol {
class EventInfo;
class EventTopBattleTempleDetail;
class ProEventDetailInfo;
}  // namespace protocol

// The war for the temples of the top battle. One event is about the normal temples, another one about the final temple. Both
// use the page "UI/Event_Peakwar_status", which has a row of cards and shows details of the temple in the middle.
void Event_JustReqTheTopWar();  // requests the temples of the current events, unless they are known
void Event_TheTopWar_SetEventDetail(const Held<protocol::ProEventDetailInfo>& detail);
void Event_OpenTheTopWar();  // opens the event that Event_TheTopWar_SetEventDetail has received

int64_t Event_TheTopWar_GetCurrentFightTime();  // returns the remaining time of the current fight in ms; 0 without a fight

// Returns the temples that at least one kingdom fights for, in the order of the server.
protocol::EventTopBattleTempleDetail Event_TheTopWar_GetEventTable(const protocol::EventInfo& event);
bool TopWar_IsKnown();  // returns whether a temple is known that kingdoms fight for
struct TopWarTemple {
  int id = 0, server = 0;  // `server` is the first kingdom that fights for the temple; both are 0 without a temple
};
TopWarTemple TopWar_OwnTemple();    // the temple that the player's kingdom fights for
bool TopWar_IsAt(int server);       // returns whether a temple of the war is on the map of this kingdom
bool TopWar_IsFinal(int templeID);  // returns whether the lord of this temple becomes the god lord
std::string TopWar_Name(int templeID);

// The ID of the temple in the middle of the open page; 0 if the page is closed.
int Event_TheTopWar_CurrViewTempleID();
bool Event_TheTopWar_IsCurViewTopWarEnded();
void Event_TheTopWar_SetViewRank(bool view);  // stores whether the player looks at the rankings of the war
bool Event_TheTopWar_IsViewRank();

// Functions for the open page.
void Event_TheTopWar_InitSliderPanel();  // creates the cards again, with the initial temple in the middle
// Returns the position of the temple that is shown first, from 1; 0 without temples.
int Event_TheTopWar_InitMidIndex(const protocol::EventTopBattleTempleDetail& temples);
void Event_TheTopWar_Refresh();
void Event_TheTopWar_Sliding(bool moveLeft);  // true: to the next temple, false: to the previous one
void Event_TheTopWar_SlideEnd();
void Event_TheTopWar_ResetZOrder(int middle);
void Event_TheTopWarProg(const zgame::Node& parent, int titleType);  // shows the figure of a temple

void Event_TheTopWar_ServerList(std::vector<int> servers, int templeID);
void TopWar_ShowServers(std::string_view titleKey, const std::vector<int>& servers);  // lists kingdoms in the given order
