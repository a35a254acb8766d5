#pragma once
#include <cstdint>
#include <string_view>

#include "core/Numbered.h"

// The names and pictures of resources (RES_...). Larger amounts have a higher grade, from 1 to 6, and some resources then
// show a bigger pile.
std::string_view CommUIFunc_GetNameByResType(int resourceType);  // a text key
std::string_view CommUIFunc_GetSmallIconByResType(int resourceType);
std::string_view CommUIFunc_GetMineIconByResType(int resourceType);
std::string_view CommUIFunc_GetBigIconByResType(int resourceType, int64_t amount = 0);
int CommUIFunc_GetResGradeByAmount(int resourceType, int64_t amount);

// For the four resources that the city produces: the caption of their row in the list of event buildings, and the column
// with their amounts in the table of diamond prices.
inline constexpr Numbered<std::string_view, 5> g_ResBuildingGoText{
    {"LC_EVENT_Go_now_1", "LC_EVENT_Go_now_2", "", "LC_EVENT_Go_now_3", "LC_EVENT_Go_now_4"}};
inline constexpr Numbered<std::string_view, 5> g_resCostNameTable{{"INT_Food", "INT_Wood", "", "INT_Iron", "INT_Coin"}};
