#include "UISystem/KeptRows.h"

#include "UISystem/UIManager.h"

Layout KeptRows::At(int place) {
  Layout& row = m_rows[place];
  row.removeFromParent();
  return row = Free();
}

Layout KeptRows::Same(int place) {
  if (!m_rows.contains(place)) return At(place);
  m_rows[place].removeFromParent();
  return m_rows[place];
}

Layout KeptRows::Free() {
  if (!m_template) m_template = UI_GetCloneLayout(UI_GetNode(UI_CreatePageLayer(m_page), m_control));
  const Layout row = m_template.clone();
  row.retain();
  return row;
}

void KeptRows::Clear() { m_rows.clear(); }
