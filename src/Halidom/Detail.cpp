/*
 * Runs the page of one treasure. The state holds a list of treasure IDs, a position in it, the
 * view type and the chosen tab; the treasure itself is looked up by ID on each use. Callers set
 * the list and the position before HalidomDetail_OpenPage, which connects the buttons and draws
 * the page. Arrows and tabs change the state and then refresh, while change events just refresh,
 * so what is drawn follows from the state and the current data.
 */
#include "Halidom/Detail.h"

#include "Halidom/Bag.h"
#include "Halidom/CollectionPage.h"
#include "Halidom/Collections.h"
#include "Halidom/DetailTabs.h"
#include "Halidom/Growth.h"
#include "Halidom/Lists.h"
#include "UISystem/Effect.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "host/Actions.h"

namespace {
struct State {
  std::vector<int> m_CurrViewHalidomList;
  int m_CurrViewIndex = 0, m_ViewType = ENUM_HALIDOM_OWN;
  int m_CurrSubType = ENUM_HALIDOM_LEVEL_UP;
} state;

Page Opened() { return UI_GetPageLayerByName(kHalidomDetail); }

// If the treasure isn't owned or can't awaken yet, the player gets a tip and the old tab stays
// chosen.
void ChooseTab(int tab) {
  const Treasure treasure = HalidomDetail_Shown();
  if (!treasure.own) return Tip("LC_HERO_Hero_Star_Unvailable_Tip");
  if (tab == ENUM_HALIDOM_GEAR && !Treasure_CanAwaken(treasure)) return Tip("LC_TREASURE_T_Treasure_tip8");
  state.m_CurrSubType = tab;
  HalidomDetail_RefreshSubTab();
}

void OpenCollection() {
  const zgame::DataRow collection = Halidom_GetGroupByHalidomID(HalidomDetail_Shown().id);
  if (!collection) return Tip("LC_TREASURE_T_Treasure_tip2");
  Halidom_OpenGrounpPop(collection.GetInt("ID"));
}

// Relies on HalidomDetail_RefreshPage, which hides the arrow that would lead past an end of the
// list.
void ShowTreasureAt(int index) {
  state.m_CurrViewIndex = index;
  HalidomDetail_RefreshPage();
}

void ShowStars(const Page& page, int star) {
  // Stars above kStars are blessings and reuse the same row of pictures. With kStars at 5, star 7
  // lights the first two in red, because 7 reaches 1 + 5 and 2 + 5 but not 3 + 5.
  const bool blessed = star > kStars;
  for (int i = 1; i <= kStars; ++i) {
    const Node back = UI_GetNode(page, "Back" + std::to_string(i)), light = UI_GetNode(page, "Star" + std::to_string(i));
    back.setVisible(!blessed || i <= kBlessings);
    light.setVisible(star >= (blessed ? i + kStars : i));
    ImageView(light).loadTexture(blessed ? "ui_icon_RedStar_light.png" : "ui_icon_Skin_star_light.png");
  }
}

// Restarts the effect only if the page shows another treasure.
void PlayEffects(const Page& page, const Treasure& treasure) {
  const Node glow = UI_GetNode(page, "Glow");
  // The node remembers the treasure whose effect it plays, so a refresh after a new level or star
  // leaves the running effect alone.
  if (glow.getIntUserData() == treasure.id) return;
  glow.setIntUserData(treasure.id);
  glow.removeAllChildren();
  const Numbered<const char*, 5> glows{
      {"", "", "Item_Quality_Blue.bin", "Item_Quality_Purple.bin", "Item_Quality_Yellow.bin"}};
  // The table counts from 1, so quality 3 is blue and 5 is yellow. A quality without an entry
  // gives null, and the next line then takes the red effect.
  const char* const file = glows[treasure.quality()];
  UI_LastingEffect(glow, file ? file : "Item_Quality_Red.bin");
}
}  // namespace

void HalidomDetail_SetViewList(const std::vector<int>& treasures) { state.m_CurrViewHalidomList = treasures; }
void HalidomDetail_SetViewIndex(int index) { state.m_CurrViewIndex = index; }
void HalidomDetail_SetViewType(int type) { state.m_ViewType = type; }
int HalidomDetail_Tab() { return state.m_CurrSubType; }
void HalidomDetail_SetTab(int tab) { state.m_CurrSubType = tab; }

Treasure HalidomDetail_Shown() { return Treasure_Get(At(state.m_CurrViewHalidomList, state.m_CurrViewIndex)); }
int HalidomDetail_GetViewDataById(int id) {
  const auto place = std::ranges::find(state.m_CurrViewHalidomList, id);
  return place == state.m_CurrViewHalidomList.end() ? 0 : static_cast<int>(place - state.m_CurrViewHalidomList.begin()) + 1;
}

void HalidomDetail_ResetViewList(const Treasure& treasure) {
  // Must be read before the list is replaced, because HalidomDetail_Shown applies the old position
  // to the old list.
  const int shown = treasure.star == 0 ? treasure.id : HalidomDetail_Shown().id;
  state.m_CurrViewHalidomList = Halidom_GetOwnList();
  state.m_ViewType = ENUM_HALIDOM_OWN;
  state.m_CurrViewIndex = HalidomDetail_GetViewDataById(shown);
}

