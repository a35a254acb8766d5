/*
 * Draws a treasure on a cell: the frame by quality, its own icon, and a star badge, which shows
 * zero stars for one that isn't owned.
 */
#include "Halidom/Looks.h"

#include "Halidom/Treasures.h"

void Treasure_ShowIcon(const Node& cell, const Treasure& treasure) {
  UI_GetImageView(cell, "Frame").loadTexture(g_HalidomColorIconBg[treasure.quality()]);
  UI_GetImageView(cell, "Icon").loadTexture(treasure.row.GetChar("Icon"));
  const ImageView star = UI_Find<ImageView>(cell, "Star");
  star.loadTexture(g_HalidomStarBG[treasure.own ? treasure.star : 0]);
}
