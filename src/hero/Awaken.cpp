/*
 * Shows a hero's awakening level, its bonuses and the pieces needed for the next level, and
 * requests the upgrade. Hero_Awaken_Open stores the hero in heroID, which the other functions of
 * the page rely on. Hero_Awaken_RefreshPage paints everything from the current data and runs again
 * whenever heroes or items change. While the effect of a new level plays, it holds back, and it is
 * passed to UI_ShowRise to run afterwards.
 */
#include "hero/Awaken.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/Materials.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "hero/Growth.h"
#include "hero/HeroCard.h"
#include "hero/HeroDetail.h"
#include "protobuf/hero.pb.h"

using protocol::BaseHero;
using zgame::DataRow;

bool g_hero_Awaken = false;

namespace {
constexpr char kPage[] = "UI/Hero_Awaken_Pop", kBuffs[] = "UI/Hero_Awaken_Buff";
constexpr int kBuffsOfHero = 2;
constexpr Color kGrown{41, 159, 65}, kFirst{61, 47, 36};

int heroID = 0;

// Awakening continues the scale of quality. If the highest normal quality were 5, a hero of
// quality 7 would be at level 2; 0 means not yet awakened.
int LevelOf(const BaseHero& hero) { return hero.quality() - Hero_Hall_GetMaxHeroQuality(); }

std::string NameOf(const AwakenBuff& buff) {
  return GetGameTextChar(GetGameData(DataFileCityAttributes, buff.buffId).GetChar("Desc"));
}
// The bonus is in hundredths of a percent, so 1250 stands for 12.5 percent.
std::string ValueOf(const AwakenBuff& buff) { return "+" + ToText(buff.buff / 100.0) + "%"; }

// Shows the bonuses of the next awakening level beside the current ones. At the highest level, there are only current ones.
void ShowBuffs(const Page& page, const BaseHero& hero, bool highest) {
  const bool first = LevelOf(hero) == 0;
  // A hero that hasn't awakened has no current bonuses. At the highest level the current ones also
  // fill the list for the next level, so the column "Next" then shows what the hero already has.
  const std::vector<AwakenBuff> now = first ? std::vector<AwakenBuff>()
                                            : Hero_Hall_GetAwakenBuff(heroID, hero.quality(), true),
                                next = highest ? now : Hero_Hall_GetAwakenBuff(heroID, hero.quality() + 1, !first);
  for (int i = 1; i <= kBuffsOfHero; ++i) {
    const Node row = UI_GetNode(page, "Buff" + std::to_string(i));
    // The current value and the arrow need something on both sides: they are hidden at the highest
    // level and for a bonus that only the next level brings.
    const bool both = !highest && i <= static_cast<int>(now.size());
    row.setVisible(i <= static_cast<int>(next.size()));
    Write(row, "Name", NameOf(At(next, i)));
    Write(row, "Next", ValueOf(At(next, i)));
    UI_GetText(row, "Next").setTextColor(first ? kFirst : kGrown);
    Write(row, "Now", ValueOf(At(now, i)));
    Show(row, "Now", both);
    Show(row, "Arrow", both);
  }
}

void ShowPieces(const Page& page, const BaseHero& hero, bool highest) {
  const DataRow row = GetGameData(DataFileHeroBase, heroID);
  // At the highest level nothing more is needed, and no price is looked up for a quality beyond
  // it.
  const int piece = row.GetInt("PiecesID"), needed = highest ? 0 : Hero_Hall_GetNeedPiecesNum(heroID, hero.quality() + 1);
  const Node panel = UI_GetNode(page, "Materials"), slot = UI_GetNode(panel, "Material1");
  UI_ShowMaterials(panel, {{.price = {piece, needed}, .source = [=] { Hero_Detail_EventOpenPieceDungeon(piece, needed); }}});
  Util_SetIconInWidget(UI_GetNode(slot, "Icon"), row.GetChar("Head_Icon"), hero.quality());
  // Must come after UI_ShowMaterials, whose count would compare with a need of 0. The number of
  // pieces held replaces it.
  if (highest) Write(slot, "Count", "x" + std::to_string(Hero_PiecesHeld(heroID)));
}

void Hero_Awaken_RefreshPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  const Held<BaseHero> hero = Hero_GetHeroByID(heroID);
  // A change of the hero's data can arrive while the rise is playing. Painting now would reveal
  // the new level too early.
  if (!page || !hero || UI_IsRising(page)) return;
  const int level = LevelOf(*hero);
  const bool highest = level >= Hero_Hall_GetMaxAwakenLevel();
  Say(page, "Name", GetGameData(DataFileHeroBase, heroID).GetChar("Name"));
  CommUIFunc_SetHeroBigCard(heroID, UI_GetNode(page, "Card"));
  Write(page, "Level", std::to_string(level));
  Say(page, "Raise", level == 0 ? "LC_HERO_Hero_Awaken_txt1" : "LC_HERO_Hero_Awaken_txt2");
  ShowBuffs(page, *hero, highest);
  ShowPieces(page, *hero, highest);
  const Growth growth = Hero_Hall_CheckHeroAwakenCanLvup(hero);
  Show(page, "Raise", growth.can);
  // The player sees the button, the reason why it is missing, or the note about the highest level.
  // The reason is left out at the highest level, where the note says enough.
  Show(page, "Why", !growth.can && !highest);
  Write(page, "Why", growth.why());
  Show(page, "Highest", highest);
  Show(page, "HighestText", highest);
}

