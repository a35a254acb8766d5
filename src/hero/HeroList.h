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

// The player's heroes as last received from the server. Only this module changes them.
extern std::vector<Held<protocol::BaseHero>> g_heroList;
const std::vector<Held<protocol::BaseHero>>& Hero_GetHeroListObject();
int Hero_GetTotalCount();
Held<protocol::BaseHero> Hero_GetHeroByID(int heroID);  // empty if the player doesn't own the hero
bool Hero_IsHasHero(int heroID);

extern Changed Heroes_Changed;  // a hero or a formation has changed

// A parameter of functions about heroes: the ID of one of the player's heroes, or the record of any hero.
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

// Returns the pending response for the upgrade of a hero. Only one can be pending. Call it when you send the request:
//   Request(UPGRADE_HERO_LEVEL_REQ, heroID, Hero_Grows(heroID));
// It stores the hero's current values, to compare them with the response.
Wanted& Hero_Grows(int heroID);

// Return an empty record if the hero doesn't have this equipment or skill.
const protocol::EquipData& Hero_GetHeroEquipByID(const HeroRecord& hero, int equipID);
const protocol::EquipData& Hero_GetHeroEquipByPos(const HeroRecord& hero, int place);
const protocol::SimpleSkill& Hero_GetHeroSkillByID(const HeroRecord& hero, int skillID);
