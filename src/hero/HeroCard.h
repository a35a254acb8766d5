#pragma once
#include "UISystem/Widgets.h"

// Shows a hero's animated portrait on a card. It replaces the previous one.
void CommUIFunc_SetHeroBigCard(int heroId, Node card);
// Shows the glow of a quality behind a hero. It replaces the previous one. The lowest quality has no glow.
void CommUIFunc_SetHeroQualityPartical(Node node, int quality);
// Creates a row of marks for the hero's training rank. Returns null if the rank has no marks.
Layout CommUIFunc_GetHeroTrainRankIconNode(int heroId, bool gray = false);
void CommUIFunc_ClearCommonTemplatePageLayer();  // releases the layout with the template of these rows
