/*
 * Shows a hero's military rank, what the next rank brings and what it costs, and sends the request
 * to raise it. Hero_SLGLvup_Open notes the hero, fills the page and has it refreshed whenever
 * heroes or items change. Hero_SLGLvup_PlayLvupEffect animates the new rank; refreshes wait until
 * that is over. A second page lists the ranks.
 */
#include "hero/SLGLvup.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "UISystem/Effect.h"
#include "UISystem/Materials.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "hero/Growth.h"
#include "hero/HeroCard.h"
#include "hero/HeroDetail.h"
#include "hero/HeroLooks.h"
#include "outside/Material.h"
#include "protobuf/hero.pb.h"

using protocol::BaseHero;
using zgame::DataRow;

namespace {
constexpr char kPage[] = "UI/Hero_SLGLvup", kRanks[] = "UI/Hero_SLGLRankInfo";

// The hero of the page. Buttons and refreshes read it when they run, so it has to be set before
// the page is filled.
int heroID = 0;

// Returns the troops that a rank adds to a march, such as "+1,250".
std::string TroopsOf(const DataRow& rank) { return "+" + Whole(rank.GetInt("ArmyCnt")); }

void Hero_SLGLvup_EventHeroLvup() { Request(UPGRADE_HERO_RANK_LEVEL_REQ, heroID, Hero_Grows(heroID)); }

void Hero_SLGLvup_EventHeroRankInfo() {
  // The hero is looked up anew at the tap, and without it no list opens.
  const Held<BaseHero> hero = Hero_GetHeroByID(heroID);
  if (!hero) return;
  const Page page = UI_OpenAnew(kRanks, "LC_HERO_Hero_RankView_Title1");
  Say(page, "RankTitle", "LC_HERO_Hero_RankView_Title2");
  Say(page, "TroopsTitle", "LC_COMMON_March_Units_Additional");
  // Starts at rank 0 and includes the highest rank. Ranks without a row in the table are left out.
  for (int rank = 0; rank <= Hero_Hall_GetMaxSLGLevel(); ++rank) {
    const DataRow data = GetGameData(DataFileHeroAdvance, rank);
    if (!data) continue;
    const Layout row = UI_AddRow(UI_GetListView(page, "Ranks"), UI_GetNode(page, "Row"));
    UI_GetImageView(row, "Icon").loadTexture(Hero_Detail_GetSLGRankIcon(rank));
    Write(row, "Name", Hero_Detail_GetSLGRankName(rank));
    Write(row, "Troops", TroopsOf(data));
    // Marks the hero's present rank in the list.
    Show(row, "Mark", rank == hero->advlevel());
  }
}

void Hero_SLGLvup_EventMaterialCompose(int itemID) { ItemCompose_OpenItemCompose(itemID); }

// Collects what the next rank needs. Both tables are read at the present rank: DataFileHeroRank
// for the items, DataFileHeroAdvance for the bath house.
std::vector<Material> MaterialsOf(const BaseHero& hero) {
  std::vector<Material> materials;
  for (const ItemCount& cost : GetItemList(GetGameData(DataFileHeroRank, hero.advlevel()).GetChar("Cost"))) {
    const ItemComposeWays composing = ItemCompose_IsItemCanComposeOrDecompose(cost.id);
    // The tap handler keeps its own copy of the ID, because `cost` is gone by the time the player
    // taps. Items that can be composed or decomposed are marked.
    materials.push_back({.price = cost,
                         .source = [id = cost.id] { Hero_SLGLvup_EventMaterialCompose(id); },
                         .marked = composing.compose || composing.decompose});
  }
  const int bathHouse = GetBuildLevel(MainCity_Type_BathHouse);
  // With a minimum of 5, a bath house of level 4 is added as an entry without a price, and one of
  // level 5 isn't. Level 0 adds no entry either.
  if (bathHouse > 0 && bathHouse < GetGameData(DataFileHeroAdvance, hero.advlevel()).GetInt("MinBathhouseLv"))
    materials.push_back({.price = {}, .source = Hero_Detail_EventOpenBatchLvup, .building = "icon_Build_BathHouse.png"});
  return materials;
}

// Does nothing while the rise is shown, or a change of heroes or items would redraw the page in
// the middle of it. The rise gets this function as its last argument, so the page catches up
// afterwards.
void Hero_SLGLvup_RefreshPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  const Held<BaseHero> hero = Hero_GetHeroByID(heroID);
  const DataRow rank = GetGameData(DataFileHeroAdvance, hero->advlevel());
  if (!page || !hero || !rank || UI_IsRising(page)) return;
  Write(page, "Rank", Hero_Detail_GetSLGRankName(hero->advlevel()));
  UI_GetImageView(page, "RankIcon").loadTexture(Hero_Detail_GetSLGRankIcon(hero->advlevel()));
  CommUIFunc_SetHeroBigCard(heroID, UI_GetNode(page, "Card"));

