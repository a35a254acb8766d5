/*
 * Fills a page view with banners and keeps a row of dots below in step with it. UI_ShowBanners
 * clears the old banners and dots first, so it can be called again for the same page.
 */
#include "UISystem/Banners.h"

#include "host/OldSprite.h"

void UI_ShowBanners(const Node& page, const std::vector<Layout>& banners) {
  const PageView view = UI_GetPageView(page, "Packs");
  const Node dots = UI_GetNode(page, "Dots"), dot = UI_GetNode(page, "Dot");
  view.removeAllChildren();
  dots.removeAllChildren();
  const double width = dot.getContentSize().width;
  for (const Layout& banner : banners) {
    view.addPage(banner);
    const Node copy = UI_GetCloneLayout(dot);
    // The number of dots added so far gives the place: with a width of 20, the dots stand at 0, 20
    // and 40.
    copy.setPositionX(dots.getChildrenCount() * width);
    dots.addChild(copy);
  }
  // Centers the row on the view: 3 dots of 20 in a view of 300 start 120 from its left edge.
  dots.setPositionX(view.getPositionX() + (view.getContentSize().width - static_cast<double>(banners.size()) * width) / 2);
  const auto lightDot = [dots](const PageView& turned) {
    int place = 0;
    for (const Node& copy : dots.getChildren()) copy.setOpacity(place++ == turned.getCurPageIndex() ? 255 : 100);
  };
  view.addEventListener(lightDot);
  view.startAutoScroll(2);
  // Lights the first dot without waiting for a page turn.
  lightDot(view);
}

void UI_ShowBannerFigure(const Node& place, const std::string& sprite, int pool) {
  constexpr int kFigure = 993;
  zgame::COldSpriteInstance figure = zgame::COldSpriteInstance::create(sprite, pool);
  const double width = figure.GetFirstFrameSize("banner").width;
  // Without a known frame width there is nothing to divide by, and the figure keeps its own scale.
  if (width > 0) figure.setScale(place.getContentSize().width / width);
  place.addChild(figure, 0, kFigure);
  figure.Play("banner", true);
}