// Doesn't touch the page; the new level appears once the hero's data has changed.
void Hero_Awaken_EventHeroLvup() { Request(UPGRADE_HERO_QUALITY_REQ, heroID, Hero_Grows(heroID)); }

// Opens a page with the total bonuses of each awakening level.
void Hero_Awaken_EventHeroRankInfo() {
  const Held<BaseHero> hero = Hero_GetHeroByID(heroID);
  if (!hero) return;
  const Page page = UI_OpenAnew(kBuffs, "LC_HERO_Hero_Awaken_txt3");
  const int last = Hero_Hall_GetMaxAwakenLevel();
  for (int level = 1; level <= last; ++level) {
    std::string text;
    for (const AwakenBuff& buff : Hero_Hall_GetAwakenBuff(heroID, Hero_Hall_GetMaxHeroQuality() + level, true))
      text += (text.empty() ? "" : "\n") + NameOf(buff) + ValueOf(buff);
    // A level without bonuses gets no row.
    if (text.empty()) continue;
    const Layout row = UI_AddRow(UI_GetListView(page, "Levels"), UI_GetNode(page, "Row"));
    // The titles run from txt4 for level 1 upwards, but the last level has txt12, whatever its
    // number is.
    Say(row, "Title", "LC_HERO_Hero_Awaken_txt" + std::to_string(level == last ? 12 : level + 3));
    Say(row, "Now", "LC_COMMON_Bond_Tip");
    // Marks the hero's present level. Before the first awakening no row is marked, as the rows
    // start at level 1.
    Show(row, "Now", level == LevelOf(*hero));
    Write(row, "Buffs", text);
  }
}
}  // namespace

void Hero_Awaken_Open(int hero) {
  if (!Hero_IsHasHero(hero)) return;
  // Must be set before the page is painted, because the refresh and the button handlers take the
  // hero from here and not from an argument.
  heroID = hero;
  const Page page = UI_OpenAnew(kPage);
  // Set after UI_OpenAnew: if that closes an earlier page, the listener of that page clears the
  // flag.
  g_hero_Awaken = true;
  UI_SetCloseListener(page, [] { g_hero_Awaken = false; });
  Say(page, "Highest", "LC_HERO_Hero_Awaken_txt11");
  Say(page, "HighestText", "LC_HERO_Evolution_Fulltext");
  Say(page, "Levels", "LC_HERO_Hero_Awaken_txt3");
  OnTouch(page, "Levels", Hero_Awaken_EventHeroRankInfo);
  OnTouch(page, "Raise", Hero_Awaken_EventHeroLvup);
  UI_HelpOnTouch(page, "Help", "LC_HERO_Hero_Awaken_N", "LC_HERO_Hero_Awaken_DS");
  Hero_Awaken_RefreshPage();
  Heroes_Changed.on(page, Hero_Awaken_RefreshPage);
  Items_Changed.on(page, Hero_Awaken_RefreshPage);
}
void Hero_Awaken_Close() { UI_ClosePageLayerByName(kPage); }

// The hero's data must already hold the new quality, because the level shown in the effect is
// computed from it.
void Hero_Awaken_PlayLvupEffect() {
  const Page page = UI_GetPageLayerByName(kPage);
  const Held<BaseHero> hero = Hero_GetHeroByID(heroID);
  if (!page || !hero) return;
  UI_PlayEffect(UI_GetNode(page, "Card"), "UI_captain_lvup.bin");
  Say(page, "RiseName", GetGameData(DataFileHeroBase, heroID).GetChar("Name"));
  Write(page, "RiseIcon", std::to_string(LevelOf(*hero)));
  // The refresh is passed along to catch up on what Hero_Awaken_RefreshPage skipped during the
  // rise.
  UI_ShowRise(page, UI_GetNode(page, "Level"), Hero_Awaken_RefreshPage);
}

MODULE(Features, Hero_Awaken) {
  g_hero_Awaken = false;
  heroID = 0;
}
