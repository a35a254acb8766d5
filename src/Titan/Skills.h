#pragma once

namespace protocol {
class BaseTitanInfo;
}

// A titan's skills. A level needs a level of the titan and an item.
void TitanDetail_OpenSkillPage(int skillId, int skillLevel);  // of the titan on his page
void TitanDetail_RefreshSkillPageItemCnt(int itemId);
bool TitanDetail_LevelCanLevelUp(int skillId, int skillLevel);  // of the titan on his page, with what the player owns
bool Titan_CheckSkillCanLevelUp(int titanLevel, int skillId, int skillLevel);
bool Titan_CheckAnySkillCanLevelUp(const protocol::BaseTitanInfo& titan);
