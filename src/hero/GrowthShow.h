#pragma once

namespace protocol {
class BaseHero;
}

// The pages that show what a hero has gained from a new level or a higher quality.
void Hero_Detail_LvupShow(int heroID, int newSkillID);  // opens only if the level brings a new skill
void Hero_Detail_AdvanceLvupShow(const protocol::BaseHero& before, const protocol::BaseHero& now);
