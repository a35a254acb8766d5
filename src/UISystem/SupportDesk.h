#pragma once
#include <string>

#include "host/Kept.h"

namespace zgame {
class Cjson;
}

// The support desk, where players write to the support staff.
void Util_Helpshift();                       // opens the conversation if there is an unread answer, else the help pages
void Util_HelpshiftWhenDisconnect();         // opens the help pages for a player who can't connect
void Util_HelpshiftUpdateNewMessageCount();  // requests the number of unread answers
void Util_HelpshiftKeepCount();              // after a login: requests that number now and every 5 minutes

void Util_ShowPersianContactInfo();  // contact details for the Persian edition, which has no support desk

// The player's data for the support desk. The VIP level tells the staff how much the player has paid.
void Util_HelpShiftFilterAndroid(zgame::Cjson& command);
zgame::Cjson Util_HelpShiftFilteriOS();

extern Kept<int> m_helpshiftMessageCount;                   // the number of unread answers, as last received
void SupportDesk_OnAnswers(void (*changed)());              // sets the function that runs when that number changes
bool Util_HelpshiftNewMessage();                            // returns whether this device can show an unread answer
void Util_HelpshiftMessageCount(const std::string& count);  // stores the received number of unread answers
