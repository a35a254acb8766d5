/*
 * Runs the page with the details of one hero: three tabs, a picture that slides to the neighboring
 * heroes, and the buttons to related pages. The shared `state` holds the hero, the tab and the
 * pending focus, and Hero_Detail_RefreshInfo redraws from it after each switch and whenever heroes
 * or items change. Only the panel of the open tab is filled. Hero_Detail_Open sets the state
 * before it builds the page, because the drawing functions read the hero and tab from there.
 */
#include "hero/HeroDetail.h"

#include "Cinematic/Focus.h"
#include "Constellation/Stars.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Page.h"
#include "UISystem/Attention.h"
#include "UISystem/Effect.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "gamestate/TaskJump.h"
#include "generalbattle/ItemStages.h"
#include "hero/AttrInfo.h"
#include "hero/BigCard.h"
#include "hero/Growth.h"
#include "hero/HeroCard.h"
#include "hero/HeroCell.h"
#include "hero/HeroDetailPage.h"
#include "hero/HeroHall.h"
#include "hero/HeroPower.h"
#include "hero/HeroSkillViews.h"
#include "hero/RedPoints.h"
#include "hero/SLGLvup.h"
#include "host/Actions.h"
#include "outside/BuildingLvup.h"
#include "protobuf/hero2.pb.h"
#include "protobuf/titan3.pb.h"

using protocol::BaseHero;

