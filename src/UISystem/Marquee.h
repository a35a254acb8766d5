#pragma once
#include <string>

// Notices to all players, which cross the screen in the city and on the world map, one at a time. In other scenes they wait.

constexpr int LED_STYLE_FLOWER = 1;  // doesn't move, and is surrounded by roses
void RunHorseLigth_Add(std::string text, int style = 0);
void RunHorseLigth_Update();  // runs once a second: shows the next notice if no other one is visible

struct MarqueeNotice {
  std::string info;
  int Style = 0;
};
void RunHorseLigth_Show(const MarqueeNotice& notice);        // immediately
void RunHorseLigth_ShowArabic(const MarqueeNotice& notice);  // moves from left to right, and never has roses
