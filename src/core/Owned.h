#pragma once
#include <algorithm>
#include <cstdint>
#include <unordered_map>
#include <vector>

// A list of the player's records, such as titan equipment, in the server's order. Each record has an ID. Duplicate
// notifications have no effect: `add` replaces a record that exists, and `update` ignores one that doesn't.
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
  bool update(const Record& record) {  // returns whether the record exists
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

  void sort(auto isBefore) {  // replaces the server's order
    std::ranges::sort(m_records, isBefore);
    findPlaces();
  }

  const Record& find(int64_t id) const {  // returns an empty record if the ID doesn't exist
    const auto place = m_places.find(id);
    return place == m_places.end() ? Record::default_instance() : m_records[place->second];
  }
  const std::vector<Record>& list() const { return m_records; }
  int size() const { return static_cast<int>(m_records.size()); }

  int capacity = 0;  // how many records the player can have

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
  std::unordered_map<int64_t, size_t> m_places;  // index in m_records, by ID
};
