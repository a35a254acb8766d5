#pragma once

namespace protocol {
class BaseHero;
}

// What a hero has gained, shown once.
void Hero_Detail_LvupShow(int heroID, int newSkillID);  // the skill of his new level; none for a level without one
void Hero_Detail_AdvanceLvupShow(const protocol::BaseHero& before, const protocol::BaseHero& now);
