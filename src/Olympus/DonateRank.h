#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"
#include "host/Held.h"

namespace protocol {
class MonumentDonateList;
}

// The players or alliances that have donated most to the royal city, per day or week (MONUMENT_DONATE_...).
void Olympus_SkillDonateRank_OpenPage(int type);
void Olympus_SkillDonateRank_InnerOpenPage();
void Olympus_SkillDonateRank_InnerOpenByType(int type);  // requests each ranking once while the page is open
void Olympus_SkillDonateRank_RefreshList();
void Olympus_SkillDonateRank_ClosePage();

void Olympus_SkillDonateRank_SendGetMsg(int type);
void Olympus_SkillDonateRank_SetGetted(int type);
bool Olympus_SkillDonateRank_HasGetted(int type);
void Olympus_SkillDonateRank_SetDonateRankInfo(Held<protocol::MonumentDonateList> ranks, int type);
Held<protocol::MonumentDonateList> Olympus_SkillDonateRank_GetDonateRankInfo(int type);

// Return a new list row for a player or an alliance. It replaces the last one with this index. A logout releases all rows.
Layout Olympus_SkillDonateRank_GetCacheItemBuIndex(int place);
Layout Olympus_SkillDonateRank_GetCacheItem1BuIndex(int place);
void Olympus_SkillDonateRank_PerClear();
