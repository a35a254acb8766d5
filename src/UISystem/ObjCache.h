#pragma once
#include "UISystem/Widgets.h"

// Small icons that pop up, drop and fly are copies of one template, 50 of each kind at most, used again and again.
// A widget comes as its last user left it. It is given back by its own tag:
//   icon.runAction(Sequence({..., CallFunc([icon] { DropObjCacheSystem_ReleaseCacheByIndex(icon.getTag()); })}));
// Nothing comes when all are in use.

Layout BubbleObjCacheSystem_GetUnusedFromCache();
void BubbleObjCacheSystem_ReleaseCacheByIndex(int tag);
void BubbleObjCacheSystem_ClearCache();

ImageView DropObjCacheSystem_GetUnusedFromCache();
void DropObjCacheSystem_ReleaseCacheByIndex(int tag);
void DropObjCacheSystem_ClearCache();

Layout FlyObjCacheSystem_GetUnusedFromCache();  // an icon button (999) on a background (13)
void FlyObjCacheSystem_ReleaseCacheByIndex(int tag);
void FlyObjCacheSystem_ReleaseAllCache();
void FlyObjCacheSystem_ClearCache();
