/*
 * Shows a hero from a record that the server sends on request. Hero_Overview_Open notes the wanted
 * ID, drops the previous record and asks for the new one; Hero_OnHeroOverviewAck stores a matching
 * response and only then opens the page. The page and the value functions read the stored record,
 * so it has to be there before they are called. Taps on skills lead to the pages that a hero's own
 * skills use.
 */
#include "hero/Overview.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Page.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "hero/AttrInfo.h"
#include "hero/BigCard.h"
#include "hero/HeroCard.h"
#include "hero/HeroCell.h"
#include "hero/SkillPages.h"
#include "hero/Skills.h"
#include "protobuf/hero.pb.h"

using protocol::BaseHero;

namespace {
constexpr char kPage[] = "UI/Hero_Overview";

struct State {
  int m_selHeroID = 0;                // the requested hero
  Held<BaseHero> m_currHeroBaseInfo;  // empty until the response arrives
  Wanted m_heroRequest;
} state;

void Hero_Overview_ShowBigCard() { Hero_ShowBigCard(*state.m_currHeroBaseInfo); }
void Hero_Overview_EventOpenBigCard() { Hero_Overview_ShowBigCard(); }
void Hero_Overview_EventBack() { Hero_Overview_Close(); }

// The `false` marks the hero as not owned. A tap then hands this record to the skill pages, which
// would otherwise look up the hero by its ID.
void Hero_Overview_RefreshTab2(const Page& page) {
  const Node skills = UI_GetNode(page, "Skills");
  Hero_ShowSkills(skills, *state.m_currHeroBaseInfo, false);
  Hero_ShowArmySkills(skills, *state.m_currHeroBaseInfo, false);
}

void Hero_Overview_OpenInner() {
  const Held<BaseHero>& hero = state.m_currHeroBaseInfo;
  const Page page = UI_OpenFullPageAnew(kPage, "LC_HERO_Hero_MallShow_Title_1");
  OnTouch(page, "Back", Hero_Overview_EventBack);
  OnTouch(page, "Close", Hero_Overview_EventBack);
  OnTouch(page, "Picture", Hero_Overview_EventOpenBigCard);
  Say(page, "SkillsTitle", "LC_HERO_Hero_MallShow_Title_2");
  Say(page, "NormalTitle", "LC_HERO_Hero_SkillTitle1");
  Say(page, "ArmyTitle", "LC_HERO_Hero_SkillTitle2");
  CommUIFunc_SetHeroBigCard(hero->id(), UI_GetNode(page, "Portrait"));
  CommUIFunc_SetHeroQualityPartical(UI_GetNode(page, "Glow"), hero->quality());
  UI_ShowHero(UI_GetNode(page, "Header"), *hero);
  Hero_Overview_RefreshTab2(page);
}

// If the player asks for hero 5 and then for hero 7, the response for 5 is ignored: `other` is
// true, so Answered isn't called and the request for 7 stays open. A hero without a row in the
// hero table opens no page either.
void Hero_OnHeroOverviewAck(Held<BaseHero> hero) {
  const bool other = hero->id() != state.m_selHeroID;
  // Closes the spinner only, because the right response may still arrive.
  if (other && state.m_heroRequest.IsAsked()) WaitingConnnect_End();
  if (other || !Answered(state.m_heroRequest) || !GetGameData(DataFileHeroBase, hero->id())) return;
  // The page is built from the state, so the record has to be stored first.
  state.m_currHeroBaseInfo = hero;
  Hero_Overview_OpenInner();
}
}  // namespace

void Hero_Overview_Open(int heroId) {
  // An ID of 0 keeps the hero that was shown last.
  if (!heroId) return;
  state.m_selHeroID = heroId;
  // From here until the response arrives, there is no record to read values from.
  state.m_currHeroBaseInfo = {};
  Request(TEMP_HERO_INFO_REQ, heroId, state.m_heroRequest);
}

void Hero_Overview_Close() { UI_ClosePageLayerByName(kPage); }

// These four only pass the call on. Which skill they show was noted by the skill pages when it was
// tapped.
void Hero_Overview_OpenSkillNormal() { Hero_Detail_OpenSkillNormal(); }
void Hero_Overview_RefreshSkillNormalPage() { Hero_Detail_RefreshSkillNormalPage(); }
void Hero_Overview_OpenSkillSLG() { Hero_Detail_OpenSkillSLG(); }
void Hero_Overview_RefreshSkillSLGPage() { Hero_Detail_RefreshSkillSLGPage(); }

const protocol::SimpleSkill& Hero_Overview_GetHeroSkillByID(int skillID) {
  return Hero_GetHeroSkillByID(state.m_currHeroBaseInfo, skillID);
}
// The quality belongs to the text, so the same skill can read differently for another hero.
std::string Hero_Overview_GetSkillDesc(int skillID) {
  return Skill_Text(Hero_Overview_GetHeroSkillByID(skillID), state.m_currHeroBaseInfo->quality());
}
int Hero_Overview_GetAttrValByIndex(int attribute, bool withTraining) {
  return Hero_AttrInfo_GetAttrValByIndex(state.m_currHeroBaseInfo, attribute, withTraining);
}
int Hero_Overview_GetTrainAttrValByIndex(int attribute) {
  return Hero_AttrInfo_GetTrainAttrValByIndex(state.m_currHeroBaseInfo, attribute);
}

// Resets the state and connects the two ways in: the server's response, and taps on items that
// call a hero, whose Box_Preview column holds the hero's ID.
MODULE(Features, Hero_Overview) {
  state = {};
  HANDLE(TEMP_HERO_INFO_ACK, Hero_OnHeroOverviewAck);
  ItemInfo_On(
      kItemThatCallsHero, [](const TappedItem& tapped) { Hero_Overview_Open(ToInt(tapped.item.GetChar("Box_Preview"))); },
      ItemPage::Large);
}
