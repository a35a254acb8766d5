/*
 * Decides where red dots appear by asking the rules for upgrades, and passes the result to the
 * buttons. The checks build on each other: a hero has a dot if one of its three tabs has one, and
 * the buttons have one if any hero does or a hero can be composed. Changes to heroes or items
 * start the callback, which computes the answer once for both places.
 */
#include "hero/RedPoints.h"

#include "Enum/GameState.h"
#include "UISystem/Changed.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Module.h"
#include "generalbattle/ChapterPage.h"
#include "hero/Growth.h"
#include "hero/HeroList.h"
#include "host/GameLogic.h"
#include "outside/MainMenuBar.h"
#include "protobuf/hero.pb.h"

bool Hero_Hall_IsOneHeroTabShowRedPoint(const HeroRecord& hero, int tab) {
  switch (tab) {
    case 1:
      return std::ranges::any_of(hero->equips(),
                                 [&](const auto& equip) { return Hero_Hall_CheckEquipCanLvup(hero, equip).can; }) ||
             Hero_Hall_CheckHeroCanLvup(hero).can;
    case 2:
      return std::ranges::any_of(hero->skills(),
                                 [&](const auto& skill) { return Hero_Hall_CheckHeroSkillCanLvup(hero, skill).can; });
    case 3:
      return Hero_Hall_CheckHeroCanAdvance(hero).can || Hero_Hall_CheckHeroSLGCanLvup(hero).can ||
             Hero_Hall_CheckHeroAwakenCanLvup(hero).can;
  }
  // Any other tab number has no dot.
  return false;
}
bool Hero_Hall_IsOneHeroShowRedPoint(const HeroRecord& hero) {
  return Hero_Hall_IsOneHeroTabShowRedPoint(hero, 1) || Hero_Hall_IsOneHeroTabShowRedPoint(hero, 2) ||
         Hero_Hall_IsOneHeroTabShowRedPoint(hero, 3);
}
// Composing is checked last, and only if no hero in the list has a dot.
bool Hero_Hall_IsAllHerosShowRedPoint() {
  return std::ranges::any_of(g_heroList, [](const auto& hero) { return Hero_Hall_IsOneHeroShowRedPoint(hero); }) ||
         Hero_Hall_CheckHeroCanCompose();
}

void Hero_Hall_RedPointUpdateCallback() {
  const int state = GetGameLogicManager().GetCurrentStateType();
  // In other game states, the buttons keep their dots as they are.
  if (state != enGameState_MainCity && state != enGameState_WildMap) return;
  const bool shown = Hero_Hall_IsAllHerosShowRedPoint();
  MainMenuBar_RefreshHeroBtnRedPoint(shown);
  generalbattle_DungeonPageRefreshGeneralRedPoint(UI_GetPageLayerByName(kChapterPage), shown);
}

MODULE(Features, HeroRedPoints) {
  Heroes_Changed.always(Hero_Hall_RedPointUpdateCallback);
  Items_Changed.always(Hero_Hall_RedPointUpdateCallback);
}
