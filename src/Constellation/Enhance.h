#pragma once
#include <cstdint>

// Enhancing levels up a constellation and consumes others of the same kind. More and better materials raise the chance of
// success.
void Constellation_OpenEnhancePageByType(int64_t uuid, int type);  // `type` has no effect
void Constellation_RefreshEnhancePageViaACK();
void Constellation_PlayEnhanceParticle(bool success);
int Constellation_GetLevelUpSuccPercent(int level, int star);  // with the selected materials
