#pragma once

// The page of one treasure.
void Halidom_SortHalidomData();  // it has changed: the list of all is sorted anew
