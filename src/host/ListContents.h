#pragma once
#include <vector>

#include "host/Widget.h"

namespace zgame {
// Whoever fills a list now with these, now with other things says with which: the number of a tab, a kind, a filter. With
// others it begins at its top, with the same ones it stays where the player reads. Where nobody says so, its rows tell.
//   SetContents(list, {state.m_tab});
//   list.removeAllItems();
void SetContents(const ListView& list, const std::vector<int>& which);
}  // namespace zgame
