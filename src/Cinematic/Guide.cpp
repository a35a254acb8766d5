#include "UISystem/Attention.h"
#include "UISystem/Widgets.h"
#include "gamestate/Gamelogic.h"
#include "host/Widget.h"
#include "host/calls.h"

void Cinematic_Guide_TouchendCall(int tag, int touchEvent, const zgame::Node& sender) {
  Gamelogic_MainCityNoTouchTime(0);
  Node(sender).removeChildByTag(kFocusRing);
}
