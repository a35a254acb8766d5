#pragma once
#include <charconv>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <typeinfo>

#include "host/Held.h"

namespace google::protobuf {
class MessageLite;
}

// What the practice server knows outlives it in a file. A struct is kept as its fields, each under its name, so that a file
// of an older version lacks only what is new.
namespace practice {

struct World;

// In the writable directory, in two copies.
class WorldFile {
 public:
  explicit WorldFile(World& world);         // as it was saved
  bool save();                              // false: what has changed since the last time isn't on the disk
  bool isLost() const { return m_isLost; }  // both are damaged: they were set aside, and everything begins anew

 private:
  World& m_world;
  bool m_isLost = false;
  std::optional<std::string> m_last;  // none: the file can't be read, so nothing may take its place
};

// What features keep, each under a name of its own: role.records.Of<SignIns>("SignIns") is a struct with a Keep, a message,
// or whatever else can be kept. What nobody asks for stays as it was saved.
class Records {
 public:
  Records() = default;
  Records(Records&&) = default;
  Records& operator=(Records&&) = default;

  template <class T>
  T& Of(std::string_view name);  // made where there is none
  template <class T>
  const T& Of(std::string_view name) const {
    return const_cast<Records*>(this)->Of<T>(name);
  }

 private:
  friend class Saved;
  struct Record {
    std::string text;  // as it was saved, until somebody asks for it
    std::shared_ptr<void> value;
    const std::type_info* type = nullptr;
    std::string (*write)(void* value) = nullptr;
  };
  std::map<std::string, Record, std::less<>> m_all;
};

// A value on its way into the file or out of it.
class Saved {
 public:
  Saved() = default;                     // to be written
  explicit Saved(std::string_view text)  // to be read
      : m_reads(true), m_text(text) {}

  bool reads() const { return m_reads; }
  const std::string& text() const { return m_text; }
  void setText(std::string text) { m_text = std::move(text); }

  // A value that consists of several ones.
  std::vector<std::string> parts() const;  // none where the text is damaged
  void add(std::string_view part);

  // names: "id, name". Records come last: they stand among the other fields, and take whatever is none of them.
  template <class... Fields>
  void fields(std::string_view names, Fields&... fields) {
    std::vector<std::string> old = parts();
    (field(old, names, fields), ...);
  }

 private:
  template <class Field>
  void field(std::vector<std::string>& old, std::string_view& names, Field& field);
  void field(std::vector<std::string>& old, std::string_view& names, Records& records);

