#include "UISystem/Changed.h"

Changed Items_Changed, Resources_Changed, Packs_Changed, God_Changed, Reconnected;

void Changed::on(const zgame::Node& page, Action paint) {
  std::erase_if(m_open, [&](const auto& entry) { return !entry.first || entry.first == page; });
  if (page) m_open.emplace_back(page, std::move(paint));
}

// Painting may open and close pages, and say anew how they are painted.
void Changed::operator()() {
  const auto open = m_open;
  for (const auto& [page, paint] : open) {
    if (page) paint();
  }
}
