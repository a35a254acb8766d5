#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Loading.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Numbered.h"
#include "hero/HallPage.h"
#include "hero/HeroHall.h"
#include "host/OldSprite.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"

// Above the heroes that the player doesn't own: the packs that bring one.

namespace {
constexpr int kPortrait = 993;

struct Badge {
  std::string_view control, text;
};
constexpr Numbered<Badge, 3> kBadges{{{"Badge1", "LC_IAP_advertising_package_icon1"},
                                      {"Badge1", "LC_IAP_advertising_package_icon2"},
                                      {"Badge2", "LC_IAP_advertising_package_icon3"}}};
constexpr Numbered<std::string_view, 3> kTips{
    {"LC_IAP_advertising_hero_text1", "LC_IAP_advertising_hero_text2", "LC_IAP_advertising_hero_text3"}};

bool BringsHero(const protocol::IAPPackageInfo& pack) {
  return (pack.type() == IAP_RECOMMEND || pack.type() == IAP_NEWPLAYER_PKG) && pack.heroid() > 0;
}

void ShowPortrait(const Node& place, const std::string& picture) {
  auto portrait =
      zgame::COldSpriteInstance::create(picture.substr(0, picture.rfind('.')) + ".bsprite", enOldSpritePoolHeroHalfPortrait);
  const double width = portrait.GetFirstFrameSize("banner").width;
  if (width > 0) portrait.setScale(place.getContentSize().width / width);
  place.addChild(portrait, 0, kPortrait);
  portrait.Play("banner", true);
}

Layout MakePage(const Node& view, const protocol::IAPPackageInfo& pack) {
  const Layout page = UI_GetCloneLayout(UI_GetNode(view, "Pack"));
  const zgame::DataRow hero = GetGameData(DataFileHeroBase, pack.heroid());
  if (!hero) return page;
  ShowPortrait(UI_GetNode(page, "Portrait"), hero.GetChar("Icon"));
  Say(page, "Name", hero.GetChar("Name"));
  Say(page, "Go", "LC_IAP_advertising_titan_GO");
  for (const char* badge : {"Badge1", "Badge2"}) Show(page, badge, false);
  if (const Badge badge = kBadges[pack.adpkgicon()]; !badge.text.empty()) {
    Show(page, badge.control);
    Say(page, badge.control, badge.text);
  }
  if (const std::string_view tip = kTips[pack.adherotext()]; !tip.empty()) Say(page, "Tip", tip);
  OnTouch(page, "Go", [kind = pack.kind()] { DiamondShop_GoTo(kind, "LC_OTHER_Bacchus_Festival_WP"); });
  return page;
}

void LightDot(const PageView& packs) {
  int place = 0;
  for (const Node& dot : UI_GetNode(HeroHall(), "Dots").getChildren())
    dot.setOpacity(place++ == packs.getCurPageIndex() ? 255 : 100);
}
}  // namespace

void Hero_Hall_RefreshHeroBanner() {
  const Page hall = HeroHall();
  if (!hall) return;
  const PageView packs = UI_GetPageView(hall, "Packs");
  const Node dots = UI_GetNode(hall, "Dots");
  packs.removeAllChildren();
  dots.removeAllChildren();
  for (const protocol::IAPPackageInfo& pack : g_IAPListInfo->list()) {
    if (!BringsHero(pack)) continue;
    packs.addPage(MakePage(hall, pack));
    const Node dot = UI_GetCloneLayout(UI_GetNode(hall, "Dot"));
    dot.setPositionX(dots.getChildrenCount() * dot.getContentSize().width);
    dots.addChild(dot);
  }
  const double width = dots.getChildrenCount() * UI_GetNode(hall, "Dot").getContentSize().width;
  dots.setPositionX(packs.getPositionX() + (packs.getContentSize().width - width) / 2);
  packs.addEventListener(LightDot);
  packs.startAutoScroll(2);
  LightDot(packs);
}
