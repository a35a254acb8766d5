/*
 * Turns the packs in the shop's list that bring a hero into banners for the hall.
 * Hero_Hall_RefreshHeroBanner filters the list, MakePage fills a copy of the hall's "Pack"
 * template for each match, and the finished copies are handed over together. Nothing is kept
 * between calls, so each refresh builds the banners anew.
 */
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Loading.h"
#include "UISystem/Banners.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Numbered.h"
#include "hero/HallPage.h"
#include "hero/HeroHall.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"

// The banners above the heroes that the player doesn't own. They advertise packs that contain a hero.

namespace {
struct Badge {
  std::string_view control, text;
};
// Indexed by the icon number of the pack. Two of the texts use the same badge control, so MakePage
// sets the text as well as the visibility.
constexpr Numbered<Badge, 3> kBadges{{{"Badge1", "LC_IAP_advertising_package_icon1"},
                                      {"Badge1", "LC_IAP_advertising_package_icon2"},
                                      {"Badge2", "LC_IAP_advertising_package_icon3"}}};
constexpr Numbered<std::string_view, 3> kTips{
    {"LC_IAP_advertising_hero_text1", "LC_IAP_advertising_hero_text2", "LC_IAP_advertising_hero_text3"}};

// Both conditions must hold: one of the two pack types and a hero ID above 0.
bool BringsHero(const protocol::IAPPackageInfo& pack) {
  return (pack.type() == IAP_RECOMMEND || pack.type() == IAP_NEWPLAYER_PKG) && pack.heroid() > 0;
}

Layout MakePage(const Node& view, const protocol::IAPPackageInfo& pack) {
  const Layout page = UI_GetCloneLayout(UI_GetNode(view, "Pack"));
  const zgame::DataRow hero = GetGameData(DataFileHeroBase, pack.heroid());
  // Without a row for the hero, the copy is returned as cloned, with no handler for its button.
  if (!hero) return page;
  const std::string& picture = hero.GetChar("Icon");
  // Swaps the file extension: "hero_3.png" becomes "hero_3.bsprite", the animated portrait.
  UI_ShowBannerFigure(UI_GetNode(page, "Portrait"), picture.substr(0, picture.rfind('.')) + ".bsprite",
                      enOldSpritePoolHeroHalfPortrait);
  Say(page, "Name", hero.GetChar("Name"));
  Say(page, "Go", "LC_IAP_advertising_titan_GO");
  // Both are hidden first, so at most the badge of this pack is visible. An icon number with an
  // empty text leaves none.
  for (const char* badge : {"Badge1", "Badge2"}) Show(page, badge, false);
  if (const Badge badge = kBadges[pack.adpkgicon()]; !badge.text.empty()) {
    Show(page, badge.control);
    Say(page, badge.control, badge.text);
  }
  if (const std::string_view tip = kTips[pack.adherotext()]; !tip.empty()) Say(page, "Tip", tip);
  // Copies the kind alone, because `pack` refers to an entry of the shop's list, which may have
  // changed by the time of the tap.
  OnTouch(page, "Go", [kind = pack.kind()] { DiamondShop_GoTo(kind, "LC_OTHER_Bacchus_Festival_WP"); });
  return page;
}
}  // namespace

void Hero_Hall_RefreshHeroBanner() {
  const Page hall = HeroHall();
  // The list can be refreshed while the hall is closed, and then there is nowhere to show banners.
  if (!hall) return;
  std::vector<Layout> banners;
  for (const protocol::IAPPackageInfo& pack : g_IAPListInfo->list())
    if (BringsHero(pack)) banners.push_back(MakePage(hall, pack));
  UI_ShowBanners(hall, banners);
}
