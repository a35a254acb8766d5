/*
 * Stores the armies, heroes and captives of battles in shared records that are used through
 * handles. Copies of a handle refer to the same record, so what is added through one is visible
 * through the others. An empty handle ignores additions and returns empty lists.
 */
#include "host/FightData.h"

namespace zgame {
namespace {
const std::vector<ZGProperty> kNone;

// The records are stored without their handle type, so each one is wrapped again. The vector is
// new, but its heroes refer to the stored records.
std::vector<CHeroData> AsHeroes(const std::vector<CZGBaseData>& records) { return {records.begin(), records.end()}; }
}  // namespace

CZGBaseData CZGBaseData::create(const char*) {
  CZGBaseData record;
  record.m_record = std::make_shared<Record>();
  return record;
}

void CHeroData::AddSkill(ZGProperty skill) {
  if (m_record) m_record->m_skills.push_back(std::move(skill));
}
const std::vector<ZGProperty>& CHeroData::GetSkills() const { return m_record ? m_record->m_skills : kNone; }

void CFightUserData::AddProArmyList(ZGProperty troop) {
  if (m_record) m_record->m_troops.push_back(std::move(troop));
}
// CHeroData::AddSkill fills the same field, so a record has one list for both uses.
void CFightUserData::AddSkillReleaseList(ZGProperty skill) {
  if (m_record) m_record->m_skills.push_back(std::move(skill));
}
void CFightUserData::AddHeroList(CHeroData hero) {
  if (m_record) m_record->m_heroes.push_back(std::move(hero));
}
void CFightUserData::AddTaitanList(CHeroData titan) {
  if (m_record) m_record->m_titans.push_back(std::move(titan));
}
const std::vector<ZGProperty>& CFightUserData::GetProArmyList() const { return m_record ? m_record->m_troops : kNone; }
const std::vector<ZGProperty>& CFightUserData::GetSkillReleaseList() const { return m_record ? m_record->m_skills : kNone; }
std::vector<CHeroData> CFightUserData::GetHeroList() const {
  return m_record ? AsHeroes(m_record->m_heroes) : std::vector<CHeroData>();
}
std::vector<CHeroData> CFightUserData::GetTaitanList() const {
  return m_record ? AsHeroes(m_record->m_titans) : std::vector<CHeroData>();
}

CFightData CFightData::create() {
  CFightData fight;
  fight.m_base = ZGProperty::create();
  fight.m_attacker = CFightUserData::create();
  fight.m_defender = CFightUserData::create();
  // The list is shared, so captives added through one copy of the fight appear in the others.
  fight.m_captives = std::make_shared<std::vector<ZGProperty>>();
  return fight;
}
void CFightData::AddCaptiveInfo(const ZGProperty& captive) {
  if (m_captives) m_captives->push_back(captive);
}
const std::vector<ZGProperty>& CFightData::GetCaptives() const { return m_captives ? *m_captives : kNone; }

}  // namespace zgame
