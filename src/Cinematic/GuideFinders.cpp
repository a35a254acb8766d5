// Special functions of guides that find a control without a fixed position, such as a hero, a stage, a type of soldier, or a
// button that moves at a building's top level.
#include "Cinematic/GuideCommands.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/SpecialFunctions.h"
#include "Cinematic/Waits.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/UserRecords.h"
#include "generalbattle/ChapterPage.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "host/Particle.h"
#include "outside/SendPage.h"

namespace {
// Finds the first row that `matches` and shows the control with the given tag. Scrolls to the row and points at the control.
template <class Test>
bool PointInList(const GuideControl& place, int control, Test matches) {
  const ListView list(Cinematic_Guide_Find(place));
  for (const Node& row : list.getItems()) {
    const Node found = UI_Find(row, control);
    if (!found.isVisible() || !matches(row)) continue;
    list.scrollToShow(row);
    return Cinematic_Guide_PointAt(found);
  }
  return false;
}
}  // namespace

// The campaign marks the next stage with a ring of its own. Without a mark, this points at the first stage.
bool Guide_SpecialProcessFunc_FocusCurrentDungeon(const GuideParameters&) {
  constexpr int kMaps[] = {1113, 1118, 351, 309}, kStages = 1115, kRing = 9, kStageCount = 12;
  Node stages;
  for (const int map : kMaps)
    if (!stages) stages = Cinematic_Guide_Find({kChapterPage, {map, kStages}});
  Node next = UI_Find(stages, 1);
  for (int stage = kStageCount; stage > 0; --stage) {
    const Node button = stages.getChildByTag(stage);
    if (zgame::Particle(button.getChildByTag(kRing)).IsPlay()) next = button;
  }
  return Cinematic_Guide_PointAt(next);
}

bool Guide_SpecialProcessFunc_FocusGeneralListID(const GuideParameters& hero) {
  constexpr int kHeroes = 94, kDetail = 21;
  return !hero.empty() && PointInList({"UI/Hero_Hall", {kHeroes}}, kDetail,
                                      [&](const Node& row) { return UI_Find(row, kDetail).getIntUserData() == hero[0]; });
}
bool Guide_SpecailProcessFunc_FocusHeroCanCallOut(const GuideParameters&) {
  constexpr int kHeroes = 94, kSummon = 1478, kCanBeSummoned = 194250;
  return PointInList({"UI/Hero_Hall", {kHeroes}}, kSummon,
                     [](const Node& row) { return row.getIntUserData() == kCanBeSummoned; });
}

bool Guide_SpecialProcessFunc_FocusEquipCanUpgrade(const GuideParameters&) {
  constexpr int kSlots = 216, kSlotCount = 6, kOpen = 4, kUp = 5;
  const Node slots = Cinematic_Guide_Find({"UI/Hero_Detail", {kSlots}});
  if (!slots) return false;
  for (int slot = 1; slot <= kSlotCount; ++slot)
    if (const Node place = slots.getChildByTag(slot); UI_Find(place, kUp).isShown())
      return Cinematic_Guide_PointAt(UI_Find(place, kOpen));
  Cinematic_Guide_GiveUp();
  return true;
}

// ---- Soldiers of one attack type, on the page that sends a march

namespace {
enum { kTroops = 109, kStoryTroops = 1366, kSlider = 203, kTapTarget = 2468 };
int soldierRow = -1;

ListView TroopList() {
  const Node list = Cinematic_Guide_Find({"UI/Soldier_SendNew", {kTroops}});
  return ListView(list ? list : Cinematic_Guide_Find({"UI/Soldier_SendNew", {kStoryTroops}}));
}

bool Fail(const char* why) {
  zgame::Log(why);
  return false;
}

void ChooseMost(const Node& row) {
  const Slider slider = UI_GetSlider(row, kSlider);
  slider.setPercent(slider.getMaxPercent());
  Soldier_SendNew_EventSendSliderChange(slider);
}
}  // namespace

