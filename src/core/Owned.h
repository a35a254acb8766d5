#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

// Records that the player owns, each told by its ID, in the order of the server. What it tells of one twice changes
// nothing the second time, and a change of one that isn't held adds nothing.
template <class Record>
class Owned {
 public:
  void assign(const auto& list) { m_records.assign(list.begin(), list.end()); }
  void add(const Record& record) {
    if (!update(record)) m_records.push_back(record);
  }
  bool update(const Record& record) {  // true when it is held
    const auto held = place(Id(record));
    if (held == m_records.end()) return false;
    *held = record;
    return true;
  }
  void remove(int64_t id) {
    if (const auto held = place(id); held != m_records.end()) m_records.erase(held);
  }

  void sort(auto isBefore) { std::ranges::sort(m_records, isBefore); }  // in an order of the game's own

  const Record& find(int64_t id) const {  // an empty one when it isn't held
    const auto held = std::ranges::find(m_records, id, Id);
    return held == m_records.end() ? Record::default_instance() : *held;
  }
  const std::vector<Record>& list() const { return m_records; }
  int size() const { return static_cast<int>(m_records.size()); }

  int capacity = 0;  // how many fit in

 private:
  static int64_t Id(const Record& record) {
    if constexpr (requires { record.uuid(); }) return record.uuid();
    else return record.id();
  }
  auto place(int64_t id) { return std::ranges::find(m_records, id, Id); }

  std::vector<Record> m_records;
};
