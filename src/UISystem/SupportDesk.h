#pragma once
#include <string>

#include "host/Kept.h"

namespace zgame {
class Cjson;
}

// The support desk, where players write to the game's helpers.
void Util_Helpshift();                       // opens it: the conversation when there is an answer to read, else its help
void Util_HelpshiftWhenDisconnect();         // opens its help for a player who can't connect
void Util_HelpshiftUpdateNewMessageCount();  // asks how many answers the player hasn't read
void Util_HelpshiftKeepCount();              // after a login: asks now and every 5 minutes from now on

void Util_ShowPersianContactInfo();  // whom players of an edition without a desk can ask

// What the desk is told of the player: how much he has paid.
void Util_HelpShiftFilterAndroid(zgame::Cjson& command);
zgame::Cjson Util_HelpShiftFilteriOS();

extern Kept<int> m_helpshiftMessageCount;                   // that number, as last told
void SupportDesk_OnAnswers(void (*changed)());              // for the mark of the button that leads there
bool Util_HelpshiftNewMessage();                            // there are some, on a device that can show them
void Util_HelpshiftMessageCount(const std::string& count);  // the desk's answer on iOS