bool Guide_SpecialProcessFunc_JumpListToArcherInSoldierSend(const GuideParameters& kind) {
  const ListView list = TroopList();
  if (!list || kind.empty()) return Fail("A guide needs the list of soldiers on the page of a march, and an attack type");
  const std::vector<int> soldiers = Soldier_SendNew_GetSendListData();
  const auto matches = [&](int soldier) {
    return GetGameData(DataFileWarriorData, soldier).GetInt("INT_AtkType") == kind[0];
  };
  const auto found = std::ranges::find_if(soldiers, matches);
  soldierRow = found == soldiers.end() ? -1 : static_cast<int>(found - soldiers.begin());
  if (soldierRow < 0) return Fail("The player has no soldiers of the type that a guide points at");
  list.scrollToShow(list.getItem(soldierRow));
  return true;
}

// Sliders don't report taps. So this puts a button on the slider, which moves it to the maximum.
bool Guide_SpecialProcessFunc_FocusArcherInSoldierSend(const GuideParameters&) {
  const Node row = soldierRow < 0 ? Node() : TroopList().getItem(soldierRow);
  const Node slider = UI_Find(row, kSlider);
  if (!slider) return Fail("The row of soldiers that a guide points at has no slider");
  Button target(row.getChildByTag(kTapTarget));
  if (!target) {
    target = Button::create();
    target.setContentSize(60, 60);
    target.setAnchorPoint(0.5, 0.5);
    row.addChild(target, 99, kTapTarget);
    target.setPosition(slider.getPositionX() + slider.getContentSize().width / 2, slider.getPositionY());
    target.addTouchEventListener([](const Node& touched) { ChooseMost(touched.getParent()); });
  }
  return Cinematic_Guide_PointAt(target);
}

bool GuideSpecialFunction_FocusTowerTitanMarchLine(const GuideParameters&) {
  constexpr int kMarches = 108, kDetail = 145;
  return PointInList({"UI/Tower_Enemy", {kMarches}}, kDetail,
                     [](const Node& row) { return row.getIntUserData() == g_Tower_Enemy_TitanAwark; });
}

// ---- Buttons in a building's menu. They move when the building has reached its top level.

namespace {
struct MenuFunction {
  int building, button, buttonAtTop;
};
constexpr MenuFunction kTitans{MainCity_Type_Library, 305, 311}, kWatch{MainCity_Type_Tower, 311, 310},
    kSanctuary{MainCity_Type_Hospital, 305, 311};

GuideControl ButtonOf(const MenuFunction& function) {
  constexpr int kMenuRing = 64, kTopLevel = 21;
  return {.path = {kMenuRing, GetBuildLevel(function.building) < kTopLevel ? function.button : function.buttonAtTop}};
}
bool PointAt(const MenuFunction& function) {
  return cinematic::FocusCityBuildingPageControl{function.building, ButtonOf(function)}.Run();
}
bool TakeTap(const MenuFunction& function) { return cinematic::WaitingCtrlTouchEnd{ButtonOf(function).tag()}.Run(); }
}  // namespace

bool GuideSpecialFunction_GuideScript_38_1(const GuideParameters&) { return PointAt(kTitans); }
bool GuideSpecialFunction_GuideScript_38_2(const GuideParameters&) { return TakeTap(kTitans); }
bool GuideSpecialFunction_GuideScript_38_3(const GuideParameters&) { return PointAt(kWatch); }
bool GuideSpecialFunction_GuideScript_38_4(const GuideParameters&) { return TakeTap(kWatch); }
bool Guide_SpecialProcessFunc_VahallaFocus(const GuideParameters&) { return PointAt(kSanctuary); }
bool Guide_SpecialProcessFunc_VahallaUnlockFocus(const GuideParameters&) { return TakeTap(kSanctuary); }
