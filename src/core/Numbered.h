#pragma once
#include <cstdint>

// An array whose indexes start at 1, as in game tables and server messages: Numbered<std::string_view, 2>{{"a", "b"}}. For
// an invalid index, operator[] returns an empty entry and OrFirst the first one.
template <class Entry, int Count>
struct Numbered {
  Entry m_entries[Count];
  constexpr Entry operator[](int64_t number) const {
    return number >= 1 && number <= Count ? m_entries[number - 1] : Entry{};
  }
  constexpr Entry OrFirst(int64_t number) const { return m_entries[number >= 1 && number <= Count ? number - 1 : 0]; }
};

// Returns the entry of a list by index, starting at 1, or an empty entry if there is none: At(hero.skills(), 9).level().
template <class List>
const auto& At(const List& list, int64_t place) {
  static const typename List::value_type none{};
  return place >= 1 && place <= static_cast<int64_t>(list.size()) ? list[static_cast<int>(place - 1)] : none;
}
