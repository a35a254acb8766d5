#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "host/Held.h"

namespace protocol {
class GovernmentInfo;
class TitleInfo;
}  // namespace protocol

// The government of a server: its king gives titles to others, and those of the highest rank give the lower ones. What
// a title brings its holder stands in the title table.
constexpr int kKingsRank = 1, kOfficersRank = 2, kNoRank = 99999;

void Olympus_Job_SetJobInfo(Held<protocol::GovernmentInfo> government);  // of one server, in place of the last one's
void Olympus_Job_UpdateJobInfo(const protocol::TitleInfo& title);

// Who holds what in the government that the server told of last. A vacant title has no holder.
const protocol::TitleInfo& Olympus_Job_GetJobInfoByID(int titleID);
int Olympus_Job_GetJobIDByUserID(int64_t userID);  // 0 for none
int Olympus_Job_GetRankByUserID(int64_t userID);   // 1 is the highest; kNoRank without a title
std::string Olympus_Job_GetJobNameByUserID(int64_t userID);
std::string Olympus_Job_GetJobIconByUserID(int64_t userID);
bool Olympus_Job_CheckCanUseOlympusSkill(int64_t userID);

// What the player himself may do, wherever he looks.
int Olympus_Job_GetMyTitleRank();  // -1 without a title
bool Olympus_Job_CheckCanEmploy(int64_t targetUserID, int targetHomeServerID);
std::string Olympus_Job_GetJobTypeStr(int64_t targetUserID, int targetHomeServerID);  // the kinds of title: "#1#2#6"

// What a title brings, a line each, as rich text.
std::vector<std::string> Olympus_Job_GetBuffDesc(int titleID, bool color = true);
std::vector<std::string> Olympus_Job_GetGodBuffDesc(int titleID);
