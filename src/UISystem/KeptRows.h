#pragma once
#include <map>
#include <string>

#include "UISystem/Widgets.h"

// Rows that outlive their page, by their place; each is a copy of its template in a layout.
//   KeptRows rows("UI/Event_rank", "Row");
//   for (int place = 1; place <= ranks; ++place) list.pushBackCustomItem(Fill(rows.At(place)));
class KeptRows {
 public:
  KeptRows(std::string page, std::string row) : m_page(std::move(page)), m_control(std::move(row)) {}
  Layout At(int place);    // a clean one; the one that had this place leaves its list
  Layout Get(int place);   // the one that has this place, where it is
  Layout Same(int place);  // as it was left, for rows whose every control is painted anew
  // For things that stand side by side (see UI_AddCell): the cell of that index, from 0, as it was left.
  Node AddCell(const ListView& list, int index);
  Layout Free();  // a clean one without a place
  void Clear();   // lets go of all; a module's first state does so too

 private:
  const Layout& Template();

  std::string m_page, m_control;
  Layout m_template;
  std::map<int, Layout> m_rows;
};
