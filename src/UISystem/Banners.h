#pragma once
#include <string>
#include <vector>

#include "UISystem/Widgets.h"

// Fills the page view "Packs" of a page with banners that change every 2 s, and adds a copy of "Dot" to "Dots" for each.
void UI_ShowBanners(const Node& page, const std::vector<Layout>& banners);

// Plays the animation "banner" of a sprite file in a control, scaled to the control's width.
void UI_ShowBannerFigure(const Node& place, const std::string& sprite, int pool = 0);