namespace {
enum : int { kEquipment = 1, kSkills, kArmy };

// Outlives the page: closing it doesn't clear the state, and opening it replaces all fields at
// once.
struct State {
  int m_selHeroID = 0;
  int m_currSelTab = kEquipment;
  HeroFocus m_focusType = HeroFocus_None;
  int m_focusSlot = 0;                  // the equipment slot to point at, for HeroFocus_Equipment
  bool m_secondPictureInFront = false;  // Picture1 and Picture2 take turns when another hero is shown
  int m_skillsRequestedFor = 0;         // the hero whose extra skills were requested
} state;

Node Picture(const Page& page, bool front) {
  // The flag decides which of the two nodes is in front. While it is false, front is Picture1 and
  // the spare one is Picture2, and once it is true, the two are swapped.
  return UI_GetNode(page, state.m_secondPictureInFront == front ? "Picture2" : "Picture1");
}

void Hero_Detail_SetHeroBody(const Page& page) { CommUIFunc_SetHeroBigCard(state.m_selHeroID, Picture(page, true)); }

void Hero_Detail_RefreshSliderButton(const Page& page) {
  Show(page, "Next", Hero_Hall_FindNextHeroID(state.m_selHeroID, true) != 0);
  Show(page, "Previous", Hero_Hall_FindNextHeroID(state.m_selHeroID, false) != 0);
}

void Hero_Detail_EventSliderEnd() {
  // Brings back the controls that Hero_Detail_SlideProcess has hidden. The arrows are
  // recalculated, because the new hero may be the first or last of the list.
  const Page page = HeroDetail();
  Show(page, "Picture", true);
  Hero_Detail_RefreshSliderButton(page);
}

// Shows the previous hero of the hall's list (`toRight`) or the next one. The new picture pushes the old one out.
void Hero_Detail_SlideProcess(bool toRight) {
  // A movement to the right uncovers the previous hero, so the direction is inverted for the
  // search. The result is 0 at the end of the list, and the page then stays as it is.
  const int next = Hero_Hall_FindNextHeroID(state.m_selHeroID, !toRight);
  const Page page = HeroDetail();
  if (!next || !page) return;
  constexpr double kSeconds = 0.5;
  // Both nodes must be fetched before the flag flips, since the flip exchanges their roles.
  const Node outgoing = Picture(page, true), incoming = Picture(page, false);
  const double width = UI_GetNode(page, "Slide").getContentSize().width, y = incoming.getPositionY();
  // The distance is signed. With a width of 600 and a slide to the right, the new picture starts
  // at -600 and moves to 0, while the old one moves from 0 to 600.
  const double way = toRight ? width : -width;
  state.m_secondPictureInFront = !state.m_secondPictureInFront;
  state.m_selHeroID = next;
  // Draws into the front picture. It therefore has to follow the flip and the new hero ID, or it
  // would replace the picture that is sliding out.
  Hero_Detail_SetHeroBody(page);
  Hero_Detail_RefreshInfo();
  // "Picture" receives the swipes, so hiding it and the arrows prevents a second slide before this
  // one ends. It comes after the refresh, which would show the arrows again.
  for (const char* control : {"Picture", "Next", "Previous"}) Show(page, control, false);
  incoming.setPositionX(-way);
  incoming.runAction(zgame::MoveTo(kSeconds, {0, y}));
  outgoing.runAction(zgame::Sequence({zgame::MoveTo(kSeconds, {way, y}), zgame::CallFunc(Hero_Detail_EventSliderEnd)}));
}

// A swipe shows another hero, and a tap shows the hero's portrait in full size.
void Hero_Detail_EventSlide(const Node& body) {
  constexpr double kTap = 20;
  const double way = body.getTouchEndPosition().x - body.getTouchBeganPosition().x;
  // Movements of up to 20 in either direction count as a tap. A positive distance means a swipe to
  // the right.
  if (std::abs(way) > kTap) return Hero_Detail_SlideProcess(way > 0);
  Hero_Detail_ShowBigCard(state.m_selHeroID);
}

void Hero_Detail_EventChgTab(int tab) {
  state.m_currSelTab = tab;
  Hero_Detail_RefreshInfo();
}

void Hero_Detail_RefreshTab(const Page& page, const BaseHero& hero) {
  for (int tab = kEquipment; tab <= kArmy; ++tab) {
    const std::string number = std::to_string(tab);
    const bool open = tab == state.m_currSelTab;
    Show(page, "TabMark" + number, open);
    Show(page, "Panel" + number, open);
    // The open tab has no red point, as the player already sees its content.
    UI_FloatMark(UI_GetNode(page, "RedPoint" + number), !open && Hero_Hall_IsOneHeroTabShowRedPoint(hero, tab));
  }
}

void RequestBonds() {
  protocol::HeroIdInfo request;
  request.set_heroid(state.m_selHeroID);
  Packet_Full(HERO_BOND_INFO_REQ, request);
}

void Hero_Detail_SkillClicked() {
  protocol::NewHeroSkillReq request;
  request.set_heroid(state.m_selHeroID);
  // Remembered because the response has to be matched with a hero later. A new request replaces
  // the previous one.
  state.m_skillsRequestedFor = state.m_selHeroID;
  Packet_Full(NEW_HERO_SKILL_REQ, request);
}
// The response doesn't contain the hero's ID. It belongs to the last request, and is ignored if the page shows another hero.
void Hero_Detail_NewSkillRsp(const protocol::NewHeroSkillAck& answer) {
  // Reads and clears the request in one step, so a further response without a new request is
  // ignored.
  const int hero = std::exchange(state.m_skillsRequestedFor, 0);
  if (!hero || hero != state.m_selHeroID || !HeroDetail()) return;
  std::vector<int> unlocked;
  for (const auto& skill : answer.unlockskilllist()) unlocked.push_back(skill.skillid());
  // The list of IDs is moved into the view, which is opened for the hero of the request.
  ViewHelper::pushView<HeroSkillListView>(hero, std::move(unlocked));
}

void SetTexts(const Page& page) {
  constexpr std::pair<const char*, const char*> kTexts[] = {
      {"Title", "LC_HERO_Attribute_Big_Title"},    {"Tab1", "LC_HERO_Equipment_Paging"},
      {"Tab2", "LC_COMMON_Hunting_Title"},         {"Tab3", "LC_HERO_Expedition"},
      {"LevelUp", "LC_HERO_UpgradeLevel"},         {"TrainTitle", "LC_HERO_Hero_Attri_Train"},
      {"SkillsTitle", "LC_HERO_Hero_SkillTitle1"}, {"Train", "LC_COMMON_Train"},
      {"ArmyTitle", "LC_HERO_Hero_SkillTitle2"},   {"TroopsTitle", "LC_HERO_Hero_RankView_Title2"},
      {"Rank", "LC_OTHER_Details_Button"},         {"AdvanceTitle", "LC_HERO_Evolution_button1"},
      {"Advance", "LC_HERO_Evolution_button1"},    {"HighestTitle", "LC_HERO_Evolution_error2"},
      {"Highest", "LC_HERO_Evolution_Fulltext"}};
  // The texts don't depend on the hero, so they are set once when the page opens and not at each
  // refresh.
  for (const auto& [control, key] : kTexts) Say(page, control, key);
}
}  // namespace

