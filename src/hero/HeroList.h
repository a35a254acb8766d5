#pragma once
#include <vector>

#include "UISystem/Changed.h"
#include "host/Held.h"

namespace protocol {
class BaseHero;
class EquipData;
class SimpleSkill;
}  // namespace protocol
class Wanted;

// The player's heroes as the server told them last, in its order. Nobody else changes a record.
extern std::vector<Held<protocol::BaseHero>> g_heroList;
const std::vector<Held<protocol::BaseHero>>& Hero_GetHeroListObject();
int Hero_GetTotalCount();
Held<protocol::BaseHero> Hero_GetHeroByID(int heroID);  // empty for one that he doesn't own
bool Hero_IsHasHero(int heroID);

extern Changed Heroes_Changed;  // a record, or a formation

// What every rule about heroes takes: the ID of the player's hero, or any record at hand, his or not.
class HeroRecord {
 public:
  HeroRecord(int ownedID) : HeroRecord(Hero_GetHeroByID(ownedID)) {}
  HeroRecord(const Held<protocol::BaseHero>& hero);
  HeroRecord(const protocol::BaseHero& hero) : m_hero(&hero) {}
  const protocol::BaseHero& operator*() const { return *m_hero; }
  const protocol::BaseHero* operator->() const { return m_hero; }

 private:
  Held<protocol::BaseHero> m_held;
  const protocol::BaseHero* m_hero;
};

// What the player asks for a hero, one thing at a time:
//   Request(UPGRADE_HERO_LEVEL_REQ, heroID, Hero_Grows(heroID));
// Its answer is compared with what he is now.
Wanted& Hero_Grows(int heroID);

// Empty ones when the hero has none.
const protocol::EquipData& Hero_GetHeroEquipByID(const HeroRecord& hero, int equipID);
const protocol::EquipData& Hero_GetHeroEquipByPos(const HeroRecord& hero, int place);
const protocol::SimpleSkill& Hero_GetHeroSkillByID(const HeroRecord& hero, int skillID);
