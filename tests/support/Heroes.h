/*
 * Builds hero messages and hands them to the game as one SYNC_HERO_LIST message. A test can change
 * a hero from MakeHero() or add properties to it before Deliver() copies it into the list.
 */
#pragma once
#include "Enum/Cmd.h"
#include "Enum/Hero.h"
#include "hero/HeroList.h"
#include "protobuf/hero.pb.h"
#include "support/Game.h"

// Returns a hero with six pieces of equipment and twelve skills, all with the hero's level.
inline protocol::BaseHero MakeHero(int id, int level = 10, int quality = 2) {
  protocol::BaseHero hero;
  hero.set_id(id);
  hero.set_level(level);
  hero.set_quality(quality);
  hero.set_status(HERO_IN_CITY);
  for (int place = 1; place <= 6; ++place) {
    protocol::EquipData& equip = *hero.add_equips();
    equip.set_id(place);
    equip.set_pos(place);
    equip.set_level(level);
  }
  for (const int skill : {201, 202, 203, 204, 205, 206, 207, 208, 101, 102, 103, 104}) {
    protocol::SimpleSkill& entry = *hero.add_skills();
    entry.set_skillid(skill);
    // The size already counts the new entry, so positions start at 1: skill 201 gets 1 and skill
    // 101 gets 9.
    entry.set_skillpos(hero.skills_size());
    entry.set_level(level);
    entry.set_openflag(1);
  }
  return hero;
}

// Appends without looking for the attribute, so a second call with the same one leaves two
// entries.
inline void SetProperty(google::protobuf::RepeatedPtrField<protocol::BaseHeroProperty>& list, int attribute, int value) {
  protocol::BaseHeroProperty& entry = *list.Add();
  entry.set_property(attribute);
  entry.set_value(value);
}

inline void Deliver(Game& game, const std::vector<protocol::BaseHero>& heroes) {
  protocol::HeroList list;
  for (const protocol::BaseHero& hero : heroes) *list.add_list() = hero;
  game.deliver(SYNC_HERO_LIST, list);
}
