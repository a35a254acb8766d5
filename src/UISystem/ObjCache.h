#pragma once
#include "UISystem/Widgets.h"

// Pools of small animated icons. Each pool has up to 50 copies of one template and reuses them. A reused icon is hidden, and
// otherwise looks as its last user left it; only the pool Fly removes the old item icon. Release it by its tag:
//   icon.runAction(Sequence({..., CallFunc([icon] { DropObjCacheSystem_ReleaseCacheByIndex(icon.getTag()); })}));
// If all icons are in use, the functions return an empty widget.

Layout BubbleObjCacheSystem_GetUnusedFromCache();
void BubbleObjCacheSystem_ReleaseCacheByIndex(int tag);
void BubbleObjCacheSystem_ClearCache();

ImageView DropObjCacheSystem_GetUnusedFromCache();
void DropObjCacheSystem_ReleaseCacheByIndex(int tag);
void DropObjCacheSystem_ClearCache();

Layout FlyObjCacheSystem_GetUnusedFromCache();  // an icon button (tag 999) on a background (tag 13)
void FlyObjCacheSystem_ReleaseCacheByIndex(int tag);
void FlyObjCacheSystem_ReleaseAllCache();
void FlyObjCacheSystem_ClearCache();
