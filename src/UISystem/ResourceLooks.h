#pragma once
#include <string_view>

std::string_view CommUIFunc_GetSmallIconByResType(int resourceType);
