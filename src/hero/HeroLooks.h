#pragma once
#include <array>
#include <string>
#include <string_view>

#include "core/Numbered.h"
#include "host/Geometry.h"

// Icons, colors and names for heroes, the same on all pages.

inline constexpr int kHighestQuality = 6;  // the highest normal one; awakened heroes are above it, but use its skill values

// Colors by quality: the background of a hero's card, and the strip behind the name. For awakened heroes, the strip has its
// own picture instead of a color.
inline constexpr Numbered<zgame::Color, 13> g_Hero_Hall_tableBGColor{{{255, 255, 255},
                                                                      {155, 229, 157},
                                                                      {129, 168, 247},
                                                                      {179, 129, 247},
                                                                      {247, 204, 129},
                                                                      {247, 129, 129},
                                                                      {255, 93, 68},
                                                                      {255, 93, 68},
                                                                      {255, 93, 68},
                                                                      {255, 93, 68},
                                                                      {255, 93, 68},
                                                                      {255, 93, 68},
                                                                      {255, 93, 68}}};
inline constexpr Numbered<zgame::Color, 6> g_Hero_Hall_tableNameColor{
    {{255, 255, 255}, {129, 247, 143}, {98, 198, 255}, {205, 141, 255}, {255, 240, 141}, {255, 149, 141}}};
std::string_view Hero_Detail_GetQualityPartical(int quality);  // the effect behind a hero; "" for none

std::string_view Hero_Hall_GetHeroTypeIcon(int troopKind);  // an unknown kind has the icon of infantry

// Military ranks, from 0 to 11
std::string Hero_Detail_GetSLGRankIcon(int rank);
std::string Hero_Detail_GetSLGRankName(int rank);

int Hero_Detail_GetTrainOpenLv();                        // the hero level that training requires
int Hero_Detail_GetEquipIDByPos(int heroID, int place);  // the equipment for this slot, even while it is locked
