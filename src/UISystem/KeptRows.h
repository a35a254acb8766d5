#pragma once
#include <map>
#include <string>

#include "UISystem/Widgets.h"

// List rows that are kept after their page closes, each with an index. They are copies of a template in a layout.
//   KeptRows rows("UI/Event_rank", "Row");
//   for (int place = 1; place <= ranks; ++place) list.pushBackCustomItem(Fill(rows.At(place)));
class KeptRows {
 public:
  KeptRows(std::string page, std::string row) : m_page(std::move(page)), m_control(std::move(row)) {}
  Layout At(int place);    // a new row, which replaces the old one with this index
  Layout Get(int place);   // the row with this index, which stays in its list; a new one if there is none
  Layout Same(int place);  // the row with its old contents, removed from its list; for rows whose controls are all refreshed
  // For rows with several cells (see UI_AddCell). Returns the cell with this index, starting at 0, with its old contents.
  Node AddCell(const ListView& list, int index);
  Layout Free();  // a new row without an index
  void Clear();   // releases all rows; resetting a module's State does the same for a member

 private:
  const Layout& Template();

  std::string m_page, m_control;
  Layout m_template;
  std::map<int, Layout> m_rows;
};
