#pragma once
#include "UISystem/Widgets.h"

// The hero's moving full-length portrait, in place of an earlier one.
void CommUIFunc_SetHeroBigCard(int heroId, Node card);
// The glow of a quality behind a hero, in place of an earlier one; the lowest quality has none.
void CommUIFunc_SetHeroQualityPartical(Node node, int quality);
// A new row of marks for the hero's training; none for a rank without marks.
Layout CommUIFunc_GetHeroTrainRankIconNode(int heroId, bool gray = false);
void CommUIFunc_ClearCommonTemplatePageLayer();  // what the rows are copied from is read again
