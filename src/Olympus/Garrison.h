#pragma once
#include <optional>

#include "ProgManager/Marches.h"

// The marches that garrison the royal city or a temple, from the list that was opened last.
std::optional<MarchTimes> Olympus_Garrison_GetMarchProgData(int marchID);
