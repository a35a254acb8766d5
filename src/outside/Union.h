#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <utility>

// The pages of the player's alliance, its rallies, its research and its wars.

struct AllianceName {
  int id = 0;  // 0 without an alliance
  std::string abbr, name;
};
AllianceName Union_GetIDAbbrName();
struct AllianceRank {
  int rank = 0, title = 0;
};
AllianceRank Union_GetRankAndTitle();
int Union_GetAllianceLogo();
bool Union_IsSameAlliance(int64_t allianceID);

void Union_MemberReq(bool openPage = true, bool waiting = true);  // opens the page of the player's own alliance
void Union_OtherMemberReq(int allianceID);
void Union_Arena();
void Union_InviteUse_Open();
void Union_ChangeFaith_Open();
void Union_ChangeFaith_Refresh();
void Union_ShopRefreshDomino();
void Union_ResearchDetail_ClosePage();
void union_research_logout();
void union_OpenUnionGarrisonPage();

// An invitation that waits for the player to reach that level of the senate.
extern bool g_inviteUserInfo;
extern int g_inviteUserLevel;

// Rallies
struct RallyInfo {
  int64_t rallyID = 0;
};
std::optional<RallyInfo> union_GetMyRallyInfo();  // none without one under way
void union_SetMyRallyInfo(std::optional<RallyInfo> rally = {});
std::optional<std::pair<int64_t, int64_t>> union_rally_GetMarchProgData(int64_t marchID);  // its start and end
void union_rally_CheckRallyDetailPageRefresh();
void union_rally_CloseRallyDetailPage();
bool union_rally_HasBuffReinforceInCity();
extern bool g_ReinForceTroopGroups;  // the alliance's reinforcements are known

// Wars
void Unionwar_fight_Update(double seconds);
void Unionwar_schedule_Update(double seconds);
void Unionwar_fight_Close();
void Unionwar_fight_PerClear();
