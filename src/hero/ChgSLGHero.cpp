/*
 * Lists the heroes of the army's formation, each with a button that puts the chosen hero in its
 * place. A tap sends the changed formation to the server and closes the page. As long as it is
 * open, the list is rebuilt whenever heroes change.
 */
#include "hero/ChgSLGHero.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "hero/HeroCell.h"
#include "hero/HeroFunctions.h"
#include "hero/HeroPower.h"
#include "protobuf/hero.pb.h"
#include "protobuf/herofight.pb.h"

static constexpr char kPage[] = "UI/Hero_ChgSLGHero";

// The request contains the whole formation, including heroes that the page doesn't list.
static void Hero_ChgSLGHero_Change(const std::vector<int>& formation, int place, int heroID) {
  protocol::MiscFuncHeroList request;
  request.set_func(HERO_SLG_FORMATION);
  for (const int hero : formation) request.add_herolist(hero);
  // The old heroes must be added first, since this overwrites an existing entry.
  request.set_herolist(place, heroID);
  Hero_AskForFunction(request);
  Hero_ChgSLGHero_Close();
}

static void Hero_ChgSLGHero_Refresh(int heroID) {
  const Page page = UI_GetPageLayerByName(kPage);
  ListView list = UI_GetListView(page, "Heroes");
  list.removeAllItems();
  const std::vector<int> formation = Hero_GetHeroIDsByFormationType(HERO_SLG_FORMATION);
  for (size_t place = 0; place < formation.size(); ++place) {
    const Held<protocol::BaseHero> hero = Hero_GetHeroByID(formation[place]);
    // Such a place gets no row but keeps its number. In a formation of 11, 0, 12, the second row
    // therefore changes place 2, counted from 0.
    if (!hero || !GetGameData(DataFileHeroBase, formation[place])) continue;
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    UI_ShowHero(row, *hero);
    Write(row, "Power", Whole(Hero_Hall_GetHeroPower(hero)));
    Say(row, "Change", "LC_COMMON_Replace");
    OnTouch(row, "Change", [=] { Hero_ChgSLGHero_Change(formation, static_cast<int>(place), heroID); });
  }
}

void Hero_ChgSLGHero_Open(int heroID) {
  if (!heroID) return;
  const Page page = UI_OpenPage(kPage, "LC_HERO_Hero_BattleTitle");
  Say(page, "Text", "LC_HERO_Hero_BattleDescription");
  Hero_ChgSLGHero_Refresh(heroID);
  Heroes_Changed.on(page, [=] { Hero_ChgSLGHero_Refresh(heroID); });
}
void Hero_ChgSLGHero_Close() { UI_ClosePageLayerByName(kPage); }
