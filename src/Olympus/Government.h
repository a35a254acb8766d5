#pragma once
#include <cstdint>

namespace protocol {
class TitleInfo;
}

// The titles that the king of a server gives (Titles.h), on their page.
void Olympus_Msg_ReqForGOVERNMENTInfo(int purpose);            // g_Olympus_Job_...: who holds which title
void Government_TitleGiven(const protocol::TitleInfo& title);  // or taken
void Olympus_Job_OpenForEmploy(int64_t userID, bool employ);   // to give him one the government is asked for first
void Olympus_Job_OpenForEmployInner();
void Olympus_Job_RefreshJobPage();
