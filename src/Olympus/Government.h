#pragma once
#include <cstdint>

// The titles that the king of a server gives (Titles.h), on their page.
void Olympus_Job_OpenForEmploy(int64_t userID, bool employ);  // to give him one the government is asked for first
void Olympus_Job_OpenForEmployInner();
void Olympus_Job_RefreshJobPage();
