#pragma once
#include <vector>

#include "host/BaseData.h"

// The data of battles and marches: armies, heroes and titans.
namespace zgame {

// A hero or a titan of an army, or a hero in a hero battle.
class CHeroData : public CZGBaseData {
 public:
  CHeroData() = default;
  explicit CHeroData(CZGBaseData record) : CZGBaseData(std::move(record)) {}
  static CHeroData create() { return CHeroData(CZGBaseData::create("CHeroData")); }

  ZGProperty GetBaseParam() const { return GetSubParam(); }
  void AddSkill(ZGProperty skill);
  const std::vector<ZGProperty>& GetSkills() const;
  void AddExtendData(int64_t value) { GetParas().AddInt64InArray(value); }
};

// An army with its troops, heroes and titans. Each march is a progress record of this kind.
class CFightUserData : public CZGBaseData {
 public:
  CFightUserData() = default;
  explicit CFightUserData(CZGBaseData record) : CZGBaseData(std::move(record)) {}
  static CFightUserData create() { return CFightUserData(CZGBaseData::create("CFightUserData")); }

  void AddProArmyList(ZGProperty troop);
  void AddSkillReleaseList(ZGProperty skill);
  void AddHeroList(CHeroData hero);
  void AddTaitanList(CHeroData titan);
  const std::vector<ZGProperty>& GetProArmyList() const;
  const std::vector<ZGProperty>& GetSkillReleaseList() const;
  std::vector<CHeroData> GetHeroList() const;
  std::vector<CHeroData> GetTaitanList() const;
};

// An army battle that the host shows: its general fields, such as the result, and both armies.
class CFightData {
 public:
  CFightData() = default;
  static CFightData create();
  explicit operator bool() const { return static_cast<bool>(m_base); }
  friend bool operator==(const CFightData&, const CFightData&) = default;

  ZGProperty GetBaseParam() const { return m_base; }
  CFightUserData GetAttacker() const { return m_attacker; }
  CFightUserData GetDefender() const { return m_defender; }
  void AddCaptiveInfo(const ZGProperty& captive);  // a hero who was captured in this battle
  const std::vector<ZGProperty>& GetCaptives() const;

 private:
  ZGProperty m_base;
  CFightUserData m_attacker, m_defender;
  std::shared_ptr<std::vector<ZGProperty>> m_captives;
};

}  // namespace zgame
