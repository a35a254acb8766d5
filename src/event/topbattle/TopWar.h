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

// The war for the temples of the top battle. Two events bring it, the second that for the final temple; both show theirs on
// the same page, "UI/Event_Peakwar_status": a row of cards, and all about the one in the middle.
void Event_JustReqTheTopWar();  // asks for both events' temples, unless they are known
void Event_TheTopWar_SetEventDetail(const Held<protocol::ProEventDetailInfo>& detail);
void Event_OpenTheTopWar();  // for the event that was told of last

int64_t Event_TheTopWar_GetCurrentFightTime();  // milliseconds left of the fight that goes on; 0 when there is none

// The temples that kingdoms fight for, as the server lists them.
protocol::EventTopBattleTempleDetail Event_TheTopWar_GetEventTable(const protocol::EventInfo& event);
bool TopWar_IsKnown();  // the server has told of some
struct TopWarTemple {
  int id = 0, server = 0;  // the first of the kingdoms that fight for it; 0: none
};
TopWarTemple TopWar_OwnTemple();    // that the player fights for
bool TopWar_IsAt(int server);       // temples of the war stand there
bool TopWar_IsFinal(int templeID);  // it has a god lord
std::string TopWar_Name(int templeID);

// The temple in the middle of the open page; 0 without one.
int Event_TheTopWar_CurrViewTempleID();
bool Event_TheTopWar_IsCurViewTopWarEnded();
void Event_TheTopWar_SetViewRank(bool view);  // the player looks at ranks of the war
bool Event_TheTopWar_IsViewRank();

// The page, while it is open.
void Event_TheTopWar_InitSliderPanel();                                                 // makes the cards anew
int Event_TheTopWar_InitMidIndex(const protocol::EventTopBattleTempleDetail& temples);  // which one stands in the middle
void Event_TheTopWar_Refresh();
void Event_TheTopWar_Sliding(bool moveLeft);  // to the next temple, or to the one before
void Event_TheTopWar_SlideEnd();
void Event_TheTopWar_ResetZOrder(int middle);
void Event_TheTopWarProg(const zgame::Node& parent, int titleType);  // a temple's figure

void Event_TheTopWar_ServerList(std::vector<int> servers, int templeID);
void TopWar_ShowServers(std::string_view titleKey, const std::vector<int>& servers);  // in this order
