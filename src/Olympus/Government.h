#pragma once
#include <cstdint>

namespace protocol {
class TitleInfo;
}

// The page with the titles that a king gives to players of his kingdom (see Titles.h).
void Olympus_Msg_ReqForGOVERNMENTInfo(int purpose);            // requests who holds the titles; `purpose`: g_Olympus_Job_...
void Government_TitleGiven(const protocol::TitleInfo& title);  // also called when a title is taken away
void Olympus_Job_OpenForEmploy(int64_t userID, bool employ);   // with `employ`, lets the player choose a title for the user
void Olympus_Job_OpenForEmployInner();
void Olympus_Job_RefreshJobPage();
