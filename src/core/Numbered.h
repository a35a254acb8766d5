#pragma once
#include <cstdint>

// Entries counted from 1, as the game tables and the server count them: Numbered<std::string_view, 2>{{"a", "b"}}.
// Any other number reads an empty one, or the first.
template <class Entry, int Count>
struct Numbered {
  Entry m_entries[Count];
  constexpr Entry operator[](int64_t number) const {
    return number >= 1 && number <= Count ? m_entries[number - 1] : Entry{};
  }
  constexpr Entry OrFirst(int64_t number) const { return m_entries[number >= 1 && number <= Count ? number - 1 : 0]; }
};

// The entry of a list at a place counted from 1, an empty one elsewhere: At(hero.skills(), 9).level().
template <class List>
const auto& At(const List& list, int64_t place) {
  static const typename List::value_type none{};
  return place >= 1 && place <= static_cast<int64_t>(list.size()) ? list[static_cast<int>(place - 1)] : none;
}
