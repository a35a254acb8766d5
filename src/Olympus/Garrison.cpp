#include "Olympus/Garrison.h"

// No garrison list can be opened yet.
std::optional<MarchTimes> Olympus_Garrison_GetMarchProgData(int) { return {}; }