  const bool highest = hero->advlevel() >= Hero_Hall_GetMaxSLGLevel();
  const Growth growth = Hero_Hall_CheckHeroSLGCanLvup(hero);
  Write(page, "Troops", TroopsOf(rank));
  // The highest rank has no next one, so the loop below hides this text there.
  Write(page, "NextTroops", TroopsOf(GetGameData(DataFileHeroAdvance, hero->advlevel() + 1)));
  for (const char* next : {"Arrow", "NextTroops", "Materials"}) Show(page, next, !highest);
  Show(page, "Highest", highest);
  if (!highest) UI_ShowMaterials(UI_GetNode(page, "Materials"), MaterialsOf(*hero));
  Show(page, "Raise", growth.can);
  // Below the highest rank, either the button or the reason is visible. At the highest rank,
  // "Highest" already says why.
  Show(page, "Why", !growth.can && !highest);
  Write(page, "Why", growth.why());
}
}  // namespace

void Hero_SLGLvup_Open(int hero) {
  // For a hero that the player doesn't own, the page that may be open keeps its hero.
  if (!Hero_IsHasHero(hero)) return;
  heroID = hero;
  const Page page = UI_OpenAnew(kPage);
  Say(page, "TroopsTitle", "LC_COMMON_March_Units_Additional");
  Say(page, "Highest", "LC_ALLIANCE_guild_boss_level_max");
  Say(page, "Raise", "LC_HERO_UpgradeLevel");
  Say(page, "Ranks", "LC_HERO_Hero_RankView_Title1");
  OnTouch(page, "Raise", Hero_SLGLvup_EventHeroLvup);
  OnTouch(page, "Ranks", Hero_SLGLvup_EventHeroRankInfo);
  // The listeners react only to later changes, so the first filling needs its own call.
  Hero_SLGLvup_RefreshPage();
  Heroes_Changed.on(page, Hero_SLGLvup_RefreshPage);
  Items_Changed.on(page, Hero_SLGLvup_RefreshPage);
}
void Hero_SLGLvup_Close() { UI_ClosePageLayerByName(kPage); }

// Takes the name and icon from the hero's record, so the record must already hold the new rank
// when this is called. Without the page, nothing is played.
void Hero_SLGLvup_PlayLvupEffect() {
  const Page page = UI_GetPageLayerByName(kPage);
  const Held<BaseHero> hero = Hero_GetHeroByID(heroID);
  if (!page || !hero) return;
  UI_PlayEffect(UI_GetNode(page, "Card"), "UI_captain_lvup.bin");
  Write(page, "RiseName", Hero_Detail_GetSLGRankName(hero->advlevel()));
  UI_GetImageView(page, "RiseIcon").loadTexture(Hero_Detail_GetSLGRankIcon(hero->advlevel()));
  UI_ShowRise(page, UI_GetNode(page, "RankIcon"), Hero_SLGLvup_RefreshPage);
}

// Forgets the hero of the last page.
MODULE(Features, Hero_SLGLvup) { heroID = 0; }