void Hero_Detail_Open(int heroID, HeroFocus focus, int slot, int tab) {
  // The page works on the player's own record, so a hero that isn't owned opens nothing.
  if (!Hero_IsHasHero(heroID)) return;
  // A tab number other than equipment or skills leads to the army tab.
  const int asked = tab == kEquipment || tab == kSkills ? tab : kArmy;
  // Indexed by HeroFocus, so a new focus needs an entry at its position. Entries with `asked` keep
  // the tab of the caller, and the others force the tab that contains the control to point at.
  const int tabs[] = {asked, kArmy, asked, kArmy, kSkills, kEquipment};
  // Fields that aren't named here return to their defaults. Picture1 is in front again, and a
  // skill request from an earlier visit is forgotten.
  state = {.m_selHeroID = heroID, .m_currSelTab = tabs[focus], .m_focusType = focus, .m_focusSlot = slot};
  const Page page = UI_OpenFullPageAnew(kHeroDetail);
  zgame::PlayTimeline(page, true);
  SetTexts(page);
  UI_SetCloseListener(page, [] { UI_ClosePageLayerByName("UI/Hero_Ties"); });  // the page with the hero's bonds
  for (int tab = kEquipment; tab <= kArmy; ++tab)
    OnTouch(page, "Tab" + std::to_string(tab), [=] { Hero_Detail_EventChgTab(tab); });
  OnTouch(page, "Next", [] { Hero_Detail_SlideProcess(false); });
  OnTouch(page, "Previous", [] { Hero_Detail_SlideProcess(true); });
  OnTouch(page, "Picture", Hero_Detail_EventSlide);
  // This handler and the next ones read the hero ID at the time of the tap, so they follow the
  // hero after a slide.
  OnTouch(page, "Attributes", [] { Hero_AttrInfo_Open(state.m_selHeroID); });
  OnTouch(page, "Constellations", [] { Constellation_RequestEquipsInfo(state.m_selHeroID); });
  OnTouch(page, "Bonds", RequestBonds);
  OnTouch(page, "ExtraSkills", Hero_Detail_SkillClicked);
  UI_LastingEffect(UI_GetNode(page, "LevelUp"), "UI_yindaoquan.bin");
  // Places the spare picture outside the visible area, one width to the right, until the first
  // slide needs it.
  Picture(page, false).setPositionX(UI_GetNode(page, "Slide").getContentSize().width);
  Hero_Detail_SetHeroBody(page);
  Hero_Detail_RefreshInfo();
  Heroes_Changed.on(page, Hero_Detail_RefreshInfo);
  Items_Changed.on(page, Hero_Detail_RefreshInfo);
}
void Hero_Detail_Close() { UI_ClosePageLayerByName(kHeroDetail); }
int Hero_Detail_GetCurrentHeroIDInPage() { return state.m_selHeroID; }

