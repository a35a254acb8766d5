/*
 * Keeps copies of a template row by index, so that lists can show them again. New rows come from
 * Free, which clones the template that Template loads on first use.
 */
#include "UISystem/KeptRows.h"

#include "UISystem/UIManager.h"

Layout KeptRows::At(int place) {
  Layout& row = m_rows[place];
  row.removeFromParent();
  return row = Free();
}

Layout KeptRows::Get(int place) { return m_rows.contains(place) ? m_rows[place] : At(place); }

Layout KeptRows::Same(int place) {
  Layout row = Get(place);
  row.removeFromParent();
  return row;
}

Node KeptRows::AddCell(const ListView& list, int index) {
  int cells = 0;
  while (Template().getChildByTag(cells + 1)) ++cells;
  // With 3 cells in a row, index 4 is place 2 of row 1. A row joins the list at its first cell, so
  // indexes must come in order from 0.
  const int place = index % cells + 1;
  if (place == 1) list.pushBackCustomItem(Same(index / cells));
  const Layout row = m_rows[index / cells];
  // Hides the cells after this one, which may still show old contents if the last row isn't
  // filled.
  for (int later = place; later <= cells; ++later) row.getChildByTag(later).setVisible(later == place);
  return row.getChildByTag(place);
}

const Layout& KeptRows::Template() {
  if (!m_template) m_template = UI_GetCloneLayout(UI_GetNode(UI_CreatePageLayer(m_page), m_control));
  return m_template;
}

Layout KeptRows::Free() {
  const Layout row = Template().clone();
  row.retain();
  return row;
}

void KeptRows::Clear() { m_rows.clear(); }