  bool m_reads = false;
  std::string m_text;
};

// KEEP_MEMBERS(role, god, ship) is role.god, role.ship: up to 256 of them.
#define KEEP_MEMBERS(value, ...) KEEP_SCAN5(KEEP_NEXT(value, __VA_ARGS__))
#define KEEP_NEXT(value, first, ...) value.first __VA_OPT__(, KEEP_AGAIN KEEP_PARENS(value, __VA_ARGS__))
#define KEEP_AGAIN() KEEP_NEXT
#define KEEP_PARENS ()
#define KEEP_SCAN5(...) KEEP_SCAN4(KEEP_SCAN4(KEEP_SCAN4(KEEP_SCAN4(__VA_ARGS__))))
#define KEEP_SCAN4(...) KEEP_SCAN3(KEEP_SCAN3(KEEP_SCAN3(KEEP_SCAN3(__VA_ARGS__))))
#define KEEP_SCAN3(...) KEEP_SCAN2(KEEP_SCAN2(KEEP_SCAN2(KEEP_SCAN2(__VA_ARGS__))))
#define KEEP_SCAN2(...) KEEP_SCAN1(KEEP_SCAN1(KEEP_SCAN1(KEEP_SCAN1(__VA_ARGS__))))
#define KEEP_SCAN1(...) __VA_ARGS__

// In the function Keep of a struct, in any order. Where a field is missing it doesn't compile.
#define KEEP_ALL(saved, value, ...)                               \
  do {                                                            \
    [[maybe_unused]] auto& [__VA_ARGS__] = value;                 \
    saved.fields(#__VA_ARGS__, KEEP_MEMBERS(value, __VA_ARGS__)); \
  } while (false)

template <class T>
concept IsNumber = std::is_arithmetic_v<T> || std::is_enum_v<T>;
template <class T>
concept IsList = !std::same_as<T, std::string> && requires(T list) {
  list.insert(list.end(), *list.begin());
};

void Keep(Saved& saved, google::protobuf::MessageLite& message);
inline void Keep(Saved& saved, Records& records) { saved.fields("", records); }
inline void Keep(Saved& saved, std::string& text) {
  if (saved.reads()) text = saved.text();
  else saved.setText(text);
}
template <IsNumber T>
void Keep(Saved& saved, T& number) {
  if (!saved.reads()) return saved.setText(std::to_string(static_cast<int64_t>(number)));
  int64_t read = 0;
  std::from_chars(saved.text().data(), saved.text().data() + saved.text().size(), read);
  number = static_cast<T>(read);
}
template <class First, class Second>
void Keep(Saved& saved, std::pair<First, Second>& pair) {
  saved.fields("first, second", const_cast<std::remove_const_t<First>&>(pair.first), pair.second);  // constant: not read
}

// What may be absent
template <class T, class Make>
void KeepSome(Saved& saved, T& value, Make make) {
  if (saved.reads() ? !saved.parts().empty() : bool(value)) saved.fields("value", make());
}
template <class T>
void Keep(Saved& saved, std::optional<T>& value) {
  KeepSome(saved, value, [&]() -> T& { return value ? *value : value.emplace(); });
}
template <class T>
void Keep(Saved& saved, Held<T>& value) {
  KeepSome(saved, value, [&]() -> T& { return value.edit(); });
}

// An entry that can be filled: that of a map has a constant key.
template <class T>
struct Entry {
  using Type = T;
};
template <class Key, class Value>
struct Entry<std::pair<const Key, Value>> {
  using Type = std::pair<Key, Value>;
};
template <IsList T>
void Keep(Saved& saved, T& list) {
  if (!saved.reads()) {
    for (const auto& entry : list) {
      Saved part;
      Keep(part, const_cast<typename T::value_type&>(entry));
      saved.add(part.text());
    }
    return;
  }
  list.clear();
  for (const std::string& text : saved.parts()) {
    Saved part(text);
    typename Entry<typename T::value_type>::Type entry{};
    Keep(part, entry);
    list.insert(list.end(), std::move(entry));
  }
}

template <class Field>
void Saved::field(std::vector<std::string>& old, std::string_view& names, Field& field) {
  const std::string_view name = names.substr(0, names.find(','));
  names.remove_prefix(std::min(names.size(), name.size() + 2));
  if (!m_reads) {
    Saved part;
    Keep(part, field);
    add(name);
    return add(part.text());
  }
  for (size_t i = 0; i + 1 < old.size(); i += 2) {
    if (old[i] != name) continue;
    old[i].clear();
    Saved part(old[i + 1]);
    return Keep(part, field);
  }
}

template <class T>
T& Records::Of(std::string_view name) {
  auto found = m_all.find(name);
  if (found == m_all.end()) found = m_all.emplace(name, Record()).first;
  Record& record = found->second;
  if (!record.value) {
    const auto value = std::make_shared<T>();
    Saved saved(record.text);
    if (!record.text.empty()) Keep(saved, *value);
    record = {"", value, &typeid(T), [](void* kept) {
                Saved written;
                Keep(written, *static_cast<T*>(kept));
                return written.text();
              }};
  }
  if (*record.type != typeid(T)) throw std::logic_error("Two types are stored in the record " + std::string(name));
  return *static_cast<T*>(record.value.get());
}

}  // namespace practice