// Hands out the focus once. The first caller with the matching focus gets true and clears it, so
// later refreshes don't point at the control again.
bool Hero_Detail_TakeFocus(HeroFocus focus) {
  if (state.m_focusType != focus) return false;
  state.m_focusType = HeroFocus_None;
  return true;
}
// The slot is compared first. In the other order, the first slot that is drawn would use up the
// focus even if another one was meant.
bool Hero_Detail_TakeSlotFocus(int slot) { return slot == state.m_focusSlot && Hero_Detail_TakeFocus(HeroFocus_Equipment); }
void Hero_Detail_PointAt(const Node& control) { Cinematic_Guide_FocusControl(control, {.closeWhenTouched = true}); }

void Hero_Detail_RefreshInfo() {
  const Page page = HeroDetail();
  const Held<BaseHero> hero = Hero_GetHeroByID(state.m_selHeroID);
  // Changes of heroes and items also lead here, so the page may be closed or the hero gone.
  if (!page || !hero || !GetGameData(DataFileHeroBase, hero->id())) return;
  Hero_Detail_RefreshTab(page, *hero);
  // "Picture" is hidden during a slide. A refresh at that moment must leave the arrows hidden, and
  // Hero_Detail_EventSliderEnd updates them.
  if (UI_GetNode(page, "Picture").isVisible()) Hero_Detail_RefreshSliderButton(page);
  UI_ShowHero(UI_GetNode(page, "Header"), *hero, AwakenBadge::ByQuality);
  Write(page, "Power", Whole(Hero_Hall_GetHeroPower(hero)));
  Show(page, "ExtraSkills", Hero_Hall_GetNewSkill(hero->id()));
  CommUIFunc_SetHeroQualityPartical(UI_GetNode(page, "Glow"), hero->quality());
  switch (state.m_currSelTab) {
    case kEquipment: return Hero_Detail_RefreshTab1(page, *hero);
    case kSkills: return Hero_Detail_RefreshTab2(page, *hero);
    default: return Hero_Detail_RefreshTab3(page, *hero);
  }
}
// Redraws the whole page if the army tab is open. On the other tabs there is nothing to do, as the
// army panel is filled when the player switches to it.
void Hero_Detail_RefreshTab3() {
  if (state.m_currSelTab == kArmy) Hero_Detail_RefreshInfo();
}

void Hero_Detail_PlayLvupEffect() {
  if (const Page page = HeroDetail()) UI_PlayEffect(UI_GetNode(page, "Slide"), "UI_captain_lvup.bin");
}
void Hero_Detail_PlayNewSkillPointEffect() {
  if (const Page page = HeroDetail()) UI_PlayEffect(UI_GetNode(page, "Tabs"), "UI_getskillpoint.bin");
}

void Hero_Detail_EventOpenPieceDungeon(int pieceID, int needed) { OpenItemSourcePageToDungeonList(pieceID, needed); }

void Hero_Detail_EventOpenBatchLvup() {
  // Closes the hall and the hero pages first, so that they don't stay open together with the page
  // of the building.
  Hero_Hall_Close();
  Hero_Detail_Close();
  Hero_SLGLvup_Close();
  BuildingLvup_OpenLvupPage(MainCity_Type_BathHouse);
}

MODULE(Features, Hero_Detail) {
  state = {};
  // Makes a handler for one focus. The goal's first parameter is the hero and the third the
  // equipment slot, which matters only for HeroFocus_Equipment.
  const auto open = [](HeroFocus focus) {
    return [focus](const TaskGoal& goal) { Hero_Detail_Open(goal.param1, focus, goal.param3); };
  };
  for (const TaskBy by : {TaskBy::QuestClass, TaskBy::MissionClass}) {
    Task_On(by, 628, open(HeroFocus_Advance));
    Task_On(by, 629, open(HeroFocus_RankUp));
    Task_On(by, 630, open(HeroFocus_None));
    Task_On(by, 631, open(HeroFocus_Train));
    for (const int kind : {622, 632}) Task_On(by, kind, open(HeroFocus_Equipment));  // missions of chapters use 622
  }
  Task_On(TaskBy::TitanType, 22, open(HeroFocus_Equipment));
  HANDLE(NEW_HERO_SKILL_ACK, Hero_Detail_NewSkillRsp);
}
