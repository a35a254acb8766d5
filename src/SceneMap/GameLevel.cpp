#include "SceneMap/GameLevel.h"

#include "host/ZGUtils.h"

void worldmap_CloseCurActivePanel() {
  zgame::CZGUtils::GetCurrentControlPanel().removeFromParent();
  zgame::CZGUtils::SetCurrentControlPanel({});
}
