// Notifications about events in a kingdom. Most of them are shown as a line of text that moves across the screen.
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Royal.h"
#include "Olympus/Government.h"
#include "Olympus/OlympusMsg.h"
#include "Olympus/PopMenu.h"
#include "Olympus/PresidentSkills.h"
#include "Olympus/Titles.h"
#include "UISystem/Marquee.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/RichTexts.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "outside/MainMenuBar.h"
#include "protobuf/common.pb.h"
#include "protobuf/monument2.pb.h"

using protocol::PresidentSkill;
using protocol::SimpleMonument;

namespace {
// Fills the placeholders of the text with the names in the order given. Each name passes through
// PlainText first, so that markup typed into a player's name does not take effect in the moving
// line.
void ShowMarquee(std::string_view textKey, const std::vector<std::string>& names = {}) {
  std::vector<TextValue> values;
  for (const std::string& name : names) values.push_back(PlainText(name));
  RunHorseLigth_Add(GameTextStringReplaceTab(GetGameTextChar(textKey), values));
}

// Looks up twice: the row of the title holds a text key, and the key leads to the text to show.
std::string NameOfTitle(int titleID) { return GetGameTextChar(GetGameData(DataFileTitle, titleID).GetChar("Name_LC")); }
std::string NameOf(const SimpleMonument& holder) { return FullName(holder.name(), holder.alliance().abbr()); }

// Player names may contain markup tags, which must not take effect.
std::string Compose(protocol::ParamsStr text) {
  // The message was passed by value, so these changes reach only the copy and the received notice
  // stays as it was.
  for (std::string& value : *text.mutable_strpara()) value = PlainText(value);
  return GetResultOfParamsStr(text);
}

// Replaces only the part of the stored record that describes the holder; the war status and the
// other details stay. Does nothing without a record for the kingdom in view.
void UpdateHolder(const SimpleMonument& holder) {
  auto city = Olympus_Msg_GetOlympusDetail();
  if (!city) return;  // no data of the royal city has been received for the kingdom in view
  // A notice can be about another kingdom than the one on the screen. Without this check, its
  // holder would be written into the wrong record.
  if (holder.pos().serverid() != GetAccountData().GetCurrentViewServerID()) return;
  *city.edit().mutable_simple() = holder;
  // The record must be stored before the listeners run, because they take no data from the event
  // and read it back through Olympus_Msg_GetOlympusDetail.
  Olympus_Msg_SetOlympusDetail(city);
  RoyalCity_Changed();
}

// The holder is stored first, since the map label reads the stored record when it is refreshed.
// The text is shown even if UpdateHolder ignored the notice because it is about another kingdom.
void AnnounceNewHolder(const SimpleMonument& holder, int title) {
  UpdateHolder(holder);
  ShowMarquee("LC_HINT_Have_Rank_1_Title", {NameOf(holder), NameOfTitle(title)});
  Olympus_RefreshOlympusTitleUI();
}

void AnnounceWar(const protocol::MonumentWarStart& war) {
  constexpr const char* kTexts[] = {"LC_OTHER_PUSH_socializing_text5", "LC_OTHER_PUSH_socializing_text6",
                                    "LC_OTHER_PUSH_socializing_text7", "LC_OTHER_PUSH_socializing_text8",
                                    "LC_OTHER_PUSH_socializing_text9"};
  UpdateHolder(war.simple());
  // The texts stand in the order of the war types, beginning with
  // MONUMNET_WAR_START_RESIDUE_ONE_HOUR. That type gives index 0 and text5, a type 4 higher gives
  // text9, and a type 5 higher or any lower one shows no text, though the holder has been updated.
  const int textIndex = war.type() - MONUMNET_WAR_START_RESIDUE_ONE_HOUR;
  if (textIndex >= 0 && textIndex < static_cast<int>(std::size(kTexts))) ShowMarquee(kTexts[textIndex]);
}

void ApplyTitle(const protocol::TitleInfo& title) {
  // The government data gets every change, also one that is not announced below.
  Government_TitleGiven(title);
  const bool isRuler = title.titleid() == GOVERNMENT_TITLE_PRES || title.titleid() == TITLE_CONQUEROR_ID;
  // The two ruling titles have notices of their own, which AnnounceNewHolder shows. With a user ID
  // of 0 or less there is no player to name.
  if (title.userid() <= 0 || isRuler) return;
  ShowMarquee("LC_HINT_Have_Title", {FullName(title.name(), title.alliance().abbr()), NameOfTitle(title.titleid())});
}

void AnnounceStrike(const PresidentSkill& skill) {
  // Joins both texts into one line, so that they cross the screen together instead of as two
  // entries.
  const auto showTwoTexts = [](const char* first, const char* second) {
    RunHorseLigth_Add(GetGameTextChar(first) + " " + GetGameTextChar(second));
  };
  const protocol::TilePos& place = skill.pos().pos();
  switch (skill.status()) {
    case MOUNUMENT_SKILL_STATUS_RELEASE: return showTwoTexts("LC_HINT_Olympus7", "LC_HINT_Olympus8");
    case MOUNUMENT_SKILL_STATUS_ANIMATION: return showTwoTexts("LC_HINT_Olympus7", "LC_HINT_Olympus13");
    case MOUNUMENT_SKILL_STATUS_TAKEEFFECT:
      // Both coordinates go into one placeholder as a single string: x 512 and y 300 give " 512,
      // 300".
      return ShowMarquee("LC_HINT_Olympus17", {" " + std::to_string(place.xpos()) + ", " + std::to_string(place.ypos())});
  }
}

void ApplySkill(const PresidentSkill& skill) {
  const int id = skill.skillid();
  const bool takesEffect = skill.status() == MOUNUMENT_SKILL_STATUS_TAKEEFFECT;
  // The skills of the god lord end in this branch: they are announced at most, and this notice
  // neither stores them nor runs them on the map.
  if (Olympus_SkillIsGodLordBuffSkill(id)) {
    // Creating an enemy is aimed at an alliance, so its text names the alliance. The other texts
    // of this group name the number of the kingdom in view.
    const std::string targetName = id == PRESIDENT_SKILL_BUFF_GODLORD_CREATE_ENEMY
                                       ? skill.targetallianceabr()
                                       : std::to_string(GetAccountData().GetCurrentViewServerID());
    // The lookup with at() cannot fail, because the test above asks the same map for this ID.
    if (takesEffect) ShowMarquee(g_PRESIDENT_SKILL_GODLORD_BUFF_NOTICE.at(id), {targetName});
    return;
  }
  // A strike has texts for several stages and AnnounceStrike picks one by status, while a buff is
  // announced only once it takes effect.
  if (Olympus_SkillIsGodPenaltySkill(id)) AnnounceStrike(skill);
  if (Olympus_SkillIsBuffSkill(id) && takesEffect)
    ShowMarquee(g_PRESIDENT_SKILL_BUFF_NOTICE.at(id), {skill.targetallianceabr()});
  // The list of skills is brought up to date before the map and the menu bar are refreshed, so
  // that anything they read from it is already the new status.
  Olympus_SkillSetPresidentSkillInfo(skill);
  Olympus_SkillExcuteSingleSkill(skill, EXCUTE_PRESIDENT_SKILL_BY_NOTICE);
  MainMenuBar_RefreshGodPenaltySkill();
}
}  // namespace

