#pragma once
#include <string>
#include <vector>

#include "UISystem/Widgets.h"

// Banners that turn by themselves: the page view "Packs" of a page, with a copy of its "Dot" in "Dots" for each.
void UI_ShowBanners(const Node& page, const std::vector<Layout>& banners);

// The figure that a banner moves, as wide as its place.
void UI_ShowBannerFigure(const Node& place, const std::string& sprite, int pool = 0);
