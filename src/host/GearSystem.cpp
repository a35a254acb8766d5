#include "host/GearSystem.h"

#include "host/Kept.h"

namespace zgame {

CGearSystem& CGearSystem::GetInstance() {
  static Kept<CGearSystem> gear;
  return *gear;
}

}  // namespace zgame
