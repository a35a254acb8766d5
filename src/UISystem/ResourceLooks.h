#pragma once
#include <cstdint>
#include <string_view>

// How a resource (RES_...) looks. Larger amounts have a higher grade, 1 to 6, and show a bigger pile.
std::string_view CommUIFunc_GetSmallIconByResType(int resourceType);
std::string_view CommUIFunc_GetBigIconByResType(int resourceType, int64_t amount = 0);
int CommUIFunc_GetResGradeByAmount(int resourceType, int64_t amount);
