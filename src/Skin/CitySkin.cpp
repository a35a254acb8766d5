#include "Skin/CitySkin.h"

int g_curSelSkinID = 0;

void CitySkin_Load() { g_curSelSkinID = 0; }
