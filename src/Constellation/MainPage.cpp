/*
 * Shows what the current hero wears: the slots, the active sets and the summed bonuses.
 * Constellation_OpenMainPage sets up the fixed texts and buttons once, while
 * Constellation_RefreshMainPage draws what depends on the hero and runs again at each
 * Stars_Changed. No data is kept here, so a refresh reads the hero and the equipped constellations
 * anew. Constellation_ShowWorn and Constellation_ShowSetDetail work only with the nodes and sets
 * passed to them or equipped, so other pages can use them too.
 */
#include "Constellation/MainPage.h"

#include "Constellation/BagPage.h"
#include "Constellation/Buffs.h"
#include "Constellation/ItemInfo.h"
#include "Constellation/Resonance.h"
#include "Constellation/StarBag.h"
#include "Constellation/Stars.h"
#include "Enum/Page.h"
#include "UISystem/Attribute.h"
#include "UISystem/Description.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/UI.h"
#include "core/Numbered.h"
#include "hero/HeroCell.h"
#include "hero/HeroHall.h"
#include "hero/HeroList.h"
#include "host/Actions.h"
#include "protobuf/gear3.pb.h"
#include "protobuf/hero.pb.h"

namespace {
// Six slots and at least two pieces for each active set allow at most 6 / 2 = 3 sets.
constexpr int kPlaces = 6, kSets = 3;
constexpr int kNoFourPieces = -1;

bool HasFour(const ActiveSet& set) { return set.setData.GetInt("Set4Effect") != kNoFourPieces; }

void ShowArrow(const Page& page, const char* arrow, bool forward) {
  // 0 means that there is no hero to go to in this direction. The handler below keeps the hero
  // found now, so the arrows must be set again after a change of hero, which the refresh does.
  const int hero = Hero_Hall_FindNextHeroID(Constellation_GetCurrHeroID(), forward);
  Show(page, arrow, hero != 0);
  OnTouch(page, arrow, [=] { Constellation_RequestEquipsInfo(hero); });
}

void ShowSets(const Page& page) {
  constexpr Color kMissing{140, 131, 124}, kActive{61, 47, 36};
  const std::vector<ActiveSet> sets = Constellation_GetActiveSetList();
  Show(page, "NoSet", sets.empty());
  for (int i = 1; i <= kSets; ++i) {
    const Node panel = UI_GetNode(page, "Set" + std::to_string(i));
    // Counts from 1. Past the end of the list it gives a set with a cnt of 0, which hides the
    // panel.
    const ActiveSet& set = At(sets, i);
    panel.setVisible(set.cnt > 0);
    Say(panel, "SetName", set.setData.GetChar("Name"));
    UI_GetImageView(panel, "SetIcon").loadTexture(set.setData.GetChar("Icon"));
    Say(panel, "Two", "LC_HERO_Hero_Star_Set_title", {2});
    Say(panel, "Four", "LC_HERO_Hero_Star_Set_title", {4});
    Show(panel, "Four", HasFour(set));
    // With 2 or 3 pieces the bonus for four is still missing. The bonus for two needs no such
    // choice, since listed sets have at least 2 pieces.
    UI_GetText(panel, "Four").setTextColor(set.cnt < 4 ? kMissing : kActive);
    // The capture copies the set, because `sets` is gone by the time of the tap.
    OnTouch(panel, "SetDetail", [=](const Node& button) { Constellation_ShowSetDetail(button, set); });
  }
}

void ShowBuffs(const Page& page) {
  const StarBuffs buffs = Constellation_WornBuffs();
  const ListView list = UI_GetListView(page, "Buffs");
  list.removeAllItems();
  // Counts only the cells that are added, so an attribute without a name leaves no gap in the
  // numbering.
  size_t index = 0;
  for (const auto& [buff, amount] : buffs) {
    const AttributeText text = AttributeOf(buff, amount);
    if (text.name.empty()) continue;
    const Node cell = UI_AddCell(list, UI_GetNode(page, "BuffRow"), index++);
    Write(cell, "BuffName", text.name);
    Write(cell, "BuffValue", text.value);
  }
  Show(page, "NoBuff", buffs.empty());
}
}  // namespace