// Goes through the current list in its order and stops at the first match, so an owned treasure
// outside that list isn't found. The result can go straight to HalidomDetail_SetViewIndex.
int Halidom_GetCheckHalidomId(int quality) {
  for (const int id : state.m_CurrViewHalidomList) {
    const Treasure treasure = Treasure_Get(id);
    if (treasure.own && treasure.quality() == quality && treasure.star >= kStars && treasure.level == kAwakensAtLevel &&
        Util_GetItemCount(treasure.row.GetInt("PiecesID")) > 0)
      return HalidomDetail_GetViewDataById(id);
  }
  return 0;
}

std::optional<Color> Halidom_GetNameBGColorByQuality(int quality) {
  constexpr Color kBlue{0x62, 0xC6, 0xFF}, kPurple{0xCD, 0x8D, 0xFF}, kGold{0xFF, 0xF0, 0x8D}, kRed{0xFE, 0x5C, 0x5C};
  // Outside 3 to 7 there is no color, and the page falls back to a default Color. Inside, the
  // table counts from 1, so quality 6 gives kRed.
  if (quality < 3 || quality > 7) return {};
  return Numbered<Color, 7>{{{}, {}, kBlue, kPurple, kGold, kRed, kGold}}[quality];
}

void HalidomDetail_OpenPage() {
  const Treasure treasure = HalidomDetail_Shown();
  if (!treasure) return;
  Halidom_GetViewDataNew(treasure.id);
  const Page page = UI_OpenPage(kHalidomDetail);
  zgame::PlayTimeline(page, true);
  Say(page, "BuffTitle", "LC_TREASURE_T_Treasure_buff");
  Say(page, "Collection", "LC_TREASURE_T_Treasure_group");
  OnTouch(page, "Collection", OpenCollection);
  OnTouch(page, "Preview", [] { Halidom_BagOpenMaxInfo(HalidomDetail_Shown().id); });
  // The handlers read the index when touched, not when the page opens, so repeated touches move on
  // from the current place.
  OnTouch(page, "Left", [] { ShowTreasureAt(state.m_CurrViewIndex - 1); });
  OnTouch(page, "Right", [] { ShowTreasureAt(state.m_CurrViewIndex + 1); });
  OnTouch(page, "Favourite", HalidomDetail_Collect);
  const char* const tabs[] = {"LC_COMMON_Upgrade", "LC_TREASURE_T_Treasure_starup", "LC_TREASURE_T_Treasure_awaken"};
  for (int tab = ENUM_HALIDOM_LEVEL_UP; tab <= ENUM_HALIDOM_GEAR; ++tab) {
    // The tabs are numbered from 1, but the array starts at 0.
    Say(page, "Tab" + std::to_string(tab), tabs[tab - 1]);
    OnTouch(page, "Tab" + std::to_string(tab), [=] { ChooseTab(tab); });
  }
  HalidomDetail_RefreshPage();
  Treasures_Changed.on(page, HalidomDetail_RefreshPage);
  // Item counts affect the tab but not the rest of the page, so a smaller refresh is enough here.
  Items_Changed.on(page, HalidomDetail_RefreshSubTab);
}

void HalidomDetail_RefreshPage() {
  const Page page = Opened();
  const Treasure treasure = HalidomDetail_Shown();
  if (!page || !treasure) return;
  // An arrow can lead from an awakened treasure to one that can't awaken while the blessing tab is
  // still chosen, so the star tab is the fallback. For a treasure that isn't owned,
  // HalidomDetail_RefreshSubTab then keeps the contents of the tab hidden.
  if (!treasure.own || (state.m_CurrSubType == ENUM_HALIDOM_GEAR && !Treasure_CanAwaken(treasure)))
    state.m_CurrSubType = ENUM_HALIDOM_STAR_UP;

  const bool browses = state.m_ViewType == ENUM_HALIDOM_OWN;
  Show(page, "Left", browses && state.m_CurrViewIndex > 1);
  // The index counts from 1, so the last treasure has the index size().
  Show(page, "Right", browses && state.m_CurrViewIndex < static_cast<int>(state.m_CurrViewHalidomList.size()));
  Write(page, "Name", LevelText(treasure.level) + " " + GetGameTextChar(treasure.row.GetChar("Name")));
  UI_GetNode(page, "NameBack").setColor(Halidom_GetNameBGColorByQuality(treasure.quality()).value_or(Color()));
  ShowStars(page, treasure.star);
  UI_GetImageView(page, "Icon").loadTexture(treasure.row.GetChar("Icon"));
  Say(page, "Description", "LC_TREASURE_T_Treasure_" + std::to_string(treasure.id) + "_D");
  UI_GetNode(page, "Favourite").setIntUserData(treasure.id);
  Show(page, "Liked", treasure.favourite);
  Show(page, "NotLiked", !treasure.favourite);
  PlayEffects(page, treasure);
  HalidomDetail_RefreshSubTab();
}

MODULE(Features, HalidomDetail) { state = {}; }
