#pragma once
#include <map>
#include <string>

#include "UISystem/Widgets.h"

// Rows that outlive their page: each is copied once from its template in a layout and then used again.
//   KeptRows rows("UI/Event_rank", "Row");
//   for (int place = 1; place <= ranks; ++place) list.pushBackCustomItem(Fill(rows.At(place)));
// Every row comes as its template is, without what it showed before, its handlers and its parent.
class KeptRows {
 public:
  KeptRows(std::string page, std::string row) : m_page(std::move(page)), m_control(std::move(row)) {}
  Layout At(int place);
  Layout Same(int place);  // as it was left, for rows whose every control is painted anew
  Layout Free();           // one that stands nowhere now
  void Clear();            // lets go of all; a module's first state does so too

 private:
  Layout Clean(const Layout& row);

  std::string m_page, m_control;
  Layout m_template;
  std::map<int, Layout> m_rows;
};
