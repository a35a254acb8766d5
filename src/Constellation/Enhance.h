#pragma once
#include <cstdint>

// A constellation rises by others of its kind, which it consumes. The chance grows with them.
void Constellation_OpenEnhancePageByType(int64_t uuid, int type);  // ENUM_CONSTELLATION_ENHANCE_TYPE_LEVEL
void Constellation_RefreshEnhancePageViaACK();
void Constellation_PlayEnhanceParticle(bool success);
int Constellation_GetLevelUpSuccPercent(int level, int star);  // with those that are chosen