void Olympus_Msg_OnMAP_NOTICE(const protocol::CommonNoticeInfo& notice) {
  if (notice.type() == MONUMENT_NOTICE_TITLE_CHANGE) return ApplyTitle(notice.title());
  switch (notice.type()) {
    // A new king and a conqueror take the same path and differ only in the title that the text
    // names.
    case MONUMENT_NOTICE_CHANGE_PRESIDENT: return AnnounceNewHolder(notice.simplemonument(), GOVERNMENT_TITLE_PRES);
    case MONUMENT_NOTICE_OCCUPIED_BY_OTHERGS: return AnnounceNewHolder(notice.simplemonument(), TITLE_CONQUEROR_ID);
    case MONUMENT_NOTICE_UPDATE_NOTE: return UpdateHolder(notice.simplemonument());
    case MONUMENT_NOTICE_PRESIDENT_LOGIN:
      UpdateHolder(notice.simplemonument());
      return ShowMarquee("LC_HINT_Olympus4", {notice.simplemonument().name()});
    case MONUMENT_NOTICE_PRESIDENT_DEFEAT:
      // Only tells who beat whom. The stored holder changes with the notices that carry a holder.
      return ShowMarquee("LC_HINT_Olympus5", {notice.defeat().defender().name(), notice.defeat().attacker().name()});
    case MONUMENT_NOTICE_WAR_START: return AnnounceWar(notice.monumentstart());
    case MONUMNET_NOTICE_SKILL_CHANGE: return ApplySkill(notice.skill());
    case MONSTER_BE_KILLED: return ShowMarquee("LC_EVENT_EVENT_World_BOSS_13", {notice.kill().username()});
    // These kinds bring their own text and parameters instead of a fixed key, and the style in the
    // notice is handed on to the moving line.
    case AIR_DROP_COMMING:
    case AIR_DROP_AWAY:
    case COMMON_NOTICE:
    case COMMON_NOTICE_NEW: return RunHorseLigth_Add(Compose(notice.commonstr()), notice.style());
  }
}

MODULE(Features, MapNotices) { HANDLE(MAP_NOTICE, Olympus_Msg_OnMAP_NOTICE); }
