#pragma once
#include "UISystem/Widgets.h"

// The hero's moving full-length portrait, in place of an earlier one.
void CommUIFunc_SetHeroBigCard(int heroId, Node card);
