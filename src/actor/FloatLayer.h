#pragma once
#include "host/ActorManger.h"

// The layer "UI/BuildTopFloat" that floats above a building. It shows one of its panels at a time: the free finish before
// the alliance's help before the bubble.
enum {
  kFinishPanel = 138,  // also the button
  kHelpPanel = 146,
  kHelpButton = 149,
  kFunctionPanel = 999,
  kBubbleButton = 6,
};

struct FloatLayerResult {
  zgame::Node node;  // empty when the building has none and gets none
  bool isNew = false;
};
FloatLayerResult FloatLayer_Get(const zgame::CMainCityBuilding& building);  // makes it when there is none
void FloatLayer_DrawAttention(const zgame::Node& layer);
