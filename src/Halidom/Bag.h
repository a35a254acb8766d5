#pragma once

// A treasure as the bag shows it: at its full level, or as it is.
void Halidom_BagOpenMaxInfo(int itemId);
void Halidom_BagOpenDetail(int itemId);
