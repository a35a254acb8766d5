#include "UISystem/Changed.h"

#include <algorithm>

Changed Items_Changed, Resources_Changed, Buildings_Changed, Troops_Changed, Bonuses_Changed, Packs_Changed, God_Changed;
Changed Player_Changed, Day_Begun, Outdated;

void Changed::on(const zgame::Node& page, Action paint) {
  std::erase_if(m_open, [&](const auto& entry) { return !entry.first || entry.first == page; });
  if (page) m_open.emplace_back(page, std::move(paint));
}

void Changed::always(void (*listener)()) {
  if (std::ranges::find(*m_always, listener) == m_always->end()) m_always->push_back(listener);
}

// Refresh functions may open and close pages and register others, so the loop uses a copy of the list.
void Changed::operator()() {
  for (const auto listener : *m_always) listener();
  const auto open = m_open;
  for (const auto& [page, paint] : open) {
    if (page) paint();
  }
}