void Constellation_ShowWorn(const Node& page) {
  for (int place = 1; place <= kPlaces; ++place) {
    const Node slot = UI_GetNode(page, "Slot" + std::to_string(place));
    const protocol::StarEquip& star = Constellation_GetEquippedConsByPos(place);
    const Node icon = UI_GetNode(slot, "Icon");
    // The slot may have been drawn before with another constellation, so its old icon goes first.
    icon.removeAllChildren();
    icon.setVisible(star.uuid() != 0);
    if (star.uuid()) Util_SetConstellationIcon(icon, star);
    Show(slot, "Numeral", !star.uuid());
  }
}

void Constellation_OpenMainPage() {
  const Page page = UI_OpenFullPage(kStarMain, "LC_HERO_Hero_Star");
  UI_SetCloseListener(page, Constellation_ClearData);
  zgame::PlayTimeline(page, true);
  UI_HelpOnTouch(page, "Help", "LC_HERO_Hero_Star", "LC_HERO_Hero_Star_Help");
  Say(page, "Resonance", "LC_EVENT_star_bonus_effect");
  // Reads the hero at the time of the tap, as the current hero can change after this setup.
  OnTouch(page, "Resonance", [] { Constellation_AskResonance(Constellation_GetCurrHeroID()); });
  Say(page, "BySet", "LC_HERO_Hero_ViewSkill");
  OnTouch(page, "BySet", [] { Constellation_OpenBag(0); });
  for (int place = 1; place <= kPlaces; ++place)
    OnTouch(UI_GetNode(page, "Slot" + std::to_string(place)), "Open", [=] { Constellation_OpenBag(place); });
  Say(page, "SetsTitle", "LC_HERO_Hero_Star_Set");
  Say(page, "NoSet", "LC_HERO_Hero_Star_NoSet");
  Say(page, "BuffsTitle", "LC_MAP_resource_bonus_old_2");
  Say(page, "NoBuff", "LC_HERO_Hero_Star_No_Bonus");
  Constellation_RefreshMainPage();
  Stars_Changed.on(page, Constellation_RefreshMainPage);
  Outdated.on(page, Constellation_AskAgain);
}

void Constellation_RefreshMainPage() {
  const Page page = UI_GetPageLayerByName(kStarMain);
  const Held<protocol::BaseHero> hero = Hero_GetHeroByID(Constellation_GetCurrHeroID());
  // A refresh can be called while the page is closed, and the hero must be there before it is
  // dereferenced below.
  if (!page || !hero) return;
  UI_ShowHero(UI_GetNode(page, "Hero"), *hero);
  Constellation_ShowWorn(page);
  ShowArrow(page, "Left", false);
  ShowArrow(page, "Right", true);
  ShowSets(page);
  ShowBuffs(page);
}
void Constellation_RefreshMainPageViaACK() { Constellation_RefreshMainPage(); }

void Constellation_ShowSetDetail(const Node& node, const ActiveSet& set) {
  constexpr std::string_view kGreen = "//[{0, 254, 48}]", kGray = "//[{109, 99, 89}]";
  const std::string title = GetGameTextChar("LC_HERO_Hero_Star_Set_title");
  // With 3 pieces the bonus for two is green and the one for four gray; from 4 pieces on both are
  // green. With fewer than 2 only the gray one can remain.
  std::string text = set.cnt >= 2 ? Constellation_GetSetDetailStr(2, set.setData, title, kGreen) : "";
  const std::string four =
      HasFour(set) ? Constellation_GetSetDetailStr(4, set.setData, title, set.cnt >= 4 ? kGreen : kGray) : "";
  if (!text.empty() && !four.empty()) text += "\n";
  if (node && set.setData) Util_ShowItemInfoStr(node, text + four, GetGameTextChar(set.setData.GetChar("Name")));
}
