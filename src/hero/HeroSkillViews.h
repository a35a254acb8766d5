#pragma once
#include <vector>

#include "UISystem/View.h"
#include "host/DataManager.h"

namespace protocol {
class NewHeroSkillUnlockAck;
}

// A hero's extra skills, and the dialog that unlocks one of them for items.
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

