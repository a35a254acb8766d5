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

// Saves the data of the practice server in a file. A struct is saved as its fields, each with its name. So a file from an
// older version only lacks the new fields.
namespace practice {

struct World;

// The save file. There are two copies in the writable directory.
class WorldFile {
 public:
  explicit WorldFile(World& world);         // loads the saved data into `world`
  bool save();                              // false: the latest changes aren't saved
  bool isLost() const { return m_isLost; }  // both copies were damaged and renamed, and the world is new

 private:
  World& m_world;
  bool m_isLost = false;
  std::optional<std::string> m_last;  // the saved text; null if the file can't be read and must not be overwritten
};

// The data of features, each with its own name, such as role.records.Of<SignIns>("SignIns"). The type is a struct with a
// Keep function, a message, or any other type that Keep supports. Data that no feature requests stays as it was saved.
class Records {
 public:
  Records() = default;
  Records(Records&&) = default;
  Records& operator=(Records&&) = default;

  template <class T>
  T& Of(std::string_view name);  // creates the record if it is missing
  template <class T>
  const T& Of(std::string_view name) const {
    return const_cast<Records*>(this)->Of<T>(name);
  }

 private:
  friend class Saved;
  struct Record {
    std::string text;  // the saved text, until a feature requests the record
    std::shared_ptr<void> value;
    const std::type_info* type = nullptr;
    std::string (*write)(void* value) = nullptr;
  };
  std::map<std::string, Record, std::less<>> m_all;
};

// A value that is saved or loaded.
class Saved {
 public:
  Saved() = default;                     // for saving
  explicit Saved(std::string_view text)  // for loading
      : m_reads(true), m_text(text) {}

  bool reads() const { return m_reads; }
  const std::string& text() const { return m_text; }
  void setText(std::string text) { m_text = std::move(text); }

  // The parts of a list or struct.
  std::vector<std::string> parts() const;  // empty if the text is damaged
  void add(std::string_view part);

  // `names` lists the names of the fields: "id, name". A field of type Records must be the last one, because it loads all
  // entries that belong to no other field.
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

// KEEP_MEMBERS(role, god, ship) expands to role.god, role.ship. It supports at least 256 members.
#define KEEP_MEMBERS(value, ...) KEEP_SCAN5(KEEP_NEXT(value, __VA_ARGS__))
#define KEEP_NEXT(value, first, ...) value.first __VA_OPT__(, KEEP_AGAIN KEEP_PARENS(value, __VA_ARGS__))
#define KEEP_AGAIN() KEEP_NEXT
#define KEEP_PARENS ()
#define KEEP_SCAN5(...) KEEP_SCAN4(KEEP_SCAN4(KEEP_SCAN4(KEEP_SCAN4(__VA_ARGS__))))
#define KEEP_SCAN4(...) KEEP_SCAN3(KEEP_SCAN3(KEEP_SCAN3(KEEP_SCAN3(__VA_ARGS__))))
#define KEEP_SCAN3(...) KEEP_SCAN2(KEEP_SCAN2(KEEP_SCAN2(KEEP_SCAN2(__VA_ARGS__))))
#define KEEP_SCAN2(...) KEEP_SCAN1(KEEP_SCAN1(KEEP_SCAN1(KEEP_SCAN1(__VA_ARGS__))))
#define KEEP_SCAN1(...) __VA_ARGS__

// Saves or loads all members of a struct, in its Keep function. They can be in any order, but Records must be the last one.
// If a member is missing, it doesn't compile.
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
  // The entry of a map has a constant key, but is only saved here, never loaded.
  saved.fields("first, second", const_cast<std::remove_const_t<First>&>(pair.first), pair.second);
}

// Saves or loads a value that can be missing. `make` returns the value, and creates it for loading.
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

// The type for loading an entry of a list. The key of a map's entry is constant, and can't be loaded.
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
