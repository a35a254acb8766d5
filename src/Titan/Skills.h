#pragma once

namespace protocol {
class BaseTitanInfo;
}

// A titan's skills. The next level of a skill requires a level of the titan, and an item.
void TitanDetail_OpenSkillPage(int skillId, int skillLevel);  // for the titan on the open page
void TitanDetail_RefreshSkillPageItemCnt(int itemId);
bool TitanDetail_LevelCanLevelUp(int skillId, int skillLevel);  // for the titan on the open page
bool Titan_CheckSkillCanLevelUp(int titanLevel, int skillId, int skillLevel);
bool Titan_CheckAnySkillCanLevelUp(const protocol::BaseTitanInfo& titan);
