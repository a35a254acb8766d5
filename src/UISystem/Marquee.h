#pragma once
#include <string>

// Notices to the whole server run over the city and the world map, one after the other. Elsewhere they wait.

constexpr int LED_STYLE_FLOWER = 1;  // stands still among roses
void RunHorseLigth_Add(std::string text, int style = 0);
void RunHorseLigth_Update();  // once a second: shows the next one when it may

struct MarqueeNotice {
  std::string info;
  int Style = 0;
};
void RunHorseLigth_Show(const MarqueeNotice& notice);        // at once
void RunHorseLigth_ShowArabic(const MarqueeNotice& notice);  // the same from left to right, without flowers
