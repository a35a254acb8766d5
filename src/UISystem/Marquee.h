#pragma once
#include <string>

// Notices to all players. They appear one at a time, and only in the city and on the world map. Up to 20 can wait.

constexpr int LED_STYLE_FLOWER = 1;  // a notice that doesn't move, surrounded by roses
void RunHorseLigth_Add(std::string text, int style = 0);
void RunHorseLigth_Update();  // runs once a second: shows the next notice if no other one is visible

struct MarqueeNotice {
  std::string info;
  int Style = 0;
};
void RunHorseLigth_Show(const MarqueeNotice& notice);        // without waiting for other notices
void RunHorseLigth_ShowArabic(const MarqueeNotice& notice);  // moves from left to right, and never has roses
