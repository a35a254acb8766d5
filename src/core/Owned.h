#pragma once
#include <algorithm>
#include <cstdint>
#include <unordered_map>
#include <vector>

// Records that the player owns, each told by its ID, in the order of the server. What it tells of one twice changes
// nothing the second time, and a change of one that isn't held adds nothing.
template <class Record>
class Owned {
 public:
  void assign(const auto& list) {
    m_records.assign(list.begin(), list.end());
    findPlaces();
  }
  void add(const Record& record) {
    if (update(record)) return;
    m_places[Id(record)] = m_records.size();
    m_records.push_back(record);
  }
  bool update(const Record& record) {  // true when it is held
    const auto place = m_places.find(Id(record));
    if (place != m_places.end()) m_records[place->second] = record;
    return place != m_places.end();
  }
  void remove(int64_t id) {
    const auto place = m_places.find(id);
    if (place == m_places.end()) return;
    m_records.erase(m_records.begin() + static_cast<ptrdiff_t>(place->second));
    findPlaces();
  }

  void sort(auto isBefore) {  // in an order of the game's own
    std::ranges::sort(m_records, isBefore);
    findPlaces();
  }

  const Record& find(int64_t id) const {  // an empty one when it isn't held
    const auto place = m_places.find(id);
    return place == m_places.end() ? Record::default_instance() : m_records[place->second];
  }
  const std::vector<Record>& list() const { return m_records; }
  int size() const { return static_cast<int>(m_records.size()); }

  int capacity = 0;  // how many fit in

 private:
  static int64_t Id(const Record& record) {
    if constexpr (requires { record.uuid(); }) return record.uuid();
    else return record.id();
  }
  void findPlaces() {
    m_places.clear();
    for (size_t i = 0; i < m_records.size(); ++i) m_places.try_emplace(Id(m_records[i]), i);
  }

  std::vector<Record> m_records;
  std::unordered_map<int64_t, size_t> m_places;  // by ID
};
