#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"
#include "host/Held.h"

namespace protocol {
class MonumentDonateList;
}

// Who has donated most to the royal city: players or alliances, over a day or a week. A type is a MONUMENT_DONATE_...
void Olympus_SkillDonateRank_OpenPage(int type);
void Olympus_SkillDonateRank_InnerOpenPage();
void Olympus_SkillDonateRank_InnerOpenByType(int type);  // the other tab: asked for once, while the page is open
void Olympus_SkillDonateRank_RefreshList();
void Olympus_SkillDonateRank_ClosePage();

void Olympus_SkillDonateRank_SendGetMsg(int type);
void Olympus_SkillDonateRank_SetGetted(int type);
bool Olympus_SkillDonateRank_HasGetted(int type);
void Olympus_SkillDonateRank_SetDonateRankInfo(Held<protocol::MonumentDonateList> ranks, int type);
Held<protocol::MonumentDonateList> Olympus_SkillDonateRank_GetDonateRankInfo(int type);

// Their rows, by place, are kept and used again until the logout: of players, and of alliances.
Layout Olympus_SkillDonateRank_GetCacheItemBuIndex(int place);
Layout Olympus_SkillDonateRank_GetCacheItem1BuIndex(int place);
void Olympus_SkillDonateRank_PerClear();
