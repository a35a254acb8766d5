#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace zgame {

// A value in a ZGProperty: a number or a text. A number can be read as any type of number. A text reads as the number 0, and
// a number as the text "".
class ZGValue {
 public:
  ZGValue() = default;
  explicit ZGValue(int64_t value) : m_value(value) {}
  explicit ZGValue(double value) : m_value(value) {}
  explicit ZGValue(std::string value) : m_value(std::move(value)) {}

  int getInt() const { return static_cast<int>(getInt64()); }
  int64_t getInt64() const;
  double getFloat() const;
  const std::string& getChar() const;

 private:
  std::variant<int64_t, double, std::string> m_value = int64_t{0};
};

// Named values, and a list of unnamed values. Copies share the same data. An empty handle returns 0, false or "", and
// ignores changes.
class ZGProperty {
 public:
  ZGProperty() = default;
  static ZGProperty create();
  explicit operator bool() const { return m_bag != nullptr; }
  friend bool operator==(const ZGProperty&, const ZGProperty&) = default;

  int GetInt(std::string_view name) const { return Get(name).getInt(); }
  int64_t GetInt64(std::string_view name) const { return Get(name).getInt64(); }
  double GetFloat(std::string_view name) const { return Get(name).getFloat(); }
  bool GetBoolean(std::string_view name) const { return Get(name).getInt64() != 0; }
  const std::string& GetString(std::string_view name) const { return Get(name).getChar(); }

  void SetInt(std::string_view name, int value) { Set(name, ZGValue(int64_t{value})); }
  void SetInt64(std::string_view name, int64_t value) { Set(name, ZGValue(value)); }
  void SetFloat(std::string_view name, double value) { Set(name, ZGValue(value)); }
  void SetBoolean(std::string_view name, bool value) { Set(name, ZGValue(int64_t{value})); }
  void SetString(std::string_view name, std::string value) { Set(name, ZGValue(std::move(value))); }

  void AddInt64InArray(int64_t value) { Add(ZGValue(value)); }
  void AddStringInArray(std::string value) { Add(ZGValue(std::move(value))); }
  int GetArraySize() const;
  const ZGValue& GetArrayValue(int index) const;  // index starts at 0

 private:
  struct Bag {
    std::map<std::string, ZGValue, std::less<>> m_values;
    std::vector<ZGValue> m_array;
  };
  const ZGValue& Get(std::string_view name) const;
  void Set(std::string_view name, ZGValue value);
  void Add(ZGValue value);

  std::shared_ptr<Bag> m_bag;
};

}  // namespace zgame
