#pragma once
#include "host/ActorManger.h"

// The floating layer above a building, "UI/BuildTopFloat". It shows one panel at a time: the free finish if there is one, or
// else the request for help from allies, or else the bubble.
enum {
  kFinishPanel = 138,  // the panel is also the button
  kHelpPanel = 146,
  kHelpButton = 149,
  kFunctionPanel = 999,
  kBubbleButton = 6,
};

struct FloatLayerResult {
  zgame::Node node;  // empty if the layer can't be created
  bool isNew = false;
};
FloatLayerResult FloatLayer_Get(const zgame::CMainCityBuilding& building);  // creates the layer if the building has none
void FloatLayer_DrawAttention(const zgame::Node& layer);
