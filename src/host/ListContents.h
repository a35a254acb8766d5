#pragma once
#include <vector>

#include "host/Widget.h"

namespace zgame {
// Call this before you fill a list that can show different contents, such as several tabs. `which` identifies them: a tab, a
// kind, a filter. If it has changed, the list scrolls to its start. Otherwise, it keeps its position. Without this call, the
// list compares its rows to find out whether they are the same.
//   SetContents(list, {state.m_tab});
//   list.removeAllItems();
void SetContents(const ListView& list, const std::vector<int>& which);
}  // namespace zgame
