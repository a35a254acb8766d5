#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "host/Held.h"

namespace protocol {
class GovernmentInfo;
class TitleInfo;
}  // namespace protocol

// The government of a kingdom. The king gives titles, and officers with the second rank give the lower ones. The title table
// contains the bonuses of each title.
constexpr int kKingsRank = 1, kOfficersRank = 2, kNoRank = 99999;

// Replaces the stored government, also that of another kingdom.
void Olympus_Job_SetJobInfo(Held<protocol::GovernmentInfo> government);
void Olympus_Job_UpdateJobInfo(const protocol::TitleInfo& title);

// Titles in the stored government. A title without a holder has user ID 0.
const protocol::TitleInfo& Olympus_Job_GetJobInfoByID(int titleID);
int Olympus_Job_GetJobIDByUserID(int64_t userID);  // 0 for none
int Olympus_Job_GetRankByUserID(int64_t userID);   // 1 is the highest; kNoRank without a title
std::string Olympus_Job_GetJobNameByUserID(int64_t userID);
std::string Olympus_Job_GetJobIconByUserID(int64_t userID);
bool Olympus_Job_CheckCanUseOlympusSkill(int64_t userID);

// What the player can do. These functions use the player's own titles, not the stored government.
int Olympus_Job_GetMyTitleRank();  // -1 without a title
bool Olympus_Job_CheckCanEmploy(int64_t targetUserID, int targetHomeServerID);
// Returns the types of titles that the player can give to this user, such as "#1#2#6".
std::string Olympus_Job_GetJobTypeStr(int64_t targetUserID, int targetHomeServerID);

// Return the bonuses of a title, one line of rich text each.
std::vector<std::string> Olympus_Job_GetBuffDesc(int titleID, bool color = true);
std::vector<std::string> Olympus_Job_GetGodBuffDesc(int titleID);
