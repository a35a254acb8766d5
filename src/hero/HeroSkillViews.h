#pragma once
#include <map>
#include <vector>

#include "UISystem/View.h"
#include "host/DataManager.h"

namespace protocol {
class NewHeroSkillUnlockAck;
}

// A hero's extra skills. HeroSkillDetailDialog shows one of them, and unlocks it for items.
class HeroSkillListView : public ViewBase {
 public:
  HeroSkillListView(int heroID, std::vector<int> unlocked);
  void onSkillUnlock(int skillID);

 private:
  void onStart() override;
  void setListView();

  int m_heroID;
  std::vector<int> m_unlocked;
};

// The results of the heroes' extra skills in a battle. The mail about the battle shows them.
struct SkillResult {
  int skillId = 0;
  int64_t value = 0;
  int count = 0;
};
using SkillResults = std::map<int, std::vector<SkillResult>>;  // by hero ID
class MailSkillListView : public ViewBase {
 public:
  explicit MailSkillListView(SkillResults skills);

 private:
  void onStart() override;
  void setListView();

  SkillResults m_skills;
};

class HeroSkillDetailDialog : public ViewBase {
 public:
  HeroSkillDetailDialog(int heroID, zgame::DataRow skill, bool active = false);
  void unlockSkillRsp(const protocol::NewHeroSkillUnlockAck& answer);

 private:
  void onStart() override;
  void setView();
  void unlockSkillReq();

  int m_heroID;
  zgame::DataRow m_skill;
  bool m_active;
};
