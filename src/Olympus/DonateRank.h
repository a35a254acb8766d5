#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"
#include "host/Held.h"

namespace protocol {
class MonumentDonateList;
}

// Rankings of alliance members or alliances by their donations to the royal city, daily or weekly (MONUMENT_DONATE_...).
void Olympus_SkillDonateRank_OpenPage(int type);
void Olympus_SkillDonateRank_InnerOpenPage();
void Olympus_SkillDonateRank_InnerOpenByType(int type);  // shows this ranking; requests it first if necessary
void Olympus_SkillDonateRank_RefreshList();
void Olympus_SkillDonateRank_ClosePage();

void Olympus_SkillDonateRank_SendGetMsg(int type);
void Olympus_SkillDonateRank_SetGetted(int type);
bool Olympus_SkillDonateRank_HasGetted(int type);
void Olympus_SkillDonateRank_SetDonateRankInfo(Held<protocol::MonumentDonateList> ranks, int type);
Held<protocol::MonumentDonateList> Olympus_SkillDonateRank_GetDonateRankInfo(int type);

// Return a new list row for a player or an alliance. It replaces the previous row with this index. A logout releases all.
Layout Olympus_SkillDonateRank_GetCacheItemBuIndex(int place);
Layout Olympus_SkillDonateRank_GetCacheItem1BuIndex(int place);
void Olympus_SkillDonateRank_PerClear();
