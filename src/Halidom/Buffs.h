#pragma once

// What treasures give, and the choice of treasures by it.
void Haildom_ClearFilterType();  // all are shown then
