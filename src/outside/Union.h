#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <utility>

// The player's alliance: its pages, rallies, research and wars.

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

// Whether the player has an invitation to an alliance. It opens when the senate reaches g_inviteUserLevel.
extern bool g_inviteUserInfo;
extern int g_inviteUserLevel;

// Rallies
struct RallyInfo {
  int64_t rallyID = 0;
};
std::optional<RallyInfo> union_GetMyRallyInfo();  // empty if the player has no rally
void union_SetMyRallyInfo(std::optional<RallyInfo> rally = {});
// Returns when a march that belongs to a rally starts and ends, in server ms; empty for an unknown one.
std::optional<std::pair<int64_t, int64_t>> union_rally_GetMarchProgData(int64_t marchID);
void union_rally_CheckRallyDetailPageRefresh();
void union_rally_CloseRallyDetailPage();
bool union_rally_HasBuffReinforceInCity();
extern bool g_ReinForceTroopGroups;  // whether the reinforcements from allies are known

// Wars
void Unionwar_fight_Update(double seconds);
void Unionwar_schedule_Update(double seconds);
void Unionwar_fight_Close();
void Unionwar_fight_PerClear();
