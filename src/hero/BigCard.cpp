/*
 * Fills a page with a hero's name, type, portrait and a border coloured by quality, either from a
 * given record or by looking up one of the player's heroes.
 */
#include "hero/BigCard.h"

#include "Enum/DataFile.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "hero/EmployShow.h"
#include "hero/HeroCard.h"
#include "hero/HeroLooks.h"
#include "protobuf/hero.pb.h"

void Hero_ShowBigCard(const protocol::BaseHero& hero) {
  const zgame::DataRow row = GetGameData(DataFileHeroBase, hero.id());
  // Without base data, no page is opened at all.
  if (!row) return;
  const Page page = UI_OpenPage("UI/Hero_BigCard");
  Say(page, "Name", row.GetChar("Name"));
  UI_GetImageView(page, "Type").loadTexture(Hero_Hall_GetHeroTypeIcon(row.GetInt("Type")));
  UI_GetNode(page, "Border").setColor(Hero_Employ_Show_GetBorderColor(hero.quality()));
  CommUIFunc_SetHeroBigCard(hero.id(), UI_GetNode(page, "Portrait"));
}

void Hero_Detail_ShowBigCard(int heroID) {
  if (const Held<protocol::BaseHero> hero = Hero_GetHeroByID(heroID)) Hero_ShowBigCard(*hero);
}
