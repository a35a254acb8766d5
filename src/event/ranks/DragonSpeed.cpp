#include "event/ranks/DragonSpeed.h"

#include "Enum/EventType.h"
#include "core/GameData.h"

int64_t EventGetDragonBattleLostLimitAttack(int eventType) {
  constexpr int64_t kUsual = 800'000'000, kUnit = 10'000;
  const int limit = eventType == ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK ? GetConstInt("Dragon_Damage_AllianceThreshold")
                    : eventType == SOLO_EVENT_DRAGON_PERSONAL_REACH_RANK   ? GetConstInt("Dragon_Damage_PersonThreshold")
                                                                           : 0;
  return limit ? limit * kUnit : kUsual;
}
