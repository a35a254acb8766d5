#include "UISystem/KeptRows.h"

#include "UISystem/UIManager.h"

Layout KeptRows::At(int place) {
  if (!m_template) m_template = UI_GetCloneLayout(UI_GetNode(UI_CreatePageLayer(m_page), m_control));
  Layout& row = m_rows[place];
  if (row) return Clean(row);
  row = m_template.clone();
  row.retain();
  return row;
}

Layout KeptRows::Same(int place) {
  if (!m_rows.contains(place)) return At(place);
  m_rows[place].removeFromParent();
  return m_rows[place];
}

Layout KeptRows::Free() {
  int place = 1;
  while (m_rows.contains(place) && m_rows[place].getParent()) ++place;
  return At(place);
}

void KeptRows::Clear() { m_rows.clear(); }

Layout KeptRows::Clean(const Layout& row) {
  row.removeFromParent();
  row.removeAllChildren();
  for (const Node& child : m_template.clone().getChildren()) row.addChild(child);
  row.addTouchEventListener(nullptr);
  row.addTouchBeganListener(nullptr);
  row.setTouchEnabled(m_template.isTouchEnabled());
  row.setTag(m_template.getTag());
  row.setIntUserData(m_template.getIntUserData());
  row.setInt64UserData(0);
  row.setStringUserData("");
  row.setVisible(true);
  row.DisableGray();
  row.setOpacity(m_template.getOpacity());
  row.setScale(m_template.getScaleX(), m_template.getScaleY());
  row.setRotation(m_template.getRotation());
  row.setContentSize(m_template.getContentSize());
  row.setPosition(m_template.getPosition());
  return row;
}
